#include "config/rows/const_values.h"
#include "server/features/league/league.h"
#include "server/features/lotteries/lotteries.h"
#include "server/world/leagues.pb.h"

// The league's task activity: one round each day, with a short pause before midnight.

namespace Server::League {
namespace {

using namespace GameProto;
using TaskReply = Alliance_task_response;

constexpr int kOffers = 8;
// values of the column `targetType` in LeagueTaskDataTable
constexpr int kLuckyDraw = 22, kBossCumulativeDamage = 29, kBossSingleDamage = 30, kBossAttackCount = 31;
constexpr std::int64_t kPause = 600;

std::uint64_t TotalScore(const SharedLeague& league) {
    return league.data().task_data().total_score();
}

/// True if the player can still do the task today, without diamonds for another attack.
bool CanDo(Call& call, SharedLeague& league, const Row& task) {
    const int kind = task.Number("targetType");
    if (kind == kLuckyDraw) return Lotteries::SpinsLeft(call) >= task.Number("count");
    const bool isAboutBoss = kind == kBossCumulativeDamage || kind == kBossSingleDamage || kind == kBossAttackCount;
    return !isAboutBoss || HasFreeAttack(call, league);
}

Row DrawTask(World& world, const std::vector<Row>& rows) {
    std::vector<int> weights;
    for (const Row& row : rows) weights.push_back(row.Number("weight"));
    return rows.at(world.Draw(weights));
}

/// Returns today's round, after adding tasks until there are `kOffers`. If a player asks, leaves out the tasks that
/// this player can't do any more.
Alliance_task_data& RoundOf(World& world, SharedLeague& league, Call* asking = nullptr) {
    Alliance_task_data& round = *league.mutable_data()->mutable_task_data();
    round.set_event_day_end_time(StartOfDay(world.Now()) + kDay - kPause);
    std::vector<Row> rows = world.tables.Rows("LeagueTaskDataTable");
    if (asking) {
        std::erase_if(rows, [&](const Row& task) { return !CanDo(*asking, league, task); });
        EraseIf(*round.mutable_task_list(),
                [&rows](unsigned id) { return std::ranges::count(rows, id, &Row::Id) == 0; });
    }
    // Do not offer recently taken tasks again soon, because players could prepare for them and complete them at once.
    const auto spareKinds = std::ssize(rows) - 3 * kOffers / 2;
    auto& taken = *league.mutable_taken_tasks();
    if (taken.size() > std::max<std::ptrdiff_t>(spareKinds, 0))
        taken.erase(taken.begin(), taken.end() - std::max<std::ptrdiff_t>(spareKinds, 0));
    while (round.task_list_size() < kOffers) {
        const unsigned id = DrawTask(world, rows).Id();
        const bool isKnown = std::ranges::count(round.task_list(), id) + std::ranges::count(taken, id) > 0;
        if (spareKinds < 0 || !isKnown) round.add_task_list(id);
    }
    return round;
}

Member_task_data& RecordOf(Alliance_task_data& round, unsigned userId) {
    Member_task_data* record =
        FindIf(*round.mutable_member_data(), [userId](const auto& each) { return each.user_id() == userId; });
    if (!record) record = round.add_member_data();
    record->set_user_id(userId);
    return *record;
}

void EndTask(Member_task_data& record) {
    record.clear_task_id();
    record.clear_process();
    record.clear_end_time();
}

void Score(Alliance_task_data& round, Member_task_data& record, const Row& task) {
    record.set_finish_count(record.finish_count() + 1);
    record.set_total_score(record.total_score() + task.Number("obtainPoint"));
    round.set_total_score(round.total_score() + task.Number("obtainPoint"));
}

/// Returns the chests that the league's score has unlocked and the member has not opened.
std::vector<Row> UnopenedChests(World& world, const Alliance_task_data& round, const Member_task_data& record) {
    std::vector<Row> chests = world.tables.Rows("LeagueGroupRewardDataTable");
    std::erase_if(chests, [&](const Row& chest) {
        return chest.Id() <= record.group_stage() || std::cmp_less(round.total_score(), chest.Number("achievePoint"));
    });
    return chests;
}

/// A player's request about the current round of the league's tasks.
struct Turn {
    Call& call;
    const Alliance_task_event& event;
    SharedLeague& league;
    Alliance_task_data& round;
    Member_task_data& record;
    Row task = call.tables.Find("LeagueTaskDataTable", event.task_id());

    Game_common_status Accept() const {
        if (call.Now() >= round.event_day_end_time()) return GAME_COMMON_STATUS_TASK_EVENT_DAY_END;
        if (call.Now() < record.punish_end_time()) return GAME_COMMON_STATUS_PUNISH_TIME_NOT_END;
        const bool isOver = record.end_time() != 0 && call.Now() >= record.end_time();
        if (record.task_id() != 0 && !isOver) return GAME_COMMON_STATUS_CUR_TASK_NOT_FINISH;
        const auto offer = std::ranges::find(*round.mutable_task_list(), event.task_id());
        if (offer == round.mutable_task_list()->end()) return GAME_COMMON_STATUS_TASK_ALREADY_ACCEPT;
        round.mutable_task_list()->erase(offer);
        league.add_taken_tasks(event.task_id());
        record.set_task_id(event.task_id());
        record.set_process(event.add_process());
        record.set_end_time(call.Now() + task.Number("limitTime"));
        return GAME_COMMON_STATUS_SUCCESS;
    }

    /// Adds progress to the task. If the task is about the damage of a single attack, replaces the progress instead. A
    /// completed task no longer expires.
    void Progress() const {
        const std::int64_t before = task.Number("targetType") == kBossSingleDamage ? 0 : record.process();
        const std::int64_t count = before + static_cast<std::int32_t>(event.add_process());
        record.set_process(static_cast<std::uint32_t>(std::clamp<std::int64_t>(count, 0, task.Number("count"))));
        if (count >= task.Number("count")) record.clear_end_time();
    }

    void KeepBall() const {
        if (event.has_add_floating()) *call.player.Camp().add_floating() = event.add_floating();
    }

    Game_common_status Finish() const {
        if (std::cmp_less(record.process(), task.Number("count"))) return GAME_COMMON_STATUS_TASK_PROCESS_NOT_ENOUGH;
        Score(round, record, task);
        EndTask(record);
        const Row stage = call.tables.Find("LeagueIndividualRewardDataTable", record.individual_stage() + 1);
        if (stage && std::cmp_greater_equal(record.total_score(), stage.Number("achievePoint"))) {
            record.set_individual_stage(stage.Id());
            GrantWithoutBall(call, stage.Goods("ItemList"));
            KeepBall();
        }
        return GAME_COMMON_STATUS_SUCCESS;
    }

    /// Opens the chests that the league's score has unlocked. The request does not say which chests to open, only how
    /// many coins they contain, so open them in order until the coins match. If all unlocked chests together contain
    /// fewer coins, the request was sent before midnight, when the score was reset, and is refused.
    Game_common_status OpenChests() const {
        std::int64_t unexplained = event.add_alliance_money();
        std::vector<Row> opened;
        for (const Row& stage : UnopenedChests(call.world, round, record)) {
            for (const Item& item : stage.Goods("ItemList")) unexplained -= IsCurrency(item.id) ? item.count : 0;
            if (unexplained < 0) break;
            opened.push_back(stage);
        }
        if (unexplained > 0) return GAME_COMMON_STATUS_TASK_EVENT_DAY_END;
        for (const Row& stage : opened) {
            record.set_group_stage(stage.Id());
            GrantWithoutBall(call, stage.Goods("ItemList"));
        }
        KeepBall();
        return GAME_COMMON_STATUS_SUCCESS;
    }

    Game_common_status Take() const {
        if (event.type() == ACT_TASK_TYPE_ACCEPT_NEW) return Accept();
        if (event.type() == ACT_TASK_TYPE_RECEIVE_ALLIANCE_STAGE_REWARDS) return OpenChests();
        if (!task || record.task_id() != event.task_id()) return GAME_COMMON_STATUS_NOT_HAVE_THIS_TASK;
        if (event.type() == ACT_TASK_TYPE_FINISH) return Finish();
        if (event.type() == ACT_TASK_TYPE_UPDATE_PROCESS) {
            Progress();
        } else if (event.type() == ACT_TASK_TYPE_GIVE_UP) {
            record.set_give_up_count(record.give_up_count() + 1);
            record.set_punish_end_time(call.Now() + call.tables.Constant(ConstValues::GiveUpAllianceTaskPunishTime));
            EndTask(record);
        } else {
            record.set_failed_count(record.failed_count() + 1);
            EndTask(record);
        }
        return GAME_COMMON_STATUS_SUCCESS;
    }
};

/// Returns the stages that the member's own score has reached and that have not been paid.
std::vector<Row> UnpaidStages(World& world, const Member_task_data& record) {
    std::vector<Row> stages = world.tables.Rows("LeagueIndividualRewardDataTable");
    std::erase_if(stages, [&](const Row& stage) {
        return stage.Id() <= record.individual_stage() ||
               std::cmp_less(record.total_score(), stage.Number("achievePoint"));
    });
    return stages;
}

/// Mails a member the contents of the unopened chests and the rewards of the member's own unpaid stages. Skips bots.
void MailUnclaimedStages(World& world, const Alliance_task_data& round, const Member_task_data& record) {
    Player* player = world.Find(record.user_id());
    if (!player || player->IsBot()) return;
    Items rewards;
    for (const auto& stages : {UnopenedChests(world, round, record), UnpaidStages(world, record)}) {
        for (const Row& stage : stages) std::ranges::copy(stage.Goods("ItemList"), std::back_inserter(rewards));
    }
    Call call{world, *player};
    constexpr int kAllianceTasks = 33000024;
    SendUnclaimedRewards(call, rewards, kAllianceTasks);
}

/// Counts the completed tasks that their members have not handed in. Members who have left the league lose theirs.
void HandInTasks(World& world, SharedLeague& league) {
    Alliance_task_data& round = *league.mutable_data()->mutable_task_data();
    for (Member_task_data& record : *round.mutable_member_data()) {
        const Row task = world.tables.Find("LeagueTaskDataTable", record.task_id());
        const bool isDone = task && std::cmp_greater_equal(record.process(), task.Number("count"));
        if (isDone && MemberOf(league, record.user_id())) Score(round, record, task);
    }
}

/// True if the player has points in another league's current round, and none in this league's. Such players wait for
/// the next day, or they could win the prizes of several leagues.
bool HasScoredElsewhere(Call& call, const SharedLeague& league) {
    const auto hasScored = [&](const SharedLeague& each) {
        return std::ranges::any_of(each.data().task_data().member_data(), [&](const Member_task_data& record) {
            return record.user_id() == call.player.Id() && record.total_score() > 0;
        });
    };
    return !hasScored(league) &&
           std::ranges::any_of(Leagues(call.world), [&](const SharedLeague* each) { return hasScored(*each); });
}

TaskReply ActOnTask(Call& call, const Alliance_task_event& event) {
    SharedLeague* league = Own(call);
    const bool isRanking = event.type() == ACT_TASK_TYPE_INDIVIDUAL_RANK;
    if (!league) return isRanking ? TaskReply() : Refusal(GAME_COMMON_STATUS_NOT_IN_ALLIANCE);

    const std::int64_t midnight = StartOfDay(call.Now()), joined = MemberOf(*league, call.player.Id())->join_time();
    const std::int64_t begin = HasScoredElsewhere(call, *league) ? midnight + kDay : std::max(midnight, joined + 1);
    const bool takesPart = call.Now() >= begin;
    TaskReply reply;
    reply.set_begin_time(takesPart ? begin : std::min(midnight, joined));
    reply.set_end_time(takesPart || isRanking ? midnight + kDay : begin);
    if (!isRanking && event.type() != ACT_TASK_TYPE_GET_DATA) {
        if (!takesPart) return Refusal(GAME_COMMON_STATUS_MEMBER_CAN_NOT_JOIN_EVENT);
        Alliance_task_data& round = RoundOf(call.world, *league, &call);
        reply.set_status(Turn{call, event, *league, round, RecordOf(round, call.player.Id())}.Take());
    }
    *reply.mutable_data() = RoundOf(call.world, *league, &call);
    return reply;
}

Alliance_rank_response RankByScore(Call& call) {
    CatchUpAll(call.world);
    return Ranking(call.world, TotalScore);
}

void ArrangeTasks(Call& call, Words& words) {
    SharedLeague* league = Own(call);
    if (!league) throw std::runtime_error("the player is in no league");
    Alliance_task_data& round = RoundOf(call.world, *league);
    const std::string what = words.Word();
    if (what == "offer") return round.set_task_list(0, static_cast<std::uint32_t>(words.Number()));
    if (what != "total") throw std::runtime_error("unknown: " + what);
    round.set_total_score(words.Number());
}

}  // namespace

void LetBotsDoTasks(World& world, SharedLeague& league, std::int64_t day, std::int64_t now) {
    // The last chest needs 1000 points, so it opens if a person does a few tasks.
    constexpr int kPointsOfBots = 900;
    constexpr std::int64_t kActiveHours = 18;
    Alliance_task_data& round = RoundOf(world, league);
    const double wanted = kPointsOfBots * DoneByBots(league, day, kActiveHours * kHour, now);
    double scored = 0;
    for (const Member_task_data& record : round.member_data())
        scored += IsBot(record.user_id()) ? static_cast<double>(record.total_score()) : 0;
    const std::vector<Row> tasks = world.tables.Rows("LeagueTaskDataTable");
    while (scored < wanted) {
        const Row task = DrawTask(world, tasks);
        Score(round, RecordOf(round, ActiveBot(world, league)), task);
        scored += std::max(task.Number("obtainPoint"), 1);
    }
}

void EndTaskDay(World& world) {
    for (SharedLeague* league : Leagues(world)) HandInTasks(world, *league);
    const Alliance_rank_response ranking = Ranking(world, TotalScore);
    int place = 0;
    for (const Alliance_rank_item& item : ranking.data()) {
        const Items prize = PrizeOf(world.tables.Rows("LeagueLeaderboardRewardDataTable"), ++place).Goods("ItemList");
        const Alliance_task_data& round = FindLeague(world, item.alliance_id())->data().task_data();
        for (const Member_task_data& record : round.member_data()) {
            if (record.total_score() == 0) continue;
            MailPrize(world, record.user_id(), "联盟任务排行奖励", "Alliance task ranking reward", place, prize);
            MailUnclaimedStages(world, round, record);
        }
    }
    for (SharedLeague* league : Leagues(world)) league->mutable_data()->clear_task_data();
}

void RegisterTasks(Registry& on) {
    on.Command(CmdProto::AllianceCmdActTask, ActOnTask);
    on.Command(CmdProto::RankSerCmdAllianceTaskRank, RankByScore);
    on.Control("league-tasks offer|total N", "puts this task first on the league's board, or sets the league's points",
               ArrangeTasks);
}

}  // namespace Server::League
