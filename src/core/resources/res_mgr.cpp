/*
 * Finds assets by name and type and remembers them in a cache shared by the static methods. `Load`
 * tries the pack that the index names, then the built-in resources, and at last asks
 * `Event_ObjectTemplate` to build a template. The cache holds weak pointers, so it does not keep
 * an asset alive; only templates built by code are held strongly. The component itself just drives
 * the loaders in `Step`.
 */
#include "core/resources/res_mgr.h"

#include <map>
#include <string>
#include <typeindex>

#include "core/resources/object_templates.h"
#include "engine/assets/pack.h"
#include "engine/assets/template.h"
#include "engine/base/debug.h"
#include "engine/base/parts.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"

template class RegisterClass<ResMgr>;

constinit Ref<ResMgr> ResMgr::instance;

constinit Event<std::shared_ptr<Template>(int)> Event_ObjectTemplate;

namespace {
/// Loaded assets by name and type, because a window and its picture may have the same name.
using CachedAssets = std::map<std::string, std::map<std::type_index, std::weak_ptr<Asset>>, std::less<>>;

// Created on first use and never destroyed, so it can still be used while other static objects are
// destroyed at exit.
CachedAssets& mCachedAssetsDic() {
    static auto* cached = new CachedAssets;
    return *cached;
}

/// Keeps the object templates that are built by code, so that each is built only once.
std::map<std::string, AssetPtr>& MadeTemplates() {
    // The cache alone would lose a template once its last user lets go. These strong pointers keep
    // it until `UnloadAsset` or `ReInit`.
    static auto* made = new std::map<std::string, AssetPtr>;
    return *made;
}
}  // namespace

void ResMgr::Created() {
    instance = this;
    SetMostLoaders(Device::ProcessorCount());
}

void ResMgr::Step(float) {
    ProcessLoaders();
}

AssetPtr ResMgr::Load(std::string_view assetName, const std::type_info& kind) {
    InitIfForgotten();
    if (const AssetPackInfo* packed = FindPacked(KeyOf(assetName))) {
        if (AssetPtr cached = GetCachedAsset(assetName, kind)) return cached;
        const auto pack = LoadAssetPack(packed->assetPackName);
        if (!pack) Debug::LogErrorFormat("加载AssetPack:{0}出错", packed->assetPackName);
        // Check the type as well: the index lists only names, and both a picture and an object may be called "20001".
        const std::string_view withoutEnding = assetName.substr(0, assetName.find('.'));
        // "20001.png" is looked up as "20001"; a name without a dot stays whole. If the pack lacks
        // this type, the search goes on in the built-in resources.
        if (pack && pack->Has(withoutEnding, kind)) {
            if (AssetPtr asset = LoadFromAssetPack(assetName, kind, false)) return asset;
        }
    }
    // This also finds templates built by an earlier call, because they are cached under the same
    // name and type. The event is therefore not raised again for them.
    if (AssetPtr asset = LoadFromResource(assetName, kind, true)) return asset;
    // Only a template whose name reads as a number can be built by code; in other cases `id` stays
    // empty.
    if (const auto id = kind == typeid(Template) ? ReadNumber<int>(assetName) : std::nullopt) {
        const AssetPtr made = Event_ObjectTemplate(*id).value_or(nullptr);
        AddCachedAsset(assetName, kind, made);
        if (made) return MadeTemplates()[std::string(assetName)] = made;
    }
    Debug::LogErrorFormat("你要加载的资源不存在 资源名称：{0}", assetName);
    return nullptr;
}

AssetPtr ResMgr::LoadAssetPackOnly(std::string_view assetName, const std::type_info& kind) {
    InitIfForgotten();
    // `LoadFromAssetPack` needs a name that the index lists, so this check must come first. The
    // cache is not asked, but the loaded asset is stored in it.
    return FindPacked(KeyOf(assetName)) ? LoadFromAssetPack(assetName, kind, false) : nullptr;
}

AssetPtr ResMgr::LoadResourcesOnly(std::string_view assetName, const std::type_info& kind) {
    InitIfForgotten();
    return LoadFromResource(assetName, kind, false);
}

AssetPtr ResMgr::LoadFromAssetPack(std::string_view assetName, const std::type_info& kind, bool useCache) {
    if (AssetPtr cached = useCache ? GetCachedAsset(assetName, kind) : nullptr) return cached;
    // The result of `FindPacked` is used without a check: callers must have made sure that the
    // index lists the asset.
    const std::string& packName = FindPacked(KeyOf(assetName))->assetPackName;
    const auto pack = LoadAssetPack(packName);
    if (!pack) {
        Debug::LogErrorFormat("加载AssetPack:{0}出错", packName);
        return nullptr;
    }
    AssetPtr asset = pack->Load(assetName, kind);
    AddCachedAsset(assetName, kind, asset);
    return asset;
}

AssetPtr ResMgr::LoadFromResource(std::string_view assetName, const std::type_info& kind, bool useCache) {
    if (AssetPtr cached = useCache ? GetCachedAsset(assetName, kind) : nullptr) return cached;
    const std::string place = FindBuiltIn(assetName, kind);
    if (place.empty()) return nullptr;
    AssetPtr asset = LoadResource(place, kind);
    AddCachedAsset(assetName, kind, asset);
    return asset;
}

void ResMgr::ReInit() {
    mCachedAssetsDic().clear();
    // Without this, the strong pointers would keep templates that were built before the update.
    MadeTemplates().clear();
    CloseAll();
    AssetIndexes::ReInit();
}

AssetPtr ResMgr::GetCachedAsset(std::string_view assetName, const std::type_info& kind) {
    const auto named = mCachedAssetsDic().find(assetName);
    if (named == mCachedAssetsDic().end()) return nullptr;
    const auto found = named->second.find(kind);
    const AssetPtr asset = found == named->second.end() ? nullptr : found->second.lock();
    // An asset may still be held by someone after its content was released. It counts as missing,
    // so that `Load` reads it again.
    return asset && !asset->IsReleased() ? asset : nullptr;
}

void ResMgr::AddCachedAsset(std::string_view assetName, const std::type_info& kind, const AssetPtr& asset) {
    // Null is not stored, so a failed load is tried again next time. A newer asset replaces the
    // older one of the same name and type.
    if (asset) mCachedAssetsDic()[std::string(assetName)][kind] = asset;
}

void ResMgr::UnLoadAsset(const AssetPtr& asset) {
    if (!asset) return;
    ReleaseResource(asset);
    ReleaseUnusedResources();
}

void ResMgr::UnloadAsset(std::string_view assetName) {
    const auto named = mCachedAssetsDic().find(assetName);
    if (named == mCachedAssetsDic().end()) return;
    // Taken out of the map first, because erasing the entry would destroy the list that the loop
    // below needs. The name may stand for assets of several types, and each is dropped.
    const auto assets = std::move(named->second);
    mCachedAssetsDic().erase(named);
    MadeTemplates().erase(std::string(assetName));
    // `lock` gives null for an asset that nobody holds any more, such as a template just erased
    // above; `UnLoadAsset` ignores null.
    for (const auto& [kind, asset] : assets) UnLoadAsset(asset.lock());
}

void ResMgr::UnloadAssetPackOf(std::string_view assetName) {
    if (const AssetPackInfo* packed = FindPacked(KeyOf(assetName))) UnloadAssetPack(packed->assetPackName);
}
