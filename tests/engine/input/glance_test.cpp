/*
 * Checks which taps are ignored because the player can't yet have seen what they hit, or because
 * they are the second half of a double tap. The fixture builds a panel with a button, covers it
 * and counts clicks on the button and touches on the board. Time comes from fixed frame steps, so
 * pauses are exact, and most tests first hide the cover and let the scene age. Later tests stretch
 * single frames or add stamped mouse events, to separate the time of a tap from the frame that
 * reads it.
 */
#include "engine/ui/glance.h"

#include <gmock/gmock.h>

#include <functional>

#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/input/events.h"
#include "engine/input/gestures.h"
#include "engine/input/simulate.h"
#include "engine/scene/frame.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/price_tag.h"
#include "engine/ui/scene_kit.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text_input.h"

/// A button with a price, in the middle of the screen and in front of the board. The image `cover` hides it at first.
class GlanceTest : public testing::Test, protected WindowScene {
protected:
    // The step is set before the first frame runs. The final second lets the new scene grow old,
    // so that its creation doesn't count as a change in the tests.
    GlanceTest() {
        ClockControl::UseFixedStep(0.05, 0);
        clock.Start();
        button.Add<Button>().clicked.Add([this] { ++clicks; });
        Gestures::FingerDown().Add([this](const Gesture&) { ++touches; });
        Run(1);
    }
    static void Run(double seconds) {
        // Rounding matters: 0.15 / 0.05 is slightly below 3 in floating point and would be cut to
        // 2 frames. The count assumes steps of 0.05 s, so a test that changes the step must
        // restore it before it relies on these seconds.
        for (long frames = std::lround(seconds / 0.05); frames > 0; --frames) RunFrame();
    }
    // Queues press and release without running a frame, so both wait for the next one.
    static void HastyTap(Vec2 point) {
        Simulated::Press(Pixel(point));
        Simulated::Release();
    }
    static void TapAt(Vec2 point) {
        HastyTap(point);
        // Two frames are needed, because the release of a hasty tap is handled one frame after its
        // press.
        Run(0.1);
    }
    /// Adds a mouse event with the time stamp `time`, if `time` is in [lastRead, now).
    void ReportMouse(InputEvent::Kind kind, double time, double lastRead, double now) {
        // The interval is half open, so an event on the border of two frames is added once and not
        // twice.
        if (time < lastRead || time >= now) return;
        // The stamp lies as far before the clock as `time` lies before `now`: a tap at 0.9 read at
        // 1.0 is stamped 100 ms ago.
        const auto stamp = static_cast<std::uint32_t>(clock.Milliseconds() - std::lround((now - time) * 1000));
        InputEvents::Add({.kind = kind, .point = Pixel({}), .stamp = stamp});
    }
    // Counts only the clicks of this tap. It also lets 0.1 s pass, which tests with exact times
    // have to subtract.
    int ClicksOfATap(Vec2 point = {}) {
        clicks = 0;
        TapAt(point);
        return clicks;
    }
    SceneObject& AddLabel(std::string_view text, SceneObject& parent) {
        SceneObject& object = MakeBox("label", &parent, {100, 20}).Object();
        object.Add<Label>().SetText(text);
        return object;
    }

    // The order of these members matters: parents come before their children, and the cover and
    // the glass come after the panel, which puts them in front of it.
    SceneObject& panel = MakeImage("panel", top, {400, 300});
    SceneObject& title = AddLabel("Seeds", panel);
    SceneObject& button = MakeImage("button", panel, {200, 100});
    SceneObject& caption = AddLabel("Start for 20", button);
    SceneObject& light = MakeImage("light", button, {200, 100});
    SceneObject& price = AddLabel("25", button);
    SceneObject& cover = MakeImage("cover", top, {600, 400});
    SceneObject& glass = MakeBox("glass", &top, {600, 400}).Object();
    int clicks = 0, touches = 0;
    Stopwatch clock;
};

TEST_F(GlanceTest, ATapIsIgnoredIfTheButtonHasJustChanged) {
    // The glass has no image, so it needs a TouchArea to catch taps. In the other tests it lets
    // them through.
    glass.Add<TouchArea>();
    const auto reset = [&] {
        // The light, the cover and the glass start hidden, and a case shows the one that it needs.
        // The second that follows makes this state familiar.
        panel.SetActive(true), light.SetActive(false), cover.SetActive(false), glass.SetActive(false);
        caption.Get<Label>()->SetText("Start for 20"), title.Get<Label>()->SetText("Seeds");
        Run(1);
    };
    // Plays a paying tap on the button without sending one. Afterwards a second passes before the
    // change, and the change still counts as a result of the payment.
    const auto pay = [&] {
        const Glance::Telling telling(&button);
        Glance::Pressed({}, Glance::Time());
        Glance::TapHadConsequences();
    };
    // News is what could alter the meaning of a tap: a panel, a covering image that goes, other
    // words or another action. Digits, dots, lights and transparent covers are not. Two cases
    // change something and restore it before the frame runs, which shows that frames are compared
    // and not single calls.
    const struct {
        const char* what;
        std::function<void()> before, change;
        bool isNews;
    } cases[] = {
        {"the panel appears", [&] { panel.SetActive(false); }, [&] { panel.SetActive(true); }, true},
        {"a window in front of the button closes", [&] { cover.SetActive(true); }, [&] { cover.SetActive(false); },
         true},
        {"a transparent window in front of the button closes", [&] { glass.SetActive(true); },
         [&] { glass.SetActive(false); }, false},
        {"the caption changes", [] {}, [&] { caption.Get<Label>()->SetText("Open for 25"); }, true},
        {"a light on the button goes out", [&] { light.SetActive(true); }, [&] { light.SetActive(false); }, false},
        {"only the number in the caption changes", [] {}, [&] { caption.Get<Label>()->SetText("Start for 19"); },
         false},
        {"only dots are added to the caption", [] {}, [&] { caption.Get<Label>()->SetText("Start for 20..."); }, false},
        {"the same caption is set again", [] {},
         [&] { caption.Get<Label>()->SetText(""), caption.Get<Label>()->SetText("Start for 20"); }, false},
        {"the button's action changes", [] {}, [&] { Glance::Changed(button); }, true},
        {"another text of the window changes", [] {}, [&] { title.Get<Label>()->SetText("Eggs"); }, false},
        {"another text of the window changes because of a payment", pay, [&] { title.Get<Label>()->SetText("Eggs"); },
         true},
        {"a number on the button changes because of a payment", pay, [&] { price.Get<Label>()->SetText("24"); }, false},
        {"the panel shows the same content again", [] {}, [&] { panel.SetActive(false), panel.SetActive(true); },
         false},
        {"nothing changes", [] {}, [] {}, false},
    };
    for (const auto& [what, before, change, isNews] : cases) {
        SCOPED_TRACE(what);
        reset();
        before();
        Run(1);
        change();
        // The change is on the screen for one frame, 0.05 s, when the first tap begins.
        RunFrame();
        EXPECT_EQ(ClicksOfATap(), isNews ? 0 : 1);
        Run(0.1);
        EXPECT_EQ(ClicksOfATap(), isNews ? 0 : 1);
        // The second tap began 0.25 s after the change and is still ignored if there was news.
        // This pause puts the third at 0.5 s, when the wait must be over.
        Run(0.15);
        EXPECT_EQ(ClicksOfATap(), 1);
    }
}

TEST_F(GlanceTest, TheLogExplainsWhyAButtonHasIgnoredATap) {
    std::vector<std::string> log;
    SetLogCallback([&](std::string_view text, const CallStack&, LogKind) { log.emplace_back(text); });
    // No frame runs between this line and the tap, so the cover has disappeared at the very moment
    // of the press.
    cover.SetActive(false);
    TapAt({});
    TapAt({250, 0});  // the board, which the cover has hidden as well
    EXPECT_THAT(log, testing::ElementsAre("ignored a tap on canvas/button: canvas/cover had just disappeared"));

    Run(1);
    log.clear();
    Simulated::Press(Pixel({}));
    RunFrame();
    // The caption changes under the resting finger. The tap is ignored although the press came
    // before the change, because the release would now accept a different offer.
    caption.Get<Label>()->SetText("Open for 25");
    RunFrame();
    Simulated::Release();
    RunFrame();
    EXPECT_THAT(log, testing::ElementsAre("ignored a tap on canvas/button: canvas/label had just changed its text"));

    Run(1);
    log.clear();
    TapAt({});
    button.Get<Button>()->SetInteractable(false);
    caption.Get<Label>()->SetText("Closed");
    TapAt({});
    EXPECT_THAT(log, testing::IsEmpty()) << "one tap was heard, and the other one met a disabled button";
    // The callback refers to the local `log`, so it must be gone before the test returns.
    SetLogCallback(nullptr);
}

TEST_F(GlanceTest, ACaptionThatKeepsChangingDoesNotBlockTaps) {
    cover.SetActive(false);
    int taps = 0, heard = 0;
    for (int step = 0; step < 40; ++step) {
        caption.Get<Label>()->SetText(step % 2 == 0 ? "Start >" : "Start >>");
        Run(0.2);
        // The first five changes may still block taps, while it becomes clear that the caption is
        // a moving one. After that, a tap 0.2 s after a change must count, though a single change
        // blocks taps for longer.
        if (step < 5) continue;
        ++taps;
        heard += ClicksOfATap();
    }
    EXPECT_EQ(heard, taps);
}

TEST_F(GlanceTest, APanelCreatedInALongFrameIsVisibleOnlyAfterIt) {
    cover.SetActive(false);
    panel.SetActive(false);
    Run(1);
    panel.SetActive(true);
    // If the panel's age were counted from the start of this frame, it would seem two seconds old
    // in the next one and the tap would pass. No click shows that its age begins when the frame is
    // over.
    ClockControl::UseFixedStep(2, 0);  // the frame that creates the panel takes two seconds
    clicks = 0;
    HastyTap({});
    RunFrame();
    ClockControl::UseFixedStep(0.05, 0);
    RunFrame();
    EXPECT_EQ(clicks, 0);
}

TEST_F(GlanceTest, TheBoardBelowAClosedWindowWaitsForTapsButNotForDrags) {
    Run(1);
    touches = 0;
    cover.SetActive(false);
    Run(0.1);
    // The point 250 lies inside the cover, which reached 300 to each side, but outside the panel,
    // which reaches 200. The tap therefore meets the board where the window was a moment ago.
    TapAt({250, 0});
    EXPECT_EQ(touches, 0);
    TapAt({400, 0});
    EXPECT_EQ(touches, 1) << "a tap beside the closed window counts";
    Simulated::Press(Pixel({250, 0}));
    RunFrame();
    // The movement makes this touch a drag, which the board hears of although the cover closed
    // only about 0.3 s before.
    Simulated::Move(Pixel({280, 0}));
    RunFrame();
    EXPECT_EQ(touches, 2);
    Simulated::Release();
    Run(0.5);
    TapAt({250, 0});
    EXPECT_EQ(touches, 3);
}

TEST_F(GlanceTest, ATapIsIgnoredIfAnythingInItsRowHasJustChanged) {
    cover.SetActive(false);
    // Rows are told apart as children of the list's content, so this test needs a real scroll view
    // around them.
    ScrollView& list = panel.Add<ScrollView>();
    Rectangle& content = MakeBox("content", &panel, {300, 600});
    list.content = &content;
    SceneObject& row = MakeImage("row", content.Object(), {300, 100});
    SceneObject& name = AddLabel("Ada", row);
    SceneObject& otherRow = MakeImage("row", content.Object(), {300, 100}, {0, 110});
    SceneObject& otherName = AddLabel("Bo", otherRow);
    MakeImage("agree", row, {100, 50}).Add<Button>().clicked.Add([this] { ++clicks; });
    Run(1);
    // A change in the other row leaves this button alone. The same change in its own row blocks it
    // below, because the tap may have been meant for Ada and would now concern Bo.
    otherName.Get<Label>()->SetText("Cy");
    EXPECT_EQ(ClicksOfATap(), 1);
    name.Get<Label>()->SetText("Bo");
    EXPECT_EQ(ClicksOfATap(), 0);
}

TEST_F(GlanceTest, ADoubleTapPaysOnceAndSteadyTapsPayEach) {
    cover.SetActive(false);
    void (*deal)() = nullptr;
    // The handler reads `deal` when it is called, so one handler serves all cases and the loop
    // only exchanges the function.
    button.Get<Button>()->clicked.Add([&] { deal(); });
    const auto pay = &Glance::TapHadConsequences, renew = &Glance::TapReplacedOffers;
    // The pause counts from the release: after a press held for 0.5 s, a second one 0.1 s later
    // still belongs to the double tap. For payments, a pause of 0.2 s is too short and 0.25 s is
    // enough. New offers need longer, since 0.5 s is still too short and 0.75 s is enough.
    const struct {
        void (*deal)();
        double held, pause;  ///< seconds
        int payments;
    } cases[] = {{pay, 0.05, 0.05, 1},   {pay, 0.05, 0.2, 1},  {pay, 0.05, 0.3, 2},
                 {pay, 0.1, 0.25, 2},    {pay, 0.05, 0.45, 2}, {pay, 0.5, 0.1, 1},
                 {renew, 0.05, 0.45, 1}, {renew, 0.1, 0.5, 1}, {renew, 0.05, 0.75, 2}};
    for (const auto& [dealt, held, pause, payments] : cases) {
        SCOPED_TRACE(testing::Message() << "held for " << held << ", again after " << pause);
        deal = dealt;
        // Without this second, the last payment of one case would block the first tap of the next.
        Run(1);
        clicks = 0;
        for (int taps = 0; taps < 2; ++taps) {
            Simulated::Press(Pixel({}));
            Run(held);
            Simulated::Release();
            Run(pause);
        }
        EXPECT_EQ(clicks, payments);
    }
}

TEST_F(GlanceTest, TapsCountByTheirOwnTimeHoweverLongFramesTake) {
    cover.SetActive(false);
    button.Get<Button>()->clicked.Add(&Glance::TapHadConsequences);
    const struct {
        const char* what;
        std::vector<double> taps;       ///< in seconds
        double slowFrameAt, slowFrame;  ///< the frame at the time `slowFrameAt` takes `slowFrame` seconds
        int payments;
    } cases[] = {
        {"steady taps", {0, 0.4, 0.8, 1.2, 1.6}, 0, 0, 5},
        {"a double tap", {0, 0.15}, 0, 0, 1},
        {"a slow double tap", {0, 0.28}, 0, 0, 1},
        {"the payment takes long", {0, 0.28}, 0.1, 0.3, 1},
        {"the frame after the payment takes long", {0, 0.28}, 0.2, 1, 1},
        {"both taps fall into one frame", {0, 0.2}, 0, 0.5, 1},
        {"the player keeps tapping while the game hangs", {0, 0.3, 0.6, 0.9}, 0, 1.2, 1},
        {"the player keeps tapping until the game continues", {0, 0.3, 0.6, 0.9}, 0.1, 1.2, 1},
    };
    for (const double usualFrame : {1 / 60.0, 0.1, 0.2}) {
        for (const auto& [what, taps, slowFrameAt, slowFrame, payments] : cases) {
            // Shifts the taps against the frames: with frames of 0.1 s they begin at 0, 0.03, 0.06
            // and 0.09 s, so that borders between frames fall at different places.
            for (double begin = 0; begin < usualFrame; begin += 0.03) {
                SCOPED_TRACE(Format("{0}, {1:F2} s after a frame of {2:F2} s", what, begin, usualFrame));
                ClockControl::UseFixedStep(usualFrame, 0);
                for (int frames = 0; frames < 30; ++frames) RunFrame();
                clicks = 0;
                // Each pass runs a frame and then adds the events that happened during it, between
                // `read` and `now`. The next frame handles them late, as in a real game, and only
                // their stamps tell when they happened.
                for (double read = 0, now = 0; now < 3; read = now) {
                    // Picks the one frame that contains the moment `slowFrameAt`. With frames of
                    // 0.1 s and a slow one of 0.3 s at 0.1, it lasts from 0.1 to 0.4 and swallows
                    // a tap at 0.28. A slow frame of 0 changes nothing, because the longer time
                    // wins.
                    const bool isSlow = now <= begin + slowFrameAt && begin + slowFrameAt < now + usualFrame;
                    const double frame = std::max(usualFrame, isSlow ? slowFrame : 0);
                    ClockControl::UseFixedStep(frame, 0);
                    RunFrame();
                    now += frame;
                    for (const double tap : taps) {
                        ReportMouse(InputEvent::Kind::Press, begin + tap, read, now);
                        ReportMouse(InputEvent::Kind::Release, begin + tap + 0.08, read, now);
                    }
                }
                EXPECT_EQ(clicks, payments);
            }
        }
    }
}

TEST_F(GlanceTest, TheSecondTapOfADoubleTapNeverPaysHoweverLongFramesTake) {
    cover.SetActive(false);
    button.Get<Button>()->clicked.Add(&Glance::TapHadConsequences);
    const struct {
        const char* what;
        int quickFrames;  ///< number of frames between the payment and the slow frame
        double slowFrame, pause;
        int payments;
    } cases[] = {
        {"the payment itself takes long", 0, 0.4, 0, 1},
        {"the frame after the payment takes long", 1, 0.4, 0, 1},
        {"the player has not seen the result yet", 0, 2, 0.05, 1},
        {"the player has had time to see the result", 0, 2, 0.3, 2},
    };
    for (const auto& [what, quickFrames, slowFrame, pause, payments] : cases) {
        SCOPED_TRACE(what);
        Run(1);
        clicks = 0;
        HastyTap({});
        // The click comes in the second frame, so the payment has just been made if there are no
        // quick frames.
        Run(0.05 * (2 + quickFrames));
        ASSERT_EQ(clicks, 1);
        // With no pause, the second tap is waiting before the slow frame begins. Otherwise it
        // follows that frame, and `pause` is all the time the player has had to look at the
        // result.
        if (pause == 0) HastyTap({});
        ClockControl::UseFixedStep(slowFrame, 0);
        RunFrame();
        ClockControl::UseFixedStep(0.05, 0);
        Run(pause);
        if (pause > 0) HastyTap({});
        Run(0.1);
        EXPECT_EQ(clicks, payments);
    }
}

TEST_F(GlanceTest, ASlowDoubleTapDoesNotPressAButtonBehindAClosedOffer) {
    cover.SetActive(false);
    // The sheet is a canvas of its own and the row a part of the button's canvas. Only what
    // disappears with a whole canvas holds back taps on the button behind.
    SceneObject& sheet = MakeWindowCanvas(&root).Object();
    SceneObject& row = MakeBox("row", &top, {200, 100}).Object();
    // Both points lie on the offer and on the button behind it, which are 200 wide, but 120 apart
    // from each other.
    const Vec2 left(-60, 0), right(60, 0);
    const struct {
        const char* what;
        SceneObject& gone;
        bool hasPaid;
        Vec2 next;
        double pause;  ///< in seconds
        int clicks;
    } cases[] = {
        {"the second half of a slow double tap", sheet, true, left, 0.45, 0},
        {"a tap after enough time to aim", sheet, true, left, 0.85, 1},
        {"a tap beside the button that has disappeared", sheet, true, right, 0.45, 1},
        {"a window was only closed", sheet, false, left, 0.45, 1},
        {"the next row of a list moves up", row, true, left, 0.45, 1},
    };
    for (const auto& [what, gone, hasPaid, next, pause, expected] : cases) {
        SCOPED_TRACE(what);
        gone.SetActive(true);
        SceneObject& offer = MakeImage("offer", gone, {200, 100});
        offer.Add<Button>().clicked.Add([&gone, hasPaid] {
            if (hasPaid) Glance::TapHadConsequences();
            gone.SetActive(false);
        });
        Run(1);
        TapAt(left);
        // Proves that the first tap reached the offer and not the button behind it.
        ASSERT_FALSE(gone.IsActive());
        // TapAt has already used 0.1 s, so `pause` runs from the first press to the second.
        Run(pause - 0.1);
        EXPECT_EQ(ClicksOfATap(next), expected);
        // The next case may use the same parent, where a remaining offer would catch its taps.
        offer.Destroy();
        Run(1);
    }
}

TEST_F(GlanceTest, TapsForAFreeButtonPayNothingWhenItBeginsToCost) {
    cover.SetActive(false);
    price.Add<PriceTag>();
    const struct {
        const char* what;
        // Tapping on every 0.4 s keeps renewing the wait, so such a player never pays. The fourth
        // case pauses for 0.8 s between 0.5 and 1.3, and from then on each tap pays.
        std::vector<double> taps;  ///< in seconds after the price appeared
        int clicks;
    } cases[] = {
        {"the player keeps tapping", {-0.4, 0.1, 0.5, 0.9, 1.3, 1.7, 2.1, 2.5, 2.9, 3.3}, 0},
        {"the player pauses too briefly to see the price", {-0.4, 0.75}, 0},
        {"the player has seen the price", {-0.4, 1.1}, 1},
        {"the player stops, looks, and then pays steadily", {-0.4, 0.1, 0.5, 1.3, 1.7, 2.1}, 3},
        {"the player has not tapped here before", {0.45, 0.85, 1.25}, 3},
    };
    for (const auto& [what, taps, expected] : cases) {
        SCOPED_TRACE(what);
        price.Get<Label>()->SetText("Free");
        // This point is on the panel but above the button. The tap and the two seconds after it
        // part the cases, so that the last one begins without recent taps on the button.
        TapAt({0, 140});
        Run(2);
        double now = -0.5;
        const auto runUntil = [&](double time) {
            Run(time - now);
            now = time;
        };
        int paid = 0;
        for (const double tap : taps) {
            // The price appears at time 0, just before the first tap with a positive time.
            if (now < 0 && tap > 0) {
                runUntil(0);
                price.Get<Label>()->SetText("25");
            }
            runUntil(tap);
            const int clicksOfTap = ClicksOfATap();
            // Keeps `now` in step with the 0.1 s that the tap has taken.
            now += 0.1;
            // Clicks on the free button are not payments.
            if (tap > 0) paid += clicksOfTap;
        }
        EXPECT_EQ(paid, expected);
    }
}

TEST_F(GlanceTest, TypingDoesNotBlockTaps) {
    cover.SetActive(false);
    auto& field = button.Add<TextInput>();
    field.label = caption.Get<Label>();
    field.SetText("hello");
    Run(1);
    // The text of the input is shown in the button's caption. Such a change of words would
    // otherwise be news and block the tap.
    field.SetText("");
    RunFrame();
    EXPECT_EQ(ClicksOfATap(), 1);
}

TEST_F(GlanceTest, ATapOnAGlidingListOnlyStopsTheList) {
    cover.SetActive(false);
    ScrollView& list = panel.Add<ScrollView>();
    Rectangle& content = MakeBox("content", &panel, {300, 9000});
    list.content = &content;
    button.SetParent(&content.Object(), Keep::Local);
    // The button fills the whole content, so a tap meets it wherever the list has glided.
    button.GetRectangle()->SetSize({300, 9000});
    // Drags by 40 in each of three frames, 120 in all, and lets go while moving, so the list
    // glides on.
    const auto flick = [&] {
        for (int step = 0; step < 4; ++step) {
            const Vec2 point = Pixel({0, static_cast<float>(40 * step)});
            step == 0 ? Simulated::Press(point) : Simulated::Move(point);
            RunFrame();
        }
        Simulated::Release();
        Run(0.3);
    };
    flick();
    ASSERT_TRUE(list.IsGliding());
    EXPECT_EQ(ClicksOfATap(), 0);
    EXPECT_EQ(ClicksOfATap(), 0) << "the second tap of a double tap";
    const Vec2 place = list.ContentPosition();
    Run(0.3);
    EXPECT_EQ(list.ContentPosition(), place);
    EXPECT_EQ(ClicksOfATap(), 1);

    flick();
    flick();
    // The finger alone moves the list by 120 in each flick. More than 240 in total means that it
    // also glided.
    EXPECT_GT(list.ContentPosition().y, place.y + 240) << "a finger that stops it can drag it on";
    Run(2);
    // The list is still moving a little, so the velocity alone doesn't decide whether a tap is
    // kept from the button.
    EXPECT_NE(list.Velocity(), Vec2());
    EXPECT_EQ(ClicksOfATap(), 1) << "it hardly moves any more";
}
