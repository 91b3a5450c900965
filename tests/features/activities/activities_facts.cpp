#include <algorithm>

#include "features/activities/activity_task_ui_model.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/activities/check_activity_model.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/activities/qitianle_model.h"
#include "game/kept.h"
#include "protocol/messages.h"

namespace {

void ReadCheckIn(Facts& facts) {
    for (const auto& day : CheckActivityModel::NoviceList) {
        if (day->status == CheckRewardStatus::Received) facts[Format("novice day {0}", day->index)] = "claimed";
    }
    for (const auto& day : CheckActivityModel::DailyCheckList) {
        if (day && day->isReceived) facts[Format("check-in {0}", day->index)] = "claimed";
    }
    for (const auto& stage : CheckActivityModel::CheckStageList) {
        if (stage->Status() == CheckRewardStatus::Received)
            facts[Format("check-in stage {0}", stage->Index())] = "claimed";
    }
    facts["piggy bank"] = TextOf(CheckActivityModel::IsNovice() ? CheckActivityModel::NoviceBank() : 0);
}

/// The lists are fetched at a map load, so what has opened or ended since then may differ; what was done may not.
void ReadOffers(Facts& facts) {
    for (const auto& activity : ActivityTaskUIModel::allActivityData) {
        const GameProto::Activity_base_data& record = activity->Data();
        const bool isDeal = record.activity_type() == GameProto::ACTIVITY_DIAMOND_EXCHANGE;  // counted while it is made
        if (record.count() > 0 && activity->OnlyId() > 1'000'000 && !isDeal)
            facts[Format("activity {0}", activity->OnlyId())] = TextOf(record.count());
        if (record.prize_pool_data().finish_count() > 0)
            facts[Format("jar {0}", activity->OnlyId())] =
                Format("full {0} times", record.prize_pool_data().finish_count());
    }
    for (const int id : ActivityTaskUIModel::redDotList) facts[Format("dot of activity {0}", id)] = "dismissed";
    for (const auto& step : MarathonActivityModel::allActivityList) {
        if (step.buyState && MarathonActivityModel::IsOpen()) facts[Format("chain gift {0}", step.selfIndex)] = "taken";
    }
}

void ReadSevenDays(Facts& facts) {
    if (!QitianleModel::IsOpen()) return;
    if (QitianleModel::CurScore() > 0)
        facts["seven days"] = Format("{0}, {1}", QitianleModel::CurScore(), QitianleModel::finalRewardRecieve);
    for (const auto& day : QitianleModel::DailyItemList()) {
        for (const auto& task : QitianleModel::GetTaskListByDay(day.id)) {
            // Creatures harvest by themselves, and catch up with it while the game starts.
            const bool growsAlone = task.type == Qitianle_TaskType::Colect || task.type == Qitianle_TaskType::GetItem;
            if (growsAlone ? task.isRecieve : task.curCount > 0)
                facts[Format("seven-day task {0}", task.taskId)] =
                    Format("{0}, {1}", std::min(task.curCount, task.needCount), task.isRecieve);
        }
        for (const auto& [number, stage] : QitianleModel::GetStageRewardByDay(day.id)) {
            if (stage.isRecieve) facts[Format("seven-day stage {0} of day {1}", number, day.id)] = "claimed";
        }
    }
}

const Kept checkIn{ReadCheckIn}, offers{ReadOffers}, sevenDays{ReadSevenDays};
const Kept dailyChest{
    [](Facts& facts) { facts["daily chest"] = Format("ripe at {0}", DailyRewardModel::Data().finishTime); }};

}  // namespace
