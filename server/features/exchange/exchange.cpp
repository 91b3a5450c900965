/*
 * Keeps a player's progress in the exchange festival: the tasks, the score they bring and the
 * stage rewards paid for that score. Two hooks add the reward lists and the saved progress to
 * festival replies, while BookTask applies what the client reports, first to the board and then to
 * the task list. The claimed stages are tracked by a single number, received_index, which is both
 * the count of paid stages and the index of the next one. Claim and TakeUnclaimed both advance it,
 * so a stage paid by one is not paid again by the other.
 */
#include "server/feature.h"
#include "server/features/exchange/exchange.pb.h"
#include "server/features/festival/schedule.h"

// The exchange festival. The client creates the tasks itself and reports them.

namespace Server {
namespace {

using namespace GameProto;

constexpr int kName = 31700001;  // text id
constexpr FESTIVAL_TYPE kKind = FESTIVAL_EXCHANGE;
constexpr unsigned kNoticeBoard = 70027;

// In "byStage", an item's position is its stage number counted from 0. Reordering that list would
// change what a player with some claimed stages gets next.
Items Rewards(Call& call, std::string_view list) {
    return call.tables.File("activities/exchange_festival.json").Goods(list);
}

Festival_exchange_data& Progress(Call& call) {
    return *SavedForFestival<ServerSave::ExchangeFestival>(call).mutable_progress();
}

void AddRewards(Call& call, Get_festival_open_data_response& reply) {
    // Only the kind of festival is compared here, whereas AddProgress asks IsFestivalOn. The lists
    // come from the tables, so no saved progress is touched.
    if (FestivalOf(call.world).kind != kKind) return;
    Festival_exchange_data& exchange = *reply.mutable_data()->mutable_exchange();
    *exchange.mutable_task_reward_config()->mutable_list() = ToMessages(Rewards(call, "byTaskLevel"));
    *exchange.mutable_score_reward_config()->mutable_list() = ToMessages(Rewards(call, "byStage"));
}

/// Deletes open tasks that have lost their notice board: the client removes all boards if the computer's date is ahead
/// for a while. Once the date is right, these tasks would leave no room for new ones.
void DeleteTasksWithoutBoard(Call& call) {
    std::set<unsigned> withBoard;
    const auto note = [&](const Map_object_data& object) {
        if (object.id() == kNoticeBoard) withBoard.insert(object.task_id());
    };
    for (const Grid_data& cell : call.player.Camp().grid()) note(cell.entity());
    // A board can also lie inside a floating ball. Without this pass its task would count as lost
    // and be deleted.
    for (const Map_object_data& ball : call.player.Camp().floating())
        std::ranges::for_each(ball.include_objects(), note);
    for (Festival_task_data& task : *Progress(call).mutable_task_list()) {
        const bool isOpen = task.status() == FESTIVAL_TASK_STATUS_DEFAULT;
        // The task stays in the list with a new status, so the copy that AddProgress sends still
        // contains it. Completed tasks keep their status even though their board is gone.
        if (isOpen && !withBoard.contains(task.only_id())) task.set_status(FESTIVAL_TASK_STATUS_DELETE);
    }
}

void AddProgress(Call& call, Response_large_festival_event_data& reply) {
    if (!IsFestivalOn(call, kKind)) return;
    // This must run before the copy below, or the reply would still show the lost tasks as open.
    DeleteTasksWithoutBoard(call);
    *reply.mutable_data()->mutable_exchange() = Progress(call);
}

void BookTask(Call& call, const Festival_exchange_event& event) {
    // Change the board even if the festival has ended, because the client has already done so.
    const Board board(call.player.Camp());
    // Clearing comes first because the added object may belong in a cell that this same event
    // empties. Clearing afterwards would remove it again.
    for (const Coord& cell : event.remove_list()) board.Clear(cell);
    if (event.has_add_object()) board.Put(event.add_object());
    // An event without a ball reads as an empty message, and the size check keeps that from adding
    // an empty ball.
    if (event.add_floating().include_objects_size() > 0) *board.floating.Add() = event.add_floating();
    if (event.diamond() > 0) Pay(call, kDiamond, event.diamond());
    if (!IsFestivalOn(call, kKind)) return;

    Festival_exchange_data& progress = Progress(call);
    if (event.type() == FESTIVAL_EXCHANGE_CREATE_TASK) {
        *progress.add_task_list() = event.task();
        // A new task ends the work here, so an add_score sent along with it is not counted.
        return;
    }
    auto* task = FindIf(*progress.mutable_task_list(),
                        [&](const Festival_task_data& each) { return each.only_id() == event.task().only_id(); });
    // An unknown task id changes neither a status nor the score.
    if (!task) return;
    // Creation was handled above, so any type other than deletion counts as completion. The score
    // is added in both cases.
    const bool isDeleted = event.type() == FESTIVAL_EXCHANGE_DELETE_TASK;
    task->set_status(isDeleted ? FESTIVAL_TASK_STATUS_DELETE : FESTIVAL_TASK_STATUS_COMPLETE);
    progress.set_score(progress.score() + event.add_score());
}

// `stage` counts from 0, like the positions in "byStage". A caller that holds a count of stages
// has to subtract 1 first.
bool IsReached(Call& call, const Festival_exchange_data& progress, unsigned stage) {
    const Row row = call.tables.Find("ExchangeActivityRewardDataTable", stage);
    return std::cmp_greater_equal(progress.score(), row.Number("needScore"));
}

// `stages` is the number of stages claimed after this call, not an index. With received_index 2
// and `stages` 4, the rewards at positions 2 and 3 are granted and received_index becomes 4.
Large_festival_event_status Claim(Call& call, unsigned stages) {
    if (!IsFestivalOn(call, kKind)) return LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN;
    Festival_exchange_data& progress = Progress(call);
    const Items rewards = Rewards(call, "byStage");
    // These bounds also keep the iterator range below valid: it has at least one element and ends
    // within the list. A request for 0 stages fails here too.
    if (stages <= progress.received_index() || stages > rewards.size()) return LARGE_FESTIVAL_EVENT_STATUS_REWARD_ERROR;
    // Only the last requested stage is compared with the score, which relies on needScore not
    // falling from one stage to the next.
    if (!IsReached(call, progress, stages - 1)) return LARGE_FESTIVAL_EVENT_STATUS_SCORE_ERROR;
    Grant(call, Items(rewards.begin() + progress.received_index(), rewards.begin() + stages));
    progress.set_received_index(stages);
    return LARGE_FESTIVAL_EVENT_STATUS_SUCCESS;
}

Large_festival_event_common_response ClaimStages(Call& call, const Exchange_score_reward_event& event) {
    Large_festival_event_common_response reply;
    reply.set_status(Claim(call, event.score_level()));
    return reply;
}

/// Returns the unclaimed rewards of the stages that the player has reached, and marks them as claimed.
Items TakeUnclaimed(Call& call, ServerSave::ExchangeFestival& saved) {
    Festival_exchange_data& progress = *saved.mutable_progress();
    const Items stages = Rewards(call, "byStage");
    Items rewards;
    // The size is tested first, so no row is looked up past the last stage. With received_index 1
    // and a score that reaches stages 0 to 2 of 5, the loop returns the rewards 1 and 2 and leaves
    // the index at 3.
    while (progress.received_index() < stages.size() && IsReached(call, progress, progress.received_index())) {
        rewards.push_back(stages[progress.received_index()]);
        progress.set_received_index(progress.received_index() + 1);
    }
    return rewards;
}

// Replaces the score and leaves received_index alone, so a lower score doesn't reopen stages that
// are already claimed.
void SetScore(Call& call, Words& words) {
    Progress(call).set_score(static_cast<unsigned>(words.Number()));
}

void Register(Registry& on) {
    on.CatchUp([](Call& call) { MailUnclaimedOfFestival<ServerSave::ExchangeFestival>(call, kName, TakeUnclaimed); });
    // Other festivals hook into the reply to FestivalGetEventData as well, so these hooks have to
    // leave it untouched when their own festival isn't the current one.
    on.After(CmdProto::FestivalGetOpenData, AddRewards);
    on.After(CmdProto::FestivalGetEventData, AddProgress);
    on.Command(CmdProto::ActFestivalExchangeData, BookTask);
    on.Command(CmdProto::FestivalGetExchangeReward, ClaimStages);
    on.Control("exchange-score SCORE", "set the score of the running exchange festival", SetScore);
}
const Feature feature("exchange", Register);

}  // namespace
}  // namespace Server
