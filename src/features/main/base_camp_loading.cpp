// Loads `BaseCampModel` from the server's data. Faults of creatures are repaired and reported to the server.

#include <algorithm>
#include <map>

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/basics/saturated.h"
#include "core/resources/res_mgr.h"
#include "engine/assets/asset.h"
#include "engine/base/debug.h"
#include "engine/base/json.h"
#include "features/handbook/handbook_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/reports/data_convert.h"
#include "map/saves/base_camp_model.h"
#include "map/saves/game_scene_model_util.h"
#include "map/saves/map_data_cache.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/game_scene_data.h"
#include "storage/map_mode.h"
#include "ui/animations/anim_mgr.h"

using GameProto::Monster_data;

namespace {

// `received` points into the server's message and does not own it, so that message must outlive
// the merge.
struct Creature {
    const Monster_data* received = nullptr;
    std::shared_ptr<MapObjectGameData> record;
};

// Each repair is logged under the same title, so all of them can be found together.
void LogRepair(std::string_view format, const auto&... values) {
    Debug::Log("", "生物数据纠错", Format(format, values...));
}

void Identify(GameProto::Monster_identity_data& identity, int onlyId, int id) {
    identity.set_only_id(static_cast<std::uint32_t>(onlyId));
    identity.set_monster_id(static_cast<std::uint32_t>(id));
}

/// Collects the creatures that the server sends at login. If several have the same `onlyId`, all but one get a new
/// `onlyId`.
class CreatureMerge {
public:
    // Converts one received creature and decides whether it keeps its `onlyId`. The first one to
    // arrive normally does; later ones wait in `duplicates`.
    void Take(const Monster_data& received, int id) {
        Creature creature{&received, DataConvert::ToMapObjectGameData(received, id)};
        const MapObjectGameData& record = *creature.record;
        // A creature that is away cannot also sleep in a house, so it is taken out if it still has
        // action points. `LeaveHouse` searches `entityList`, so the houses must already be loaded.
        if (IsAway(record) && record.actionPoints != 0) LeaveHouse(record, "周年庆生物");

        const auto [place, isNew] = keepers.try_emplace(record.only_id, creature);
        if (isNew) {
            entityList.push_back(creature.record);
            MonsterMgr::ReserveOnlyId(record.only_id);
            return;
        }
        // A creature that is away takes the `onlyId` from one that is not. If a creature at home
        // with `onlyId` 7 came first and one that is away follows, the second becomes the keeper,
        // and the swap leaves the first in `creature`, to be added to the duplicates. If both are
        // away, the first keeps the number.
        if (IsAway(record) && !IsAway(*place->second.record)) {
            std::erase(entityList, place->second.record);
            entityList.push_back(creature.record);
            std::swap(place->second, creature);
        }
        duplicates.push_back(creature);
    }

    // Gives each duplicate a new `onlyId` and reports the change as a removal and an addition.
    // Call this after the last `Take`, so that every received `onlyId` has been reserved before
    // new ones are drawn.
    void RenumberDuplicates() {
        GameProto::Update_monster_event removed, added;
        bool hasLineUpChanged = false;
        for (const auto& [received, record] : duplicates) {
            const int newOnlyId = MapMgr::monsterOnlyStartId++;
            Identify(*removed.add_remove()->mutable_identity(), record->only_id, record->id);
            // Copies the whole received message and then overwrites its identity, so that the
            // creature's other data goes back to the server unchanged.
            Identify(*(*added.add_add_monster() = *received).mutable_identity(), newOnlyId, record->id);
            LogRepair("生物 {0} OnlyId重复纠正：{1} -> {2}", record->id, record->only_id, newOnlyId);
            using Raid = PlunderUIModel;
            // `|=` evaluates its right side each time, so the defenders are checked even if the
            // attackers have already changed; `||` would skip them.
            hasLineUpChanged |= LeaveLineUp(*record, Raid::battleServerData, Raid::battleIdServerData, "进攻");
            hasLineUpChanged |= LeaveLineUp(*record, Raid::defendServerData, Raid::defendIdServerData, "防守");
            LeaveHouse(*record, "生物");
            // Change the number only now: the searches in the line-ups and houses above compare it
            // with the old one.
            record->only_id = newOnlyId;
            entityList.push_back(record);
        }
        // Sent once after the loop, so that a single message holds the final state of both
        // line-ups.
        if (hasLineUpChanged) ReportLineUps();
        if (duplicates.empty()) return;
        // The removal is queued before the addition, so the old entry goes first.
        NetMgr::CacheSend(CmdProto::UpdateMonster, removed, MapMode::Normol);
        NetMgr::CacheSend(CmdProto::UpdateMonster, added, MapMode::Normol);
    }

private:
    static bool IsAway(const MapObjectGameData& creature) { return creature.placement == 1; }

    // Removes the creature from the first house that lists it, tells the server, and stops. If no
    // house lists it, nothing happens.
    void LeaveHouse(const MapObjectGameData& creature, std::string_view kind) {
        for (const auto& house : entityList) {
            const auto sleeper = std::ranges::find_if(house->sleeper_List, [&](const MonsterIDData& each) {
                // Compares the kind as well, because at this point several creatures may share an
                // `onlyId`.
                return each.only_id == creature.only_id && each.id == creature.id;
            });
            if (sleeper == house->sleeper_List.end()) continue;
            house->sleeper_List.erase(sleeper);
            GameProto::Monster_exit_home_event event;
            *event.mutable_coord() = DataConvert::GetCoord(Point(house->x, house->y));
            GameProto::Change_monster_ap& change = *event.add_monster_list();
            Identify(*change.mutable_identity(), creature.only_id, creature.id);
            change.set_ap(creature.actionPoints);
            change.set_flag(true);
            NetMgr::CacheSend(CmdProto::MonsterExitHome, event, MapMode::Normol);
            return LogRepair("{0} {1} OnlyId {2} 存在于坐标 {3},{4} 的生物之家 {5} 中，将其移除", kind, creature.id,
                             creature.only_id, house->x, house->y, house->id);
        }
    }

    // `onlyIds` and `ids` are parallel: the same index means the same slot, so `ids` must be at
    // least as long.
    static bool LeaveLineUp(const MapObjectGameData& creature, std::vector<int>& onlyIds, const std::vector<int>& ids,
                            std::string_view kind) {
        bool hasLeft = false;
        for (std::size_t slot = 0; slot < onlyIds.size(); ++slot) {
            if (onlyIds[slot] != creature.only_id || ids[slot] != creature.id) continue;
            // Sets the slot to 0 instead of erasing it, so that the others keep their positions
            // and stay aligned with `ids`. `FillSlot` treats 0 as empty.
            onlyIds[slot] = 0;
            hasLeft = true;
            LogRepair("生物 {0} OnlyId {1} 存在于掠夺{2}阵容中，将其移除", creature.id, creature.only_id, kind);
        }
        return hasLeft;
    }

    /// Fills a slot of a line-up with a creature and returns its power. If the creature is unknown, the slot stays
    /// empty.
    int FillSlot(Monster_data& slot, int onlyId) const {
        // Created before the early return, so that an empty slot also carries an identity message.
        GameProto::Monster_identity_data& identity = *slot.mutable_identity();
        const auto found = keepers.find(onlyId);
        if (onlyId == 0 || found == keepers.end()) return 0;
        const MapObjectGameData& creature = *found->second.record;
        Identify(identity, onlyId, creature.id);
        slot.set_name(creature.name);
        const auto attributes = TableDataMgr::GetSingleMonsterAttributesData(creature.id);
        return attributes ? attributes->fightingValue : 0;
    }

    // Sends both line-ups with all their slots, the empty ones included. Only the defenders count
    // towards the power that is reported.
    void ReportLineUps() const {
        GameProto::Plunder_army_data army;
        for (const int onlyId : PlunderUIModel::battleServerData) FillSlot(*army.add_attack_army(), onlyId);
        int power = 0;
        for (const int onlyId : PlunderUIModel::defendServerData) power += FillSlot(*army.add_defense_army(), onlyId);
        // The bonus is a share of the power: with a power of 1000 and a bonus of 0.25, 250 is
        // added and 1250 is sent.
        power += Saturated(HandbookModel::HandbookBonus() * static_cast<float>(power));
        army.set_defend_power(static_cast<std::uint32_t>(power));
        army.set_handbook_bonus(HandbookModel::SeverBonus());
        NetMgr::CacheSend(CmdProto::UpdateArmyInfo, army, MapMode::Normol);
    }

    // Bound when the merge is created, so the scene's `entityAndMonsterData` must not be replaced
    // while the merge is running.
    std::vector<std::shared_ptr<MapObjectGameData>>& entityList =
        BaseCampModel::SceneData().entityAndMonsterData->entityList;
    std::map<int, Creature> keepers;  ///< for each `onlyId`, the creature that keeps it
    // Their records are not in `entityList` until `RenumberDuplicates` adds them.
    std::vector<Creature> duplicates;
};

MapDataCache ReadLayout() {
    const auto file = ResMgr::Load<TextFile>("Map_BaseCamp");
    auto layout = FromJson<MapDataCache>(file ? file->text : "");
    layout.Init();
    return layout;
}

/// Adds the server's floating objects to `SceneData()`. Sorts them by key, because a protobuf map has a different order
/// in each run.
void MergeSkyData(const google::protobuf::Map<std::uint32_t, GameProto::Sky_data>& skyDatas) {
    for (const auto& [key, object] : std::map<std::uint32_t, GameProto::Sky_data>(skyDatas.begin(), skyDatas.end())) {
        BaseCampModel::SceneData().entityAndMonsterData->entityList.push_back(DataConvert::ToMapObjectGameData(object));
    }
}
}  // namespace

// The server groups creatures by kind, and the kind's id is stored only on the group, so it is
// passed along with each creature.
void BaseCampModel::MergeMonsterData(
    const google::protobuf::RepeatedPtrField<GameProto::Monster_id_data>& monsterDataList) {
    CreatureMerge merge;
    for (const GameProto::Monster_id_data& kind : monsterDataList) {
        for (const Monster_data& creature : kind.list()) merge.Take(creature, static_cast<int>(kind.monster_id()));
    }
    merge.RenumberDuplicates();
}

void BaseCampModel::LoadDataFromServer(const GameProto::Game_data& data) {
    // Without camp data, the function returns before it touches the scene, and the player is told
    // to contact support.
    if (!data.has_camp_data()) {
        Debug::LogError("从服务器收到的大本营地图数据为空");
        return AnimMgr::PlayThirdLevelTip("大本营地图数据为空 请联系客服进行纠正");
    }
    // Read from the assets on the first load that gets this far, and reused for later ones.
    static const MapDataCache initialMapData = ReadLayout();
    const GameProto::Camp_data& camp = data.camp_data();
    // If the server sends no map size, the size of the built-in layout applies.
    const int width = camp.has_map_size() ? static_cast<int>(camp.map_size().width()) : initialMapData.width;
    const int height = camp.has_map_size() ? static_cast<int>(camp.map_size().height()) : initialMapData.height;
    GameSceneData& scene = SceneData();
    scene.chapterIndex = 0;
    GameSceneModelUtil::LoadDataFromServer(scene, width, height, initialMapData,
                                           {camp.grid().data(), static_cast<std::size_t>(camp.grid_size())});
    GameSceneModelUtil::MergeLocalData(scene, LocalDataTableName);
    // The creatures come after the grid and the local data, because the merge looks for their
    // houses among the objects already loaded.
    MergeMonsterData(data.monster_list());
    MergeSkyData(camp.sky());
}
