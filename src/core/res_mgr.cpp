/*
 * Passes each load on to `FindAsset`; the unload and record calls have empty bodies, so they
 * change nothing.
 */
#include "core/res_mgr.h"

AssetPtr ResMgr::Load(std::string_view assetName, const std::type_info& kind) {
    return FindAsset(assetName, kind);
}

void ResMgr::UnloadAssetPack(std::string_view) {}

void ResMgr::StartRecordUIAsset(std::string_view) {}

void ResMgr::StopRecordUIAsset() {}

void ResMgr::UnloadUIAsset(std::string_view) {}
