#pragma once

#include <map>
#include <mutex>
#include <set>

#include "engine/assets/asset.h"
#include "engine/assets/reader.h"
#include "engine/base/zip.h"

/// An archive of assets that can be replaced without a new version of the program. Assets are found by name as among
/// the built-in resources; while the pack is open, templates find them, too.
class PackFile {
public:
    /// Null and a log line when the file is missing or broken.
    static std::shared_ptr<PackFile> Open(const std::string& path);
    static Pending<std::shared_ptr<PackFile>> OpenLater(const std::string& path);
    ~PackFile();

    const std::string& Name() const { return name; }  ///< of the file
    bool Has(std::string_view asset, const std::type_info& kind) const;
    /// None and a log line when the pack lacks it. An ending after the name is allowed and ignored.
    AssetPtr Load(std::string_view asset, const std::type_info& kind);
    template <class T>
    std::shared_ptr<T> Load(std::string_view asset) {
        return std::dynamic_pointer_cast<T>(Load(asset, typeid(T)));
    }
    Pending<AssetPtr> LoadLater(std::string_view asset, const std::type_info& kind);

    /// Lets the file go. With its assets: whoever holds one may use it on, but it counts as released.
    void Close(bool withAssets);
    bool IsOpen() const;

private:
    explicit PackFile(const std::string& path);
    AssetPtr Read(const std::string& path, const std::type_info& type, const AssetKind& kind);

    std::string name;
    FileIndex index;
    mutable std::mutex mutex;
    std::unique_ptr<ZipReader> archive;  ///< none once closed
    std::map<std::pair<std::string, const std::type_info*>, AssetPtr> loaded;
    std::weak_ptr<PackFile> self;
};

/// Says which packs each pack needs. A file in JSON: {"shop": ["icons", "fonts"], ...}
class PackManifest : public Asset {
public:
    explicit PackManifest(std::string_view text);
    /// Everything that the pack needs, directly or through others, in the order in which it must be opened.
    std::vector<std::string> NeededBy(const std::string& pack) const;

private:
    void Collect(std::string_view pack, int depth, std::set<std::string_view>& seen,
                 std::vector<std::string>& order) const;
    std::map<std::string, std::vector<std::string>, std::less<>> needs;
};
