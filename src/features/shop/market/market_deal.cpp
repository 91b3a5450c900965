/*
 * Turns the market's server data into separate goods and carries out their sale. AllOf makes the
 * goods, Offer asks the player, and Buy sends the deal; callers may skip Offer and buy directly.
 * Goods share their data through a pointer, so copies captured in callbacks stay usable after the
 * rows or the market are gone.
 */
#include "features/shop/market/market_deal.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "core/player/com_util.h"
#include "features/activities/activity_goods.h"
#include "features/activities/activity_task_data.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"

using namespace GameProto;

namespace {

constexpr int kUnlimited = -1;

void ReportPurchase(const Activity_market_item_data& good) {
    const CommonRewardData item(good.item());
    const auto currency = static_cast<int>(good.cost_item().id()), price = static_cast<int>(good.cost_item().count());
    TDGAModel::UserDefineEvent(
        SelfEvent::MARKET_ACTIVITY_BUY,
        Format("USEID :{0}  COUNT :{1}GetID :{2}  COUNT :{3}", item.rewardID, item.rewardCount, currency, price));
    // This material is reported a second time under its own event.
    if (DMDataID{item.rewardID} == DMDataID::EvolutionaryMaterial) {
        TDGAModel::UserDefineEvent(SelfEvent::EVOLUTIONARYSYSTEM_GET_EVOLOV_MAT,
                                   Format("来自市场购买 count = {0}", item.rewardCount));
    }
}

}  // namespace

std::vector<MarketGood> MarketGood::AllOf(const ActivityTaskData* market) {
    std::vector<MarketGood> goods;
    if (!market) return goods;
    const auto payload = PayloadOf<Activity_market_data>(market->Data());
    for (int index = 0; index < payload.item_data_list_size(); ++index) {
        // The index is the position in the server's list and is sent back by Buy, so it must not
        // be renumbered if goods are filtered or sorted.
        goods.push_back(
            {market->OnlyId(), index, std::make_shared<Activity_market_item_data>(payload.item_data_list(index))});
    }
    return goods;
}

int MarketGood::Currency() const {
    return static_cast<int>(data->cost_item().id());
}

int MarketGood::Price() const {
    return static_cast<int>(data->cost_item().count());
}

bool MarketGood::CanPay() const {
    return ComUtil::JugeDirectModificationEnough(Currency(), Price());
}

bool MarketGood::IsLimited() const {
    return data->total_count() != kUnlimited;
}

// A total of 5 with 2 bought leaves 3. For unlimited goods the result is negative and means
// nothing, so check IsLimited first.
int MarketGood::Remaining() const {
    return data->total_count() - static_cast<int>(data->buy_count());
}

void MarketGood::Offer(std::function<void()> confirmed) const {
    const GameProto::Common_item& item = data->item();
    auto* details =
        MapObjectMsgUI::Sell({static_cast<int>(item.id()), Price(), Currency(), static_cast<int>(item.count())},
                             [good = *this, confirmed = std::move(confirmed)] {
                                 // Checks again on confirmation, because the player's balance may
                                 // have changed while the window was open.
                                 if (good.CanPay()) confirmed();
                             });
    // Sell can return null, and then there is no window to recolour.
    if (details && !CanPay()) details->ChangeColor();
}

void MarketGood::Buy(bool showsPopup, std::function<void()> bought) const {
    constexpr int kBought = 24300002;
    // Captures the data, not this, because the good may be destroyed before the answer. The
    // caller's callback runs first, then the toast if no popup is shown, then the report.
    const auto answered = [good = data, showsPopup, bought = std::move(bought)] {
        if (bought) bought();
        if (!showsPopup) ShowToast(kBought);
        ReportPurchase(*good);
    };
    ActivityGoods::Deal(CmdProto::ActivityCmdDealMarket, activityId, index, {Currency(), Price()},
                        {CommonRewardData(data->item())}, showsPopup, answered);
}
