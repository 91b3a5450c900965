#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"

/// What is known of one kind of asset.
struct AssetKind {
    std::vector<std::string> endings;
    AssetReader::Read read = nullptr;
};
/// Null and a log line for a kind that nobody can read.
const AssetKind* FindKind(const std::type_info& kind);

/// Reads one asset; null and a log line that names the file when its content is bad.
AssetPtr ReadAsset(const AssetKind& kind, std::string_view path, const std::function<std::string()>& bytes);

/// Finds files by name, or by the last folders of their path and name, and by the endings of a kind.
class FileIndex {
public:
    void Add(const std::string& path);
    /// Null when there is none.
    const std::string* Find(std::string_view name, const AssetKind& kind) const;
    /// All files of a kind below a folder, sorted.
    std::vector<std::string> FindAll(std::string_view folder, const AssetKind& kind) const;
    bool IsEmpty() const { return files.empty(); }

private:
    struct File {
        std::string path, ending;
    };
    std::multimap<std::string, File, std::less<>> files;  ///< by path without ending, and by each of its last parts
};
