#pragma once

#include <array>
#include <functional>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/scene/object.h"

class MapObject;
enum class MonsterType : int;
struct PlunderLineUpData;

/// The line-up of an outpost while the player edits it. The creatures in the outpost itself change only when the
/// line-up is saved.
class OutpostModel {
public:
    static constexpr int CHANGE_LINE_UP_TIME_OUT = 10;  ///< seconds
    static constexpr int kSeats = 5;

    static int UNLOCK_PRICE(int seat);  ///< in gems

    /// Raised when the window of the outpost opens, and when the player takes a creature in or out.
    static constinit inline Event<void()> Event_LineUpEdited;

    static constinit MonsterType choiceType;  ///< the type of the listed creatures; `None` lists all of them
    static constinit std::array<PlunderLineUpData*, kSeats> lineUpList;
    static constinit std::array<bool, kSeats> unlockList;

    static void SetOutpostMapObject(MapObject* outpost);  ///< the outpost to edit
    static MapObject* OutpostMapObject();
    static Point Coord();

    // --- the candidates
    /// Lists the creatures of this type and all creatures in the edited line-up, except those that have to rest on the
    /// home map.
    static const std::vector<PlunderLineUpData*>& GetMonsterTypeData(MonsterType type);
    static std::vector<PlunderLineUpData*>& OperateMonsterList();
    /// Compares two creatures for sorting: stationed ones first, then stronger ones. Negative if `a` comes first.
    static int SortAttackMonster(const PlunderLineUpData& a, const PlunderLineUpData& b);

    // --- the seats
    static int GetLineUpMount();     ///< the number of filled seats
    static int FindLineUpPostion();  ///< the first seat that is open and empty, or -1
    static void SetLineUpMonster(int seat, PlunderLineUpData& creature);
    static void OnCancelLineUp(PlunderLineUpData& creature);
    static void UnlockSlot(int seat);

    // --- saving
    /// Saves the line-up to the outpost, and shows `mask` until the server has answered. Closes the connection if the
    /// answer takes too long.
    static void SaveLineUpDataToMapObject(std::function<void()> callback, SceneObject& mask);
    static bool IsSaving();
    /// Marks the creatures that are really in the outpost as stationed, instead of those in the edited line-up.
    static void RevertUpDataToMapObject();
    /// Stops waiting for the server's answer, and hides the masks.
    static void ResetSaveTimeout();
};
