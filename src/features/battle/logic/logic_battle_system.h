#pragma once

#include <deque>
#include <map>
#include <optional>

#include "engine/base/clock.h"
#include "engine/base/event.h"
#include "features/battle/logic/battle_records.h"
#include "features/battle/logic/logic_status.h"
#include "map/battle/logic_bullet_base.h"
#include "ui/pools/generic_pool.h"

/// Computes a battle in fixed steps, without graphics. The same input always gives the same battle.
/// Call `Initialize` and `EnterTheBattleProgress`, then `Update` until `OutputData.isEnd` is true, and finally `Clear`.
class LogicBattleSystem {
public:
    static constexpr int MAX_BATTLE_TIME = 60'000;  ///< milliseconds
    static constexpr int COMPUTE_DELTA_MILLISECOND = 20, TICKS_TO_MILLISECOND = 10'000;
    static constexpr int COMPUTE_DELTA_TICKS = COMPUTE_DELTA_MILLISECOND * TICKS_TO_MILLISECOND;

    static constinit LogicBattleSystem* Instance;  ///< the instance that was created last
    static constinit int StarCount;                ///< stars of the last battle; 0 after `Clear`
    /// Sent with the attacker, the victim and the shot, before the victim loses hit points.
    static constinit Event<void(LogicMapObject&, LogicMapObject&, LogicBulletBase&)> Event_OnDamage;
    static constinit Event<void(LogicMapObject&)> Event_OnCombatUnitDead;

    LogicBattleSystem();
    ~LogicBattleSystem();

    /// Returns a blank fighter. Set its values, and pass it to `Initialize` as part of the input.
    std::shared_ptr<LogicMapObject> GetOneLogicMapObject() { return logicMapObjectPool.GetInstance(); }
    void Initialize(BattleInputData input);
    void EnterTheBattleProgress() {
        battleSurplusTimerMS = MAX_BATTLE_TIME;
        battleStopwatch.Restart();
    }
    /// `scale` is 1 or 2.
    void ModifyBattleTimescale(int scale);
    /// Computes all steps that are due, and appends the events of each step to `outputDatasFrame`.
    void Update();
    void AddInputDataPerFrame(BattleInputDataPerFrame input) { inputDatasFrame.push_back(std::move(input)); }
    // Return an object to its pool when it is no longer needed.
    void RecycleBattleFrameData(const std::shared_ptr<BattleOutputDataPerFrame>& frame);
    void RecycleLogicBullet(LogicBulletBase& bullet);
    void Clear();

    LogicMapObject& GetLogicMapObject(int index) const;
    /// Returns the number of stars for the attackers that are alive now.
    int GetStar() const;

    // --- called by the states
    void SwitchStatus(LogicMapObject& unit, StatusName name, bool delay);
    void Shoot(const LogicMapObject& shooter, const LogicMapObject& target, ShotDamage damage);

    std::optional<BattleInputData> InputData;  ///< none before the first battle
    BattleOutputData OutputData;
    LogicUnits attackerList, defenderList;                                ///< includes the dead
    std::vector<LogicMapObject*> activeAttackerList, activeDefenderList;  ///< only the living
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
    std::int64_t battleComputeTimer = 0;  ///< elapsed time that has not been simulated yet

    std::map<int, LogicMapObject*> attackerDic, defenderDic;
    std::vector<std::shared_ptr<LogicBulletBase>> bulletList;
    std::shared_ptr<BattleOutputDataPerFrame> currentFrameOutputData;
    std::map<StatusName, std::unique_ptr<ILogicStatus>> StatusMachineDic;
    GenericPool<BattleOutputDataPerFrame> outputDataFramePool;
    GenericPool<LogicBulletBase> bulletPool;
    GenericPool<LogicMapObject> logicMapObjectPool;
};
