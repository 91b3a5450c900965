#pragma once

#include <deque>
#include <map>
#include <optional>

#include "engine/base/event.h"
#include "engine/scene/clock.h"
#include "features/plunder/battle/logic/battle_records.h"
#include "features/plunder/battle/logic/logic_bullet_base.h"
#include "features/plunder/battle/logic/logic_status.h"
#include "ui/pools/generic_pool.h"

/// Computes a battle between two line-ups in fixed steps, without a scene: the same input always gives the same
/// battle. Nobody moves; everybody shoots at the first living fighter of the other side.
/// A battle goes `Initialize`, `EnterTheBattleProgress`, `Update` until a record says that it is over, `Clear`.
class LogicBattleSystem {
public:
    static constexpr int MAX_BATTLE_TIME = 60'000;  ///< milliseconds
    static constexpr int COMPUTE_DELTA_MILLISECOND = 20, TICKS_TO_MILLISECOND = 10'000;
    static constexpr int COMPUTE_DELTA_TICKS = COMPUTE_DELTA_MILLISECOND * TICKS_TO_MILLISECOND;

    static constinit LogicBattleSystem* Instance;  ///< the one that was made last
    static constinit int StarCount;                ///< of the battle that has just ended
    /// Attacker, victim and shot, before the hit points are taken.
    static constinit Event<void(LogicMapObject&, LogicMapObject&, LogicBulletBase&)> Event_OnDamage;
    static constinit Event<void(LogicMapObject&)> Event_OnCombatUnitDead;

    LogicBattleSystem();
    ~LogicBattleSystem();

    /// A blank one, for the caller to fill and to hand in with the input.
    std::shared_ptr<LogicMapObject> GetOneLogicMapObject() { return logicMapObjectPool.GetInstance(); }
    void Initialize(BattleInputData input);
    void EnterTheBattleProgress() { battleStopwatch.Restart(); }
    void ModifyBattleTimescale(int scale);  ///< 1 or 2
    /// Runs the steps that are due by the real time, and leaves a record of each in `outputDatasFrame`.
    void Update();
    void AddInputDataPerFrame(BattleInputDataPerFrame input) { inputDatasFrame.push_back(std::move(input)); }
    // Whoever took a record or was told of a shot gives it back.
    void RecycleBattleFrameData(const std::shared_ptr<BattleOutputDataPerFrame>& frame);
    void RecycleLogicBullet(LogicBulletBase& bullet);
    void Clear();

    LogicMapObject& GetLogicMapObject(int index) const;
    /// What the attackers that are alive now would earn.
    int GetStar() const;

    // --- for the states
    void SwitchStatus(LogicMapObject& unit, StatusName name, bool delay);
    void Shoot(const LogicMapObject& shooter, const LogicMapObject& target, ShotDamage damage);

    std::optional<BattleInputData> InputData;  ///< none before the first battle
    BattleOutputData OutputData;
    LogicUnits attackerList, defenderList;                                ///< living and dead
    std::vector<LogicMapObject*> activeAttackerList, activeDefenderList;  ///< the living
    std::deque<std::shared_ptr<BattleOutputDataPerFrame>> outputDatasFrame;
    std::deque<BattleInputDataPerFrame> inputDatasFrame;
    std::int64_t battleTimerMS = 0, battleSurplusTimerMS = 0;
    Stopwatch battleStopwatch;

private:
    void RunStep();
    bool IsOver() const;
    void EndBattle();
    void UpdateUnits(const LogicUnits& units);
    void UpdateBullets();
    void OnVictimBloodLoss(LogicMapObject& attacker, LogicMapObject& victim, LogicBulletBase& bullet);
    BattleOutputDataPerFrame& CurrentFrame();

    // In ticks of the stopwatch.
    std::int64_t previousElapsedTicks = 0, battleTimer = 0;
    std::int64_t battleComputeTimer = 0;  ///< real time that has not become steps yet

    std::map<int, LogicMapObject*> attackerDic, defenderDic;
    std::vector<std::shared_ptr<LogicBulletBase>> bulletList;
    std::shared_ptr<BattleOutputDataPerFrame> currentFrameOutputData;
    std::map<StatusName, std::unique_ptr<ILogicStatus>> StatusMachineDic;
    GenericPool<BattleOutputDataPerFrame> outputDataFramePool;
    GenericPool<LogicBulletBase> bulletPool;
    GenericPool<LogicMapObject> logicMapObjectPool;
};
