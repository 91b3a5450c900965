// Moves that the simulated player makes on any map.
#include "features/tutorial/tutorial_mgr.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "hand.h"
#include "map/board/map_grid.h"
#include "map/objects/map_object.h"

namespace {

/// True if no guide prevents the player from moving the map. Check this before moving the camera in code, which guides
/// can't prevent.
bool MayLookAround() {
    return TutorialMgr::CheckShowTutorialOver();
}

bool IsInSight(const MapObject& object) {
    const MapGridList& cells = object.StaticMapGridList();
    return object.Object().IsActiveInTree() && (cells.empty() || cells.front()->Status() != MapGridState::Locked);
}

MapObject* AnyObject(Dice& dice, const std::function<bool(const MapObject&)>& fits) {
    if (!MayLookAround()) return nullptr;
    std::vector<MapObject*> objects = AllObjects();
    std::erase_if(objects, [&](const MapObject* object) { return !IsInSight(*object) || !fits(*object); });
    return objects.empty() ? nullptr : dice.AnyOf(objects);
}

}  // namespace

bool Hand::BringToEquals() {
    return MayLookAround() && board.Gather();
}

bool Hand::TapProducer() {
    const MapObject* object = AnyObject(dice, [](const MapObject& each) {
        return each.IsFloatingObject() || (each.IsUnLocked() && each.ClickOutPutCurrentMount() > 0);
    });
    if (object) tell(TextOf(object->Id()));
    return object && Game::Tap(*object);
}

/// Taps a random object. Chooses its kind first, so that a single building is as likely as all the grass.
bool Hand::TapObject() {
    std::vector<int> ids;
    for (const MapObject* object : AllObjects()) {
        if (IsInSight(*object) && (ids.empty() || ids.back() != object->Id())) ids.push_back(object->Id());
    }
    if (ids.empty()) return false;
    const int id = dice.AnyOf(ids);
    const MapObject* object = AnyObject(dice, [id](const MapObject& each) { return each.Id() == id; });
    if (!object) return false;
    tell(TextOf(id));
    return dice.OneIn(3) ? Game::DoubleTap(*object) : Game::Tap(*object);
}

bool Hand::Fumble() {
    constexpr bool (BoardMoves::* kWays[])() = {&BoardMoves::DropAnywhere, &BoardMoves::MoveByTwoTaps,
                                                &BoardMoves::Dither, &BoardMoves::UseTwoFingers};
    return MayLookAround() && (board.*dice.AnyOf(kWays))();
}

bool Hand::PressSign() {
    std::vector<Control> signs = Sight::Controls();
    std::erase_if(signs, [](const Control& control) { return !control.isSign; });
    if (signs.empty() || !MayLookAround()) return false;
    const Control sign = dice.AnyOf(signs);
    Game::LookAt(sign.object->Position(), sign.object->Position());
    const auto point = Sight::Reach(sign);
    if (point) Use(sign, *point, true);
    return point.has_value();
}

bool Hand::LookAround() {
    return board.LookAround();
}
