/*
 * Drives the map camera with simulated fingers, wheel turns and direct calls, then compares its
 * position, zoom and callbacks after a known number of frames. The MapCamera tests start from one
 * fixed view, while the BoardTips tests build their own scene and check hints that depend on the
 * player's level or on the saved profile. Time passes only when frames run, so the order of input,
 * frames and checks matters.
 */
#include <gmock/gmock.h>

#include "core/time/time_stop.h"
#include "engine/draw/camera.h"
#include "engine/input/simulate.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/ui/slider.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "frames.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board_scene.h"
#include "map/camera/camera_gesture_config.h"
#include "map/land/player_level.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"

namespace {

struct MapCamera : testing::Test, BoardScene {
    MapCamera() {
        Load(TestMap::Lawn(3, 3));
        // The area reaches from -50 to 50 in x and from 0 to 30 in y, much more than the lawn of 3
        // by 3 cells, so that a view with a half height of 4 has room to move. The view then
        // starts at the centre of this area.
        camera.Init(4, {-50, 0, 100, 30});
        camera.ScaleCameraInstant(4);
        camera.MoveCameraInstant({0, 15});
    }
    // Runs one frame after the press and one after each step, so it takes `steps` + 1 frames. The
    // finger stays down at the end; a test that needs the glide or a new touch must release it.
    static void Swipe(Vec2 step, int steps) {
        Vec2 finger{600, 400};
        Simulated::Press(finger);
        for (RunFrames(1); steps > 0; --steps, RunFrames(1)) Simulated::Move(finger += step);
    }
    float X() const { return camera.CameraPosition().x; }

    // Base classes are constructed before members, so BoardScene has already loaded the main scene
    // when this reference is bound.
    CameraGestureMgr& camera = *CameraGestureMgr::Instance();
};

}  // namespace

TEST_F(MapCamera, FollowsTheFingerThenGlidesUntilTheNextTouch) {
    Swipe({-25, 0}, 6);
    // Six steps of 25 pixels make 150 pixels. The view is 2 * 4 = 8 units high on 750 pixels, so
    // the camera must move 1.6 units, to the right because the finger goes left.
    EXPECT_NEAR(X(), 150 * 8 / 750.0f, 0.3f);
    Simulated::Release();
    RunFrames(2);
    const float released = X();
    RunFrames(3);
    EXPECT_GT(X(), released + 0.3f);
    const float stopped = X();
    TimeStop lostConnection;
    lostConnection.Begin();
    RunFrames(5);
    EXPECT_EQ(X(), stopped) << "the view must not glide beyond the land meanwhile";
    lostConnection.End();
    // A touch must stop the glide at once, even if the finger does not move. One frame lets the
    // camera notice the press before its position is remembered.
    Simulated::Press({600, 400});
    RunFrames(1);
    const float caught = X();
    RunFrames(5);
    EXPECT_EQ(X(), caught);
}

TEST_F(MapCamera, StaysInsideTheMapAndSpringsBackFromItsZoomLimits) {
    camera.MoveCameraInstant({-500, 500});
    EXPECT_NEAR(camera.gameCamera->View().x, -50, 0.001f);
    EXPECT_NEAR(camera.gameCamera->View().Max().y, 30, 0.001f);
    // Zooming out may pass the limit for a moment. The limit is 15, half of the area's height of
    // 30; the wheel reaches 16, where the view is 32 high and can only be centred at y = 15.
    // Without further input the size returns to 15 within a second.
    for (int turn = 0; turn < 12; ++turn, RunFrames(1)) Simulated::Wheel({600, 400}, -5);
    EXPECT_EQ(camera.OrthographicSize(), 16);
    EXPECT_EQ(camera.CameraPosition().y, 15) << "the view is higher than the map";
    RunSeconds(1);
    EXPECT_EQ(camera.OrthographicSize(), 15);
    camera.ScaleCamera(10, 1);
    KillAllTweens();  // stops the zoom halfway, as a reload of the game does
    // The killed zoom never reaches its end, so Init itself must clear the scaling flag. Half the
    // height of this area is only 3, yet a size of 10 is corrected to 4, the size passed to Init.
    camera.Init(4, {0, 0, 6, 6});
    EXPECT_EQ(camera.CorrectScale(10), 4);
    EXPECT_FALSE(camera.isCameraScaling);
}

TEST_F(MapCamera, IgnoresFingersDuringCameraMovesAndGuides) {
    int arrivals = 0;
    // The move lasts 15 frames. The swipe uses 6 of them, so it happens entirely during the move,
    // and the 11 frames allowed afterwards are enough for the arrival.
    camera.MoveCamera({2, 15}, 1, [&] { ++arrivals; });
    Swipe({0, 30}, 5);
    Simulated::Release();
    // The move takes only half a second, because the distance is only half of the camera's orthographic size.
    RunUntil([&] { return arrivals == 1; }, 11);
    EXPECT_EQ(camera.CameraPosition(), Vec3(2, 15, -10));

    // While a handler of this event returns false, swipes must leave the camera where it is.
    CameraGestureMgr::Event_CheckTutorailOver.Add([] { return false; });
    Swipe({0, 30}, 5);
    EXPECT_EQ(camera.CameraPosition(), Vec3(2, 15, -10));

    camera.ScaleCamera(8, 0.2f, [&] { ++arrivals; });
    // A zoom requested during another one is dropped together with its callback. If that callback
    // ran, before or after the first one, `arrivals` could not end at 2: one from the move and one
    // from the first zoom.
    camera.ScaleCamera(5, 0.1f, [&] { arrivals = -1; });
    RunSeconds(0.4);
    EXPECT_EQ(camera.OrthographicSize(), 8);
    EXPECT_EQ(arrivals, 2);
}

TEST_F(MapCamera, EndsItsMovesWhenTheMapIsLeft) {
    int arrivals = 0;
    camera.MoveCamera({20, 15}, 1, [&] { ++arrivals; });
    camera.ScaleCamera(8, 1, [&] { ++arrivals; });
    RunSeconds(0.3);
    MapMgr::ClearAllMapData();
    EXPECT_EQ(arrivals, 2) << "the callbacks must still run";
    EXPECT_FALSE(camera.isCameraMoving || camera.isCameraScaling);
    // Sets a new view and waits longer than the cancelled moves would have lasted. A leftover
    // tween would pull the camera away from it.
    camera.ScaleCameraInstant(5);
    camera.MoveCameraInstant({-2, 9});
    RunSeconds(1);
    EXPECT_EQ(camera.CameraPosition(), Vec3(-2, 9, -10));
    EXPECT_EQ(camera.OrthographicSize(), 5);
}

TEST_F(MapCamera, ScrollsWhileAFingerIsAtTheEdge) {
    for (const auto& [finger, direction] : {std::pair(Vec2{700, 400}, 0), {{1330, 375}, 1}, {{4, 375}, -1}}) {
        const float before = X();
        Simulated::Press(finger);
        RunFrames(1);
        for (int frame = 0; frame < 10; ++frame, RunFrames(1)) {
            // The world position is computed again in each frame because the camera moves under
            // the resting finger. With a position computed once, the scrolling would stop as soon
            // as that place was well inside the view.
            camera.MoveCameraToIncludePosition(camera.gameCamera->ScreenToWorld(finger));
        }
        Simulated::Release();
        RunFrames(1);
        // Yields 1 for a move to the right of more than one unit, -1 for one to the left, and 0
        // for less, as expected for the finger at x = 700.
        EXPECT_EQ((X() > before + 1) - (X() < before - 1), direction);
    }
}

TEST_F(MapCamera, MovesToThePortalOnlyIfTheMapHasOne) {
    int arrivals = 0;
    MapMgr::CameraMoveToPortal([&] { ++arrivals; });
    Put({1, 1}, MapObject::MAJOR_FESTIVALS_PORTAL);
    MapMgr::CameraMoveToPortal([&] { ++arrivals; });
    RunSeconds(0.3);
    EXPECT_EQ(arrivals, 1);
    // The area begins at y = 0 and the view reaches 4 units down from its centre, so 4 is the
    // lowest position the camera can take.
    EXPECT_EQ(camera.CameraPosition().y, 4);
}

TEST_F(MapCamera, CanBeAdjustedWithSliders) {
    auto& panel = SceneObject::Create("panel").Add<CameraGestureConfig>();
    // The loop goes over pointers to members, so that each slider field of the panel gets its own
    // object with a label below it. All fields are filled before Created is called.
    for (const auto slider : {&CameraGestureConfig::orSlider, &CameraGestureConfig::minorSlider,
                              &CameraGestureConfig::pinchSlider, &CameraGestureConfig::pinchBackSlider,
                              &CameraGestureConfig::borderSlider, &CameraGestureConfig::moveSlider}) {
        SceneObject& object = SceneObject::Create("slider", &panel.Object());
        SceneObject::Create("caption", &object).Add<Label>();
        panel.*slider = &object.Add<Slider>();
    }
    panel.Created();
    panel.pinchSlider->SetValue(0.75f);
    EXPECT_EQ(camera.pinchSpeed, 0.75f);
    EXPECT_EQ(panel.pinchSlider->Object().GetBelow<Label>()->Text(), "设置缩放速度, 越大缩放越快0.75");
    EXPECT_EQ(camera.maxOrthographicSize, 5)
        << "half the height of the small area on which the panel tries its settings";
}

/// The player may have reached the level that unlocks evolution long before the home map is loaded, for example on a
/// new device.
TEST(BoardTips, EvolutionIsPointedOutAfterTheHomeMapHasLoaded) {
    const BoardScene scene;
    PlayAtLevel(15);
    GuideProgress::TutorialCurrentIndexDict()[TutorialSection::PurificationHouse] = 0;  // not complete yet
    GuideProgress::TutorialIndexEndDict()[TutorialSection::PurificationHouse] = 1;
    // Three cells in a chapter stand in for any map without the entrance. A level change here must
    // not record the hint as started, or it would be lost for the home map.
    scene.Load({"..."}, GameState::LevelModel);
    PlayerModel::Data().Event_LevelChanged();
    EXPECT_EQ(PlayerProfile::LoadEvolutionarySystemStart(), 0) << "the entrance is on another map";

    scene.Load(TestMap::Named("Map_BaseCamp"));
    BoardScene::RunSeconds(1.5);
    const CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    const Vec3 entrance = MapMgr::Instance()->evolutionaryEntrance->Position();
    // Compares with the corrected position, because the camera cannot centre on a place too close
    // to the border.
    EXPECT_LT(Distance(camera.CameraPosition(), camera.CorrectPosition(entrance)), 1) << "the entrance sways a little";
    EXPECT_TRUE(MapMgr::Instance()->evolutionaryHand->IsActiveInTree());

    PlayAtLevel(1);
    scene.Load(TestMap::Named("Map_BaseCamp"));
    EXPECT_FALSE(MapMgr::Instance()->evolutionaryHand->IsActive()) << "the next player on this device is a newcomer";
}

TEST(BoardTips, AreRememberedAfterARestart) {
    const BoardScene scene;
    // The repeated 10101 must not be stored twice. The profile keeps two parallel lists, ids and
    // values, each written as text inside the JSON.
    for (const int id : {10101, 20202, 10101}) MapMgr::AddClickTip(id);
    EXPECT_EQ(PlayerProfile::LoadKeyClickToCollect(), R"({"key":"[10101,20202]","value":"[1,1]"})");
    MapMgr::clickToCollectTipDic().clear();
    MapMgr::InitClickToCollectDic();
    EXPECT_TRUE(MapMgr::AlreadyClickTip(20202));
    // Here "value" is a number instead of a list in text form. Loading must survive this and
    // remember none of the keys.
    PlayerProfile::SaveKeyClickToCollect(R"({"key":"[1,2]","value":7})");
    MapMgr::InitClickToCollectDic();
    EXPECT_FALSE(MapMgr::AlreadyClickTip(1));
}

TEST(BoardTips, TheSkinEntranceIsAnimatedFromItsLevelOn) {
    const BoardScene scene;
    PlayAtLevel(7);
    SkinPiecesModel::Init();
    scene.Load({".."});
    // The same figure is checked before and after the level change, so the change must update it
    // without a reload of the map.
    const Skeleton& figure = *MapMgr::Instance()->skinPiecesSkeleton;
    EXPECT_EQ(figure.GetValue("_Saturation").x, -90);
    EXPECT_EQ(figure.PlayingOn(0), "");

    PlayAtLevel(8);
    PlayerModel::Data().Event_LevelChanged();
    EXPECT_EQ(figure.GetValue("_Saturation").x, 0);
    // At level 8 the colour returns and the two animations alternate; waiting for "idle" a second
    // time shows that the cycle repeats.
    for (const std::string_view next : {"idle", "idle2", "idle"}) {
        RunUntil([&] { return figure.PlayingOn(0) == next; }, 200);
    }
}
