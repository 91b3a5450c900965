/*
 * Resolves a picture's name, through an atlas where possible. A named atlas is loaded once and
 * kept in `atlasDict`, with its downloaded version merged into the built-in one. Without a usable
 * atlas the index names one; if that fails too, `ObjectLooks` and then a single asset of that name
 * are tried. The results stay in the shared `Sprites`, so `ReloadSpriteAtlasIni` must drop them
 * before newer files can show up.
 */
#include "assets/sprites/ui_sprite_atlas_mgr.h"

#include <boost/json.hpp>
#include <vector>

#include "assets/sprites/object_looks.h"
#include "assets/sprites/ui_sprite_atlas.h"
#include "core/resources/res_mgr.h"
#include "core/text/text_map.h"
#include "engine/assets/template.h"
#include "engine/base/debug.h"
#include "engine/base/json.h"
#include "engine/draw/picture.h"

namespace {

constexpr std::string_view kIndex = "spriteAtlasIni", kIndexPack = "spriteatlasini";

/// An atlas and the templates that contain it. `atlas` is null if none was found.
struct LoadedAtlas {
    // These own the templates that the raw pointer `atlas` leads into, so they must be kept as
    // long as it is used.
    std::shared_ptr<Template> builtIn, downloaded;
    UISpriteAtlas* atlas = nullptr;
};

struct Sprites {
    bool isIndexLoaded = false;
    TextMap<std::vector<std::string>> spriteAtlasDict;
    TextMap<LoadedAtlas> atlasDict;
    /// cache of the pictures that were found without an atlas name
    TextMap<std::shared_ptr<Picture>> byNameAlone;
};

Sprites& All() {
    static auto* sprites = new Sprites;
    return *sprites;
}

void LoadIndex() {
    // Set before reading, so that a missing or broken index is not read again at each lookup.
    // `ReloadSpriteAtlasIni` is the way to retry.
    All().isIndexLoaded = true;
    All().spriteAtlasDict.clear();
    const auto index = ResMgr::Load<TextFile>(kIndex);
    if (!index) return;
    try {
        const boost::json::value sprites = ParseJson(index->text);
        for (const auto& [sprite, atlases] : sprites.as_object()) {
            All().spriteAtlasDict[sprite] = boost::json::value_to<std::vector<std::string>>(atlases);
        }
    } catch (const std::exception& error) {
        Debug::LogError(std::string(kIndex) + ": " + error.what());
    }
}

UISpriteAtlas* AtlasOn(const std::shared_ptr<Template>& layout, std::string_view name) {
    UISpriteAtlas* atlas = layout ? layout->Get<UISpriteAtlas>() : nullptr;
    if (atlas) atlas->Init(name);
    return atlas;
}

LoadedAtlas LoadAtlas(std::string_view name) {
    LoadedAtlas loaded{ResMgr::LoadResourcesOnly<Template>(name), ResMgr::LoadAssetPackOnly<Template>(name)};
    loaded.atlas = AtlasOn(loaded.builtIn, name);
    UISpriteAtlas* newer = AtlasOn(loaded.downloaded, name);
    if (loaded.atlas && newer) {
        // Built-in pictures that the download lacks stay available: with a and b built in, and b
        // and c downloaded, the result is the old a and the new b and c.
        loaded.atlas->Join(*newer);
    } else if (newer) {
        loaded.atlas = newer;
    }
    return loaded;
}

UISpriteAtlas* FindAtlas(std::string_view name) {
    auto found = All().atlasDict.find(name);
    // A name without an atlas is stored too, with a null `atlas`, so the search for it is not
    // repeated before the next reload.
    if (found == All().atlasDict.end()) found = All().atlasDict.emplace(name, LoadAtlas(name)).first;
    return found->second.atlas;
}

/// Returns the atlas with this name. If there is none, returns the atlas that contains the picture, or null.
const UISpriteAtlas* AtlasOf(std::string_view spriteName, std::string_view atlasName) {
    if (const UISpriteAtlas* atlas = atlasName.empty() ? nullptr : FindAtlas(atlasName)) return atlas;
    if (!All().isIndexLoaded) LoadIndex();
    const auto atlases = All().spriteAtlasDict.find(spriteName);
    if (atlases == All().spriteAtlasDict.end() || atlases->second.empty()) return nullptr;
    return FindAtlas(atlases->second.front());
}

std::shared_ptr<Picture> FindByNameAlone(std::string_view spriteName) {
    // Once the index leads to an atlas, its answer is final: if it lacks the picture, the sources
    // below are not tried.
    if (const UISpriteAtlas* atlas = AtlasOf(spriteName, {})) return atlas->Find(spriteName);
    if (auto look = ObjectLooks::Draw(spriteName)) return look;
    return HasAsset(spriteName, typeid(Picture)) ? ResMgr::Load<Picture>(spriteName) : nullptr;
}

}  // namespace

constinit Event<void(std::string_view)> UISpriteAtlasMgr::Event_SpriteMissing;

std::shared_ptr<Picture> UISpriteAtlasMgr::LoadSprite(std::string_view spriteName, std::string_view atlasName) {
    if (auto sprite = FindSprite(spriteName, atlasName)) return sprite;
    // The lookup has already failed; this call just finds out which message fits.
    if (const UISpriteAtlas* atlas = AtlasOf(spriteName, atlasName)) {
        Debug::LogFormat("无法在Atlas: {0}中找到 Sprite: {1}", atlas->Object().Name(), spriteName);
    } else {
        Debug::LogWarningFormat("未找到Sprite:{0}对应的Atlas（忘了生成SpriteAtlasIni ?)", spriteName);
    }
    Event_SpriteMissing(spriteName);
    return nullptr;
}

std::shared_ptr<Picture> UISpriteAtlasMgr::FindSprite(std::string_view spriteName, std::string_view atlasName) {
    const UISpriteAtlas* atlas = atlasName.empty() ? nullptr : FindAtlas(atlasName);
    if (atlas) return atlas->Find(spriteName);
    auto& known = All().byNameAlone;
    const auto found = known.find(spriteName);
    if (found != known.end()) return found->second;
    auto sprite = FindByNameAlone(spriteName);
    // Misses are not stored, so a picture that turns up later can still be found.
    if (sprite) known.emplace(spriteName, sprite);
    return sprite;
}

void UISpriteAtlasMgr::ReloadSpriteAtlasIni() {
    ResMgr::UnloadAssetPack(kIndexPack);
    ResMgr::UnloadAsset(kIndex);
    // The exchange empties `atlasDict` at once, while the old templates stay alive until the loop
    // ends.
    for (const auto& [name, loaded] : std::exchange(All().atlasDict, {})) {
        if (loaded.downloaded) ResMgr::UnloadAssetPackOf(name);
    }
    All().byNameAlone.clear();
    ObjectLooks::Forget();
    LoadIndex();
}
