// Implements the part of `asset.h` that finds and loads the built-in resources.

#include <filesystem>
#include <map>
#include <mutex>
#include <typeindex>

#include "engine/assets/asset.h"
#include "engine/assets/reader.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

namespace {

/// Finds the built-in resources, and caches those that are loaded. Can be used on any thread.
class Resources {
public:
    const std::string* Find(std::string_view name, const AssetKind& kind) { return Index().Find(name, kind); }

    AssetPtr Load(const std::string& path, const std::type_info& type, const AssetKind& kind) {
        const Key key{path, type};
        {
            std::lock_guard lock(mutex);
            if (const auto found = loaded.find(key); found != loaded.end()) return found->second;
        }
        AssetPtr asset = ReadAsset(kind, path, [&] { return ReadFile(Folders::content + "/" + path); });
        // If another thread has loaded the same asset in the meantime, `try_emplace` keeps and returns that one.
        std::lock_guard lock(mutex);
        return loaded.try_emplace(key, std::move(asset)).first->second;
    }

    std::vector<std::string> FindAll(std::string_view folder, const AssetKind& kind) {
        return Index().FindAll(folder, kind);
    }

    template <class Condition>
    void Forget(Condition condition) {
        std::vector<AssetPtr> old;  // destroyed after the lock is released
        std::lock_guard lock(mutex);
        for (auto at = loaded.begin(); at != loaded.end();) {
            if (condition(at->second)) {
                old.push_back(std::move(at->second));
                at = loaded.erase(at);
            } else {
                ++at;
            }
        }
    }

private:
    using Key = std::pair<std::string, std::type_index>;

    const FileIndex& Index() {
        std::lock_guard lock(mutex);
        if (index.IsEmpty()) {
            for (const std::string& path : ListFiles(Folders::content, "*", true)) {
                index.Add(path.substr(Folders::content.size() + 1));
            }
        }
        return index;
    }

    std::mutex mutex;
    FileIndex index;
    std::map<Key, AssetPtr> loaded;  ///< null for broken files, so that each is logged only once
};

Resources& TheResources() {
    static auto* resources = new Resources;  // never destroyed: workers and static objects may use it until the end
    return *resources;
}

const AssetReader texts{typeid(TextFile), ".txt .json .csv", [](std::string_view, std::string_view, std::string bytes) {
                            return AssetPtr(std::make_shared<TextFile>(std::move(bytes)));
                        }};

}  // namespace

AssetPtr LoadResource(std::string_view name, const std::type_info& type) {
    const AssetKind* kind = FindKind(type);
    if (!kind) return nullptr;
    if (const std::string* path = TheResources().Find(name, *kind)) return TheResources().Load(*path, type, *kind);
    LogError("There is no resource \"" + std::string(name) + "\" with the ending " + kind->endings.front());
    return nullptr;
}

std::vector<AssetPtr> LoadFolder(std::string_view folder, const std::type_info& type) {
    std::vector<AssetPtr> assets;
    const AssetKind* kind = FindKind(type);
    if (!kind) return assets;
    for (const std::string& path : TheResources().FindAll(folder, *kind)) {
        if (AssetPtr asset = TheResources().Load(path, type, *kind)) assets.push_back(std::move(asset));
    }
    return assets;
}

Pending<AssetPtr> LoadResourceLater(std::string_view name, const std::type_info& type) {
    return Pending<AssetPtr>::Start([name = std::string(name), &type] { return LoadResource(name, type); });
}

bool HasResource(std::string_view name, const std::type_info& type) {
    const AssetKind* kind = FindKind(type);
    return kind && TheResources().Find(name, *kind);
}

void ReleaseResource(const AssetPtr& asset) {
    if (!asset) return;
    asset->MarkReleased();
    TheResources().Forget([&](const AssetPtr& held) { return held == asset; });
}

void ReleaseUnusedResources() {
    TheResources().Forget([](const AssetPtr& held) { return held.use_count() <= 1; });
}
