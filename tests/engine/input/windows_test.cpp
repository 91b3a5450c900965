/*
 * Checks how windows, their buttons and text inputs react to presses, keys and the events of the
 * desktop. Some tests use simulated input, others push SDL events, and both wait in a queue until
 * a frame runs. The order in that queue is part of several tests, because held keys and focus
 * decide what a later event does.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/input/gestures.h"
#include "engine/input/pointer.h"
#include "engine/input/simulate.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/hit.h"
#include "engine/ui/scene_kit.h"
#include "engine/ui/text_input.h"
#include "frames.h"

namespace {
/// Records when the application is paused and resumed.
class PauseRecorder : public Component {
public:
    void AppPaused(bool paused) override { heard += paused ? "pause " : "resume "; }

    // Static, so that the test can read it without the component. The test empties it after each
    // step.
    static inline std::string heard;
    BOOST_DESCRIBE_CLASS(PauseRecorder, (Component), (), (), ())
};
}  // namespace

template class RegisterClass<PauseRecorder>;

class WindowInputTest : public testing::Test, protected WindowScene {};

/// A press that closes a window must not count for the board behind the window.
TEST_F(WindowInputTest, APressThatClosesAWindowStillBelongsToTheWindow) {
    SceneObject& window = MakeImage("window", top, {200, 100});
    window.Add<Button>().pressed.Add([&] { window.SetActive(false); });
    std::string heard;
    Gestures::FingerDown().Add([&](const Gesture& gesture) {
        // The answer must be the window even if its handler has already run and made it inactive.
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
    // This button spans 0 to 200 across and 50 to 150 in height, so a tap on the centre of the
    // inactive one, at 0,0, would miss it.
    MakeImage("button", top, {200, 100}, {100, 100}).Add<Button>().clicked.Add([&] { ++clicks; });
    Simulated::Tap(Simulated::ScreenPointOf("windows/canvas/button"));
    // The first frame handles the press and the second the release, which makes the click.
    RunFrame();
    EXPECT_EQ(clicks, 0);
    RunFrame();
    EXPECT_EQ(clicks, 1);
}

TEST_F(WindowInputTest, OnlyAHiddenWindowPausesTheGame) {
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    top.Add<PauseRecorder>();
    const auto heardAfter = [](std::initializer_list<SDL_WindowEventID> events) {
        for (const SDL_WindowEventID what : events) {
            SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(what)}};
            SDL_PushEvent(&event);
        }
        RunFrame();
        return std::exchange(PauseRecorder::heard, "");
    };
    // Being restored is no reason to resume if the game was not paused before.
    EXPECT_EQ(heardAfter({SDL_WINDOWEVENT_MAXIMIZED, SDL_WINDOWEVENT_RESTORED}), "");
    // Both events arrive in one frame and both hide the window, but the pause is announced once.
    EXPECT_EQ(heardAfter({SDL_WINDOWEVENT_HIDDEN, SDL_WINDOWEVENT_MINIMIZED}), "pause ");
    EXPECT_EQ(heardAfter({SDL_WINDOWEVENT_SHOWN, SDL_WINDOWEVENT_RESTORED}), "resume ");
}

/// Otherwise, an object in the player's hand would follow the mouse after the return, without a pressed button.
TEST_F(WindowInputTest, AnotherWindowsFocusEndsADrag) {
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    Simulated::Press(Pixel({0, 0}));
    RunFrame();
    EXPECT_EQ(TouchCount(), 1);
    SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}};
    SDL_PushEvent(&event);
    RunFrames(2);
    EXPECT_EQ(TouchCount(), 0);
}

TEST_F(WindowInputTest, KeysReachTheFocusedText) {
    SceneObject& field = MakeImage("field", top, {200, 30});
    TextInput& input = field.Add<TextInput>();
    input.label = &MakeBox("text", &field, {200, 30}).Object().Add<Label>();
    // No text has the focus yet, so these letters must vanish and not wait for the input that gets
    // it next.
    Simulated::Type("lost");
    RunFrame();
    input.Focus();
    // Letters and keys keep their order within the frame: "ab" becomes "a", then "aé", and after
    // Home the "x" goes to the front.
    Simulated::Type("ab");
    Simulated::PressKey(Key::Backspace);
    Simulated::Type("é");
    Simulated::PressKey(Key::Home);
    Simulated::Type("x");
    RunFrame();
    EXPECT_EQ(input.Text(), "xaé");
}

TEST_F(WindowInputTest, ControlCopiesCutsAndPastes) {
    // SDL's clipboard needs the video subsystem, and the offscreen driver provides it without a
    // display.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
    ASSERT_EQ(SDL_SetClipboardText("ABCD-1234\n"), 0) << SDL_GetError();
    SceneObject& field = MakeImage("field", top, {200, 30});
    TextInput& input = field.Add<TextInput>();
    input.Focus();
    // All these keys are pressed and released within one frame.
    const auto press = [](std::string_view letters, bool withControl) {
        if (withControl) Simulated::PressKey(Key::LeftControl);
        for (const char letter : letters) Simulated::PressKey(Key(letter)), Simulated::ReleaseKey(Key(letter));
        if (withControl) Simulated::ReleaseKey(Key::LeftControl);
        RunFrame();
    };
    // A key press alone writes nothing. Letters come from text events, and this helper sends none.
    press("v", false);
    EXPECT_EQ(input.Text(), "");
    // The line break at the end of the copied text is dropped on the way into the input.
    press("v", true);
    EXPECT_EQ(input.Text(), "ABCD-1234");
    input.SetText("word");
    // Selects all, copies, pastes over the selection and pastes once more behind it, which doubles
    // the word.
    press("acvv", true);
    EXPECT_EQ(input.Text(), "wordword");
    input.SetText("cut");
    press("ax", true);
    EXPECT_EQ(input.Text(), "");
    press("v", true);
    EXPECT_EQ(input.Text(), "cut");
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

TEST_F(WindowInputTest, ControlIsForShortcutsOnEachKeyboard) {
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    TextInput& input = MakeImage("field", top, {200, 30}).Add<TextInput>();
    // One key press together with the text that the system makes of it. The input is not emptied
    // between strokes, so `expected` is the whole text so far.
    struct Stroke {
        SDL_Keycode held;  ///< pressed before the key and released after it
        SDL_Scancode place;
        SDL_Keycode label;
        const char* types;
        const char* expected;
    };
    constexpr SDL_Keycode kEf = 0x444, kChe = 0x447, kEs = 0x441;  // the Cyrillic letters on the keys A, X and C
    // Control with a key drops the text, but text without a key is kept, as are the letters typed
    // with Shift or the right Alt. The last three strokes work by the place of the key, although
    // its label is Cyrillic: A selects all, and so X empties the input.
    const Stroke strokes[] = {
        {SDLK_LSHIFT, SDL_SCANCODE_A, kEf, "Ф", "Ф"},
        {SDLK_RALT, SDL_SCANCODE_Q, SDLK_q, "@", "Ф@"},
        {SDLK_LCTRL, SDL_SCANCODE_1, SDLK_1, "1", "Ф@"},
        {SDLK_LCTRL, SDL_SCANCODE_UNKNOWN, 0, "你好",
         "Ф@你好"},  // an input method is switched off, and finishes a word
        {SDLK_LCTRL, SDL_SCANCODE_A, kEf, "ф", "Ф@你好"},
        {SDLK_LCTRL, SDL_SCANCODE_C, kEs, "с", "Ф@你好"},
        {SDLK_LCTRL, SDL_SCANCODE_X, kChe, "ч", ""},
    };
    input.Focus();
    for (const auto& [held, place, label, types, expected] : strokes) {
        const auto send = [](Uint32 type, SDL_Scancode scancode, SDL_Keycode code) {
            SDL_Event event{.key = {.type = type, .keysym = {.scancode = scancode, .sym = code}}};
            SDL_PushEvent(&event);
        };
        send(SDL_KEYDOWN, SDL_SCANCODE_UNKNOWN, held);
        // A label of 0 stands for text that arrives without any key press.
        if (label != 0) send(SDL_KEYDOWN, place, label);
        SDL_Event text{.text = {.type = SDL_TEXTINPUT}};
        SDL_strlcpy(text.text.text, types, sizeof text.text.text);
        SDL_PushEvent(&text);
        // Released after the text, so that the text is judged while the key is still held.
        send(SDL_KEYUP, SDL_SCANCODE_UNKNOWN, held);
        RunFrame();
        EXPECT_EQ(input.Text(), expected);
    }
}

TEST_F(WindowInputTest, KeysDoNotReachACoveredText) {
    TextInput& input = MakeImage("field", top, {200, 30}).Add<TextInput>();
    input.Focus();
    SceneObject& window = MakeImage("window", top, {300, 200});
    Simulated::Type("lost");
    RunFrame();
    window.SetActive(false);
    // The focus was lost when the window covered the input, and it doesn't return when the window
    // goes.
    Simulated::Type("lost");
    RunFrame();
    EXPECT_EQ(input.Text(), "");
    EXPECT_FALSE(input.IsFocused());
}
