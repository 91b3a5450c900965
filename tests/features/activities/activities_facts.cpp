/*
 * Writes the state of the player's activities as named lines of text, taken from the models that
 * the client holds. Each reader only adds to the Facts it is given, and the constants at the end
 * pair each reader with the kind under which its facts are kept. Progress and claims of the
 * seven-day event have separate readers because they are kept under different kinds.
 */
#include <algorithm>

#include "features/activities/activity_task_ui_model.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/activities/check_activity_model.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/activities/qitianle_model.h"
#include "game/kept.h"
#include "protocol/messages.h"

namespace {

// Only claimed days and stages get a line, so a missing one means that the reward was not
// received.
void ReadCheckIn(Facts& facts) {
    for (const auto& day : CheckActivityModel::NoviceList) {
        if (day->status == CheckRewardStatus::Received) facts[Format("novice day {0}", day->index)] = "claimed";
    }
    for (const auto& day : CheckActivityModel::DailyCheckList) {
        // Entries of this list may be null and are skipped.
        if (day && day->isReceived) facts[Format("check-in {0}", day->index)] = "claimed";
    }
    for (const auto& stage : CheckActivityModel::CheckStageList) {
        if (stage->Status() == CheckRewardStatus::Received)
            facts[Format("check-in stage {0}", stage->Index())] = "claimed";
    }
    // This line is present for all players, with 0 for those who are no longer novices.
    facts["piggy bank"] = TextOf(CheckActivityModel::IsNovice() ? CheckActivityModel::NoviceBank() : 0);
}

/// Reads how often the player has taken each offer. Offers that were never taken are left out, because the client's
/// list of offers may be out of date.
void ReadOffers(Facts& facts) {
    for (const auto& activity : ActivityTaskUIModel::allActivityData) {
        const GameProto::Activity_base_data& record = activity->Data();
        // leave out deals, because the client counts them before the server does
        const bool isDeal = record.activity_type() == GameProto::ACTIVITY_DIAMOND_EXCHANGE;
        // Activities with a prize pool are left to ReadJars, so that none is listed by both
        // readers.
        const bool isOffer = activity->OnlyId() > 1'000'000 && !record.has_prize_pool_data();
        if (record.count() > 0 && isOffer && !isDeal)
            facts[Format("activity {0}", activity->OnlyId())] = TextOf(record.count());
    }
    for (const auto& step : MarathonActivityModel::allActivityList) {
        if (step.buyState && MarathonActivityModel::IsOpen()) facts[Format("chain gift {0}", step.selfIndex)] = "taken";
    }
}

// Unlike offers, jars are listed even when their count is 0.
void ReadJars(Facts& facts) {
    for (const auto& activity : ActivityTaskUIModel::allActivityData) {
        const GameProto::Activity_base_data& record = activity->Data();
        if (!record.has_prize_pool_data()) continue;
        facts[Format("jar {0}", activity->OnlyId())] = TextOf(record.count());
        facts[Format("jar {0}, times full", activity->OnlyId())] = TextOf(record.prize_pool_data().finish_count());
    }
}

void ReadDots(Facts& facts) {
    for (const int id : ActivityTaskUIModel::redDotList) facts[Format("dot of activity {0}", id)] = "dismissed";
}

// While the event is closed, this adds nothing at all. While it is open, unclaimed tasks are
// listed too, as "open".
void ReadSevenDays(Facts& facts) {
    if (!QitianleModel::IsOpen()) return;
    facts["seven days"] = Format("{0}, {1}", QitianleModel::CurScore(), QitianleModel::finalRewardRecieve);
    for (const auto& day : QitianleModel::DailyItemList()) {
        for (const auto& task : QitianleModel::GetTaskListByDay(day.id))
            facts[Format("seven-day task {0}", task.taskId)] = task.isRecieve ? "claimed" : "open";
        // Stages are looked up by day, so the day is part of the name to keep equal numbers on
        // different days apart.
        for (const auto& [number, stage] : QitianleModel::GetStageRewardByDay(day.id))
            facts[Format("seven-day stage {0} of day {1}", number, day.id)] = stage.isRecieve ? "claimed" : "open";
    }
}

void ReadSevenDayCounts(Facts& facts) {
    if (!QitianleModel::IsOpen()) return;
    for (const auto& day : QitianleModel::DailyItemList()) {
        for (const auto& task : QitianleModel::GetTaskListByDay(day.id)) {
            // Leave out harvests, because creatures continue to harvest by themselves after a restart.
            const bool growsAlone = task.type == Qitianle_TaskType::Colect || task.type == Qitianle_TaskType::GetItem;
            // Progress is capped at the goal: a count of 7 where 5 are needed is written as 5, so
            // further progress on a finished task makes no difference.
            if (!growsAlone)
                facts[Format("seven-day task {0}, count", task.taskId)] =
                    TextOf(std::min(task.curCount, task.needCount));
        }
    }
}

// The kind belongs to the whole reader, so facts that need another kind need a reader of their
// own.
const Kept checkIn{Kept::Booked, ReadCheckIn}, offers{Kept::Booked, ReadOffers}, jars{Kept::Counted, ReadJars},
    dots{Kept::Loose, ReadDots};
const Kept sevenDays{Kept::Fetched, ReadSevenDays}, sevenDayCounts{Kept::Counted, ReadSevenDayCounts};
// One line holds the finish time itself, not the time remaining, so it does not change merely
// because time passes.
const Kept dailyChest{Kept::Booked, [](Facts& facts) {
                          facts["daily chest"] = Format("ripe at {0}", DailyRewardModel::Data().finishTime);
                      }};

}  // namespace
