#pragma once

#include <map>
#include <mutex>
#include <set>

#include "engine/assets/asset.h"
#include "engine/assets/reader.h"
#include "engine/base/zip.h"

/// An archive of assets, which can be updated by downloading a new one. While it is open, layouts can use its assets
/// like built-in resources.
class PackFile {
public:
    /// Returns null and logs an error if the file is missing or broken.
    static std::shared_ptr<PackFile> Open(const std::string& path);
    static Pending<std::shared_ptr<PackFile>> OpenLater(const std::string& path);
    ~PackFile();

    const std::string& Name() const { return name; }  ///< the pack's file name, without the folder
    bool Has(std::string_view asset, const std::type_info& kind) const;
    /// Returns null and logs an error if the pack lacks the asset. The name may have a file ending, which is ignored.
    AssetPtr Load(std::string_view asset, const std::type_info& kind);
    template <class T>
    std::shared_ptr<T> Load(std::string_view asset) {
        return std::dynamic_pointer_cast<T>(Load(asset, typeid(T)));
    }
    Pending<AssetPtr> LoadLater(std::string_view asset, const std::type_info& kind);

    /// Closes the file. If `withAssets` is true, also marks the assets that were loaded from it as released, so that
    /// all caches drop them.
    void Close(bool withAssets);
    bool IsOpen() const;

private:
    explicit PackFile(const std::string& path);
    AssetPtr Read(const std::string& path, const std::type_info& type, const AssetKind& kind);

    std::string name;
    FileIndex index;
    mutable std::mutex mutex;
    std::unique_ptr<ZipReader> archive;  ///< null once the pack is closed
    std::map<std::pair<std::string, const std::type_info*>, AssetPtr> loaded;
    std::weak_ptr<PackFile> self;
};

/// Lists the packs that each pack needs. The file is in JSON: {"shop": ["icons", "fonts"], ...}
class PackManifest : public Asset {
public:
    explicit PackManifest(std::string_view text);
    /// Returns all packs that `pack` needs, directly or through others, in the order in which they must be opened.
    std::vector<std::string> NeededBy(const std::string& pack) const;

private:
    void Collect(std::string_view pack, int depth, std::set<std::string_view>& seen,
                 std::vector<std::string>& order) const;
    std::map<std::string, std::vector<std::string>, std::less<>> needs;
};
