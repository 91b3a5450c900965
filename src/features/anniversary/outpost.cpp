// What the board does with outposts. Their window is in outpost_ctrl.cpp.

#include "features/anniversary/outpost.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "core/app/const_value_mgr.h"
#include "core/player/unanswered/reserved.h"
#include "engine/scene/pooled_ref.h"
#include "engine/scene/register.h"
#include "features/anniversary/outpost_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/reports/held_reports.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<Outpost>;

Outpost& Outpost::Of(const MapObject& building) {
    return building.Object().GetOrAdd<Outpost>();
}

int Outpost::OUTPOST_RESET_TIME() {
    return ConstValueMgr::ValueOf(ConstValues::AnniversaryOutpostRestTime);
}

void Outpost::InitializeOutpost(const MapObjectGameData& data) {
    stationedList = data.stationed_List;
    unlockList = data.slotUnlockList;
    // Looks up a record for each seat, also for id 0, so that a seat has the same position in both
    // arrays. The loop below skips null records.
    std::ranges::transform(stationedList, lineUpList.begin(), MonsterMgr::GetMonsterLineUp);
    for (PlunderLineUpData* record : lineUpList) {
        if (record) record->SetState(BiologicalState::InOutpost, true);
    }
}

void Outpost::ClearOutpost() {
    stationedList = {};
    lineUpList = {};
    // The two values that are not listed become false, so seats 3 and 4 are locked.
    unlockList = {true, true, true};
}

namespace {
constexpr TutorialSection kSkipGuide = TutorialSection::AnniversarySkip;

void RequestRestoreAnniversaryMonsterAPFinish(
    MapObject& outpost, const Answer<GameProto::Anniversary_monster_restore_ap_response>& answer) {
    // Start the timer again if creatures are still tired, or they would sleep for ever.
    const auto seconds = answer ? static_cast<std::int64_t>(answer->building_finish_time()) : 0;
    // The server sends seconds and the timer takes milliseconds: 90 becomes 90000. A failed
    // request counts as 0 and starts no timer.
    if (seconds != 0) outpost.CheckOpenSleepTimer(seconds * 1000);
}

/// Ends the reservation of the price. The server has subtracted the price, or else the game is loaded again.
void RequestSkipAnniversaryMonsterAPFinish(Reserved& price) {
    price.Release();
}

// Connects outposts to the common handling of houses: a tap opens the window, saving and reporting
// copy the timer and the seats, and the rest methods find the tired creatures and tell the server
// who has woken up. It holds no state of its own; the methods work on the building or record they
// are given.
class OutpostKind final : public HouseKind {
public:
    OutpostKind() : HouseKind(MapObject::OBJECT_ID_OUTPOST) {}

    void Tapped(MapObject& outpost) const override {
        // Set before the window opens, because the window reads its seats from OutpostModel when
        // it is shown.
        OutpostModel::SetOutpostMapObject(&outpost);
        UIMgr::ShowUI("OutpostUI");
        TDGAModel::UserDefineEvent(SelfEvent::Anniversary_Tap_Outpost, "");
    }

    void Restore(MapObject& outpost, const MapObjectGameData& saved) const override {
        outpost.InitializeSleepBuilding(saved);
        Outpost::Of(outpost).InitializeOutpost(saved);
    }
    void Save(const MapObject& outpost, MapObjectGameData& record) const override {
        record.sleep_TimeStamp = outpost.SleepTimeMillisecond();
        record.stationed_List = Outpost::Of(outpost).stationedList;
        record.slotUnlockList = Outpost::Of(outpost).unlockList;
    }
    void PutAway(MapObject& outpost) const override {
        outpost.ClearAllSleeper();
        Outpost::Of(outpost).ClearOutpost();
    }

    void Report(const MapObjectGameData& record, GameProto::Map_object_data& message) const override {
        GameProto::Outpost_building_data& data = *message.mutable_outpost_building();
        // Kept in milliseconds but sent in whole seconds, so 90500 is sent as 90, and Read turns
        // it into 90000.
        data.set_finish_time(record.sleep_TimeStamp / 1000);
        for (std::size_t slot = 0; slot < record.slotUnlockList.size(); ++slot) {
            // Locked seats are left out, while a free unlocked seat is sent as an empty entry. The
            // length of the list thus tells Read how many seats are unlocked: ids 7, 0, 9 in three
            // unlocked seats give three entries. Read fills the seats from 0 upwards, so the
            // positions match only if no locked seat lies between unlocked ones.
            if (!record.slotUnlockList[slot]) continue;
            GameProto::Monster_identity_data& identity = *data.add_list();
            const int onlyId = record.stationed_List[slot];
            if (onlyId == 0) continue;
            identity.set_only_id(onlyId);
            // Without a record, the creature is sent with its unique id alone.
            if (const PlunderLineUpData* creature = MonsterMgr::GetMonsterLineUp(onlyId))
                identity.set_monster_id(creature->objectData->id);
        }
    }
    void Read(const GameProto::Map_object_data& message, MapObjectGameData& record) const override {
        const GameProto::Outpost_building_data& data = message.outpost_building();
        record.sleep_TimeStamp = data.finish_time() * 1000;
        // The limit keeps a longer list from running past the fixed arrays. Seats beyond the end
        // of the list keep what the record already held, since nothing is reset here.
        for (int slot = 0; slot < std::min(data.list_size(), Outpost::STATION_SEAT_COUNT); ++slot) {
            record.stationed_List[slot] = static_cast<int>(data.list(slot).only_id());
            record.slotUnlockList[slot] = true;
        }
    }

    int RestSeconds(const MapObject& /*outpost*/) const override { return Outpost::OUTPOST_RESET_TIME(); }
    std::vector<MapObject*> TiredOutside(const MapObject& outpost) const override {
        std::vector<MapObject*> tired;
        for (const int onlyId : Outpost::Of(outpost).stationedList) {
            // GetMonster is asked only after HasMonster has confirmed the id, so a seat whose
            // creature is not there is passed over. Creatures that already sleep are left out too.
            MapObject* creature = MonsterMgr::HasMonster(onlyId) ? MonsterMgr::GetMonster(onlyId) : nullptr;
            if (creature && creature->IsTired() && creature->CurrentStatusName() != StatusName::Sleeping)
                tired.push_back(creature);
        }
        return tired;
    }
    // With diamonds, sends the paid skip, which names just the building and the price. Without,
    // sends the ids of the rested creatures, and the answer may start the timer again.
    void ReportWakeUps(MapObject& outpost, const std::vector<WakeUp>& wakeUps, int diamonds) const override {
        if (wakeUps.empty()) return;  // the server sets the timer, so it may end when no creature is tired
        const GameProto::Coord cell = DataConvert::GetCoord(outpost.StaticPos());
        if (diamonds >= 1) {
            GameProto::Anniversary_skip_rest_time_event skip;
            *skip.mutable_coord() = cell;
            skip.set_diamond(static_cast<unsigned>(diamonds));
            // Shared, because the answer handler outlives this function and has to release this
            // same reservation, whatever the answer is.
            const auto price = std::make_shared<Reserved>(DMDataID::Gem, diamonds, true);
            Ask(CmdProto::AnniversaryCmdSkipRestTime, skip,
                [price](const auto&) { RequestSkipAnniversaryMonsterAPFinish(*price); });
            return;
        }
        GameProto::Anniversary_monster_restore_ap_event rested;
        *rested.mutable_building_coord() = cell;
        for (const WakeUp& each : wakeUps)
            rested.add_only_id_list(static_cast<unsigned>(each.creature->MonsterOnlyId()));
        // The message is captured by value, so it does not depend on locals of this call. The
        // building is checked again when the answer arrives, as it may be gone by then.
        HeldReports::Join([rested, building = PooledRef(&outpost)] {
            Ask<GameProto::Anniversary_monster_restore_ap_response>(
                CmdProto::AnniversaryCmdMonsterRestoreAp, rested, [building](const auto& answer) {
                    if (building) RequestRestoreAnniversaryMonsterAPFinish(*building, answer);
                });
        });
    }

    void RestGoesOn(const MapObject& outpost) const override {
        // Unlocking the guide makes this test fail the next time, so the camera jumps to the
        // outpost just once.
        if (!GuideProgress::IsTutorialLockAndNotComplete(kSkipGuide)) return;
        GuideProgress::UnLockTutorial(kSkipGuide);
        if (auto* camera = CameraGestureMgr::Instance()) camera->MoveCameraInstant(outpost.Object().Position());
    }
    void RestsOver() const override {
        // The guide shows how to end a rest early. Once the rest is over there is nothing left to
        // skip, so an unlocked guide is completed instead of waiting on.
        if (GuideProgress::IsTutorialUnlockAndNotComplete(kSkipGuide)) GuideProgress::CompleteSection(kSkipGuide, true);
    }
};
const OutpostKind outposts;
}  // namespace
