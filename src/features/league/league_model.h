#pragma once

#include "protocol/forward.h"

enum class TaskType : int;

/// The player's alliance.
class LeagueModel {
public:
    static void LoadGameDataFromServer();

    /// Somebody applied, or the player was let in.
    static void ServerPush_LeagueRelated(GameProto::Active_push_type type,
                                         const GameProto::Alliance_response_data& data);

    static int HPLevel();
    static int AttackLevel();
    /// What a level of a technology adds: 1 attack, 2 hit points.
    static int GetTechnologyAddOn(int type, int level);

    static int GetOwnerTechnologyAddon(GameProto::Black_tech_type type);
    static void UpdateTask(TaskType kind, int count);
    static void UpdateTask(TaskType kind, int id, int count);
};
