/*
 * Gives a sprite without a picture one on the component's first step, using the atlas name that
 * `atlasName` refreshes for as long as the atlas exists.
 */
#include "assets/sprites/s_sprite.h"

#include "assets/sprites/ui_sprite_atlas.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "engine/scene/scene.h"

template class RegisterClass<SSprite>;

const std::string& AtlasFormation::atlasName() {
    if (mAtlas) mAtlasName = mAtlas->Object().Name();
    return mAtlasName;
}

void SSprite::SetAtlas(Ref<UISpriteAtlas> atlas) {
    mAtlas = atlas;
    mAtlasName = atlas ? atlas->Object().Name() : "";
}

void SSprite::FirstStep() {
    if (Scene::Name() == "MapEditor") return;  // in the map editor, the author chooses the picture
    if (!spriteRenderer) spriteRenderer = Object().Get<Sprite>();
    // A picture that is already set is kept, and both names are needed for a lookup.
    if (!spriteRenderer || spriteRenderer->GetPicture() || atlasName().empty() || mSpriteName.empty()) return;
    spriteRenderer->SetPicture(UISpriteAtlasMgr::LoadSprite(mSpriteName, atlasName()));
}
