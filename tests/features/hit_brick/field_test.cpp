/*
 * Drives the brick field directly and checks level parsing, bounces, power-ups, aiming and
 * winning. The fixture opens the game window; tests then lay their own bricks, place a ball and
 * advance it. Where a test calls Step on a ball itself, exactly the wanted time passes; Run
 * advances the whole scene, for input, windows and falling power-ups. The expected positions
 * follow from cells 0.2 wide and a ball that touches at 0.11 from its centre.
 */
#include <gmock/gmock.h>

#include <cstdlib>

#include "engine/draw/sprite.h"
#include "engine/draw/window.h"
#include "engine/input/simulate.h"
#include "features/hit_brick/field/baffle_move.h"
#include "features/hit_brick/field/ball_move.h"
#include "features/hit_brick/field/camera_follow.h"
#include "features/hit_brick/field/map_load.h"
#include "features/hit_brick/hit_brick_game_mgr.h"
#include "features/hit_brick/hit_brick_game_model.h"
#include "ui/pools/scene_object_pool.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_scene.h"

namespace {
constexpr float kFrame = 1.f / 60;

/// Loads the field alone, without the rest of the game.
struct BrickField : testing::Test, WindowScene {
    using WindowScene::Run;
    BrickField() {
        UIMgr::ShowUI("HitBrickGameUI");
        Run(2);
    }
    static HitBrickGameMgr& Mgr() { return *HitBrickGameMgr::instance; }
    // Dividing puts new balls behind this one in the list, so it stays the first until it is lost.
    static BallMove& Ball() { return *Mgr().originalBalls.at(0); }
    static CellData& Cell(int x, int y) { return MapLoad::instance->cellInGameArray[{x, y}]->Data(); }
    static Vec2 PlaceOf(const BallMove& ball) { return ball.Object().Position().XY(); }
    static Vec2 OnScreen(Vec2 place) { return CameraFollow::instance->worldCamera->WorldToScreen(place).XY(); }

    /// Replaces the bricks. Adds one that is far away, so that the game is not won when the others are gone.
    static void Lay(const std::string& bricks) {
        for (CellInEditor* cell : MapLoad::instance->cellInGameArray) cell->Data().isCollision = false;
        // An empty argument leaves just the separator behind the far brick, which is accepted. A
        // failed assertion returns from Lay alone, and the calling test goes on.
        ASSERT_TRUE(MapLoad::instance->SetBuildCellsInEditorData("0,35,ffffff,True,True|" + bricks));
    }
    // Reuses the first ball and overwrites its place, angle and both directions, so nothing of an
    // earlier flight remains. The angle is measured from the horizontal, and the two flags choose
    // the quadrant. The ball does not move before Step or Run is called.
    static BallMove& Fly(Vec2 from, float angle, bool isLeft, bool isDown) {
        BallMove& ball = Ball();
        ball.Object().SetPosition(from);
        ball.angleForCollisionSurface = angle;
        ball.isLeftMove = isLeft;
        ball.isDownMove = isDown;
        ball.isPlay = true;
        return ball;
    }
    // Puts a power-up among the falling ones, as if a brick had dropped it there. The pool and the
    // list must belong to the same kind.
    static void DropAt(Vec2 place, SceneObjectPool& pool, HitBrickGameMgr::Skills& falling) {
        falling.push_back(pool.GetInstance());
        falling.back()->SetPosition(place);
    }
};

TEST_F(BrickField, ReadsLevelsAndRefusesDamagedOnes) {
    // Blanks, a leading #, eight colour digits, extra fields, empty entries and flags in other
    // cases are accepted. Cell 5,5 is named twice and the later entry wins, so its collision flag
    // ends as False.
    Lay("| 3 , 4 ,#ff000080,TRUE,false,more||5,5,00ff00,True,True|5,5,00ff00,False,True|");
    EXPECT_TRUE(Cell(3, 4).isCollision && !Cell(3, 4).isDestory);
    EXPECT_FALSE(Cell(5, 5).isCollision);
    const auto& brick = *MapLoad::instance->cellInGameArray[{5, 5}];
    EXPECT_EQ(brick.sprite->GetColor(), (Color{0, 1, 0, 1}));
    // Each string breaks one rule: too few fields, a column beyond the last, a column that is no
    // number, and flags written as 1.
    for (const char* bad : {"1,2,ffffff,True", "72,0,ffffff,True,True", "x,0,ffffff,True,True", "1,1,ffffff,1,1"}) {
        EXPECT_FALSE(MapLoad::instance->SetBuildCellsInEditorData(bad)) << bad;
        EXPECT_EQ(TakeLoggedFailures().size(), 1u);
    }

    Mgr().ClearObject();
    // There is no level 11, so GameInit has nothing to lay, and a field without bricks looks much
    // like a cleared one.
    MapLoad::levelNumber = 11;
    Mgr().GameInit();
    Run(3);
    EXPECT_FALSE(HitBrickGameMgr::isBegin) << "a missing level must not count as won";
    EXPECT_FALSE(TakeLoggedFailures().empty());
}

TEST_F(BrickField, BallsTurnAtBricksWallsAndThePaddle) {
    // A full step is 0.15 long, but a contact slightly farther ahead is taken in the same step:
    // the brick in cell 20 ends at 4.2, so the ball turns with its centre at 4.31. In the steep
    // case it has 0.035 to go sideways and rises 0.035 * tan 80 = 0.198, to 4.198. The paddle's
    // centre is at height 3.6; a hit 0.63 away from it tilts the ball by 15 degrees, and 0.8 away
    // is a miss.
    const struct {
        const char* name;
        Vec2 from;
        float angle;
        bool isLeft, isDown;
        Vec2 to;
        float newAngle;
        bool endsLeft, endsDown;
    } cases[] = {
        {"a brick's right face", {4.55f, 4.1f}, 0.01f, true, false, {4.31f, 4.1f}, 0.01f, false, false},
        {"a brick's top", {4.1f, 4.55f}, 89.99f, true, true, {4.1f, 4.31f}, 89.99f, true, false},
        {"the top wall", {8, 7.05f}, 90, true, false, {8, 7.09f}, 90, true, true},
        {"the bottom wall", {8, 0.15f}, 90, true, true, {8, 0.11f}, 90, true, false},
        {"the left wall", {0.2f, 2}, 0, true, false, {0.11f, 2}, 0, false, false},
        {"the paddle's upper end", {11.6f, 4.23f}, 0, false, false, {11.82f, 4.23f}, 15, true, false},
        {"the paddle's lower end turns a rising ball down",
         {11.6f, 2.97f},
         0,
         false,
         false,
         {11.82f, 2.97f},
         15,
         true,
         true},
        {"never steeper than 85 degrees", {11.785f, 4}, 80, false, false, {11.82f, 4.198f}, 85, true, false},
        {"beside the paddle", {11.6f, 4.4f}, 0, false, false, {11.75f, 4.4f}, 0, false, false},
        {"behind the paddle's face", {11.83f, 3.6f}, 0, false, false, {11.98f, 3.6f}, 0, false, false},
    };
    // The second flag makes the brick unbreakable, so it is still there for the second case that
    // hits it.
    Lay("20,20,ffffff,True,False");
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        BallMove& ball = Fly(one.from, one.angle, one.isLeft, one.isDown);
        ball.Step(kFrame);
        EXPECT_NEAR(PlaceOf(ball).x, one.to.x, 0.002);
        EXPECT_NEAR(PlaceOf(ball).y, one.to.y, 0.002);
        EXPECT_NEAR(ball.angleForCollisionSurface, one.newAngle, 0.02);
        EXPECT_EQ(ball.isLeftMove, one.endsLeft);
        EXPECT_EQ(ball.isDownMove, one.endsDown);
    }
    EXPECT_TRUE(Cell(20, 20).isCollision);
    EXPECT_TRUE(Mgr().divisionSkills.empty() && Mgr().addThreeBallSkills.empty()) << "stone drops nothing";
}

TEST_F(BrickField, BallsAndPowerUpsKeepTheirSpeedAtHalfTheFrameRate) {
    Lay("");
    DropAt({4, 1}, *Mgr().divisionSkillPool, Mgr().divisionSkills);
    BallMove& ball = Fly({8, 2}, 0, true, false);
    // Ten steps of double length equal 20 normal frames: the ball covers 20 * 0.15 = 3 and the
    // power-up 20 * 0.05 = 1.
    for (int frame = 0; frame < 10; ++frame) {
        ball.Step(2 * kFrame);
        Mgr().Step(2 * kFrame);
    }
    EXPECT_NEAR(PlaceOf(ball).x, 8 - 20 * 0.15f, 0.001f);
    EXPECT_NEAR(Mgr().divisionSkills[0]->Position().x, 4 + 20 * 0.05f, 0.001f);
}

TEST_F(BrickField, TheFirstBrickDropsAPowerUpThatAddsBalls) {
    Lay("20,20,ffffff,True,True");
    Fly({4.55f, 4.1f}, 10, true, false).Step(kFrame);
    EXPECT_FALSE(Cell(20, 20).isCollision);
    const SceneObject& brick = MapLoad::instance->cellInGameArray[{20, 20}]->Object();
    EXPECT_FALSE(brick.Child(std::size_t{0})->IsActive()) << "a broken brick disappears";
    // The first drop is certain, not random, or this check would fail now and then. Afterwards the
    // probability is 0.
    ASSERT_EQ(Mgr().divisionSkills.size(), 1u);
    EXPECT_EQ(HitBrickGameMgr::buildDivisionSkillProbability, 0);

    // On the paddle, the power-up is caught during the ball's own Step. The copies get 80 + 15 =
    // 95 degrees, which becomes 85 to the other side, and 80 - 15 = 65.
    Mgr().divisionSkills[0]->SetPosition({11.8f, 3.6f});
    Fly({8, 2}, 80, true, false).Step(kFrame);
    ASSERT_EQ(Mgr().originalBalls.size(), 3u);
    const BallMove &up = *Mgr().originalBalls[1], &down = *Mgr().originalBalls[2];
    EXPECT_TRUE(up.angleForCollisionSurface == 85 && !up.isLeftMove) << "the new ball is turned past the vertical";
    EXPECT_TRUE(down.angleForCollisionSurface == 65 && down.isLeftMove);
    EXPECT_EQ(PlaceOf(up), PlaceOf(Ball()));

    DropAt({11.8f, 3.6f}, *Mgr().divisionSkillPool, Mgr().divisionSkills);
    Fly({8, 2}, 10, true, false).Step(kFrame);
    ASSERT_EQ(Mgr().originalBalls.size(), 9u) << "each ball has been divided";
    // The first ball's copies are appended first, at 3 and 4. The one at 4 gets 10 - 15 = -5
    // degrees, which becomes 5 downwards.
    const BallMove& turned = *Mgr().originalBalls[4];
    EXPECT_TRUE(turned.angleForCollisionSurface == 5 && turned.isDownMove) << "turned past the horizontal";
    // This power-up adds three balls however many there are: 9 + 3 = 12.
    DropAt({11.8f, 3.6f}, *Mgr().addThreeBallsSkillPool, Mgr().addThreeBallSkills);
    Ball().Step(kFrame);
    EXPECT_EQ(Mgr().originalBalls.size(), 12u);
}

TEST_F(BrickField, NoBallIsTooSteepToReturnSoonAfterADivision) {
    // 75 + 15 = 90 degrees would send a ball up and down between the walls without ever coming
    // back, hence the cap at 85.
    for (const bool isDown : {false, true}) Fly({8, 2}, 75, true, isDown).BallDivision();
    for (const auto& ball : Mgr().originalBalls) EXPECT_LE(ball->angleForCollisionSurface, 85);
}

TEST_F(BrickField, ALostBallCatchesNothingButThreeNewBallsSaveTheGame) {
    Lay("");
    DropAt({11.8f, 3.6f}, *Mgr().divisionSkillPool, Mgr().divisionSkills);
    // This one has 0.8 to go to reach 11.8, which takes 16 frames at 0.05. Ending with three
    // balls, not nine, shows that the division did not act on the new ones.
    DropAt({11, 3.6f}, *Mgr().addThreeBallsSkillPool, Mgr().addThreeBallSkills);
    Fly({14.2f, 1}, 0, false, false).Step(kFrame);
    EXPECT_TRUE(Mgr().originalBalls.empty());
    Run(16);
    EXPECT_EQ(Mgr().originalBalls.size(), 3u);

    for (const auto& ball : Mgr().originalBalls) ball->Object().SetPosition({14.5f, 1});
    Run(2);
    EXPECT_TRUE(UIMgr::IsOpen("HitBrickGameOverUI"));
}

TEST_F(BrickField, AFingerAimsLaunchesAndThenMovesThePaddle) {
    // The two bricks meet at height 3.6, level with the paddle. Their right faces are at 31 * 0.2
    // = 6.2, so the simulated ball touches at 6.31.
    Lay("30,17,ffffff,True,True|30,18,ffffff,True,True");
    Simulated::Press(OnScreen({8, 3.62f}));
    Run(2);
    ASSERT_TRUE(BallMove::simulationBall);
    EXPECT_NEAR(BallMove::simulationBall->Position().x, 6.31, 0.001);
    EXPECT_EQ(BallMove::predictionBalls.size(), 17u + 2u);

    // The finger is now behind the paddle and far below it. The aim still points left and is
    // capped at 85 degrees, and the paddle must not follow the finger before the launch.
    Simulated::Move(OnScreen({13, 1}));
    Run(2);
    EXPECT_EQ(Ball().angleForCollisionSurface, 85);
    EXPECT_FLOAT_EQ(BallMove::simulationBall->Position().y, 0.11f);
    EXPECT_FLOAT_EQ(BaffleMove::instance->Place().y, 3.6f);
    Simulated::Release();
    Run(2);
    EXPECT_TRUE(Ball().isPlay && Ball().isDownMove && Ball().isLeftMove);
    EXPECT_TRUE(BallMove::predictionBalls.empty() && !BallMove::simulationBall);

    // The paddle keeps its distance from the finger: 3.6 - 3.2 = 0.4, so 4.2 gives 4.6. The other
    // two would give 7.5 and 0.5 and are held at 6.57 and 0.63, so that the paddle stays inside
    // the field.
    Simulated::Press(OnScreen({12, 3.2f}));
    for (const auto& [finger, paddle] : {std::pair{4.2f, 4.6f}, {7.1f, 6.57f}, {0.1f, 0.63f}}) {
        Run(1);
        Simulated::Move(OnScreen({10, finger}));
        Run(1);
        EXPECT_NEAR(BaffleMove::instance->Place().y, paddle, 0.02);
    }
}

TEST_F(BrickField, APaddleThatFollowsTheBallWinsTheFirstLevel) {
    const auto holdsBrick = [](CellInEditor* cell) { return cell->Data().isCollision && cell->Data().isDestory; };
    Fly(PlaceOf(Ball()), 10, true, false);
    for (int frame = 0; std::ranges::any_of(MapLoad::instance->cellInGameArray, holdsBrick); ++frame) {
        ASSERT_LT(frame, 60 * 600);
        // This is a copy, because a step can add balls to the list or remove them while the loop
        // below runs over it.
        const auto balls = Mgr().originalBalls;
        ASSERT_FALSE(balls.empty()) << "lost in frame " << frame;
        // Move the paddle to the ball that will reach it next, but slightly off-centre at random, or the ball could
        // bounce along the same line forever.
        const auto nearness = [](const auto& ball) {
            // Balls that fly away or have passed the paddle's face count as 0. Of the others, the
            // one farthest to the right has the least way to go.
            return ball->isLeftMove || PlaceOf(*ball).x > 11.82f ? 0 : PlaceOf(*ball).x;
        };
        const float height = PlaceOf(**std::ranges::max_element(balls, {}, nearness)).y;
        BaffleMove::instance->Object().SetPosition({12, height + RandomFloat(-0.4f, 0.4f)});
        for (const auto& ball : balls) ball->Step(kFrame);
    }
}

TEST_F(BrickField, EveryLaunchStaysInsideAndEndsOnThePaddlesSide) {
    const char* asked = std::getenv("LAUNCHES");
    const int launches = asked ? std::atoi(asked) : 200;
    // Out of the field, the paddle returns nothing, so each flight has to end on the right.
    BaffleMove::instance->Object().SetPosition({12, -5});
    for (int launch = 0; launch < launches; ++launch) {
        if (launch % 20 == 0) {
            // Twenty launches share a level: launch 40 gives 40 / 20 + 1 = level 3. The numbering
            // starts again after the last level.
            MapLoad::levelNumber = launch / 20 % HitBrickGameModel::kLevels + 1;
            MapLoad::instance->Init();
            ASSERT_TRUE(MapLoad::instance->HasLevel());
        }
        const float angle = RandomFloat(0, 85);
        BallMove& ball = Mgr().SendBall({11.82f, 3.6f}, angle, launch % 2 == 0);
        for (int frame = 0; ball.Object().IsActive(); ++frame) {
            const Vec2 place = PlaceOf(ball);
            // The limits leave 0.01 beyond the contact positions 0.11 and 7.09. The right side has
            // none, because the ball leaves there.
            ASSERT_TRUE(place.x >= 0.1f && place.y >= 0.1f && place.y <= 7.1f) << "launch " << launch;
            ASSERT_LT(frame, 60 * 180) << "launch " << launch << " at " << angle << " never ends";
            ball.Step(kFrame);
        }
    }
}
}  // namespace
