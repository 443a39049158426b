// Not written yet.
#include "games/doruvidez/doru_demo.h"

void DoruDemo::DemoLoop() { not_ported("DemoLoop"); }
void DoruDemo::_prepare_texts() { not_ported("_prepare_texts"); }
void DoruDemo::MenuLoop() { not_ported("MenuLoop"); }
