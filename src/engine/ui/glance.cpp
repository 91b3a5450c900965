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

/// Seconds that a change is remembered; longer than one tick of a clock.
constexpr float kRemembered = 1.2f;
/// The distance, as a fraction of the window's height, that the two taps of a double tap can be apart.
constexpr float kTremble = 0.1f;
/// Seconds that a short tap lasts. After a longer press, the time until an unintended second tap is counted from the
/// release.
constexpr float kShortTap = 0.1f;
/// seconds after a tap in which the next one may still be meant for what the button did before
constexpr float kSlowDoubleTap = 0.7f;
/// seconds that players need to notice that a button costs something now
constexpr float kReadPrice = 1;
/// For this many seconds after a payment or request, new texts anywhere in the window make the next tap wait, because
/// each of them may be the result.
constexpr float kAwaited = 1.5f;
/// Of an unusually long frame, at most this many seconds count as time to look.
constexpr float kLongFrame = 0.1f;
/// The most seconds that a frame counts as time to look, even if all frames are slow.
constexpr float kSlowFrame = 0.2f;
constexpr float kNotShownYet = -1;

enum class Kind : int { Came, Went, Changed, Reworded };

/// True for characters that change without saying anything new: in clocks, in counts, and the dots of "Searching...".
bool RunsOn(char c) {
    return (c >= '0' && c <= '9') || c == '.';
}

/// Returns a hash of the text without digits and dots; 0 if it has nothing else.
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
    std::size_t before = 0;  ///< hash of a label's previous text
    bool answersFinger = false;
    double since = kNotShownYet;  ///< when the first frame that shows the change was on the screen

    bool IsShown() const { return since != kNotShownYet; }
    bool IsFresh(double time, float seconds) const { return !IsShown() || time - since < seconds; }
};

/// All recent changes, the oldest first.
std::vector<News>& AllNews() {
    static auto* news = new std::vector<News>;
    return *news;
}
/// The changes that no finished frame has shown yet.
auto NewsToShow() {
    return std::ranges::subrange(std::ranges::partition_point(AllNews(), &News::IsShown), AllNews().end());
}

std::vector<Ref<SceneObject>>& Overlooked() {
    static auto* objects = new std::vector<Ref<SceneObject>>;
    return *objects;
}
constinit Ref<SceneObject> tapped;

/// The last press that was not ignored.
struct {
    Vec2 point;
    double time = 0;
} constinit lastPress;
constinit double lastTouch = 0;  ///< when a finger last went down or up

/// The last tap that cost something or sent a request.
struct {
    Ref<SceneObject> button;
    double time = 0;
} constinit lastDeal;

constexpr double kNever = -std::numeric_limits<double>::infinity();

/// A series of taps at one place of a window, each less than `kSlowDoubleTap` after the one before. Ignored taps count,
/// too.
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

/// Notes that the player has seen the changes of the last frame since now, when that frame is finished.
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

/// Remembers a change, except before the first frame, when all objects are new.
void Add(SceneObject& object, Kind kind, std::size_t before = 0) {
    if (FrameClock::Count() > 0) AllNews().push_back({&object, kind, before, RunningPhase() == Phase::Pointers});
}

/// Removes a change that no frame has shown yet; false if there is none. If an object goes and comes back within one
/// frame, as in a list that is refilled, the player sees no change.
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

/// True if the point is as close to the last press as in a double tap. If the finger has moved further, the tap was
/// aimed.
bool IsWhereHeTapped(Vec2 point) {
    return Distance(point, lastPress.point) < GameWindow::Size().y * kTremble;
}

/// True if a tap on the button cost something or sent a request less than `seconds` ago.
bool HasDealt(const SceneObject& button, double time, float seconds) {
    return lastDeal.button && button.IsBelow(*lastDeal.button) && time - lastDeal.time < seconds;
}

// --- what stands under the finger

/// Returns the object whose texts the player reads before tapping the button: its row in a list, the whole window just
/// after a payment or request, otherwise only the button.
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

/// True for objects that blink or change all the time, which tells the player nothing new.
bool RepeatsItself(const News& news) {
    return std::ranges::count_if(AllNews(), [&](const News& other) {
               return other.kind == news.kind && other.object == news.object;
           }) > 2;
}

/// True if the change makes the player look at the button again: the button has just appeared, alone or as part of a
/// larger object, or there are new words on it or around it.
bool IsAbout(const News& news, const SceneObject& button) {
    const SceneObject& object = *news.object;
    if (news.kind == Kind::Went) return false;
    if (news.kind != Kind::Reworded && button.IsBelow(object)) return true;
    const bool hasWords = news.kind == Kind::Reworded || SaysWords(object);
    return hasWords && object.IsBelow(ReadWith(button)) && !RepeatsItself(news);
}

/// True if the object appeared because of the player's own tap, like the buttons of a chosen object, and the finger has
/// moved to it. The next tap may use it at once. A whole window has to be read first.
bool IsAskedFor(const News& news, Vec2 point) {
    return news.kind == Kind::Came && news.answersFinger && !news.object->Get<Canvas>() && !IsWhereHeTapped(point);
}

/// True if the last tap was at the same place, cost something or sent a request, and its window has closed since. While
/// the window stays open, this is false, so that the player can quickly claim one row after another.
bool IsBehindDeal(const News& news, const WindowHit& hit, Vec2 point) {
    return lastDeal.button && lastDeal.time >= lastPress.time && IsWhereHeTapped(point) &&
           lastDeal.button->IsBelow(*news.object) && news.object->GetAbove<Canvas>() != hit.canvas;
}

/// True if something that has disappeared had hidden what the finger hits now. A translucent shade does not count for a
/// player who aims at what is behind it. It does count for the second half of a double tap, which is not aimed.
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

/// Returns the element that the player taps at. If something without buttons covers the window for a moment, returns
/// the element below this cover.
WindowHit HitOfSeries(Vec2 point) {
    const WindowHit first = FirstWindowHit(point);
    if (!first.object || FindTaker(first.object, TakesPress | TakesClick)) return first;
    const std::vector<WindowHit> hits = WindowHitsAt(point);
    const auto below =
        std::ranges::find_if(hits, [point](const WindowHit& hit) { return IsWhereSeriesIs(hit, point); });
    return below == hits.end() ? first : *below;
}

/// Returns when the button began to cost something while the player was tapping here; `kNever` if it did not.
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
    const WindowHit hit = HitOfSeries(screenPoint);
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
    if (label.GetAbove<TextInput>()) return;  // the player has typed it
    const bool isKnown = std::ranges::any_of(NewsToShow(), [&](const News& news) {
        if (!news.object) return false;
        // the first change already holds the text that the player has seen
        if (news.kind == Kind::Reworded) return news.object.Get() == &label;
        return news.kind == Kind::Came && label.IsBelow(*news.object);  // nobody has seen the old text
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
