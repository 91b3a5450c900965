#include "features/island/ms_hand_book_model.h"

#include "config/island_rows.h"
#include "config/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/random.h"
#include "features/island/island_tools.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"

constinit std::vector<int> MSHandBookModel::changeNpcList;

namespace {
constexpr int kFirstSeed = 95301, kFirstFruit = 96101, kSpiritStones = 10900;

bool IsStage(const MSHandBookSubData& entry, const MSHandBookData& chain) {
    return entry.id / 100 == chain.data->id;
}

bool HasIslander(const MSHandBookData& chain) {
    return std::ranges::any_of(chain.subList,
                               [&](const auto& entry) { return !IsStage(entry, chain) && !entry.lockState; });
}

/// One entry of each plant that the player has met.
std::vector<int> OfKnownPlants(bool wantsFruit) {
    std::vector<int> ids;
    for (const MSHandBookData& chain : MSHandBookModel::ChainsOf(MSHandBookEnum::Plant)) {
        if (!chain.AllLock()) ids.push_back(wantsFruit ? chain.subList.back().id : chain.subList.front().id);
    }
    if (ids.empty()) ids.push_back(wantsFruit ? kFirstFruit : kFirstSeed);
    return ids;
}

std::vector<int> Draw(const std::vector<int>& ids, int count) {
    std::vector<int> drawn;
    for (int i = 0; i < count; ++i) drawn.push_back(ids[RandomInt(0, static_cast<int>(ids.size()))]);
    return drawn;
}
}  // namespace

bool MSHandBookData::AllLock() const {
    return std::ranges::all_of(subList, &MSHandBookSubData::lockState);
}

void MSHandBookModel::Initialize() {}  // STUB

OrderedMap<MSHandBookEnum, std::vector<MSHandBookData>>& MSHandBookModel::dataDic() {
    static auto* chains = new OrderedMap<MSHandBookEnum, std::vector<MSHandBookData>>;
    return *chains;
}

const std::vector<MSHandBookData>& MSHandBookModel::ChainsOf(MSHandBookEnum category) {
    static constinit const std::vector<MSHandBookData> none;
    return dataDic().contains(category) ? dataDic().at(category) : none;
}

// STUB: without the rewards of the entries
void MSHandBookModel::InitDataForServer(const GameProto::Davidiv_sign_data& signs) {
    dataDic().clear();
    changeNpcList.clear();
    for (const auto& row : TableDataMgr::GetAllGreenHillChainTypeDatas()) {
        if (row->illustrationList.empty()) continue;
        MSHandBookData& chain = dataDic()[static_cast<MSHandBookEnum>(row->illustrationID)].emplace_back();
        chain.data = row;
        for (const int id : row->illustrationList) chain.subList.push_back({id, !signs.data().contains(id)});
    }
}

void MSHandBookModel::UnlockOneHandBook(const MapObjectData& data) {
    if (!island::IsPlayed()) return;
    for (auto& [category, chains] : dataDic()) {
        for (MSHandBookData& chain : chains) {
            const auto entry = std::ranges::find(chain.subList, data.id, &MSHandBookSubData::id);
            if (entry == chain.subList.end()) continue;
            entry->lockState = false;
            Event_MSHandBookChange(chain);
            Event_MSHandBookRedDotChange();
        }
    }
}

// --- plants

std::vector<int> MSHandBookModel::GetCanOutPutCrop() {
    return OfKnownPlants(false);
}

std::vector<int> MSHandBookModel::GetCanOutPutCropFruit() {
    return OfKnownPlants(true);
}

std::vector<int> MSHandBookModel::RandOneCrop(int count) {
    return Draw(GetCanOutPutCrop(), count);
}

std::vector<int> MSHandBookModel::RandOneCropFruit(int count) {
    return Draw(GetCanOutPutCropFruit(), count);
}

// --- islanders

bool MSHandBookModel::IsExitPlayer(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    return row && static_cast<int>(row->greenHillType) == 9;
}

bool MSHandBookModel::IsSecondaryPlayer(int id) {
    for (const MSHandBookData& chain : ChainsOf(MSHandBookEnum::Player)) {
        if (chain.data->id != id / 100) continue;
        int topStage = 0;
        for (const MSHandBookSubData& entry : chain.subList) {
            if (!IsStage(entry, chain)) break;
            topStage = entry.id;
        }
        return topStage == id;
    }
    return false;
}

std::pair<bool, const MSHandBookSubData*> MSHandBookModel::GetNpcLockState(const MSHandBookData& chain) {
    for (const MSHandBookSubData& entry : chain.subList) {
        if (!IsStage(entry, chain)) return {!entry.lockState, &entry};
    }
    return {false, nullptr};
}

std::vector<int> MSHandBookModel::GetNpcList() {
    std::vector<int> types;
    for (const MSHandBookData& chain : ChainsOf(MSHandBookEnum::Player)) {
        if (HasIslander(chain)) types.push_back(chain.subList.back().id / 100);
    }
    return types;
}

bool MSHandBookModel::AllPlayerHas() {
    return std::ranges::all_of(ChainsOf(MSHandBookEnum::Player),
                               [](const MSHandBookData& chain) { return GetNpcLockState(chain).first; });
}

void MSHandBookModel::GetWillChangeLingShiPlayerList() {
    for (const MSHandBookData& chain : ChainsOf(MSHandBookEnum::Player)) {
        if (!HasIslander(chain)) continue;
        for (const MSHandBookSubData& entry : chain.subList) {
            if (IsStage(entry, chain) && std::ranges::count(changeNpcList, entry.id) == 0)
                changeNpcList.push_back(entry.id);
        }
    }
}

std::vector<MapObject*> MSHandBookModel::ChangeAllPlayerToLingShi() {
    changeNpcList.clear();
    GetWillChangeLingShiPlayerList();
    std::vector<MapObject*> spare;
    for (const int id : changeNpcList) {
        if (const MapMgr::Objects* stages = MapMgr::GetMapObjectEntityListByID(id))
            std::ranges::copy_if(*stages, std::back_inserter(spare), &MapObject::IsUnLocked);
    }
    for (MapObject* stage : spare) {
        const Point anchor = stage->StaticPos();
        const int stone = kSpiritStones + stage->BasicData()->level;
        MapMgr::RemoveMapObjectEntity(*stage);
        MapMgr::AddMapObjectOnGrid(anchor, stone);
    }
    return spare;
}
