#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/worker.h"

/// Base class of everything that is loaded once and shared, such as texts, layouts, pictures and animation clips.
class Asset {
public:
    Asset() = default;
    Asset(const Asset& other) : name(other.name) {}
    virtual ~Asset() = default;
    const std::string& Name() const { return name; }
    void SetName(std::string_view newName) { name = newName; }

    /// True if caches should drop the asset. Objects that already use it may keep it.
    bool IsReleased() const { return released; }
    void MarkReleased() { released = true; }

private:
    std::string name;
    std::atomic<bool> released = false;
};

using AssetPtr = std::shared_ptr<Asset>;

/// The unparsed content of a text file, such as a table, an index or settings.
class TextFile : public Asset {
public:
    explicit TextFile(std::string text) : text(std::move(text)) {}
    const std::string text;
};

// Built-in resources are the files below the content folder. Their names have no file ending: "icon_coin" or, with the
// folder, "icons/icon_coin".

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

/// Loads an asset by name from the open packs, or else from the built-in resources. If several packs contain the asset,
/// uses the one that was opened last.
AssetPtr FindAsset(std::string_view name, const std::type_info& kind);
bool HasAsset(std::string_view name, const std::type_info& kind);

/// Removes this asset from the cache, so that the next load reads its file again.
void ReleaseResource(const AssetPtr& asset);
/// Frees all resources that are no longer in use.
void ReleaseUnusedResources();

/// Registers the function that reads one kind of asset. The function may run on a worker thread. It returns null or
/// throws if the content is invalid.
struct AssetReader {
    using Read = AssetPtr (*)(std::string_view name, std::string_view ending, std::string bytes);
    /// `endings` are in order of preference, separated by blanks: ".svg .png".
    AssetReader(const std::type_info& kind, std::string_view endings, Read read);
};
