/*
 * Keeps the player's special items and how many of each may still drop today, and reports changes
 * to the server. Gains go through `ChangeCount` first and then through `Report`, which derives the
 * earlier count from the new one, so this order is required. Reports can be held back or lost:
 * `HeldChanges` covers the first case, `kGains` and `kDrops` the second. After a load,
 * `GetExtendDataResponse` combines the server's data with both. The counter `changes` reveals
 * replies that were overtaken by a change.
 */
#include "features/player/backpack_model.h"

#include <algorithm>
#include <map>

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/currency.h"
#include "core/player/player_state.h"
#include "engine/base/debug.h"
#include "map/board/map_mgr.h"
#include "map/objects/producers/tap_producer.h"
#include "net/reports/held_reports.h"
#include "net/requests/request.h"
#include "net/unanswered/unanswered_counts.h"
#include "protocol/messages.h"

constinit Event<void(const GameProto::Extend_data&)> BackpackModel::Event_LoadGameDataOver;
constinit Event<void(int, int)> BackpackModel::Event_OneBackpackItemChanged;

namespace {
template <DMDataID id>
int Held() {
    return BackpackModel::GetCount(static_cast<int>(id));
}
template <DMDataID id>
void Add(int count) {
    BackpackModel::ChangeCount(static_cast<int>(id), count);
}
template <DMDataID id>
constexpr Currency SpecialItem(std::string_view icon, bool isPrice = true) {
    return {.icon = icon, .count = Held<id>, .change = Add<id>, .isPrice = isPrice};
}

using enum DMDataID;
const RegisterCurrency currencies[] = {
    {EvolutionaryMaterial, SpecialItem<EvolutionaryMaterial>("special_item_icon_9")},
    {Chip, SpecialItem<Chip>("special_item_icon_10")},
    {UnionCurrency, SpecialItem<UnionCurrency>("League_Currency")},
    {AnniversaryCurrency, SpecialItem<AnniversaryCurrency>("icon_anniversary_currency", false)},
};

struct Bag {
    std::map<int, int> dataDic;
    std::map<int, int> remainMountDic;  ///< how many of each item may still drop today
};

Bag& TheBag() {
    static auto& bag = PlayerState<Bag>();
    return bag;
}

/// Additions that the server has not confirmed yet. `kGains` contains all of them, `kDrops` only those that count
/// towards the daily limit.
const UnansweredCounts kGains("SpecialItems"), kDrops("LimitedItems");

// Computes the drops from what is left: with a daily limit of 20 and 15 left, 5 have dropped. A
// missing entry means nothing left, because `TakeAllowances` erases used-up items, so the full
// limit is returned.
int DroppedToday(int id) {
    const auto row = TableDataMgr::GetSingleNonObjectData(id);
    const auto remain = TheBag().remainMountDic.find(id);
    const int left = remain == TheBag().remainMountDic.end() ? 0 : remain->second;
    return row ? row->maxDailyFreeOutput - left : 0;
}

using BagChange = GameProto::Update_special_item_event;

/// Changes that the server's data does not contain yet, because `HeldReports` holds back their reports. An entry
/// expires when its report has been sent.
std::vector<std::weak_ptr<const BagChange>>& HeldChanges() {
    static std::vector<std::weak_ptr<const BagChange>> held;
    return held;
}

/// Reports a change that has already been made in the bag.
void Report(DMDataID type, int mount, int origin, bool isLimited) {
    const auto change = std::make_shared<BagChange>();
    change->set_type(GameProto::OBJECT_ACT_TYPE_UPDATE);
    change->set_target(static_cast<std::uint32_t>(origin));
    change->set_limit(isLimited);
    auto& item = *change->add_data_list();
    const int id = static_cast<int>(type);
    item.set_id(static_cast<std::uint32_t>(id));
    item.set_count(static_cast<std::uint32_t>(mount));
    // The bag already contains the change, so it is subtracted again: a count of 13 after adding 3
    // gives 10 before. The same holds for the allowance if the change is limited.
    const int before = BackpackModel::GetCount(id) - mount, droppedBefore = DroppedToday(id) - mount;
    // The list holds weak pointers, while the function passed to `Join` owns the change. The entry
    // thus expires when that function is destroyed.
    if (HeldReports::AreDue()) HeldChanges().push_back(change);
    HeldReports::Join([=] {
        // A request for the bag that is already on its way may miss this report, so its reply has
        // to count as outdated.
        ++BackpackModel::changes;
        Request<>::Handler answered = [](const auto&) {};
        // The handlers are nested: a limited change is tracked in `kDrops`, and the result is
        // wrapped once more for `kGains`.
        if (isLimited) answered = kDrops.Until({id, 0}, droppedBefore, mount, answered);
        Ask(CmdProto::UpdateSpecialItem, *change, kGains.Until({id, 0}, before, mount, answered));
    });
}

/// Adds items that are missing in the server's data, and reports them again.
void AddAgain(int id, int count, bool isLimited) {
    if (count == 0) return;
    // Allowance and bag are updated before `Report`, which subtracts `count` from both.
    if (isLimited) TheBag().remainMountDic[id] -= count;
    BackpackModel::ChangeCount(id, count);
    Report(static_cast<DMDataID>(id), count, 0, isLimited);
}

/// Call after loading the server's data. Adds the items that are missing there because their reports were lost.
void SettleGains() {
    std::map<int, int> drops;
    // Drops are settled first, because the gains below need to know how many of the missing items
    // were limited.
    kDrops.Settle([](const auto& drop) { return DroppedToday(drop.first); },
                  [&](const auto& drop, int missing) { drops[drop.first] = missing; });
    kGains.Settle([](const auto& gain) { return BackpackModel::GetCount(gain.first); },
                  [&](const auto& gain, int missing) {
                      // Splits the missing items: with 5 missing and 2 of them drops, 2 are added
                      // as limited and 3 as unlimited. The clamp keeps the limited part within the
                      // missing number, and `std::max` keeps its upper bound from falling below 0.
                      const int id = gain.first, limited = std::clamp(drops[id], 0, std::max(missing, 0));
                      AddAgain(id, limited, true);
                      AddAgain(id, missing - limited, false);
                  });
}

// Starts from the full daily limit and subtracts what was collected today: a limit of 20 with 5
// collected leaves 15. Once the limit is reached, the entry is erased, which `BackPackArticleAdd`
// reads as nothing left.
void TakeAllowances(const GameProto::Bag_limit_data& today) {
    auto& remainMountDic = TheBag().remainMountDic;
    for (const auto& row : TableDataMgr::GetAllNonObjectDatas()) remainMountDic[row->id] = row->maxDailyFreeOutput;
    for (const auto& collected : today.list()) {
        const auto remain = remainMountDic.find(static_cast<int>(collected.id()));
        if (remain == remainMountDic.end()) continue;
        // Compares by value, even though one count is unsigned and the other signed.
        if (std::cmp_less(collected.count(), remain->second)) {
            remain->second -= static_cast<int>(collected.count());
        } else {
            remainMountDic.erase(remain);
        }
    }
}

void GetExtendDataResponse(const GameProto::Extend_data& data) {
    auto& dataDic = TheBag().dataDic;
    dataDic.clear();
    for (const auto& item : data.bag()) dataDic[static_cast<int>(item.id())] = static_cast<int>(item.count());
    TakeAllowances(data.limit());
    // Must precede the copy below, because building a `shared_ptr` from an expired `weak_ptr`
    // throws.
    std::erase_if(HeldChanges(), [](const auto& change) { return change.expired(); });
    // Copied before `SettleGains`, whose own reports may be appended to `HeldChanges`. Those items
    // are already in the bag and would be counted twice.
    const std::vector<std::shared_ptr<const BagChange>> held(HeldChanges().begin(), HeldChanges().end());
    SettleGains();
    // Added after settling, because `SettleGains` has to compare against the server's counts
    // alone.
    for (const auto& change : held) {
        const auto& item = change->data_list(0);
        dataDic[static_cast<int>(item.id())] += static_cast<int>(item.count());
    }
    BackpackModel::Event_LoadGameDataOver(data);
}

/// Requests the contents of the bag and passes them to `take`. Asks again if something has changed in the meantime,
/// because the reply is then outdated.
void AskFor(void (*take)(const GameProto::Extend_data&)) {
    Ask<GameProto::Get_extend_data_response>(CmdProto::GetExtendData,
                                             [before = BackpackModel::changes, take](const auto& answer) {
                                                 // Without an answer nothing is taken over, and the
                                                 // present contents stay.
                                                 if (!answer) return;
                                                 if (before != BackpackModel::changes) return AskFor(take);
                                                 take(answer->extend_data());
                                             });
}

void CountChips(int change) {
    if (change > 0) TDGAModel::UserDefineEvent(SelfEvent::LotteryActivity_Chip_Income, TextOf(change));
    if (change < 0) TDGAModel::UserDefineEvent(SelfEvent::LotteryActivity_Chip_Expend, TextOf(-change));
}

}  // namespace

Delegate<void(Vec3, int)>& BackpackModel::Event_BuyBackPackArticle() {
    static Delegate<void(Vec3, int)> listener;
    return listener;
}

void BackpackModel::LoadGameDataFromServer() {
    AskFor(&GetExtendDataResponse);
}

void BackpackModel::LoadAllowances() {
    // Updates just the allowances. The bag stays untouched, and no missing items are settled.
    AskFor([](const GameProto::Extend_data& data) { TakeAllowances(data.limit()); });
}

int BackpackModel::GetCount(int id) {
    const auto held = TheBag().dataDic.find(id);
    return held == TheBag().dataDic.end() ? 0 : held->second;
}

void BackpackModel::ChangeCount(int id, int changeCount) {
    // Marks a bag request in flight as outdated, so that its reply cannot overwrite this change.
    ++changes;
    auto& dataDic = TheBag().dataDic;
    if (dataDic.contains(id)) {
        dataDic[id] += changeCount;
        if (id == static_cast<int>(Chip)) CountChips(changeCount);
    } else if (changeCount >= 1) {
        dataDic[id] = changeCount;
    } else {
        Debug::LogErrorFormat("错误，，背包字典中不存在此ID:{0}，同时还要减少此物品的数量", id);
    }
    if (changeCount != 0 && Event_OneBackpackItemChanged.HasHandlers()) {
        Event_OneBackpackItemChanged(id, changeCount);
    } else {
        Debug::Log("changeCount 的数量为0  或 未有任何位置注册此事件");
    }
}

// Adds at most what the daily allowance leaves: if 6 are offered and 4 remain, 4 are added and the
// rest is dropped. An id without an entry in `remainMountDic` gets nothing.
void BackpackModel::BackPackArticleAdd(int id, int changeCount, Vec3 position, int origin, bool requestServer) {
    const auto remain = TheBag().remainMountDic.find(id);
    if (changeCount <= 0 || remain == TheBag().remainMountDic.end() || remain->second <= 0) return;
    const int allowed = std::min(changeCount, remain->second);
    // Both the allowance and the count must be changed before `RequestGet`, because `Report` works
    // back from them.
    remain->second -= allowed;
    ChangeCount(id, allowed);
    if (requestServer) RequestGet(static_cast<DMDataID>(id), position, allowed, origin, true);
}

// Adds the full amount whatever the daily allowance is, and leaves the allowance as it was.
void BackpackModel::BackPackAddNoCheck(int id, int changeCount, Vec3 position, int origin, bool requestServer) {
    if (changeCount < 1) return;
    ChangeCount(id, changeCount);
    if (requestServer) RequestGet(static_cast<DMDataID>(id), position, changeCount, origin, false);
}

void BackpackModel::HearOfTap(MapObject&, const TapEventData& row, int amount, const TapPlace& place) {
    constexpr int kEvolutionMaterial = 9;
    if (row.itemType != kEvolutionMaterial) return;
    BackPackAddNoCheck(kEvolutionMaterial, amount, MapMgr::GetWorldPosByPointCenter(place.cell), row.id, true);
}

// `noCheck` arrives in `Report` as `isLimited`: true means that the items count towards the daily
// limit, as `BackPackArticleAdd` passes it.
void BackpackModel::RequestGet(DMDataID type, Vec3 position, int mount, int tagert, bool noCheck) {
    Event_BuyBackPackArticle()(position, static_cast<int>(type));
    Report(type, mount, tagert, noCheck);
}

// Sends a change that the caller has already made with `ChangeCount`. It names no origin, does not
// count towards the daily limit and does not call the listener.
void BackpackModel::RequestServerUpdate(DMDataID type, int mount) {
    Report(type, mount, 0, false);
}
