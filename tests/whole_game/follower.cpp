#include "follower.h"

#include <set>

#include "engine/base/regex.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/input/picking.h"
#include "engine/input/simulate.h"
#include "engine/ui/button.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "game/game.h"
#include "game/island_arrows.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "hand.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "sight.h"

namespace {

/// After this many touches without effect, something counts as not reacting. One is not enough, because a passing
/// creature may have caught the touch.
constexpr int kPatience = 4;
constexpr double kSecondsUntilEffect = 1.5;
constexpr std::string_view kMapScreens[] = {"MainUI", "ChapterSelectUI", "ChapterSceneUI",
                                            "MSUI",   "AnniversaryUI",   "PlunderInProgressUI"};

std::map<std::string, int> uses;  ///< how often each arrow and button was used; rarely used ones are preferred
std::map<std::string, int> inVain;
std::set<std::string> touched;  ///< results of `Lead` and names of windows that the player has followed before

std::vector<const TutorialUIDataEditor*> StepsShown() {
    std::vector<const TutorialUIDataEditor*> steps;
    for (const auto& [section, name] : AllTutorialSections()) {
        const TutorialUIDataEditor* window = TutorialUIModel::WindowOf(section);
        if (window && window->stage->IsActiveInTree()) steps.push_back(window);
    }
    return steps;
}

std::string NameOf(const MSGuideArrowTip& arrow) {
    const auto* object = arrow.Object().GetAbove<MapObject>();
    return "arrow at " + (object ? TextOf(object->Id()) : arrow.Object().Parent()->Name());
}

/// Returns the arrow that the player has followed least often; null if none is shown.
const MSGuideArrowTip* NextArrow() {
    const auto arrows = IslandArrows();
    if (arrows.empty()) return nullptr;
    return *std::ranges::min_element(arrows, {}, [](const auto* arrow) { return uses[NameOf(*arrow)]; });
}

using Names = std::multiset<std::string>;

/// Describes the screen: the top window, guides, arrows and controls. Leaves out the objects on the board, because they
/// also change without a touch.
Names WhatIsShown() {
    Names shown{Game::Top(), Follower::Speeches()};
    for (const auto& [section, step] : GuideProgress::TutorialCurrentIndexDict()) shown.insert(TextOf(step));
    for (const auto* arrow : IslandArrows()) shown.insert(NameOf(*arrow));
    for (const Control& control : Sight::Controls()) shown.insert(control.name);
    return shown;
}

/// Returns names that have appeared or disappeared since `before`.
std::set<std::string> ChangesSince(const Names& before) {
    const Names now = WhatIsShown();
    std::set<std::string> changes;
    std::ranges::set_symmetric_difference(before, now, std::inserter(changes, changes.end()));
    return changes;
}

/// Waits as long as after a touch, and returns what has changed in this time.
std::set<std::string> ChangesWithoutTouch() {
    const Names before = WhatIsShown();
    Game::Wait(kSecondsUntilEffect);
    return ChangesSince(before);
}

bool TouchArrow(const MSGuideArrowTip& arrow) {
    if (const auto* object = arrow.Object().GetAbove<MapObject>()) return Game::Tap(*object);
    const auto* area = arrow.Object().GetAbove<MSMapUnlockSlider>();
    if (area) Game::LookAt(area->Object().Position(), area->Object().Position());
    const SceneObject& button = area ? area->unlockButton->Object() : *arrow.Object().Parent();
    const auto point = Simulated::ScreenPointOf(button);
    if (point) Game::Tap(*point);
    return point.has_value();
}

bool FollowArrow() {
    const auto* arrow = NextArrow();
    if (!arrow) return false;
    ++uses[NameOf(*arrow)];
    const bool isObject = arrow->Object().GetAbove<MapObject>() != nullptr;
    TouchArrow(*arrow);
    Game::Wait(1);
    if (isObject) Follower::SendFox();
    return true;
}

/// Closes the top window or continues in it: presses one of its buttons, or taps the middle of the screen. Prefers
/// close and OK buttons, and those that were used less often.
void TurnPage() {
    static const TextPattern wayOn("(?i)/(ok|go|no|entrance|confirm|complete|rec[ei]+ve|start|get).*button");
    constexpr int kWayOn = 3, kAnything = 30, kMiddle = 60, kForEachUse = 10;
    std::string chosen = Game::Top() + "/";
    Vec2 place = GameWindow::Size() / 2;
    int cost = kMiddle + kForEachUse * uses[chosen];
    for (const Control& control : Sight::Controls()) {
        if (control.isSign || !control.name.starts_with(Game::Top())) continue;
        const int kind = Hand::LooksLikeWayOut(control) ? 0 : wayOn.IsIn(control.name) ? kWayOn : kAnything;
        const int itsCost = kind + kForEachUse * uses[control.name];
        const auto point = itsCost < cost ? Sight::Reach(control) : std::nullopt;
        if (!point) continue;
        chosen = control.name;
        place = *point;
        cost = itsCost;
    }
    ++uses[chosen];
    Game::Tap(place);
}

}  // namespace

std::string Follower::Lead() {
    const auto steps = StepsShown();
    if (!steps.empty()) return TextOf(steps.front()->tutorialId);
    const auto* arrow = NextArrow();
    return arrow ? NameOf(*arrow) : "";
}

std::string Follower::Speeches() {
    std::string speeches;
    for (const auto* step : StepsShown()) {
        for (const std::string& text : Game::Texts(step->Object())) speeches += text + " ";
    }
    return speeches;
}

MapObject* Follower::Thing() {
    if (const auto hand = Sight::Guide()) {
        const SceneObject* hit = PickAt(*CameraGestureMgr::Instance()->gameCamera, hand->from);
        return hit ? hit->GetAbove<MapObject>() : nullptr;
    }
    const auto* arrow = NextArrow();
    return arrow ? arrow->Object().GetAbove<MapObject>() : nullptr;
}

bool Follower::Touch() {
    if (const auto hand = Sight::Guide()) {
        if (hand->dragsTo) {
            Game::Pan(hand->from, *hand->dragsTo);
        } else {
            Game::Tap(hand->from);
        }
        return true;
    }
    const auto* arrow = NextArrow();
    return arrow && TouchArrow(*arrow);
}

void Follower::SendFox() {
    for (const Control& control : Sight::Controls()) {
        const auto point =
            control.isSign && control.name.ends_with("Item/button") ? Sight::Reach(control) : std::nullopt;
        if (!point) continue;
        Game::Tap(*point);
        Game::CatchUp();
        Game::Skip(10min);
        Game::Wait(2);
        return;
    }
}

bool Follower::Follow() {
    std::string lead = Lead();
    if (lead.empty()) lead = Game::Top();
    // On a repeated try, first find out what changes without a touch, so that it does not count as an effect.
    const auto ownChanges = touched.insert(lead).second ? std::set<std::string>() : ChangesWithoutTouch();
    const Names before = WhatIsShown();
    const bool isOnMap = std::ranges::count(kMapScreens, Game::Top()) > 0;
    const char* const speechButton = Game::IsShown("speech/endButton") ? "speech/endButton" : "speech/nextButton";
    if (Sight::Guide()) {
        Touch();
    } else if (Game::CanPress(speechButton)) {
        Game::Tap(GameWindow::Size() / 2);  // shows the whole text at once
        Game::Press(speechButton);
    } else if (!isOnMap) {
        TurnPage();
    } else if (!FollowArrow()) {
        return false;
    }
    Game::CatchUp();
    Game::Wait(kSecondsUntilEffect);
    if (std::ranges::includes(ownChanges, ChangesSince(before))) {
        ++inVain[lead];
    } else {
        inVain.erase(lead);
    }
    return true;
}

std::string Follower::WhatDoesNotReact() {
    const auto found = std::ranges::find_if(inVain, [](const auto& entry) { return entry.second >= kPatience; });
    return found == inVain.end() ? "" : found->first;
}
