#include "engine/ui/glance.h"

#include <algorithm>
#include <limits>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/price_tag.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text_input.h"
#include "engine/ui/uncovered.h"

namespace {

/// Seconds that a change is remembered; must not be less than `kReadPrice`.
constexpr float kRemembered = 1.2f;
/// Largest distance between the two taps of a double tap, as a fraction of the window's height.
constexpr float kTremble = 0.1f;
/// If a tap that cost something or sent a request was longer than this many seconds, it counts as begun this long
/// before its release. Otherwise, the second tap of a double tap might not be ignored.
constexpr float kShortTap = 0.1f;
/// longest time between the two presses of a slow double tap, in seconds
constexpr float kSlowDoubleTap = 0.7f;
/// seconds that players need to notice that a button costs something now
constexpr float kReadPrice = 1;
/// Seconds after a payment or request in which any new text in the window may be its result.
constexpr float kAwaited = 1.5f;
/// `Glance::Time` advances by at most this many seconds in a single long frame.
constexpr float kLongFrame = 0.1f;
/// The same limit while all frames are long, as on a slow device.
constexpr float kSlowFrame = 0.2f;
constexpr float kNotShownYet = -1;

enum class Kind : int { Came, Went, Changed, Reworded };

/// True for characters whose changes the player need not read: digits, as in a clock, and the dots of "Searching...".
bool RunsOn(char c) {
    return (c >= '0' && c <= '9') || c == '.';
}

/// Returns a hash of the text without digits and dots; 0 if nothing else is left.
std::size_t HashOfWords(std::string_view text) {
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
    double since = kNotShownYet;  ///< `Glance::Time` when the player first saw the change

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
constinit double lastTouch = 0;  ///< when a finger last went down or up, not counting ignored touches

/// The last tap that cost something or sent a request.
struct {
    Ref<SceneObject> button;
    double time = 0;
    float pause = Glance::kDoubleTap;  ///< seconds during which the button ignores taps
} constinit lastDeal;

constexpr double kNever = -std::numeric_limits<double>::infinity();

/// The last list that a press has stopped while it was gliding.
struct {
    Ref<ScrollView> list;
    double time = 0;
} constinit lastStop;

/// A series of taps at one place of a window, each less than `kSlowDoubleTap` after the one before. Ignored taps count,
/// too.
struct TapSeries {
    Vec2 point;
    Ref<SceneObject> window;
    double begin = 0, last = 0;
    /// time when the tapped button last began to cost something; `kNever` if it did not during the taps
    double newPrice = kNever;
};
constinit TapSeries series;

bool SaysWhatItSaid(const News& news) {
    const auto* label = news.kind == Kind::Reworded && news.object ? news.object->Get<Label>() : nullptr;
    return label && HashOfWords(label->Text()) == news.before;
}

constinit double timeSeen = 0;

void CountFrame() {
    static float usualFrame = 0;  // seconds
    const float seconds = std::min(FrameClock::UnscaledSeconds(), kSlowFrame);
    timeSeen += std::min(seconds, std::max(usualFrame, kLongFrame));
    usualFrame += (seconds - usualFrame) / 4;
}

/// Sets the time of the changes that the last frame has shown, and forgets old changes.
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

/// Removes a change that no frame has shown yet, because the object has already changed back. Returns false if there is
/// no such change.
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

/// True if the point is close enough to the last press for a double tap.
bool IsWhereHeTapped(Vec2 point) {
    return Distance(point, lastPress.point) < GameWindow::Size().y * kTremble;
}

/// True if a tap on the button cost something or sent a request less than `seconds` ago.
bool HasDealt(const SceneObject& button, double time, float seconds) {
    return lastDeal.button && button.IsBelow(*lastDeal.button) && time - lastDeal.time < seconds;
}

// --- changes that make a tap come too early

/// Returns the object whose texts the player reads before tapping the button: the whole window if a tap on this button
/// has just cost something or sent a request, otherwise the button's row in a list, or only the button.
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
                               [](const Label* label) { return HashOfWords(label->Text()) != 0; });
}

/// True if the object has changed several times lately, for example because it blinks.
bool RepeatsItself(const News& news) {
    return std::ranges::count_if(AllNews(), [&](const News& other) {
               return other.kind == news.kind && other.object == news.object;
           }) > 2;
}

/// True if the change concerns the button: the button has appeared or changed, or there are new words on it or around
/// it.
bool IsAbout(const News& news, const SceneObject& button) {
    const SceneObject& object = *news.object;
    if (news.kind == Kind::Went || SaysWhatItSaid(news)) return false;
    if (news.kind != Kind::Reworded && button.IsBelow(object)) return true;
    const bool hasWords = news.kind == Kind::Reworded || SaysWords(object);
    return hasWords && object.IsBelow(ReadWith(button)) && !RepeatsItself(news);
}

/// True if the player made the object appear by a tap at another place. False for whole windows, which the player has
/// to read first.
bool IsAskedFor(const News& news, Vec2 point) {
    return news.kind == Kind::Came && news.answersFinger && !news.object->Get<Canvas>() && !IsWhereHeTapped(point);
}

/// True if the last tap was at the same place and cost something or sent a request, in a window that has closed since.
bool IsBehindDeal(const News& news, const WindowHit& hit, Vec2 point) {
    return lastDeal.button && lastDeal.time >= lastPress.time && IsWhereHeTapped(point) &&
           lastDeal.button->IsBelow(*news.object) && news.object->GetAbove<Canvas>() != hit.canvas;
}

/// True if the object that disappeared had covered what the finger hits now. After a tap at the same place, even a
/// barely visible cover counts, because the second half of a double tap is not aimed.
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
    if ((news.kind != Kind::Came && news.kind != Kind::Reworded) || SaysWhatItSaid(news)) return false;
    return std::ranges::any_of(button.GetAllBelow<PriceTag>(), [&](const PriceTag* tag) {
        return tag->ShowsPrice() && tag->Object().IsBelow(*news.object);
    });
}

bool IsWhereSeriesIs(const WindowHit& hit, Vec2 point) {
    return hit.canvas && series.window.Get() == &hit.canvas->Object() &&
           Distance(point, series.point) < GameWindow::Size().y * kTremble;
}

/// Returns the front-most element at the point. If it takes no clicks, like the mask of a window that only asks the
/// player to wait, prefers an element of the window in which the player has been tapping.
WindowHit HitOfSeries(Vec2 point) {
    const WindowHit first = FirstWindowHit(point);
    if (!first.object || FindTaker(first.object, TakesClick)) return first;
    const std::vector<WindowHit> hits = WindowHitsAt(point);
    const auto below =
        std::ranges::find_if(hits, [point](const WindowHit& hit) { return IsWhereSeriesIs(hit, point); });
    return below == hits.end() ? first : *below;
}

/// Returns the time when the button began to cost something while the player was tapping here, or `kNever`.
double NewPrice(const SceneObject& button, double time) {
    double newPrice = series.newPrice;
    for (const News& news : AllNews()) {
        const double since = news.IsShown() ? news.since : time;
        if (news.object && since > series.begin && BringsPrice(news, button)) newPrice = std::max(newPrice, since);
    }
    return newPrice;
}

/// True if the player has probably not noticed yet that the button costs something now.
bool IsMeantForFreeButton(const SceneObject& button, const WindowHit& hit, Vec2 point, double time) {
    if (!IsWhereSeriesIs(hit, point) || !ShowsPrice(button)) return false;
    const double newPrice = NewPrice(button, time);
    return time - newPrice < kReadPrice || (newPrice > series.begin && time - series.last < kSlowDoubleTap);
}

// --- the log

/// Returns the object's name after that of its window, as in "MailUI/closeButton".
std::string NameOf(const SceneObject& object) {
    const auto* window = object.GetAbove<Canvas>();
    const bool isPart = window && &window->Object() != &object;
    return isPart ? window->Object().Name() + "/" + object.Name() : object.Name();
}

std::string Describe(const News& news) {
    constexpr const char* kChanges[] = {"appeared", "disappeared", "changed", "changed its text"};
    return NameOf(*news.object) + " had just " + kChanges[static_cast<int>(news.kind)];
}

}  // namespace

double Glance::Time() {
    return timeSeen;
}

std::string Glance::ObstacleAt(Vec2 screenPoint, double time) {
    for (const ScrollView* list : ScrollView::AllAt(screenPoint)) {
        if (list->IsGliding()) return "it stopped the list";
        if (lastStop.list.Get() == list && time - lastStop.time < kSeconds) return "the list had just stopped";
    }
    const WindowHit hit = FirstWindowHit(screenPoint);
    const SceneObject* button = FindTaker(hit.object, TakesPress | TakesClick);
    if (hit.object && (!button || IsOverlooked(*hit.object))) return "";
    if (button && HasDealt(*button, time, lastDeal.pause)) return "it was a double tap";
    if (button && IsMeantForFreeButton(*button, hit, screenPoint, time)) return "it had just begun to cost something";
    const auto found = std::ranges::find_if(AllNews(), [&](const News& news) {
        if (!news.object || IsOverlooked(*news.object)) return false;
        if (!news.IsFresh(time, IsBehindDeal(news, hit, screenPoint) ? kSlowDoubleTap : Glance::kSeconds)) return false;
        const bool isNewButton = button && IsAbout(news, *button) && !IsAskedFor(news, screenPoint);
        return isNewButton || HasUncovered(news, hit, screenPoint);
    });
    return found == AllNews().end() ? "" : Describe(*found);
}

void Glance::CameDown(Vec2 screenPoint, double time) {
    for (ScrollView* list : ScrollView::AllAt(screenPoint)) {
        if (list->IsGliding()) lastStop = {list, time};
    }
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

std::string Glance::ChangeSince(const SceneObject& button, double time) {
    const auto found = std::ranges::find_if(AllNews(), [&](const News& news) {
        if (!news.object || (news.IsShown() && news.since <= time)) return false;
        const bool showsThatItIsPressed = news.kind == Kind::Came && news.object->IsBelow(button);
        return !showsThatItIsPressed && IsAbout(news, button);
    });
    return found == AllNews().end() ? "" : Describe(*found);
}

void Glance::LogIgnored(const SceneObject& object, std::string_view reason) {
    const auto* button = object.Get<Button>();
    if (!button || !button->AnswersClicks()) return;
    LogInfo("ignored a tap on " + NameOf(object) + ": " + std::string(reason));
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
    if (label.GetAbove<TextInput>()) return;  // the player typed this text and has seen it
    const bool isKnown = std::ranges::any_of(NewsToShow(), [&](const News& news) {
        if (!news.object) return false;
        // An earlier change in this frame has already stored the text that the player still sees.
        if (news.kind == Kind::Reworded) return news.object.Get() == &label;
        return news.kind == Kind::Came && label.IsBelow(*news.object);  // the label itself is new
    });
    if (!isKnown) Add(label, Kind::Reworded, HashOfWords(before));
}

void Glance::TakeTime() {
    AllNews().clear();
    lastDeal.button = nullptr;
    lastStop.list = nullptr;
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

void Glance::TapReplacedOffers() {
    TapHadConsequences();
    if (tapped) lastDeal.pause = kSlowDoubleTap;
}

Glance::Telling::Telling(Ref<SceneObject> object) : before(std::exchange(tapped, object)) {}

Glance::Telling::~Telling() {
    tapped = before;
}
