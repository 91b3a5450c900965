/*
 * Keeps the handbook's tree, counters and bonus in one `Book` in the player's state. A login
 * rebuilds the tree from the tables and then applies the server's list of entries. During play,
 * gaining an object moves its entry from `Locked` to `UnlockButNoClick`, and a tap moves it on to
 * `Unlocked`. Both steps go through `Raise`, which also lifts the chain and the group, and both
 * adjust the count of new entries. A tap also recomputes the bonus.
 */
#include "features/handbook/handbook_model.h"

#include <algorithm>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/player_state.h"
#include "engine/base/debug.h"
#include "features/handbook/handbook_nodes.h"
#include "map/board/gained_objects.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/database.h"
#include "storage/local_cache.h"
#include "storage/map_mode.h"

constinit Event<void(const Handbook_IdData&)> HandbookModel::Event_UnlockOneHandbook;
constinit Event<void()> HandbookModel::Event_CanClickCountChanged;

namespace {
using enum HandbookStatus;

// The list and the dictionary share the same nodes: the list keeps the table's order, the
// dictionary finds a group by id. `canClickCount` is kept by hand, so code that moves an entry
// into or out of `UnlockButNoClick` must adjust it.
struct Book {
    std::vector<std::shared_ptr<Handbook_GroupData>> groupDataList;
    std::map<int, std::shared_ptr<Handbook_GroupData>> groupDataDic;
    std::vector<ChainScoreData> chainScoreDataList;
    int canClickCount = 0, totalScore = 0;
    float handbookBonus = 0;
    std::uint32_t severBonus = 0;
};
Book& TheBook() {
    // The reference is looked up once and kept. A reset must therefore assign new contents to this
    // object, as `InitializeTableData` does, and not replace it.
    static auto& book = PlayerState<Book>();
    return book;
}

template <class Node>
std::shared_ptr<Node> At(const std::map<int, std::shared_ptr<Node>>& nodes, int id) {
    const auto found = nodes.find(id);
    return found == nodes.end() ? nullptr : found->second;
}

// Follows the row's category, then its chain, then its id. A miss at one step makes the later ones
// null, and the result is then wholly empty, never partly filled.
HandbookPlace PlaceOf(const MapObjectData& row) {
    const auto group = At(TheBook().groupDataDic, row.illustration);
    const auto type = group ? At(group->ObjectTypeDataDic(), row.objectType) : nullptr;
    const auto entry = type ? At(type->GoodsDataDic(), row.id) : nullptr;
    return entry ? HandbookPlace{group, type, entry} : HandbookPlace{};
}

template <class Visit>
void ForEachEntry(Visit visit) {
    for (const auto& group : TheBook().groupDataList) {
        for (const auto& type : group->ObjectTypeDataList()) {
            for (const auto& entry : type->GoodsDataList()) visit(*entry);
        }
    }
}

/// Sets the status of an entry. Its chain and its group get the same status if theirs is lower.
void Raise(const HandbookPlace& place, HandbookStatus status) {
    // The comparisons matter because a group logs an error for an equal status and a chain would
    // accept a lower one. A chain or group that is already `Unlocked` keeps that status when a new
    // entry appears in it, so look for new entries with `CountOf`, not with the status of their
    // parents.
    place.entry->SetStatus(status);
    if (place.type->Status() < status) place.type->SetStatus(status);
    if (place.group->Status() < status) place.group->SetStatus(status);
}

// Adds to the totals without remembering the entry, so calling it twice for one entry counts its
// bonus twice. A viewed creature with a `chainBonus` of 250 adds 250 to `severBonus` and 0.0025 to
// `handbookBonus`.
void AddBonusOf(const Handbook_IdData& entry) {
    constexpr float kUnit = 100'000;
    if (entry.Status() != Unlocked || !entry.IsCreature()) return;
    const auto creature = TableDataMgr::GetSingleMonsterAttributesData(entry.tableData->id);
    if (!creature) return;
    TheBook().severBonus += static_cast<std::uint32_t>(creature->chainBonus);
    TheBook().handbookBonus += static_cast<float>(creature->chainBonus) / kUnit;
}

void ChangeCanClickCount(int change) {
    // The count changes before the event, so listeners that read `CanClickCount` get the new
    // value.
    TheBook().canClickCount += change;
    HandbookModel::Event_CanClickCountChanged();
}

// Sends the current `severBonus` along with the object's id, so the bonus must be up to date
// before this call.
void Report(GameProto::Act_sign_type type, int objectId) {
    GameProto::Update_sign_event event;
    event.set_type(type);
    event.set_id(static_cast<std::uint32_t>(objectId));
    event.set_handbook_bonus(TheBook().severBonus);
    NetMgr::CacheSend(CmdProto::UpdateSign, event, MapMode::Normol);
    TDGAModel::UserRightEvent(SelfEvent::UnlockHanbookItem, "handbook_item_id", objectId);
}

bool IsCategory(int illustration) {
    const auto category = static_cast<Handbook>(illustration);
    return (category >= Handbook::Resources && category <= Handbook::Other) || category == Handbook::Anniversary;
}

/// Returns the index of the category's first chain for which `fits` returns true, or -1.
template <class Fits>
int IndexOfChain(HandBookTypeEnum category, Fits fits) {
    // The index is a position in the group's list of chains, not a chain id. A missing category
    // gives -1 as well.
    const auto group = At(TheBook().groupDataDic, static_cast<int>(category));
    if (!group) return -1;
    const auto& types = group->ObjectTypeDataList();
    const auto found = std::ranges::find_if(types, [&](const auto& type) { return fits(*type); });
    return found == types.end() ? -1 : static_cast<int>(found - types.begin());
}
}  // namespace

// --- loading and saving

void HandbookModel::InitializeTableData() {
    // Clears the counters and bonuses together with the tree, so a second login does not add to
    // the first. Nodes still held elsewhere no longer belong to the tree.
    Book& book = TheBook() = {};
    auto& scores = book.chainScoreDataList;
    for (const auto& row : TableDataMgr::GetAllMapObjectDatas()) {
        if (IsCategory(row->illustration)) book.totalScore += row->chainScore;
        // The first row of a rarity decides its score. If rarity 3 comes with 10 points and later
        // with 12, the list keeps 10.
        if (std::ranges::count(scores, row->rarity, &ChainScoreData::rarity) == 0) {
            scores.push_back({row->rarity, row->chainScore});
        }
    }
    std::ranges::sort(scores, std::greater(), &ChainScoreData::rarity);
    for (const auto& row : TableDataMgr::GetAllChainGroupDatas()) {
        book.groupDataList.push_back(std::make_shared<Handbook_GroupData>(row));
        book.groupDataDic.emplace(row->id, book.groupDataList.back());
    }
}

void HandbookModel::LoadGameDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Sign_data>& signs,
                                           const GameProto::Login_data& loginData) {
    InitializeTableData();
    Book& book = TheBook();
    for (const GameProto::Sign_data& sign : signs) {
        const HandbookPlace place = Find(static_cast<int>(sign.id()));
        // An id that the server lists twice is no longer `Locked` the second time, so its bonus
        // and its place in the count are added once.
        if (!place || place.entry->Status() != Locked) {
            Debug::LogFormat("The handbook ignores the server's entry {0}", sign.id());
            continue;
        }
        // The status must be set before `AddBonusOf`, which skips entries that are not `Unlocked`.
        Raise(place, sign.is_view() ? Unlocked : UnlockButNoClick);
        AddBonusOf(*place.entry);
        if (!sign.is_view()) ++book.canClickCount;
    }
    Debug::LogFormat("客户端计算的值:{0}", book.severBonus);
    // Replaces just the integer bonus. `handbookBonus` keeps the sum computed here, so the two can
    // differ until the next tap recomputes both.
    if (loginData.has_army_data()) book.severBonus = loginData.army_data().handbook_bonus();
    Debug::LogFormat("服务端计算的值:{0}", book.severBonus);
    Event_CanClickCountChanged();
}

void CacheWriters::SaveHandbookData() {
    LocalCache::RewriteTable("hand_book_data", [](Command& write) {
        // Locked entries are written too. The status is stored as its number, so renumbering the
        // enum would change the meaning of saved rows.
        ForEachEntry([&](const Handbook_IdData& entry) {
            const MapObjectData& row = *entry.tableData;
            write(row.id, row.illustration, row.objectType, static_cast<int>(entry.Status()));
        });
    });
}

// --- the tree

const std::vector<std::shared_ptr<Handbook_GroupData>>& HandbookModel::GroupDataList() {
    return TheBook().groupDataList;
}

const std::map<int, std::shared_ptr<Handbook_GroupData>>& HandbookModel::GroupDataDic() {
    return TheBook().groupDataDic;
}

HandbookPlace HandbookModel::Find(int objectId) {
    const auto row = TableDataMgr::GetSingleMapObjectData(objectId);
    return row ? PlaceOf(*row) : HandbookPlace{};
}

// `Locked` also stands for an unknown or unlisted object. Use `Find` to tell these cases apart.
HandbookStatus HandbookModel::GetHandbookStatus(int objectId) {
    const auto row = TableDataMgr::GetSingleMapObjectData(objectId);
    if (!row) return Locked;
    if (const HandbookPlace place = PlaceOf(*row)) return place.entry->Status();
    constexpr std::string_view kNotListed = "获取物品图鉴状态，但是该物品是非图鉴物品";
    // An object of a known category that no chain lists gets a plain log line; one outside the
    // categories is logged as an error.
    if (IsCategory(row->illustration)) {
        Debug::Log(kNotListed);
    } else {
        Debug::LogError(kNotListed);
    }
    return Locked;
}

// --- changes

/// Unlocks the objects that the player has without having gained them in play: those that have stood on the anniversary
/// map from the start, and those of a bought area that was delivered while the game was closed.
static void UnlockFirstObjects() {
    if (!MapKind::Current().IsGarden()) return;
    for (const auto& [id, objects] : MapMgr::entityMapObjectDic()) {
        // One purified object from each list is enough, because the handbook records kinds and not
        // copies. Running this after another map load changes nothing for entries that are no
        // longer `Locked`.
        const auto own = std::ranges::find_if(objects, [](const MapObject* object) { return object->IsPurified(); });
        if (own != objects.end()) HandbookModel::UnlockOneHandBook(*(*own)->BasicData());
    }
}

void HandbookModel::BindEvent() {
    HearOfGainedObjects([](const MapObject& object) { UnlockOneHandBook(*object.BasicData()); });
    MapMgr::Event_MapInitialzeLoadFinish.Add(&UnlockFirstObjects);
}

void HandbookModel::UnlockOneHandBook(const MapObjectData& data) {
    // Objects gained in other game states do not touch the handbook.
    if (!IsIn(GameState::MainSceneMode, GameState::LevelModel, GameState::AnniversaryScene)) return;
    const HandbookPlace place = PlaceOf(data);
    if (!place && GroupDataDic().contains(data.illustration)) Debug::LogFormat("{0} is not in the handbook", data.id);
    // Just the first gain counts. Further copies of the object cause no report and no change of
    // the count.
    if (!place || place.entry->Status() != Locked) return;
    Debug::Log("", "HandBook", Format("解锁图鉴：{0}但未点击", data.id));
    Raise(place, UnlockButNoClick);
    Report(GameProto::ACT_SIGN_TYPE_CREATE, data.id);
    ChangeCanClickCount(1);
}

void HandbookModel::ClickHandBook_Group(Handbook_GroupData& group) {
    // Changes the group's own status and leaves its entries and the count of new ones as they are.
    if (group.Status() == UnlockButNoClick) group.SetStatus(Unlocked);
}

void HandbookModel::ClickHandBook_ObjectType(Handbook_ObjectTypeData& type) {
    if (type.Status() != UnlockButNoClick) return;
    type.SetStatus(Unlocked);
    if (const auto group = At(GroupDataDic(), type.tableData->ilustrationID)) ClickHandBook_Group(*group);
}

void HandbookModel::ClickHandBook_IdData(Handbook_IdData& entry) {
    const HandbookPlace place = PlaceOf(*entry.tableData);
    // Compares addresses, so an entry kept from the tree of an earlier login is ignored, as is a
    // second tap on the same entry.
    if (place.entry.get() != &entry || entry.Status() != UnlockButNoClick) return;
    // The entry must be `Unlocked` before the bonus is recomputed, or its own share would be
    // missing. Listeners of the count's event still see the old bonus, while those of
    // `Event_UnlockOneHandbook` see both new values.
    Raise(place, Unlocked);
    ChangeCanClickCount(-1);
    GetAllHandbookBonus();
    Event_UnlockOneHandbook(entry);
}

void HandbookModel::ReportView(const Handbook_IdData& entry) {
    Report(GameProto::ACT_SIGN_TYPE_VIEW, entry.tableData->id);
}

// --- new entries, whose status is `UnlockButNoClick`

int HandbookModel::CanClickCount() {
    return TheBook().canClickCount;
}

int HandbookModel::GetTagRedCount(HandBookTypeEnum category) {
    const auto group = At(GroupDataDic(), static_cast<int>(category));
    return group ? group->CountOf(UnlockButNoClick) : 0;
}

std::shared_ptr<Handbook_IdData> HandbookModel::GetFirstUnlockHandbook() {
    // "First" follows the order of the tables: groups, then their chains, then the entries of a
    // chain.
    for (const auto& group : GroupDataList()) {
        for (const auto& type : group->ObjectTypeDataList()) {
            const auto found = std::ranges::find(type->GoodsDataList(), UnlockButNoClick, &Handbook_IdData::Status);
            if (found != type->GoodsDataList().end()) return *found;
        }
    }
    return nullptr;
}

int HandbookModel::GetNewFirstUnlockHandbook() {
    const auto entry = GetFirstUnlockHandbook();
    return entry ? entry->tableData->id : 0;
}

int HandbookModel::GetTagertPostion(HandBookTypeEnum category) {
    // Turns -1 into 0, so a result of 0 does not prove that the first chain has a new entry.
    return std::max(IndexOfChain(category, [](const auto& type) { return type.CountOf(UnlockButNoClick) > 0; }), 0);
}

int HandbookModel::GetTagertPostion(HandBookTypeEnum category, int objectId) {
    const int index = IndexOfChain(category, [&](const auto& type) { return type.GoodsDataDic().contains(objectId); });
    return index >= 0 ? index : GetTagertPostion(category);
}

// --- points and bonus

int HandbookModel::GetChainScoreValue() {
    // Summed afresh at each call, so no stored score has to follow the changes of status.
    int score = 0;
    ForEachEntry([&](const Handbook_IdData& entry) {
        if (entry.Status() == Unlocked) score += entry.tableData->chainScore;
    });
    return score;
}

int HandbookModel::TotalScore() {
    return TheBook().totalScore;
}

const std::vector<ChainScoreData>& HandbookModel::ChainScoreDataList() {
    return TheBook().chainScoreDataList;
}

std::pair<int, int> HandbookModel::GetCompleteness() {
    int viewed = 0, all = 0;
    for (const auto& group : GroupDataList()) {
        viewed += group->UnlockedCount();
        all += group->TotalCount();
    }
    return {viewed, all};
}

float HandbookModel::HandbookBonus() {
    return TheBook().handbookBonus;
}

std::uint32_t HandbookModel::SeverBonus() {
    return TheBook().severBonus;
}

void HandbookModel::GetAllHandbookBonus() {
    // Both sums must start from zero because `AddBonusOf` only adds. Viewed creatures with 200 and
    // 300 give 500 and 0.005. This also replaces the bonus that the server sent at login.
    TheBook().severBonus = 0;
    TheBook().handbookBonus = 0;
    ForEachEntry(&AddBonusOf);
}
