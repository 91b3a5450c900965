/*
 * Loads assets from zip packs and prefers them to the built-in resources. `PackFile::Open` indexes
 * the file names of an archive and adds the pack to one shared list, which `FindAsset` searches
 * from the newest pack to the oldest before it turns to the resources. `Load` looks up the path in
 * the index, and `Read` unpacks the file and caches the result until `Close`. The pack's mutex
 * guards `archive` and `loaded`. The index is filled in the constructor and not changed later, so
 * it is read without the lock.
 */
#include "engine/assets/pack.h"

#include <boost/json.hpp>
#include <filesystem>

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"

namespace {

/// Limits how long a chain of packs that need other packs may be, because a longer one could overflow the stack.
constexpr int kDeepestNeed = 200;

/// All open packs, in the order in which they were opened.
struct OpenPacks {
    std::mutex mutex;
    // Weak, so that this list keeps no pack open. `Add` clears the entries of packs that are gone.
    std::vector<std::weak_ptr<PackFile>> packs;

    static OpenPacks& Get() {
        static auto* open = new OpenPacks;
        return *open;
    }
    void Add(const std::shared_ptr<PackFile>& pack) {
        std::lock_guard lock(mutex);
        std::erase_if(packs, [](const auto& other) { return other.expired(); });
        packs.push_back(pack);
    }
    /// Returns the most recently opened pack that contains the asset, or null.
    std::shared_ptr<PackFile> With(std::string_view asset, const std::type_info& kind) {
        std::lock_guard lock(mutex);
        for (auto at = packs.rbegin(); at != packs.rend(); ++at) {
            // A closed pack that still has owners stays in the list, but `Has` is false for it.
            // This takes the pack's mutex while the list's is held, so code that holds a pack's
            // mutex must not call into the list.
            if (auto pack = at->lock(); pack && pack->Has(asset, kind)) return pack;
        }
        return nullptr;
    }
};

const AssetReader manifests{typeid(PackManifest), ".json", [](std::string_view, std::string_view, std::string bytes) {
                                return AssetPtr(std::make_shared<PackManifest>(bytes));
                            }};

}  // namespace

PackFile::PackFile(const std::string& path)
    : name(std::filesystem::path(path).filename().string()), archive(std::make_unique<ZipReader>(path)) {
    for (const std::string& file : archive->Names()) index.Add(file);
}

PackFile::~PackFile() = default;

std::shared_ptr<PackFile> PackFile::Open(const std::string& path) {
    try {
        std::shared_ptr<PackFile> pack(new PackFile(path));
        // `LoadLater` locks this pointer to keep the pack alive until its worker has finished.
        pack->self = pack;
        OpenPacks::Get().Add(pack);
        return pack;
    } catch (const std::exception& error) {
        LogError(std::string("The pack cannot be opened: ") + error.what());
        return nullptr;
    }
}

Pending<std::shared_ptr<PackFile>> PackFile::OpenLater(const std::string& path) {
    return Pending<std::shared_ptr<PackFile>>::Start([path] { return Open(path); });
}

bool PackFile::IsOpen() const {
    std::lock_guard lock(mutex);
    return archive != nullptr;
}

bool PackFile::Has(std::string_view asset, const std::type_info& type) const {
    const AssetKind* kind = FindKind(type);
    return kind && IsOpen() && index.Find(asset, *kind);
}

AssetPtr PackFile::Load(std::string_view asset, const std::type_info& type) {
    const AssetKind* kind = FindKind(type);
    if (!kind) return nullptr;
    const auto dot = asset.find('.', asset.rfind('/') + 1);
    if (const std::string* path = index.Find(asset.substr(0, dot), *kind)) return Read(*path, type, *kind);
    LogError("The pack " + name + " holds no \"" + std::string(asset) + "\" with the ending " + kind->endings.front());
    return nullptr;
}

AssetPtr PackFile::Read(const std::string& path, const std::type_info& type, const AssetKind& kind) {
    const std::pair key{path, &type};
    std::string bytes;
    try {
        std::lock_guard lock(mutex);
        if (const auto found = loaded.find(key); found != loaded.end()) {
            // A null entry stands for a damaged file, and returning it avoids a second log entry.
            // A released asset is dropped and read again.
            if (!found->second || !found->second->IsReleased()) return found->second;
            loaded.erase(found);
        }
        if (!archive) throw ZipError("the pack " + name + " is closed");
        bytes = archive->Read(path);
    } catch (const ZipError& error) {
        LogError(error.what());
        return nullptr;
    }
    // Decodes without the lock, so that other threads can use the pack meanwhile. If two threads
    // decode the same file, `try_emplace` below keeps the first result and returns it to both.
    AssetPtr asset = ReadAsset(kind, path, [&] { return std::move(bytes); });
    std::lock_guard lock(mutex);
    // If `Close` ran during the decoding, the caller still gets the asset, but the emptied cache
    // stays empty.
    if (!archive) return asset;
    return loaded.try_emplace(key, std::move(asset)).first->second;
}

Pending<AssetPtr> PackFile::LoadLater(std::string_view asset, const std::type_info& type) {
    return Pending<AssetPtr>::Start(
        [pack = self.lock(), asset = std::string(asset), &type] { return pack->Load(asset, type); });
}

void PackFile::Close(bool withAssets) {
    // Declared outside the locked block, so that the assets are marked and let go after the mutex
    // is free.
    decltype(loaded) old;
    {
        std::lock_guard lock(mutex);
        archive = nullptr;
        old.swap(loaded);
    }
    for (const auto& [key, asset] : old) {
        if (withAssets && asset) asset->MarkReleased();
    }
}

AssetPtr FindAsset(std::string_view name, const std::type_info& kind) {
    const auto pack = OpenPacks::Get().With(name, kind);
    if (!pack) return LoadResource(name, kind);
    // Also null if the pack was closed since `With` found it; the built-in asset then steps in.
    const AssetPtr packed = pack->Load(name, kind);
    // use the built-in asset if the one in the pack is damaged
    return packed || !HasResource(name, kind) ? packed : LoadResource(name, kind);
}
bool HasAsset(std::string_view name, const std::type_info& kind) {
    return OpenPacks::Get().With(name, kind) || HasResource(name, kind);
}

PackManifest::PackManifest(std::string_view text) {
    const boost::json::value document = ParseJson(text);
    for (const auto& [pack, list] : document.as_object()) {
        auto& needed = needs[std::string(pack)];
        for (const auto& other : list.as_array()) {
            if (StaysInside(other.as_string())) needed.emplace_back(other.as_string());
        }
    }
}

// With {"shop": ["icons", "fonts"], "icons": ["base"]}, the result for "shop" is base, icons,
// fonts: `Collect` adds a pack only after everything that it needs.
std::vector<std::string> PackManifest::NeededBy(const std::string& pack) const {
    std::vector<std::string> order;
    std::set<std::string_view> seen{pack};
    Collect(pack, kDeepestNeed, seen, order);
    return order;
}

void PackManifest::Collect(std::string_view pack, int depth, std::set<std::string_view>& seen,
                           std::vector<std::string>& order) const {
    const auto entry = needs.find(pack);
    if (entry == needs.end() || depth == 0) return;
    for (const std::string& needed : entry->second) {
        // Skips packs that are already listed or still being collected, which also ends circles.
        // The views in `seen` point into `needs` and the caller's string, so neither may change
        // during the walk.
        if (!seen.insert(needed).second) continue;
        Collect(needed, depth - 1, seen, order);
        order.push_back(needed);
    }
}
