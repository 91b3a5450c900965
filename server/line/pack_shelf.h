#pragma once

#include <optional>
#include <string>

#include "server/line/web_service.h"

namespace Server {

/// Offers a folder of asset packs as the resource server does.
class PackShelf {
public:
    explicit PackShelf(std::string folder) : folder(std::move(folder)) {}

    /// None for a page that is no file of the shelf.
    std::optional<WebPage> Find(const std::string& path);

    /// The n-th file from now on is altered in the middle ("damage") or ends there: with a broken line ("cut"), or
    /// after a whole line of text and as if it were complete ("shorten"). Throws for another word.
    void Spoil(int n, const std::string& how);
    /// The files that were asked for since the last call.
    std::string TakeAsked();

private:
    std::string folder, asked, spoiling;
    int untilSpoiled = 0;
};

}  // namespace Server
