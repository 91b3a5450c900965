#pragma once

#include "config/rows/map_rows.h"
#include "game/game.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "server/feature.h"
#include "server/game_server.h"

/// A veteran's game. The player has one each of the creatures 50102, 50103, 50202, 50302, 50402 and 55002.
class CreatureGame : public VeteranGame {
protected:
    /// Grants creatures and goods on the server, and restarts the game to load them.
    void Give(const std::vector<unsigned>& creatures, const Server::Items& goods = {}) {
        Server().Visit([&](Server::Call& call) {
            for (const unsigned id : creatures) Server::AddNewMonster(call, id);
            Server::Grant(call, goods);
        });
        Restart();
    }

    static std::vector<MapObject*> All(int id) {
        std::vector<MapObject*> creatures = MonsterMgr::AllMapMonsterList();
        std::erase_if(creatures, [id](const MapObject* creature) { return creature->Id() != id; });
        return creatures;
    }

    static void OpenHandbook() {
        Press("monsterButton");
        WaitForWindow("MonsterAndSkinHandBookUI");
    }
};
