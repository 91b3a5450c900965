// A quick player taps each control as soon as it has been visible long enough to be read. No such tap may be ignored,
// even on a slow computer. QUICK_TAPS=700 makes the test longer.

#include <iostream>

#include "dice.h"
#include "engine/input/gestures.h"
#include "engine/input/simulate.h"
#include "engine/text/label.h"
#include "engine/ui/glance.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/price_tag.h"
#include "game/game.h"
#include "hand.h"
#include "sight.h"

namespace {

constexpr double kLook = 0.4, kLookTwice = 0.8, kReadPrice = 1.1, kPatience = 2;  ///< seconds
constexpr float kStill = 2, kNear = 75;                                           ///< pixels

/// A control as the player sees it: its position, and its text without digits.
struct View {
    Vec2 place;
    std::string words;

    explicit View(const Control& control, Vec2 place) : place(place) {
        for (const Label* label : control.object->GetAllBelow<Label>()) words += label->Text() + "|";
        std::erase_if(words, [](char letter) { return letter >= '0' && letter <= '9'; });
    }
    bool IsLike(const View& other) const { return Distance(place, other.place) < kStill && words == other.words; }
};

class QuickPlayer : public VeteranGame, public testing::WithParamInterface<int> {
protected:
    /// Waits until the player has had time to read the control, and returns its position. Returns nullopt if the
    /// control disappears or keeps changing.
    std::optional<Vec2> See(const Control& control) {
        const Ref object(control.object);
        std::optional<View> seen;
        for (double now = 0, since = 0; now < kPatience; now += FrameSeconds()) {
            const auto point = object && object->IsActiveInTree() ? Sight::Reach(control) : std::nullopt;
            if (!point) return {};
            const View view(control, *point);
            if (!seen || !view.IsLike(*seen)) since = now;
            seen = view;
            if (now - since > SecondsToLook(control, *point) - FrameSeconds() / 2) return point;
            Frame(FrameSeconds());
            CatchUp();
        }
        return {};
    }

    double SecondsToLook(const Control& control, Vec2 point) const {
        if (Distance(point, lastPoint) >= kNear) return kLook;
        // Look longer if the top window has changed, because the game may take an early tap for the second one of a
        // double tap.
        if (Top() != lastWindow) return kLookTwice;
        // Look longest at a price: the game ignores early taps on a button that cost nothing a moment ago.
        const bool costs = std::ranges::any_of(control.object->GetAllBelow<PriceTag>(), &PriceTag::ShowsPrice);
        return costs ? kReadPrice : kLook;
    }

    std::optional<Control> Choose() {
        std::vector<Control> controls = Sight::Controls();
        std::erase_if(controls, [](const Control& control) {
            const bool leadsOut = control.name.starts_with("QuitGameUI/") || control.name.starts_with("UserInforUI/");
            return control.isSign || (leadsOut && !Hand::LooksLikeWayOut(control)) ||
                   (control.uses & (TakesPress | TakesClick)) == 0;
        });
        std::vector<float> weights;
        for (const Control& control : controls) weights.push_back(std::pow(1.0f + uses[control.name], -1.5f));
        while (!controls.empty()) {
            const std::size_t chosen = dice.ByWeight(weights);
            ++uses[controls[chosen].name];
            if (Sight::Reach(controls[chosen])) return controls[chosen];
            controls.erase(controls.begin() + chosen);
            weights.erase(weights.begin() + chosen);
        }
        return {};
    }

    void Tap(const Control& control, Vec2 point) {
        ++taps;
        lastPoint = point;
        lastWindow = Top();
        const int before = heard;
        const Ref button(control.object);
        Simulated::Press(point);
        Frame(FrameSeconds());
        const bool getsNoClick = button && !Glance::ChangeSince(*button, Glance::Time()).empty();
        if (heard == before || getsNoClick) ignored.push_back(control.name);
        Simulated::Release();
        Frame(FrameSeconds());
        CatchUp();
    }

    static double FrameSeconds() { return 1.0 / GetParam(); }

    Dice dice{1};
    std::map<std::string, int> uses;
    std::vector<std::string> ignored;
    Vec2 lastPoint;
    std::string lastWindow;
    int taps = 0, heard = 0;
};

}  // namespace

TEST_P(QuickPlayer, NeverHasATapIgnored) {
    const char* wanted = std::getenv("QUICK_TAPS");
    Gestures::FingerDown().Add([this](const Gesture&) { ++heard; });
    Hand hand(1);
    hand.hasMishaps = false;
    while (taps < (wanted ? std::stoi(wanted) : 300)) {
        const auto control = Choose();
        const auto point = control ? See(*control) : std::nullopt;
        if (point) {
            Tap(*control, *point);
        } else if (!control) {
            ASSERT_TRUE(hand.GoHome());
            hand.Step();  // a guide may require a touch of the board before it releases the controls
        }
    }
    std::cout << "quick taps: " << taps << " on " << uses.size() << " controls, ignored: " << ignored.size() << "\n";
    EXPECT_THAT(ignored, testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(FramesPerSecond, QuickPlayer, testing::Values(20, 5), testing::PrintToStringParamName());
