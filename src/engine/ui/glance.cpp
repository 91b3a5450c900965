#include "engine/ui/glance.h"

#include <algorithm>
#include <limits>
#include <utility>
#include <vector>

#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/price_tag.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text_input.h"
#include "engine/ui/uncovered.h"

namespace {

constexpr float kRemembered = 1.2f;  ///< seconds; more than between two steps of a clock
constexpr float kTremble = 0.1f;     ///< of the window's height; how far apart the taps of a double tap can be
constexpr float kShortTap = 0.1f;  ///< seconds that a finger stays down; after a longer one it may tremble all the same
constexpr float kSlowDoubleTap = 0.7f;  ///< seconds in which a tap may still be meant for the button that was there
constexpr float kReadPrice = 1;         ///< seconds to see that a button costs something now
constexpr float kAwaited = 1.5f;    ///< seconds in which the window may still show what came of a payment or question
constexpr float kLongFrame = 0.1f;  ///< seconds; no more of a frame count as time to look…
constexpr float kSlowFrame = 0.2f;  ///< …unless most of them are so slow, and no more than this in any case
constexpr float kNotShownYet = -1;

enum class Kind : int { Came, Went, Changed, Reworded };

/// Clocks and counts, and the dots of "Searching...".
bool RunsOn(char c) {
    return (c >= '0' && c <= '9') || c == '.';
}

/// Stands for a text without what runs on in it.
std::size_t WordsOf(std::string_view text) {
    std::size_t words = 0;
    for (const char c : text) {
        if (!RunsOn(c)) words = (words ^ static_cast<unsigned char>(c)) * 0x100000001b3;
    }
    return words;
}

struct News {
    Ref<SceneObject> object;
    Kind kind = Kind::Came;
    std::size_t before = 0;  ///< what a label said
    bool answersFinger = false;
    double since = kNotShownYet;  ///< the first frame whose fingers can have seen it

    bool IsShown() const { return since != kNotShownYet; }
    bool IsFresh(double time, float seconds) const { return !IsShown() || time - since < seconds; }
};

/// Oldest first.
std::vector<News>& AllNews() {
    static auto* news = new std::vector<News>;
    return *news;
}
/// Those that are in no picture yet.
auto NewsToShow() {
    return std::ranges::subrange(std::ranges::partition_point(AllNews(), &News::IsShown), AllNews().end());
}

std::vector<Ref<SceneObject>>& Overlooked() {
    static auto* objects = new std::vector<Ref<SceneObject>>;
    return *objects;
}
constinit Ref<SceneObject> tapped;

/// The last one that counted.
struct {
    Vec2 point;
    double time = 0;
} constinit lastPress;
constinit double lastTouch = 0;  ///< when a finger came down or up

/// The last tap that has cost or asked for something.
struct {
    Ref<SceneObject> button;
    double time = 0;
} constinit lastDeal;

constexpr double kNever = -std::numeric_limits<double>::infinity();

/// Taps at one place of a window, each less than `kSlowDoubleTap` after the one before, including those that did not
/// count.
struct TapSeries {
    Vec2 point;
    Ref<SceneObject> window;
    double begin = 0, last = 0;
    double newPrice = kNever;  ///< when a button here last began to cost something while the player was tapping
};
constinit TapSeries series;

bool SaysWhatItSaid(const News& news) {
    const auto* label = news.kind == Kind::Reworded && news.object ? news.object->Get<Label>() : nullptr;
    return label && WordsOf(label->Text()) == news.before;
}

constinit double timeSeen = 0;

void CountFrame() {
    static float usualFrame = 0;  // seconds
    const float seconds = std::min(FrameClock::UnscaledSeconds(), kSlowFrame);
    timeSeen += std::min(seconds, std::max(usualFrame, kLongFrame));
    usualFrame += (seconds - usualFrame) / 4;
}

/// What happens while a frame is made is seen at its end, however long that takes.
void DateNews() {
    CountFrame();
    const double now = Glance::Time();
    for (News& news : NewsToShow()) {
        if (SaysWhatItSaid(news)) news.object = nullptr;
        news.since = now;
    }
    std::erase_if(AllNews(), [now](const News& old) { return !old.object || now - old.since > kRemembered; });
}
const FrameSystem dating{Phase::Clocks, &DateNews, 1};

/// What is there when the first picture is made has not come.
void Add(SceneObject& object, Kind kind, std::size_t before = 0) {
    if (FrameClock::Count() > 0) AllNews().push_back({&object, kind, before, RunningPhase() == Phase::Pointers});
}

/// What comes and goes within one frame, as in a list that is filled anew, looks as if it had stayed.
bool TakeBack(const SceneObject& object, Kind kind) {
    const auto toShow = NewsToShow();
    const auto found = std::ranges::find_if(
        toShow, [&](const News& news) { return news.kind == kind && news.object.Get() == &object; });
    if (found == toShow.end()) return false;
    AllNews().erase(found);
    return true;
}

bool IsOverlooked(const SceneObject& object) {
    return std::ranges::any_of(Overlooked(),
                               [&](const Ref<SceneObject>& guide) { return guide && object.IsBelow(*guide); });
}

/// The tap meets the place of the last one, as a double tap does. A finger that has moved was aimed.
bool IsWhereHeTapped(Vec2 point) {
    return Distance(point, lastPress.point) < GameWindow::Size().y * kTremble;
}

/// A tap on it has cost or asked for something, no longer ago than that.
bool HasDealt(const SceneObject& button, double time, float seconds) {
    return lastDeal.button && button.IsBelow(*lastDeal.button) && time - lastDeal.time < seconds;
}

// --- what stands under the finger

/// In a list it is read with the row around it; when it has just been paid or asked, with all that the window says.
const SceneObject& ReadWith(const SceneObject& button) {
    const auto* window = HasDealt(button, Glance::Time(), kAwaited) ? button.GetAbove<Canvas>() : nullptr;
    if (window) return window->Object();
    const auto* list = button.GetAbove<ScrollView>();
    if (!list || !list->content || !button.IsBelow(list->content->Object())) return button;
    const SceneObject* row = &button;
    while (row->Parent() && row->Parent() != &list->content->Object()) row = row->Parent();
    return row->Parent() ? *row : button;
}

bool SaysWords(const SceneObject& object) {
    return std::ranges::any_of(object.GetAllBelow<Label>(),
                               [](const Label* label) { return WordsOf(label->Text()) != 0; });
}

/// What blinks or runs all the time says nothing new.
bool RepeatsItself(const News& news) {
    return std::ranges::count_if(AllNews(), [&](const News& other) {
               return other.kind == news.kind && other.object == news.object;
           }) > 2;
}

/// He sees when the button comes with all that it lies on, and reads the words on it and around it.
bool IsAbout(const News& news, const SceneObject& button) {
    const SceneObject& object = *news.object;
    if (news.kind == Kind::Went) return false;
    if (news.kind != Kind::Reworded && button.IsBelow(object)) return true;
    const bool hasWords = news.kind == Kind::Reworded || SaysWords(object);
    return hasWords && object.IsBelow(ReadWith(button)) && !RepeatsItself(news);
}

/// What his own tap has brought, as the buttons of the thing that he has chosen, is there for his next one. A whole
/// window is read first.
bool IsAskedFor(const News& news, Vec2 point) {
    return news.kind == Kind::Came && news.answersFinger && !news.object->Get<Canvas>() && !IsWhereHeTapped(point);
}

/// The last tap has paid or asked here, in a window that has gone. Who claims row after row stays in the same window.
bool IsBehindDeal(const News& news, const WindowHit& hit, Vec2 point) {
    return lastDeal.button && lastDeal.time >= lastPress.time && IsWhereHeTapped(point) &&
           lastDeal.button->IsBelow(*news.object) && news.object->GetAbove<Canvas>() != hit.canvas;
}

/// Below a shade he can see what he aims at; a double tap was not aimed.
bool HasUncovered(const News& news, const WindowHit& hit, Vec2 point) {
    constexpr float kShade = 0.95f, kBarelySeen = 0.05f;
    return news.kind == Kind::Went &&
           HasUncovered(*news.object, hit, point, IsWhereHeTapped(point) ? kBarelySeen : kShade);
}

// --- a button that begins to cost something

bool ShowsPrice(const SceneObject& button) {
    return std::ranges::any_of(button.GetAllBelow<PriceTag>(), &PriceTag::ShowsPrice);
}

bool BringsPrice(const News& news, const SceneObject& button) {
    if (news.kind != Kind::Came && news.kind != Kind::Reworded) return false;
    return std::ranges::any_of(button.GetAllBelow<PriceTag>(), [&](const PriceTag* tag) {
        return tag->ShowsPrice() && tag->Object().IsBelow(*news.object);
    });
}

bool IsWhereSeriesIs(const WindowHit& hit, Vec2 point) {
    return hit.canvas && series.window.Get() == &hit.canvas->Object() &&
           Distance(point, series.point) < GameWindow::Size().y * kTremble;
}

/// Returns when the button began to cost something since the player has been tapping here; `kNever` if it always did.
double NewPrice(const SceneObject& button, double time) {
    double newPrice = series.newPrice;
    for (const News& news : AllNews()) {
        const double since = news.IsShown() ? news.since : time;
        if (news.object && since > series.begin && BringsPrice(news, button)) newPrice = std::max(newPrice, since);
    }
    return newPrice;
}

/// True if the player goes on tapping where a button was free, or has had no time to see that it costs something now.
bool IsMeantForFreeButton(const SceneObject& button, const WindowHit& hit, Vec2 point, double time) {
    if (!IsWhereSeriesIs(hit, point) || !ShowsPrice(button)) return false;
    const double newPrice = NewPrice(button, time);
    return time - newPrice < kReadPrice || (newPrice > series.begin && time - series.last < kSlowDoubleTap);
}

}  // namespace

double Glance::Time() {
    return timeSeen;
}

bool Glance::WasPossibleAt(Vec2 screenPoint, double time) {
    if (std::ranges::any_of(ScrollView::AllAt(screenPoint), &ScrollView::IsGliding)) return false;
    const WindowHit hit = FirstWindowHit(screenPoint);
    const SceneObject* button = FindTaker(hit.object, TakesPress | TakesClick);
    if (hit.object && (!button || IsOverlooked(*hit.object))) return true;
    if (button && HasDealt(*button, time, kDoubleTap)) return false;
    if (button && IsMeantForFreeButton(*button, hit, screenPoint, time)) return false;
    return std::ranges::none_of(AllNews(), [&](const News& news) {
        if (!news.object || IsOverlooked(*news.object)) return false;
        if (!news.IsFresh(time, IsBehindDeal(news, hit, screenPoint) ? kSlowDoubleTap : Glance::kSeconds)) return false;
        const bool isNewButton = button && IsAbout(news, *button) && !IsAskedFor(news, screenPoint);
        return isNewButton || HasUncovered(news, hit, screenPoint);
    });
}

void Glance::CameDown(Vec2 screenPoint, double time) {
    const WindowHit hit = FirstWindowHit(screenPoint);
    TapSeries next{.point = screenPoint, .begin = time, .last = time};
    if (hit.canvas) next.window = &hit.canvas->Object();
    if (IsWhereSeriesIs(hit, screenPoint)) {
        const SceneObject* button = FindTaker(hit.object, TakesPress | TakesClick);
        next.newPrice = button ? NewPrice(*button, time) : series.newPrice;
        if (time - series.last < kSlowDoubleTap) next.begin = series.begin;
    }
    series = next;
}

void Glance::Dragged() {
    series = {};
}

void Glance::Pressed(Vec2 screenPoint, double time) {
    lastPress = {screenPoint, time};
    lastTouch = time;
}

void Glance::Released(double time) {
    lastTouch = time;
}

bool Glance::HasChangedSince(const SceneObject& button, double time) {
    return std::ranges::any_of(AllNews(), [&](const News& news) {
        if (!news.object || (news.IsShown() && news.since <= time)) return false;
        const bool showsThatItIsPressed = news.kind == Kind::Came && news.object->IsBelow(button);
        return !showsThatItIsPressed && IsAbout(news, button);
    });
}

void Glance::Came(SceneObject& object) {
    if (!TakeBack(object, Kind::Went)) Add(object, Kind::Came);
}

void Glance::Went(SceneObject& object) {
    if (!TakeBack(object, Kind::Came) && HidesSomething(object)) Add(object, Kind::Went);
}

void Glance::Changed(SceneObject& object) {
    Add(object, Kind::Changed);
}

void Glance::Reworded(SceneObject& label, std::string_view before) {
    if (label.GetAbove<TextInput>()) return;  // he has typed it himself
    const bool isKnown = std::ranges::any_of(NewsToShow(), [&](const News& news) {
        if (!news.object) return false;
        if (news.kind == Kind::Reworded) return news.object.Get() == &label;  // what it said first counts
        return news.kind == Kind::Came && label.IsBelow(*news.object);        // nobody has read the old words
    });
    if (!isKnown) Add(label, Kind::Reworded, WordsOf(before));
}

void Glance::TakeTime() {
    AllNews().clear();
    lastDeal.button = nullptr;
    series = {};
}

void Glance::Overlook(SceneObject& object) {
    std::erase_if(Overlooked(), [](const Ref<SceneObject>& guide) { return !guide; });
    Overlooked().emplace_back(&object);
}

SceneObject* Glance::Tapped() {
    return tapped.Get();
}

void Glance::TapHadConsequences() {
    if (tapped) lastDeal = {tapped, std::max(lastPress.time, lastTouch - kShortTap)};
}

Glance::Telling::Telling(Ref<SceneObject> object) : before(std::exchange(tapped, object)) {}

Glance::Telling::~Telling() {
    tapped = before;
}
