/*
 * Shows a battle that LogicBattleSystem calculates. EnterDisplayProgress gives each fighter a
 * logic twin and links the two by index; Step then waits for the reconnoitring time and afterwards
 * advances the logic, whose output frames change the fighters' statuses and fire projectiles. Hit
 * points and projectiles follow their logic parts in each frame. An end frame, or the player
 * quitting, leads to ClearBattleSystem, which sets everything back. The state is static, so there
 * can be one battle at a time.
 */
#include "features/battle/battle_system.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/running_game.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "features/battle/hurt_information_model.h"
#include "features/battle/league_boss_war_fighting_mgr.h"
#include "features/battle/league_war_model.h"
#include "features/battle/logic/battle_util.h"
#include "features/battle/logic/logic_battle_system.h"
#include "map/battle/bullet_mgr.h"
#include "map/objects/map_object.h"
#include "ui/widgets/hp_slider.h"

template class RegisterClass<BattleSystem>;

constinit Event<void()> BattleSystem::Event_FrameBattleOver;
constinit BattleProgress BattleSystem::currentProgress = BattleProgress::None;
constinit BattleType BattleSystem::currentType = BattleType::None;
constinit Stopwatch BattleSystem::reconnoiterStopWatch;
constinit std::vector<MapObject*> BattleSystem::attackerList, BattleSystem::defenderList;
// Keyed by the twins' indexes. Fallen fighters leave the lists but stay here until the end, so
// that projectiles in flight still find their shooter and target.
std::map<int, MapObject*> BattleSystem::attackerDic, BattleSystem::defenderDic;
constinit std::vector<BulletBase*> BattleSystem::usingBulletList;

LogicBattleSystem& BattleSystem::logicBattleSystem() {
    static LogicBattleSystem logic;
    return logic;
}

// Attackers are searched first, so the indexes of the two sides must not overlap.
MapObject* BattleSystem::GetMapObjectByIndex(int index) {
    for (const auto* side : {&attackerDic, &defenderDic}) {
        if (const auto found = side->find(index); found != side->end()) return found->second;
    }
    return nullptr;
}

// --- the beginning

void BattleSystem::EnterDisplayProgress(BattleType type, std::span<MapObject* const> attackers,
                                        std::span<MapObject* const> defenders) {
    currentType = type;
    currentProgress = BattleProgress::Display;
    reconnoiterStopWatch.Restart();
    attackerList.assign(attackers.begin(), attackers.end());
    defenderList.assign(defenders.begin(), defenders.end());
    // Needs the type and both lists from above. It also provides the time scale and the twins'
    // indexes that the lines below read.
    InitLogicBattleSystem();
    FrameClock::SetTimeScale(static_cast<float>(logicBattleSystem().InputData->timeScale));
    for (MapObject* object : defenderList) defenderDic[object->GetLogicMapObject()->index] = object;
    for (MapObject* object : attackerList) attackerDic[object->GetLogicMapObject()->index] = object;
}

void BattleSystem::InitLogicBattleSystem() {
    const auto makeTwin = [](MapObject& object, bool isAttacker, bool isBoss) {
        object.JoinFrameBattle();
        auto unit = GetOneLogicMapObject(object, isAttacker, isBoss);
        object.BindLogicMapObject(*unit);
        return unit;
    };
    BattleInputData input;
    // Restart the numbering before the first twin is made, because each twin takes its index on
    // creation.
    LogicMapObject::ResetIndexes();
    const bool isBossWar = currentType == BattleType::LegueBoss;
    for (MapObject* object : defenderList) input.defensiveList.push_back(makeTwin(*object, false, isBossWar));
    for (MapObject* object : attackerList) input.attackerList.push_back(makeTwin(*object, true, false));
    logicBattleSystem().Initialize(std::move(input));
}

// Fills the twin in layers: the basic row, then the boss or creature row, then the values of the
// board object. The boss row is used for defenders in a war against a boss, and is chosen by the
// level, not by the object.
std::shared_ptr<LogicMapObject> BattleSystem::GetOneLogicMapObject(MapObject& object, bool isAttacker, bool isBoss) {
    auto unit = logicBattleSystem().GetOneLogicMapObject();
    unit->mapObjectTableData = object.BasicData();
    if (const auto& row = object.BasicData()) {
        BattleUtil::SetLogicMapObjectData(*unit, *row);
        if (isBoss) {
            const auto boss = TableDataMgr::GetSingleBossAttributesData(LeagueWarModel::levelId);
            if (boss) BattleUtil::SetLogicBossMapObjectData(*unit, *boss);
        } else if (const auto creature = TableDataMgr::GetSingleMonsterAttributesData(row->id)) {
            BattleUtil::SetLogicMapObjectData(*unit, *creature);
        }
        // Replace these values of the table by those of the board object, which include its skin and the bonuses to its
        // hit points.
        unit->staticData.bulletId = object.BulletID();
        unit->staticData.generalPower = object.BaseDamage();
        // The present hit points become the twin's maximum and also its starting value, so bonuses
        // have to be applied to the object before this.
        unit->staticData.maxHP = object.CurrentHP();
    }
    unit->onlyId = object.MonsterOnlyId();
    unit->runtimeData.currentStatus = StatusName::Idle;
    unit->runtimeData.hp = unit->staticData.maxHP;
    unit->runtimeData.calculatePos = object.Object().Position().XY();
    unit->index = isAttacker ? LogicMapObject::AttackerIndex++ : LogicMapObject::DefenderIndex++;
    unit->fastIdleToAttack = true;
    unit->name = Format("{0}_{1}", unit->id, unit->index);
    return unit;
}

void BattleSystem::EnterTheBattleProgress() {
    currentProgress = BattleProgress::Battle;
    logicBattleSystem().EnterTheBattleProgress();
}

void BattleSystem::ModifyBattleTimescale(int scale) {
    LogicBattleSystem& logic = logicBattleSystem();
    if (!logic.InputData) return;
    logic.ModifyBattleTimescale(scale);
    FrameClock::SetTimeScale(static_cast<float>(logic.InputData->timeScale));
}

// --- each frame

Stopwatch* BattleSystem::PresentClock() {
    if (currentProgress == BattleProgress::Display) return &reconnoiterStopWatch;
    return currentProgress == BattleProgress::Battle ? &logicBattleSystem().battleStopwatch : nullptr;
}

void BattleSystem::Step(float) {
    Stopwatch* clock = PresentClock();
    if (!clock) return;
    // Stop the stopwatch while reconnecting. It runs in real time, so pausing the game does not stop it.
    if (RunningGame::IsAutoReconnecting) return clock->Stop();
    // Called in each frame, so starting a running clock must keep its elapsed time.
    clock->Start();
    if (currentProgress == BattleProgress::Battle) return UpdateBattle();
    if (static_cast<float>(clock->Milliseconds()) >= Time_Reconnoiter * 1000) EnterTheBattleProgress();
}

void BattleSystem::UpdateBattle() {
    LogicBattleSystem& logic = logicBattleSystem();
    logic.Update();
    bool isOver = false;
    // One update may leave several frames or none. An end frame is just noted here, so the
    // fighters and projectiles still get their last update before the battle is cleared.
    while (!logic.outputDatasFrame.empty()) {
        const auto frame = std::move(logic.outputDatasFrame.front());
        logic.outputDatasFrame.pop_front();
        if (frame->isEnd) {
            isOver = true;
        } else {
            ApplyStatusFrameData(*frame);
            ApplyBulletFrameData(*frame);
        }
        logic.RecycleBattleFrameData(frame);
    }
    UpdateAttacker();
    UpdateDefender();
    UpdateBullet();
    if (!isOver) return;

    // Take the results and raise the event before EnterCompletedProgress, which clears the logic's
    // data and releases the twins.
    LeagueBossWarFightingMgr::StarMount = LogicBattleSystem::StarCount;
    HurtInformationModel::GetHurtInformation(logic.attackerList, logic.defenderList);
    Event_FrameBattleOver();
    EnterCompletedProgress();
}

void BattleSystem::ApplyStatusFrameData(const BattleOutputDataPerFrame& frame) {
    for (const auto& [unit, oldStatus, newStatus] : frame.statusChangedUnits) {
        MapObject* object = GetMapObjectByIndex(unit->index);
        if (!object) continue;
        if (newStatus == StatusName::DeadStatus) {
            // not `SwitchStatus`, which would remove the creature before its dying animation
            object->SetCurrentStatus(newStatus);
            object->AwaitLastHit();
        } else if (newStatus != object->CurrentStatusName()) {
            object->SwitchStatus(newStatus);
        }
    }
}

void BattleSystem::ApplyBulletFrameData(const BattleOutputDataPerFrame& frame) {
    for (LogicBulletBase* bullet : frame.addBullets) {
        // A projectile that is already spent gets no visible counterpart, so its logic part is
        // given back here. For those that are shown, UpdateBullet does this when they end.
        if (!bullet->isAlive) {
            logicBattleSystem().RecycleLogicBullet(*bullet);
        } else if (bullet->tableData) {  // without a row, the shot hits but is not shown
            // Both indexes must be found. This works for fallen fighters too, because the maps
            // keep them.
            FireBullet(*GetMapObjectByIndex(bullet->shooterIndex), *GetMapObjectByIndex(bullet->targetIndex), *bullet);
        }
    }
}

void BattleSystem::UpdateSquad(std::vector<MapObject*>& squad) {
    for (std::size_t i = 0; i < squad.size();) {
        MapObject* object = squad[i];
        ApplyBattleLogic(*object);
        if (object->CurrentStatusName() == StatusName::DeadStatus) {
            // The next fighter moves into this place, so the index stays. In A, B, C with B
            // falling at index 1, the list becomes A, C and index 1 is now C.
            std::erase(squad, object);
        } else {
            ++i;
        }
    }
}

void BattleSystem::ApplyBattleLogic(MapObject& object) {
    const std::int64_t hp = object.GetLogicMapObject()->runtimeData.hp;
    // Set the hit points only when they have changed, because each call restarts the animation of the bar.
    if (hp != object.CurrentHP()) {
        object.SetCurrentHP(hp);
        if (const auto& bar = object.HpSlider()) {
            bar->SetValueWithAniamtion(static_cast<float>(hp), static_cast<float>(object.MaxHP()));
        }
    }
    // The status is still updated once for a fallen fighter; UpdateSquad then takes it out if its
    // status is DeadStatus.
    if (hp < 1) object.SelfDead_Frame();
    object.CurrentStatus()->StatusUpdate();
}

// --- projectiles

BulletBase& BattleSystem::FireBullet(MapObject& attacker, MapObject& target, LogicBulletBase& logicBullet) {
    constexpr int kAboveAllFighters = 60;
    const auto& row = logicBullet.tableData;
    BulletBase& bullet = BulletMgr::GetOneBullet(*row);
    usingBulletList.push_back(&bullet);
    bullet.logicBullet = &logicBullet;
    bullet.InFrameFight = true;
    bullet.SetBulletData(BulletData(attacker, target, row));
    bullet.SetBulletOrder("UI", kAboveAllFighters);
    SoundMgr::PlayAttack(row->sound);
    return bullet;
}

void BattleSystem::UpdateBullet() {
    for (std::size_t i = 0; i < usingBulletList.size();) {
        BulletBase& bullet = *usingBulletList[i];
        if (bullet.logicBullet->isAlive) {
            bullet.Frame_CustomUpdate();
            ++i;
            continue;
        }
        // The visible hit happens now that the logic has ended the projectile. The target has to
        // be told before the projectile is recycled.
        if (MapObject* target = GetMapObjectByIndex(bullet.logicBullet->targetIndex)) target->Destruct_Frame(bullet);
        BulletMgr::RecycleOneBullet(bullet);
        // Erases the projectile from the list, so the index must not advance.
        RecycleBullet(bullet);
    }
}

void BattleSystem::RecycleBullet(BulletBase& bullet) {
    // Give the logic part back while the visible one still points to it; Clear comes afterwards.
    if (bullet.logicBullet) logicBattleSystem().RecycleLogicBullet(*bullet.logicBullet);
    bullet.Clear();
    std::erase(usingBulletList, &bullet);
}

// --- the end

void BattleSystem::UserQuitTheBattle(bool exit) {
    LogicBattleSystem& logic = logicBattleSystem();
    if (exit) logic.AddInputDataPerFrame({.time = logic.battleTimerMS, .isEnd = true});
    // Quitting takes this direct way, without Event_FrameBattleOver and the hurt information that
    // UpdateBattle provides at a regular end.
    EnterCompletedProgress();
}

void BattleSystem::EnterCompletedProgress() {
    currentProgress = BattleProgress::Completed;
    ClearBattleSystem();
}

void BattleSystem::ClearBattleSystem() {
    FrameClock::SetTimeScale(1);
    currentProgress = BattleProgress::None;
    reconnoiterStopWatch.Stop();
    for (auto* squad : {&defenderList, &attackerList}) {
        for (MapObject* object : *squad) object->LeaveFrameBattle();
        squad->clear();
    }
    for (auto* side : {&defenderDic, &attackerDic}) {
        // Uses the maps instead of the lists, because fallen fighters still have a twin to
        // release.
        for (const auto& [index, object] : *side) object->ReleaseLogicMapObject();
        side->clear();
    }
    // Projectiles point to logic projectiles, so they go before the logic is cleared.
    ClearBullet();
    logicBattleSystem().Clear();
}

/// Removes all projectiles. Otherwise, they would later hit objects that have been reused.
void BattleSystem::ClearBullet() {
    // The list is emptied before the loop, so nothing that runs inside can change the vector being
    // walked.
    for (BulletBase* bullet : std::exchange(usingBulletList, {})) {
        bullet->Clear();
        BulletMgr::RecycleOneBullet(*bullet);
    }
}
