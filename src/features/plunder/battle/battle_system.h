#pragma once

#include <map>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/clock.h"
#include "engine/scene/component.h"
#include "features/plunder/battle/battle_enums.h"

class BulletBase;
class LogicBattleSystem;
class LogicBulletBase;
class LogicMapObject;
class MapObject;
struct BattleOutputDataPerFrame;

enum class BattleProgress : int {
    None,
    Display,  ///< the fighters stand, the logic waits
    Battle,
    Completed,
};

/// Shows the frame-stepped battle: gives each board object a twin in `LogicBattleSystem`, drives that once a frame and
/// replays what it computed. There is one battle at a time; the component only brings the frames.
class BattleSystem : public Component {
public:
    static constexpr float Time_Reconnoiter = 0.5f;  ///< seconds of `Display`
    /// The logic has ended the battle; its fighters and figures can still be read.
    static constinit Event<void()> Event_FrameBattleOver;

    static LogicBattleSystem& logicBattleSystem();
    static BattleProgress CurrentProgress() { return currentProgress; }
    static BattleType CurrentType() { return currentType; }
    static const Stopwatch& ReconnoiterStopWatch() { return reconnoiterStopWatch; }

    /// Begins a battle at normal speed. The objects stay the caller's.
    static void EnterDisplayProgress(BattleType type, std::span<MapObject* const> attackers,
                                     std::span<MapObject* const> defenders);
    /// 1 or 2, for the logic and for everything that moves.
    static void ModifyBattleTimescale(int scale);
    /// Ends it without `Event_FrameBattleOver`; harmless when there is none.
    static void UserQuitTheBattle(bool exit);
    static void EnterCompletedProgress();

    static MapObject* GetMapObjectByIndex(int index);
    static BulletBase& FireBullet(MapObject& attacker, MapObject& target, LogicBulletBase& logicBullet);
    static void RecycleBullet(BulletBase& bullet);

    void Step(float seconds) override;

private:
    static void InitLogicBattleSystem();
    static std::shared_ptr<LogicMapObject> GetOneLogicMapObject(MapObject& object, bool isAttacker, bool isBoss);
    static void EnterTheBattleProgress();
    static void UpdateBattle();
    static void ApplyStatusFrameData(const BattleOutputDataPerFrame& frame);
    static void ApplyBulletFrameData(const BattleOutputDataPerFrame& frame);
    static void UpdateAttacker() { UpdateSquad(attackerList); }
    static void UpdateDefender() { UpdateSquad(defenderList); }
    static void UpdateSquad(std::vector<MapObject*>& squad);
    static void ApplyBattleLogic(MapObject& object);
    static void UpdateBullet();
    static Stopwatch* PresentClock();  ///< none between battles
    static void ClearBattleSystem();
    static void ClearBullet();

    static constinit BattleProgress currentProgress;
    static constinit BattleType currentType;
    static constinit Stopwatch reconnoiterStopWatch;
    static constinit std::vector<MapObject*> attackerList, defenderList;  ///< those still standing
    static std::map<int, MapObject*> attackerDic, defenderDic;            ///< all, by the index of their twins
    static constinit std::vector<BulletBase*> usingBulletList;

    BOOST_DESCRIBE_CLASS(BattleSystem, (Component), (), (), ())
};
