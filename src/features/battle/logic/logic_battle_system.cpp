/*
 * Simulates a battle in steps of fixed length, apart from its display. `Initialize` enlists both
 * sides, and `Update` turns elapsed time into steps. In each step the fighters' status objects
 * act, then the bullets fly and hurt their targets. What happens is gathered in a record per step,
 * queued in `outputDatasFrame` for the display. Fighters, bullets and records come from pools, to
 * which `Clear` and the recycle functions return them.
 */
#include "features/battle/logic/logic_battle_system.h"

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "features/battle/star_rule.h"
#include "map/objects/i_status.h"

constinit LogicBattleSystem* LogicBattleSystem::Instance = nullptr;
constinit int LogicBattleSystem::StarCount = 0;
constinit Event<void(LogicMapObject&, LogicMapObject&, LogicBulletBase&)> LogicBattleSystem::Event_OnDamage;
constinit Event<void(LogicMapObject&)> LogicBattleSystem::Event_OnCombatUnitDead;

namespace {
constexpr int kFallingBulletType = 4;
constexpr Vec2 kFallingHeight{0, 6};

// `all` keeps the dead too, while `living` shrinks with each death. `living` and `byIndex` hold
// plain pointers, so they must be emptied along with `all`.
void Enlist(const LogicUnits& units, LogicUnits& all, std::vector<LogicMapObject*>& living,
            std::map<int, LogicMapObject*>& byIndex) {
    for (const auto& unit : units) {
        all.push_back(unit);
        living.push_back(unit.get());
        byIndex[unit->index] = unit.get();
    }
}
}  // namespace

// Registers one shared object per status under its own name. `SwitchStatus` refuses a status that
// is not registered here.
LogicBattleSystem::LogicBattleSystem() {
    Instance = this;
    const auto add = [this](std::unique_ptr<ILogicStatus> status) {
        const StatusName name = status->Name();
        StatusMachineDic.emplace(name, std::move(status));
    };
    add(std::make_unique<LogicIdleStatus>());
    add(std::make_unique<LogicAttackingStatus>());
    add(std::make_unique<LogicAttackWaitStatus>());
    add(std::make_unique<LogicDeadStatus>());
    add(std::make_unique<LogicDelayStatus>());
}

LogicBattleSystem::~LogicBattleSystem() {
    // If a newer system has already taken over `Instance`, destroying this one leaves that pointer
    // alone.
    if (Instance == this) Instance = nullptr;
}

void LogicBattleSystem::Initialize(BattleInputData input) {
    InputData = std::move(input);
    OutputData = {};
    Enlist(InputData->defensiveList, defenderList, activeDefenderList, defenderDic);
    Enlist(InputData->attackerList, attackerList, activeAttackerList, attackerDic);
}

void LogicBattleSystem::ModifyBattleTimescale(int scale) {
    if (!InputData) return;
    constexpr auto& scales = BattleInputData::TimeScaleArray;
    // The index is the speed minus 1, which works because the speeds are 1 and 2. A scale of 5 is
    // clamped to 2 and gives index 1.
    InputData->timeScaleIndex = std::clamp(scale, scales.front(), scales.back()) - 1;
    InputData->timeScale = scales[static_cast<std::size_t>(InputData->timeScaleIndex)];
}

// Dead fighters stay in the dictionaries, so a bullet still finds its shooter and target after
// their deaths. An unknown index makes `at` throw.
LogicMapObject& LogicBattleSystem::GetLogicMapObject(int index) const {
    return *(index < LogicMapObject::Attacker_Index_Offset ? defenderDic : attackerDic).at(index);
}

// --- steps

void LogicBattleSystem::Update() {
    if (!InputData || OutputData.isEnd) return;
    const std::int64_t now = battleStopwatch.Ticks();
    battleComputeTimer += now - std::exchange(previousElapsedTicks, now);
    // The remainder waits for the next call. With 2.5 step lengths gathered at speed 2, the loop
    // runs twice, makes 4 steps and keeps 0.5. A higher speed thus means more steps, not longer
    // ones.
    for (; battleComputeTimer > COMPUTE_DELTA_TICKS; battleComputeTimer -= COMPUTE_DELTA_TICKS) {
        for (int step = 0; step < InputData->timeScale; ++step) {
            RunStep();
            if (OutputData.isEnd) return;
        }
    }
}

// Creates the record on first use, so a status change between two steps goes into the record of
// the next step.
BattleOutputDataPerFrame& LogicBattleSystem::CurrentFrame() {
    if (!currentFrameOutputData) currentFrameOutputData = outputDataFramePool.GetInstance();
    return *currentFrameOutputData;
}

// The end is checked before anyone acts, so the last step moves no fighter or bullet and does not
// advance the time. Its record is still queued, because it carries `isEnd` to the display.
void LogicBattleSystem::RunStep() {
    CurrentFrame();
    if (IsOver()) {
        EndBattle();
    } else {
        UpdateUnits(attackerList);
        UpdateUnits(defenderList);
        UpdateBullets();
    }
    outputDatasFrame.push_back(std::exchange(currentFrameOutputData, nullptr));
    if (OutputData.isEnd) return;

    battleTimer += COMPUTE_DELTA_TICKS;
    battleTimerMS = battleTimer / TICKS_TO_MILLISECOND;
    battleSurplusTimerMS = MAX_BATTLE_TIME - battleTimerMS;
}

bool LogicBattleSystem::IsOver() const {
    // A side that starts without fighters ends the battle in the first step.
    return battleTimerMS >= MAX_BATTLE_TIME || activeAttackerList.empty() || activeDefenderList.empty();
}

int LogicBattleSystem::GetStar() const {
    return StarRule::GetStar(StarRule::ScoreOfSurvivors(static_cast<int>(activeAttackerList.size())));
}

void LogicBattleSystem::EndBattle() {
    OutputData.isEnd = true;
    // `Clear` sets `StarCount` back to 0, so it must be read before then.
    StarCount = GetStar();
    CurrentFrame().isEnd = true;
    for (const auto* side : {&activeAttackerList, &activeDefenderList}) {
        for (LogicMapObject* unit : *side) {
            const BattleUnitRuntimeData& now = unit->runtimeData;
            // Survivors return to idle at once, since no later step would finish a delay.
            if (now.currentStatus != StatusName::Idle && now.hp > 0) SwitchStatus(*unit, StatusName::Idle, false);
        }
    }
    Debug::Log("战斗结束");
}

// --- fighters

void LogicBattleSystem::UpdateUnits(const LogicUnits& units) {
    // Walks the full list, which deaths do not shorten, and skips the dead.
    for (const auto& unit : units) {
        const StatusName status = unit->runtimeData.currentStatus;
        if (status != StatusName::DeadStatus) StatusMachineDic.at(status)->StatusUpdate(*unit);
    }
}

void LogicBattleSystem::SwitchStatus(LogicMapObject& unit, StatusName name, bool delay) {
    if (!StatusMachineDic.contains(name)) {
        return Debug::LogErrorFormat("要切换的状态未注册，请先注册该状态！状态名：{0}", IStatus::TextOf(name));
    }
    BattleUnitRuntimeData& now = unit.runtimeData;
    const StatusName before = now.currentStatus;
    StatusMachineDic.at(before)->StatusQuit(unit);
    if (delay && name != StatusName::DeadStatus) {
        // A delayed switch enters `Frame_DelayStatus` first and stores the wanted status for
        // later. Death is not delayed, even if `delay` is true.
        now.delaySwitchStatus = std::exchange(name, StatusName::Frame_DelayStatus);
    }
    now.currentStatus = name;
    StatusMachineDic.at(name)->StatusEnter(unit);
    CurrentFrame().statusChangedUnits.push_back({&unit, before, name});
}

// --- shots

void LogicBattleSystem::Shoot(const LogicMapObject& shooter, const LogicMapObject& target, ShotDamage damage) {
    LogicBulletBase& bullet = *bulletList.emplace_back(bulletPool.GetInstance());
    bullet.tableData = TableDataMgr::GetSingleBulletInfoData(shooter.staticData.bulletId);
    bullet.shooterIndex = shooter.index;
    bullet.targetIndex = target.index;
    bullet.speed = shooter.staticData.bulletSpeed;
    bullet.damage = damage.main;
    bullet.damageExtra = damage.extra;
    const bool falls = bullet.tableData && bullet.tableData->type == kFallingBulletType;
    bullet.targetPosition = target.runtimeData.calculatePos;
    // A falling bullet starts 6 units above its target instead of at the shooter.
    bullet.startPosition = falls ? target.runtimeData.calculatePos + kFallingHeight : shooter.runtimeData.calculatePos;
    bullet.Initialize();
    CurrentFrame().addBullets.push_back(&bullet);
}

void LogicBattleSystem::UpdateBullets() {
    for (const auto& bullet : bulletList) {
        bullet->CustomUpdate(COMPUTE_DELTA_MILLISECOND);
        // A bullet that has landed stays in the list until it is recycled; `isUsed` keeps it from
        // hitting again in later steps.
        if (bullet->isAlive || bullet->isUsed) continue;
        bullet->isUsed = bullet->isHit = true;
        LogicMapObject& shooter = GetLogicMapObject(bullet->shooterIndex);
        ++shooter.shootHitCount;
        OnVictimBloodLoss(shooter, GetLogicMapObject(bullet->targetIndex), *bullet);
    }
}

void LogicBattleSystem::OnVictimBloodLoss(LogicMapObject& attacker, LogicMapObject& victim, LogicBulletBase& bullet) {
    BattleUnitRuntimeData& life = victim.runtimeData;
    if (life.currentStatus == StatusName::DeadStatus) return;
    // Raised before the life is lowered, so listeners still see the old `hp`. The damage is read
    // from the bullet only afterwards.
    Event_OnDamage(attacker, victim, bullet);
    const std::int64_t damage = std::int64_t{bullet.damage} + bullet.damageExtra;
    life.hp -= damage;
    // The attacker is credited with the full damage, even beyond the victim's life: a hit of 50 on
    // 30 `hp` adds 50.
    attacker.harmValue += damage;
    if (life.hp >= 1) return;

    life.hp = 0;
    Event_OnCombatUnitDead(victim);
    SwitchStatus(victim, StatusName::DeadStatus, false);
    // `IsOver` looks at these lists, so the death of a side's last fighter ends the battle in the
    // next step.
    std::erase(victim.IsAttacker() ? activeAttackerList : activeDefenderList, &victim);
}

// --- returning objects to their pools

void LogicBattleSystem::RecycleBattleFrameData(const std::shared_ptr<BattleOutputDataPerFrame>& frame) {
    frame->Clear();
    outputDataFramePool.RecycleInstance(frame);
}

void LogicBattleSystem::RecycleLogicBullet(LogicBulletBase& bullet) {
    const auto listed = std::ranges::find(bulletList, &bullet, &std::shared_ptr<LogicBulletBase>::get);
    // A bullet that is no longer listed is ignored, so it cannot enter the pool twice.
    if (listed == bulletList.end()) return;
    bullet.Clear();
    bulletPool.RecycleInstance(*listed);
    bulletList.erase(listed);
}

void LogicBattleSystem::Clear() {
    StarCount = 0;
    // The previous reading must be zeroed together with the stopwatch, or the first difference of
    // the next battle would be negative.
    previousElapsedTicks = battleComputeTimer = battleTimer = battleTimerMS = 0;
    battleStopwatch.Reset();

    for (LogicUnits* side : {&attackerList, &defenderList}) {
        for (const auto& unit : *side) {
            unit->Clear();
            logicMapObjectPool.RecycleInstance(unit);
        }
        side->clear();
    }
    activeAttackerList.clear();
    activeDefenderList.clear();
    attackerDic.clear();
    defenderDic.clear();
    LogicMapObject::ResetIndexes();

    while (!bulletList.empty()) RecycleLogicBullet(*bulletList.back());
    for (const auto& frame : outputDatasFrame) RecycleBattleFrameData(frame);
    outputDatasFrame.clear();
    inputDatasFrame.clear();
}
