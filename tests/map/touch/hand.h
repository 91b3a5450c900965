/*
 * Turns simulated touches into gestures on a loaded board and gives the game time to react to
 * them. Play loads the map and comes before the gestures. Press, MoveTo and Release run frames
 * themselves, so that the game handles one step before the next; Hold, Drag, Tap and Click are
 * built from them. They share the fingertip, which Press and MoveTo update and from which the next
 * MoveTo starts.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/input/simulate.h"
#include "engine/text/label.h"
#include "engine/ui/glance.h"
#include "map/board_scene.h"
#include "map/objects/widgets/drag_outline.h"
#include "map/touch/drag_object_mgr.h"
#include "map/touch/scene_object_gesture_mgr.h"
#include "ui/notices/third_level_tip_ui.h"
#include "ui/windows/common_object_mgr.h"

/// Touches a small board through the engine's input, like a player's finger.
class Hand : public testing::Test, public BoardScene {
public:
    static constexpr int kPlant = 20101, kBush = 20102, kTree = 20103, kFlower = 20201, kStore = 30201, kRock = 60501;

    using BoardScene::Run;

    explicit Hand(Graphics graphics = kBlind) : BoardScene(graphics) {}

    void Play(const TestMap& map, GameState state = GameState::MainSceneMode) {
        Load(map, state);
        RunSeconds(1.1);  // in a chapter, the camera first moves to its start position
        CameraGestureMgr::Instance()->Init(4, {-60, -40, 120, 80});
        // The division rounds down: on a 6 by 6 map the camera looks at cell (3, 3). OnScreen
        // depends on this camera, so aim only after it has moved.
        LookAt(MapMgr::GetWorldPosByPoint(MapMgr::mapWidth / 2, MapMgr::mapHeight / 2));
        Run(1);
        // Drops what was sent while loading, so that a test later counts only what its own touches
        // cause.
        TakeSent();
    }

    static Vec2 OnScreen(Vec3 place) { return CameraGestureMgr::Instance()->gameCamera->WorldToScreen(place).XY(); }
    static Vec2 OnScreen(Point cell) { return OnScreen(MapMgr::GetWorldPosByPointCenter(cell) + Vec3{0, 0.2f, 0}); }

    static void Press(Vec2 point, int finger = 0) {
        Glance::TakeTime();
        Simulated::Press(point, finger);
        // A second finger leaves the fingertip alone, because MoveTo continues the path of the
        // first one.
        if (finger == 0) fingertip = point;
        Run(1);
    }
    static void MoveTo(Vec2 point) {
        // Stores the target and keeps the old position as the start. From x = 0 to x = 40, the
        // frames see 10, 20, 30 and 40, which is a movement and not a jump.
        const Vec2 start = std::exchange(fingertip, point);
        for (int step = 1; step <= 4; ++step) {
            Simulated::Move(start + (point - start) * (static_cast<float>(step) / 4));
            Run(1);
        }
    }
    static void Release(int finger = 0) {
        Simulated::Release(finger);
        Run(1);
    }
    /// Picks up the object at `from` and holds it over the other cell until it has arrived there.
    static void Hold(Point from, Point over) {
        Press(OnScreen(from));
        MoveTo(OnScreen(over));
        RunSeconds(0.35);
    }
    static void Drag(Point from, Point to) {
        Hold(from, to);
        Release();
        RunSeconds(1);
    }
    // Does not wait afterwards, so two calls in a row can form a double tap. The overload for a
    // cell is for separate taps.
    static void Tap(Vec2 point) {
        Press(point);
        Release();
    }
    /// Taps, then waits long enough that the next tap does not count as a double tap.
    static void Tap(Point cell) {
        Tap(OnScreen(cell));
        RunSeconds(0.6);
    }
    static void Click(const Component& button) { Tap(*Simulated::ScreenPointOf(button.Object())); }

    static int CountOutlines(const ObjectOutlines::Outlines& list, Color color) {
        return static_cast<int>(
            std::ranges::count_if(list, [&](const auto& each) { return each->outlineSprite->GetColor() == color; }));
    }
    static std::string Toast() { return CommonObjectMgr::ThirdLevelTip()->text->Text(); }

    /// Checks that nothing is being dragged, and that all objects rest on their cells.
    static void ExpectAllAtRest() {
        EXPECT_FALSE(DragObjectMgr::Instance()->startResponse);
        EXPECT_THAT(ObjectOutlines::mapGridOutLine, testing::IsEmpty());
        for (int x = 0; x < MapMgr::mapWidth; ++x) {
            for (int y = 0; y < MapMgr::mapHeight; ++y) {
                // An object that covers several cells is checked once for each of them.
                if (At(x, y)) ExpectAtRest(*At(x, y), Cell(x, y));
            }
        }
    }

    // Static, so it outlives a test; Press sets it before MoveTo reads it.
    static inline Vec2 fingertip;

private:
    static void ExpectAtRest(const MapObject& object, MapGrid& cell) {
        SCOPED_TRACE(object.Object().Name());
        EXPECT_THAT(object.StaticMapGridList(), testing::Contains(cell.shared_from_this()));
        // The cell list alone is not enough: the object must also be drawn where the map says it
        // stands.
        EXPECT_LT(Distance(object.Object().Position().XY(), MapMgr::GetWorldPosByPoint(object.StaticPos()).XY()),
                  0.01f);
        EXPECT_LT(object.entityNode->LocalPosition().y, object.entityNodeInitPos.y + 0.2f);
        EXPECT_EQ(object.entitySprite->SortingLayer(), SortingLayers().Number("Object"));
        EXPECT_THAT(object.CurrentStatusName(), testing::AnyOf(StatusName::Idle, StatusName::Select));
        EXPECT_FALSE(object.IsDraged());
        EXPECT_TRUE(object.IsCanBeSelected());
    }
};
