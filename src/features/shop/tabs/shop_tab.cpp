/*
 * Switches a tab button between its locked and open look and between its selected and unselected
 * look.
 */
#include "features/shop/tabs/shop_tab.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/shop/shop_ui_ctrl.h"
#include "ui/widgets/tab_bar.h"

template class RegisterClass<ShopTab>;

void ShopTab::ShowLocked(bool isLocked) {
    lockIcon->SetActive(isLocked);
    tabButton->Object().SetActive(!isLocked);
}

void ShopTab::ShowSelected(bool isSelected, Vec2 size) {
    // The selected tab takes no clicks, so it cannot be opened again while it is shown.
    tabButton->SetInteractable(!isSelected);
    MarkTab(*buttonImage, isSelected);
    buttonImage->Object().GetRectangle()->SetSize(size);
    labelImage->SetColor(isSelected ? Color{1, 1, 1, 1} : ShopUICtrl::Tab_Inavtive_Color);
}
