#pragma once

#include <gmock/gmock.h>

#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/log.h"
#include "map/board_scene.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"

// Ids and numbers from the game's tables.
constexpr int kSpirit = 55002, kSpiritPoints = 10, kShade = 61101;
constexpr int kHerb = 20102, kRock = 60501, kFoundation = 73201;
constexpr int kHouse = 30101, kRestSeconds = 300;

inline MapObjectGameData SavedCreature(int onlyId, int points = kSpiritPoints, int id = kSpirit) {
    MapObjectGameData record;
    record.id = id, record.only_id = onlyId, record.actionPoints = points;
    return record;
}

inline MapObjectGameData SavedObject(Point cell, int id) {
    MapObjectGameData record;
    record.id = id, record.x = cell.x, record.y = cell.y;
    record.sleep_TimeStamp = -1;
    return record;
}

/// A board with room for 30 awake creatures, which do not harvest by themselves.
class CreatureScene : public BoardScene {
public:
    explicit CreatureScene(Graphics graphics = kBlind) : BoardScene(graphics) {
        GlobalVariable::AutoCollect = false;
        SetLimit(30);
    }

    static MapObject& Creature(int onlyId) { return *Ref(MonsterMgr::GetMonster(onlyId)); }
    static StatusName StateOf(int onlyId) { return Creature(onlyId).CurrentStatusName(); }
    static void SetLimit(int walkers) {
        Edit(TableDataMgr::GetSingleConstValue(PlayerModel::Active_Monster_Limit)).value = walkers;
        PlayerModel::InitializeTableData();
    }
    /// Puts a creature next to its target and sends it there.
    static void Send(MapObject& creature, MapObject& target) {
        creature.Object().SetPosition(target.Object().Position() + Vec3(0.5f, 0));
        creature.SpecifiedTargetObject(&target);
    }
    /// Runs frames until the condition holds. False if that takes too long.
    template <class Condition>
    static bool RunUntil(Condition holds, double seconds = 60) {
        for (; !holds() && seconds > 0; seconds -= kFrameSeconds) RunFrame();
        return holds();
    }
};

/// Returns the messages in `sent` that belong to the command `cmd`.
template <class Message>
std::vector<Message> Only(int cmd, const std::vector<MsgData>& sent) {
    std::vector<Message> messages;
    for (const MsgData& frame : sent) {
        if (frame.cmd == cmd) messages.emplace_back().ParseFromString(frame.data.value_or(""));
    }
    return messages;
}
