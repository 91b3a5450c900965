/*
 * Fills a window about a missing currency and leads to the shop. OnShow chooses the texts in three
 * steps: the table of currencies sold in the shop, then the lottery points, then the general
 * variable table. The shop button appears for the first group alone, and GotoShop opens the shop
 * for the currency remembered by OnShow.
 */
#include "features/shop/currency_not_enough_ui.h"

#include <algorithm>

#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/shop/shop_ui_ctrl.h"

template class RegisterClass<CurrencyNotEnoughUI>;

namespace {
/// The currencies that the shop sells, with the texts that the window shows for each.
constexpr struct {
    DMDataID currency;
    int title, description;
} kInShop[] = {
    {DMDataID::Gold, 24400001, 24400002},
    {DMDataID::Stone, 24400004, 24400005},
    {DMDataID::Gem, 24200001, 24200002},
};
constexpr int kNotEnough = 34800003;
}  // namespace

void CurrencyNotEnoughUI::OnCreate() {
    closeBtn->clicked.Add(this, &CurrencyNotEnoughUI::CloseUI);
    gotoShopBtn->clicked.Add(this, &CurrencyNotEnoughUI::GotoShop);
}

void CurrencyNotEnoughUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter has to hold a plain int; any_cast throws for other types, even for a DMDataID.
    currencyType = static_cast<DMDataID>(std::any_cast<int>(param1));
    const auto* sold = std::ranges::find(kInShop, currencyType, [](const auto& entry) { return entry.currency; });
    const bool isSold = sold != std::end(kInShop);
    // Set on every showing, because the window may have been opened before for a currency of the
    // other kind.
    gotoShopBtn->Object().SetActive(isSold);
    if (isSold) {
        title->SetText(L10NMgr::GetText(sold->title));
        descibe->SetText(
            ComUtil::GetStringAdd(ComUtil::Expression_Warning_1, " ", L10NMgr::GetText(sold->description)));
    } else if (currencyType == DMDataID::HappyLottery) {
        title->SetText(InGameLanguage("积分不足"));
        descibe->SetText(InGameLanguage("参加活动或者去抽奖来获取更多快乐值"));
    } else if (const auto row = TableDataMgr::GetSingleVariableData(static_cast<int>(currencyType))) {
        // A currency without a row skips this branch, and both labels keep their earlier texts.
        title->SetText(Format(L10NMgr::GetText(kNotEnough), L10NMgr::GetText(row->name)));
        descibe->SetText(L10NMgr::GetText(row->describe));
    }
}

void CurrencyNotEnoughUI::GotoShop() {
    Hide();
    ShopUICtrl::ShowFor(currencyType);
    ShopUICtrl::RevealChests();
}
