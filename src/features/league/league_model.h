#pragma once

#include "protocol/forward.h"

/// The player's alliance.
class LeagueModel {
public:
    /// Somebody applied, or the player was let in.
    static void ServerPush_LeagueRelated(GameProto::Active_push_type type,
                                         const GameProto::Alliance_response_data& data);

    static int HPLevel();
    static int AttackLevel();
    /// What a level of a technology adds: 1 attack, 2 hit points.
    static int GetTechnologyAddOn(int type, int level);
};
