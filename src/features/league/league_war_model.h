#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "features/plunder/battle/battle_enums.h"

class LeagueBossWarMgr;
class MapObject;
struct CommonRewardData;

namespace GameProto {
class Boss_level_data;
}

enum class LeagueWarProgressState : int {
    Null,
    Wait,   ///< the fighters make their entry
    Start,  ///< they fight
    Over,
};

/// One fighter of a war.
struct LeagueWarLineUpData {
    bool IsDie() const { return isDie; }
    void SetIsDie(bool dead);

    Event<void(bool)> Event_Die;  ///< at every `SetIsDie`
    int onlyId = 0;
    int id = 0;                      ///< of the creature in the tables
    MapObject* mapObject = nullptr;  ///< once the scene has been built
    bool isBoss = false;
    int bossLevelIndex = 0;
    std::int64_t remainLife = 0;  ///< of a boss when the war begins
    bool goToBattle = false;
    bool isDie = false;
};
using LeagueWarLineUp = std::vector<std::shared_ptr<LeagueWarLineUpData>>;

/// Runs one war at a time, against the league's boss or as a challenge in the arena: builds both line-ups, has the
/// scene and the battle fight them out, and tells the end once.
class LeagueWarModel : public Component {
public:
    static constexpr int WAR_TIME = 60, Max_Speed = 2;

    /// Null where no war can take place.
    static LeagueWarModel* Instance() { return instance.Get(); }
    /// With the boss's id. A war that is broken off does not raise it.
    static constinit Event<void(int, BattleType)> Event_LeagueWarOver;

    void StartLeagueBossWar();  ///< against `bossLevelData`
    void StartPlunderBossWar();
    void AddSpeed();  ///< 1, 2, 1 ...
    void SetTimeScale(int scale);
    /// Breaks the war off and leaves nothing of it; harmless when there is none.
    void AbnormalDisconnectionInit(bool exit);

    static bool IsLeagueFightingCombat(const MapObject& target);  ///< it stands in one of the two line-ups
    static bool IsLeagueBoss(const MapObject& target);
    /// Draws what one attack on the boss earns.
    static std::vector<CommonRewardData> GetBossReward();
    static std::int64_t BossRemainLife();
    static float BOSSProgress();  ///< the part of its life that is left
    static std::string BOSSProgressString();

    void Created() override { instance = this; }
    void FirstStep() override;

    static constinit LeagueWarProgressState state;
    static constinit BattleType type;      ///< of this war, or of the last one
    static constinit float progressTimer;  ///< the seconds that a window may show; the battle has its own clock
    static constinit int AddSpeedIndex;
    static constinit int levelId, bossId;
    static constinit std::int64_t bossRemainLife, bosstotalLife;
    static constinit MapObject* bossMapObject;
    static constinit std::shared_ptr<GameProto::Boss_level_data> bossLevelData;  ///< from the reply to the attack
    static constinit std::vector<int> idList;  ///< the creatures whose bonds are in force, for the analytics

    Ref<LeagueBossWarMgr> warMgr;
    LeagueWarLineUp selfLineUpList, enemyLineUpList;

private:
    void BeginWar(BattleType kind);
    void InitLeagueBoss();
    void InitPlunderChallenge();
    void Event_OnEndOfFighting(FightingCamp winner);
    void FightingOverInit();
    void Event_SelfMapObjectDie(MapObject& fallen);

    static constinit Ref<LeagueWarModel> instance;

    BOOST_DESCRIBE_CLASS(LeagueWarModel, (Component), (warMgr), (), ())
};
