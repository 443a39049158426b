// Draws a Zuvu 1-3 draw list in software, in the way of the DOS screen: it must equal the card's picture.
#pragma once

#include "games/doruvidez/doru_records.h"

namespace doru {

Bytes compose_list(const DoruDrawList &list);  // 64,000 colour numbers; of a list without wide columns

}  // namespace doru
