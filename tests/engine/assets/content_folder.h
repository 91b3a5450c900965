/*
 * Points the global content path at a temporary folder and gathers log lines other than Info ones.
 * Both settings are shared by the process, so two of these objects must not live at once.
 */
#pragma once

#include <unistd.h>

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/files.h"
#include "engine/base/log.h"

/// A temporary content folder for a test. It also collects the errors that are logged.
class ContentFolder {
public:
    ContentFolder() {
        Folders::content = (std::filesystem::temp_directory_path() / ("content" + std::to_string(getpid()))).string();
        // The callback holds this object's address, so the object must not move before the
        // destructor removes the callback.
        SetLogCallback([this](std::string_view text, const CallStack&, LogKind kind) {
            if (kind != LogKind::Info) errors.emplace_back(text);
        });
    }
    ~ContentFolder() {
        SetLogCallback(nullptr);
        TakeLoggedFailures();
        std::filesystem::remove_all(Folders::content);
    }
    void Add(std::string_view path, std::string_view text) const {
        WriteFile(Folders::content + "/" + std::string(path), text);
    }

    std::vector<std::string> errors;
};
