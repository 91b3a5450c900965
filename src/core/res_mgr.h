#pragma once

#include <memory>
#include <string_view>

#include "engine/assets/asset.h"

/// Assets by name: from the packs that the player's device holds, else from the built-in resources.
class ResMgr {
public:
    /// None when neither has it.
    template <class T>
    static std::shared_ptr<T> Load(std::string_view assetName) {
        return std::dynamic_pointer_cast<T>(Load(assetName, typeid(T)));
    }
    static AssetPtr Load(std::string_view assetName, const std::type_info& kind);
    /// Closes a pack together with its assets.
    static void UnloadAssetPack(std::string_view assetPackName);

    /// Packs that are opened from now on are counted as the window's.
    static void StartRecordUIAsset(std::string_view uiName);
    static void StopRecordUIAsset();
    /// Closes the packs of a window.
    static void UnloadUIAsset(std::string_view uiName);
};
