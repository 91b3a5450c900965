/*
 * Runs the simulated player's day and keeps its statistics. Each round of `PlayUntil` clears the
 * screen, makes the first possible move from a table ordered by priority, pauses, and then notes
 * new levels and experience. The experience comes from messages recorded since the previous round,
 * which are forgotten once counted. Time away is summed separately, so that playing time can be
 * told from time since the start. The two print methods report what the rounds have gathered.
 */
#include "pace/gardener.h"

#include <iomanip>
#include <iostream>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "game/game.h"
#include "map/board/map_mgr.h"
#include "pace/garden.h"
#include "pace/moves.h"
#include "protocol/messages.h"

using namespace std::chrono;
using garden::Player;

namespace {

constexpr double kSecondsToThink = 2;

// The name is the key for both the pause and the tally. Two entries with the same function, such
// as "harvest" and "harvest more", therefore wait and count separately.
struct Move {
    const char* name;
    bool (*make)();
    seconds pause = 0s;  ///< shortest time before the move is repeated
};

/// The gardener makes the first of these moves that is possible.
constexpr Move kMoves[] = {
    {"area", moves::OpenArea},
    {"tasks", moves::TakeNewTasks},
    {"creatures", moves::MergeCreatures, 30s},
    {"build", moves::Build, 20s},
    {"harvest", moves::Harvest, 8s},
    {"use", moves::UseUpRipe},
    {"ball", moves::OpenBall},
    {"chest", moves::OpenChest},
    {"gem chest", moves::BuyChest},
    {"house", moves::BuyHouse, 2min},
    {"eggs", moves::BuyEggs, 1min},
    {"sacred tree", moves::BuySacredTree, 5min},
    {"chapter", moves::PlayChapter, 10min},
    {"merge", moves::Merge},
    {"gather", moves::Gather},
    {"room", moves::MakeRoom},
    {"tree", moves::ShakeTree},
    {"harvest more", moves::Harvest},
    {"use small", moves::UseUpAnything, 10s},
    {"spare chapter", moves::PlayChapter, 2min},
    {"uncover tree", moves::UncoverTree, 10s},
};

/// Makes the move. Returns false if it was impossible, or if a window opened by itself and got in the way.
bool Try(const Move& move) {
    try {
        return move.make();
    } catch (const std::runtime_error& error) {
        // An error counts as an interruption only on the main scene with something covering it.
        // Any other error is passed on, so that real failures still end the run.
        if (!IsIn(GameState::MainSceneMode) || !moves::IsScreenCovered()) throw;
        std::cout << "interrupted: " << error.what() << std::endl;
        return false;
    }
}

milliseconds Clock() {
    return milliseconds(WallClock::Utc());
}

// `SourceOf` files experience under these names and `ExperienceFromGardening` looks for them, so
// both must use the same constants.
constexpr const char *kMerging = "merging", *kDew = "dew";

/// True if the last move has merged crystals.
bool HasMergedCrystals() {
    const auto merges = Game::Sent<GameProto::Update_object_event>(CmdProto::GameSerMergeObject);
    return std::ranges::any_of(merges, [](const auto& merge) {
        // The objects of a merge are equal, so the first one removed tells the kind of them all.
        const auto row = TableDataMgr::GetSingleMapObjectData(static_cast<int>(merge.remove_coord(0).id()));
        return row && row->objectType == garden::kCrystals;
    });
}

std::string SourceOf(GameProto::AFFECT_MATERIAL_TYPE reason) {
    switch (reason) {
        case GameProto::ECMT_SYNTHESIS_THINGS:
            return HasMergedCrystals() ? "merging crystals" : kMerging;
        case GameProto::ECMT_PURIFY_THE_DEAD_GROUND:
            return "curing land";
        case GameProto::ECMT_CLICK_THE_BALL_OF_LIFE:
            return "light to spare";
        case GameProto::ECMT_CLICK_INTEGRAL_PROPS:
            return kDew;
        default:
            return "others";
    }
}

std::string TextOf(const Gardener::Moment& moment) {
    const auto played = duration_cast<minutes>(moment.played).count();
    // Days count from 1 and follow real time, hours count playing time only: 30 hours after the
    // start with 95 minutes played gives "day 02, 1:35 h".
    return Format("day {0:D2}, {1}:{2:D2} h", moment.sinceStart / 24h + 1, played / 60, played % 60);
}

}  // namespace

// `start` is declared before `lastMove` in the class, so it is already set when it is copied.
Gardener::Gardener() : start(Clock()), lastMove(start) {}

Gardener::Moment Gardener::Now() const {
    // After 26 hours with 24 of them away, `played` is 2 hours.
    return {duration_cast<seconds>(Clock() - start), duration_cast<seconds>(Clock() - start - away)};
}

void Gardener::FollowFirstLessons() {
    moves::FollowFirstLessons();
    // Restarts the measurement, so the lessons do not count as a long wait.
    lastMove = Clock();
}

void Gardener::PlayUntil(seconds total) {
    // The time is tested between rounds only, so a long move such as a chapter can run past the
    // total.
    while (Now().played < total) {
        moves::CloseWindows();
        // Measured before the move, while `lastMove` is set after it; this keeps the move's own
        // duration out of the wait.
        longestWait = std::max(longestWait, duration_cast<seconds>(Clock() - lastMove));
        if (MakeMove()) lastMove = Clock();
        Game::Wait(kSecondsToThink, Game::kIdleFrameSeconds);
        NoteLevel();
        // Has to run in each round, even without a move, because it also clears the recorded
        // messages.
        NoteExperience();
    }
    moves::CloseWindows();
}

bool Gardener::MakeMove() {
    // Any value of the variable turns tracing on, even "0", since only its presence is tested. It
    // is read once per run.
    static const bool isTraced = std::getenv("PACE_TRACE");
    for (const Move& move : kMoves) {
        // A move not made before has no entry, which reads as time zero, so it is due at once.
        // `Try` comes last because it acts. If a failed move leaves a window open, the rest of the
        // table is skipped until the next round closes it.
        if (Clock() < notBefore[move.name] || Game::Top() != "MainUI" || !Try(move)) continue;
        // The pause runs from the end of the move, not from its beginning.
        notBefore[move.name] = Clock() + move.pause;
        ++tally[move.name];
        if (isTraced) std::cout << Now().played.count() << " s: " << move.name << std::endl;
        return true;
    }
    ++tally["nothing"];
    return false;
}

void Gardener::StayAway(seconds time) {
    Game::Restart(time);
    // Only the absence itself is added; the seconds spent on restarting and closing windows count
    // as played.
    away += time;
    Game::Wait(3, Game::kIdleFrameSeconds);
    moves::CloseWindows();
    if (moves::TakeDailyChest()) ++tally["daily chest"];
    // Keeps the absence out of `longestWait`.
    lastMove = Clock();
}

void Gardener::NoteLevel() {
    // `emplace` leaves existing entries alone, so each level keeps the moment it was first seen. A
    // jump from 3 to 5 gives levels 4 and 5 the same moment.
    for (int level = Player().Level(); level > 1; --level) levels.emplace(level, Now());
}

void Gardener::NoteExperience() {
    for (const auto& report : Game::Sent<GameProto::Update_material_event>(CmdProto::UpdateMaterial)) {
        for (const auto& change : report.list()) {
            if (change.data_type() == GameProto::MATERIAL_EXP)
                experience[SourceOf(change.act_type())] += static_cast<int>(change.count());
        }
    }
    // Without this, the next round would count the same experience again. It must follow the loop,
    // because `SourceOf` looks through the recorded merges too.
    Game::ForgetSent();
}

int Gardener::ExperienceFromGardening() const {
    int all = 0, gardening = 0;
    for (const auto& [source, points] : experience) {
        all += points;
        if (source == kMerging || source == kDew) gardening += points;
    }
    // Rounds down to a whole percentage: 2 of 3 points give 66. Without any experience the result
    // is 0, which avoids a division by zero.
    return all > 0 ? 100 * gardening / all : 0;
}

void Gardener::PrintState() {
    // Heading and values are printed from this one list, so a new column needs a single entry
    // here.
    const std::pair<const char*, std::int64_t> columns[] = {
        {"level", Player().Level()},           {"exp", Player().CurrentExp()},
        {"power", MapMgr::biologicalPower},    {"spirits", std::ssize(garden::Creatures())},
        {"team", garden::TeamPower()},         {"sealed", garden::SealedAreas()},
        {"cured", garden::CuredCells()},       {"dead", garden::DeadCells()},
        {"free", garden::FreeCells()},         {"gold", Player().CurrentGold()},
        {"stone", Player().CurrentStone()},    {"gems", Player().CurrentGem()},
        {"stars", Player().TaskStar()},        {"wait", longestWait.count()},
        {"merged%", ExperienceFromGardening()}};
    // `exchange` returns the old flag while setting it, so the heading is printed once per
    // gardener.
    if (!std::exchange(hasHeading, true)) {
        std::cout << "        played";
        for (const auto& [name, value] : columns) std::cout << std::setw(8) << name;
        std::cout << "  tasks\n";
    }
    std::cout << TextOf(Now());
    for (const auto& [name, value] : columns) std::cout << std::setw(8) << value;
    std::cout << " ";
    for (const auto& task : TaskModel::CurrentTaskList()) std::cout << " " << task->Id();
    std::cout << std::endl;
}

void Gardener::PrintSummary() const {
    for (const auto& [level, moment] : levels) {
        // Only levels 5, 10, 15 and so on are printed, in rising order because the map is sorted.
        if (level % 5 == 0) std::cout << "level " << level << ": " << TextOf(moment) << "\n";
    }
    std::cout << "experience:";
    for (const auto& [source, points] : experience) std::cout << " " << source << " " << points << ",";
    std::cout << "\nmoves:";
    for (const auto& [name, count] : tally) std::cout << " " << name << " " << count << ",";
    std::cout << std::endl;
}
