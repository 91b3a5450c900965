/*
 * Drives gestures, pointer state and picking with simulated fingers, wheel and keys, and checks
 * the outcome frame by frame. Simulated input waits until a frame runs, so several calls before
 * one frame arrive together. The fixture turns gestures into lines of text, which a test fetches
 * with the frame that caused them. A frame lasts a tenth of a second, so counting frames measures
 * time.
 */
#include "engine/input/gestures.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/draw/camera.h"
#include "engine/draw/layers.h"
#include "engine/draw/sprite.h"
#include "engine/draw/window.h"
#include "engine/input/picking.h"
#include "engine/input/pointer.h"
#include "engine/input/simulate.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/scene/touch_box.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
std::string Text(Vec2 v) {
    return std::to_string(std::lround(v.x)) + "," + std::to_string(std::lround(v.y));
}

/// Records all gestures. The camera shows 100 pixels per unit.
class GesturesTest : public testing::Test {
protected:
    GesturesTest() {
        ClockControl::UseFixedStep(0.1, 0);
        GameWindow::Resize(1334, 750);
        camera.SetHalfHeight(3.75f);
        Listen("down", Gestures::FingerDown());
        Listen("up", Gestures::FingerUp());
        Listen("drag", Gestures::Drag());
        Listen("pinch", Gestures::Pinch());
        Listen("long", Gestures::LongPress());
    }
    void Listen(std::string name, Event<void(const Gesture&)>& event) {
        // The listener outlives this call, so it holds its own copy of the name. The phase is
        // printed as a number: in the expected lines, 1 begins a gesture, 2 continues it and 3
        // ends it.
        event.Add([this, name](const Gesture& gesture) {
            std::string line = name;
            if (name == "drag" || name == "pinch") line += " " + std::to_string(static_cast<int>(gesture.phase));
            line += " " + Text(gesture.position) + " by " + Text(gesture.movement);
            if (name == "pinch") line += " gap " + std::to_string(std::lround(gesture.gapChange));
            if (gesture.selection) line += " on " + gesture.selection->Name();
            reports.push_back(line);
        });
    }
    // Runs a frame, hands over the reports since the last call and empties the list. After a bare
    // RunFrame, reports stay in the list until the next call.
    std::vector<std::string> NextFrame() {
        RunFrame();
        return std::exchange(reports, {});
    }
    static SceneObject& MakeBox(const char* name, Vec2 place, float z = 0) {
        SceneObject& object = SceneObject::Create(name);
        object.SetPosition({place, z});
        object.Add<TouchBox>();
        return object;
    }

    // Members are initialised before the constructor's body runs, and the body already uses the
    // camera.
    Camera& camera = SceneObject::Create("camera").Add<Camera>();
    std::vector<std::string> reports;
};
// Half of 1334 by 750, the pixel that shows the world's origin.
constexpr Vec2 kMiddle{667, 375};
}  // namespace

TEST_F(GesturesTest, ADragKeepsTheObjectThatItStartedOn) {
    MakeBox("piece", {0, 0});
    MakeBox("other", {2, 0});
    Simulated::Press(kMiddle);
    EXPECT_THAT(NextFrame(), ElementsAre("down 667,375 by 0,0 on piece"));
    // A move of 20 pixels begins a drag here, so 19 still belong to a tap. The first report then
    // covers the whole way from the press, 100 pixels and not 81.
    Simulated::Move(kMiddle + Vec2{19, 0});
    EXPECT_THAT(NextFrame(), IsEmpty()) << "a trembling tap";
    Simulated::Move(kMiddle + Vec2{100, 0});
    EXPECT_THAT(NextFrame(), ElementsAre("drag 1 767,375 by 100,0 on piece"));
    Simulated::Move(kMiddle + Vec2{200, 0});
    Simulated::Release();
    // The release names the object under the finger, since "other" lies 2 units or 200 pixels to
    // the right, while the drag keeps its own. The end of the drag repeats the last movement,
    // which gives a flick its speed.
    EXPECT_THAT(NextFrame(), ElementsAre("drag 2 867,375 by 100,0 on piece", "up 867,375 by 0,0 on other",
                                         "drag 3 867,375 by 100,0 on piece"));
}

TEST_F(GesturesTest, AFingerThatRestsDoesNotFlick) {
    Simulated::Press(kMiddle);
    RunFrame();
    Simulated::Move(kMiddle + Vec2{100, 0});
    // The first of these frames reports the movement by 100, and the four without movement let it
    // fade, so the drag ends with 0,0.
    for (int i = 0; i < 5; ++i) NextFrame();
    Simulated::Release();
    EXPECT_THAT(NextFrame(), ElementsAre("up 767,375 by 0,0", "drag 3 767,375 by 0,0"));
}

TEST_F(GesturesTest, ASecondFingerTurnsADragIntoAPinch) {
    Simulated::Press(kMiddle);
    NextFrame();
    Simulated::Move(kMiddle + Vec2{20, 0});
    NextFrame();
    Simulated::Press(kMiddle + Vec2{120, 0}, 1);
    EXPECT_THAT(NextFrame(), ElementsAre("down 787,375 by 0,0", "drag 3 687,375 by 20,0"));
    EXPECT_EQ(TouchCount(), 2);
    // The fingers were at 687 and 787. Now they are at 687 and 827, so their middle goes from 737
    // to 757 and their gap from 100 to 140.
    Simulated::Move(kMiddle + Vec2{160, 0}, 1);
    EXPECT_THAT(NextFrame(), ElementsAre("pinch 1 757,375 by 20,0 gap 40"));
    Simulated::Move(kMiddle);
    EXPECT_THAT(NextFrame(), ElementsAre("pinch 2 747,375 by -10,0 gap 20"));
    Simulated::Release(1);
    EXPECT_THAT(NextFrame(), ElementsAre("up 827,375 by 0,0", "pinch 3 747,375 by 0,0 gap 0"));
    // The remaining finger starts afresh at 667,375, so its new drag is measured from there and
    // not from its first press.
    Simulated::Move(kMiddle + Vec2{0, 50});
    EXPECT_THAT(NextFrame(), ElementsAre("drag 1 667,425 by 0,50"));
}

TEST_F(GesturesTest, TheMouseWheelIsAPinchThatEndsByItself) {
    Simulated::Wheel(kMiddle, 1);
    EXPECT_THAT(NextFrame(), ElementsAre("pinch 1 667,375 by 0,0 gap 0", "pinch 2 667,375 by 0,0 gap 60"));
    Simulated::Wheel(kMiddle, -2);
    EXPECT_THAT(NextFrame(), ElementsAre("pinch 2 667,375 by 0,0 gap -120"));
    Simulated::Wheel(kMiddle + Vec2{50, 0}, 1);
    EXPECT_THAT(NextFrame(), ElementsAre("pinch 2 717,375 by 0,0 gap 60")) << "the mouse does not drag the map";
    // The pinch outlives the last turn of the wheel by this frame and ends in the next one.
    NextFrame();
    EXPECT_THAT(NextFrame(), ElementsAre("pinch 3 717,375 by 0,0 gap 0"));
    EXPECT_THAT(NextFrame(), IsEmpty());
}

/// Otherwise, the pinch would turn the finger's drag into one of the map.
TEST_F(GesturesTest, APressEndsAPinchByTheWheelUntilTheDragBegins) {
    Simulated::Wheel(kMiddle, 1);
    NextFrame();
    Simulated::Press(kMiddle);
    EXPECT_THAT(NextFrame(), ElementsAre("pinch 3 667,375 by 0,0 gap 0", "down 667,375 by 0,0"));
    // With the frame of the press these are six frames, too few for a long press, which would add
    // a report of its own.
    for (int i = 0; i < 5; ++i) {
        Simulated::Wheel(kMiddle, 1);
        EXPECT_THAT(NextFrame(), IsEmpty()) << "the wheel may still spin";
    }
    Simulated::Move(kMiddle + Vec2{20, 0});
    EXPECT_THAT(NextFrame(), ElementsAre("drag 1 687,375 by 20,0"));
    // The drag gets no closing report here: once it has begun, the wheel may pinch beside it.
    Simulated::Wheel(kMiddle, 1);
    EXPECT_THAT(NextFrame(), ElementsAre("pinch 1 667,375 by 0,0 gap 0", "pinch 2 667,375 by 0,0 gap 60"));
}

// At twice the height, one step of the wheel opens the gap by 120 pixels instead of 60. A drag
// still begins between 19 and 21 pixels.
TEST_F(GesturesTest, DistancesGrowWithTheWindow) {
    GameWindow::Resize(2668, 1500);
    Simulated::Press(kMiddle);
    NextFrame();
    Simulated::Move(kMiddle + Vec2{19, 0});
    EXPECT_THAT(NextFrame(), IsEmpty());
    Simulated::Move(kMiddle + Vec2{21, 0});
    EXPECT_THAT(NextFrame(), ElementsAre("drag 1 688,375 by 21,0"));
    Simulated::Release();
    RunFrame();
    NextFrame();
    Simulated::Wheel(kMiddle, 1);
    EXPECT_THAT(NextFrame(), ElementsAre("pinch 1 667,375 by 0,0 gap 0", "pinch 2 667,375 by 0,0 gap 120"));
}

TEST_F(GesturesTest, ALongPressIsReportedOnceAndOnlyForARestingFinger) {
    MakeBox("piece", {0, 0});
    Simulated::Press(kMiddle);
    // These eight frames and the silent one after them make nine, and the long press comes in the
    // tenth.
    for (int i = 0; i < 8; ++i) NextFrame();
    EXPECT_THAT(NextFrame(), IsEmpty());
    EXPECT_THAT(NextFrame(), ElementsAre("long 667,375 by 0,0 on piece"));
    for (int i = 0; i < 20; ++i) EXPECT_THAT(NextFrame(), IsEmpty());
    Simulated::Release();
    Simulated::Press(kMiddle);
    NextFrame();
    // 30 pixels make this a drag, so resting afterwards no longer counts as a long press.
    Simulated::Move(kMiddle + Vec2{30, 0});
    NextFrame();
    for (int i = 0; i < 20; ++i) EXPECT_THAT(NextFrame(), IsEmpty());
}

TEST_F(GesturesTest, AReleaseIsNeverReportedInTheFrameOfItsPress) {
    // Press and release are both waiting before the first frame. Reporting them together would
    // hide the tap from code that asks IsHeld once per frame, so the release moves to the second
    // frame.
    Simulated::Tap(kMiddle);
    RunFrame();
    EXPECT_TRUE(PrimaryPointer::WasPressed());
    EXPECT_TRUE(PrimaryPointer::IsHeld());
    RunFrame();
    EXPECT_FALSE(PrimaryPointer::WasPressed());
    EXPECT_TRUE(PrimaryPointer::WasReleased());
    EXPECT_FALSE(PrimaryPointer::IsHeld());
    EXPECT_EQ(PrimaryPointer::Position(), kMiddle);
    RunFrame();
    EXPECT_FALSE(PrimaryPointer::WasReleased());
    EXPECT_TRUE(Touches().empty());

    Simulated::PressKey(Key::Back);
    RunFrame();
    EXPECT_TRUE(Keys::WasPressed(Key::Back));
    Simulated::ReleaseKey(Key::Back);
    RunFrame();
    EXPECT_TRUE(Keys::WasReleased(Key::Back));
    EXPECT_FALSE(Keys::IsHeld(Key::Back));
}

TEST_F(GesturesTest, PickingFindsTheFrontmostObjectOfItsLayers) {
    RenderLayers().Set({"Default", "Cloud"});
    camera.SetLayers({"Default", "Cloud"});
    SceneObject& back = MakeBox("back", {0, 0}, 1);
    SceneObject& front = MakeBox("front", {0.2f, 0}, -1);
    SceneObject& drawnOnTop = MakeBox("drawn on top", {0, 0.2f}, 2);
    drawnOnTop.Add<Sprite>().SetSortingOrder(5);
    // The sorting order 5 beats the depth, although this object has the largest z. Between the
    // other two, the smaller z is in front.
    EXPECT_THAT(PickAllAt(camera, kMiddle), ElementsAre(&drawnOnTop, &front, &back));
    drawnOnTop.SetLayer(1);
    EXPECT_EQ(PickAt(camera, kMiddle), &drawnOnTop);
    // The value 1 selects layer 0 and not layer 1, so the object that has just moved to layer 1
    // drops out.
    EXPECT_EQ(PickAt(camera, kMiddle, 1), &front);
    front.Get<TouchBox>()->SetEnabled(false);
    EXPECT_EQ(PickAt(camera, kMiddle, 1), &back);
    back.SetActive(false);
    EXPECT_EQ(PickAt(camera, kMiddle, 1), nullptr);
    // The box on layer 1 reaches 50 pixels to each side of the middle, so 60 pixels miss it.
    EXPECT_EQ(PickAt(camera, kMiddle + Vec2{60, 0}, 2), nullptr);
    for (const char* name : {"older", "younger"}) MakeBox(name, {0, 0}).Add<Sprite>();
    EXPECT_EQ(PickAt(camera, kMiddle, 1)->Name(), "younger") << "the object drawn last is in front";
}

TEST_F(GesturesTest, TouchesAtTheCornersOfARoundBoxReachTheObjectBehind) {
    SceneObject& behind = MakeBox("behind", {0, 0}, 1);
    SceneObject& round = MakeBox("round", {0, 0});
    round.Get<TouchBox>()->SetRound(true);
    EXPECT_EQ(PickAt(camera, kMiddle + Vec2{48, 0}), &round);
    // The point is about 57 pixels from the centre, outside the circle of radius 50 but still
    // inside the square box behind it.
    EXPECT_EQ(PickAt(camera, kMiddle + Vec2{40, 40}), &behind);
}

namespace {
// Remembers the latest touch call and its place in world units, rounded.
class Paddle : public Component, public TouchTaker {
public:
    void TouchPressed(Vec3 point) override { last = "pressed " + Text(point.XY()); }
    void TouchDragged(Vec3 point) override { last = "dragged " + Text(point.XY()); }
    void TouchReleased(Vec3 point) override { last = "released " + Text(point.XY()); }
    std::string last;
    BOOST_DESCRIBE_CLASS(Paddle, (Component), (), (), ())
};
}  // namespace

template class RegisterClass<Paddle>;

TEST_F(GesturesTest, AnObjectCanTakeAllTouchesOfAFinger) {
    SceneObject& object = MakeBox("paddle", {2, 1});
    Paddle& taker = object.Add<Paddle>();
    Simulated::Press(Simulated::ScreenPointOf("paddle"));
    RunFrame();
    EXPECT_EQ(taker.last, "pressed 2,1");
    // The finger is now far outside the paddle's box around 2,1, yet the paddle goes on receiving
    // its touches.
    Simulated::Move(kMiddle);
    RunFrame();
    EXPECT_EQ(taker.last, "dragged 0,0");
    Simulated::Release();
    RunFrame();
    EXPECT_EQ(taker.last, "released 0,0");
    EXPECT_THROW(Simulated::ScreenPointOf("missing"), std::runtime_error);
}
