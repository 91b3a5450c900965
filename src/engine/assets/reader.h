#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"

/// How to find and read one kind of asset.
struct AssetKind {
    std::vector<std::string> endings;
    AssetReader::Read read = nullptr;
};
/// Returns null and logs an error if no `AssetReader` is registered for this class.
const AssetKind* FindKind(const std::type_info& kind);

/// Reads one asset. If `bytes` throws or returns invalid content, returns null and logs an error that names the file.
AssetPtr ReadAsset(const AssetKind& kind, std::string_view path, const std::function<std::string()>& bytes);

/// Finds files by their names, with or without folders: "icons/coin" or "coin".
class FileIndex {
public:
    void Add(const std::string& path);
    /// Returns the path of the file with this name and kind, or null if there is none.
    const std::string* Find(std::string_view name, const AssetKind& kind) const;
    /// Returns the sorted paths of all files of a kind below a folder.
    std::vector<std::string> FindAll(std::string_view folder, const AssetKind& kind) const;
    bool IsEmpty() const { return files.empty(); }

private:
    struct File {
        std::string path, ending;
    };
    /// "a/b/c.svg" is listed three times: as "a/b/c", "b/c" and "c".
    std::multimap<std::string, File, std::less<>> files;
};
