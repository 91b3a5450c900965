#pragma once

#include <memory>
#include <vector>

#include "config/row.h"
#include "core/player/player_state.h"
#include "core/time/owned_timer.h"

struct BossAttributesData;
struct BossLevelData;

namespace GameProto {
class Alliance_boss_level_data;
class Alliance_boss_level_response;
class Boss_level_data;
}  // namespace GameProto

/// One boss in the list.
struct LeagueBossItemData {
    RowPtr<BossAttributesData> data;
    RowPtr<BossLevelData> bossLevelData;
    std::shared_ptr<const GameProto::Boss_level_data> serverData;  ///< null if the server sent no data for this boss
    bool canAttack = false;                                        ///< true if the alliance's level is high enough
    int bossLevelId = 0;
    bool isAttacking = false;  ///< true for the first living boss, or for the last boss if all are dead
};

/// The list of bosses. The alliance fights them one after the other, and the server revives them all every week.
class LeagueBossUIModel {
public:
    static void LoadServerData() { ClientRequest_LeagueBossData(); }
    static void ClientRequest_LeagueBossData();
    static void Init(const GameProto::Alliance_boss_level_response& reply);

    /// null if the server sent no data for this level
    static const GameProto::Boss_level_data* GetBossLevelData(int level);
    /// Returns the list index of the first living boss, or of the last boss if all are dead. Returns -1 if there are
    /// none, or if data is missing.
    static int GetIsAttackingBoss();

    static constinit inline Event<void()> Event_NewDataCome;
    static constinit inline Event<void()> Event_NoDataCome;  ///< raised if a request fails
    static inline auto& allLeagueBossItemDataList = PlayerState<std::vector<LeagueBossItemData>>();
    /// id of the timer that runs until the bosses are revived
    static inline auto& refreshTime = PlayerState<OwnedTimer>();
    static inline auto& uIItemIndex = PlayerState<int>();  ///< level of the boss that the player has chosen to attack
    /// True if the alliance's button on the main screen shows a red dot for the bosses.
    static inline auto& showTip = PlayerState<bool, true>();

private:
    static void BossRankTimerOver();

    static inline auto& bossLevelData = PlayerState<std::shared_ptr<const GameProto::Alliance_boss_level_data>>();
};
