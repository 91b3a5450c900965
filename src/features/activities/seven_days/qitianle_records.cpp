/*
 * Turns the stored counters of a task or a stage into what the seven-day window shows: state,
 * progress bar, text and target window. `WindowFor` decides both whether an unfinished task gets a
 * button and which window that button names, so the two agree.
 */
#include "features/activities/seven_days/qitianle_records.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "features/activities/qitianle_model.h"

using enum Qitianle_TaskType;

namespace {

constexpr std::pair<Qitianle_TaskType, std::string_view> kWindows[] = {
    {BuyEggs, "ShopUI"},
    {HandselAp, ""},
    {LevelFinish, "ChapterSelectUI"},
    {AllianceDonate, "LeagueUI"},
    {PlunderWin, "PlunderUI"},
    {AttackAllianceBoss, "LeagueUI"},
    {RefreshVIPShop, "VIPUI"},
    {LockyDraw, "AllActivityUI"},
};

const std::string_view* WindowFor(Qitianle_TaskType type) {
    const auto* found = std::ranges::find(kWindows, type, [](const auto& row) { return row.first; });
    return found == std::end(kWindows) ? nullptr : &found->second;
}

}  // namespace

Qitianle_TaskItemState QitianleUI_TaskItemData::GetStateIndex() const {
    // The claimed state is tested first, because `IsFinish` is also true for a claimed task, whose
    // reward would otherwise be offered again.
    if (isRecieve) return Qitianle_TaskItemState::Recieve;
    if (IsFinish()) return Qitianle_TaskItemState::UnRecieve;
    return WindowFor(type) ? Qitianle_TaskItemState::SkipUI : Qitianle_TaskItemState::UnFinsh;
}

float QitianleUI_TaskItemData::GetSliderValue() const {
    // A count of 3 out of 10 gives 0.3. A claimed task fills the bar even if its count is lower.
    return IsFinish() ? 1 : static_cast<float>(curCount) / static_cast<float>(std::max(needCount, 1));
}

std::string QitianleUI_TaskItemData::GetSliderValueText() const {
    return Format("{0}/{1}", IsFinish() ? needCount : curCount, needCount);
}

std::string QitianleUI_TaskItemData::GetDesText() const {
    const std::string& text = L10NMgr::GetText(contxt);
    if (type == Online10Min) return text;
    if (type != GetItem && type != ClickItem) return Format(text, needCount);
    // The two remaining types name an object, so their text takes its level, its name and the
    // count. An id without a table row gives level 0.
    const auto target = TableDataMgr::GetSingleMapObjectData(targetId);
    return Format(text, target ? target->level : 0, ComUtil::GetNameForId(targetId), needCount);
}

std::string_view QitianleUI_TaskItemData::GetSkipUIName() const {
    return WindowFor(type) ? *WindowFor(type) : "";
}

bool QitianleUI_TaskItemData::RefreshScore(int addValue) {
    curCount += addValue;
    // The count may pass the goal: 9 of 10 plus 3 is stored as 12, but shown as 10/10.
    return curCount >= needCount;
}

Qitianle_RewardState QitianleStageReward::GetRewarState() const {
    if (isRecieve) return Qitianle_RewardState::Recieve;
    const bool isReached = QitianleModel::CurStageRewardActivePoint() >= needActivePoint;
    return isReached ? Qitianle_RewardState::UnRecieve : Qitianle_RewardState::Lock;
}
