/*
 * Turns the rewards and prices of activities into player data, server requests and text. `Grant`
 * splits rewards in two: amounts are credited directly, and board objects travel home in a trophy
 * ball. `Deal` asks the server first and grants the rewards only in its reply.
 */
#include "features/activities/activity_goods.h"

#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/player/unanswered/reserved.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/parts.h"
#include "features/activities/activity_task_ui_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "net/requests/overtaken.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

void ActivityGoods::Grant(const Rewards& rewards, Vec3 place) {
    ComUtil::GrantAmounts(rewards);
    std::vector<int> objects = ComUtil::ObjectsOf(rewards);
    TrophyBallMgr::SendHome(objects, place);
}

void ActivityGoods::Deal(int cmd, int activityId, int index, const CommonRewardData& price, const Rewards& rewards,
                         bool showsPopup, std::function<void()> bought) {
    GameProto::Request_deal_item_event event;
    event.set_activity_id(activityId);
    event.set_index(index);
    // The reply comes later, when the caller's `rewards` may be gone, so the lambda keeps its own
    // copies.
    const auto answered = [=, bought = std::move(bought)](const auto& answer) {
        SayIfOvertaken(answer, [activityId] { ActivityTaskUIModel::RequestOneActivityData(activityId); });
        // Without a positive answer, nothing is granted and `bought` is not called.
        if (!answer) return;
        if (bought) bought();
        ComUtil::AddPlayerData(rewards, showsPopup, false);
        ActivityTaskUIModel::CheckActivityReplyData(answer->data(), true);
    };
    Ask<GameProto::Act_activity_data_response>(cmd, event,
                                               Awaited(Paying(DMDataID{price.rewardID}, price.rewardCount, answered)));
}

std::string ActivityGoods::PriceText(int productId) {
    const auto product = TableDataMgr::GetSingleProductIdData(productId);
    return product ? L10NMgr::GetText(product->priceText) : "";
}

// A code that cannot be read as a number gives 0.
int ActivityGoods::ProductOf(std::string_view rechargeCode) {
    return ReadNumber<int>(rechargeCode).value_or(0);
}
