/*
 * Switches `lockImage` between two hourglass pictures, one function for each, so that calling them
 * in turn animates it.
 */
#include "features/shop/tabs/limit_anim.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

template class RegisterClass<LimitAnim>;

void LimitAnim::ShowFirstSprite() {
    lockImage->SetPicture(UISpriteAtlasMgr::LoadSprite("icon_hourglass_1", ""));
}

void LimitAnim::ShowSecondSprite() {
    lockImage->SetPicture(UISpriteAtlasMgr::LoadSprite("icon_hourglass_2", ""));
}
