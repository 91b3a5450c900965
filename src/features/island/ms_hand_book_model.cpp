/*
 * Records which objects the player has discovered on the island, grouped by category and chain,
 * and which discovery rewards are claimed. `InitDataForServer` builds all chains as locked from
 * the table and then opens the entries the server knows; it must run before the queries give
 * useful answers. Later discoveries arrive through `MeetObject` and open entries in place. The
 * plant and islander queries read the same chains, and the last part uses them to turn spare
 * islander stages on the map into stones.
 */
#include "features/island/ms_hand_book_model.h"

#include <span>

#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "core/player/player_state.h"
#include "engine/base/random.h"
#include "features/island/board/island_stock.h"
#include "features/island/island_tools.h"
#include "map/board/gained_objects.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"

namespace {
constexpr int kFirstSeed = 95301, kFirstFruit = 96101;

bool IsStage(const MSHandBookSubData& entry, const MSHandBookData& chain) {
    // In a chain with id 953, 95301 is a stage, while 96101 belongs to type 961 and is not.
    return entry.id / 100 == chain.data->id;
}

MSHandBookData LockedChain(const RowPtr<GreenHillChainTypeData>& row) {
    MSHandBookData chain{row, {}};
    for (const int id : row->illustrationList) {
        // The position is counted from 1 and taken before the entry is added, so the last one
        // equals the size of the table's list.
        const std::size_t number = chain.subList.size() + 1;
        const bool isLast = number == row->illustrationList.size();
        chain.subList.push_back({.id = id,
                                 .hideArrow = isLast || number % MSHandBookData::kPerLine == 0,
                                 .end = isLast,
                                 .isCrop = isLast && MSHandBookEnum{row->illustrationID} == MSHandBookEnum::Plant});
    }
    return chain;
}

int FirstChainWithReward(const std::vector<MSHandBookData>& chains) {
    const auto found = std::ranges::find_if(chains, [](const MSHandBookData& chain) {
        return std::ranges::any_of(chain.subList, &MSHandBookSubData::IsClaimable);
    });
    // -1 means that no chain has an open reward.
    return found == chains.end() ? -1 : static_cast<int>(found - chains.begin());
}

/// Returns the fruit or the seed of each plant that the player has discovered. Never returns an empty list.
std::vector<int> OfKnownPlants(bool wantsFruit) {
    std::vector<int> ids;
    for (const MSHandBookData& chain : MSHandBookModel::ChainsOf(MSHandBookEnum::Plant)) {
        // One discovered entry is enough for a plant to count. `front` and `back` are valid
        // because `InitDataForServer` skips rows with an empty list.
        if (!chain.AllLock()) ids.push_back(wantsFruit ? chain.subList.back().id : chain.subList.front().id);
    }
    // The fallback lets `Draw` pick from the result even before the first discovery.
    if (ids.empty()) ids.push_back(wantsFruit ? kFirstFruit : kFirstSeed);
    return ids;
}

std::vector<int> Draw(const std::vector<int>& ids, int count) {
    std::vector<int> drawn;
    // Picks are independent, so an id can come up repeatedly. `ids` must not be empty, and the
    // index relies on `RandomInt` leaving out its upper bound.
    for (int i = 0; i < count; ++i) drawn.push_back(ids[RandomInt(0, static_cast<int>(ids.size()))]);
    return drawn;
}
}  // namespace

bool MSHandBookData::AllLock() const {
    return std::ranges::all_of(subList, &MSHandBookSubData::lockState);
}

int MSHandBookSubData::Reward() const {
    const auto row = TableDataMgr::GetSingleGreenHillData(id);
    return row ? row->handbookReward : 0;
}

OrderedMap<MSHandBookEnum, std::vector<MSHandBookData>>& MSHandBookModel::dataDic() {
    static auto& chains = PlayerState<OrderedMap<MSHandBookEnum, std::vector<MSHandBookData>>>();
    return chains;
}

const std::vector<MSHandBookData>& MSHandBookModel::ChainsOf(MSHandBookEnum category) {
    // A shared empty list lets callers loop over a category without chains, and gives the returned
    // reference something lasting to refer to.
    static constinit const std::vector<MSHandBookData> none;
    return dataDic().contains(category) ? dataDic().at(category) : none;
}

void MSHandBookModel::InitDataForServer(const GameProto::Davidiv_sign_data& signs) {
    dataDic().clear();
    changeNpcList.clear();
    for (const auto& row : TableDataMgr::GetAllGreenHillChainTypeDatas()) {
        if (!row->illustrationList.empty()) dataDic()[MSHandBookEnum{row->illustrationID}].push_back(LockedChain(row));
    }
    // Being listed is what opens an entry; the value only tells whether its reward was claimed.
    // Entries that aren't listed stay locked.
    for (const auto& [id, isClaimed] : signs.data()) {
        MSHandBookSubData* entry = Find(static_cast<int>(id));
        if (!entry) continue;
        entry->lockState = false;
        entry->acceptReward = isClaimed;
    }
}

/// Adds a new object to the handbook. Buildings that start locked are added later, when they have been built.
static void MeetObject(const MapObject& object) {
    if (!IsIn(GameState::MountainsSeas)) return;
    const MapObjectData& row = *object.BasicData();
    const int kind = row.greenHillType;
    const bool isLocked = row.initLock && (kind == MapObjectData::kMiracle || kind == MapObjectData::kBuilding);
    if (!isLocked) MSHandBookModel::UnlockOneHandBook(row);
}

void MSHandBookModel::Initialize() {
    HearOfGainedObjects(&MeetObject);
}

void MSHandBookModel::UnlockOneHandBook(const MapObjectData& data) {
    if (!island::IsPlayed()) return;
    for (auto& [category, chains] : dataDic()) {
        // The search goes on after a match, so an object listed in several chains is opened in
        // each, with its own pair of events. The events are also raised if the entry was open
        // before.
        for (MSHandBookData& chain : chains) {
            const auto entry = std::ranges::find(chain.subList, data.id, &MSHandBookSubData::id);
            if (entry == chain.subList.end()) continue;
            entry->lockState = false;
            Event_MSHandBookChange(chain);
            Event_MSHandBookRedDotChange();
        }
    }
}

// --- entries

MSHandBookSubData* MSHandBookModel::Find(int id) {
    // Returns the first match in the order of the categories. The pointer refers into the stored
    // lists and is valid until `InitDataForServer` rebuilds them.
    for (auto& [category, chains] : dataDic()) {
        for (MSHandBookData& chain : chains) {
            const auto entry = std::ranges::find(chain.subList, id, &MSHandBookSubData::id);
            if (entry != chain.subList.end()) return &*entry;
        }
    }
    return nullptr;
}

bool MSHandBookModel::GetHandBookUnLockState(int id) {
    const MSHandBookSubData* entry = Find(id);
    // The result is true for a locked entry, and also for an id that the handbook doesn't list.
    return !entry || entry->lockState;
}

std::pair<MSHandBookEnum, int> MSHandBookModel::GetTagertPostion(int id) {
    for (const auto& [category, chains] : dataDic()) {
        for (int place = 0; place < std::ssize(chains); ++place) {
            if (std::ranges::count(chains[place].subList, id, &MSHandBookSubData::id) > 0) return {category, place};
        }
    }
    // An unknown id gives the first place of `Box`, which can't be told from a real hit there.
    // `GetEndListID` therefore checks the id beforehand.
    return {MSHandBookEnum::Box, 0};
}

std::pair<std::vector<int>, std::vector<int>> MSHandBookModel::GetEndListID(int id) {
    if (!ExitHandBook(id)) return {};
    const auto [category, first] = GetTagertPostion(id);
    std::vector<int> ends, numbers;
    // Covers the chain that contains `id` and those after it in the same category.
    for (const MSHandBookData& chain : std::span(ChainsOf(category)).subspan(first)) {
        const auto& entries = chain.subList;
        if (entries.size() < 2) continue;
        ends.push_back(entries.back().id);
        // For a chain ending in 95304 and 96101, `ends` gets 96101 and `numbers` gets 953. This
        // needs a second last entry, hence the size check.
        numbers.push_back(entries[entries.size() - 2].id / 100);
    }
    return {ends, numbers};
}

// --- rewards

void MSHandBookModel::ReceiveHandBookReward(MSHandBookSubData& entry) {
    // Pays on every call, so the caller has to pass a claimable entry. It must be the stored entry
    // and not a copy, or the claimed mark would be lost.
    const int stones = entry.Reward();
    ComUtil::ChangeDirectModificationData(DMDataID::Lingshi, stones);
    entry.acceptReward = true;
    AchieveSignReward_Server(entry.id, stones);
    Event_MSHandBookRedDotChange();
}

void MSHandBookModel::AchieveSignReward_Server(int id, int addCount) {
    GameProto::Davidiv_get_sign_reward_event event;
    event.set_id(id);
    event.set_stone(addCount);
    island::Report(CmdProto::GetSignReward, event, "");
}

std::pair<int, OrderedMap<MSHandBookEnum, int>> MSHandBookModel::GetAllRedDotCount() {
    int total = 0;
    OrderedMap<MSHandBookEnum, int> firstChains;
    for (const auto& [category, chains] : dataDic()) {
        // Holds the place of the first chain with an open reward, or -1 for a category without
        // one.
        firstChains[category] = FirstChainWithReward(chains);
        for (const MSHandBookData& chain : chains)
            total += static_cast<int>(std::ranges::count_if(chain.subList, &MSHandBookSubData::IsClaimable));
    }
    return {total, std::move(firstChains)};
}

int MSHandBookModel::GetTagertPostion(MSHandBookEnum category) {
    // Turns the -1 for "no reward" into 0, so that the result is always usable as a first place to
    // show.
    return std::max(FirstChainWithReward(ChainsOf(category)), 0);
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
    return row && row->greenHillType == MapObjectData::kIslander;
}

bool MSHandBookModel::IsSecondaryPlayer(int id) {
    for (const MSHandBookData& chain : ChainsOf(MSHandBookEnum::Player)) {
        if (chain.data->id != id / 100) continue;
        int topStage = 0;
        for (const MSHandBookSubData& entry : chain.subList) {
            // Stages stand at the front of the chain, so the first other entry ends the search.
            // With 70101, 70102 and 70201 in chain 701, only 70102 counts as the top stage.
            if (!IsStage(entry, chain)) break;
            topStage = entry.id;
        }
        return topStage == id;
    }
    return false;
}

std::pair<bool, const MSHandBookSubData*> MSHandBookModel::GetNpcLockState(const MSHandBookData& chain) {
    for (const MSHandBookSubData& entry : chain.subList) {
        // The first entry that isn't a stage stands for the finished islander, and its lock state
        // decides for the whole chain.
        if (!IsStage(entry, chain)) return {!entry.lockState, &entry};
    }
    // A chain made up of stages alone has no such entry, so callers must expect null.
    return {false, nullptr};
}

std::vector<int> MSHandBookModel::GetNpcList() {
    std::vector<int> types;
    for (const MSHandBookData& chain : ChainsOf(MSHandBookEnum::Player)) {
        if (GetNpcLockState(chain).first) types.push_back(chain.subList.back().id / 100);
    }
    return types;
}

bool MSHandBookModel::AllPlayerHas() {
    // Also true when there are no islander chains, for example before the data is loaded.
    return std::ranges::all_of(ChainsOf(MSHandBookEnum::Player),
                               [](const MSHandBookData& chain) { return GetNpcLockState(chain).first; });
}

void MSHandBookModel::GetWillChangeLingShiPlayerList() {
    for (const MSHandBookData& chain : ChainsOf(MSHandBookEnum::Player)) {
        if (!GetNpcLockState(chain).first) continue;
        for (const MSHandBookSubData& entry : chain.subList) {
            // Adds to the existing list without clearing it and leaves out ids already there.
            // Stages become spare only once their islander is unlocked.
            if (IsStage(entry, chain) && std::ranges::count(changeNpcList, entry.id) == 0)
                changeNpcList.push_back(entry.id);
        }
    }
}

std::vector<MapObject*> MSHandBookModel::ChangeAllPlayerToLingShi() {
    changeNpcList.clear();
    GetWillChangeLingShiPlayerList();
    std::vector<MapObject*> spare;
    // All objects are collected before any is replaced, because removing them while walking the
    // map's own lists would change those lists.
    for (const int id : changeNpcList) {
        if (const MapMgr::Objects* stages = MapMgr::GetMapObjectEntityListByID(id))
            std::ranges::copy_if(*stages, std::back_inserter(spare), &MapObject::IsUnLocked);
    }
    for (MapObject* stage : spare) {
        // The cell and the stone's id are read while the stage is still on the map; the stone then
        // takes over the freed cell.
        const Point anchor = stage->StaticPos();
        const int stone = IslandStock::StoneFor(stage->Id());
        MapMgr::RemoveMapObjectEntity(*stage);
        MapMgr::AddMapObjectOnGrid(anchor, stone);
    }
    // These objects have already left the map, so they no longer stand on its cells.
    return spare;
}
