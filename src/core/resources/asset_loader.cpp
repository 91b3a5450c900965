/*
 * Sets up the loaders for built-in resources and packs; nothing is read until `DoLoad` is called.
 */
#include "core/resources/asset_loader.h"

#include "core/resources/res_mgr.h"
#include "engine/assets/pack.h"

ResourcesLoader::ResourcesLoader(std::string assetName, std::string path, const std::type_info& type) {
    mAssetName = std::move(assetName);
    mFullPath = std::move(path);
    // `type_info` objects last until the program ends, so keeping the address is enough.
    mType = &type;
}

AssetPackLoader::AssetPackLoader(std::string assetPackName, std::string assetPackPath)
    : AssetPackName(std::move(assetPackName)) {
    mFullPath = std::move(assetPackPath);
}

void AssetPackLoader::DoLoad() {
    // Checked when loading starts, not when the loader is created, because the pack may have been
    // opened while the loader was waiting.
    const auto open = ResMgr::GetCachedAssetPack(AssetPackName);
    request = open ? Pending(open) : PackFile::OpenLater(mFullPath);
}
