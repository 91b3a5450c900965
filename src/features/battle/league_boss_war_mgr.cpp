/*
 * Builds the creatures of both line-ups, plays their entry, passes them to
 * `LeagueBossWarFightingMgr` and takes them away afterwards. `Init` creates them hidden, and
 * `Finghting` reveals them one by one and then starts the fight. The camp lists hold the living,
 * while the hurt maps keep the dead as well, so a creature's side can still be told after its
 * death. The fallen stay on the board in `fallenList` or `DestoryList` until `ReleaseFallen`
 * returns them to the pool or destroys them, which `Init` does before it builds anything new.
 */
#include "features/battle/league_boss_war_mgr.h"

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/resources/res_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/debug.h"
#include "engine/draw/material.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "features/battle/battle_system.h"
#include "features/battle/hurt_information_model.h"
#include "features/battle/league_boss_war_fighting_mgr.h"
#include "features/battle/logic/logic_battle_system.h"
#include "features/battle/opponent.h"
#include "features/battle/world_war_mgr.h"
#include "map/battle/bullet_base.h"
#include "map/battle/fighter_looks.h"
#include "map/board/map_mgr.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/yoke_helper.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"

template class RegisterClass<LeagueBossWarMgr>;

constinit Ref<LeagueBossWarMgr> LeagueBossWarMgr::instance;
constinit Event<void(MapObject&)> LeagueBossWarMgr::Event_SelfMapObjectDie;
constinit std::vector<MapObject*> LeagueBossWarMgr::playerCampList, LeagueBossWarMgr::enemyCampList;
OrderedMap<MapObject*, std::int64_t> LeagueBossWarMgr::playerHurtDic, LeagueBossWarMgr::enemyHurtDic;
constinit std::vector<Ref<SceneObject>> LeagueBossWarMgr::DestoryList;
constinit std::vector<UseRef> LeagueBossWarMgr::fallenList;

namespace {
constexpr Vec3 kFullSize{1, 1, 1};

/// Each slot of a line-up has its own range of drawing orders, above `leagueWarMask`.
constexpr int kOrdersPerPlace = 6, kFirstOrder = 5, kAboveBackdrop = 20;

// `facing` becomes the horizontal scale: 1 shows the figure unchanged, and -1 mirrors it, so that
// the two sides face each other.
void Appear(MapObject& creature, float facing) {
    creature.Object().SetActive(true);
    creature.Object().SetLocalScale({facing, 1, 1});
    creature.SwitchStatus(StatusName::FreezeStatus);
    AnimMgr::PlayEnterWarAnimation(creature, nullptr);
}

void LiftWithYokes(MapObject& creature, std::size_t place, const YokeList& bonds) {
    // Places 0, 1 and 2 give the orders 5, 11 and 17, and their bond effects get 26, 32 and 38.
    // `place` counts the entries of the camp list, so an empty slot in the line-up leaves no gap.
    const int layer = static_cast<int>(place) * kOrdersPerPlace + kFirstOrder;
    WarLayers::SetLayer(creature, layer, "UI", "UIInGame", kAboveBackdrop);
    FighterLooks::AddBondEffects(creature, bonds, "UIInGame", "UI", layer + kAboveBackdrop + 1);
}

void SetFigureSpeed(const MapObject& creature, float speed) {
    if (creature.skeletonAnimation) creature.skeletonAnimation->SetSpeed(speed);
}

/// Returns a creature to the pool. Resets its combat values first, because they may include the skin bonus of another
/// player.
void ReturnToPool(MapObject& creature) {
    creature.InitSkinAttackData();
    MapMgr::RecycleEntityForUIMapObject(creature);
}
}  // namespace

// --- creating the creatures

void LeagueBossWarMgr::Init(const LeagueWarLineUp& own, const LeagueWarLineUp& enemies) {
    // Has to come first, so that the creatures of the previous war are back in the pool before new
    // ones are requested.
    ReleaseFallen();
    theRemainingAmount = theEnemyRemainingAmount = 0;
    playerCampList.clear();
    enemyCampList.clear();
    playerHurtDic.clear();
    enemyHurtDic.clear();

    const WorldWarMgr& area = *WorldWarMgr::Instance();
    for (std::size_t i = 0; i < own.size(); ++i) {
        // An empty slot is skipped without moving the others: if slot 1 is empty, the fighter in
        // slot 2 still stands at position 2.
        if (own[i]) AddOwn(*own[i], area.playerPostionList.at(i)->Position());
    }
    for (std::size_t i = 0; i < enemies.size(); ++i) {
        if (!enemies[i]) continue;
        // A boss has a fixed position, whatever its index in the line-up.
        const std::size_t slot = enemies[i]->isBoss ? WorldWarMgr::kBossSlot : i;
        AddEnemy(*enemies[i], area.enemyPostionList.at(slot)->Position());
    }
}

// Enters the creature in `playerCampList`, `playerHurtDic` and `theRemainingAmount` together.
// During the war, the counter has to match the length of the list, because `Fall` lowers both and
// takes 0 as the death of the last one. The creature stays inactive until the entry animation.
void LeagueBossWarMgr::AddOwn(LeagueWarLineUpData& fighter, Vec3 place) {
    MapObject& creature = BuildOneMapObject(fighter.id, place, fighter);
    if (const auto row = TableDataMgr::GetSingleMonsterAttributesData(fighter.id)) creature.InitializeAttackData(*row);
    creature.SwitchMonsterSkin(MonsterSkinModel::GetUseSkin(fighter.id).skinId, true);
    creature.InitSkinAttackData();
    creature.SetOwnerHpAddon();

    fighter.mapObject = &creature;
    creature.Object().SetActive(false);
    creature.Event_SelfDeadBeforAnimation.Add(this, &LeagueBossWarMgr::Event_SelfDead);
    creature.Event_BeAttacked.Add(this, &LeagueBossWarMgr::Event_BeAttacked);
    creature.Event_GetDyingAnimationDuration.Add(this, &LeagueBossWarMgr::Event_GetSelfDyingAnimationDuration);
    playerCampList.push_back(&creature);
    playerHurtDic[&creature] = 0;
    ++theRemainingAmount;
}

void LeagueBossWarMgr::AddEnemy(LeagueWarLineUpData& fighter, Vec3 place) {
    SceneObject& bossParent = *WorldWarMgr::Instance()->bossParent;
    const auto row = TableDataMgr::GetSingleMonsterAttributesData(fighter.id);
    MapObject& creature =
        fighter.isBoss ? BuildBossMapObject(fighter.id, place, fighter) : BuildOneMapObject(fighter.id, place, fighter);
    if (fighter.isBoss) {
        // The parent moves to the boss's position before the boss is attached, so the boss sits at
        // the parent's origin. The scale and position that the parent gets below then apply to the
        // boss without an offset.
        bossParent.SetPosition(place);
        creature.Object().SetParent(&bossParent, Keep::World);
    } else if (row) {
        creature.InitializeOtherPlayerAttackData(*row, Opponent::enemyMonsterSkinDic);
    }

    fighter.mapObject = &creature;
    creature.Object().SetActive(false);
    creature.Event_SelfDeadBeforAnimation.Add(this, &LeagueBossWarMgr::Event_EnemyDead);
    creature.Event_BeAttacked.Add(this, &LeagueBossWarMgr::Event_BeAttacked);
    creature.Event_GetDyingAnimationDuration.Add(this, &LeagueBossWarMgr::Event_GetEnemyDyingAnimationDuration);
    if (fighter.isBoss) {
        // Replaces the HP that `BuildBossMapObject` has set from `fighter.remainLife`.
        creature.SetCurrentHP(LeagueWarModel::BossRemainLife());
        LeagueWarModel::bossMapObject = &creature;
        if (const auto boss = TableDataMgr::GetSingleBossAttributesData(fighter.bossLevelIndex)) {
            bossParent.SetLocalScale(kFullSize * boss->scale);
            // Only height and depth change here; x stays as it follows from `place`.
            bossParent.SetLocalPosition({bossParent.LocalPosition().x, boss->pos, -0.2f});
        }
    } else {
        creature.SetEnemyHpAddon(row.get(), Opponent::handbookBonus);
    }
    enemyCampList.push_back(&creature);
    enemyHurtDic[&creature] = 0;
    ++theEnemyRemainingAmount;
}

MapObject& LeagueBossWarMgr::BuildOneMapObject(int id, Vec3 position, const LeagueWarLineUpData& fighter) {
    MapObject& creature = MapMgr::GetInstanceById(id);
    creature.Object().SetLocalScale(kFullSize);
    creature.Object().SetPosition(position);
    if (fighter.isBoss) {
        creature.CreatInitializeTableData(fighter.bossLevelIndex, true);
        creature.SetCurrentHP(fighter.remainLife);
    }
    creature.InitializeExtraGameData();
    creature.ResetMemberVariables();
    return creature;
}

// Clones the boss from a template instead of taking it from the pool. This is why a boss ends up
// in `DestoryList` and is destroyed, while other creatures are recycled.
MapObject& LeagueBossWarMgr::BuildBossMapObject(int id, Vec3 position, const LeagueWarLineUpData& fighter) {
    SceneObject& node = ResMgr::Load<Template>(TextOf(id))->Root().Clone();
    MapObject& boss = *node.Get<MapObject>();
    boss.InitializeTableData(id);
    node.SetLocalScale(kFullSize);
    node.SetPosition(position);
    boss.CreatInitializeTableData(fighter.bossLevelIndex, true);
    boss.SetCurrentHP(fighter.remainLife);
    const auto material = ResMgr::Load<Material>("SpriteHSVMaterial");
    for (Sprite* sprite : node.GetAllBelow<Sprite>(true)) sprite->SetMaterial(material);
    boss.InitEffect();
    boss.InitializeExtraGameData();
    boss.ResetMemberVariables();
    boss.InitBossMonsterSkin();
    return boss;
}

// --- the entry animation

void LeagueBossWarMgr::Finghting() {
    // A second call restarts the entry instead of letting two of them run side by side.
    entry.Stop();
    entry = StartTask(*this, PlayMonsterReadyFinghtAnimation());
}

// The full-scene mask covers the whole entry. Five against five creatures wait 10 × 0.02 s and
// then 0.2 s, so at least 0.4 s pass before the fight. A creature is used again after its wait, so
// it must not be released while this task runs; `ClearMonsterInstance` stops the task before it
// removes any.
Task LeagueBossWarMgr::PlayMonsterReadyFinghtAnimation() {
    constexpr float kSecondsForEach = 0.02f, kSecondsBeforeFight = 0.2f;
    MapSceneMgr::ShowFullSceneMask();
    for (std::size_t i = 0; i < enemyCampList.size(); ++i) {
        MapObject& enemy = *enemyCampList[i];
        Appear(enemy, 1);
        co_await WaitSeconds(kSecondsForEach);
        LiftWithYokes(enemy, i, YokeHelper::GetActivatedYoke_Defender(enemy.Id()));
    }
    for (std::size_t i = 0; i < playerCampList.size(); ++i) {
        MapObject& own = *playerCampList[i];
        Appear(own, -1);
        co_await WaitSeconds(kSecondsForEach);
        LiftWithYokes(own, i, YokeHelper::GetActivatedYoke_Attacker(own.Id()));
    }
    co_await WaitSeconds(kSecondsBeforeFight);
    MapSceneMgr::CloseFullSceneMask();
    StartStartFighting();
}

void LeagueBossWarMgr::StartStartFighting() {
    // Only a waiting war can start, so a repeated call has no effect. The state changes before
    // `StartFighting`, because a fight without enemies ends within that call and its listeners
    // already run there.
    if (LeagueWarModel::state != LeagueWarProgressState::Wait) return;
    LeagueWarModel::state = LeagueWarProgressState::Start;
    LeagueBossWarFightingMgr::Instance()->StartFighting(playerCampList, enemyCampList);
}

void LeagueBossWarMgr::EnterFightingAnimation() {
    FighterLooks::Darken(*leagueWarMask);
}

void LeagueBossWarMgr::StopEnterFightingAnimation() {
    FighterLooks::Brighten(*leagueWarMask);
}

// --- the fight

FightingCamp LeagueBossWarMgr::GetMonsterFightingCamp(const MapObject& creature) {
    // The keys of the maps are pointers to non-const objects. The cast serves only the lookup, and
    // the creature is not changed.
    auto* key = const_cast<MapObject*>(&creature);
    if (playerHurtDic.contains(key)) return FightingCamp::PlayerCamp;
    return enemyHurtDic.contains(key) ? FightingCamp::EnemyCamp : FightingCamp::None;
}

FightingCamp LeagueBossWarMgr::GetMonsterFightingCamp(const LogicMapObject& unit) {
    // The maps are keyed by `MapObject`, so a logic unit has to be found by comparing it with the
    // counterpart of each entry.
    const auto isItsTwin = [&](const auto& entry) { return entry.first->GetLogicMapObject() == &unit; };
    if (std::any_of(playerHurtDic.begin(), playerHurtDic.end(), isItsTwin)) return FightingCamp::PlayerCamp;
    if (std::any_of(enemyHurtDic.begin(), enemyHurtDic.end(), isItsTwin)) return FightingCamp::EnemyCamp;
    return FightingCamp::None;
}

void LeagueBossWarMgr::Event_BeAttacked(MapObject& creature, BulletBase& bullet) {
    // Both sides share this handler, so the side is looked up at each hit.
    FighterLooks::ShowHit(creature, *bullet.Data(), GetMonsterFightingCamp(creature) == FightingCamp::PlayerCamp);
}

void LeagueBossWarMgr::Event_SelfDead(MapObject& creature) {
    // Raised before `Fall`, so that listeners still find the creature in `playerCampList` and in
    // the count.
    Event_SelfMapObjectDie(creature);
    Fall(creature, playerCampList, theRemainingAmount);
}

void LeagueBossWarMgr::Event_EnemyDead(MapObject& creature) {
    Debug::Log("地方死亡");
    Fall(creature, enemyCampList, theEnemyRemainingAmount);
}

/// Removes a dead creature from its side. Keeps listening to `Event_GetDyingAnimationDuration`, which is raised next.
void LeagueBossWarMgr::Fall(MapObject& creature, std::vector<MapObject*>& camp, int& remaining) {
    creature.Event_SelfDeadBeforAnimation.RemoveOwner(this);
    // A creature that has already left its list is ignored, or it would lower `remaining` twice
    // and be kept twice for removal.
    if (std::erase(camp, &creature) == 0) return;
    SetFigureSpeed(creature, 1);
    creature.Event_BeAttacked.RemoveOwner(this);
    // Only the last death of a side pauses the dying animation: going from 3 to 2 does not, going
    // from 1 to 0 does. The lowered count is also what the duration handlers pass to
    // `DyingSeconds`, so they pass 0 for the last creature.
    if (--remaining == 0) creature.PauseDyingAnimation();
    if (LeagueWarModel::IsLeagueBoss(creature)) return KeepForDestruction(creature);
    fallenList.emplace_back(&creature.Object());
}

// Answers once for each death and then stops listening, because `Fall` has left this event bound.
float LeagueBossWarMgr::Event_GetSelfDyingAnimationDuration(MapObject& creature) {
    creature.Event_GetDyingAnimationDuration.RemoveOwner(this);
    return FighterLooks::DyingSeconds(theRemainingAmount);
}

float LeagueBossWarMgr::Event_GetEnemyDyingAnimationDuration(MapObject& creature) {
    creature.Event_GetDyingAnimationDuration.RemoveOwner(this);
    return FighterLooks::DyingSeconds(theEnemyRemainingAmount);
}

// --- removing the creatures

void LeagueBossWarMgr::RelieveEvent(MapObject& creature) {
    creature.Event_SelfDeadBeforAnimation.RemoveOwner(this);
    creature.Event_GetDyingAnimationDuration.RemoveOwner(this);
    creature.Event_BeAttacked.RemoveOwner(this);
}

void LeagueBossWarMgr::ClearMonsterInstance(bool showsSurvivors) {
    // Stop the entry animation, or it would start a fight without enemies, which counts as a win.
    if (entry.IsRunning()) {
        entry.Stop();
        MapSceneMgr::CloseFullSceneMask();
    }
    const LogicBattleSystem& logic = BattleSystem::logicBattleSystem();
    // Has to read the damage while the logic units are still there. If there are no attackers, the
    // statistics stored earlier stay as they are.
    if (!logic.attackerList.empty()) HurtInformationModel::GetHurtInformation(logic.attackerList, logic.defenderList);

    const auto standDown = [&](MapObject& creature) {
        RelieveEvent(creature);
        SetFigureSpeed(creature, 1);
        // not `Idle`, in which a visible creature would begin to work in the garden
        creature.SwitchStatus(StatusName::FreezeStatus);
    };
    // Survivors that stay visible join the fallen, so `ReleaseFallen` returns them to the pool
    // later. Otherwise they go back at once.
    const auto takeAway = [&](MapObject& creature) {
        if (showsSurvivors) {
            fallenList.emplace_back(&creature.Object());
        } else {
            ReturnToPool(creature);
        }
    };
    for (MapObject* own : std::exchange(playerCampList, {})) {
        standDown(*own);
        takeAway(*own);
    }
    for (MapObject* enemy : std::exchange(enemyCampList, {})) {
        standDown(*enemy);
        // Enemies of a boss war are destroyed later instead of going to the pool, so
        // `showsSurvivors` only decides whether they remain visible until then.
        if (LeagueWarModel::type == BattleType::LegueBoss) {
            enemy->Object().SetActive(showsSurvivors);
            KeepForDestruction(*enemy);
        } else {
            takeAway(*enemy);
        }
    }
    // From here on, `GetMonsterFightingCamp` returns `None` for the creatures of this war.
    playerHurtDic.clear();
    enemyHurtDic.clear();
}

void LeagueBossWarMgr::KeepForDestruction(MapObject& boss) {
    const Ref node(&boss.Object());
    // Keeps a boss from being listed, and therefore destroyed, twice.
    if (std::ranges::find(DestoryList, node) == DestoryList.end()) DestoryList.push_back(node);
}

void LeagueBossWarMgr::ReleaseFallen() {
    const auto endDying = [](SceneObject& node) -> MapObject& {
        MapObject& creature = *node.Get<MapObject>();
        creature.StopDyingAnimation();
        // `UnbindEvent` leaves this handler on dead creatures. It has to go before the creature is
        // used again, or the end of an old death could be reported to a new fight.
        creature.Event_DeathAnimationFinish.RemoveOwner(LeagueBossWarFightingMgr::Instance());
        return creature;
    };
    for (const UseRef& fallen : std::exchange(fallenList, {})) {
        // A reference that is no longer valid is skipped, so the creature behind it is not
        // returned to the pool from here.
        if (fallen) ReturnToPool(endDying(*fallen.Get()));
    }
    for (const Ref<SceneObject>& node : std::exchange(DestoryList, {})) {
        // Done before the check for null, so that the entry of a node that is already gone
        // disappears as well.
        getLayerList.erase(node);
        if (!node) continue;
        MapObject& boss = endDying(*node);
        boss.ReturnPoolClearAssociation();
        node->SetActive(false);
        node->Destroy();
    }
}
