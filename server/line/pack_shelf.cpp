/*
 * Looks up requested pack files, records their names, and on request spoils one of the files
 * served.
 */
#include "server/line/pack_shelf.h"

#include <filesystem>
#include <stdexcept>
#include <utility>

#include "engine/base/files.h"

namespace {

struct Fault {
    std::string_view name;
    void (*spoil)(WebPage& page);
};
constexpr Fault kFaults[] = {
    {"damage", [](WebPage& page) { page.text[page.text.size() / 2] ^= 1; }},
    {"cut", [](WebPage& page) { page.text.resize(page.text.size() / 2); }},
    {"shorten",
     [](WebPage& page) {
         // Ends the text before a line break, so that no line is torn, and clears `length`, which
         // "cut" leaves alone.
         page.text.resize(page.text.find('\n', page.text.size() / 2));
         page.length.reset();
     }},
};

const Fault& FaultNamed(std::string_view name) {
    for (const Fault& fault : kFaults) {
        if (fault.name == name) return fault;
    }
    throw std::invalid_argument("unknown: " + std::string(name));
}

}  // namespace

std::optional<WebPage> Server::PackShelf::Find(const std::string& path) {
    if (folder.empty() || !path.starts_with('/') || !StaysInside(path.substr(1))) return {};
    const std::string file = folder + path;
    if (!std::filesystem::is_regular_file(file)) return {};
    asked += std::filesystem::path(path).filename().string() + " ";
    WebPage page = ReadFile(file);
    // After `Spoil(2, ...)`, the first file found takes the count to 1 and the second to 0, which
    // spoils it; later files stay whole.
    if (untilSpoiled > 0 && --untilSpoiled == 0) FaultNamed(spoiling).spoil(page);
    return page;
}

void Server::PackShelf::Spoil(int n, const std::string& how) {
    // Looked up first, so an unknown word throws before the count changes.
    spoiling = FaultNamed(how).name;
    untilSpoiled = n;
}

std::string Server::PackShelf::TakeAsked() {
    return std::exchange(asked, {});
}
