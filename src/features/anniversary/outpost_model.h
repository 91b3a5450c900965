#pragma once

#include <array>
#include <functional>
#include <vector>

#include "core/basics/point.h"
#include "engine/scene/object.h"

class MapObject;
enum class MonsterType : int;
struct PlunderLineUpData;

/// The line-up of one outpost while the player edits it. Until it is saved, only the seats here and the creatures' flag
/// `InOutpost` change.
class OutpostModel {
public:
    static constexpr int CHANGE_LINE_UP_TIME_OUT = 10;  ///< seconds
    static constexpr int kSeats = 5;

    static int UNLOCK_PRICE(int seat);  ///< in gems

    static constinit MonsterType choiceType;  ///< `None` lists all
    static constinit std::array<PlunderLineUpData*, kSeats> lineUpList;
    static constinit std::array<bool, kSeats> unlockList;

    static void SetOutpostMapObject(MapObject* outpost);  ///< the one whose line-up is edited
    static MapObject* OutpostMapObject();
    static Point Coord();

    // --- the candidates
    /// Lists those of this role and the seated ones, but none that has to finish its rest at home.
    static const std::vector<PlunderLineUpData*>& GetMonsterTypeData(MonsterType type);
    static std::vector<PlunderLineUpData*>& OperateMonsterList();
    /// Below 0 when `a` comes first: the stationed ones, then the stronger.
    static int SortAttackMonster(const PlunderLineUpData& a, const PlunderLineUpData& b);

    // --- the seats
    static int GetLineUpMount();     ///< how many are filled
    static int FindLineUpPostion();  ///< the first that is open and empty, or -1
    static void SetLineUpMonster(int seat, PlunderLineUpData& creature);
    static void OnCancelLineUp(PlunderLineUpData& creature);
    static void UnlockSlot(int seat);

    // --- saving
    /// The mask is active until the callback has run; a server that does not answer in time loses the connection.
    static void SaveLineUpDataToMapObject(std::function<void()> callback, SceneObject& mask);
    static bool IsSaving();
    /// Takes back a change of the line-up that the server has not confirmed.
    static void RevertUpDataToMapObject();
    /// Nobody waits for the confirmation any more.
    static void ResetSaveTimeout();
};
