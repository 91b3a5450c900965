#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/worker.h"

/// Something that is loaded once and shared, such as a text, layout, picture or animation clip. It stays alive as long
/// as somebody holds it.
class Asset {
public:
    Asset() = default;
    Asset(const Asset& other) : name(other.name) {}
    virtual ~Asset() = default;
    const std::string& Name() const { return name; }
    void SetName(std::string_view newName) { name = newName; }

    /// True after `ReleaseResource`, or after the asset's pack was closed together with its assets. Caches should then
    /// drop the asset; other code may go on using it.
    bool IsReleased() const { return released; }
    void MarkReleased() { released = true; }

private:
    std::string name;
    std::atomic<bool> released = false;
};

using AssetPtr = std::shared_ptr<Asset>;

/// A text file with its content unchanged: tables, indexes, settings.
class TextFile : public Asset {
public:
    explicit TextFile(std::string text) : text(std::move(text)) {}
    const std::string text;
};

// Built-in resources are the files below the content folder. They are found by name ("icon_coin") or by folder and name
// ("icons/icon_coin"), without the file's ending: each kind of asset has its own endings.

/// Loads a resource, or returns it if it is already loaded. If the file is missing or broken, logs an error and returns
/// null.
AssetPtr LoadResource(std::string_view name, const std::type_info& kind);
template <class T>
std::shared_ptr<T> LoadResource(std::string_view name) {
    return std::dynamic_pointer_cast<T>(LoadResource(name, typeid(T)));
}
/// Loads all assets of one kind in a folder and its subfolders, sorted by path.
std::vector<AssetPtr> LoadFolder(std::string_view folder, const std::type_info& kind);
/// Like `LoadResource`, but reads and decodes on a worker thread.
Pending<AssetPtr> LoadResourceLater(std::string_view name, const std::type_info& kind);
bool HasResource(std::string_view name, const std::type_info& kind);

/// Finds an asset by the name that a layout uses: first in the open packs, beginning with the latest, then among the
/// built-in resources.
AssetPtr FindAsset(std::string_view name, const std::type_info& kind);
bool HasAsset(std::string_view name, const std::type_info& kind);

/// Forgets this asset, so that the next load reads its file again.
void ReleaseResource(const AssetPtr& asset);
/// Forgets all resources that nobody else holds.
void ReleaseUnusedResources();

/// Makes a kind of asset loadable. Define an `AssetReader` in the source file of the asset's class. Its function gets
/// the content of the file and its ending (".png"). It may run on a worker thread, and returns null or throws if the
/// content is invalid.
struct AssetReader {
    using Read = AssetPtr (*)(std::string_view name, std::string_view ending, std::string bytes);
    /// `endings` are in order of preference, separated by blanks: ".svg .png".
    AssetReader(const std::type_info& kind, std::string_view endings, Read read);
};
