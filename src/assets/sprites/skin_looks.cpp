/*
 * Derives the text ids and picture names of skins from numbers: for level 10, text ids 1203 and
 * 1207 both become 1210.
 */
#include "assets/sprites/skin_looks.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"

const std::string& SkinText(int textId, int level) {
    return L10NMgr::GetText(textId / 100 * 100 + level);
}

std::shared_ptr<Picture> SkinPicture(int creatureId, int skinId) {
    return UISpriteAtlasMgr::LoadSprite(Format("{0}_{1}", creatureId, skinId), "");
}
