/*
 * Runs a week of daily tasks whose points unlock rewards for each day and one final reward. For
 * each request, the event is built anew as a message from the plan and the saved progress. The
 * handlers test a request against that message and then write to the saved data, so a change shows
 * up in the next message built, not in the one at hand. A task passes through progress, finishing
 * and points before a reward can be claimed. TakeUnclaimed does the same steps at once for what a
 * player has left behind.
 */
#include "server/features/activities/activities.h"
#include "server/features/activities/activities.pb.h"

namespace Server::Activities {
namespace {

using namespace GameProto;

constexpr const char* kName = "seven_days";
constexpr int kTitle = 93200119;

/// Returns the key of a task or a stage. A task's id is its key plus 1.
unsigned KeyOf(unsigned day, unsigned index) {
    // Day 2 and index 3 give key 203 and task id 204. A day can hold at most 100 tasks or stages
    // before its keys reach those of the next day.
    return day * 100 + index;
}

// Returns the saved data itself, so the handlers can write through it. Days count from 0 in its
// keys.
ServerSave::SevenDays& SavedOf(Call& call) {
    return SavedForRound<ServerSave::SevenDays>(call, kName);
}

// Serves both the stages and the final reward. The row needs at least one reward item, and further
// items would not reach the player.
void Describe(const Row& row, bool isReceived, Activity_task_daily_reward& reward) {
    reward.set_need_active_point(row.Number("need"));
    *reward.mutable_reward() = ToMessages(row.Goods("reward")).at(0);
    reward.set_received(isReceived);
}

void DescribeDay(const Row& row, unsigned day, const ServerSave::SevenDays& saved, Activity_task_daily_config& config) {
    for (const Row each : row.Children("tasks")) {
        // Take the id before adding the entry: the list's size is the new entry's index until
        // then.
        const unsigned id = KeyOf(day, config.list_size()) + 1;
        Activity_task_daily_item& task = *config.add_list();
        task.set_only_id(id);
        task.set_type(each.Number("type"));
        task.set_target(each.Number("target"));
        task.set_describe(each.Number("text"));
        task.set_active(each.Number("points"));
        task.set_need_num(each.Number("need"));
        task.set_progress(saved.progress().contains(id) ? saved.progress().at(id) : 0);
        task.set_finish(saved.finished().contains(id));
        // Points count once a task is marked as finished. Enough progress alone does not add them.
        if (task.finish()) config.set_daily_total_active_point(config.daily_total_active_point() + task.active());
    }
    for (const Row stage : row.Children("stages")) {
        // As with the tasks, the size is the index of the stage about to be added, so this must
        // precede the call below.
        const bool isReceived = saved.stages().contains(KeyOf(day, config.stage_reward_size()));
        Describe(stage, isReceived, *config.add_stage_reward());
    }
}

/// Returns the event with the progress that the player has made in the saved round.
Activity_task_config EventOf(Call& call, const ServerSave::SevenDays& saved) {
    Activity_task_config event;
    for (unsigned day = 0; const Row row : Plan(call, kName).Children("week")) {
        Activity_task_daily_config& config = *event.add_list();
        // The saved round serves as the start time of the first day, in seconds. The third day,
        // with index 2, begins two days later.
        config.set_start_time(saved.round() + day * kDay);
        // Day advances here, after the start time has used it, and DescribeDay still receives the
        // old value.
        DescribeDay(row, day++, saved, config);
        event.set_total_active_point(event.total_active_point() + config.daily_total_active_point());
    }
    Describe(Plan(call, kName).Child("final"), saved.has_final_reward(), *event.mutable_reward());
    return event;
}

/// Returns the event with the player's progress, or an empty one between two rounds.
Activity_task_config EventOf(Call& call) {
    // Between two rounds, the empty event makes the handlers below refuse by themselves: it has no
    // days, tasks or rewards to find.
    return PeriodOf(call.world, kName).isOpen ? EventOf(call, SavedOf(call)) : Activity_task_config();
}

/// Returns the tasks and stages of a day, or an empty config if the day has not begun.
Activity_task_daily_config DayOf(Call& call, unsigned day) {
    const Activity_task_config event = EventOf(call);
    // Check the range first, because list() must not be called with an index beyond the end.
    if (std::cmp_greater_equal(day, event.list_size())) return {};
    const Activity_task_daily_config& config = event.list(static_cast<int>(day));
    return std::cmp_less_equal(config.start_time(), call.Now()) ? config : Activity_task_daily_config();
}

// Looks for the id within the given day, so a task of a day that has not begun cannot be reached
// by naming an earlier day. Returns a copy, since the config ends with this function.
std::optional<Activity_task_daily_item> TaskOf(Call& call, unsigned day, unsigned id) {
    const Activity_task_daily_config config = DayOf(call, day);
    const auto task = std::ranges::find(config.list(), id, &Activity_task_daily_item::only_id);
    return task == config.list().end() ? std::nullopt : std::optional(*task);
}

Activity_task_background_config BackgroundOf(Call& call) {
    const Period period = PeriodOf(call.world, kName);
    const Row plan = Plan(call, kName);
    Activity_task_background_config config;
    config.set_status(period.isOpen);
    config.set_title_cn(plan.Child("title").Text("CN"));
    config.set_title_en(plan.Child("title").Text("EN"));
    config.set_desc_cn(plan.Child("text").Text("CN"));
    config.set_desc_en(plan.Child("text").Text("EN"));
    config.set_show_level(plan.Number("showLevel"));
    config.set_participate_level(plan.Number("level"));
    config.set_start_time(period.start);
    config.set_end_time(period.end);
    config.set_min_version(kAnyVersion);
    return config;
}

/// Lists the event as open even between two rounds. The client then asks for its data, and learns from the refusal that
/// the event is over.
void Announce(Call& call, Get_open_activity_response& reply) {
    // The assignment yields the entry inside the reply, so changing the status below affects what
    // is sent and not a temporary copy.
    Activity_task_background_config& config = *reply.add_list()->mutable_task() = BackgroundOf(call);
    config.set_status(true);
}

Get_activity_task_config_response Load(Call& call) {
    Get_activity_task_config_response reply;
    *reply.mutable_background() = BackgroundOf(call);
    *reply.mutable_task() = EventOf(call);
    // The background is sent even with this refusal, along with an empty task config.
    if (!reply.background().status()) reply.set_status(GAME_COMMON_STATUS_ACTIVITY_NOT_OPEN);
    return reply;
}

// Handlers return right after this, before they write anything, so a refused request leaves the
// saved data unchanged.
void Refuse(Call& call) {
    call.refusal = GAME_COMMON_STATUS_FAILED;
}

void AddProgress(Call& call, const Update_activity_progress_event& event) {
    // The event brings an increment, not a total. It is added without a cap, so progress can
    // exceed what the task needs.
    if (!TaskOf(call, event.index(), event.only_id())) return Refuse(call);
    (*SavedOf(call).mutable_progress())[event.only_id()] += event.progress();
}

void Finish(Call& call, const Finish_activity_task_event& event) {
    const auto task = TaskOf(call, event.index(), event.only_id());
    // Refuses a task that is unknown, already finished or short of its goal: with a need of 5, a
    // progress of 4 is not enough.
    if (!task || task->finish() || task->progress() < task->need_num()) return Refuse(call);
    (*SavedOf(call).mutable_finished())[event.only_id()] = true;
}

bool IsDue(const Activity_task_daily_reward& reward, unsigned points) {
    // Testing has_reward matters for the empty event between rounds: its reward needs 0 points,
    // and 0 points would satisfy that.
    return reward.has_reward() && !reward.received() && points >= reward.need_active_point();
}

// Grants the reward but does not record it. The caller must mark it as claimed when this returns
// true, or it could be claimed again.
bool GrantIfDue(Call& call, const Activity_task_daily_reward& reward, unsigned points) {
    if (!IsDue(reward, points)) return false;
    Grant(call, reward.reward().id(), reward.reward().count());
    return true;
}

void ClaimStage(Call& call, const Get_activity_daily_reward& event) {
    const Activity_task_daily_config day = DayOf(call, event.index());
    // A day that has not begun has no stages, so this refuses any index for it as well.
    if (std::cmp_greater_equal(event.stage_index(), day.stage_reward_size())) return Refuse(call);
    const auto& stage = day.stage_reward(static_cast<int>(event.stage_index()));
    // A stage depends on the points of its own day, whereas the final reward counts the points of
    // the whole week.
    if (!GrantIfDue(call, stage, day.daily_total_active_point())) return Refuse(call);
    (*SavedOf(call).mutable_stages())[KeyOf(event.index(), event.stage_index())] = true;
}

void ClaimFinal(Call& call) {
    const Activity_task_config event = EventOf(call);
    if (!GrantIfDue(call, event.reward(), event.total_active_point())) return Refuse(call);
    SavedOf(call).set_has_final_reward(true);
}

/// Returns the rewards that the player has earned but not claimed, and marks them as claimed. Also counts the points of
/// completed tasks that the player has not tapped.
Items TakeUnclaimed(Call& call, ServerSave::SevenDays& saved) {
    // Uses the given saved data and the overload that does not ask whether the event is open, so a
    // round that is over can still be settled.
    Activity_task_config event = EventOf(call, saved);
    for (const Activity_task_daily_config& day : event.list()) {
        for (const Activity_task_daily_item& task : day.list()) {
            if (task.progress() >= task.need_num()) (*saved.mutable_finished())[task.only_id()] = true;
        }
    }
    Items rewards;
    const auto take = [&rewards](const Activity_task_daily_reward& reward, unsigned points) {
        // Reports whether the reward was taken, because marking differs between the final reward
        // and the stages.
        if (!IsDue(reward, points)) return false;
        rewards.push_back({reward.reward().id(), reward.reward().count()});
        return true;
    };
    // Build the event again: the first one added up its points before the tasks above were marked
    // as finished, and rewards could be missed.
    event = EventOf(call, saved);
    if (take(event.reward(), event.total_active_point())) saved.set_has_final_reward(true);
    for (unsigned day = 0; const Activity_task_daily_config& config : event.list()) {
        for (unsigned stage = 0; const Activity_task_daily_reward& reward : config.stage_reward()) {
            // The key must match the one that DescribeDay looks up: the third stage of the second
            // day is 102. Both counters therefore advance for rewards that are not taken, too.
            if (take(reward, config.daily_total_active_point())) (*saved.mutable_stages())[KeyOf(day, stage)] = true;
            ++stage;
        }
        ++day;
    }
    return rewards;
}

}  // namespace

void RegisterSevenDays(Registry& on) {
    on.CatchUp([](Call& call) { MailUnclaimed<ServerSave::SevenDays>(call, kName, kTitle, TakeUnclaimed); });
    // Announce adds its entry to the reply of this command, while the commands below are answered
    // here.
    on.After(CmdProto::GetOpenActivity, Announce);
    on.Command(CmdProto::FestivalGetTaskActivityEventData, Load);
    on.Command(CmdProto::FestivalUpdateTaskActivityProgress, AddProgress);
    on.Command(CmdProto::FestivalFinishActivityTask, Finish);
    on.Command(CmdProto::FestivalGetTaskActivityDailyReward, ClaimStage);
    on.Command(CmdProto::FestivalGetTaskActivityReward, ClaimFinal);
}

}  // namespace Server::Activities
