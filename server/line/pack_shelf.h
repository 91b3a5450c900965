#pragma once

#include <optional>
#include <string>

#include "server/line/web_service.h"

namespace Server {

/// Serves a folder of asset packs, in place of the real resource server.
class PackShelf {
public:
    explicit PackShelf(std::string folder) : folder(std::move(folder)) {}

    /// Returns nullopt if there is no such file.
    std::optional<WebPage> Find(const std::string& path);

    /// Spoils the n-th file that is requested from now on. "damage" changes one byte, "cut" breaks off the transfer,
    /// and "shorten" sends only the first lines. Throws for any other word.
    void Spoil(int n, const std::string& how);
    /// Returns the names of the files that were requested since the last call.
    std::string TakeAsked();

private:
    std::string folder, asked, spoiling;
    int untilSpoiled = 0;
};

}  // namespace Server
