/*
 * Keeps the creature tasks of the festival and decides when a merge also yields an egg.
 * `RequestCallBack` rebuilds `tasks` from a server answer, and `CompleteTask` then raises their
 * counts and reports each increase. A claim goes through `ReceiveMergeActivityReward` and `Claim`,
 * and the reward is given in `TakeReward` once the server has agreed. Eggs take a separate path:
 * `ExtraResult` filters the merge and `MergeActivityOutPut` makes the draw. Changes to claimable
 * tasks end in `ActivityCanReceive`, which refreshes the badge.
 */
#include "features/festival/merge_activity/monster_merge_activity_model.h"

#include <algorithm>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/row.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_state.h"
#include "core/scene/show_object_data.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "net/net_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"

namespace {
using Model = MonsterMergeActivityModel;

// Entries have a non-null `taskData`, because `RequestCallBack` skips tasks without a table row. A
// skipped task also shifts the later ones, so look a task up by `rewardLevel` and not by position.
auto& tasks = PlayerState<std::vector<MonsterMergeData>>();
// Shared by all tasks, so one waiting claim holds back claims for the others too.
constinit Request<> claiming;

// A stage past the end uses the last value: with {5, 10, 20}, stage 3 becomes min(3, 2) = 2 and
// gives 20. The empty check comes first because `size() - 1` would wrap around.
int StageValue(const RowList<int>& values, int stage) {
    return values.empty() ? 0 : values[std::min(static_cast<std::size_t>(stage), values.size() - 1)];
}

/// Gives the player the reward of a stage. Also counts the stage as claimed, unless newer data from the server already
/// does.
void TakeReward(int level, int stage, const CommonRewardData& reward) {
    // The task is searched again because `tasks` may have been rebuilt while the claim was
    // waiting.
    const auto task = std::ranges::find(tasks, level, &MonsterMergeData::rewardLevel);
    TDGAModel::UserDefineEvent(SelfEvent::MergeActivity_ProgressAppear,
                               Format("任务:{0}阶段：{1}", task - tasks.begin(), stage));
    // If the claim was for stage 1 and new data already says 2 claimed stages, the index stays at
    // 2.
    if (task != tasks.end() && task->receiveIndex == stage) ++task->receiveIndex;
    ComUtil::AddPlayerData({reward}, true, false);
    Model::Event_RefreshData(level);
    Model::ActivityCanReceive();
}

// The reward is worked out before sending, because `GetRewardCount` follows `receiveIndex`, which
// moves on after the claim.
void Claim(const MonsterMergeData& task) {
    const CommonRewardData reward(Model::mergeActivityRewardId, task.GetRewardCount());
    GameProto::Merge_reward_event event;
    event.set_level(static_cast<GameProto::MERGE_MONSTER_LEVEL>(task.rewardLevel));
    // The server counts stages from 1, so the first claim, with `receiveIndex` 0, sends 1.
    event.set_reward_level(static_cast<std::uint32_t>(task.receiveIndex + 1));
    if (TrophyBallMgr::IsMapObjectValid(reward.rewardID)) {
        // Holds one entry per piece: a reward of 3 objects becomes a list with the same id three
        // times.
        const std::vector<int> contents(static_cast<std::size_t>(reward.rewardCount), reward.rewardID);
        *event.mutable_add_floating() = TrophyBallMgr::GetMapObjectServerFloatingData(contents);
    }
    // Level, stage and reward are captured by value, since `task` refers into a list that may be
    // cleared before the answer comes.
    claiming.Send(CmdProto::FestivalGetMergeReward, event,
                  [level = task.rewardLevel, stage = task.receiveIndex, reward](const Answer<>& answer) {
                      if (answer) TakeReward(level, stage, reward);
                  });
}
}  // namespace

bool MonsterMergeData::ReceiveBothRewardOver() const {
    return receiveIndex >= std::ssize(taskData->needNum);
}
// The first test is needed because `GetProgressCount` falls back to the last goal once the stages
// are used up. Claims don't lower `completeCount`, so goals are totals: with goals {5, 10}, ten
// creatures allow two claims in a row.
bool MonsterMergeData::CanReceive() const {
    return !ReceiveBothRewardOver() && completeCount >= GetProgressCount();
}
int MonsterMergeData::GetProgressCount() const {
    return StageValue(taskData->needNum, receiveIndex);
}
int MonsterMergeData::GetRewardCount() const {
    return StageValue(taskData->rewardNum, receiveIndex);
}

void MonsterMergeActivityModel::RequestCallBack(const GameProto::Response_large_festival_event_data& response) {
    // Counts arrive unsigned, and 3,000,000,000 would not fit an `int`. The cap also leaves
    // `CompleteTask` room to add more than a billion.
    constexpr std::uint32_t kLargestCount = 1'000'000'000;
    claiming.Release();
    tasks.clear();
    MonthlyActivityModel::OpenTime(MonthlyActivityType::Task, response.data().open_data().end_time());
    const GameProto::Festival_merge_data& data = response.data().merge();
    mergeActivityEggId = static_cast<int>(data.rand_item().id());
    mergeActivityRewardId = static_cast<int>(data.reward_id());
    for (const GameProto::Single_merge_data& task : data.merge_data()) {
        if (!GameProto::MERGE_MONSTER_LEVEL_IsValid(task.level())) continue;
        // Table rows start at 1, so level 0 uses row 1.
        const auto row = TableDataMgr::GetSingleMergeEggActivityTaskData(task.level() + 1);
        if (!row) continue;
        tasks.push_back({task.level(), static_cast<int>(std::min(task.count(), kLargestCount)),
                         static_cast<int>(std::min(task.received_index(), kLargestCount)), row});
    }
    ActivityCanReceive();
}

void MonsterMergeActivityModel::BindEvent() {
    // The kind of object and the map are checked here because `CompleteTask` checks neither.
    MapMgr::Event_MapObjectOutPool.Add([](MapObject& object) {
        if (object.IsMonster() && MapMgr::IsHomeInPlay()) CompleteTask(object.Id(), 1);
    });
}

const std::vector<MonsterMergeData>& MonsterMergeActivityModel::monsterMergeDataList() {
    return tasks;
}

void MonsterMergeActivityModel::CompleteTask(int id, int count) {
    // This comes before the state check, as the festival may not be marked as running until its
    // data arrives. Kept creatures come back here later through `CountDeed`.
    if (MonthlyActivityModel::Keep(FestivalDeed::CreatureCame, id, count)) return;
    if (!MonthlyActivityModel::GetState(MonthlyActivityType::Task) || tasks.empty()) return;
    for (MonsterMergeData& task : tasks) {
        // There is no `break`, so one creature can advance several tasks. An id listed twice in
        // `target` still adds `count` just once.
        if (std::ranges::count(task.taskData->target, id) == 0) continue;
        task.completeCount += count;
        GameProto::Festival_merge_event report;
        report.set_level(static_cast<GameProto::MERGE_MONSTER_LEVEL>(task.rewardLevel));
        // Reports the increase, not the new total.
        report.set_add_count(static_cast<std::uint32_t>(count));
        NetMgr::CacheSend(CmdProto::ActFestivalMergeData, report, MapMode::Normol);
    }
    ActivityCanReceive();
}

void MonsterMergeActivityModel::ActivityCanReceive() {
    // Counts tasks, not stages: a task with two unclaimed goals reached adds 1.
    const auto claimable = static_cast<int>(std::ranges::count_if(tasks, &MonsterMergeData::CanReceive));
    if (const auto festival = MonthlyActivityModel::Find(MonthlyActivityType::Task)) festival->RedMount = claimable;
    Event_RefreshReceiveStatus(claimable);
}

bool MonsterMergeActivityModel::MergeActivityOutPut(int id) {
    constexpr int kRowsThatCount = 3;
    const auto merged = TableDataMgr::GetSingleMapObjectData(id);
    // The egg itself is excluded, so merging eggs can't yield another one.
    if (!merged || id == mergeActivityEggId) return false;
    const float draw = RandomFloat(0, 1);
    Debug::LogFormat("随机值：{0}", draw);
    for (int place = 0; const auto& row : TableDataMgr::GetAllMergeEggActivityTaskDatas()) {
        // `place` is 0, 1 and 2 for the rows that are looked at, and the fourth row ends the loop.
        if (place++ == kRowsThatCount) break;
        if (row->quality != merged->rarity) continue;
        // `eggRate` is in ten-thousandths: 250 gives 0.025, so a draw of 0.02 yields an egg and
        // 0.03 doesn't. The first row of the right quality settles the result, and a rate of 0
        // yields nothing even for a draw of 0.
        if (draw >= static_cast<float>(row->eggRate) / 10000) return false;
        TDGAModel::UserDefineEvent(SelfEvent::MergeActivity_EggAppear, Format("品质{0}", merged->rarity));
        return true;
    }
    return false;
}

int MonsterMergeActivityModel::ExtraResult(const MergeEventData& merge) {
    // Just ids that end in 1 pass, such as 50201; 50202 gives 0.
    if (!IsIn(GameState::MainSceneMode) || merge.id % 10 != 1) return 0;
    const auto kind = TableDataMgr::GetSingleMapObjectData(merge.id);
    if (!kind || kind->illustration != static_cast<int>(Handbook::Monster)) return 0;
    if (!MonthlyActivityModel::GetState(MonthlyActivityType::Task)) {
        // The draw is left to `GiveLateEggs`, in case the merge is kept and the festival turns out
        // to be running.
        MonthlyActivityModel::Keep(FestivalDeed::CreatureMerged, merge.id, 1);
        return 0;
    }
    // The egg's row is looked up before the draw, so that no egg is logged as won when it can't be
    // given.
    const auto egg = TableDataMgr::GetSingleMapObjectData(mergeActivityEggId);
    if (!egg || !MergeActivityOutPut(merge.id)) return 0;
    Debug::LogFormat("活动概率产出了蛋：{0}", egg->id);
    return egg->id;
}

void MonsterMergeActivityModel::GiveLateEggs(int id, int merges) {
    if (!MonthlyActivityModel::GetState(MonthlyActivityType::Task)) return;
    // Each merge has its own draw, so 3 merges can give 0 to 3 eggs. These go straight to the
    // player, because the merges are long finished.
    for (; merges > 0; --merges) {
        if (MergeActivityOutPut(id)) ComUtil::AddPlayerData({{mergeActivityEggId, 1}}, false, true);
    }
}

void MonsterMergeActivityModel::ReceiveMergeActivityReward(int level) {
    if (claiming.IsWaiting()) return;
    const auto task = std::ranges::find(tasks, level, &MonsterMergeData::rewardLevel);
    if (task != tasks.end() && task->CanReceive()) Claim(*task);
    // Listeners are also told when nothing was claimed. After a successful claim `TakeReward`
    // tells them again, with the new stage.
    Event_RefreshData(level);
    ActivityCanReceive();
}
