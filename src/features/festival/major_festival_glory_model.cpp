/*
 * Keeps the player's festival pass as a flat list of cells, plus one claimed level for each track.
 * Loading builds the cells from the table and then sets their states from the server's record.
 * Later, RefreshRewardState turns locked cells into waiting ones, and Book turns waiting cells
 * into received ones. The red points do not read these states: they count rewards between the
 * claimed level and the current festival level. Events are raised after claims, state refreshes
 * and activation.
 */
#include "features/festival/major_festival_glory_model.h"

#include "account/analytics/tdga_model.h"
#include "config/agreed_values.h"
#include "config/rows/activity_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_state.h"
#include "core/text/l10n_mgr.h"
#include "features/festival/major_festivals_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/plunder/daily_stages/plunder_daily_reward_item.h"
#include "protocol/messages.h"

using Glory = MajorFestivalGloryModel;
using enum PlunderRewardState;

namespace {

constexpr int kLastLevel = AgreedValues::HighestPassLevel;
constexpr int kPassName = 31200056, kAdvancedPassName = 31200057;

// Each claimed level is a high-water mark for its track: rewards at or below it count as claimed,
// so no single claims are stored.
struct Pass {
    std::vector<MajorGloryRewardData> showRewardList;
    int receiveFreeLevel = 0, receiveGloryLevel = 0;
    bool gloryPlayer = false;
    /// the row of each level, from level 0; null if the table has none
    std::vector<RowPtr<PassportData>> currentMonthPassportDataList;
};

Pass& PassState() {
    static auto& pass = PlayerState<Pass>();
    return pass;
}

// The list holds ids and counts in turn, so pair 1 of 5, 1, 7, 3 is id 7 with count 3. An index
// past the last pair gives a cell without a reward, which keeps each line at three cells.
MajorGloryRewardData Cell(const RowList<int>& pairs, std::size_t pair, bool glory, int level) {
    MajorGloryRewardData cell{.day = level, .gloryReward = glory};
    if (pair >= pairs.size() / 2) return cell;
    cell.rewardID = pairs[2 * pair];
    cell.rewardCount = pairs[2 * pair + 1];
    return cell;
}

void AddLines(const PassportData& row, int level) {
    // A line holds one free pair and two glory pairs, rounded up. One free pair and three glory
    // pairs need max(1, 2) = 2 lines. A level without rewards gets no line.
    const std::size_t lines = std::max(row.ordinaryReward.size() / 2, (row.superReward.size() / 2 + 1) / 2);
    for (std::size_t line = 0; line < lines; ++line) {
        MajorGloryRewardData free = Cell(row.ordinaryReward, line, false, level);
        free.showDay = line == 0;
        free.showLine = line + 1 == lines && level != kLastLevel;
        // The push order of one free cell and then two glory cells is what showRewardList promises
        // to its callers.
        PassState().showRewardList.push_back(free);
        PassState().showRewardList.push_back(Cell(row.superReward, 2 * line, true, level));
        PassState().showRewardList.push_back(Cell(row.superReward, 2 * line + 1, true, level));
    }
}

bool IsReached(const MajorGloryRewardData& cell, int level) {
    return cell.day <= level && (!cell.gloryReward || PassState().gloryPlayer);
}

int& ClaimedLevel(bool glory) {
    return glory ? PassState().receiveGloryLevel : PassState().receiveFreeLevel;
}

void Book(bool glory, std::optional<int> level) {
    // The claimed level is set first because the loop below compares each cell with it. Locked
    // cells stay locked even if their level is covered.
    ClaimedLevel(glory) = level.value_or(MajorFestivalsModel::FestivalsLevel());
    for (MajorGloryRewardData& cell : PassState().showRewardList) {
        if (cell.gloryReward == glory && cell.state == WAIT_RECEIVE && cell.day <= ClaimedLevel(glory))
            cell.state = RECEIVE;
    }
    Glory::Event_ActivateMajorFestivalRewardReceive();
}

// Counts rewards, not levels. With claimed level 3 and festival level 6, it counts the cells with
// a reward on levels 4 to 6.
int CountWaiting(bool glory) {
    return static_cast<int>(
        Glory::RewardsOf(glory, ClaimedLevel(glory) + 1, MajorFestivalsModel::FestivalsLevel()).size());
}

}  // namespace

// Builds the cells anew, which discards their states, so LoadGameDataFromServer sets the states
// again afterwards.
void Glory::InitializeTableData() {
    PassState().currentMonthPassportDataList.clear();
    PassState().showRewardList.clear();
    for (int level = 0; level <= kLastLevel; ++level) {
        const auto row = TableDataMgr::GetSinglePassportData(MajorFestivalsModel::GetPassportDataID(level));
        // A missing row is stored as null, so that the index in this list stays equal to the
        // level.
        PassState().currentMonthPassportDataList.push_back(row);
        if (row) AddLines(*row, level);
    }
}

void Glory::LoadGameDataFromServer(unsigned currentLevel, GameProto::Glory_medal_type gloryType,
                                   const GameProto::Reward_get_record& rewardRecord) {
    InitializeTableData();
    // Levels above the end of the pass are capped, and the claimed levels are capped by the
    // result: a record of 12 at level 10 becomes 10. These values and the glory flag must be set
    // before the loop, which reads them through IsReached and ClaimedLevel.
    const unsigned level = std::min<unsigned>(currentLevel, kLastLevel);
    PassState().gloryPlayer = gloryType == GameProto::NORMAL_GLORY_MEDAL;
    PassState().receiveFreeLevel = static_cast<int>(std::min(rewardRecord.normal_index(), level));
    PassState().receiveGloryLevel = static_cast<int>(std::min(rewardRecord.glory_index(), level));
    for (MajorGloryRewardData& cell : PassState().showRewardList) {
        if (!IsReached(cell, static_cast<int>(level))) continue;
        cell.state = ClaimedLevel(cell.gloryReward) < cell.day ? WAIT_RECEIVE : RECEIVE;
    }
}

const std::vector<MajorGloryRewardData>& Glory::showRewardList() {
    return PassState().showRewardList;
}

int Glory::GetCurrentRewardIndex() {
    const auto& cells = showRewardList();
    // Cells are ordered by level, so the first match is the free cell on the first line of the
    // current level. A level without cells gives 0.
    const auto found = std::ranges::find(cells, MajorFestivalsModel::FestivalsLevel(), &MajorGloryRewardData::day);
    return found == cells.end() ? 0 : static_cast<int>(found - cells.begin());
}

RowPtr<PassportData> Glory::GetCurrentSpecialReward(int day) {
    const auto& rows = PassState().currentMonthPassportDataList;
    // Day 5 starts the search at level 6, and a negative day starts it at level 1. Level 0 is
    // never returned.
    for (std::size_t level = std::clamp(day, 0, kLastLevel - 1) + 1; level < rows.size(); ++level) {
        if (rows[level] && rows[level]->specialLevel) return rows[level];
    }
    return nullptr;
}

std::vector<CommonRewardData> Glory::RewardsOf(bool glory, int firstLevel, int lastLevel) {
    std::vector<CommonRewardData> rewards;
    for (const MajorGloryRewardData& cell : showRewardList()) {
        if (cell.gloryReward == glory && cell.rewardID != 0 && cell.day >= firstLevel && cell.day <= lastLevel)
            rewards.emplace_back(cell.rewardID, cell.rewardCount);
    }
    return rewards;
}

void Glory::RefreshRewardState(int level) {
    for (MajorGloryRewardData& cell : PassState().showRewardList) {
        // Looking only at locked cells leaves waiting and received ones as they are, so repeated
        // calls do no harm.
        if (cell.state != lOCK || !IsReached(cell, level)) continue;
        // Rewards are claimed from level 1 on, so cells of level 0 count as claimed at once.
        cell.state = ClaimedLevel(cell.gloryReward) < cell.day ? WAIT_RECEIVE : RECEIVE;
    }
    Event_OnRewardStateChanged();
}

void Glory::ReceiveFreeReward(std::optional<int> level) {
    Book(false, level);
}

void Glory::ReceiveGloryReward(std::optional<int> level) {
    Book(true, level);
}

int Glory::ReceiveFreeLevel() {
    return PassState().receiveFreeLevel;
}

int Glory::ReceiveGloryLevel() {
    return PassState().receiveGloryLevel;
}

// Compares levels only, so it can be true for levels without a reward, where the red point counts
// give 0.
bool Glory::HaveRewardToReceive() {
    const int level = MajorFestivalsModel::FestivalsLevel();
    return ReceiveFreeLevel() < level || (GloryPlayer() && ReceiveGloryLevel() < level);
}

int Glory::GetNormalRedPoint() {
    return CountWaiting(false);
}

int Glory::GetGloryRedPoint() {
    return GloryPlayer() ? CountWaiting(true) : 0;
}

bool Glory::GloryPlayer() {
    return PassState().gloryPlayer;
}

void Glory::RequestServer_ActivateMajorGlory(int id) {
    const auto row = TableDataMgr::GetSinglePassportActivationData(id);
    // Owners of the glory track cannot start a second purchase, and an id without a row is
    // ignored.
    if (GloryPlayer() || !row) return;
    PurchaseMgr::StartPurchase(RechargeProto::RECHARGE_TYPE_FESTIVAL, id, row->productId,
                               L10NMgr::GetText(id == Normal_Activate_ID ? kPassName : kAdvancedPassName));
}

void Glory::ActivateMajorGlorySucceed(int productID) {
    // Must be set before the refresh below, because IsReached keeps glory cells locked for players
    // without the track.
    PassState().gloryPlayer = true;
    if (productID == Advanced_Activate_ID) {
        TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_ADVANCED_GLORY_ACTIVATION_COUNT, "");
        const auto row = TableDataMgr::GetSinglePassportActivationData(productID);
        // The advanced pass also raises the level: from level 10, a row with getLevel 15 leads to
        // 25. A missing row adds nothing.
        MajorFestivalsModel::SetFestivalsLevel(MajorFestivalsModel::FestivalsLevel() + (row ? row->getLevel : 0));
    } else {
        RefreshRewardState(MajorFestivalsModel::FestivalsLevel());
        TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_ORDINARY_GLORY_ACTIVATION_COUNT, "");
    }
    Event_ActivateMajorFestivalGlorySucceed(productID);
}
