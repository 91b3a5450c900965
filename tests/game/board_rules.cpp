/*
 * Describes the board and the player as `Facts`, a map from names to texts, and checks them
 * against what the server and the local store hold. `FactsOfClient` collects from the running game
 * through the `Read...` functions, and `FactsOf` from a login message. Both write through the same
 * `Add...` functions and `Told`, so equal states give equal texts. The `Kept` constants reuse
 * these readers, partly in variants that leave out what a load may change. Other functions check
 * that cells, objects and lists refer to each other, or tell whether the board has come to rest.
 */
#include "game/board_rules.h"

#include <google/protobuf/text_format.h>
#include <google/protobuf/util/message_differencer.h>
#include <gtest/gtest.h>

#include <set>

#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/saves/base_camp_model.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/map_object_game_data.h"
#include "storage/result_table.h"
#include "ui/windows/common_object_mgr.h"

namespace {

std::string Named(const MapObject& object) {
    return Format("{0} at {1}", object.Id(), object.StaticPos().ToString());
}

// An object is named by every cell it covers, but only the cell at its `StaticPos` returns it
// here. So a 2 by 2 object at (3, 4) is described once, not four times.
const MapObject* AnchoredAt(const MapGrid& cell) {
    const MapObject* object = cell.Entity();
    return object && object->BasicData() && object->StaticPos() == cell.point ? object : nullptr;
}

void ExpectOnItsCells(const MapObject& object) {
    // Objects that are not on the ground must list no cells at all, which the zero area expresses.
    const Point area = object.IsGroundObject() ? object.Area() : Point::zero;
    EXPECT_EQ(std::ssize(object.StaticMapGridList()), area.x * area.y) << Named(object);
    for (const auto& cell : object.StaticMapGridList()) {
        const Point offset = cell->point - object.StaticPos();
        // `StaticPos` is the corner with the lowest coordinates. For an area of 2 by 2, both
        // offsets must be 0 or 1.
        const bool isBelow = offset.x >= 0 && offset.y >= 0 && offset.x < area.x && offset.y < area.y;
        EXPECT_TRUE(isBelow && cell->Entity() == &object && cell.get() == MapMgr::GetMapGridData(cell->point))
            << Named(object) << " lists " << cell->point.ToString();
    }
}

// --- facts: client and server data are described by the same texts, so that they can be compared

/// Clears what the passing time or a load changes, and what objects that the server has made lack.
void ClearPassing(GameProto::Map_object_data& object) {
    object.clear_hp();  // full again after a load
    object.clear_dead_time();
    if (object.task_id() == 0) object.clear_delete_time();  // the current time for objects that stay
    object.clear_sign_state();                              // a load derives missing flags from the tables
    // Only the locked status is compared; all others count as equal.
    if (object.status() != GameProto::MAP_OBJECT_STATUS_LOCK) object.clear_status();
    // Without sleepers the whole message goes, so that an empty one and an absent one give the
    // same text.
    if (object.building_data().monster_list().empty()) object.clear_building_data();
    for (auto& content : *object.mutable_include_objects()) ClearPassing(content);
}

void AddLand(Facts& facts, Point cell, int deadLevel, int cureCount, int seal) {
    // Plain land gives no fact, so a cell that is dead on one side only shows up as a missing
    // fact. A cure count matters only on dead land: level 0, count 40 and seal 3 become "dead 0,
    // cured 0, seal 3".
    if (deadLevel == 0 && seal == 0) return;
    facts["land " + cell.ToString()] =
        Format("dead {0}, cured {1}, seal {2}", deadLevel, deadLevel ? cureCount : 0, seal);
}

void AddCreature(Facts& facts, int onlyId, int id, int ap, int carried) {
    // Appends instead of assigning, so that two creatures with the same number lengthen the text
    // and the second does not hide the first.
    facts[Format("creature {0}", onlyId)] += Format("{0}, energy {1}, carries {2}", id, ap, carried);
}

void AddPurse(Facts& facts, auto gold, auto stone, auto diamonds) {
    facts["gold"] = TextOf(gold);
    facts["stone"] = TextOf(stone);
    facts["diamonds"] = TextOf(diamonds);
}

void AddExperience(Facts& facts, auto level, auto exp) {
    facts["experience"] = Format("level {0} + {1}", level, exp);
}

// The keys must be spelled as in the `Read...` functions, or equal states would seem to differ.
Facts FactsOf(const GameProto::Login_data& saved) {
    Facts facts;
    const GameProto::Camp_data& camp = saved.game_data().camp_data();
    for (const auto& cell : camp.grid()) {
        const Point point(static_cast<int>(cell.coord().x()), static_cast<int>(cell.coord().y()));
        AddLand(facts, point, cell.dead_level(), cell.cure_count(), cell.seallock_id());
        if (cell.has_entity()) facts["object " + point.ToString()] = Told(cell.entity());
    }
    for (int index = 0; const auto& ball : camp.floating()) AddBall(facts, index++, ball);
    // `FactsOfClient` writes no "sky" facts, so an object listed here appears on the server's side
    // only.
    for (const auto& [onlyId, each] : camp.sky()) facts[Format("sky {0}", onlyId)] = Told(each.object());
    for (const auto& kind : saved.game_data().monster_list()) {
        for (const auto& each : kind.list()) {
            AddCreature(facts, each.identity().only_id(), kind.monster_id(), each.ap(), each.mount_id());
        }
    }
    const GameProto::Essential_data& purse = saved.essential_data();
    AddPurse(facts, purse.coin(), purse.stone(), purse.diamond());
    AddExperience(facts, purse.level(), purse.exp());
    return facts;
}

}  // namespace

// Takes the message by value, because the fields are cleared before printing and the caller's data
// must stay whole.
std::string Told(GameProto::Map_object_data object) {
    object.clear_name();  // contains the cell where the object was created
    ClearPassing(object);
    google::protobuf::TextFormat::Printer printer;
    printer.SetSingleLineMode(true);
    printer.SetUseUtf8StringEscaping(true);
    std::string text;
    printer.PrintToString(object, &text);

    // The set drops repeated ids: sleepers 5, 5 and 8 leave two entries against a list size of
    // three, and the check fails.
    std::set<unsigned> sleepers;
    for (const auto& sleeper : object.building_data().monster_list()) sleepers.insert(sleeper.only_id());
    EXPECT_EQ(std::ssize(sleepers), object.building_data().monster_list_size())
        << "a creature sleeps twice in " << text;
    return text;
}

// Balls have no key of their own but their place in the list, so both sides must list them in the
// same order.
void AddBall(Facts& facts, int index, const GameProto::Map_object_data& ball) {
    GameProto::Map_object_data contents;  // a load derives everything else from these
    *contents.mutable_include_objects() = ball.include_objects();
    facts[Format("ball {0}", index)] = Told(contents);
}

std::string DifferentFields(const std::string& object, const std::string& expected) {
    std::string fields;
    GameProto::Map_object_data found, before;
    // Land, creature, currency and experience facts do not contain this text, so they are not
    // parsed as messages.
    const auto isObject = [](const std::string& fact) { return fact.find("id: ") != fact.npos; };
    if (!isObject(object) || !isObject(expected)) return fields;
    google::protobuf::TextFormat::ParseFromString(object, &found);
    google::protobuf::TextFormat::ParseFromString(expected, &before);
    google::protobuf::util::MessageDifferencer differencer;
    // The differencer fills `fields` during `Compare`, so the target must be set first. `before`
    // is passed first and therefore counts as the old value in the report.
    differencer.ReportDifferencesToString(&fields);
    differencer.Compare(before, found);
    return "\n" + fields;
}

std::vector<MapObject*> AllObjects() {
    std::vector<MapObject*> all;
    // Objects that are saved and objects that are not have separate registries. Duplicates are
    // kept, so that `ExpectSoundBoard` can find them.
    for (const auto* registry : {&MapMgr::entityMapObjectDic(), &MapMgr::noSaveEntityMapObjectDic()}) {
        for (const auto& [id, objects] : *registry) all.insert(all.end(), objects.begin(), objects.end());
    }
    std::erase_if(all, [](const MapObject* object) { return object->IsFloatingLeaves(); });
    return all;
}

void ExpectSoundBoard() {
    std::vector<MapObject*> all = AllObjects();
    // Sorting by address puts duplicates side by side, and the binary search and `includes` below
    // rely on it.
    std::ranges::sort(all);
    EXPECT_EQ(std::ranges::adjacent_find(all), all.end()) << "an object is registered twice";
    for (const MapObject* object : all) ExpectOnItsCells(*object);
    // The loop above goes from objects to cells. This one goes back from cells to objects, and
    // finds cells that still name an object which is gone or does not list them.
    for (const auto& cell : MapMgr::MapGrids()) {
        MapObject* object = cell->Entity();
        if (!object || !object->BasicData()) continue;  // skips bridges, which have no basic data
        EXPECT_TRUE(std::ranges::binary_search(all, object) && std::ranges::count(object->StaticMapGridList(), cell))
            << cell->point.ToString() << " names " << Named(*object);
    }
    for (int index = 0; const auto list :
                        {&MapMgr::activeMonsterList, &MapMgr::sleepMonsterList, &MapMgr::sleepBuildingList,
                         &MapMgr::monsterHaverstList, &MapMgr::monsterAttackList, &TrophyBallMgr::allTrophyBallList}) {
        std::vector<MapObject*> listed = list();
        std::ranges::sort(listed);
        // `includes` respects repetition: `all` has each object once, so a list that has it twice
        // fails. The index in the message follows the order above, starting with 0 for
        // `activeMonsterList`.
        EXPECT_TRUE(std::ranges::includes(all, listed))
            << "list " << index << " has an object twice, or one from a pool";
        ++index;
    }
}

void ExpectNoStrays() {
    const std::vector<MapObject*> all = AllObjects();
    for (MapObject* object : CommonObjectMgr::PoolParent()->GetAllBelow<MapObject>()) {
        if (!object->BasicData() || object->IsCopyMapObject() || object->IsFloatingLeaves()) continue;
        if (object->ObjectType() == MapObject::OBJECT_TYPE_PURIFY_POWER) continue;
        // A count of 0 means a stray, and a count of 2 an object that is registered twice.
        EXPECT_EQ(std::ranges::count(all, object), 1) << Named(*object) << " is outside its pool, but not registered";
    }
}

// Returns the first reason it finds, so an answer does not mean that nothing else moves.
std::string WhatStillMoves() {
    if (MapMgr::IsPurifying()) return "powers";
    for (const auto& [id, area] : MapMgr::mapUnlockCacheDict()) {
        if (area.isUnlock) return Format("area {0}", id);
    }
    for (const MapObject* object : AllObjects()) {
        // Tested before floating objects are skipped, so that one held by the finger also counts
        // as moving.
        if (object->IsDraged()) return Named(*object) + " is in the hand";
        if (object->IsFloatingObject()) continue;
        if (object->CurrentMergeState() != MergeState::CanMerge) return Named(*object) + " merges";
        if (object->IsPurified() && !object->Object().IsActive()) return Named(*object) + " is not seen";
        if (!object->IsCanBeSelected()) return Named(*object) + " cannot be touched";
        if (object->CurrentStatusName() == StatusName::MergeAnimationStatus) return Named(*object) + " leans";
        const Vec2 home = MapMgr::GetWorldPosByPoint(object->StaticPos()).XY();
        // Compares x and y only, with a small tolerance for rounding. An object that differs only
        // in z counts as being on its cell.
        if (Distance(object->Object().Position().XY(), home) > 0.01f) return Named(*object) + " is off its cell";
    }
    return "";
}

bool IsAreaOpening() {
    if (!MapMgr::pendingUnlockAdvancedAreaId().empty()) return true;
    return std::ranges::any_of(MapMgr::mapUnlockCacheDict(), [](const auto& area) { return area.second.isUnlock; });
}

bool ArePowersInTheAir() {
    return !MapMgr::purificationList().empty() || !MapMgr::purification_Automatic_GridCureValueChangeList().empty();
}

int NeedOfLand() {
    int need = 0;
    for (const auto& cell : MapMgr::MapGrids()) {
        const bool isDead = cell->Status() == MapGridState::UnlockButDead && cell->deadLandData;
        // Land marked `ignorePure` is left out of the sum, so it never adds to the need.
        if (isDead && !cell->deadLandData->ignorePure)
            need += cell->deadLandData->pureNeed1 - cell->CurPurificationValue();
    }
    for (const MapObject* power : MapMgr::purificationList()) need -= power->PurificationPowerValue();
    for (const auto& [index, power] : MapMgr::purification_Automatic_GridCureValueChangeList())
        need -= power->PurificationPowerValue();
    // Powers in flight can exceed the need. Cells that lack 6 and 4, with powers of 5 and 8 on the
    // way, give -3, which is reported as 0.
    return std::max(need, 0);
}

/// Reads the currencies and the home map's balls. The client knows both on every map.
static void ReadPurseAndBalls(Facts& facts) {
    for (int index = 0; const auto& ball : TrophyBallMgr::BaseCampTrophyBallList()) {
        AddBall(facts, index++, DataConvert::GetMapObjectData(*ball));
    }
    const PlayerData& player = PlayerModel::Data();
    AddPurse(facts, player.CurrentGold(), player.CurrentStone(), player.CurrentGem());
}

static void ReadExperience(Facts& facts) {
    AddExperience(facts, PlayerModel::Data().Level(), PlayerModel::Data().CurrentExp());
}

static void ReadLand(Facts& facts) {
    for (const auto& cell : MapMgr::MapGrids()) {
        // A cell without dead land has level 0, so `AddLand` records it only if it has a seal.
        const int deadLevel = cell->deadLandData ? cell->deadLandData->id : 0;
        AddLand(facts, cell->point, deadLevel, cell->CurPurificationValue(), cell->sealLockId);
    }
}

static void ReadObjects(Facts& facts) {
    for (const auto& cell : MapMgr::MapGrids()) {
        if (const MapObject* object = AnchoredAt(*cell)) {
            facts["object " + cell->point.ToString()] = Told(DataConvert::GetMapObjectData(*object));
        }
    }
    // Boards that exist only on the device renumber their creatures at each load.
    const bool keepsNumbers = !IsIn(GameState::LevelModel, GameState::EventTemplate);
    for (const MapObject* each : AllObjects()) {
        if (!each->IsMonster()) continue;
        // With the id as key, equal creatures share one fact, to which `AddCreature` appends each
        // of them. Their number and state are still compared, but not which is which.
        const int number = keepsNumbers ? each->MonsterOnlyId() : each->Id();
        AddCreature(facts, number, each->Id(), each->CurrentAP(), each->CarriedArticleId());
    }
}

Facts FactsOfClient() {
    Facts facts;
    ReadPurseAndBalls(facts);
    ReadExperience(facts);
    ReadLand(facts);
    ReadObjects(facts);
    return facts;
}

static void ReadObjectsThatStay(Facts& facts) {
    // Reads into a map of its own, so that the filter touches only the facts of this reader and
    // not those already in `facts`.
    Facts all;
    ReadObjects(all);
    // Leave out the box of the easter eggs, which a login adds or removes, depending on the date.
    std::erase_if(all, [](const auto& fact) { return fact.second.starts_with("id: 70030 "); });
    facts.merge(all);
}

bool WillRaidDarkenLand() {
    return IsIn(GameState::MainSceneMode) && !PlunderInitialPromptUIModel::pointList.empty();
}

static void ReadLandThatStays(Facts& facts) {
    ReadLand(facts);
    if (WillRaidDarkenLand()) {
        // These cells will have changed after the next load, so their present state cannot be
        // expected to return.
        for (const Point cell : PlunderInitialPromptUIModel::pointList) facts.erase("land " + cell.ToString());
    }
}

/// True if a purifying power in flight may activate a purifier, which then cures the cells beside it.
static bool MayPurifierStart() {
    return ArePowersInTheAir() &&
           std::ranges::any_of(MapMgr::entityMapObjectDic()[MapObject::OBJECT_ID_PURIFIER],
                               [](const MapObject* purifier) { return !purifier->IsPurified(); });
}

static void ReadNeedOfLand(Facts& facts) {
    // The need is recorded only while it can be foretold. A raid would raise it, and a purifier
    // that starts would lower it by more than the powers in flight.
    if (!WillRaidDarkenLand() && !MayPurifierStart()) facts[kNeedOfLand] = TextOf(NeedOfLand());
}

// The objects, the land and the need have readers made for this purpose, while the purse, the
// balls and the experience use the same ones as `FactsOfClient`.
static const Kept purseAndBalls{Kept::Booked, &ReadPurseAndBalls}, experience{Kept::Cured, &ReadExperience},
    objects{Kept::OnMap, &ReadObjectsThatStay}, land{Kept::Cured, &ReadLandThatStays},
    need{Kept::OnMap, &ReadNeedOfLand};

/// Reads the state that `ObjectKind::Save` saves. `ReadObjects` only reads what the server is told, and so misses what
/// `ObjectKind::Report` leaves out.
static void ReadStatesOfKinds(Facts& facts) {
    for (const auto& cell : MapMgr::MapGrids()) {
        const MapObject* object = AnchoredAt(*cell);
        if (!object || !object->Kind().HasState()) continue;
        MapObjectGameData state(object->Id());
        // `Save` writes into a fresh local state, so the adjustments below do not touch the object
        // on the board.
        object->Kind().Save(*object, state);
        state.foundation_progress = 0;  // grows while creatures build
        state.sleep_TimeStamp /= 1000;  // the server keeps an outpost's in seconds
        facts["state " + cell->point.ToString()] = ToJson(state);
    }
}

static const Kept statesOfKinds{Kept::OnMap, &ReadStatesOfKinds};

void ExpectServerAgrees(const GameProto::Login_data& saved) {
    ExpectSameFacts(FactsOfClient(), FactsOf(saved), "the server");
    // The facts cover only the home map's balls. Comparing the sizes also catches balls that are
    // missing from, or surplus in, the list of all balls.
    EXPECT_EQ(TrophyBallMgr::allTrophyBallList().size(), TrophyBallMgr::BaseCampTrophyBallList().size());
}

void ExpectStoreAgrees() {
    LocalCache::SaveDirtyMapObjects();  // don't wait for the game's own save, which comes once a second
    // Only the id at each anchor cell is compared, not the rest of an object's state.
    Facts onBoard, stored;
    for (const auto& cell : MapMgr::MapGrids()) {
        if (const MapObject* object = AnchoredAt(*cell)) onBoard[cell->point.ToString()] = TextOf(object->Id());
    }
    const ResultTable table = LocalCache::LoadTable(BaseCampModel::LocalDataTableName);
    for (std::size_t row = 0; row < table.RowCount(); ++row) {
        // A removed object can remain in the table as a row with this flag set, and must not count
        // as stored.
        if (table.Integer(row, "delete_flag") != 0) continue;
        const Point cell(static_cast<int>(table.Integer(row, "x")), static_cast<int>(table.Integer(row, "y")));
        stored[cell.ToString()] = TextOf(table.Integer(row, "id"));
    }
    ExpectSameFacts(onBoard, stored, "the store");
}
