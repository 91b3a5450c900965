/*
 * Checks two advanced gardens: the one that VeteranGame provides, and one that the server loads
 * from a file. Both must be the same after some play and a restart. The loaded garden must also
 * leave room on the board, fill up at a bearable pace and be strong enough to win a raid.
 */
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/files.h"
#include "features/plunder/raid_steps.h"
#include "game/game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "server/game_server.h"

class Veteran : public VeteranGame {};

TEST_F(Veteran, StartsWithCreaturesAndMoneyAndKeepsThem) {
    EXPECT_EQ(PlayerModel::Data().Level(), 20);
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 5000);
    EXPECT_GT(MonsterMgr::AllMapMonsterList().size(), 1u) << "new players have one, too";
    Wait(20);
    ExpectSameAfterRestart();
}

/// Starts like `./play --veteran`, on a device that has no data of this garden.
class PlayedGarden : public Game {
protected:
    // The login is put off, because SetUp must first give the server its garden. Logging in
    // earlier would load another one.
    PlayedGarden() : Game({.isVeteran = true, .logsIn = false}) {}
    void SetUp() override {
        ASSERT_EQ(Server().Control("garden " SOURCE_DIR "/server/veteran.txt"), "");
        LogIn();
    }
};

TEST_F(PlayedGarden, HasAwakeCreaturesAndRoomToPlay) {
    CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    LookAt(Vec3(), Vec3());
    camera.ScaleCameraInstant(camera.maxOrthographicSize);
    Frame(0);
    Picture("played_garden");
    EXPECT_GE(PlayerModel::Data().Level(), 20);
    EXPECT_GE(PlayerModel::Data().CurrentGold(), 49'000);
    EXPECT_GE(MonsterMgr::AllMapMonsterList().size(), 20u);
    EXPECT_GE(MapMgr::biologicalPower, 500);
    EXPECT_GE(MapMgr::GetEmptyPlotCount(), 100);
    for (const MapObject* spirit : MonsterMgr::AllMapMonsterList()) EXPECT_FALSE(spirit->IsTired());
    Wait(20);
    ExpectAgreement();
    ExpectSameAfterRestart();
}

/// The flowers must not drop crystals faster than a player can merge them.
TEST_F(PlayedGarden, FillsNoFasterThanAPlayerMerges) {
    // Sums the objects of all ids, since the dictionary holds one collection for each id.
    const auto countThings = [] {
        std::size_t things = 0;
        for (const auto& [id, objects] : MapMgr::entityMapObjectDic()) things += objects.size();
        return static_cast<int>(things);
    };
    constexpr int kMinutes = 10;
    const int before = countThings();
    Wait(kMinutes * 60, kIdleFrameSeconds);
    // In 10 minutes, more than 20 but fewer than 90 things must be added, so a garden that stands
    // still fails as well.
    EXPECT_THAT(countThings() - before, testing::AllOf(testing::Gt(2 * kMinutes), testing::Lt(9 * kMinutes)));
}

TEST_F(PlayedGarden, WinsARaidWithItsBestCreatures) {
    Press("plunderUIButton");
    WaitForWindow("PlunderUI");
    Press("battleUIButton");
    // Fills the line-up from the first five rows, one creature for each of the five cards played
    // below.
    for (int row = 0; row < 5; ++row) Press(Row(row, "creatureList"), "itemButton");
    Press("closeLineUp");
    Press("plunderButton");
    RaidSteps::WaitForOtherGarden();
    for (const char* card : {"card1", "card2", "card3", "card4", "card5"}) {
        Press(Find(card), "choiceButton");
        Tap(RaidSteps::NearThePlants());
    }
    Press("declareWarButton");
    RaidSteps::WaitForSettlement(130);
    Picture("played_garden_raid");
    EXPECT_GT(PlayerModel::Data().TrophyCount(), 0);
}
