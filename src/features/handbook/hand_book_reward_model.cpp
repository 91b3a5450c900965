/*
 * Keeps the handbook's rewards as lines of tiers and grants them. The server's list of received
 * ids is loaded first, and HandBookRefreshData() then sorts the table's tiers into lines by it. A
 * line offers its first unreceived tier. Claims from a line and from HandBookUnLock() both pass
 * through Grant(), which records the id, reports the claim and shows the rewards. recieveIndexList
 * decides what is received, because a line object can outlive a rebuild and be out of date.
 */
#include "features/handbook/hand_book_reward_model.h"

#include <algorithm>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_state.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/listener.h"
#include "features/handbook/handbook_model.h"
#include "features/handbook/handbook_nodes.h"
#include "features/player/backpack_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/rewards/reward_pairs.h"
#include "ui/windows/common_object_mgr.h"

namespace {
constexpr int kCreatureGoal = 10200009, kScoreGoal = 10200010;

auto& handBookRewardList = PlayerState<std::vector<std::shared_ptr<HandBookRewardData>>>();
auto& recieveIndexList = PlayerState<std::vector<std::uint32_t>>();
auto& handBookRewardModelGetServerData = PlayerState<bool>();

// Tiers of type 1 ask for a chain score, and the others ask for the object in condition to be
// unlocked.
bool IsForScore(const ChainRewardData& tier) {
    return tier.type == 1;
}

bool IsReceived(const ChainRewardData& tier) {
    return std::ranges::count(recieveIndexList, static_cast<std::uint32_t>(tier.id)) > 0;
}

std::vector<CommonRewardData> RewardsOf(const ChainRewardData& tier) {
    return RewardsOfPairs(tier.reward);
}

void Grant(const ChainRewardData& tier, std::function<void()> whenSeen) {
    // Recorded before the report and the reward window, so a repeated claim is already refused by
    // IsReceived() while the window is open.
    recieveIndexList.push_back(static_cast<std::uint32_t>(tier.id));
    ++BackpackModel::changes;
    HandBookRewardModel::RecieveRewardSendServer(tier);
    CommonObjectMgr::GetObjectCtrl()->ShowUI(ShowObjectData::ConverFromCommonRewardData(RewardsOf(tier)),
                                             std::move(whenSeen), false, GetObjectUIType::None);
}
}  // namespace

// --- one line

const ChainRewardData& HandBookRewardData::Data() const {
    // A finished line keeps showing its last tier. A line must hold at least one tier, as front()
    // and back() are undefined on an empty vector. HandBookRefreshData() ensures this by adding a
    // tier right after creating a line.
    return CheckAllRecieve() ? *recievedList.back() : *unRecievedList.front();
}

int HandBookRewardData::Status() const {
    if (CheckAllRecieve()) return kAllReceived;
    const ChainRewardData& tier = Data();
    const bool isReached = IsForScore(tier)
                               ? HandbookModel::GetChainScoreValue() >= tier.needScore
                               : HandbookModel::GetHandbookStatus(tier.condition) == HandbookStatus::Unlocked;
    return isReached ? kClaimable : kNotReached;
}

int HandBookRewardData::CurrentLevel(int stage) const {
    const HandbookPlace place = HandbookModel::Find(Data().condition);
    if (!place) return 0;
    int level = 0;
    for (const auto& entry : place.type->GoodsDataList()) {
        const bool counts = entry->tableData->level <= stage && entry->Status() == HandbookStatus::Unlocked;
        // The last match wins, so the result is the highest level only if the entries are in
        // rising order. With levels 1 to 5, of which 1 and 3 are unlocked, and a stage of 4, it is
        // 3: gaps do not matter.
        if (counts) level = entry->tableData->level;
    }
    return level;
}

HandBookRewardData::Progress HandBookRewardData::GetProgress() const {
    const ChainRewardData& tier = Data();
    if (IsForScore(tier)) return {HandbookModel::GetChainScoreValue(), tier.needScore};
    int stage = tier.nextId < 1 ? STAGE_2_MAX_LEVEL : STAGE_1_MAX_LEVEL;
    // Do not show a goal above the level of the creature that the tier requires.
    if (const auto creature = TableDataMgr::GetSingleMapObjectData(tier.condition)) {
        stage = std::min(stage, creature->level);
    }
    return {CurrentLevel(stage), stage};
}

float HandBookRewardData::FillAmount() const {
    const auto [have, need] = GetProgress();
    // Not limited to 1: a score of 120 for a goal of 100 gives 1.2. A goal of 0 counts as full,
    // which also avoids the division.
    return need > 0 ? static_cast<float>(have) / static_cast<float>(need) : 1;
}

std::string HandBookRewardData::Text() const {
    const auto [have, need] = GetProgress();
    return Format("{0}/{1}", have, need);
}

std::string HandBookRewardData::Des() const {
    if (IsForScore(Data())) return Format(L10NMgr::GetText(kScoreGoal), Data().needScore);
    const auto creature = TableDataMgr::GetSingleMapObjectData(Data().condition);
    return creature ? Format(L10NMgr::GetText(kCreatureGoal), creature->level, L10NMgr::GetText(creature->name)) : "";
}

std::vector<CommonRewardData> HandBookRewardData::RewardList() const {
    return RewardsOf(Data());
}

void HandBookRewardData::RecieveReward() {
    // This object may be out of date, so check the list of received tiers as well.
    if (!CanRecieve() || IsReceived(Data())) return;
    // Copy the row pointer first, because erase() destroys the element it is read from.
    const RowPtr<ChainRewardData> tier = unRecievedList.front();
    unRecievedList.erase(unRecievedList.begin());
    recievedList.push_back(tier);
    // The callback shares ownership of the line, so the event can still fire if a refresh drops
    // the line while the rewards are on display. This needs lines made with std::make_shared.
    Grant(*tier, [line = shared_from_this()] { line->Event_RewardRecieve(); });
    TDGAModel::UserDefineEvent(SelfEvent::Handbook_Reward_Reviceve_Succeed, TextOf(tier->id));
}

// --- all lines

static const Listener loads{BackpackModel::Event_LoadGameDataOver, &HandBookRewardModel::LoadGameDataFromServer};

void HandBookRewardModel::LoadGameDataFromServer(const GameProto::Extend_data& data) {
    recieveIndexList.assign(data.sign_received_list().begin(), data.sign_received_list().end());
    // Set this before the event below, since CheckHaveReward() returns false without it.
    handBookRewardModelGetServerData = true;
    HandBookRefreshData();
    HandbookModel::Event_CanClickCountChanged();  // the main screen may be open already
}

bool HandBookRewardModel::HandBookRewardModelGetServerData() {
    return handBookRewardModelGetServerData;
}

const std::vector<std::shared_ptr<HandBookRewardData>>& HandBookRewardModel::HandBookRewardList() {
    return handBookRewardList;
}

void HandBookRewardModel::HandBookRefreshData() {
    handBookRewardList.clear();
    for (const auto& tier : TableDataMgr::GetAllChainRewardDatas()) {
        // Tiers with the same putIn share a line: values 1, 1, 2 give two lines. Within a line the
        // tiers keep the table's order, which is the order of claiming.
        auto line = std::ranges::find(handBookRewardList, tier->putIn, &HandBookRewardData::SoreIndex);
        if (line == handBookRewardList.end()) {
            // insert() can move the vector's storage, so the iterator it returns replaces the old
            // one.
            line = handBookRewardList.insert(line, std::make_shared<HandBookRewardData>());
            (*line)->SoreIndex = tier->putIn;
        }
        auto& tiers = IsReceived(*tier) ? (*line)->recievedList : (*line)->unRecievedList;
        tiers.push_back(tier);
    }
}

void HandBookRewardModel::Sort() {
    // Orders by status, then by line number. Statuses change and a refresh restores the table's
    // order, so this has to be called again after either.
    std::ranges::sort(handBookRewardList, {},
                      [](const auto& line) { return std::pair(line->Status(), line->SoreIndex); });
}

bool HandBookRewardModel::CheckHaveReward(int& count) {
    // Replaces the line objects and drops the order made by Sort(), so lines held elsewhere are
    // out of date after this call.
    HandBookRefreshData();
    if (!handBookRewardModelGetServerData) return false;
    // Adds to the caller's count instead of setting it. With 2 passed in and nothing claimable,
    // count stays 2 and the result is true.
    count += static_cast<int>(std::ranges::count_if(handBookRewardList, &HandBookRewardData::CanRecieve));
    return count > 0;
}

/// Reports the claim, and adds a trophy ball with the rewards.
void HandBookRewardModel::RecieveRewardSendServer(const ChainRewardData& tier) {
    GameProto::Sign_reward_event event;
    event.set_id(static_cast<std::uint32_t>(tier.id));
    std::vector<int> ids;
    for (const CommonRewardData& reward : RewardsOf(tier)) {
        GameProto::Common_item& item = *event.add_list();
        item.set_id(static_cast<std::uint32_t>(reward.rewardID));
        item.set_count(static_cast<std::uint32_t>(reward.rewardCount));
        // Lists the id once for each piece: id 5 with a count of 3 adds 5, 5, 5. A negative count
        // must become 0 first, as the cast to an unsigned type would make it huge.
        ids.insert(ids.end(), static_cast<std::size_t>(std::max(reward.rewardCount, 0)), reward.rewardID);
    }
    TrophyBallMgr::ReportHome(ids, TrophyBallMgr::MiddleOfView());
    NetMgr::CacheSend(CmdProto::GameSerGetSignReward, event, MapMode::Normol);
}

void HandBookRewardModel::HandBookUnLock(int creatureId) {
    if (creatureId < 1) return;
    for (const auto& tier : TableDataMgr::GetAllChainRewardDatas()) {
        // Grants the first matching tier and stops. The lines are not updated here, so until the
        // next refresh one may still offer this tier, which is why RecieveReward() also asks
        // IsReceived().
        if (tier->condition == creatureId && !IsReceived(*tier)) return Grant(*tier, nullptr);
    }
}
