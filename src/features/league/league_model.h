#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "protocol/forward.h"

struct LeaguePlayerData;

struct LeagueBaseData {
    int Icon() const { return 0; }                 // STUB
    std::string LeagueName() const { return {}; }  // STUB
};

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

    static bool LeaguePlayer() { return BaseData() != nullptr; }
    static const LeagueBaseData* BaseData() { return nullptr; }  // STUB
    static const std::vector<std::shared_ptr<LeaguePlayerData>>& ApplyList();
    static constinit inline Event<void()> Event_RefreshLeague;
    static constinit inline Event<void()> Event_RefreshApplyList;
};
