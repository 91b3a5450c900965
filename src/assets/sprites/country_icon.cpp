/*
 * Uses the enumerator's name as the sprite name, so renaming a language changes its icon.
 */
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/describe.h"
#include "engine/draw/picture.h"

std::shared_ptr<Picture> L10NMgr::GetCountryIcon(LanguageTypeEnum language) {
    return UISpriteAtlasMgr::LoadSprite(boost::describe::enum_to_string(language, ""), {});
}
