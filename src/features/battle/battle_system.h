#pragma once

#include <map>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "features/battle/battle_enums.h"

class BulletBase;
class LogicBattleSystem;
class LogicBulletBase;
class LogicMapObject;
class MapObject;
struct BattleOutputDataPerFrame;

enum class BattleProgress : int {
    None,
    Display,  ///< the creatures are shown, but do not fight yet
    Battle,
    Completed,
};

/// Shows a frame-stepped battle: `LogicBattleSystem` computes the battle in steps of 20 ms, and the objects on the
/// board act it out. Only one battle runs at a time.
class BattleSystem : public Component {
public:
    static constexpr float Time_Reconnoiter = 0.5f;  ///< duration of `Display` in seconds
    /// Sent when the battle is over, while its creatures and statistics can still be read.
    static constinit Event<void()> Event_FrameBattleOver;

    static LogicBattleSystem& logicBattleSystem();
    static BattleProgress CurrentProgress() { return currentProgress; }
    static BattleType CurrentType() { return currentType; }
    static const Stopwatch& ReconnoiterStopWatch() { return reconnoiterStopWatch; }

    /// Starts a battle at normal speed. The caller has to remove the objects from the board after the battle.
    static void EnterDisplayProgress(BattleType type, std::span<MapObject* const> attackers,
                                     std::span<MapObject* const> defenders);
    /// Sets the speed factor of the battle and of all animations, 1 or 2.
    static void ModifyBattleTimescale(int scale);
    /// Ends the battle without sending `Event_FrameBattleOver`. Can also be called when there is no battle. `exit` has
    /// no effect.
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
    static Stopwatch* PresentClock();  ///< null between battles
    static void ClearBattleSystem();
    static void ClearBullet();

    static constinit BattleProgress currentProgress;
    static constinit BattleType currentType;
    static constinit Stopwatch reconnoiterStopWatch;
    static constinit std::vector<MapObject*> attackerList, defenderList;  ///< the living objects
    /// all objects, dead or alive, by `LogicMapObject::index`
    static std::map<int, MapObject*> attackerDic, defenderDic;
    static constinit std::vector<BulletBase*> usingBulletList;

    BOOST_DESCRIBE_CLASS(BattleSystem, (Component), (), (), ())
};
