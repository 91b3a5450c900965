/*
 * Keeps a table of currencies indexed by id and answers all questions about amounts through it.
 * Features fill the table with `RegisterCurrency`, and `FindCurrency` hands out the entry whose
 * function pointers read or change the amount, so no amounts are stored here. Skin pieces bypass
 * the table and go through the two events.
 */
#include "core/player/currency_amounts.h"

#include <algorithm>
#include <array>

#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/currency.h"
#include "core/text/price_outline.h"
#include "core/text/text_color_mgr.h"
#include "engine/text/label.h"
#include "engine/ui/glance.h"

constinit Event<bool(int)> CurrencyAmounts::Event_IsSkinPiece;
constinit Event<void(int, int)> CurrencyAmounts::Event_AddSkinPieces;

namespace {
// Constant initialisation makes the table ready before any constructor runs, so `RegisterCurrency`
// objects in other source files can write to it in whatever order they start.
constinit std::array<Currency, static_cast<std::size_t>(DMDataID::End)> allCurrencies{};

/// Points that their features count themselves. Only their icons are registered here, if they have any.
const RegisterCurrency icons[] = {
    {DMDataID::BigSceneActivityScore, {}},
    {DMDataID::ExchangeActivityScore, {.icon = "special_item_icon_12"}},
    {DMDataID::QitianleActivePoint, {.icon = "qitianle_icon_active_samll"}},
};

bool IsOpen(const Currency& currency) {
    return !currency.isOpen || currency.isOpen();
}
// Tests `count` first, because callers go on to call it when this returns true.
bool CanPay(const Currency& currency) {
    return currency.count && currency.isPrice && IsOpen(currency);
}
}  // namespace

RegisterCurrency::RegisterCurrency(DMDataID id, const Currency& currency) {
    allCurrencies.at(static_cast<std::size_t>(id)) = currency;
}

const Currency& FindCurrency(DMDataID id) {
    static constexpr Currency none;
    // A negative id becomes a huge unsigned number and fails the range check, just like an id past
    // the end. Both get the static `none`, so the returned reference stays valid.
    const auto place = static_cast<std::size_t>(id);
    return place < allCurrencies.size() ? allCurrencies[place] : none;
}

void CurrencyAmounts::ChangeDirectModificationData(DMDataID dataID, int changeCount) {
    const Currency& currency = FindCurrency(dataID);
    if (currency.change && IsOpen(currency)) currency.change(changeCount);
    if (changeCount < 0) Glance::TapHadConsequences();
    TextColorMgr::Event_OnSuppliesChangedHandler();
}

void CurrencyAmounts::ChangeDirectModificationData(int dataID, int changeCount) {
    if (IsSkinPiece(dataID)) {
        Event_AddSkinPieces(dataID, changeCount);
    } else {
        ChangeDirectModificationData(static_cast<DMDataID>(dataID), changeCount);
    }
}

int CurrencyAmounts::GetDirectModificationDataCount(DMDataID dataID) {
    const Currency& currency = FindCurrency(dataID);
    return currency.count && IsOpen(currency) ? currency.count() : 0;
}

bool CurrencyAmounts::JugeDirectModificationEnough(int dataID, int changeCount) {
    const Currency& currency = FindCurrency(static_cast<DMDataID>(dataID));
    return CanPay(currency) && currency.count() >= changeCount;
}

// Lines that cannot be paid with are skipped here, whereas `JugeDirectModificationEnough` answers
// false for them. Lines are compared separately: with 80 gold, one line of 50 and another of 60
// pass together.
bool CurrencyAmounts::JugeDirectModificationListEnough(const std::vector<CommonRewardData>& dataIDList) {
    const auto isShort = [](const CommonRewardData& line) {
        const Currency& currency = FindCurrency(static_cast<DMDataID>(line.rewardID));
        return CanPay(currency) && currency.count() < line.rewardCount;
    };
    return !dataIDList.empty() && std::ranges::none_of(dataIDList, isShort);
}

std::string_view CurrencyAmounts::GetCurrencyExpression(int type) {
    switch (static_cast<DMDataID>(type)) {
        case DMDataID::Gold:
            return ComUtil::Expression_Gold;
        case DMDataID::Stone:
            return ComUtil::Expression_Stone;
        case DMDataID::Gem:
            return ComUtil::Expression_Gem;
        default:
            return {};
    }
}

// Compares with an amount that is 0 while the currency is closed, so a price above 0 then gets the
// insufficient colour, and a price of 0 the other.
void CurrencyAmounts::SetCurrencyCount(DMDataID type, int showCount, Label& text) {
    ColourPrice(text, GetDirectModificationDataCount(type) >= showCount, ComUtil::Currency_Enough_Color,
                ComUtil::Currency_Insufficient_Color);
}
