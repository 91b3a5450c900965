#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/player/player_state.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "features/battle/battle_enums.h"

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

    Event<void(bool)> Event_Die;  ///< raised with the new `isDie` by each call of `SetIsDie`
    int onlyId = 0;
    int id = 0;                      ///< the creature's id in the tables
    MapObject* mapObject = nullptr;  ///< null until `LeagueBossWarMgr::Init` creates the creature's object
    bool isBoss = false;
    int bossLevelIndex = 0;
    std::int64_t remainLife = 0;  ///< a boss's life when the war begins
    bool goToBattle = false;
    bool isDie = false;
};
using LeagueWarLineUp = std::vector<std::shared_ptr<LeagueWarLineUpData>>;

/// Runs wars, which are battles in front of the home map: the alliance's attacks on a boss, and challenges in the
/// arena. Only one war runs at a time.
class LeagueWarModel : public Component {
public:
    static constexpr int WAR_TIME = 60, Max_Speed = 2;

    /// Returns null if no scene with a war area is loaded.
    static LeagueWarModel* Instance() { return instance.Get(); }
    /// Raised when a war has ended, but not when it was cancelled. The first argument is the boss's id, which means
    /// nothing in the arena.
    static constinit Event<void(int, BattleType)> Event_LeagueWarOver;

    void AddSpeed();  ///< switches between speed 1 and 2
    void SetTimeScale(int scale);
    /// Ends the war without raising `Event_LeagueWarOver`. Safe to call if there is no war. `exit` is true if the war
    /// is cancelled, false if its battle has ended.
    void AbnormalDisconnectionInit(bool exit);

    /// Returns how much longer the player should see the end of the latest war before its result is shown. The result
    /// itself must be reported at once.
    static float SecondsUntilResult();

    /// True if the creature takes part in the current war.
    static bool IsLeagueFightingCombat(const MapObject& target);
    static bool IsLeagueBoss(const MapObject& target);
    static std::int64_t BossRemainLife();

    // --- attacks on a boss, defined in `league/boss/boss_war.cpp`
    void StartLeagueBossWar();  ///< starts a war against the boss in `bossLevelData`
    /// Returns the rewards for one attack on the boss. Some of them are random.
    static std::vector<CommonRewardData> GetBossReward();
    static float BOSSProgress();  ///< the boss's remaining life, from 0 to 1
    static std::string BOSSProgressString();
    static constinit std::int64_t bosstotalLife;
    /// the attacked boss, from the server's reply
    static constinit std::shared_ptr<GameProto::Boss_level_data> bossLevelData;

    // --- challenges, defined in `plunder/arena/challenge.cpp`
    void StartPlunderBossWar();

    void Created() override { instance = this; }
    void FirstStep() override;

    static constinit LeagueWarProgressState state;
    static constinit BattleType type;  ///< type of the current or latest war
    /// length of the war in seconds; currently unused
    static constinit float progressTimer;
    static inline auto& AddSpeedIndex = PlayerState<int, 1>();
    static constinit int levelId, bossId;
    static constinit std::int64_t bossRemainLife;
    static constinit MapObject* bossMapObject;
    static constinit std::vector<int> idList;  ///< ids of the player's creatures with active bonds; currently unused

    Ref<LeagueBossWarMgr> warMgr;
    LeagueWarLineUp selfLineUpList, enemyLineUpList;

private:
    /// Returns the creatures of the filled slots. Calls `countForYokes` with the id of each creature.
    static LeagueWarLineUp FightersOf(const auto& slots, void (*countForYokes)(int)) {
        LeagueWarLineUp fighters;
        for (const auto& slot : slots) {
            if (!slot || !slot->objectData || slot->objectData->id == 0) continue;
            fighters.push_back(std::make_shared<LeagueWarLineUpData>());
            fighters.back()->id = slot->objectData->id;
            countForYokes(slot->objectData->id);
        }
        return fighters;
    }
    void BeginWar(BattleType kind);
    void InitLeagueBoss();
    void InitPlunderChallenge();
    void Event_OnEndOfFighting(FightingCamp winner);
    void FightingOverInit();
    void Event_SelfMapObjectDie(MapObject& fallen);

    static constinit Ref<LeagueWarModel> instance;
    static constinit double endOfWar;  ///< by `FrameClock::RealTime`; only of wars that were not cancelled

    BOOST_DESCRIBE_CLASS(LeagueWarModel, (Component), (warMgr), (), ())
};
