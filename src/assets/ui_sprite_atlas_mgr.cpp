/*
 * Loads a picture straight by its name and ignores the atlas; an unknown name gives null.
 */
#include "assets/ui_sprite_atlas_mgr.h"

#include "core/res_mgr.h"
#include "engine/draw/picture.h"

std::shared_ptr<Picture> UISpriteAtlasMgr::LoadSprite(std::string_view spriteName, std::string_view) {
    return HasAsset(spriteName, typeid(Picture)) ? ResMgr::Load<Picture>(spriteName) : nullptr;
}

void UISpriteAtlasMgr::ReloadSpriteAtlasIni() {}
