#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/worker.h"

/// Something that is loaded once and shared: text, template, picture, clip and so on. Whoever holds it keeps it alive.
class Asset {
public:
    Asset() = default;
    Asset(const Asset& other) : name(other.name) {}
    virtual ~Asset() = default;
    const std::string& Name() const { return name; }
    void SetName(std::string_view newName) { name = newName; }

    /// Its pack was closed with it, or it was released by itself. Who holds it may go on using it; a cache drops it.
    bool IsReleased() const { return released; }
    void MarkReleased() { released = true; }

private:
    std::string name;
    std::atomic<bool> released = false;
};

using AssetPtr = std::shared_ptr<Asset>;

/// A text file as it is: config tables, indexes, settings.
class TextFile : public Asset {
public:
    explicit TextFile(std::string text) : text(std::move(text)) {}
    const std::string text;
};

// Built-in resources are the files below the content folder, known by name ("icon_coin") or by folder and name
// ("icons/icon_coin"). A name is a key, never a path, and has no ending: the kind of asset decides which files count.

/// None and one log line when there is no such file or it is broken. Asked again, the same object comes back.
AssetPtr LoadResource(std::string_view name, const std::type_info& kind);
template <class T>
std::shared_ptr<T> LoadResource(std::string_view name) {
    return std::dynamic_pointer_cast<T>(LoadResource(name, typeid(T)));
}
/// All of one kind in a folder and below it, by name.
std::vector<AssetPtr> LoadFolder(std::string_view folder, const std::type_info& kind);
/// Does what LoadResource does, but reads and decodes on a worker.
Pending<AssetPtr> LoadResourceLater(std::string_view name, const std::type_info& kind);
bool HasResource(std::string_view name, const std::type_info& kind);

/// What templates mean by a name: an asset of an open pack, the youngest pack first, else a built-in resource.
AssetPtr FindAsset(std::string_view name, const std::type_info& kind);
bool HasAsset(std::string_view name, const std::type_info& kind);

/// The next load reads the file anew.
void ReleaseResource(const AssetPtr& asset);
/// Forgets all resources that nobody holds.
void ReleaseUnusedResources();

/// Makes a kind of asset loadable, from the source file of its class. The reader gets the file's bytes and its ending
/// (".png"), may run on a worker thread, and returns null or throws for bad content.
struct AssetReader {
    using Read = AssetPtr (*)(std::string_view name, std::string_view ending, std::string bytes);
    /// Endings in the order of preference, with blanks between: ".svg .png".
    AssetReader(const std::type_info& kind, std::string_view endings, Read read);
};
