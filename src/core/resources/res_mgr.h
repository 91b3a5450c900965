#pragma once

#include <memory>
#include <string_view>

#include "core/resources/asset_indexes.h"
#include "core/resources/asset_packs.h"
#include "core/resources/asset_queue.h"
#include "engine/assets/asset.h"
#include "engine/scene/component.h"

/// Loads assets by name: from the packs on the player's device, or else from the built-in resources. `LoadAsync` needs
/// this component in the main scene, everything else works without it.
class ResMgr : public Component, public AssetIndexes, public AssetPacks, public AssetQueue {
public:
    /// Returns null and logs an error if there is no such asset.
    template <class T>
    static std::shared_ptr<T> Load(std::string_view assetName) {
        return std::dynamic_pointer_cast<T>(Load(assetName, typeid(T)));
    }
    static AssetPtr Load(std::string_view assetName, const std::type_info& kind);

    /// `LoadAssetPackOnly` searches only the packs, `LoadResourcesOnly` only the built-in resources. Both return null
    /// if the asset is not there.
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

    /// Call after an update: from now on, assets are loaded from the new files. Existing objects may go on showing the
    /// old assets.
    static void ReInit();

    /// Returns an asset that was loaded before and is still in use, else null.
    static AssetPtr GetCachedAsset(std::string_view assetName, const std::type_info& kind);
    /// Drops an asset, so that the next load reads it again. Objects may go on showing it.
    static void UnLoadAsset(const AssetPtr& asset);
    static void UnloadAsset(std::string_view assetName);
    /// Calls `UnloadAssetPack` for the pack that contains the asset, if there is one.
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
