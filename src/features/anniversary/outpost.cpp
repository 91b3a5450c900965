// What the board does with outposts. Their window is in outpost_ctrl.cpp.

#include "account/analytics/tdga_model.h"
#include "config/rows/const_values.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "features/anniversary/outpost_model.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/windows/ui_mgr.h"

void Outpost::InitializeOutpost(const MapObjectGameData& data) {
    stationedList = data.stationed_List;
    unlockList = data.slotUnlockList;
    std::ranges::transform(stationedList, lineUpList.begin(), MonsterMgr::GetMonsterLineUp);
    for (PlunderLineUpData* record : lineUpList) {
        if (record) record->SetState(BiologicalState::InOutpost, true);
    }
    if (const auto row = TableDataMgr::GetSingleConstValue(ConstValues::AnniversaryOutpostRestTime))
        OUTPOST_RESET_TIME = row->value;
}

namespace {
class OutpostKind final : public ObjectKindWithState {
public:
    OutpostKind() : ObjectKindWithState(MapObject::OBJECT_ID_OUTPOST) {}

    void Tapped(MapObject& outpost) const override {
        OutpostModel::SetOutpostMapObject(&outpost);
        UIMgr::ShowUI("OutpostUI");
        TDGAModel::UserDefineEvent(SelfEvent::Anniversary_Tap_Outpost, "");
    }
    bool HasSteps() const override { return true; }
    void Step(MapObject& outpost) const override { outpost.SleepBuildingUpdate(); }

    void SetUp(MapObject& outpost) const override { outpost.InitializeOutpost(); }
    void Restore(MapObject& outpost, const MapObjectGameData& saved) const override {
        outpost.InitializeSleepBuilding(saved);
        outpost.InitializeOutpost(saved);
    }
    void Save(const MapObject& outpost, MapObjectGameData& record) const override {
        record.sleep_TimeStamp = outpost.SleepTimeMillisecond();
        record.stationed_List = outpost.stationedList;
        record.slotUnlockList = outpost.unlockList;
    }
    void PutAway(MapObject& outpost) const override {
        outpost.ClearAllSleeper();
        outpost.ClearOutpost();
    }

    void Report(const MapObjectGameData& record, GameProto::Map_object_data& message) const override {
        GameProto::Outpost_building_data& data = *message.mutable_outpost_building();
        data.set_finish_time(record.sleep_TimeStamp / 1000);
        for (std::size_t slot = 0; slot < record.slotUnlockList.size(); ++slot) {
            if (!record.slotUnlockList[slot]) continue;
            GameProto::Monster_identity_data& identity = *data.add_list();
            const int onlyId = record.stationed_List[slot];
            if (onlyId == 0) continue;
            identity.set_only_id(onlyId);
            if (const PlunderLineUpData* creature = MonsterMgr::GetMonsterLineUp(onlyId))
                identity.set_monster_id(creature->objectData->id);
        }
    }
    void Read(const GameProto::Map_object_data& message, MapObjectGameData& record) const override {
        const GameProto::Outpost_building_data& data = message.outpost_building();
        record.sleep_TimeStamp = data.finish_time() * 1000;
        for (int slot = 0; slot < std::min(data.list_size(), MapObject::STATION_SEAT_COUNT); ++slot) {
            record.stationed_List[slot] = static_cast<int>(data.list(slot).only_id());
            record.slotUnlockList[slot] = true;
        }
    }
};
const OutpostKind outposts;
}  // namespace
