/*
 * Counts merges by level and pays rewards in stages. Count raises a level's total, Claim pays the
 * next stage on request, and TakeUnclaimed collects for the mail what was reached but not claimed.
 * All three share the saved task, whose `received_index` keeps a stage from being paid twice.
 */
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/features/creatures/creatures.pb.h"
#include "server/features/festival/schedule.h"

// The festival that rewards players for merging creatures.

namespace Server {
namespace {

using namespace GameProto;

constexpr int kName = 31800001;  // text id
constexpr auto kKind = FESTIVAL_MERGE;
constexpr unsigned kExtraEgg = 55001, kReward = 50801;

Single_merge_data& TaskOf(Call& call, MERGE_MONSTER_LEVEL level) {
    // `[]` creates the task on first use, so the level must be filled in. This way AddTasks can
    // also show levels without any merges.
    Single_merge_data& task = (*SavedForFestival<ServerSave::MergeFestival>(call).mutable_by_level())[level];
    task.set_level(level);
    return task;
}

void AddSettings(Call& call, Get_festival_open_data_response& reply) {
    if (FestivalOf(call.world).kind != kKind) return;
    Festival_merge_data& settings = *reply.mutable_data()->mutable_merge();
    settings.mutable_rand_item()->set_id(kExtraEgg);
    settings.mutable_rand_item()->set_count(1);
    settings.set_reward_id(kReward);
}

void AddTasks(Call& call, Response_large_festival_event_data& reply) {
    if (!IsFestivalOn(call, kKind)) return;
    for (const auto level : {MERGE_MONSTER_LEVEL_1, MERGE_MONSTER_LEVEL_2, MERGE_MONSTER_LEVEL_3}) {
        *reply.mutable_data()->mutable_merge()->add_merge_data() = TaskOf(call, level);
    }
}

/// Counts merges. Ignores reports that arrive after the festival's end.
void Count(Call& call, const Festival_merge_event& event) {
    if (!IsFestivalOn(call, kKind)) return;
    Single_merge_data& task = TaskOf(call, event.level());
    task.set_count(task.count() + event.add_count());
}

Large_festival_event_common_response Claim(Call& call, const Merge_reward_event& event) {
    if (!IsFestivalOn(call, kKind)) return Refusal(LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN);
    // The table's row ids are one higher than the level values. TakeUnclaimed uses the same shift.
    const Row row = call.tables.Find("MergeEggActivityTaskDataTable", event.level() + 1);
    const std::vector<int> needs = row.Numbers("needNum");
    Single_merge_data& task = TaskOf(call, event.level());
    // The number of claimed stages is also the index of the next one, while `reward_level` counts
    // from 1. After one claim, only `reward_level` 2 is accepted, and the total is compared with
    // `needs[1]`.
    const unsigned stage = task.received_index();
    // The range check must precede `needs[stage]`. It also refuses claims when the last stage is
    // done or the row has no stages.
    if (event.reward_level() != stage + 1 || stage >= needs.size() || std::cmp_less(task.count(), needs[stage]))
        return Refusal(LARGE_FESTIVAL_EVENT_STATUS_REQUEST_ERROR);

    task.set_received_index(stage + 1);
    Grant(call, kReward, row.Numbers("rewardNum").at(stage));
    Large_festival_event_common_response reply;
    reply.set_status(LARGE_FESTIVAL_EVENT_STATUS_SUCCESS);
    return reply;
}

/// Returns the unclaimed rewards of the stages that the player has reached, and marks them as claimed.
Items TakeUnclaimed(Call& call, ServerSave::MergeFestival& saved) {
    Items rewards;
    for (auto& [level, task] : *saved.mutable_by_level()) {
        const Row row = call.tables.Find("MergeEggActivityTaskDataTable", level + 1);
        const std::vector<int> needs = row.Numbers("needNum"), counts = row.Numbers("rewardNum");
        unsigned stage = task.received_index();
        // Stops at the first stage not reached, so the needs must ascend. With needs of 10, 30 and
        // 60, a total of 35 and one stage claimed, it adds the second reward and stops at 60.
        for (; stage < needs.size() && std::cmp_greater_equal(task.count(), needs[stage]); ++stage)
            rewards.push_back({kReward, counts.at(stage)});
        // Now 2 in that example, so another pass finds nothing more to pay.
        task.set_received_index(stage);
    }
    return rewards;
}

void RegisterMergeFestival(Registry& on) {
    // Sends by mail what TakeUnclaimed returns, with kName as the festival's text id.
    on.CatchUp([](Call& call) { MailUnclaimedOfFestival<ServerSave::MergeFestival>(call, kName, TakeUnclaimed); });
    on.After(CmdProto::FestivalGetOpenData, AddSettings);
    on.After(CmdProto::FestivalGetEventData, AddTasks);
    on.Command(CmdProto::ActFestivalMergeData, Count);
    on.Command(CmdProto::FestivalGetMergeReward, Claim);
}
const Feature mergeFestivalPart("merge festival", RegisterMergeFestival);

}  // namespace
}  // namespace Server
