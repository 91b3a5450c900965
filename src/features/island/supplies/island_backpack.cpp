/*
 * Keeps the count of each material in one shared list, `backPackList`, which the other methods
 * search by id. `InitBackPack` must run first: it creates the entries, and later changes to an id
 * without an entry are dropped. Orders are checked with `CheckBackPackData` and paid with
 * `DelBackPackData`, while `CollectAllMaterials` adds what lies on the map.
 */
#include "features/island/supplies/island_backpack.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "features/island/island_events.h"
#include "features/island/island_tools.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/screen/ms_ui_ctrl.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"

constinit std::vector<Article> IslandBackpack::backPackList;

void IslandBackpack::InitBackPack(const GameProto::Warehouse_data& data) {
    constexpr std::uint32_t kMostBelieved = 10'000'000;
    backPackList.clear();
    for (const auto& row : TableDataMgr::GetAllMapObjectDatas()) {
        if (row->greenHillType != MapObjectData::kMaterial) continue;
        // The server's map may lack a material. It still gets an entry with count 0, because
        // `ChangeBackPackMaterials` only changes entries that exist.
        const auto held = data.warehouse().find(row->id);
        const std::uint32_t count = held == data.warehouse().end() ? 0 : held->second;
        // The limit is applied while the number is still unsigned, so the cast to `int` cannot
        // overflow.
        backPackList.push_back({row->id, static_cast<int>(std::min(count, kMostBelieved))});
    }
}

int IslandBackpack::GetBackPackMaterialsCount(int id) {
    const auto entry = std::ranges::find(backPackList, id, &Article::id);
    return entry == backPackList.end() ? 0 : entry->count;
}

void IslandBackpack::ChangeBackPackMaterials(int id, int count) {
    const auto entry = std::ranges::find(backPackList, id, &Article::id);
    if (entry != backPackList.end()) entry->count += count;
}

IslandBackpack::Coverage IslandBackpack::CheckBackPackData(const std::vector<Article>& needed) {
    Coverage coverage;
    for (const auto& [id, need] : needed) {
        const int have = GetBackPackMaterialsCount(id);
        // With 3 held and 5 needed, `missing` gets 2 and `available` gets 3. With none held, the
        // material appears only in `missing`.
        if (have < need) coverage.missing.push_back({id, need - have});
        if (have > 0 || have >= need) coverage.available.push_back({id, std::min(have, need)});
    }
    coverage.enough = coverage.missing.empty();
    return coverage;
}

void IslandBackpack::DelBackPackData(const std::vector<Article>& needed) {
    for (const auto& [id, need] : needed) ChangeBackPackMaterials(id, -std::min(need, GetBackPackMaterialsCount(id)));
}

void IslandBackpack::CollectAllMaterials() {
    std::vector<MapObject*> collected;
    for (Article& entry : backPackList) {
        const MapMgr::Objects* lying = MapMgr::GetMapObjectEntityListByID(entry.id);
        if (!lying) continue;
        for (MapObject* material : *lying) {
            if (!material->IsUnLocked()) continue;
            ++entry.count;
            // Removal waits until the loops are over, so that the lists being walked don't change.
            // The objects are also still needed for the server message and the animation.
            collected.push_back(material);
        }
    }
    MSModel::MS_SendCollectCrop_Server(collected);
    for (MapObject* material : collected) {
        if (MSUICtrl* screen = island::Screen()) screen->PlayFlyInAnimationFromMap_Material(*material, 1);
        MapMgr::RemoveMapObjectEntity(*material);
    }
    MSNpcModel::RefreshNpcIcon();
    IslandEvents::materialsCollected();
    if (island::IsFirstTime(PlayerProfile::LoadMS_CollectCropOurPut, PlayerProfile::SaveMS_CollectCropOurPut))
        TDGAModel::UserDefineEvent(SelfEvent::MS_CollectCropOurPut, "首次收集作物产物");
}

int IslandBackpack::CheckData() {
    constexpr int kSurplus = 20;
    int sum = 0;
    for (const Article& entry : backPackList) sum += entry.count;
    const auto kinds = static_cast<int>(MSHandBookModel::GetCanOutPutCropFruit().size());
    // The sum is divided by the number of kinds in the handbook, not by the length of the list.
    // Counts of 30, 10 and 5 with three kinds give an average of 15, so the first material is
    // returned. If there is one kind and all 50 pieces are of it, 50 is not above the average and
    // the result is 0.
    const int average = kinds > 0 ? sum / kinds : 0;
    for (const auto& [id, count] : backPackList) {
        if (count >= kSurplus && count > average) return id;
    }
    return 0;
}
