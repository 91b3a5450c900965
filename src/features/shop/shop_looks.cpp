/*
 * Gives the shop's windows one way to load pictures from the shop atlas, colour prices and animate
 * labels.
 */
#include "features/shop/shop_looks.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/resources/atlas_def.h"
#include "engine/assets/style.h"
#include "engine/motion/lasting.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "ui/animations/anim_mgr.h"

std::shared_ptr<Picture> ShopLooks::Sprite(std::string_view name) {
    return UISpriteAtlasMgr::LoadSprite(name, AtlasDef::Shop);
}

void ShopLooks::ShowWhole(Image& image, std::string_view name) {
    image.SetPicture(Sprite(name));
    // Must follow `SetPicture`, since the native size is that of the picture now set.
    image.SetNativeSize();
}

void ShopLooks::ColourPrice(Label& price, bool canPay) {
    price.SetColor(canPay ? HexColor(0xB3DD5A) : StyleSheet::GetColor("badOnDark"));
}

void ShopLooks::Pulse(Label& label) {
    MakeLasting(AnimMgr::PlayBreathAnimation(label.Object(), 1.2f, 0.5f));
}
