// Tests how the bots grow with the age of the world.

#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/files.h"
#include "features/chapters/chapter_model.h"
#include "features/tasks/task_model.h"
#include "small_world.h"

using namespace Server;

namespace {

constexpr int kYear = 365;

class Bots : public SmallWorld {
protected:
    /// Returns the ids of the bots in this ranking, the best first.
    std::vector<unsigned> Ranked(GameProto::RANK_TYPE type) {
        GameProto::Rank_event event;
        event.set_type(type);
        GameProto::Rank_response ranking;
        ranking.ParseFromString(Send(CmdProto::RankSerCmdRank, event));
        std::vector<unsigned> ids;
        for (const auto& entry : ranking.data().info()) {
            // The player is in the ranking too, and has to be left out for the list to have
            // exactly one entry for each bot.
            if (entry.user_id() != Me().Id()) ids.push_back(entry.user_id());
        }
        return ids;
    }
    // Keeps the order of world->Bots(), so that the same index means the same bot in lists taken
    // at different dates.
    std::vector<unsigned> Trophies() {
        std::vector<unsigned> trophies;
        for (Player* bot : world->Bots()) trophies.push_back(bot->Essential().trophy());
        return trophies;
    }
};

TEST_F(Bots, GrowForYearsWithinWhatIsPossible) {
    constexpr unsigned kLow = 20;
    // The client's models get their tables through this event, so it has to be set before they
    // count the stars.
    TableDataMgr::Event_LoadTable.Set(
        [](const std::string& name) { return ReadFile(SOURCE_DIR "/content/tables/" + name + ".json"); });
    const auto allStars =
        static_cast<unsigned>(TaskModel::TaskTotalStarCount() + ChapterModel::ChapterTotalStartCount());
    const unsigned lastLevel = world->tables.Rows("RoleExpDataTable").back().Id();
    // Starts with zeros, so day 0 passes in any case. From then on each bot is compared with
    // itself at the stop before, and may not have lost trophies.
    std::vector<unsigned> before(World::kBotCount);
    for (const int day : {0, 1, 30, kYear, 100 * kYear}) {
        SCOPED_TRACE(day);
        RestartOnDay(day);
        int low = 0;
        for (Player* bot : world->Bots()) {
            low += bot->Level() <= kLow ? 1 : 0;
            EXPECT_LE(bot->Level(), lastLevel);
            EXPECT_LE(bot->Camp().star(), allStars);
        }
        EXPECT_GE(low, 12) << "new players need opponents";
        const std::vector<unsigned> now = Trophies();
        for (std::size_t i = 0; i < now.size(); ++i) EXPECT_GE(now[i], before[i]) << "bot " << i;
        before = now;
    }
}

TEST_F(Bots, ChangeTheirPlacesInEachRanking) {
    constexpr GameProto::RANK_TYPE kTypes[] = {GameProto::RANK_TYPE_MONSTER, GameProto::RANK_TYPE_TASK,
                                               GameProto::RANK_TYPE_SIGN, GameProto::RANK_TYPE_LEVEL,
                                               GameProto::RANK_TYPE_PLUNDER};
    std::map<GameProto::RANK_TYPE, std::vector<unsigned>> before;
    for (const int day : {0, 60, kYear}) {
        RestartOnDay(day);
        for (const auto type : kTypes) {
            std::vector<unsigned> ids = Ranked(type);
            ASSERT_EQ(ids.size(), World::kBotCount);
            // The map yields an empty list for a ranking that has not been recorded yet, so day 0
            // only sets the starting order. Days 60 and 365 are then each compared with the stop
            // before.
            EXPECT_NE(ids, before[type]) << GameProto::RANK_TYPE_Name(type) << " on day " << day;
            before[type] = ids;
        }
    }
}

TEST_F(Bots, FollowTheDateEvenIfItWasWrong) {
    // Removes the world's state and its copy but leaves the gardens in the folder, so the new
    // world can only take its age from them.
    const auto loseWorld = [this] {
        for (const char* name : {"/world.state", "/world.state.copy"}) std::filesystem::remove(folder + name);
        world.emplace(folder, SOURCE_DIR "/content");
    };
    const std::vector<unsigned> first = Trophies();
    RestartOnDay(30);
    const std::vector<unsigned> grown = Trophies();
    EXPECT_NE(grown, first);
    loseWorld();
    EXPECT_EQ(Trophies(), grown) << "the world is as old as its first garden";
    RestartOnDay(50 * kYear);
    RestartOnDay(30);
    EXPECT_EQ(Trophies(), grown);
    RestartOnDay(-kYear);
    EXPECT_EQ(Trophies(), first) << "the world was founded under a wrong date";

    loseWorld();  // its age now counts from this start, because its gardens seem to be younger
    EXPECT_EQ(Trophies(), first);
    // This is day -335, thirty days after the start on day -365, so the bots must be as far as
    // they were on day 30.
    RestartOnDay(30 - kYear);
    EXPECT_EQ(Trophies(), grown);
}

}  // namespace
