#include "features/activities/exchange_activity_ui_model.h"

#include "engine/base/debug.h"
#include "features/activities/activity_goods.h"
#include "features/activities/activity_task_ui_model.h"
#include "protocol/messages.h"

using namespace GameProto;

namespace {

std::optional<Activity_basic_exchange_data> FindBundle(int activityId, int index) {
    const auto activity = ActivityTaskUIModel::GetOneActivity(activityId);
    if (!activity) return {};
    const Activity_base_data& record = activity->Data();
    if (record.activity_type() == ACTIVITY_DIAMOND_EXCHANGE) return PayloadOf<Activity_basic_exchange_data>(record);
    const auto bundles = PayloadOf<Activity_basic_exchange_list_data>(record);
    if (index < 0 || index >= bundles.list_data_size()) return {};
    return bundles.list_data(index);
}

}  // namespace

void ExchangeActivityUIModel::RequestBuyItem(int cmd, int activityId, int index) {
    const auto bundle = FindBundle(activityId, index);
    if (!bundle) return;
    Debug::Log("", "Plunder", "购买一个活动任务");
    const CommonRewardData price(bundle->currency_type(), static_cast<int>(bundle->currency_count()));
    ActivityGoods::Deal(cmd, activityId, index, price, ActivityGoods::From(bundle->reward_list()), true);
}
