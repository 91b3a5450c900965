/*
 * Keeps one open pack per name and closes packs by name, by pointer or by window. Loading goes
 * through `OpenAssetPack`, which returns the pack already open or reads the file and registers it
 * with `AddAssetPack`. While a window's name is recorded, newly registered packs are also listed
 * under that window. Closing leaves the entry in the table; `GetCachedAssetPack` removes it at the
 * next lookup.
 */
#include "core/resources/asset_packs.h"

#include <map>
#include <vector>

#include "core/resources/res_mgr.h"
#include "engine/assets/pack.h"
#include "engine/base/debug.h"

namespace {

constexpr std::string_view kNotOurs = "你要卸载的资源不归ResMgr管，请自行卸载";

struct Packs {
    std::map<std::string, std::shared_ptr<PackFile>, std::less<>> mCachedAssetPack;
    std::map<std::string, std::vector<std::shared_ptr<PackFile>>, std::less<>> uiAssetPackDict;
    std::string recordingUI;
};

Packs& AllPacks() {
    static auto* packs = new Packs;
    return *packs;
}

// Compares the object, not just the name: a pack that was closed and then opened again under the
// same name is a different object, and the old one no longer counts.
bool IsOurs(const std::shared_ptr<PackFile>& pack) {
    return pack && AssetPacks::GetCachedAssetPack(pack->Name()) == pack;
}

}  // namespace

std::shared_ptr<PackFile> AssetPacks::GetCachedAssetPack(std::string_view assetPackName) {
    auto& open = AllPacks().mCachedAssetPack;
    const auto found = open.find(assetPackName);
    if (found == open.end()) return nullptr;
    if (found->second->IsOpen()) return found->second;
    open.erase(found);
    return nullptr;
}

std::shared_ptr<PackFile> AssetPacks::AddAssetPack(const std::shared_ptr<PackFile>& pack) {
    // The first pack of a name wins. A pack that was already open is not added to the window being
    // recorded, so closing that window leaves it open.
    if (const auto open = GetCachedAssetPack(pack->Name())) return open;
    AllPacks().mCachedAssetPack[pack->Name()] = pack;
    if (!AllPacks().recordingUI.empty()) AllPacks().uiAssetPackDict[AllPacks().recordingUI].push_back(pack);
    return pack;
}

std::shared_ptr<PackFile> AssetPacks::OpenAssetPack(const std::string& assetPackName) {
    if (const auto open = GetCachedAssetPack(assetPackName)) return open;
    const auto pack = PackFile::Open(ResMgr::GetAssetPackFullName(assetPackName));
    return pack ? AddAssetPack(pack) : nullptr;
}

std::shared_ptr<PackFile> AssetPacks::LoadAssetPack(const std::string& assetPackName) {
    // The needed packs come first, since assets in this pack may refer to theirs. A needed pack
    // that cannot be opened does not stop the rest.
    for (const std::string& needed : ResMgr::PacksNeededBy(assetPackName)) OpenAssetPack(needed);
    return OpenAssetPack(assetPackName);
}

void AssetPacks::UnloadAssetPack(std::string_view assetPackName) {
    if (const auto pack = GetCachedAssetPack(assetPackName)) pack->Close(true);
}

void AssetPacks::UnloadAssetPack(const std::shared_ptr<PackFile>& pack) {
    if (IsOurs(pack)) {
        pack->Close(true);
    } else if (pack && pack->IsOpen()) {
        Debug::LogWarning("(编辑器中请忽略)" + std::string(kNotOurs));
    }
}

void AssetPacks::UnloadAssetPackMemoryImage(std::string_view assetPackName) {
    UnloadAssetPackMemoryImage(GetCachedAssetPack(assetPackName));
}

void AssetPacks::UnloadAssetPackMemoryImage(const std::shared_ptr<PackFile>& pack) {
    if (!IsOurs(pack)) return Debug::LogWarning(kNotOurs);
    pack->Close(false);
}

void AssetPacks::CloseAll() {
    // The table is emptied before the first pack is closed, so a lookup during the closing finds
    // no pack.
    for (const auto& [name, pack] : std::exchange(AllPacks().mCachedAssetPack, {})) pack->Close(true);
}

void AssetPacks::StartRecordUIAsset(std::string_view uiName) {
    // There is one name at a time: a second start replaces the first, and an empty name records
    // nothing.
    AllPacks().recordingUI = uiName;
}

void AssetPacks::StopRecordUIAsset() {
    AllPacks().recordingUI.clear();
}

void AssetPacks::UnloadUIAsset(std::string_view uiName) {
    const auto found = AllPacks().uiAssetPackDict.find(uiName);
    if (found == AllPacks().uiAssetPackDict.end()) return;
    // Taking the list out leaves an empty one, so a second call does nothing. If a listed pack was
    // closed and its name opened again since, the new pack stays open, because the old pointer
    // fails `IsOurs`.
    for (const auto& pack : std::exchange(found->second, {})) UnloadAssetPack(pack);
}
