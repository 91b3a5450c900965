#pragma once

#include <memory>
#include <string_view>

#include "core/resources/asset_indexes.h"
#include "core/resources/asset_packs.h"
#include "core/resources/asset_queue.h"
#include "engine/assets/asset.h"
#include "engine/scene/component.h"

/// Assets by name. They come from the packs on the player's device, which updates replace, else from the built-in
/// resources. The component of the main scene drives `LoadAsync`; everything else works without it.
class ResMgr : public Component, public AssetIndexes, public AssetPacks, public AssetQueue {
public:
    /// None, and an error in the log, when neither has it.
    template <class T>
    static std::shared_ptr<T> Load(std::string_view assetName) {
        return std::dynamic_pointer_cast<T>(Load(assetName, typeid(T)));
    }
    static AssetPtr Load(std::string_view assetName, const std::type_info& kind);

    /// From one of the two only; none when it has no such asset.
    template <class T>
    static std::shared_ptr<T> LoadAssetPackOnly(std::string_view assetName) {
        return std::dynamic_pointer_cast<T>(LoadAssetPackOnly(assetName, typeid(T)));
    }
    static AssetPtr LoadAssetPackOnly(std::string_view assetName, const std::type_info& kind);
    template <class T>
    static std::shared_ptr<T> LoadResourcesOnly(std::string_view assetName) {
        return std::dynamic_pointer_cast<T>(LoadResourcesOnly(assetName, typeid(T)));
    }
    static AssetPtr LoadResourcesOnly(std::string_view assetName, const std::type_info& kind);

    /// After an update: the next loads read the new files. What is shown may go on.
    static void ReInit();

    /// An asset that was loaded before and is still in use, else none.
    static AssetPtr GetCachedAsset(std::string_view assetName, const std::type_info& kind);
    /// The next load reads it anew. Whoever shows it may go on.
    static void UnLoadAsset(const AssetPtr& asset);
    static void UnloadAsset(std::string_view assetName);
    /// Closes the pack that an asset lies in, if it lies in one.
    static void UnloadAssetPackOf(std::string_view assetName);

    static ResMgr* Instance() { return instance.Get(); }

    void Created() override;
    void Step(float seconds) override;

private:
    friend class AssetPacks;
    friend class AssetQueue;
    static AssetPtr LoadFromAssetPack(std::string_view assetName, const std::type_info& kind, bool useCache);
    static AssetPtr LoadFromResource(std::string_view assetName, const std::type_info& kind, bool useCache);
    static void AddCachedAsset(std::string_view assetName, const std::type_info& kind, const AssetPtr& asset);

    static constinit Ref<ResMgr> instance;

    BOOST_DESCRIBE_CLASS(ResMgr, (Component), (), (), ())
};
