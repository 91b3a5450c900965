/*
 * Keeps the registry of asset kinds, decodes single assets and finds files by name. `AssetReader`
 * objects fill the registry, `FindKind` looks up a class in it, `FileIndex` uses the endings of
 * that kind to choose paths, and `ReadAsset` turns exceptions from reading or decoding into a
 * logged error and null.
 */
#include "engine/assets/reader.h"

#include <algorithm>
#include <boost/system/system_error.hpp>
#include <sstream>
#include <typeindex>
#include <unordered_map>

#include "engine/base/log.h"

namespace {

std::unordered_map<std::type_index, AssetKind>& Kinds() {
    // Created on first use, because static `AssetReader` objects in other files may register
    // before this file's own statics are set up.
    static auto* kinds = new std::unordered_map<std::type_index, AssetKind>;
    return *kinds;
}

/// Returns the index at which the file's ending (such as ".svg" or ".curve.json") begins.
std::size_t EndingOf(std::string_view path) {
    const auto name = path.rfind('/') + 1;  // 0 if there is no folder
    // The first dot begins the ending, so "a/coin.curve.json" gives 6. The search starts one
    // character into the name, so a leading dot does not count.
    return std::min(path.find('.', name + 1), path.size());
}

std::string_view NameOf(std::string_view path) {
    path = path.substr(0, EndingOf(path));
    return path.substr(path.rfind('/') + 1);
}

}  // namespace

AssetReader::AssetReader(const std::type_info& kind, std::string_view endings, Read read) {
    std::istringstream words{std::string(endings)};
    AssetKind& entry = Kinds()[kind];
    entry.read = read;
    // The order matters: `FileIndex::Find` prefers earlier endings. A second reader for the same
    // class adds its endings but replaces `read`.
    for (std::string ending; words >> ending;) entry.endings.push_back(ending);
}

const AssetKind* FindKind(const std::type_info& kind) {
    const auto found = Kinds().find(kind);
    if (found != Kinds().end()) return &found->second;
    LogError(std::string("No reader for assets of the class ") + kind.name());
    return nullptr;
}

AssetPtr ReadAsset(const AssetKind& kind, std::string_view path, const std::function<std::string()>& bytes) {
    const std::string_view name = NameOf(path);
    std::string reason = "not readable";
    try {
        if (AssetPtr asset = kind.read(name, path.substr(EndingOf(path)), bytes())) {
            if (asset->Name().empty()) asset->SetName(name);
            return asset;
        }
    } catch (const boost::system::system_error& error) {
        // `what()` would also name a line of Boost's source code
        reason = error.code().message();
    } catch (const std::exception& error) {
        reason = error.what();
    }
    LogError(std::string(path) + ": " + reason);
    return nullptr;
}

void FileIndex::Add(const std::string& path) {
    const std::size_t end = EndingOf(path);
    const std::string key = path.substr(0, end), ending = path.substr(end);
    std::size_t start = 0;
    do {
        files.emplace(key.substr(start), File{path, ending});
        // For "a/b/c", `start` is 0, 2 and 4. Then `find` returns npos, and adding 1 wraps it to
        // 0, which ends the loop.
        start = key.find('/', start) + 1;
    } while (start != 0);
}

const std::string* FileIndex::Find(std::string_view name, const AssetKind& kind) const {
    const auto [first, last] = files.equal_range(name);
    for (const std::string& ending : kind.endings) {
        // Among files with the same name and ending, the one added first wins.
        const auto found = std::find_if(first, last, [&](const auto& entry) { return entry.second.ending == ending; });
        if (found != last) return &found->second.path;
    }
    return nullptr;
}

std::vector<std::string> FileIndex::FindAll(std::string_view folder, const AssetKind& kind) const {
    // The slash keeps "icons" from matching "icons2/coin".
    const std::string start = std::string(folder) + "/";
    std::vector<std::string> found;
    for (auto at = files.lower_bound(start); at != files.end() && at->first.starts_with(start); ++at) {
        const File& file = at->second;
        if (std::find(kind.endings.begin(), kind.endings.end(), file.ending) != kind.endings.end()) {
            found.push_back(file.path);
        }
    }
    std::sort(found.begin(), found.end());
    return found;
}
