// Copies the found games into a folder or a ZIP for a phone: the choice, the progress, the outcome.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "shell/library/game_export.h"
#include "shell/look/launcher_page.h"

class ExportPage : public WorkPage {
public:
    explicit ExportPage(std::vector<FoundGame> games) : games(std::move(games)) {}
    ~ExportPage() override { exporter->cancel = true; }
    void stop() override { exporter->cancel = true; }
    void open() override;
    void export_to(const std::string &target, bool zip);  // a folder, or the archive's path

private:
    void choose(bool zip);
    const std::vector<FoundGame> games;
    const std::shared_ptr<GameExporter> exporter = std::make_shared<GameExporter>();
    Control *choices = nullptr;
};
