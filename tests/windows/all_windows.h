#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "engine/assets/template.h"
#include "engine/base/files.h"
#include "ui/windows/ui_base.h"

/// Returns the names of all layouts that end in "UI". Most of them are windows.
inline std::vector<std::string> AllWindows() {
    std::vector<std::string> names;
    for (const std::string& file : ListFiles(SOURCE_DIR "/content/windows", "*UI.json", true)) {
        names.push_back(std::filesystem::path(file).stem());
    }
    return names;
}

/// False for layouts that are pages of other windows, or that lie over the board. Loads the layout.
inline bool IsWindow(const std::string& name) {
    const auto layout = LoadResource<Template>(name);
    return layout && layout->Get<UIBase>();
}
