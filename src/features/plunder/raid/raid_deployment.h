#pragma once

#include <array>
#include <vector>

#include "engine/base/math.h"
#include "map/creatures/plunder_line_up_data.h"

struct Gesture;
enum class FingerMgrOperation : int;

/// Lets the player choose creatures and put them down on the other player's map. Each can be put down only once. A base
/// class of `PlunderInProgressModel`.
class RaidDeployment {
public:
    /// Offsets from the touched position, in the order in which the creatures were chosen.
    static constexpr std::array<Vec2, 5> enterPostion{{{0, 0}, {-2, -2}, {-2, 2}, {2, 2}, {2, -2}}};

    static constinit Event<void(Vec2, PlunderLineUpData&)> Event_OneMonsterEnter;
    /// Sent when the player has selected or deselected a creature.
    static constinit inline Event<void()> Event_ChoiceChanged;
    static constinit inline Event<void()> Event_PutDown;  ///< sent when the chosen creatures are on the map

    /// Adds a creature to the chosen ones. The next touch on the map puts all of them down.
    static void AddChoiceMonster(PlunderLineUpData& creature);
    static void RemoveChoiceMonster(PlunderLineUpData& creature);
    static void RemoveAllChoiceMonster();
    static void Event_FingerDown(FingerMgrOperation operation, const Gesture& gesture);
    static void DragEndPutDownMonster(Vec3 place);

    static void Event_OneMonsterDie(MapObject& creature);
    static void PlunderMonsterDie(PlunderLineUpData& creature);
    /// Ends the fight without announcing a winner, and removes the creatures of both sides from the map.
    static void AllMonsterEnterPool();

    static constinit PlunderLineUp MonsterList;
    static constinit std::vector<PlunderLineUpData*> goToBattleData;  ///< the chosen creatures
    static constinit bool readyEnterSence;                            ///< true if there are chosen creatures

private:
    static void PutDown(PlunderLineUpData& slot, Vec2 place);
};
