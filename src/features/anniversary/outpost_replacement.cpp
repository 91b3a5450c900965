// The part of `Outpost` that moves creatures between the home map and the outpost.

#include <algorithm>
#include <array>
#include <cstdint>
#include <functional>
#include <vector>

#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "engine/scene/object.h"
#include "engine/scene/pooled_ref.h"
#include "features/anniversary/outpost.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/object_enums.h"
#include "map/reports/data_convert.h"
#include "map/saves/base_camp_model.h"
#include "net/net_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/game_scene_data.h"
#include "storage/map_mode.h"
#include "storage/map_object_game_data.h"

namespace {
/// The requested exchange of an outpost's creatures. It stores ids, because line-up records may be reused before the
/// reply arrives.
struct Replacement {
    // The unique id for each seat. 0 means an empty seat; entries of locked seats also stay 0, and
    // Exchange skips them.
    std::array<int, Outpost::STATION_SEAT_COUNT> newLineUpData{};
    std::vector<int> outpostDeleteList;
    std::vector<MonsterIDData> outpostAddList;
};

// One request for all outposts. While it waits, UpdateLineUpData sends no second one.
constinit Request<GameProto::Anniversary_replace_monster_response> replacing;

// Searches the saved objects of the home map one by one. The pointer belongs to the saved list;
// null means no save or no match.
MapObjectGameData* FindAtHome(const auto& isWanted) {
    const auto& saved = BaseCampModel::SceneData().entityAndMonsterData;
    if (!saved) return nullptr;
    for (const auto& record : saved->entityList) {
        if (record && isWanted(*record)) return record.get();
    }
    return nullptr;
}

// The id must also have a monster row, so that another kind of object with the same only_id is not
// taken for the creature.
MapObjectGameData* SavedCreature(int onlyId) {
    return FindAtHome([onlyId](const MapObjectGameData& record) {
        return record.only_id == onlyId && TableDataMgr::GetSingleMonsterAttributesData(record.id);
    });
}

void SetIdentity(GameProto::Monster_identity_data& identity, int id, int onlyId) {
    identity.set_monster_id(static_cast<std::uint32_t>(id));
    identity.set_only_id(static_cast<std::uint32_t>(onlyId));
}

// Removes the creature from the house it sleeps in, and does nothing if it sleeps in none. The
// sleeper list and the record change even if the creature has no saved entry; just the report,
// which needs its id and action points, is then left out.
void TakeOutOfHouse(int onlyId) {
    const auto isIt = [onlyId](const MonsterIDData& sleeper) { return sleeper.only_id == onlyId; };
    MapObjectGameData* house =
        FindAtHome([&](const MapObjectGameData& record) { return std::ranges::any_of(record.sleeper_List, isIt); });
    if (!house) return;
    std::erase_if(house->sleeper_List, isIt);
    if (auto* record = MonsterMgr::GetMonsterLineUp(onlyId)) record->SetState(BiologicalState::InBaseCampHome, false);

    const MapObjectGameData* creature = SavedCreature(onlyId);
    if (!creature) return;
    GameProto::Monster_exit_home_event report;
    report.mutable_coord()->set_x(house->x);
    report.mutable_coord()->set_y(house->y);
    GameProto::Change_monster_ap& leaving = *report.add_monster_list();
    SetIdentity(*leaving.mutable_identity(), creature->id, onlyId);
    leaving.set_ap(creature->actionPoints);
    leaving.set_flag(true);
    NetMgr::CacheSend(CmdProto::MonsterExitHome, report, MapMode::Normol);
}

/// Puts what the creature carries into a trophy ball on the home map, because the player could not reach it until the
/// creature returns.
void LayDownAtHome(int onlyId) {
    MapObjectGameData* creature = SavedCreature(onlyId);
    if (!creature || creature->object_list.empty() || !creature->object_list.front()) return;
    const int carried = creature->object_list.front()->id;
    if (!TrophyBallMgr::IsMapObjectValid(carried)) return;
    creature->object_list.clear();
    const auto ball = TrophyBallMgr::GetNewTrophyBallData(carried);
    GameProto::Monster_lay_down_event report;
    SetIdentity(*report.mutable_identity(), creature->id, onlyId);
    *report.add_add_floating() = DataConvert::GetMapObjectData(*ball);
    TrophyBallMgr::ReportHome(ball);
    NetMgr::CacheSend(CmdProto::MonsterLayDown, report, MapMode::Normol);
}

void RecordAsStationed(int onlyId, bool isStationed) {
    if (auto* record = MonsterMgr::GetMonsterLineUp(onlyId)) record->SetState(BiologicalState::InOutpost, isStationed);
    MapObjectGameData* saved = SavedCreature(onlyId);
    if (!saved) return;
    // Clear the bit and then set it if needed, which leaves the other placement bits alone. Were
    // the flag 4, a placement of 5 would become 1 for a leaving creature and stay 5 for a
    // stationed one.
    saved->placement &= ~MapObject::PLACEMENT_ANNIVERSARY;
    if (isStationed) saved->placement |= MapObject::PLACEMENT_ANNIVERSARY;
}

void MoveIn(MapObject& outpost, const MonsterIDData& newcomer) {
    MapObject& creature = MapMgr::CreateMapObject(newcomer.id, newcomer.only_id);
    if (const MapObjectGameData* saved = SavedCreature(newcomer.only_id)) creature.SetMonsterName(saved->name);
    // no action points: newly stationed creatures have to rest before they can harvest
    creature.SetAnniversaryAP(0);
    creature.PutInside(outpost);
}

/// Returns the new line-up with every creature that stays in its old seat. A creature that changes its seat would lose
/// its action points.
Outpost::Seats KeepOldSeats(const Outpost::Seats& old, Outpost::Seats seats) {
    // Example: the old seats are A, B, empty and the new ones B, C, A. Seat 0 swaps A back, which
    // gives A, C, B; seat 1 then swaps B back, which gives A, B, C. So nobody leaves and C is the
    // one newcomer.
    for (std::size_t seat = 0; seat < seats.size(); ++seat) {
        const auto staying = std::ranges::find(seats, old[seat]);
        // Without the check for null, an empty old seat would match an empty new seat and move
        // creatures around.
        if (old[seat] && staying != seats.end()) std::swap(*staying, seats[seat]);
    }
    return seats;
}

// Applies the exchange after a positive answer. The ids and records of the open seats are set
// first; then the leaving creatures are removed from the map and the newcomers are created inside
// the building. RecordAsStationed keeps the records and the home map's save in step.
void Exchange(MapObject& building, const Replacement& replacement) {
    Outpost& outpost = Outpost::Of(building);
    for (std::size_t seat = 0; seat < outpost.unlockList.size(); ++seat) {
        if (!outpost.unlockList[seat]) continue;
        outpost.stationedList[seat] = replacement.newLineUpData[seat];
        outpost.lineUpList[seat] = MonsterMgr::GetMonsterLineUp(replacement.newLineUpData[seat]);
    }
    for (const int onlyId : replacement.outpostDeleteList) {
        if (MapObject* creature = MonsterMgr::GetMonster(onlyId)) MapMgr::RemoveMapObjectEntity(*creature);
        RecordAsStationed(onlyId, false);
    }
    for (const MonsterIDData& newcomer : replacement.outpostAddList) {
        MoveIn(building, newcomer);
        RecordAsStationed(newcomer.only_id, true);
    }
}

void FollowRest(MapObject& outpost, std::int64_t finishSecond) {
    const bool isGuiding = GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection::AnniversarySkip);
    if (finishSecond != 0) {
        // The timer gets milliseconds. The seconds are 64 bits wide because 1,700,000,000 s
        // becomes 1,700,000,000,000 ms, which does not fit into 32 bits.
        outpost.CheckOpenSleepTimer(finishSecond * 1000);
        if (isGuiding) GuideProgress::ShowCurrentStep(TutorialSection::AnniversarySkip);
    } else {
        outpost.CloseSleepTimer();
        if (isGuiding) GuideProgress::CompleteSection(TutorialSection::AnniversarySkip, true);
    }
}

void RequestReplaceMonsterCallback(MapObject& outpost, const Replacement& replacement,
                                   const Answer<GameProto::Anniversary_replace_monster_response>& answer) {
    // The line-up changes only if the request succeeded, but the rest time is taken from any reply
    // that has a message.
    if (answer) Exchange(outpost, replacement);
    if (const auto* reply = answer.Message())
        FollowRest(outpost, static_cast<std::uint32_t>(reply->building_finish_time()));
}
}  // namespace

// Compares the wanted line-up with the present one seat by seat and sends the differences. The
// outpost's own lists stay as they are until the answer arrives. The callback runs at once if
// nothing is sent, otherwise with the answer.
void Outpost::UpdateLineUpData(const Seats& newLineUp, std::function<void()> callback) {
    MapObject& building = *Object().Get<MapObject>();
    const Seats seats = KeepOldSeats(lineUpList, newLineUp);
    Replacement replacement;
    GameProto::Anniversary_replace_monster_event event;
    *event.mutable_coord() = DataConvert::GetCoord(building.StaticPos());
    for (std::size_t seat = 0; seat < seats.size(); ++seat) {
        if (!unlockList[seat]) continue;
        const PlunderLineUpData* coming = seats[seat];
        // Each open seat gets an entry, left blank if nobody moves in. With seats 0 to 2 open and
        // a change in seat 1, the list is blank, newcomer, blank, and the index list holds 1 if
        // somebody has to leave.
        GameProto::Monster_identity_data& added = *event.add_add_monster_list();
        replacement.newLineUpData[seat] = stationedList[seat];
        if (coming == lineUpList[seat]) continue;
        replacement.newLineUpData[seat] = coming ? coming->monsterOnlyId : 0;
        if (lineUpList[seat]) {
            replacement.outpostDeleteList.push_back(stationedList[seat]);
            event.add_remove_index(static_cast<std::uint32_t>(seat));
        }
        if (coming) {
            replacement.outpostAddList.push_back({coming->objectData->id, coming->monsterOnlyId});
            SetIdentity(added, coming->objectData->id, coming->monsterOnlyId);
        }
    }
    const bool isUnchanged = replacement.outpostDeleteList.empty() && replacement.outpostAddList.empty();
    // A request that is still waiting is treated like no change: nothing is sent, but the callback
    // runs so that the caller does not keep waiting.
    if (isUnchanged || replacing.IsWaiting()) {
        if (callback) callback();
        return;
    }

    for (const int onlyId : replacement.outpostDeleteList) {
        if (MapObject* creature = MonsterMgr::GetMonster(onlyId)) creature->SwitchStatusToIdle();
    }
    for (const MonsterIDData& newcomer : replacement.outpostAddList) {
        TakeOutOfHouse(newcomer.only_id);
        LayDownAtHome(newcomer.only_id);
    }
    // The reply comes later, so the lambda keeps copies of the exchange and the callback, and a
    // pooled reference to the building. If the building is gone by then, the exchange is skipped,
    // but the callback still runs.
    replacing.Send(CmdProto::AnniversaryCmdReplaceMonster, event,
                   [outpost = PooledRef(&building), replacement, callback](const auto& answer) {
                       if (outpost) RequestReplaceMonsterCallback(*outpost, replacement, answer);
                       if (callback) callback();
                   });
}
