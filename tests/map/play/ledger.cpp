/*
 * Keeps accounts of the objects and currencies a player owns and fails the test when a change has
 * no explanation. `Reopen` takes a snapshot; after that, the game's events and the test itself
 * book the changes they allow through `Expect` and `ExpectAnyOf`, as ranges that add up. `Balance`
 * books what no event reports, compares a new count with the snapshot, both by id and in total,
 * and reopens the books. Merges are recognized by the objects that return to their pool, and are
 * booked when the next different thing happens.
 */
#include "ledger.h"

#include <gtest/gtest.h>

#include "config/rows/creature_row.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/format.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "game/board_rules.h"
#include "map/board/map_mgr.h"
#include "map/merge/merge_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"

namespace {

constexpr int kBubble = MapObject::OBJECT_ID_SPECIAL_BALL;

// Returns 0 for an id that is no pile of currency, so callers also use it as a yes or no.
int CurrencyInPile(int id) {
    return id == MapObject::OBJECT_ID_SPILLING_COIN    ? Ledger::kGold
           : id == MapObject::OBJECT_ID_SPILLING_STONE ? Ledger::kStone
                                                       : 0;
}

/// True if the ledger counts objects with this id: objects on cells and creatures, but no powers, clouds or balls.
bool IsKept(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    return row && (!row->detachGrid || IsCreature(*row));
}

bool IsPlayedAtHome() {
    // While a map loads or is cleared, objects enter and leave their pools without the player
    // gaining or losing them, so this is false then.
    return GlobalVariable::GetGameState() == GameState::MainSceneMode && !MapMgr::isMapInitializeLoading &&
           !MapMgr::isMapClearing;
}

// Counts by what the player owns, not by where it is: the contents of balls and the articles that
// are carried count like objects on cells. So opening a ball or putting down an article changes
// nothing.
std::map<int, int> Count() {
    std::map<int, int> counts{{Ledger::kGold, PlayerModel::Data().CurrentGold()},
                              {Ledger::kStone, PlayerModel::Data().CurrentStone()}};
    const auto add = [&](int id, int amount) {
        // A pile adds its amount to its currency instead of counting as an object. With 200 gold
        // and a pile of 50 the count is 250, and it is still 250 after the pile is collected.
        CurrencyInPile(id) ? counts[CurrencyInPile(id)] += amount : ++counts[id];
    };
    for (const MapObject* object : AllObjects()) {
        if (object->IsGroundObject() || object->IsMonster()) add(Ledger::CountedAs(*object), object->Remain_amount());
        if (object->CarriedArticleId() != 0) add(object->CarriedArticleId(), 0);
        if (!object->IsTrophyBall()) continue;
        for (const auto& content : object->TrophyBallData()->object_list) {
            // Has to follow the same rule as `CountedAs`, or a bubble would change its id on
            // leaving the ball.
            const bool isPaidFor = content->id == kBubble && content->status == GameProto::MAP_OBJECT_STATUS_NORMAl;
            add(isPaidFor ? content->shop_id : content->id, content->remain_amount);
        }
    }
    return counts;
}

/// True if there are so many balls that a harvest without a free cell is lost.
bool IsOverrunWithBalls() {
    constexpr int kLimitRow = 102;
    const int limit = std::stoi(std::string(TableDataMgr::GetSingleClientValueData(kLimitRow)->value));
    return TrophyBallMgr::BallCount() > limit;
}

/// Adds all ids that the rule can yield; 0 stands for nothing.
void AddOutcomes(const std::shared_ptr<OutputData>& rule, std::set<int>& ids) {
    constexpr int kLootTable = 2;
    const auto add = [&](const ObjectInfo& entry) {
        if (entry.itemType != kLootTable) return void(ids.insert(entry.itemIndex));
        // Loot tables may name further loot tables, which are followed down to the items. This
        // ends only if no table leads back to itself.
        AddOutcomes(TableDataMgr::GetSingleLootData(entry.itemIndex)->outputItems, ids);
    };
    // Without a default the draw may yield nothing, hence the 0. A rule with default 5 and a rated
    // entry 6 gives {5, 6}; without the default it gives {0, 6}.
    rule && rule->defaultLoot ? add(*rule->defaultLoot) : void(ids.insert(0));
    if (!rule) return;
    for (const auto& entry : rule->rateLootList) add(*entry);
}

std::set<int> Outcomes(const std::shared_ptr<OutputData>& rule) {
    std::set<int> ids;
    AddOutcomes(rule, ids);
    return ids;
}

int Most(const RowList<int>& range) {
    // The second number of a range is its upper end; a range without one allows nothing.
    return range.size() < 2 ? 0 : range[1];
}

}  // namespace

Ledger::Ledger() {
    Reopen();
    // Objects that are already out of their pool raise no event for it. Without this they would go
    // unheard, and their return would fail the check in `Went`.
    for (MapObject* object : AllObjects()) Came(*object);
    MapMgr::Event_MapObjectOutPool.Add([this](MapObject& object) { Came(object); });
    MapMgr::Event_MapObjectReturnPool.Add([this](MapObject& object) { Went(object); });
    TaskModel::Event_OneTaskCompleted.Add([this](TaskGameData& task) {
        if (!IsPlayedAtHome()) return;  // skips the tasks of chapters, whose rewards stay there
        Expect(task.RewardID(), 1, 1);
        Note("tasks", task.Id());
    });
}

int Ledger::CountedAs(const MapObject& object) {
    // With the normal status, a bubble counts as the object it holds; otherwise it counts as a
    // bubble.
    const bool isPaidFor = object.IsSpecialBall() && object.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_NORMAl;
    return isPaidFor ? object.OfferedData()->originData->id : object.Id();
}

// --- expectations

void Ledger::Expect(int id, int least, int most) {
    // Positive ids are objects, and those that the ledger does not count are ignored. Currencies
    // have other ids, which pass here but stay out of the total below.
    if (id > 0 && !IsKept(id)) return;
    // Ranges add up: a gain of exactly 1 and a possible loss of 1 together allow a change from 0
    // to 1.
    changes[id].least += least, changes[id].most += most;
    if (id > 0) changeOfAll.least += least, changeOfAll.most += most;
}

void Ledger::ExpectAnyOf(const std::set<int>& ids, int least, int most) {
    if (ids.size() == 1 && *ids.begin() != 0) return Expect(*ids.begin(), least, most);
    // Nobody knows which of the ids will come, so none is required. For {7, 8} and 1 to 2 objects,
    // each id may grow by 0 to 2, and it is the total that demands at least 1 and at most 2.
    for (const int id : ids) changes[id].most += most;
    // If one of the outcomes is nothing or is not counted, the total may rightly stay as it was,
    // so no minimum is added.
    if (std::ranges::all_of(ids, IsKept)) changeOfAll.least += least;
    if (std::ranges::any_of(ids, IsKept)) changeOfAll.most += most;
}

void Ledger::Note(const std::string& kind, int id) {
    ++tally[kind];
    notes += Format(" {0} {1};", kind, id);
}

void Ledger::Balance() {
    // The last merge is still open if nothing has left a pool since, and its results must be
    // booked before the comparison.
    CloseMerge();
    ExpectSpawns();
    // A new finish time means that the chest may have been received. Its id comes from the
    // snapshot, because the model may name the next chest by now.
    if (DailyRewardModel::Data().finishTime != dailyChestRipensAt) Expect(dailyChest, 0, 1);
    // The number of balls may have crossed the limit in between, so it is enough that it was
    // exceeded at either end.
    if (isOverrunWithBalls || IsOverrunWithBalls()) {
        for (const int id : carried) Expect(id, -1, 0);
    }
    std::map<int, int> change = Count();
    for (const auto& [id, before] : counts) change[id] -= before;
    // Adds the ids that were expected but are in neither count. Otherwise an object that should
    // have come and did not would go unnoticed.
    for (const auto& [id, span] : changes) change.try_emplace(id, 0);
    int all = 0;
    for (const auto& [id, by] : change) {
        // An id that nobody has booked gets the empty range 0 to 0 here, so any change of it
        // fails.
        const Span span = changes[id];
        EXPECT_TRUE(by >= span.least && by <= span.most)
            << id << " changed by " << by << ", not by " << span.least << " to " << span.most << ", after" << notes;
        if (id > 0) all += by;
    }
    EXPECT_TRUE(all >= changeOfAll.least && all <= changeOfAll.most)
        << all << " objects were added, not " << changeOfAll.least << " to " << changeOfAll.most << ", after" << notes;
    // Happens after a failure too, so that one difference is not reported again by the next
    // `Balance`.
    Reopen();
}

void Ledger::Reopen() {
    counts = Count();
    dailyChest = DailyRewardModel::Data().boxId;
    dailyChestRipensAt = DailyRewardModel::Data().finishTime;
    spawners.clear();
    isOverrunWithBalls = IsOverrunWithBalls();
    carried.clear();
    for (const MapObject* object : AllObjects()) {
        if (object->CarriedArticleId() != 0) carried.push_back(object->CarriedArticleId());
        const int left = object->DerivativeCurrentMount();
        // Keeps a reference to the object's present use, because the object itself may return to
        // its pool and come back as something else.
        if (left > 0) spawners.push_back({&object->Object(), object->Id(), left, object->DerivativeChargeTimer()});
    }
    changes.clear();
    changeOfAll = {};
    notes.clear();
    mergingCount = 0;
}

// --- what happens

void Ledger::Came(MapObject& object) {
    // Something new on the board ends the group of merged objects, so that the next merge of the
    // same id is counted on its own.
    CloseMerge();
    EXPECT_TRUE(outOfPool.insert(&object).second) << object.Id() << " left its pool twice";
    if (IsPlayedAtHome() && object.IsTrophyBall()) ++tally["balls"];
    // Pooled objects are used again and keep their listeners. A second subscription would book
    // each of their events twice.
    if (!listenedTo.insert(&object).second) return;
    object.Event_ValidClick.Add([this](MapObject& tapped) { Tapped(tapped); });
    object.Event_CollectSuccess.Add([this](int target, int produced, int, Point) { Harvested(target, produced); });
    object.Event_NaturalDeath.Add([this, &object](int) { Died(object); });
    object.Event_SelfDeadBeforAnimation.Add([this](MapObject& broken) { Broke(broken); });
}

void Ledger::Went(MapObject& object) {
    EXPECT_EQ(outOfPool.erase(&object), 1u) << object.Id() << " returned to its pool twice";
    // A death has already been booked by `Died`, so this return must not count as part of a merge.
    // The mark is cleared by whichever object returns next, so it cannot hit a later use of the
    // same object.
    if (&object == std::exchange(dying, nullptr) || !IsPlayedAtHome()) return;
    if (object.CurrentMergeState() != MergeState::MergeAnimation) return;
    // Objects of another id belong to another merge, so the group so far is booked first.
    if (object.Id() != mergingId) CloseMerge();
    mergingId = object.Id();
    ++mergingCount;
}

/// Expects the results of the last merge: three objects yield one, five yield two, and one may be left over.
void Ledger::CloseMerge() {
    // Sets the count to 0 before anything else, so that no merge is booked twice.
    const int count = std::exchange(mergingCount, 0);
    if (count == 0) return;
    // A single object was not merged but destroyed. The test calls `Expect` for it.
    if (count == 1) return Note("destroyed", mergingId);
    ASSERT_GE(count, 3) << "of " << mergingId << " merged";
    Note(count >= 5 ? "merges of five" : "merges", mergingId);
    const MergeEventData& row = *TableDataMgr::GetSingleMergeEventData(mergingId);
    // Fives come first, then a three from the rest. 4 objects yield 1 and leave one over; 5 yield
    // 2; 7 yield 7 / 5 * 2 + 2 / 3 = 2 and use 6, as two threes; 8 yield 3.
    const int results = count / 5 * 2 + count % 5 / 3, used = count == 4 || count % 5 == 2 ? count - 1 : count;
    Expect(mergingId, -used, -used);
    // If extra output is possible and the row does not insist on the usual result, that result may
    // be missing.
    Expect(row.targetID, row.extraOutputRate > 0 && !row.mustHaveOutput ? 0 : results, results);
    if (row.specialTriggerRate > 0) Expect(kBubble, 0, 2 * results);
    if (row.extraOutputRate == 0) return;
    for (const auto& [items, counts] :
         {std::tie(row.extraItems1, row.extraItemCount1), std::tie(row.extraItems2, row.extraItemCount2),
          std::tie(row.extraItems3, row.extraItemCount3), std::tie(row.extraItems4, row.extraItemCount4),
          std::tie(row.extraItems5, row.extraItemCount5)}) {
        ExpectAnyOf(Outcomes(items), 0, results * Most(counts));
    }
}

void Ledger::Tapped(MapObject& object) {
    const bool isAtHome = IsPlayedAtHome();
    // Needs no expectation, because `Count` has already counted what is in the ball.
    if (isAtHome && object.IsTrophyBall()) return Note("opened balls", object.Id());
    const auto row = TableDataMgr::GetSingleTapEventData(object.Id());
    // A tapped pile needs none either: its amount was already counted as currency.
    if (!row || object.IsPurifier() || CurrencyInPile(object.Id())) return;
    Note(isAtHome ? "taps" : "taps in chapters", object.Id());
    const bool isGold = row->itemType == GameProto::MATERIAL_MONEY;
    if (isGold || row->itemType == GameProto::MATERIAL_STONE) {
        const PlayerData& player = PlayerModel::Data();
        const int room =
            isGold ? player.GoldCeiling() - player.CurrentGold() : player.StoneCeiling() - player.CurrentStone();
        if (room <= 0) return;
        // What exceeds the ceiling becomes a pile on the board. In a chapter, it stays there.
        const int least = isAtHome ? row->outputCount[0] : std::min(row->outputCount[0], room);
        Expect(isGold ? kGold : kStone, least, row->outputCount[1]);
    }
    // Other products of a chapter stay there; only currencies come home with the player.
    if (!isAtHome) return;
    // A count of 1 means that this tap uses the object up.
    if (row->isDestroy && object.ClickOutPutCurrentMount() == 1) Expect(object.Id(), -1, -1);
    if (row->mainOutputList)
        ExpectAnyOf(Outcomes(row->mainOutputList), row->mainOutputCount[0], row->mainOutputCount[1]);
    ExpectAnyOf(Outcomes(row->otherOutputList), 0, Most(row->otherOutputCount));
    if (row->extraOutputRate > 0) ExpectAnyOf(Outcomes(row->extraOutputList), 0, 1);
}

void Ledger::Harvested(int targetId, int producedId) {
    if (!IsPlayedAtHome()) return;
    Note("harvests", targetId);
    const HarvestEventData& row = *TableDataMgr::GetSingleHarvestEventData(targetId);
    EXPECT_TRUE(Outcomes(row.outputItems).contains(producedId)) << targetId << " yielded " << producedId;
    Expect(producedId, 1, 1);
    // The product is on its way with its carrier, and `Balance` has to allow its loss if there are
    // too many balls.
    carried.push_back(producedId);
    if (row.noCountDestroy) Expect(targetId, -1, 0);
}

void Ledger::Died(MapObject& object) {
    if (!IsPlayedAtHome()) return;
    Note("deaths", object.Id());
    // Tells `Went` that the next return of this object is a death and not a merge.
    dying = &object;
    Expect(object.Id(), -1, -1);
    ExpectAnyOf(Outcomes(object.BasicData()->deadOutput), 1, 1);
}

void Ledger::Broke(const MapObject& object) {
    if (!IsPlayedAtHome()) return;
    Note("broken", object.Id());
    const DestructEventData& row = *TableDataMgr::GetSingleDestructEventData(object.Id());
    Expect(object.Id(), -1, -1);
    ExpectAnyOf(Outcomes(row.outputItems), row.outputCount[0], row.outputCount[1]);
    ExpectAnyOf(Outcomes(row.extraOutputItems), 0, Most(row.extraOutputCount));
}

/// Expects what spawners have produced since the last `Balance`. No event reports this, but they have fewer spawns left
/// or, if unlimited, a new timer.
void Ledger::ExpectSpawns() {
    for (const auto& [use, id, before, timer] : spawners) {
        const MapObject* now = use ? use->Get<MapObject>() : nullptr;
        // A spawner that is gone may have used up all it had left. Otherwise the difference
        // counts: from 5 to 3 with at most 2 objects a time allows 4 new ones.
        int spent = before - (now ? now->DerivativeCurrentMount() : 0);
        // The number of an unlimited spawner does not fall, so a new timer or its disappearance
        // counts as one spawn.
        if (before >= MapObject::INFINITE_VALUE) spent = now && now->DerivativeChargeTimer() == timer ? 0 : 1;
        if (spent <= 0) continue;
        if (use) Note("spawns", id);
        const SpawnEventData& row = *TableDataMgr::GetSingleSpawnEventData(id);
        std::set<int> ids = Outcomes(row.outputItems);
        // Portals may bring any creature, whatever their row lists.
        if (TableDataMgr::GetSingleMonsterPortalData(id)) {
            for (const auto& creature : TableDataMgr::GetAllMonsterAttributesDatas()) ids.insert(creature->id);
        }
        ExpectAnyOf(ids, 0, spent * row.count[1]);
    }
}
