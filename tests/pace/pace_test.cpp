// Tests whether players progress fast enough with the current game tables. scripts/pace runs the long test, which
// simulates two weeks. PACE_SEED=2 uses other random numbers.

#include "core/player/player_data.h"
#include "engine/base/files.h"
#include "game/game.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "pace/garden.h"
#include "pace/gardener.h"
#include "pace/moves.h"
#include "server/basics/played_garden.h"
#include "server/game_server.h"

using garden::Player;

namespace {

// Upper limit for `gardener->longestWait`. It is checked after 20 minutes in the short test and
// after the first hour in the two-week test, so waits later than that are not limited.
constexpr auto kLongestWait = 30s;

class Pace : public Game {
protected:
    Pace() : Game({.hasGuides = true}) {}

    void SetUp() override {
        Game::SetUp();
        // PACE_SEED=2 seeds with 2'000'000. Without the variable, nothing is seeded here.
        if (const char* seed = std::getenv("PACE_SEED")) Seed(static_cast<unsigned>(std::atoi(seed)) * 1'000'000);
        gardener.emplace();
        gardener->FollowFirstLessons();
        Portray(1);
    }
    // GoogleTest calls this even after a fatal failure in SetUp, so there may be no gardener yet.
    void TearDown() override {
        if (gardener) gardener->PrintSummary();
    }

    void PlayUntil(std::chrono::seconds total, std::chrono::seconds betweenLines) {
        // Starts at the first multiple of `betweenLines` after the time already played, so a
        // second call carries on from the first: with exactly 1h played, steps of 20min lead to 1h
        // 20min next.
        for (auto next = (gardener->Now().played / betweenLines + 1) * betweenLines; next <= total;
             next += betweenLines) {
            gardener->PlayUntil(next);
            gardener->PrintState();
            // Rounds down to tens: level 27 asks for picture 20. Levels below 10 give 0, which
            // Portray ignores because `portrayedLevel` starts at 0.
            Portray(Player().Level() / 10 * 10);
        }
    }

    /// Plays three visits.
    void PlayDay(std::chrono::hours day) {
        constexpr auto kVisit = 5min;
        // relative to `day`
        constexpr std::chrono::hours kVisitTimes[] = {0h, 6h, 20h};
        for (const auto time : kVisitTimes) {
            // The tests play their first hours before the first call, so the visit at time zero
            // has already happened.
            if (day + time == 0h) continue;
            // The start of a visit is measured on `sinceStart`, its length on `played`.
            gardener->StayAway(day + time - gardener->Now().sinceStart);
            gardener->PlayUntil(gardener->Now().played + kVisit);
            Portray(Player().Level() / 10 * 10);
        }
        gardener->PrintState();
    }

    /// With PICTURES=1, takes a picture of the cured land, unless there is one for this level already.
    void Portray(int level) {
        if (level <= portrayedLevel || !std::getenv("PICTURES")) return;
        portrayedLevel = level;
        Vec3 sum;
        for (const MapObject* turf : MapMgr::GetCuredTerrain()) sum = sum + turf->Object().Position();
        // The average position of the cured land, which must have at least one piece because its
        // count is the divisor.
        const Vec3 middle = sum * (1.0f / static_cast<float>(MapMgr::GetCuredTerrain().size()));
        CameraGestureMgr& camera = *CameraGestureMgr::Instance();
        LookAt(middle, middle);
        camera.ScaleCameraInstant(level == 1 ? camera.OrthographicSize() : camera.maxOrthographicSize);
        Frame(0);
        Picture(Format("home-level-{0}", level));
    }

    std::optional<Gardener> gardener;
    int portrayedLevel = 0;
};

TEST_F(Pace, ReachesLevel5In20MinutesWithoutWaiting) {
    PlayUntil(20min, 5min);
    // Must stop the test on failure, because `at(5)` below throws if level 5 was not reached.
    ASSERT_TRUE(gardener->levels.contains(5));
    EXPECT_LE(gardener->levels.at(5).played, 20min);
    EXPECT_LT(Player().Level(), 10) << "the features should become available one after the other";
    EXPECT_LE(gardener->longestWait, kLongestWait);
    ExpectAgreement();
}

TEST_F(Pace, DISABLED_ReachesLevel20AndAllLandInTwoWeeks) {
    PlayUntil(1h, 10min);
    EXPECT_LE(gardener->longestWait, kLongestWait);
    PlayUntil(2h, 20min);
    EXPECT_GE(Player().Level(), 10);
    EXPECT_THAT(gardener->ExperienceFromGardening(), testing::AllOf(testing::Ge(40), testing::Le(60)))
        << "experience should come from crystals as well as from other objects";

    // The last round starts at 13 * 24h = 312h, so its last visit is at 332h.
    for (auto day = 0h; day < 14 * 24h; day += 24h) PlayDay(day);
    EXPECT_GE(Player().Level(), 20);
    EXPECT_EQ(garden::SealedAreas(), 0);
    ExpectAgreement();
}

/// Run by `DAYS=14 scripts/pace`.
TEST_F(Pace, DISABLED_LevelsLastForMonthsAtAnHourADay) {
    const int days = std::atoi(std::getenv("DAYS"));
    PlayUntil(1h, 20min);
    // Day 0 is the hour played above. DAYS=14 therefore adds 13 visits and makes 14 hours of play.
    for (int day = 1; day < days; ++day) {
        gardener->StayAway(day * 24h - gardener->Now().sinceStart);
        gardener->PlayUntil(gardener->Now().played + 1h);
        gardener->PrintState();
    }
    // The limit grows by one level a day: after 14 days the level must be below 39.
    EXPECT_LT(Player().Level(), 25 + days);
    ExpectAgreement();
}

/// Run by scripts/make-veteran, which sets GARDEN to the name of the file to write.
TEST_F(Pace, DISABLED_SavesTheGardenAtLevel20) {
    PlayUntil(2h, 20min);
    // The level is checked between whole days, so the saved garden can be somewhat above level 20.
    for (auto day = 0h; Player().Level() < 20; day += 24h) PlayDay(day);
    gardener->StayAway(8h);
    moves::ReadHandbook();
    moves::LayBeds();
    WaitForRest();
    ExpectAgreement();
    // Writes the server's record of the player, not the client's. All tidying and the check that
    // both agree must come before this.
    Server().Visit([](Server::Call& call) { WriteFile(std::getenv("GARDEN"), Server::Describe(call.player)); });
}

}  // namespace
