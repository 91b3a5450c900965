/*
 * Turns the record of an activity into texts, an icon and rewards that the island's windows can
 * show directly, and starts purchases and countdowns for them. The texts have two sources: a
 * package with a row in the purchase table takes them and its icon from there, while any other
 * offer reads them from its own record and keeps the default icon. The rewards come from the
 * record in both cases.
 */
#include "features/island/offers/island_offer.h"

#include <cmath>

#include "account/analytics/tdga_model.h"
#include "config/dm_data_id.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "features/activities/activity_goods.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/island_offers.h"
#include "protocol/messages.h"
#include "ui/widgets/countdown_label.h"

namespace {
constexpr int kTimeLeft = 34100037;

void ReadOwnTexts(const GameProto::Activity_base_data& record, IslandOffer& offer) {
    const bool isChinese = L10NMgr::GetGameLanguageType() == LanguageTypeEnum::Chinese;
    const float price = isChinese ? record.price_cn() : record.price_en();
    const std::string_view sign = isChinese ? "￥" : "$";
    offer.title = isChinese ? record.name_cn() : record.name_en();
    offer.description = isChinese ? record.des_cn() : record.des_en();
    offer.price = Format("{0}{1}", sign, price);
    // `discount` is the share of the old price that is still paid: at 0.5, a price of 30 gives
    // floor(30 * 2) = 60. Without a positive discount `oldPrice` stays empty, which `MSActivityUI`
    // uses to hide its text.
    if (record.discount() > 0) offer.oldPrice = Format("{0}{1}", sign, std::floor(price * (1 / record.discount())));
}
}  // namespace

IslandOffer::IslandOffer(const ActivityTaskData& activity) {
    const GameProto::Activity_base_data& record = activity.Data();
    const bool isPackage = !IslandOffers::CheckIsMsStrenghtAndLingShiActivity(record);
    const auto row = isPackage ? TableDataMgr::GetSinglePurchaseData(activity.OnlyId()) : nullptr;
    rewards = ActivityGoods::From(record.reward_data_list());
    // This comes after the assignment from the record, which would overwrite it. The points are
    // added even if they are 0.
    rewards.emplace_back(static_cast<int>(DMDataID::VIPExp), row ? row->vipExp : static_cast<int>(record.vip_exp()));
    if (!row) {
        ReadOwnTexts(record, *this);
        return;
    }
    title = L10NMgr::GetText(row->productName);
    description = L10NMgr::GetText(row->tagName);
    price = L10NMgr::GetText(row->priceText);
    oldPrice = L10NMgr::GetText(row->originalPriceText);
    icon = row->productIcon;
}

void IslandOffer::Buy(const ActivityTaskData& activity) {
    ActivityTaskUIModel::Event_RechargeOneActivity(activity.Data());
    TDGAModel::UserRightEvent(SelfEvent::MS_ActivityBuy, "青丘特卖活动统计 购买", activity.OnlyId());
}

void IslandOffer::ShowTimeLeft(CountdownLabel& label, const std::shared_ptr<ActivityTaskData>& activity) {
    label.SetWording([](int seconds) {
        return Format(L10NMgr::GetText(kTimeLeft), GlobalVariable::GetShieldTimeStr(static_cast<float>(seconds)));
    });
    // The lambda shares ownership, so the activity stays alive as long as the label follows it,
    // even if the list of offers drops it.
    label.Follow([activity] { return SecondsLeftOn(activity->activtyLifeTimer); });
}
