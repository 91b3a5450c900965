/*
 * Builds and searches the tables that tell where an asset is stored. `Init` reads the folders of
 * the built-in resources first, then the pack manifest and the pack index; `ReInit` repeats only
 * the part about packs. Text indexes go through `ReadLines` into maps, and the lookups search
 * these maps. All of them share one `Indexes` object without a lock, so a lookup must not run
 * while another thread reads the indexes again.
 */
#include "core/resources/asset_indexes.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <memory>

#include "core/resources/file_util_addon.h"
#include "engine/assets/asset.h"
#include "engine/assets/pack.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/base/parts.h"

constinit Event<void()> AssetIndexes::Event_LocalResInitFinish;
constinit Event<void(const std::string&)> AssetIndexes::Event_LocalResInitFailed;
constinit bool AssetIndexes::IS_LOCAL_RES_INITIALIZED = false;
constinit bool AssetIndexes::noLocalHotAssets = false;

namespace {

constexpr std::string_view kManifest = "AssetPackManifest";

struct Indexes {
    std::map<std::string, std::string, std::less<>> mResourcesInfoDic;
    std::map<std::string, AssetPackInfo, std::less<>> mAssetPackInfoDic;
    std::shared_ptr<PackManifest> mAssetPackDependencySummary;
    std::shared_ptr<PackFile> summaryPack;  ///< holds the manifest
};

Indexes& AllIndexes() {
    // Never deleted, so the indexes stay usable while other static objects are destroyed at exit.
    static auto* indexes = new Indexes;
    return *indexes;
}

/// Splits each line into its fields, up to the first empty line. Lines with fewer than N fields are skipped.
template <std::size_t N>
std::vector<std::array<std::string, N>> ReadLines(std::string_view text) {
    std::vector<std::array<std::string, N>> lines;
    while (!text.empty()) {
        std::string_view line = TakePart(text, "\n");
        // Without this, a line that ends in "\r\n" would keep "\r" in its last field, and a blank
        // line would not count as empty and so would not end the reading.
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (line.empty()) break;
        // The number of fields is the number of bars plus one. With N = 3, "a|b" has two fields
        // and is skipped, while "a|b|c|d" is accepted and its fourth field is left unread.
        if (std::count(line.begin(), line.end(), '|') + 1 < static_cast<std::ptrdiff_t>(N)) continue;
        for (std::string& field : lines.emplace_back()) field = TakePart(line, "|");
    }
    return lines;
}

std::string BuiltInText(std::string_view name) {
    // A missing resource gives an empty text, which `ReadLines` turns into an empty index instead
    // of an error.
    const auto file = HasResource(name, typeid(TextFile)) ? LoadResource<TextFile>(name) : nullptr;
    return file ? file->text : "";
}

}  // namespace

std::string AssetIndexes::GetAssetPackFullName(std::string_view assetPackName) {
    return FileUtilAddon::GetPersistentDataUrl(std::string(ASSET_PACK_FOLDER) + "/" + std::string(assetPackName));
}

void AssetIndexes::Init() {
    // The flag alone is not enough: if the manifest or the pack index is still empty after an
    // earlier call, everything is read again.
    if (!IS_LOCAL_RES_INITIALIZED || !AllIndexes().mAssetPackDependencySummary ||
        AllIndexes().mAssetPackInfoDic.empty()) {
        LoadResourcesIni();
        // Must come before `ReInit`, which returns at once when the flag is set. The manifest has
        // the same name as its folder, so the path checked here ends in "AssetPack/AssetPack".
        if (!std::filesystem::exists(GetAssetPackFullName(ASSET_PACK_FOLDER))) noLocalHotAssets = true;
        ReInit();
        IS_LOCAL_RES_INITIALIZED = true;
    }
    Event_LocalResInitFinish();
}

void AssetIndexes::InitIfForgotten() {
    // Looks only at the flag, so unlike `Init` it does not try again when the manifest could not
    // be loaded.
    if (IS_LOCAL_RES_INITIALIZED) return;
    Debug::LogWarning("ResMgr 有人在ResMgr Init执行前就调用了加载资源");
    Init();
}

void AssetIndexes::ReInit() {
    if (noLocalHotAssets) return;
    InitDependencySummary();
    LoadAssetPackIni();
}

void AssetIndexes::LoadResourcesIni() {
    auto& folders = AllIndexes().mResourcesInfoDic;
    folders.clear();
    // If a name occurs twice, the last line wins.
    for (auto& [name, folder] : ReadLines<2>(BuiltInText(RESOURCES_INI))) folders[name] = folder;
}

void AssetIndexes::InitDependencySummary() {
    Indexes& all = AllIndexes();
    // The old pack is closed together with its assets before the file is opened again, because an
    // update may have replaced the file under the same path.
    if (all.summaryPack) all.summaryPack->Close(true);
    all.summaryPack = nullptr;
    all.mAssetPackDependencySummary = nullptr;
    const std::string path = GetAssetPackFullName(ASSET_PACK_FOLDER);
    // A missing file is no failure: the manifest just stays null. The event is raised only if the
    // file exists but yields no manifest.
    if (!std::filesystem::exists(path)) return;
    all.summaryPack = PackFile::Open(path);
    if (all.summaryPack) all.mAssetPackDependencySummary = all.summaryPack->Load<PackManifest>(kManifest);
    if (!all.mAssetPackDependencySummary) Event_LocalResInitFailed(path + " holds no " + std::string(kManifest));
}

AssetIndexes::PackIndex AssetIndexes::ReadPackIndex(std::string_view text) {
    PackIndex index;
    for (auto& [key, file, pack] : ReadLines<3>(text)) {
        // Pack names become parts of file paths in `GetAssetPackFullName`, so lines whose pack
        // name does not pass this check are left out of the index.
        if (!StaysInside(pack)) continue;
        index.emplace_back(std::move(key), AssetPackInfo{std::move(file), std::move(pack)});
    }
    return index;
}

std::string AssetIndexes::ShippedPackIndex() {
    return BuiltInText(ASSET_PACK_INI);
}

/// Reads the index of the packs on the device, and adds the names that only the shipped index contains.
void AssetIndexes::LoadAssetPackIni() {
    auto& packed = AllIndexes().mAssetPackInfoDic;
    packed.clear();
    const std::string path = GetAssetPackFullName(PackStore::PACK_INDEX);
    if (std::filesystem::exists(path)) {
        for (auto& [key, info] : ReadPackIndex(ReadFile(path))) packed.insert_or_assign(key, info);
        Debug::Log("ResMgr 合并安装包内置的assetPackIni");
    }
    std::map<std::string, AssetPackInfo, std::less<>> shipped;
    // Collected in a map of its own first, so that among repeated names in the shipped index the
    // last one wins, as it does for the index on the device.
    for (auto& [key, info] : ReadPackIndex(ShippedPackIndex())) shipped.insert_or_assign(key, info);
    // `merge` moves only the keys that `packed` lacks. If both indexes contain "Shop", the entry
    // from the device stays; a name found only in the shipped index is added.
    packed.merge(shipped);
}

std::string_view AssetIndexes::KeyOf(std::string_view assetName) {
    // Without a slash `find` returns `npos`, and `substr` then gives the whole name.
    return assetName.substr(0, assetName.find('/'));
}

const AssetPackInfo* AssetIndexes::FindPacked(std::string_view key) {
    if (noLocalHotAssets) return nullptr;
    const auto found = AllIndexes().mAssetPackInfoDic.find(key);
    // The pointer leads into the map. It is valid only until `LoadAssetPackIni` clears the map, so
    // do not keep it across a `ReInit`.
    return found == AllIndexes().mAssetPackInfoDic.end() ? nullptr : &found->second;
}

std::string AssetIndexes::FindBuiltIn(std::string_view assetName, const std::type_info& kind) {
    const auto& folders = AllIndexes().mResourcesInfoDic;
    const auto folder = folders.find(assetName);
    std::string place(assetName);
    // A resource "coin" with the folder "UI" is looked up as "UI/coin". A name that is not in the
    // index, or has an empty folder, is tried as it stands.
    if (folder != folders.end() && !folder->second.empty()) place = folder->second + "/" + place;
    return HasResource(place, kind) ? place : "";
}

std::vector<std::string> AssetIndexes::PacksNeededBy(const std::string& assetPackName) {
    const auto& manifest = AllIndexes().mAssetPackDependencySummary;
    // Without a manifest the list is empty, so a pack is then opened without the packs it needs.
    return manifest ? manifest->NeededBy(assetPackName) : std::vector<std::string>();
}
