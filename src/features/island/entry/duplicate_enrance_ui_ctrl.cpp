/*
 * Runs a window with two tabs, the list of entrances and the anniversary shop, of which one is
 * visible at a time. Every switch goes through `ShowPage`, which dresses both tabs and toggles
 * both pages together. The shop is a part of this window, so its `OnCreate` and `OnShow` are
 * called by hand from here.
 */
#include "features/island/entry/duplicate_enrance_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/resources/atlas_def.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "features/anniversary/anniversary_shop_ctrl.h"
#include "features/island/ms_model.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_section.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<DuplicateEnranceUICtrl>;

namespace {
void DressTab(Button& tab, bool isActive) {
    using Window = DuplicateEnranceUICtrl;
    // The active tab can't be tapped, so a tap always means a switch to the other page.
    tab.SetInteractable(!isActive);
    tab.Object().Get<Image>()->SetPicture(
        UISpriteAtlasMgr::LoadSprite(isActive ? Window::Tab_Active_Name : Window::Tab_Inactive_Name, AtlasDef::Shop));
}
}  // namespace

void DuplicateEnranceUICtrl::OnCreate() {
    duplicateEnranceButton->clicked.Add(this, [this] { ShowPage(false); });
    anniversaryShopButton->clicked.Add(this, [this] {
        ShowPage(true);
        // Logged in the tap handler and not in `ShowPage`, so that only real taps count.
        TDGAModel::UserDefineEvent(SelfEvent::Anniversary_Tap_Shop, "");
    });
    cards.Bind(*entranceList, [](DuplicateEnranceItem& card, int index) { card.Init(index); });
    // The cards may be shown before the island's data arrives, so draw them again after each load.
    MSModel::Event_LoadDataOver.Add(this, [this](const auto&) { cards.Refresh(); });
    anniversaryShop->OnCreate();
}

void DuplicateEnranceUICtrl::OnShow() {
    UIBase::OnShow();
    anniversaryShop->OnShow();
    ShowPage(false);
    cards.Show({0, 1, 2});
    const bool isGuided = TutorialModel::IsTutorialUnlockAndNotComplete(TutorialSection::MSEntranceGuide) ||
                          TutorialModel::IsTutorialUnlockAndNotComplete(TutorialSection::Anniversary);
    // While either guide is running, the list can't be scrolled away from its starting position.
    entranceList->ScrollRect()->SetEnabled(!isGuided);
}

void DuplicateEnranceUICtrl::ShowPage(bool isShop) {
    RefreshTabUnlocked(!isShop, isShop);
    entranceList->Object().SetActive(!isShop);
    anniversaryShop->Object().SetActive(isShop);
}

void DuplicateEnranceUICtrl::RefreshTabUnlocked(bool isEntranceActive, bool isShopActive) {
    DressTab(*duplicateEnranceButton, isEntranceActive);
    DressTab(*anniversaryShopButton, isShopActive);
}
