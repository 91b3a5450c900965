/*
 * Keeps the glory level and its experience, and hands out the rewards of the levels reached.
 * `AddExp` moves both values forward and raises the events. `LoadGameDataFromServer` rebuilds
 * `refreshList` from the table and then marks what has been claimed, so it has to run before
 * rewards are counted or claimed. `ReceiveReward` gathers the open rewards of reached levels,
 * shows them, sends them to the home map and reports them to the server.
 */
#include "features/island/ms_glory_model.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/player/currency.h"
#include "core/scene/show_object_data.h"
#include "features/island/island_tools.h"
#include "map/merge/trophy_ball_mgr.h"
#include "protocol/messages.h"

constinit int MSGloryModel::SeallockId = 0;

// Makes the experience available as a currency, so that code which pays out currencies by id ends
// up in `AddExp`.
static const RegisterCurrency experience{
    DMDataID::MSExp,
    {.icon = "prestige_icon", .count = MSGloryModel::Exp, .change = MSGloryModel::AddExp, .isPrice = false}};

namespace {
constexpr std::size_t kLevelsWithoutReward = 4;

bool IsReached(const MountainsGloryRewardData& reward) {
    return reward.renownData->id <= MSGloryModel::GloryLevel();
}

/// Adds pairs of object and count to `lines`. The counts of equal objects are added up.
void AddPairs(const std::vector<int>& pairs, std::vector<ShowObjectData>& lines) {
    // The list alternates object and count; a trailing number without a partner is ignored. {7, 2,
    // 7, 3} becomes one line with 5 of object 7.
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) {
        const auto line = std::ranges::find(lines, pairs[i], &ShowObjectData::id);
        if (line == lines.end()) {
            lines.emplace_back(pairs[i], pairs[i + 1]);
        } else {
            line->count += pairs[i + 1];
        }
    }
}

void Claim(MountainsGloryRewardData& reward, std::vector<ShowObjectData>& lines) {
    const RenownData& row = *reward.renownData;
    // `std::exchange` marks the reward and tells whether it was open, so a second call adds
    // nothing.
    if (!std::exchange(reward.receive, true) && row.freeReward.size() == 2) AddPairs(row.freeReward, lines);
    // The order of the conditions matters: without the pass, `receiveAdvanced` stays false and the
    // reward can still be claimed once the pass is owned.
    if (!MSGloryModel::GloryPlayer || std::exchange(reward.receiveAdvanced, true)) return;
    if (row.rechargeReward.size() / 2 <= 2) AddPairs(row.rechargeReward, lines);
}
}  // namespace

// --- levels

int MSGloryModel::MaxLevel() {
    return static_cast<int>(TableDataMgr::GetAllRenownDatas().size());
}

int MSGloryModel::MaxExp() {
    const auto row = TableDataMgr::GetSingleRenownData(gloryLevel);
    return row ? row->exp : 0;
}

void MSGloryModel::AddExp(int count) {
    const int from = gloryLevel;
    bool hasFilledBar = false;
    exp += count;
    // One call can raise several levels. With 90 of 100 collected, adding 130 gives 220; 100 is
    // subtracted, and the remaining 120 stay in the next level if that needs 150.
    while (exp >= MaxExp()) {
        hasFilledBar = true;
        if (!TableDataMgr::GetSingleRenownData(gloryLevel + 1)) {
            // There is no next level, so the surplus is dropped. Leaving the loop here also ends
            // it when `MaxExp` is 0 for want of a row.
            exp = 0;
            break;
        }
        // Subtract before raising the level, because `MaxExp` depends on `gloryLevel`.
        exp -= MaxExp();
        ++gloryLevel;
    }
    if (hasFilledBar) {
        // At the last level both arguments can be equal, so listeners can't take the event as
        // proof of a higher level.
        Event_LevelChange(from, gloryLevel);
        TDGAModel::UserRightEvent(SelfEvent::MS_GolryLevel, "荣耀等级", Format("{0}-{1}", from, gloryLevel));
    }
    Event_ExpChange();
}

// --- loading

void MSGloryModel::InitializeTableData() {
    const auto& rows = TableDataMgr::GetAllRenownDatas();
    currentMonthPassportDataList.assign(rows.begin(), rows.end());
    refreshList.clear();
    for (std::size_t place = kLevelsWithoutReward; place < rows.size(); ++place)
        refreshList.push_back(std::make_shared<MountainsGloryRewardData>(rows[place]));
}

void MSGloryModel::LoadGameDataFromServer(const GameProto::Davidiv_glory_data* data) {
    InitializeTableData();
    // Without data the player has no pass, and the freshly built rewards stay unclaimed.
    GloryPlayer = data && data->active();
    for (std::size_t place = 0; data && place < refreshList.size(); ++place) {
        // The server's index counts from the first table row, including those without reward. An
        // index of 6 marks places 0 and 1, which are rows 4 and 5.
        refreshList[place]->receive = place + kLevelsWithoutReward < data->normal_index();
        refreshList[place]->receiveAdvanced = place + kLevelsWithoutReward < data->advanced_index();
    }
    AllGet = AllRewardGet();
}

// --- rewards

bool MSGloryModel::AllRewardGet() {
    // Pass rewards count too, so this stays false for a player without the pass while any of them
    // is open.
    return std::ranges::all_of(refreshList, [](const Reward& each) { return each->receive && each->receiveAdvanced; });
}

int MSGloryModel::GetRedCountPoint() {
    std::size_t pairs = 0;
    for (const Reward& reward : refreshList) {
        if (!IsReached(*reward)) continue;
        // Two numbers make one item: a free list of 2 and a pass list of 4 add 3 for a pass owner.
        if (!reward->receive) pairs += reward->renownData->freeReward.size() / 2;
        if (GloryPlayer && !reward->receiveAdvanced) pairs += reward->renownData->rechargeReward.size() / 2;
    }
    return static_cast<int>(pairs);
}

void MSGloryModel::ReceiveReward() {
    if (GetRedCountPoint() < 1) return;
    std::vector<ShowObjectData> lines;
    for (const Reward& reward : refreshList) {
        if (IsReached(*reward)) Claim(*reward, lines);
    }
    std::vector<int> objects;
    // Each line is spread into single objects, so 3 of one object become three entries, which
    // `MSGetGloryReward` counts up again. The lower bound of 0 keeps a negative count from turning
    // into a huge unsigned one.
    for (const ShowObjectData& line : lines) objects.insert(objects.end(), std::max(line.count, 0), line.id);
    ComUtil::ShowObtained(lines);
    TrophyBallMgr::ReportHome(objects);
    AllGet = AllRewardGet();
    MSGetGloryReward(objects);
    Event_DataChange();
    TDGAModel::UserRightEvent(SelfEvent::MS_ReceiveGolryReward, "荣耀奖励领取统计", gloryLevel);
}

void MSGloryModel::MSGetGloryReward(const std::vector<int>& objects) {
    GameProto::Davidiv_get_glory_reward_event event;
    for (const int id : objects) ++(*event.mutable_reward())[id];
    island::Report(CmdProto::GetGloryReward, event, "领取荣耀奖励");
}

void MSGloryModel::ActivateGlory() {
    GloryPlayer = true;
    Event_ActivateGlorySucceed();
}

MSGloryModel::Reward MSGloryModel::GetShowSpeciaLReward(int level) {
    // The search begins at the entry with exactly this id. If `level` isn't in `refreshList`, the
    // result is null.
    const auto first = std::ranges::find(refreshList, level, [](const Reward& each) { return each->renownData->id; });
    const auto found = std::find_if(
        first, refreshList.end(), [](const Reward& each) { return !each->receive && each->renownData->specialLevel; });
    return found == refreshList.end() ? nullptr : *found;
}
