/*
 * Loads assets over several frames through a waiting queue and a list of running loaders.
 * `LoadAsync` chooses between pack and built-in resource, answers at once if the asset is cached,
 * joins a loader that already handles it, or queues a new one. `ProcessLoaders` then collects
 * finished loaders and starts waiting ones up to the limit. A built-in resource is delivered right
 * there, while a pack starts a task that waits for the needed packs, loads the asset from the pack
 * and runs the callbacks.
 */
#include "core/resources/asset_queue.h"

#include <algorithm>
#include <deque>
#include <iterator>

#include "core/resources/res_mgr.h"
#include "engine/assets/pack.h"
#include "engine/base/debug.h"
#include "engine/base/log.h"

namespace {

using LoaderPtr = std::shared_ptr<BaseLoader>;

struct Loaders {
    std::deque<LoaderPtr> mWaitingLoaders;
    std::vector<LoaderPtr> mLoadingLoaders;
    // Zero until `SetMostLoaders` is called, and until then requests are queued but none is
    // started.
    std::size_t mValidprocessorConut = 0;

    /// Returns the first loader that matches, or null.
    template <class Condition>
    LoaderPtr Find(Condition condition) const {
        const auto running = std::find_if(mLoadingLoaders.begin(), mLoadingLoaders.end(), condition);
        if (running != mLoadingLoaders.end()) return *running;
        const auto waiting = std::find_if(mWaitingLoaders.begin(), mWaitingLoaders.end(), condition);
        return waiting == mWaitingLoaders.end() ? nullptr : *waiting;
    }
};

Loaders& AllLoaders() {
    static auto* loaders = new Loaders;
    return *loaders;
}

void Answer(const std::vector<AssetCallback>& callbacks, const AssetPtr& asset) {
    for (const AssetCallback& callback : callbacks) Guarded([&] { callback(asset); });
}

}  // namespace

void AssetQueue::LoadAsync(std::string_view assetName, const std::type_info& type, const AssetCallback& callback) {
    const std::string path = ResMgr::FindBuiltIn(assetName, type);
    // A pack takes precedence over a built-in resource of the same name, so an updated asset can
    // replace the built-in one.
    if (ResMgr::FindPacked(assetName)) {
        LoadFromAssetPackAsync(assetName, type, callback);
    } else if (!path.empty()) {
        LoadFromResourcesAsync(assetName, path, type, callback);
    } else {
        Debug::LogErrorFormat("你要加载的资源不存在 资源名称：{0}", assetName);
        callback(nullptr);
    }
}

bool AssetQueue::IsAssetShouldLoad(std::string_view assetName, const std::type_info& type,
                                   const AssetCallback& callback) {
    if (const AssetPtr cached = ResMgr::GetCachedAsset(assetName, type)) {
        callback(cached);
        return false;
    }
    // Name and type must both match, so one name requested as two types gets two loaders. A loader
    // that only opens a needed pack has an empty name and a null `mType`; comparing the name first
    // keeps that null from being dereferenced for a real asset name.
    const LoaderPtr loader = AllLoaders().Find(
        [&](const LoaderPtr& other) { return other->mAssetName == assetName && *other->mType == type; });
    if (!loader) return true;
    const auto& callbacks = loader->callbackList;
    // The same callback is added only once per loader, so repeating a request does not run it
    // twice.
    if (std::find(callbacks.begin(), callbacks.end(), callback) == callbacks.end()) loader->AddCallback(callback);
    return false;
}

void AssetQueue::LoadFromResourcesAsync(std::string_view assetName, const std::string& path, const std::type_info& type,
                                        const AssetCallback& callback) {
    if (!IsAssetShouldLoad(assetName, type, callback)) return;
    const auto loader = std::make_shared<ResourcesLoader>(std::string(assetName), path, type);
    loader->AddCallback(callback);
    AllLoaders().mWaitingLoaders.push_back(loader);
}

void AssetQueue::LoadFromAssetPackAsync(std::string_view assetName, const std::type_info& type,
                                        const AssetCallback& callback) {
    if (!IsAssetShouldLoad(assetName, type, callback)) return;
    // `LoadAsync` has already found the name in the index, so the pointer is not null here. The
    // reference leads into the index and must not outlive a new reading of it.
    const std::string& pack = ResMgr::FindPacked(assetName)->assetPackName;
    const auto loader = std::make_shared<AssetPackLoader>(pack, ResMgr::GetAssetPackFullName(pack));
    loader->mAssetName = assetName;
    loader->mType = &type;
    loader->AddCallback(callback);
    for (const std::string& needed : ResMgr::PacksNeededBy(pack)) {
        // Needed packs are queued before this loader. If pack A needs B and C and none has a
        // loader yet, the queue receives B, C, A. Queued the other way round, with a limit of one,
        // A would take the slot before the packs it waits for.
        if (!ResMgr::GetCachedAssetPack(needed)) loader->dependList.push_back(LoadAssetPackAsync(needed));
    }
    AllLoaders().mWaitingLoaders.push_back(loader);
}

/// Returns the loader that opens the pack, and creates it if there is none.
LoaderPtr AssetQueue::LoadAssetPackAsync(const std::string& assetPackName) {
    // This may find a loader that also delivers an asset from the pack. That is enough, since a
    // pack loader is done once its file request is done, whether or not the asset has been loaded.
    const LoaderPtr present = AllLoaders().Find([&](const LoaderPtr& other) {
        const auto* loader = dynamic_cast<const AssetPackLoader*>(other.get());
        return loader && loader->AssetPackName == assetPackName;
    });
    if (present) return present;
    // `mAssetName` and `mType` stay unset, which tells `LoadAssetPackAsyncFinish` to stop after
    // registering the pack.
    return AllLoaders().mWaitingLoaders.emplace_back(
        std::make_shared<AssetPackLoader>(assetPackName, ResMgr::GetAssetPackFullName(assetPackName)));
}

void AssetQueue::SetMostLoaders(int count) {
    // With 0 nothing more is started. A negative count turns into a huge unsigned number and so
    // lifts the limit.
    AllLoaders().mValidprocessorConut = static_cast<std::size_t>(count);
}

void AssetQueue::ProcessLoaders() {
    auto& running = AllLoaders().mLoadingLoaders;
    // Moves the finished loaders to the end and keeps the order within both groups, so loaders
    // that finish in the same frame are handled in the order they were started.
    const auto done = std::stable_partition(running.begin(), running.end(),
                                            [](const LoaderPtr& loader) { return !loader->IsDone(); });
    const std::vector<LoaderPtr> finished(std::make_move_iterator(done), std::make_move_iterator(running.end()));
    // Finished loaders leave the list before any callback runs. A callback may call `LoadAsync`,
    // and could otherwise find its own loader and add to the very callback list that is being
    // walked through.
    running.erase(done, running.end());
    for (const LoaderPtr& loader : finished) {
        if (const auto* pack = dynamic_cast<const AssetPackLoader*>(loader.get())) {
            LoadAssetPackAsyncFinish(*pack);
        } else {
            // The cast relies on the queue holding just two kinds of loader. A third kind needs
            // its own branch here.
            const AssetPtr asset = static_cast<const ResourcesLoader&>(*loader).Asset();
            // Stored before the callbacks run, so that a callback asking for the same asset can
            // get it from the cache.
            ResMgr::AddCachedAsset(loader->mAssetName, *loader->mType, asset);
            Answer(loader->callbackList, asset);
        }
    }
    auto& waiting = AllLoaders().mWaitingLoaders;
    // Finished loaders are already gone from the count: with a limit of 3 and two still running,
    // one more starts. Tasks that are loading an asset from an opened pack do not count either.
    while (running.size() < AllLoaders().mValidprocessorConut && !waiting.empty()) {
        running.push_back(waiting.front());
        waiting.pop_front();
        running.back()->DoLoad();
    }
}

void AssetQueue::LoadAssetPackAsyncFinish(const AssetPackLoader& loader) {
    // If the pack cannot be opened, the waiting callbacks get null. A loader that only opens a
    // needed pack normally has no callbacks, so nobody is told.
    if (!loader.AssetPack()) return Answer(loader.callbackList, nullptr);
    // Go on with the returned pack, not the loader's own: a pack of the same name may have been
    // opened in the meantime, and then that one is used.
    const auto pack = ResMgr::AddAssetPack(loader.AssetPack());
    if (loader.mAssetName.empty()) return;
    StartTask(
        LoadAssetFromAssetPackAsync(pack, loader.mAssetName, loader.mType, loader.callbackList, loader.dependList));
}

// The parameters are taken by value because the task goes on over later frames, while
// `ProcessLoaders` drops its finished loaders when it returns. References to the loader's members
// would then dangle.
Task AssetQueue::LoadAssetFromAssetPackAsync(std::shared_ptr<PackFile> pack, std::string assetName,
                                             const std::type_info* type, std::vector<AssetCallback> callbacks,
                                             std::vector<LoaderPtr> needed) {
    // First wait for the packs that this pack needs: the asset may refer to assets in them.
    for (const LoaderPtr& other : needed) co_await other;
    // Looked up only after the waiting, as the index may have been read again meanwhile and an
    // earlier pointer would be invalid. If the entry is gone, the asset's own name is tried.
    const AssetPackInfo* info = ResMgr::FindPacked(assetName);
    const auto request = pack->LoadLater(info ? info->assetNameWithExtension : assetName, *type);
    co_await request;
    ResMgr::AddCachedAsset(assetName, *type, request.Result());
    Answer(callbacks, request.Result());
}
