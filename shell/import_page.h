// Brings games from a picked folder into the program's own storage, and says what came in.
#pragma once

#include <memory>

#include "shell/library/game_import.h"
#include "shell/look/launcher_page.h"

class ImportPage : public WorkPage {
public:
    explicit ImportPage(std::shared_ptr<ImportSource> source) : source(std::move(source)) {}
    ~ImportPage() override { importer->cancel = true; }
    void stop() override { importer->cancel = true; }
    void open() override;
    bool back() override;  // while it works: stops it, and the page says what came in

private:
    const std::shared_ptr<ImportSource> source;
    const std::shared_ptr<GameImporter> importer = std::make_shared<GameImporter>();
};
