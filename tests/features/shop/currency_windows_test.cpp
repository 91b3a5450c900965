/*
 * Opens the window about a missing currency and the one about an item, and checks the texts, the
 * shop button and the gold bar. The number passed to ShowUI selects the currency or item, and each
 * window that opened is hidden again before its next use.
 */
#include <gtest/gtest.h>

#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/shop/currency_not_enough_ui.h"
#include "features/shop/item_info_ui.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

TEST(CurrencyWindows, MissingCurrenciesLeadToTheShop) {
    WindowScene scene;
    struct Case {
        GameState state;
        int currency, title;
        bool leadsToShop;
    };
    for (const auto& [state, currency, title, leads] : {Case{GameState::MainSceneMode, 2, 24400004, true},
                                                        {GameState::PlunderMode, 3, 24200001, true},
                                                        {GameState::MainSceneMode, 20, 0, false}}) {
        GlobalVariable::SetGameState(state);
        const auto& window = *UIMgr::ShowUI<CurrencyNotEnoughUI>("CurrencyNotEnoughUI", currency);
        // A title of 0 marks the currency that is expected to show this fixed text instead of one
        // from the text table.
        EXPECT_EQ(window.title->Text(), title ? L10NMgr::GetText(title) : "积分不足");
        EXPECT_EQ(window.gotoShopBtn->Object().IsActive(), leads);
        UIMgr::HideUI("CurrencyNotEnoughUI");
    }
    // The last case of the loop left another fixed text behind, which a title that is not set anew
    // would still show.
    const auto& other = *UIMgr::ShowUI<CurrencyNotEnoughUI>("CurrencyNotEnoughUI", 16);
    EXPECT_EQ(other.title->Text(), "周年纪念币不足") << "not the text of the last one";
    UIMgr::HideUI("CurrencyNotEnoughUI");
}

TEST(CurrencyWindows, TheInformationAboutGoldShowsHowFullTheStoresAre) {
    WindowScene scene;
    PlayerModel::Data().SetGoldCeiling(3000);
    PlayerModel::Data().SetCurrentGold(1500);
    const auto& gold = *UIMgr::ShowUI<ItemInfoUI>("ItemInfoUI", 1);
    EXPECT_EQ(gold.progress->FillAmount(), 0.5f);
    EXPECT_EQ(gold.resourcesCurrentCount->Text(), "<color=#F2F3E4FF>1500</color>/<color=#F8C527FF>3000</color>");
    UIMgr::HideUI("ItemInfoUI");
    // The window for gold had to be hidden first, or IsOpen would still find it.
    UIMgr::ShowUI("ItemInfoUI", 3);
    EXPECT_FALSE(UIMgr::IsOpen("ItemInfoUI")) << "nothing to tell";
}
