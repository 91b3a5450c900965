/*
 * Finds objects in the scene by name or text, waits until a finger could touch them, and simulates
 * the touch. A press goes from a search through WaitToReach, which scrolls, checks what covers the
 * object and waits for it to hold still, to Tap at the resulting point. CatchUp then lets the
 * messages caused by the touch arrive. Searches are repeated on each pass of the wait, because
 * windows open and close meanwhile. The remaining methods read texts and rows, or draw a frame to
 * save it as a picture.
 */
#include "game/game_screen.h"

#include "engine/base/files.h"
#include "engine/draw/renderer.h"
#include "engine/draw/unseen_frames.h"
#include "engine/draw/window.h"
#include "engine/input/simulate.h"
#include "engine/scene/scene.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/glance.h"
#include "engine/ui/hit.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text_input.h"
#include "game/game_time.h"
#include "game/out_of_reach.h"
#include "game/up_to_date.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/lists/qel_wrap_content_item.h"
#include "ui/notices/third_level_tip_ui.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace {

using Objects = std::vector<SceneObject*>;

constexpr double kSecondsToAppear = 8;

std::optional<UnseenFrames> unseen;  ///< while set, frames are not drawn

// --- finding

void Collect(const SceneObject& object, std::string_view path, Objects& found) {
    // An inactive object hides everything below it from the search.
    if (!object.IsActiveInTree()) return;
    const std::size_t slash = path.find('/');
    if (object.Name() == path.substr(0, slash)) {
        // A path such as "ShopUI/closeBtn" is matched part by part, and other objects may lie
        // between the parts. Once "ShopUI" matches, its children are searched for "closeBtn" at
        // any depth. After a full match the search continues with the same name, so nested objects
        // of that name are found too.
        if (slash == path.npos) {
            found.push_back(const_cast<SceneObject*>(&object));
        } else {
            path.remove_prefix(slash + 1);
        }
    }
    for (const SceneObject* child : object.Children()) Collect(*child, path, found);
}

// Sorts objects of the current window before others, since false sorts before true, then by larger
// y, then from left to right. Rounding y keeps a row together: heights of 300.2 and 299.8 both
// count as 300, so x decides. An object that no camera shows counts as being at 0, 0.
Objects InReadingOrder(Objects objects) {
    std::ranges::stable_sort(objects, {}, [](const SceneObject* object) {
        const bool isOnTop = UIMgr::CurrentUI() && object->IsBelow(UIMgr::CurrentUI()->Object());
        const Vec2 point = Simulated::ScreenPointOf(*object).value_or(Vec2());
        return std::tuple(!isOnTop, -std::lround(point.y), point.x);
    });
    return objects;
}

Objects FindBelow(const SceneObject& within, const std::string& name) {
    Objects found;
    // The search starts at the given object itself, so it can be a match too.
    Collect(within, name, found);
    return InReadingOrder(found);
}

SceneObject& First(const Objects& found, const std::string& name) {
    if (found.empty()) throw std::runtime_error("nothing is shown as " + name + " below " + GameScreen::Top());
    return *found.front();
}

std::string PathOf(const SceneObject* object) {
    if (!object) return "nothing";
    return object->Parent() ? PathOf(object->Parent()) + "/" + object->Name() : object->Name();
}

// --- where a finger can touch an object

/// Returns the object that handles a tap on this one: the object itself or its nearest ancestor that takes taps.
const SceneObject* TakerOf(const SceneObject* object) {
    for (; object; object = object->Parent()) {
        for (const auto& component : object->Components()) {
            const auto* handler = dynamic_cast<const PointerHandler*>(component.get());
            // Handlers that take neither clicks nor presses, for example those that just follow
            // drags, let the tap go on to the parent.
            if (handler && (handler->PointerUses() & (TakesClick | TakesPress))) return object;
        }
    }
    return nullptr;
}

/// True if a tap that hits `hit` counts as a tap on `wanted`. An object that takes no taps itself, such as a row, can
/// be tapped through its contents.
bool Gets(const SceneObject& wanted, const SceneObject* hit) {
    if (!hit) return false;
    // This comes first because such an object may hold its own buttons. Hitting one of them counts
    // as reaching the row, although their takers differ.
    if (TakerOf(&wanted) != &wanted && hit->IsBelow(wanted)) return true;
    // Covers an object inside a button: a hit on the button's icon also counts for its label, as
    // both have the same taker. If nothing takes the tap, it does not count.
    return TakerOf(hit) && TakerOf(hit) == TakerOf(&wanted);
}

// Goes through all ancestors, so that nested scroll views are adjusted one after the other, from
// the inside out.
void ScrollIntoView(const SceneObject& object) {
    const Vec2 middle = object.GetRectangle() ? object.GetRectangle()->Local().Center() : Vec2();
    for (const SceneObject* above = object.Parent(); above; above = above->Parent()) {
        ScrollView* view = above->Get<ScrollView>();
        // An object outside the scrolled content, such as a fixed header, would not move with it.
        if (!view || !view->content || !object.IsBelow(view->content->Object())) continue;
        const Rect window = view->Viewport().Local();
        // The distance from the object's middle to the middle of the viewport. With a viewport 400
        // high and the object 500 below its center, off.y is 500. That is more than 199, so the
        // content moves up by 500.
        const Vec2 off = window.Center() - view->Viewport().Object().ToLocal(object.ToWorld(middle)).XY();
        // Leaves the view alone if the object's middle is already visible, so that a press does
        // not disturb the player's scroll position.
        if (std::abs(off.x) < window.width / 2 - 1 && std::abs(off.y) < window.height / 2 - 1) continue;
        // A list that still glides would move away from the position set below.
        view->Stop();
        view->SetContentPosition(view->ContentPosition() +
                                 Vec2(view->ScrollsX() ? off.x : 0, view->ScrollsY() ? off.y : 0));
        // Near the ends of a list the object cannot be centered. A position of 1.2 is pulled back
        // to 1, where the content ends.
        const Vec2 part = view->NormalizedPosition();
        view->SetNormalizedPosition({Clamp01(part.x), Clamp01(part.y)});
    }
}

/// Returns a point where a finger can touch the object: its middle or, if the middle of a wide object is covered, a
/// point near the left edge of the screen.
std::optional<Vec2> Reach(const SceneObject& object) {
    const auto middle = Simulated::ScreenPointOf(object);
    if (!middle) return {};
    std::vector<Vec2> points{*middle};
    if (object.GetRectangle() && object.GetRectangle()->Local().width >= GameWindow::Size().x / 2) {
        points.push_back({8, middle->y});
    }
    for (const Vec2 point : points) {
        if (!Rect(0, 0, GameWindow::Size().x, GameWindow::Size().y).Contains(point)) continue;
        if (Gets(object, FirstWindowHit(point).object)) return point;
    }
    return {};
}

// Describes the first candidate alone, which is the one that comes first in reading order.
std::string WhyOutOfReach(const Objects& candidates) {
    if (candidates.empty()) return "nothing is shown so";
    const auto point = Simulated::ScreenPointOf(*candidates.front());
    if (!point) return "no camera shows it";
    return Format("a finger at {0}, {1} gets {2}", point->x, point->y, PathOf(FirstWindowHit(*point).object));
}

/// Waits until a player could see and touch one of the candidates, and returns the point to touch.
Vec2 WaitToReach(const std::string& what, const std::function<Objects()>& candidates) {
    constexpr float kStill = 4;  // pixels per frame
    std::optional<Vec2> before;
    for (double seconds = 0; seconds < kSecondsToAppear; seconds += GameTime::kFrameSeconds) {
        std::optional<Vec2> point;
        // Takes the first candidate that can be touched, so a covered object does not block
        // another one of the same name.
        for (const SceneObject* object : candidates()) {
            ScrollIntoView(*object);
            point = Reach(*object);
            if (point) break;
        }
        // Some objects never stop moving, such as a pulsing button. After one second the point is
        // accepted even if it has moved 4 pixels or more since the last frame.
        const bool keepsMoving = seconds > 1;
        const bool isStill = before && point && (Distance(*point, *before) < kStill || keepsMoving);
        // The point needs a predecessor, so at least one frame passes before a press. The glance
        // check also requires that a player had time to see what is there.
        if (isStill && Glance::WasPossibleAt(*point)) return *point;
        // If nothing was reachable this time, this clears the earlier point, and the wait for
        // stillness starts again.
        before = point;
        GameTime::Wait(GameTime::kFrameSeconds);
    }
    throw OutOfReach("cannot press " + what + " below " + GameScreen::Top() + ": " + WhyOutOfReach(candidates()));
}

Vec2 WaitToReach(const SceneObject& object) {
    // The object may be destroyed while the wait runs frames. The reference then becomes empty,
    // and the wait ends with OutOfReach instead of using a dead pointer.
    const Ref<SceneObject> kept = const_cast<SceneObject*>(&object);
    return WaitToReach(object.Name(), [&] { return kept && kept->IsActiveInTree() ? Objects{kept.Get()} : Objects{}; });
}

void TapAndListen(Vec2 point) {
    GameScreen::Tap(point);
    GameTime::CatchUp();
}

}  // namespace

// --- touches

void GameScreen::Press(const std::string& name) {
    const Vec2 point = WaitToReach(name, [&] { return FindAll(name); });
    // Matches "closeBtn" as well as "Close". Such a tap is handed to ExpectSameWhenReopened as a
    // function, so that the check can look at the window before and after it. The other overloads
    // of Press skip this check.
    const bool closes = name.find("lose") != name.npos;
    closes ? ExpectSameWhenReopened([&] { TapAndListen(point); }) : TapAndListen(point);
}

void GameScreen::Press(const SceneObject& within, const std::string& name) {
    TapAndListen(WaitToReach(name, [&] { return FindBelow(within, name); }));
}

// CanPress does not wait, so a button that is still appearing counts as folded away, and
// "expandButton" is pressed first.
void GameScreen::PressDoor(const std::string& name) {
    if (!CanPress(name)) Press("expandButton");
    Press(name);
}

void GameScreen::Press(const SceneObject& object) {
    TapAndListen(WaitToReach(object));
}

void GameScreen::PressText(const std::string& text) {
    TapAndListen(WaitToReach('"' + text + '"', [&] {
        Objects found;
        for (const SceneObject* root : Scene::Roots()) {
            for (Label* label : root->GetAllBelow<Label>()) {
                // The text must match exactly. Labels that no tap can act on are ignored, so a
                // heading with the same words as a button is not chosen.
                if (label->Text() == text && TakerOf(&label->Object())) found.push_back(&label->Object());
            }
        }
        return InReadingOrder(found);
    }));
}

// The second tap follows without a new search and without CatchUp, as from an impatient player,
// even if the first tap has changed the screen.
void GameScreen::PressTwice(const std::string& name) {
    const Vec2 point = WaitToReach(name, [&] { return FindAll(name); });
    Tap(point);
    TapAndListen(point);
}

void GameScreen::Type(const std::string& field, const std::string& text) {
    Press(field);
    if (!TextInput::Focused()) throw std::runtime_error(field + " takes no keys");
    // Empties the field first, so that the typed text replaces the old one instead of being added
    // to it.
    TextInput::Focused()->SetText("");
    Simulated::Type(text);
    GameTime::Wait(GameTime::kFrameSeconds);
}

void GameScreen::Drag(const SceneObject& object, const SceneObject& onto) {
    const Vec2 from = WaitToReach(object);
    // Read after the wait, which may have scrolled the view. Unlike the start, the target is not
    // checked for being covered, but value() throws if no camera shows it.
    Pan(from, Simulated::ScreenPointOf(onto).value());
    GameTime::CatchUp();
}

/// Waits up to a second until a player could have seen what is at this point, then taps it. `HastyTap` doesn't wait.
void GameScreen::Tap(Vec2 point) {
    for (double waited = 0; waited < 1 && !Glance::WasPossibleAt(point); waited += GameTime::kFrameSeconds) {
        GameTime::Frame();
    }
    Simulated::Press(point);
    // Press and release get half a frame's time each, so the game sees both while the tap takes no
    // longer than one normal frame.
    GameTime::Frame(GameTime::kFrameSeconds / 2);
    Simulated::Release();
    GameTime::Frame(GameTime::kFrameSeconds / 2);
}

void GameScreen::Pan(Vec2 from, Vec2 to) {
    Simulated::Press(from);
    GameTime::Frame();
    // Passes the halfway point, so that the game sees a movement: from x = 0 to x = 200 the finger
    // is at 100 first.
    for (const float part : {0.5f, 1.0f}) {
        Simulated::Move(from + (to - from) * part);
        GameTime::Frame();
    }
    Release();
}

void GameScreen::Release() {
    Simulated::Release();
    GameTime::Frame();
}

// --- what the screen shows

std::string GameScreen::Top() {
    return UIMgr::CurrentUI() ? UIMgr::CurrentUI()->Name() : "none";
}

bool GameScreen::IsOpen(const std::string& window) {
    return UIMgr::IsOpen(window);
}

void GameScreen::WaitForWindow(const std::string& window) {
    GameTime::WaitFor(window, [&] { return Top() == window; }, 20);
}

void GameScreen::OpenChat() {
    Press("chatButton");
    WaitForWindow("ChatUI");
    GameTime::Wait(0.3);
}
// The window need not be on top, just open. Its name is part of the path to the button, so that a
// button of the same name in another window is not pressed.
void GameScreen::Visit(const std::string& window, const std::string& wayOut) {
    GameTime::WaitFor(window, [&] { return IsOpen(window); }, 20);
    GameTime::Wait(0.5);
    Picture("visit_" + window);
    Press(window + "/" + wayOut);
    GameTime::WaitFor("the end of " + window, [&] { return !IsOpen(window); }, kSecondsToAppear);
}

// Answers for this moment, without waiting, but it may scroll lists. A disabled Button does not
// count, while an object without a Button just has to be reachable.
bool GameScreen::CanPress(const std::string& name) {
    return std::ranges::any_of(FindAll(name), [](const SceneObject* object) {
        ScrollIntoView(*object);
        const auto* button = object->Get<Button>();
        return Reach(*object) && (!button || button->IsInteractable());
    });
}

SceneObject& GameScreen::Find(const std::string& name) {
    return First(FindAll(name), name);
}

SceneObject& GameScreen::Find(const SceneObject& within, const std::string& name) {
    return First(FindBelow(within, name), name);
}

std::vector<SceneObject*> GameScreen::FindAll(const std::string& name) {
    Objects found;
    for (const SceneObject* root : Scene::Roots()) Collect(*root, name, found);
    return InReadingOrder(found);
}

// The list may have no object for a row that is out of view. So the list is moved to the row
// first, and a frame of zero length lets it update without time passing. This repeats until the
// row exists. The list itself must already be shown, because Find throws otherwise.
SceneObject& GameScreen::Row(int index, const std::string& list) {
    QelWrapContentItem* row = nullptr;
    const auto isInView = [&] {
        auto* rows = Find(list.empty() ? Top() : list).GetBelow<QelWrapContent>();
        if (!rows) return false;
        rows->MoveTargetToCenter(index);
        GameTime::Frame(0);
        row = rows->GetItem(index);
        return row != nullptr;
    };
    GameTime::WaitFor(Format("row {0}", index), isInView, kSecondsToAppear);
    return row->Object();
}

std::string GameScreen::Text(const std::string& name) {
    const Label* label = Find(name).GetBelow<Label>();
    if (!label) throw std::runtime_error(name + " has no label");
    return label->Text();
}

std::vector<std::string> GameScreen::Texts(const SceneObject& within) {
    std::vector<std::string> texts;
    for (const Label* label : within.GetAllBelow<Label>()) texts.push_back(label->Text());
    return texts;
}

std::vector<std::string> GameScreen::Texts() {
    return Texts(Find(Top()));
}

// Clears the text after reading it, so that a second call returns an empty string unless a new tip
// has appeared. An old tip can't be mistaken for a new one.
std::string GameScreen::Tip() {
    Label& toast = *CommonObjectMgr::ThirdLevelTip()->text;
    const std::string text = toast.Text();
    toast.SetText("");
    return text;
}

// --- pictures

void GameScreen::OpenScreenForPictures() {
    // Without this variable no window is opened here, and Picture then returns at once, so tests
    // can call it freely.
    if (!std::getenv("PICTURES")) return;
    GameWindow::Open({.offscreen = true});
    unseen.emplace();
}

void GameScreen::Picture(const std::string& name) {
    if (!GameWindow::IsOpen()) return;
    // Drawing is enabled for this one frame and switched off again right after it. The pixels are
    // read afterwards, before another frame can be drawn.
    unseen.reset();
    Renderer::Draw();
    unseen.emplace();
    WriteFile(BUILD_DIR "/pictures/" + name + ".png", EncodePng(Renderer::ReadScreen()));
}
