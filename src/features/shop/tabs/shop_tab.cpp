#include "features/shop/tabs/shop_tab.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/shop/shop_looks.h"
#include "features/shop/shop_ui_ctrl.h"

template class RegisterClass<ShopTab>;

void ShopTab::ShowLocked(bool isLocked) {
    lockIcon->SetActive(isLocked);
    tabButton->Object().SetActive(!isLocked);
}

void ShopTab::ShowSelected(bool isSelected, Vec2 size) {
    tabButton->SetInteractable(!isSelected);
    buttonImage->SetPicture(
        ShopLooks::Sprite(isSelected ? ShopUICtrl::Tab_Active_Name : ShopUICtrl::Tab_Inactive_Name));
    buttonImage->Object().GetRectangle()->SetSize(size);
    labelImage->SetColor(isSelected ? Color{1, 1, 1, 1} : ShopUICtrl::Tab_Inavtive_Color);
}
