#include "engine/ui/glance.h"

#include <algorithm>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/scroll_view.h"

namespace {

constexpr float kRemembered = 1.2f;  ///< seconds; more than between two steps of a clock
constexpr float kUnseen = 0.05f;     ///< alpha
constexpr float kOpaque = 0.95f;     ///< alpha
constexpr float kTremble = 0.1f;     ///< of the window's height; how far apart the taps of a double tap can be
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
    float since = kNotShownYet;  ///< the first frame whose fingers can have seen it

    bool IsFresh() const { return since == kNotShownYet || FrameClock::RealTime() - since < Glance::kSeconds; }
};

/// Oldest first.
std::vector<News>& AllNews() {
    static auto* news = new std::vector<News>;
    return *news;
}
std::size_t shown = 0;  ///< how many of them the last picture shows

std::vector<Ref<SceneObject>>& Overlooked() {
    static auto* objects = new std::vector<Ref<SceneObject>>;
    return *objects;
}
constinit Ref<SceneObject> tapped;
constinit Vec2 lastPress;
bool fingersAreTold = false;

bool SaysWhatItSaid(const News& news) {
    const auto* label = news.kind == Kind::Reworded && news.object ? news.object->Get<Label>() : nullptr;
    return label && WordsOf(label->Text()) == news.before;
}

/// What happens while a frame is made is seen at its end, however long that takes.
const FrameSystem pictureIsOut{Phase::Input, [] { shown = AllNews().size(); }, -1};

void DateNews() {
    fingersAreTold = true;
    auto& news = AllNews();
    const float now = FrameClock::RealTime();
    for (std::size_t i = shown; i-- > 0 && news[i].since == kNotShownYet;) {
        if (SaysWhatItSaid(news[i])) news[i].object = nullptr;
        news[i].since = now;
    }
    std::erase_if(news, [now](const News& old) {
        return !old.object || (old.since != kNotShownYet && now - old.since > kRemembered);
    });
}
const FrameSystem dating{Phase::Pointers, &DateNews, -1};
const FrameSystem fingersAreDone{Phase::Pointers, [] { fingersAreTold = false; }, 1};

/// What is there when the first picture is made has not come.
void Add(SceneObject& object, Kind kind, std::size_t before = 0) {
    if (FrameClock::Count() > 0) AllNews().push_back({&object, kind, before, fingersAreTold});
}

/// What comes and goes within one frame, as in a list that is filled anew, looks as if it had stayed.
bool TakeBack(const SceneObject& object, Kind kind) {
    auto& news = AllNews();
    for (std::size_t i = news.size(); i-- > 0 && news[i].since == kNotShownYet;) {
        if (news[i].kind != kind || news[i].object.Get() != &object) continue;
        news.erase(news.begin() + static_cast<std::ptrdiff_t>(i));
        if (i < shown) --shown;
        return true;
    }
    return false;
}

bool IsOverlooked(const SceneObject& object) {
    return std::ranges::any_of(Overlooked(),
                               [&](const Ref<SceneObject>& guide) { return guide && object.IsBelow(*guide); });
}

/// The tap meets the place of the last one, as a double tap does. A finger that has moved was aimed.
bool IsWhereHeTapped(Vec2 point) {
    return Distance(point, lastPress) < GameWindow::Size().y * kTremble;
}

// --- what stands under the finger

/// In a list it is read with the row around it.
const SceneObject& RowOf(const SceneObject& button) {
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
    const News* first = std::as_const(AllNews()).data();
    return std::count_if(first, &news, [&](const News& earlier) {
               return earlier.kind == news.kind && earlier.object == news.object;
           }) > 1;
}

/// What his own tap has brought, as the buttons of the thing that he has chosen, is there for his next one. A whole
/// window is read first.
bool IsAskedFor(const News& news, Vec2 point) {
    return news.kind == Kind::Came && news.answersFinger && !news.object->Get<Canvas>() && !IsWhereHeTapped(point);
}

bool IsNewFor(const SceneObject& button, const SceneObject& row, const News& news) {
    const SceneObject& object = *news.object;
    if (news.kind == Kind::Went) return false;
    if (news.kind != Kind::Reworded && button.IsBelow(object)) return true;
    const bool isRead = news.kind == Kind::Reworded ? object.IsBelow(row) : object.IsBelow(button) && SaysWords(object);
    return isRead && !RepeatsItself(news);
}

// --- what stood in front of it

/// The canvas that decides what it covers; null on the board, where signs come and go over the things that they are
/// about.
const Canvas* WindowOf(const SceneObject& object) {
    const Canvas* nearest = object.GetAbove<Canvas>();
    const Canvas* outermost = nearest;
    while (outermost && outermost->Object().Parent()) {
        const auto* around = outermost->Object().Parent()->GetAbove<Canvas>();
        if (!around) break;
        outermost = around;
    }
    return outermost && outermost->Kind() != CanvasKind::World ? nearest : nullptr;
}

/// A panel that has shrunk away already does not leave once more with its window.
bool HadGoneBefore(const SceneObject& object, const News& news) {
    const News* first = std::as_const(AllNews()).data();
    const auto last = std::find_if(std::reverse_iterator(&news), std::reverse_iterator(first),
                                   [&](const News& earlier) { return earlier.object.Get() == &object; });
    return last.base() != first && last->kind == Kind::Went;
}

/// Who fades away, or never kept a finger from what lies below, uncovers nothing by its end.
bool HidesSomething(const SceneObject& object) {
    const auto* group = object.Get<AlphaGroup>();
    return !group || !group->IsEnabled() || (group->BlocksTouches() && group->Alpha() > kUnseen);
}

/// Below a shade he can see what he aims at.
bool Hid(const SceneObject& object, Vec2 point, const Camera* camera) {
    const Rectangle* box = object.GetRectangle();
    if (!box || !box->ContainsScreenPoint(point, camera)) return false;
    const float least = IsWhereHeTapped(point) ? kUnseen : kOpaque;
    return std::ranges::any_of(object.Components(), [least](const auto& component) {
        const auto* element = component->IsEnabled() ? As<Touchable>(*component) : nullptr;
        return element && !As<TouchArea>(*component) && element->IsVisible() && element->CatchesTouch() &&
               element->Alpha() > least;
    });
}

/// The front-most part of something gone that hid what lay behind it at this point, and kept fingers from it.
const SceneObject* FormerHit(const SceneObject& object, Vec2 point, const Camera* camera, const News& news) {
    if (&object != news.object.Get() && !HidesSomething(object)) return nullptr;
    if (HadGoneBefore(object, news)) return nullptr;
    const auto* list = object.Get<ScrollView>();
    if (list && !list->Viewport().ContainsScreenPoint(point, camera)) return nullptr;
    const auto children = object.Children();
    for (std::size_t i = children.size(); i-- > 0;) {
        if (!children[i]->IsActive()) continue;
        if (const SceneObject* found = FormerHit(*children[i], point, camera, news)) return found;
    }
    return Hid(object, point, camera) ? &object : nullptr;
}

/// Within one canvas the later sibling is in front, and a child is in front of its parent.
bool IsInFrontInTree(const SceneObject& object, const SceneObject& other) {
    if (other.IsBelow(object)) return false;
    const SceneObject* branch = &object;
    while (branch->Parent() && !other.IsBelow(*branch->Parent())) branch = branch->Parent();
    if (branch->Parent() == &other) return true;
    const SceneObject* otherBranch = &other;
    while (otherBranch->Parent() != branch->Parent()) otherBranch = otherBranch->Parent();
    return branch->SiblingIndex() > otherBranch->SiblingIndex();
}

bool HasUncovered(const News& news, const WindowHit& hit, const SceneObject* button, Vec2 point) {
    const SceneObject& gone = *news.object;
    const auto* group = gone.Get<AlphaGroup>();
    const bool isBack = gone.IsActiveInTree() && !(group && !group->BlocksTouches());
    const Canvas* window = isBack ? nullptr : WindowOf(gone);
    const Camera* camera = window ? window->GetCamera() : nullptr;
    const SceneObject* former = camera ? FormerHit(gone, point, camera, news) : nullptr;
    if (!former || (button && former->IsBelow(*button))) return false;  // a light on the button itself
    if (!hit.object) return true;
    const Canvas* canvas = former->GetAbove<Canvas>();
    if (canvas == hit.canvas) return IsInFrontInTree(*former, *hit.object);
    const auto place = [](const Canvas& of, const Camera& by) {
        return std::tuple(by.Order(), of.SortingLayer(), of.SortingOrder());
    };
    return place(*canvas, *camera) >= place(*hit.canvas, *hit.camera);
}

}  // namespace

bool Glance::WasPossibleAt(Vec2 screenPoint) {
    if (AllNews().empty()) return true;
    const WindowHit hit = FirstWindowHit(screenPoint);
    const SceneObject* button = FindTaker(hit.object, TakesPress | TakesClick);
    if (hit.object && (!button || IsOverlooked(*hit.object))) return true;
    const SceneObject* row = button ? &RowOf(*button) : nullptr;
    return std::ranges::none_of(AllNews(), [&](const News& news) {
        if (!news.object || !news.IsFresh() || IsOverlooked(*news.object)) return false;
        if (button && IsNewFor(*button, *row, news) && !IsAskedFor(news, screenPoint)) return true;
        return news.kind == Kind::Went && HasUncovered(news, hit, button, screenPoint);
    });
}

void Glance::Pressed(Vec2 screenPoint) {
    lastPress = screenPoint;
}

bool Glance::HasChangedSince(const SceneObject& button, float time) {
    const SceneObject& row = RowOf(button);
    return std::ranges::any_of(AllNews(), [&](const News& news) {
        const bool isLater = news.since == kNotShownYet || news.since > time;
        if (!isLater || !news.object) return false;
        const bool answersFinger = news.kind == Kind::Came && news.object->IsBelow(button);
        return !answersFinger && IsNewFor(button, row, news);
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
    auto& news = AllNews();
    for (std::size_t i = news.size(); i-- > 0 && news[i].since == kNotShownYet;) {
        const SceneObject* object = news[i].object.Get();
        if (news[i].kind == Kind::Reworded && object == &label) return;              // what it said first counts
        if (news[i].kind == Kind::Came && object && label.IsBelow(*object)) return;  // nobody has read the old words
    }
    Add(label, Kind::Reworded, WordsOf(before));
}

void Glance::TakeTime() {
    AllNews().clear();
    shown = 0;
}

void Glance::Overlook(SceneObject& object) {
    std::erase_if(Overlooked(), [](const Ref<SceneObject>& guide) { return !guide; });
    Overlooked().emplace_back(&object);
}

SceneObject* Glance::Tapped() {
    return tapped.Get();
}

void Glance::TapHadConsequences() {
    if (SceneObject* button = tapped.Get()) Changed(*button);
}

Glance::Telling::Telling(Ref<SceneObject> object) : before(std::exchange(tapped, object)) {}

Glance::Telling::~Telling() {
    tapped = before;
}
