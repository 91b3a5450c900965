// The part of `NetAPI` that delivers what the player has bought with real money.

#include "account/analytics/adjust_model.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "config/rows/activity_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/own_deed.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "features/festival/major_festival_glory_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/island/ms_glory_model.h"
#include "features/player/monthly_card_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/player/vip_celebration.h"
#include "features/shop/shop_ui_model.h"
#include "features/social/mail_model.h"
#include "map/board/map_mgr.h"
#include "net/net_api.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"

namespace {

using Purchase = GameProto::Server_send_purchase_reward;

constexpr int kMonthCard = 2;          // `PurchaseData::type` of month cards
constexpr int kSeniorMonthCard = 202;  // `PurchaseData::id` of the senior month card
// 30 days, or 2,592,000 seconds.
constexpr int kMonthCardSeconds = 30 * 86'400;
constexpr int kMonthCardText = 23800026;

// Reports one purchase to Adjust and to the platform. `price` goes only to Adjust, while the
// platform gets the product's own `priceCN`. Shop goods pass the price from their own row, the
// festival pass the one from its product.
void ReportPurchase(const Purchase& purchase, float price, const ProductIdData& product, std::string_view kind) {
    AdjustModel::SendPurchaseEvent(price, std::to_string(purchase.ticket_id()),
                                   std::to_string(PlayerModel::Data().UserID()), std::to_string(purchase.product_id()));
    ZorvGameCallNative::EventPurchase(std::to_string(product.id), kind, product.productId, product.priceCN, true);
}

void UnlockArea(const PurchaseData& row) {
    // Must be read before the points are added, because the celebration needs the old level. If
    // the points lift the player from level 2 to 3, `CelebrateVipLevelSince` gets 2.
    const int vipLevel = PlayerModel::Data().VipLevel();
    PlayerModel::ChangePlayerData(PlayerDataType::VIPScore, row.vipExp);
    CelebrateVipLevelSince(vipLevel);
    MapMgr::UnlockHighEndArea(row.unlock);
}

void StartMonthCard(const PurchaseData& row, int productId) {
    ShowToast(kMonthCardText);
    MailModel::RequestMailList();
    ShopUIModel::BuyPaidGoods(productId);
    // Cards of type 2 all come through here, but only the one with id 202 sets an end time.
    if (row.id == kSeniorMonthCard) {
        // Counts from now, without any time left on an earlier card: at second 1,000,000 the end
        // is 3,592,000. Widening to 64 bits before adding keeps the sum from overflowing an `int`.
        MonthlyCardModel::InitSeniorMonthCardData(std::int64_t{TimerMgr::GetSeconds()} + kMonthCardSeconds);
    }
    TDGAModel::UserRightEvent(SelfEvent::MonthlyCard_BuyMessage, "月卡名称", row.id);
}

void DeliverShopGoods(const Purchase& purchase) {
    const auto productId = static_cast<int>(purchase.product_id());
    const auto row = TableDataMgr::GetSinglePurchaseData(productId);
    // Without a row nothing is known about the goods, so this stops before spending is counted or
    // anything is delivered.
    if (!row) return Debug::LogErrorFormat("no such goods: {0}", productId);

    PurchaseMgr::CountSpending(row->priceCN);
    // The first match decides. Goods that unlock an area are not passed to `BuyPaidGoods`, even if
    // their type is that of a month card.
    if (row->unlock > 0) {
        UnlockArea(*row);
    } else if (row->type == kMonthCard) {
        StartMonthCard(*row, productId);
    } else {
        ShopUIModel::BuyPaidGoods(productId);
    }
    if (IsIn(GameState::AnniversaryScene)) {
        TDGAModel::UserRightEvent(SelfEvent::Anniversary_Purchase, "normal", row->id);
    }
    // The goods have been delivered by now. A missing product ends only the reports, including the
    // two price events below.
    const auto product = TableDataMgr::GetSingleProductIdData(row->productId);
    if (!product) return Debug::LogErrorFormat("no such product: {0}", productId);
    ReportPurchase(purchase, static_cast<float>(row->priceCN), *product, "Normal");
    // Sent in addition to the general report, so goods priced at 68 produce both a purchase event
    // and this one.
    if (row->priceCN == 68) AdjustModel::SendAdjustEventRepeat(AdjustModel::Adjust_Event_Pay_68);
    if (row->priceCN == 648) AdjustModel::SendAdjustEventRepeat(AdjustModel::Adjust_Event_Pay_648);
}

void DeliverFestivalPass(const Purchase& purchase) {
    const auto productId = static_cast<int>(purchase.product_id());
    const auto row = TableDataMgr::GetSinglePassportActivationData(productId);
    if (!row) return Debug::LogErrorFormat("no such pass: {0}", productId);

    // The price of a pass comes from its product. If the product is missing, spending and reports
    // are skipped, but the player still gets the pass or its mail below.
    if (const auto product = TableDataMgr::GetSingleProductIdData(row->productId)) {
        PurchaseMgr::CountSpending(static_cast<int>(product->priceCN));
        ReportPurchase(purchase, product->priceCN, *product, "Festival");
    } else {
        Debug::LogErrorFormat("no such product: {0}", row->productId);
    }
    if (MonthlyActivityModel::IsOver(MonthlyActivityType::MaojorFestival)) {
        MailModel::RequestMailList();  // once the festival is over, the pass's rewards come by mail
    } else {
        MajorFestivalGloryModel::ActivateMajorGlorySucceed(productId);
    }
}

void DeliverIslandSale(const Purchase& purchase) {
    // Delivers in the same way as an ordinary activity purchase and then adds two statistics. The
    // glory level is read after the delivery, so it includes any change made during that call.
    ActivityTaskUIModel::ActivityRechargeSuccess(purchase);
    TDGAModel::UserRightEvent(SelfEvent::MS_ActivityBuy, "青丘特卖活动统计购买", std::to_string(purchase.product_id()));
    TDGAModel::UserRightEvent(SelfEvent::MS_ActivityTriggerGolryLevel, "青丘特卖首次触发等级统计",
                              std::to_string(MSGloryModel::GloryLevel()));
}

// Links each kind of purchase to the function that delivers it. A new kind needs an entry here,
// because a kind without one delivers nothing. List each kind once: the loop in
// `Callback_PurchaseSucceed` doesn't stop at the first match, so a second entry would deliver as
// well.
constexpr std::pair<RechargeProto::Recharge_type, void (*)(const Purchase&)> kDeliveries[] = {
    {RechargeProto::RECHARGE_TYPE_NORMAL, DeliverShopGoods},
    {RechargeProto::RECHARGE_TYPE_ACTIVITY, ActivityTaskUIModel::ActivityRechargeSuccess},
    {RechargeProto::RECHARGE_TYPE_FESTIVAL, DeliverFestivalPass},
    {RechargeProto::RECHARGE_TYPE_DAVIDIV, DeliverIslandSale},
    {RechargeProto::RECHARGE_TYPE_SIGN_IN_PACKAGE, YearAttendanceModel::ActivityRechargeSuccess},
    {RechargeProto::RECHARGE_TYPE_FIREWORKS, FireworkActivityModel::PurchaseSucceedCallBack},
    {RechargeProto::RECHARGE_TYPE_CHAIN_PACKAGE, MarathonActivityModel::PurchaseSucceedCallBack},
};

}  // namespace

void NetAPI::Callback_PurchaseSucceed(int, const Reply& response, bool) {
    const auto& purchase = response.As<Purchase>();
    if (purchase.status() != GameProto::GAME_COMMON_STATUS_SUCCESS) return;  // the order stays open
    // Comes before the ticket is tested, so the waiting sign also goes away when there is nothing
    // to deliver.
    PurchaseMgr::HideWaitingSign();
    // If `FinishTicket` returns false, nothing is delivered, counted or reported. The ticket is
    // finished before the delivery, so an error in a delivery function, such as a missing row,
    // doesn't open it again.
    if (!PurchaseMgr::FinishTicket(purchase.ticket_id())) return;
    // The purchase may open an area of the map. Count this as the player's own change, so that it is saved.
    OwnDeed::TakeHold();
    for (const auto& [type, deliver] : kDeliveries) {
        if (type == purchase.recharge_type()) deliver(purchase);
    }
}
