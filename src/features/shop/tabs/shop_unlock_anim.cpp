/*
 * Switches the lock between its flash picture and its plain picture, looking the sprite up by name
 * on each call.
 */
#include "features/shop/tabs/shop_unlock_anim.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "features/shop/shop_looks.h"

template class RegisterClass<ShopUnlockAnim>;

void ShopUnlockAnim::ShowFirstSprite() {
    lockImage->SetPicture(ShopLooks::Sprite("flash_lock"));
}

void ShopUnlockAnim::ShowSecondSprite() {
    lockImage->SetPicture(ShopLooks::Sprite("shop_lock"));
}
