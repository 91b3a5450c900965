#pragma once

#include <optional>
#include <string>

#include "server/line/web_service.h"

namespace Server {

/// Serves a folder of asset packs like the resource server.
class PackShelf {
public:
    explicit PackShelf(std::string folder) : folder(std::move(folder)) {}

    /// Returns nullopt if there is no such file.
    std::optional<WebPage> Find(const std::string& path);

    /// Spoils the n-th file that is requested from now on: "damage" changes a byte in the middle, "cut" ends the
    /// transfer there, and "shorten" sends only the first lines, as if the file were complete. Throws for any other
    /// word.
    void Spoil(int n, const std::string& how);
    /// Returns the names of the files that were requested since the last call.
    std::string TakeAsked();

private:
    std::string folder, asked, spoiling;
    int untilSpoiled = 0;
};

}  // namespace Server
