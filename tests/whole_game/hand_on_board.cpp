// What the hand does on any map.
#include "config/map_rows.h"
#include "engine/input/simulate.h"
#include "features/tutorial/tutorial_mgr.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "hand.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

namespace {

/// The hand turns the camera without a finger, so it must not where a guide holds it.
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

Point CellOf(const MapObject& object) {
    return MapMgr::GetPointByWorldPos(object.Object().Position() + Vec3(0, 0.5f, 0));
}

}  // namespace

/// Two of a kind to a third one, which is a merge more often than not.
bool Hand::BringToEquals() {
    std::map<int, int> kinds;
    for (const MapObject* object : AllObjects()) kinds[object->Id()] += IsInSight(*object);
    const auto isMovable = [&](const MapObject& object) {
        return kinds[object.Id()] >= 3 && object.IsPurified() && object.BasicData()->canDrag;
    };
    const MapObject* first = AnyObject(dice, isMovable);
    if (!first) return false;
    const int id = first->Id();
    const MapObject* goal = AnyObject(dice, [&](const MapObject& each) { return each.Id() == id && &each != first; });
    const Point cell = CellOf(*goal);
    const Point sides[] = {Point::west, Point::north, Point::east, Point::south};
    tell(Format("{0} to {1}", id, cell.ToString()));
    if (!Game::Drag(*first, cell + dice.AnyOf(sides))) return false;
    const MapObject* second = AnyObject(dice, [&](const MapObject& each) {
        return each.Id() == id && &each != first && &each != goal && isMovable(each);
    });
    if (second && Sight::IsBoardInReach()) Game::Drag(*second, cell);
    return true;
}

bool Hand::TapProducer() {
    const MapObject* object = AnyObject(dice, [](const MapObject& each) {
        return each.IsFloatingObject() || (each.IsUnLocked() && each.ClickOutPutCurrentMount() > 0);
    });
    if (object) tell(TextOf(object->Id()));
    return object && Game::Tap(*object);
}

/// Every kind is as likely as any other, so the one building is not lost among the grass.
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

bool Hand::DropAnywhere() {
    const MapObject* object = AnyObject(dice, std::mem_fn(&MapObject::IsUnLocked));
    if (!object) return false;
    const int x = dice.Below(11) - 5, y = dice.Below(11) - 5;
    tell(TextOf(object->Id()));
    return Game::Drag(*object, CellOf(*object) + Point(x, y));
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

bool Hand::Pinch() {
    const Vec2 middle = Anywhere();
    Game::Pinch(middle, 200, dice.OneIn(2) ? 60 : 400);
    return true;
}
