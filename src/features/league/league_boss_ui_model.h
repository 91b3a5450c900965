#pragma once

#include <memory>
#include <vector>

#include "config/row.h"

struct BossAttributesData;
struct BossLevelData;

namespace GameProto {
class Alliance_boss_level_data;
class Alliance_boss_level_response;
class Boss_level_data;
}  // namespace GameProto

/// One boss of the list.
struct LeagueBossItemData {
    RowPtr<BossAttributesData> data;
    RowPtr<BossLevelData> bossLevelData;
    std::shared_ptr<const GameProto::Boss_level_data> serverData;  ///< null where the server named none
    bool canAttack = false;                                        ///< the alliance's level allows it
    int bossLevelId = 0;
    bool isAttacking = false;  ///< it is the present target
};

/// The bosses that the alliance fights one after the other, until the server brings them all back.
class LeagueBossUIModel {
public:
    static void LoadServerData() { ClientRequest_LeagueBossData(); }
    static void ClientRequest_LeagueBossData();
    static void Init(const GameProto::Alliance_boss_level_response& reply);
    static void Forget();

    static const GameProto::Boss_level_data* GetBossLevelData(int level);  ///< null for a level without an entry
    /// Where the first living boss stands in the list, else the last one; -1 without any.
    static int GetIsAttackingBoss();

    static constinit inline Event<void()> Event_NewDataCome;
    static constinit inline Event<void()> Event_NoDataCome;  ///< a request has failed or was lost
    static constinit inline std::vector<LeagueBossItemData> allLeagueBossItemDataList;
    static constinit inline int refreshTime = 0;  ///< the timer until the bosses come back
    static constinit inline int uIItemIndex = 0;  ///< the level that the player has chosen to attack
    static constinit inline bool showTip = true;  ///< the dot on the alliance's door

private:
    static void BossRankTimerOver();

    static constinit inline std::shared_ptr<const GameProto::Alliance_boss_level_data> bossLevelData;
};
