#include <gtest/gtest.h>

#include "engine/input/gestures.h"
#include "engine/input/simulate.h"
#include "engine/scene/frame.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/hit.h"
#include "engine/ui/scene_kit.h"
#include "engine/ui/text_input.h"

class WindowInputTest : public testing::Test, protected WindowScene {};

/// A press that closes a window must not count for the board behind the window.
TEST_F(WindowInputTest, APressThatClosesAWindowStillBelongsToTheWindow) {
    SceneObject& window = MakeImage("window", top, {200, 100});
    window.Add<Button>().pressed.Add([&] { window.SetActive(false); });
    std::string heard;
    Gestures::FingerDown().Add([&](const Gesture& gesture) {
        const WindowHit hit = FirstWindowHit(gesture.position);
        heard = hit.object ? hit.object->Name() : "board";
    });
    Simulated::Press(Simulated::ScreenPointOf("windows/canvas/window"));
    RunFrame();
    EXPECT_EQ(heard, "window");
    EXPECT_FALSE(window.IsActive());
}

TEST_F(WindowInputTest, ATapClicksOneFrameLater) {
    int clicks = 0;
    // an inactive object of the same name, which must be ignored
    MakeImage("button", top, {200, 100}).SetActive(false);
    MakeImage("button", top, {200, 100}, {100, 100}).Add<Button>().clicked.Add([&] { ++clicks; });
    Simulated::Tap(Simulated::ScreenPointOf("windows/canvas/button"));
    RunFrame();
    EXPECT_EQ(clicks, 0);
    RunFrame();
    EXPECT_EQ(clicks, 1);
}

TEST_F(WindowInputTest, KeysReachTheFocusedText) {
    SceneObject& field = MakeImage("field", top, {200, 30});
    TextInput& input = field.Add<TextInput>();
    input.label = &MakeBox("text", &field, {200, 30}).Object().Add<Label>();
    Simulated::Type("lost");
    RunFrame();
    input.Focus();
    Simulated::Type("ab");
    Simulated::PressKey(Key::Backspace);
    Simulated::Type("é");
    Simulated::PressKey(Key::Home);
    Simulated::Type("x");
    RunFrame();
    EXPECT_EQ(input.Text(), "xaé");
}
