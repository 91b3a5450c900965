/*
 * Checks which objects lie under a point and which pointer events they receive. Components of the
 * tests and callbacks of buttons append words to one shared string, so a test compares the events
 * and their order in a single line. Heard returns that string and empties it, so each check covers
 * only what happened since the one before. Touches are given in coordinates around the middle of
 * the window and converted to window pixels on their way in.
 */
#include "engine/ui/pointer_events.h"

#include <gtest/gtest.h>

#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/hit.h"
#include "engine/ui/scene_kit.h"
#include "engine/ui/scroll_view.h"

namespace {
// Shared by all tests, therefore SetUp clears it before each one.
std::string heard;
}

/// Records the events that it receives, each with the name of its object.
class Ear : public Component, public PointerHandler {
public:
    // The kinds of events to receive, combined as bits. With 0, the component asks for none.
    unsigned uses = 0;
    unsigned PointerUses() const override { return uses; }
    void PointerDown(const PointerEvent&) override { Hear("down"); }
    void PointerUp(const PointerEvent&) override { Hear("up"); }
    void PointerClick(const PointerEvent&) override { Hear("click"); }
    void PointerEnter(const PointerEvent&) override { Hear("enter"); }
    void PointerExit(const PointerEvent&) override { Hear("exit"); }
    void DragBegins(const PointerEvent&) override { Hear("begin"); }
    void Dragged(const PointerEvent&) override { Hear("drag"); }
    void DragEnds(const PointerEvent&) override { Hear("end"); }
    void Selected() override { Hear("selected"); }
    void Deselected() override { Hear("deselected"); }

    BOOST_DESCRIBE_CLASS(Ear, (Component), (), (), ())

private:
    // The space after each word also ends the last one, so the expected strings end with a space.
    void Hear(const char* what) { heard += Object().Name() + '.' + what + ' '; }
};
template class RegisterClass<Ear>;

/// Refuses touches on the left half of the window.
class RightHalf : public Component, public TouchFilter {
public:
    // The point is in window pixels, so the middle of the window is at 667, not at 0. A touch at
    // {-15, 0} in the scene is refused and one at {15, 0} accepted.
    bool AcceptsTouch(Vec2 point, const Camera*) const override { return point.x > 667; }

    BOOST_DESCRIBE_CLASS(RightHalf, (Component), (), (), ())
};
template class RegisterClass<RightHalf>;

class PointerTest : public testing::Test, protected WindowScene {
protected:
    void SetUp() override { heard.clear(); }
    // Each call adds another component, so an object can listen twice and then reports each event
    // twice.
    static void Listen(SceneObject& object, unsigned uses) { object.Add<Ear>().uses = uses; }
    static std::string Heard() { return std::exchange(heard, {}); }
    static std::string HitsAt(Vec2 point) {
        std::string names;
        for (const WindowHit& hit : WindowHitsAt(Pixel(point))) names += hit.object->Name() + ' ';
        return names;
    }
};

TEST_F(PointerTest, HitsAreSortedFromFrontToBack) {
    SceneObject& back = MakeImage("back", top, {400, 400});
    MakeImage("child", back, {100, 100});
    SceneObject& front = MakeImage("front", top, {50, 50});
    Canvas& under = MakeWindowCanvas(&root);
    under.SetSorting(0, -1);
    MakeImage("under", under.Object(), {600, 600});
    Canvas& nested = SceneObject::Create("nested", &back).Add<Canvas>();
    nested.SetSorting(0, 5);
    MakeImage("above", nested.Object(), {20, 20});

    // The sorting of the canvases comes first: 5, then the scene's own, then -1. Within a canvas,
    // later siblings lie in front of earlier ones and children in front of their parents. So child
    // comes before back but after front.
    EXPECT_EQ(HitsAt({0, 0}), "above front child back under ");
    EXPECT_EQ(HitsAt({40, 0}), "child back under ");
    EXPECT_EQ(HitsAt({250, 0}), "under ");
    EXPECT_EQ(HitsAt({350, 0}), "");
    SetCanvasGate([](const Canvas& canvas) { return canvas.Object().Name() == "nested"; });
    EXPECT_EQ(HitsAt({0, 0}), "above ");
    // The gate has to be lifted, as the checks below need the other canvases again.
    SetCanvasGate(nullptr);
    front.Add<RightHalf>();
    EXPECT_EQ(HitsAt({-15, 0}), "child back under ");
    EXPECT_EQ(HitsAt({15, 0}), "front child back under ");
    front.Get<Image>()->SetCatchesTouch(false);
    front.Add<TouchArea>();
    EXPECT_EQ(HitsAt({15, 0}), "front child back under ") << "any part of an object may catch";
    // With its image no longer catching and its touch area disabled, front has no part left that
    // could be hit.
    front.Get<TouchArea>()->SetEnabled(false);
    auto& group = back.Add<AlphaGroup>();
    group.SetAlpha(0);
    EXPECT_EQ(HitsAt({0, 0}), "above child back under ") << "what is faded out still catches";
    // The group sits on back and also covers the child and the nested canvas, so only the other
    // canvas remains.
    group.SetBlocksTouches(false);
    EXPECT_EQ(HitsAt({0, 0}), "under ");
    under.SetEnabled(false);
    EXPECT_EQ(HitsAt({0, 0}), "");
}

TEST_F(PointerTest, TouchesReachWorldCanvasesThroughTheirCamera) {
    SceneObject& boardObject = SceneObject::Create("board");
    boardObject.SetLocalPosition({2, 1});
    boardObject.SetLocalScale({0.01f, 0.01f, 0.01f});
    auto& board = boardObject.Add<Canvas>();
    board.SetKind(CanvasKind::World);
    MakeImage("bubble", boardObject, {50, 50});
    // The board at {2, 1} is hit at {100, 50}, so a world unit takes 50 pixels. The bubble is 50 *
    // 0.01 = 0.5 units wide, which is 25 pixels, so 100 lies inside it and 130 outside.
    SceneObject::Create("boardCamera").Add<Camera>().SetHalfHeight(7.5f);
    EXPECT_EQ(HitsAt({100, 50}), "bubble ");
    EXPECT_EQ(HitsAt({130, 50}), "");
}

TEST_F(PointerTest, AClickNeedsPressAndReleaseOnTheSameObject) {
    SceneObject& button = MakeImage("button", top, {100, 100});
    MakeImage("icon", button, {20, 20});
    MakeImage("other", top, {100, 100}, {200, 0});
    Listen(button, TakesPress | TakesClick);
    Press({0, 0});
    // A long way, but nobody here takes drags, so it still ends in a click.
    Move({45, 0});
    Release({45, 0});
    EXPECT_EQ(Heard(), "button.down button.up button.click ") << "pressed on its icon, released beside it";
    Press({0, 0});
    // The button that was pressed learns of the release wherever it happens, but a click also
    // needs the finger to be on it. An object that is only released upon hears nothing.
    Release({200, 0});
    EXPECT_EQ(Heard(), "button.down button.up ");
    Press({200, 0});
    Release({0, 0});
    EXPECT_EQ(Heard(), "");
    EXPECT_TRUE(DeliverClick(button, {}));
    EXPECT_EQ(Heard(), "button.click ");
}

TEST_F(PointerTest, ADragGoesToTheNearestDraggableObjectUntilItsRelease) {
    SceneObject& list = MakeImage("list", top, {400, 400});
    SceneObject& card = MakeImage("card", list, {100, 100});
    Listen(list, TakesDrag);
    // Two listeners on the same object both get the drag. The second one also takes presses, yet
    // it stays silent on the press below, as the card is nearer to the finger.
    Listen(list, TakesDrag | TakesPress);
    Listen(card, TakesPress | TakesClick);
    Press({0, 0});
    // About 8.5 from the press, which is too short to begin a drag.
    Move({6, 6});
    EXPECT_EQ(Heard(), "card.down ") << "fingers tremble";
    Move({0, 20});
    // Far outside the list, which ends at 200. The drag still goes there.
    Move({0, 900});
    // The card doesn't take drags, so its press ends as soon as the list takes over the finger,
    // and no click follows.
    EXPECT_EQ(Heard(), "card.up list.begin list.begin list.drag list.drag list.drag list.drag ");
    Release({0, 900});
    EXPECT_EQ(Heard(), "list.end list.end ");
    Listen(card, TakesDrag);
    Press({0, 0});
    Move({0, 20});
    Release({0, 20});
    // When the pressed object is dragged itself, its press lasts until the release, and the end of
    // the drag comes after it.
    EXPECT_EQ(Heard(), "card.down card.begin card.drag card.up card.end ") << "a drag is no click";
}

TEST_F(PointerTest, AScrollViewThatCannotScrollPassesDragsOn) {
    SceneObject& outer = MakeImage("outer", top, {400, 400});
    SceneObject& inner = MakeImage("inner", outer, {300, 300});
    Listen(outer, TakesDrag);
    auto& scroll = inner.Add<ScrollView>();
    scroll.SetAxes(false, false);
    Press({0, 0});
    Move({0, 50});
    Release({0, 50});
    EXPECT_EQ(Heard(), "outer.begin outer.drag outer.end ");
    // One axis is enough to keep the drag: the finger moves vertically and the view scrolls only
    // sideways, but the outer object hears nothing.
    scroll.SetAxes(true, false);
    Press({0, 0});
    Move({0, 50});
    Release({0, 50});
    EXPECT_EQ(Heard(), "");
}

TEST_F(PointerTest, TouchesDoNotReachPartsThatAScrollViewClips) {
    SceneObject& view = MakeImage("view", top, {300, 300});
    // The row covers y from 100 to 200 and the view ends at 150, so 160 lies on the row but
    // outside the view.
    MakeImage("row", view, {300, 100}, {0, 150});
    auto& scroll = view.Add<ScrollView>();
    for (const bool mayScroll : {true, false}) {
        scroll.SetEnabled(mayScroll);
        EXPECT_EQ(HitsAt({0, 140}), "row view ");
        EXPECT_EQ(HitsAt({0, 160}), "");
    }
}

TEST_F(PointerTest, EnterAndExitFollowTheFinger) {
    Listen(MakeImage("left", top, {100, 100}, {-50, 0}), TakesHover | TakesSelect);
    Listen(MakeImage("right", top, {100, 100}, {50, 0}), TakesHover | TakesSelect);
    Move({-50, 0});
    Move({50, 0});
    EXPECT_EQ(Heard(), "left.enter left.exit right.enter ");
    Click({50, 0});
    Click({-50, 0});
    // The finger is gone, so the hover ends, but the selection stays: no left.deselected follows.
    // The selection moves only when another object is clicked.
    WindowPointers::Leave(0);
    EXPECT_EQ(Heard(), "right.selected right.exit left.enter right.deselected left.selected left.exit ");
}

TEST_F(PointerTest, AWindowClosedByAPressGetsNoClick) {
    SceneObject& window = MakeImage("window", top, {100, 100});
    Listen(window, TakesPress | TakesClick);
    auto& button = window.Add<Button>();
    // Hides the window while the press is still being handled. The listener has heard the press by
    // then but gets neither the release nor the click.
    button.pressed.Add([&] { window.SetActive(false); });
    Click({0, 0});
    EXPECT_EQ(Heard(), "window.down ");
}

TEST_F(PointerTest, AButtonReportsItsEventsAndStates) {
    SceneObject& object = MakeImage("button", top, {100, 100});
    auto& button = object.Add<Button>();
    button.pressed.Add([] { heard += "pressed "; });
    button.released.Add([] { heard += "released "; });
    button.clicked.Add([] { heard += "clicked "; });
    button.clicked.Add([] { heard += "clicked too "; });
    button.stateChanged.Add([](ButtonState state) { heard += std::to_string(static_cast<int>(state)) + ' '; });
    Move({0, 0});
    Click({0, 0});
    // State 1 is the hovered button, 2 the pressed one and 0 the idle or disabled one. Each change
    // of state is told before the event that belongs to it, and the callbacks of one event run in
    // the order in which they were added.
    EXPECT_EQ(Heard(), "1 2 pressed 1 released clicked clicked too ");

    MakeImage("behind", top, {100, 100}).SetFirstSibling();
    const Color color = object.Get<Image>()->GetColor();
    button.SetInteractable(false);
    EXPECT_EQ(Heard(), "0 ");
    Click({0, 0});
    EXPECT_EQ(Heard(), "");
    // A disabled button still catches the touch, so that it doesn't fall through to the image
    // behind.
    EXPECT_EQ(FirstWindowHit(Pixel({0, 0})).object, &object);
    EXPECT_EQ(object.Get<Image>()->GetColor(), color);
    button.SetInteractable(true);
    Press({0, 0});
    // Throws away the events of the press, so that the next check sees only what hiding the button
    // causes.
    Heard();
    object.SetActive(false);
    EXPECT_EQ(Heard(), "0 ") << "the button must not stay in its pressed state";
    Release({0, 0});
    object.SetActive(true);
    // The group on the parent silences the button completely: not even a state is reported.
    top.Add<AlphaGroup>().SetInteractable(false);
    Click({0, 0});
    EXPECT_EQ(Heard(), "");
}

TEST_F(PointerTest, TwoFingersClickAButtonOnlyOnce) {
    SceneObject& button = MakeImage("button", top, {100, 100});
    Listen(button, TakesClick);
    WindowPointers::Down(0, Pixel({-10, 0}));
    WindowPointers::Down(1, Pixel({10, 0}));
    // The first finger to leave makes the click. The second one was pressed on the same button,
    // but its release adds nothing.
    WindowPointers::Up(0, Pixel({-10, 0}));
    WindowPointers::Up(1, Pixel({10, 0}));
    EXPECT_EQ(Heard(), "button.click ");
    Click({0, 0});
    EXPECT_EQ(Heard(), "button.click ") << "the next tap counts again";
}

TEST_F(PointerTest, TheFingerThatBeganToDragLastMovesTheList) {
    SceneObject& list = MakeImage("list", top, {400, 400});
    Listen(list, TakesDrag);
    // A way of 20 in a single move both begins the drag and reports its first step.
    const auto drag = [](int finger, Vec2 from, Vec2 to) {
        WindowPointers::Down(finger, Pixel(from));
        WindowPointers::Move(finger, Pixel(to));
    };
    drag(0, {-100, 0}, {-100, 20});
    drag(1, {100, 0}, {100, 20});
    EXPECT_EQ(Heard(), "list.begin list.drag list.begin list.drag ");
    // The second finger has taken over the list, so moving and lifting the first one goes unheard,
    // without even an end.
    WindowPointers::Move(0, Pixel({-100, 30}));
    WindowPointers::Up(0, Pixel({-100, 30}));
    EXPECT_EQ(Heard(), "");
    // The finger was last seen at y = 20, so its release at 40 first reports the rest of the way
    // as a drag and then the end.
    WindowPointers::Up(1, Pixel({100, 40}));
    EXPECT_EQ(Heard(), "list.drag list.end ");
}
