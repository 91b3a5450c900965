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
    Wait,   ///< the creatures enter
    Start,  ///< the creatures fight
    Over,
};

/// One fighter of a war.
struct LeagueWarLineUpData {
    bool IsDie() const { return isDie; }
    void SetIsDie(bool dead);

    Event<void(bool)> Event_Die;  ///< raised by each `SetIsDie`
    int onlyId = 0;
    int id = 0;                      ///< the creature's id in the tables
    MapObject* mapObject = nullptr;  ///< null until the scene has been built
    bool isBoss = false;
    int bossLevelIndex = 0;
    std::int64_t remainLife = 0;  ///< a boss's life when the war begins
    bool goToBattle = false;
    bool isDie = false;
};
using LeagueWarLineUp = std::vector<std::shared_ptr<LeagueWarLineUpData>>;

/// Runs one war at a time, against the alliance's boss or as a challenge in the arena: builds both line-ups, lets the
/// scene and the battle run the fight, and raises an event when it has ended.
class LeagueWarModel : public Component {
public:
    static constexpr int WAR_TIME = 60, Max_Speed = 2;

    /// Returns null if no scene with a war area is loaded.
    static LeagueWarModel* Instance() { return instance.Get(); }
    /// Raised with the boss's id. A cancelled war does not raise it.
    static constinit Event<void(int, BattleType)> Event_LeagueWarOver;

    void StartLeagueBossWar();  ///< fights the boss in `bossLevelData`
    void StartPlunderBossWar();
    void AddSpeed();  ///< switches between speed 1 and 2
    void SetTimeScale(int scale);
    /// Cancels the war and clears its data. Does no harm if there is no war.
    void AbnormalDisconnectionInit(bool exit);

    /// True if the creature is in one of the two line-ups.
    static bool IsLeagueFightingCombat(const MapObject& target);
    static bool IsLeagueBoss(const MapObject& target);
    /// Returns the rewards for one attack on the boss. Some of them are random.
    static std::vector<CommonRewardData> GetBossReward();
    static std::int64_t BossRemainLife();
    static float BOSSProgress();  ///< the boss's remaining life, from 0 to 1
    static std::string BOSSProgressString();

    void Created() override { instance = this; }
    void FirstStep() override;

    static constinit LeagueWarProgressState state;
    static constinit BattleType type;  ///< type of the current or latest war
    /// Length of the war in seconds; not used at present, because the battle has its own clock.
    static constinit float progressTimer;
    static constinit int AddSpeedIndex;
    static constinit int levelId, bossId;
    static constinit std::int64_t bossRemainLife, bosstotalLife;
    static constinit MapObject* bossMapObject;
    /// the attacked boss, from the server's reply
    static constinit std::shared_ptr<GameProto::Boss_level_data> bossLevelData;
    static constinit std::vector<int> idList;  ///< creatures with active bonds, for the analytics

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
