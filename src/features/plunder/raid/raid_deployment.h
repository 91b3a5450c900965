#pragma once

#include <array>
#include <vector>

#include "engine/base/math.h"
#include "features/plunder/plunder_line_up_data.h"

struct Gesture;
enum class FingerMgrOperation : int;

/// The player's creatures in a raid: he chooses some and puts them down on the other player's map, once and for all.
/// A facet of `PlunderInProgressModel`.
class RaidDeployment {
public:
    /// From the touched place, in the order of choosing.
    static constexpr std::array<Vec2, 5> enterPostion{{{0, 0}, {-2, -2}, {-2, 2}, {2, 2}, {2, -2}}};

    static constinit Event<void(Vec2, PlunderLineUpData&)> Event_OneMonsterEnter;

    /// The next touch of the map puts the chosen ones down.
    static void AddChoiceMonster(PlunderLineUpData& creature);
    static void RemoveChoiceMonster(PlunderLineUpData& creature);
    static void RemoveAllChoiceMonster();
    static void Event_FingerDown(FingerMgrOperation operation, const Gesture& gesture);
    static void DragEndPutDownMonster(Vec3 place);

    static void Event_OneMonsterDie(MapObject& creature);
    static void PlunderMonsterDie(PlunderLineUpData& creature);
    /// Ends the fight without a result, and takes the creatures of both sides off the map.
    static void AllMonsterEnterPool();

    static constinit PlunderLineUp MonsterList;
    static constinit std::vector<PlunderLineUpData*> goToBattleData;  ///< the chosen
    static constinit bool readyEnterSence;                            ///< there are some

private:
    static void PutDown(PlunderLineUpData& slot, Vec2 place);
};
