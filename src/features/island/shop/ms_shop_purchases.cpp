// The part of `MSShopUIModel` that handles the payment, delivery and report of a purchase.

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "core/player/com_util.h"
#include "core/scene/show_object_data.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_resource_not_enough_ui.h"
#include "features/island/ms_shop_ui_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

namespace {

using Purchase = GameProto::Davidiv_buy_shop_item_event;

/// How the player can pay a price: in its currency, and with gems for the missing part.
struct Payment {
    // Taken from the currency of the price. It can be less than the price, and `gemsForRest`
    // covers the difference.
    int inCurrency = 0;
    int gemsForRest = 0;

    // Checks just the gems, because `PaymentFor` never puts more into `inCurrency` than the player
    // holds.
    bool IsPossible() const { return ComUtil::GetDirectModificationDataCount(DMDataID::Gem) >= gemsForRest; }
};

// Splits a price of 100 with 70 stones held into 70 stones and the gems for the missing 30. With
// 100 or more held, no gems are needed.
Payment PaymentFor(const MSShopData& entry) {
    const DMDataID currency{entry.data->currency};
    const int held = ComUtil::GetDirectModificationDataCount(currency), price = entry.Price();
    if (held >= price) return {price, 0};
    // Gems cannot stand in for gems. With 5 held and a price of 8, the whole 8 goes into
    // `gemsForRest`, so `IsPossible` compares 5 with 8 and refuses; a split would count the same
    // gems twice.
    if (currency == DMDataID::Gem) return {0, price};
    return {held, MSModel::LingShiToGem(price - held)};
}

bool IsOnSale(const MSShopData& entry) {
    const int kind = entry.data->indexType;
    // Tests a range, so it relies on the kinds being numbered without gaps from `kCurrency` to
    // `kByTag`.
    const bool isKnown = kind >= MSShopData::kCurrency && kind <= MSShopData::kByTag;
    return isKnown && !entry.IsSoldOut() && !entry.IsLocked() && island::IsPlayed();
}

void Complete(MSShopData& entry) {
    // Reduce the stock first, because `MS_Buy_Shop_Item_Server` raises the event that redraws it.
    --entry.remainderAmount;
    if (!MSShopUIModel::MS_Buy_Shop_Item_Server(entry)) {
        // A refused purchase has taken no payment and delivered nothing, so giving back the one
        // unit restores the state completely.
        ++entry.remainderAmount;
        return;
    }
    ComUtil::ShowObtained({ShowObjectData(entry.GoodsId(), entry.data->count)});
}

// Runs after the player agreed to pay the missing stones with gems. Time has passed since the
// offer, so the sale and the payment are worked out again instead of being kept from before.
void CompleteWithGems() {
    // Copies the shared entry, so that this purchase keeps its goods even if another one sets
    // `isBuyingData` meanwhile.
    const MSShopUIModel::Entry entry = MSShopUIModel::isBuyingData;
    if (!entry || !IsOnSale(*entry)) return;
    const Payment payment = PaymentFor(*entry);
    if (!payment.IsPossible()) return MSResourceNotEnoughUI::Tell(DMDataID::Gem, payment.gemsForRest);
    Complete(*entry);
}

void Count(const MSShopData& entry) {
    if (island::IsFirstTime(PlayerProfile::LoadMS_Level_OnShopFirstPurchase,
                            PlayerProfile::SaveMS_Level_OnShopFirstPurchase)) {
        TDGAModel::UserRightEvent(SelfEvent::MS_Level_OnShopFirstPurchase, "首次商店购物时的等级",
                                  MSGloryModel::GloryLevel());
    }
    TDGAModel::UserRightEvent(SelfEvent::MS_ShopBuy, "商店物品购买数据", entry.GoodsId());
    // A price of 0 in the table makes goods free only if the price is not dynamic; with a dynamic
    // price, that column does not decide.
    if (!entry.data->dynamicPrice && entry.data->price == 0)
        TDGAModel::UserRightEvent(SelfEvent::MS_ShopFreeGet, "商店免费物品统计", entry.data->index);
}

void WriteAmount(GameProto::Material_item& amount, int currency, int count) {
    amount.set_type(static_cast<GameProto::MATERIAL_TYPE>(currency));
    amount.set_count(count);
}

// Takes both parts of the payment and writes both to the report. A part of 0 changes no balance,
// but is still reported as 0.
void PayPrice(int currency, Payment payment, Purchase& report) {
    if (payment.gemsForRest > 0) ComUtil::ChangeDirectModificationData(DMDataID::Gem, -payment.gemsForRest);
    if (payment.inCurrency > 0) ComUtil::ChangeDirectModificationData(currency, -payment.inCurrency);
    WriteAmount(*report.mutable_consume_material(), currency, payment.inCurrency);
    report.set_cost_diamond(payment.gemsForRest);
}

/// Places the goods on the board. Those that find no room go into a floating ball.
std::vector<MapObject*> PutOutGoods(const MSShopData& entry, Purchase& report) {
    // All pieces are put out around one place, and the ball for the rest appears there too.
    const Vec3 place = TrophyBallMgr::MiddleOfView();
    std::vector<MapObject*> placed;
    std::vector<int> withoutRoom;
    // Tries each unit on its own, so a purchase can be divided: of 3 units with room for 2, two
    // land on the board and one id goes into the ball.
    for (int left = entry.data->count; left > 0; --left) {
        if (MapObject* object = island::PutOut(place, entry.GoodsId())) {
            placed.push_back(object);
            *report.add_add_object_list() = island::CoordOf(*object);
        } else {
            withoutRoom.push_back(entry.GoodsId());
        }
    }
    // The ball goes into the report only if it was really added.
    if (!withoutRoom.empty() && TrophyBallMgr::AddMSTrophyBall(place, withoutRoom))
        *report.mutable_add_floating() = DataConvert::GetMSFloatingData(place, withoutRoom);
    return placed;
}

}  // namespace

// Completes the purchase at once if the player holds the full price. Otherwise it opens the window
// about the shortage, and the purchase goes on from there only if the player accepts gems as a
// replacement.
void MSShopUIModel::BuyMSShopData(const Entry& entry) {
    if (island::IsFirstTime(PlayerProfile::LoadMS_Item_OnShopFirstPurchase,
                            PlayerProfile::SaveMS_Item_OnShopFirstPurchase))
        TDGAModel::UserRightEvent(SelfEvent::MS_Item_OnShopFirstPurchase, "首次商店购物的物品", entry->GoodsId());
    // Covers the calls that come without a confirmation, such as the free button, and goods that
    // ran out or were locked.
    if (!IsOnSale(*entry)) return;
    const DMDataID currency{entry->data->currency};
    if (ComUtil::GetDirectModificationDataCount(currency) >= entry->Price()) return Complete(*entry);

    auto* shortfall = UIMgr::ShowUI<MSResourceNotEnoughUI>("MSResourceNotEnoughUI");
    if (!shortfall) return;
    shortfall->SetData(currency, entry->Price());
    // Only a shortage of `Lingshi` can be filled with gems; for other currencies the window just
    // tells what is missing.
    if (currency != DMDataID::Lingshi) return;
    // The handlers take no arguments, so the entry waits in this shared field until one of them
    // runs.
    isBuyingData = entry;
    shortfall->Event_OnCostGemReplaceButtonClick.Add(entry->data->indexType == MSShopData::kCurrency
                                                         ? &Event_OnCostGemReplaceLingShiHandlerType1
                                                         : &Event_OnCostGemReplaceLingShiHandlerType2_3);
}

void MSShopUIModel::Event_OnCostGemReplaceLingShiHandlerType1() {
    CompleteWithGems();
}

void MSShopUIModel::Event_OnCostGemReplaceLingShiHandlerType2_3() {
    if (isBuyingData && DMDataID{isBuyingData->data->currency} != DMDataID::Lingshi)
        Debug::LogError("自傲好钻石调用了回调这里存在问题");
    CompleteWithGems();
}

// Pays, delivers and reports one purchase. The caller has already reduced the stock and must give
// the unit back if this returns false.
bool MSShopUIModel::MS_Buy_Shop_Item_Server(const MSShopData& entry) {
    const GreenHillShopData& row = *entry.data;
    const Payment payment = PaymentFor(entry);
    // This test comes before anything is counted, paid or placed, so a return of false leaves the
    // player's goods and balances untouched.
    if (!payment.IsPossible()) {
        Debug::LogError("钻石不足但发起了购买");
        return false;
    }
    // Counts before the payment and the delivery, so the recorded glory level is the one at which
    // the player bought.
    Count(entry);
    Purchase report;
    report.set_id(row.id);
    PayPrice(row.currency, payment, report);
    // A currency is added to the balance directly, and `index` is then its id. Other goods become
    // objects on the board.
    if (row.indexType == MSShopData::kCurrency) {
        ComUtil::ChangeDirectModificationData(row.index, row.count);
        WriteAmount(*report.mutable_add_material(), row.index, row.count);
    } else {
        // Remembers the placed objects for a later effect; units that went into the ball are not
        // among them.
        for (MapObject* placed : PutOutGoods(entry, report)) showVfxMapObjectList.emplace_back(placed);
    }
    report.set_cur_time(TimerMgr::MServerTimestampLong());
    // The label tells whether gems filled a gap or stones alone paid the price.
    if (DMDataID{row.index} == DMDataID::MSStrenght) {
        TDGAModel::UserRightEvent(SelfEvent::NS_ShopBuyStrength, "体力购买统计",
                                  payment.gemsForRest != 0 ? "钻石加灵石购买" : "纯灵石购买");
    }
    island::Report(CmdProto::BuyShopItem, report, "商店购买");
    // Comes after payment, delivery and report, so listeners that redraw prices read the new
    // balances.
    Event_ShopBuyOver();
    return true;
}
