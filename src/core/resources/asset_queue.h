#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "core/resources/asset_loader.h"
#include "engine/scene/task.h"

/// Not used at present: the game loads its assets with `ResMgr::Load`. Loads assets in the background: a few at a time
/// on other threads, in the order of the calls. Nothing is loaded before the main scene has started.
class AssetQueue {
public:
    /// Runs the callback in a later frame, or at once if the asset is already loaded or does not exist. Cannot load a
    /// part of an asset, such as "Shop/coin".
    static void LoadAsync(std::string_view assetName, const std::type_info& type, const AssetCallback& callback);

protected:
    static void SetMostLoaders(int count);
    /// Call each frame: delivers the assets that have been loaded, and starts to load the next ones.
    static void ProcessLoaders();

private:
    static void LoadFromAssetPackAsync(std::string_view assetName, const std::type_info& type,
                                       const AssetCallback& callback);
    static void LoadFromResourcesAsync(std::string_view assetName, const std::string& path, const std::type_info& type,
                                       const AssetCallback& callback);
    static bool IsAssetShouldLoad(std::string_view assetName, const std::type_info& type,
                                  const AssetCallback& callback);
    static std::shared_ptr<BaseLoader> LoadAssetPackAsync(const std::string& assetPackName);
    static void LoadAssetPackAsyncFinish(const AssetPackLoader& loader);
    static Task LoadAssetFromAssetPackAsync(std::shared_ptr<PackFile> pack, std::string assetName,
                                            const std::type_info* type, std::vector<AssetCallback> callbacks,
                                            std::vector<std::shared_ptr<BaseLoader>> needed);
};
