/*
 * Turns the names used by guide steps into live scene objects, so that a guide can point at them.
 * A name is first compared with the roles in `kRoles`, whose functions pick an object from the
 * present state of the windows and the map. Any other name is split into a window and an object,
 * and the window's tree is searched. Nothing is cached here, so a result reflects the moment of
 * the call, and null means that the target is not there now. Unlock buttons are found by area id
 * instead, in the dictionary of the current map.
 */
#include "features/tutorial/steps/guide_places.h"

#include "core/app/is_in.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/anniversary/entrance/duplicate_enrance_item.h"
#include "features/creatures/line_up/line_up_item.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/raid/screen/plunder_in_progress_item.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "map/board/map_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/sleep_slider.h"
#include "map/panels/map_unlock_slider.h"
#include "map/touch/click_to_collect_tip.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace {

// Searches depth-first and tests an object before its children, so the first match in child order
// wins. An inactive object ends the search of its whole branch, so hidden objects are not found.
SceneObject* FindBelow(SceneObject& object, std::string_view name) {
    if (!object.IsActiveInTree()) return nullptr;
    if (object.Name() == name) return &object;
    for (SceneObject* child : object.Children()) {
        if (SceneObject* found = FindBelow(*child, name)) return found;
    }
    return nullptr;
}

/// Returns the first creature in the window's list that is not in the team yet.
SceneObject* FreeCandidateIn(std::string_view windowName) {
    UIBase* window = UIMgr::GetUI(windowName);
    if (!window) return nullptr;
    // Sorts cells in reading order. The negated y puts higher cells first, and x breaks ties from
    // left to right. Cells at (0, -10), (100, -10) and (0, -120) get the keys (10, 0), (10, 100)
    // and (120, 0), so the first one wins.
    const auto order = [](const SceneObject& cell) {
        return std::pair(-cell.LocalPosition().y, cell.LocalPosition().x);
    };
    SceneObject* first = nullptr;
    for (LineUpItem* cell : window->Object().GetAllBelow<LineUpItem>()) {
        // A cell without data is empty, and an active mask marks a creature that is already taken.
        if (!cell->Data() || cell->maskImage->Object().IsActive()) continue;
        if (!first || order(cell->Object()) < order(*first)) first = &cell->Object();
    }
    return first;
}

SceneObject* FreeCandidate() {
    const bool isForAttack = PlunderUIModel::uiState == PlunderUIEnum::PlunderBattleUI;
    return isForAttack ? FreeCandidateIn("PlunderUI") : nullptr;
}

SceneObject* FreeOutpostCandidate() {
    return FreeCandidateIn("OutpostUI");
}

SceneObject* SkipRestButton() {
    const auto* rest = CommonObjectMgr::SleepSliderParent()->GetBelow<SleepSlider>();
    return rest ? &rest->skipButton->Object() : nullptr;
}

SceneObject* NextRaider() {
    const auto* window = PlunderInProgressUICtrl::Instance();
    if (!window) return nullptr;
    // The order of the list decides: the first card that has data and has not gone to battle wins.
    for (const auto& card : window->allPlunderList) {
        if (card->Data() && !card->Data()->GoToBattle()) return &card->Object();
    }
    return nullptr;
}

/// Returns the raid's window while the player has to place a creature, so that the hand points at the middle of the
/// screen.
SceneObject* RaidGround() {
    const auto* window = PlunderInProgressUICtrl::Instance();
    return window && PlunderInProgressModel::readyEnterSence ? &window->Object() : nullptr;
}

/// Returns the button over the outpost if the outpost has been tapped, else the outpost itself.
SceneObject* WayIntoOutpost() {
    for (const auto& tip : MapMgr::clickToCollectTipPool().GetOutPoolList()) {
        const bool asks = tip && tip->tipType == SenceTipEnum::ClickConfirmButton && tip->Object().IsActiveInTree();
        if (asks) return &tip->clickConfirmButton->Object();
    }
    const MapObject* outpost = MapMgr::GetMapObjectEntityByIDForUnlock(MapObject::OBJECT_ID_OUTPOST);
    return outpost ? &outpost->Object() : nullptr;
}

SceneObject* GateToSideMaps() {
    return MapMgr::Instance() ? MapMgr::Instance()->anniversaryEntrance.Get() : nullptr;
}

/// Returns the entrance button on the card of `map`. `FindBelow` could find the wrong one, because the buttons have the
/// same name on all cards.
SceneObject* CardOf(int map) {
    UIBase* window = UIMgr::GetUI("DuplicateEnranceUI");
    if (!window) return nullptr;
    for (DuplicateEnranceItem* card : window->Object().GetAllBelow<DuplicateEnranceItem>()) {
        if (card->Object().IsActiveInTree() && card->Data() == map) return &card->entranceButton->Object();
    }
    return nullptr;
}

// The functions run on each lookup, so a role can lead to a different object from one call to the
// next. The roles are tried before window names, so a role hides a window of the same name.
constexpr std::pair<std::string_view, SceneObject* (*)()> kRoles[] = {
    {"freeCandidate", FreeCandidate},
    {"freeOutpostCandidate", FreeOutpostCandidate},
    {"skipRestButton", SkipRestButton},
    {"nextRaider", NextRaider},
    {"raidGround", RaidGround},
    {"wayIntoOutpost", WayIntoOutpost},
    {"gateToSideMaps", GateToSideMaps},
    {"islandCard", [] { return CardOf(DuplicateEnranceItem::kIsland); }},
    {"anniversaryCard", [] { return CardOf(DuplicateEnranceItem::kAnniversary); }}};

// A template, so that one search serves both dictionaries in `FindUnlockButton`. An area without a
// slider has no button to return and is passed over.
template <class Areas>
SceneObject* UnlockButtonIn(const Areas& areas, int areaId) {
    for (const auto& [id, area] : areas) {
        if (id == areaId && area.slider) return &area.slider->unlockButton->Object();
    }
    return nullptr;
}

}  // namespace

SceneObject* FindGuidePlace(std::string_view name) {
    for (const auto& [role, find] : kRoles) {
        if (role == name) return find();
    }
    // Only the first slash splits the name: "A/b/c" looks in window "A" for an object named "b/c".
    // Without a slash, `slash` is `npos` and `slash + 1` wraps to 0, so the whole name serves both
    // as the window and as the object.
    const auto slash = name.find('/');
    UIBase* window = UIMgr::GetUI(name.substr(0, slash));
    return window ? FindBelow(window->Object(), name.substr(slash + 1)) : nullptr;
}

SceneObject* FindUnlockButton(int areaId) {
    if (IsIn(GameState::MountainsSeas)) return UnlockButtonIn(MapMgr::msmapUnlockCacheDict(), areaId);
    return UnlockButtonIn(MapMgr::mapUnlockCacheDict(), areaId);
}
