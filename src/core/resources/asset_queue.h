#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "core/resources/asset_loader.h"
#include "engine/scene/task.h"

/// Loads assets without stopping the picture: a few at a time on other threads, in the order in which they were asked
/// for. Nothing starts before the main scene stands.
class AssetQueue {
public:
    /// The callback comes in a later frame, or at once when the asset is there already or does not exist. Knows whole
    /// names only, no parts like "Shop/coin".
    static void LoadAsync(std::string_view assetName, const std::type_info& type, const AssetCallback& callback);

protected:
    static void SetMostLoaders(int count);
    /// Hands over what has arrived and starts what waits; each frame.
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
