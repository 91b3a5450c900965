/*
 * Switches the entrance window between the page of map cards and the shop page, and keeps the
 * cards up to date. `OnCreate` connects buttons, list and island events once; `OnShow` then starts
 * from the map page and fills the list.
 */
#include "features/anniversary/entrance/duplicate_enrance_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "features/anniversary/anniversary_shop_ctrl.h"
#include "features/island/ms_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/tab_bar.h"

template class RegisterClass<DuplicateEnranceUICtrl>;

namespace {
void DressTab(Button& tab, bool isActive) {
    // The tab of the open page cannot be pressed, so a click always means a change of page.
    tab.SetInteractable(!isActive);
    MarkTab(*tab.Object().Get<Image>(), isActive);
}
}  // namespace

void DuplicateEnranceUICtrl::OnCreate() {
    duplicateEnranceButton->clicked.Add(this, [this] { ShowPage(false); });
    anniversaryShopButton->clicked.Add(this, [this] {
        ShowPage(true);
        TDGAModel::UserDefineEvent(SelfEvent::Anniversary_Tap_Shop, "");
    });
    // Each number given to `cards.Show` arrives here as the card's index, and a refresh leads to
    // `Init` again.
    cards.Bind(*entranceList, [](DuplicateEnranceItem& card, int index) { card.Init(index); });
    MSModel::Event_LoadDataOver.Add(this, [this](const auto&) { cards.Refresh(); });
    MSModel::Event_StatusPushed.Add({this, [this] { cards.Refresh(); }});
    MSModel::Event_StrenghtChange.Add({this, [this] { cards.Refresh(); }});
    anniversaryShop->OnCreate();
}

void DuplicateEnranceUICtrl::OnShow() {
    UIBase::OnShow();
    anniversaryShop->OnShow();
    ShowPage(false);
    cards.Show({0, 1, 2});
    // While either guide is unlocked and unfinished, scrolling is disabled, so the player cannot
    // move the cards away from their places.
    const bool isGuided = GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection::MSEntranceGuide) ||
                          GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection::Anniversary);
    entranceList->ScrollRect()->SetEnabled(!isGuided);
}

void DuplicateEnranceUICtrl::ShowPage(bool isShop) {
    DressTab(*duplicateEnranceButton, !isShop);
    DressTab(*anniversaryShopButton, isShop);
    entranceList->Object().SetActive(!isShop);
    anniversaryShop->Object().SetActive(isShop);
}
