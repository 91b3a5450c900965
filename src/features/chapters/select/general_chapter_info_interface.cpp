/*
 * Fills and wires one panel of the chapter selection. Created connects the buttons once; their
 * handlers look up the current chapter and the level row only when clicked. InitData fetches that
 * row, keeps it in tableData and then refreshes the chest, the store rewards and the records, so
 * it has to run before a click can use the row. Opening a tip hides the chest, and closing the tip
 * brings it back through the same ShowChest.
 */
#include "features/chapters/select/general_chapter_info_interface.h"

#include "config/rows/chapter_rows.h"
#include "config/rows/loot_rows.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/select/chapter_select_tips.h"

template class RegisterClass<GeneralChapterInfoInterface>;

namespace {
constexpr std::string_view Default_Show = "-", Connection_Value = "/";
constexpr int kEmptyPlace = -1;
constexpr Vec2 kChestBox{150, 150}, kStoreBox{100, 100};
}  // namespace

// The order matters: an icon's index here is also its index in rewaredItemIdArray and in the row's
// rewardShow.
std::array<Button*, 3> GeneralChapterInfoInterface::StoreIcons() const {
    return {storeRewardsIconImage1.Get(), storeRewardsIconImage2.Get(), storeRewardsIconImage3.Get()};
}

void GeneralChapterInfoInterface::Created() {
    startButton->clicked.Add([this] {
        Event_OnPlayGameButtonClick(ChapterModel::CurrentChapterInfo());
        Hide();
        Debug::Log("点击开始按钮 进入关卡进行游戏  需要判断是否体力足够！");
    });
    closeButton->clicked.Add([this] {
        Debug::Log("点击了关闭按钮 关闭这个UI界面返回选关页面！！");
        Hide();
    });
    BindTips();
    StartGlow(chestRewardSceneObject.Get(), "ChapterSelectUI");
}

void GeneralChapterInfoInterface::BindTips() {
    scoreButton->clicked.Add([this] {
        Debug::Log("展示分数说明页面");
        chapterTipInterface->ShowScoreTip(ChapterModel::CurrentChapterInfo().maximum_pass_count);
    });
    timeButton->clicked.Add([this] {
        Debug::Log("展示最快通关时间提示界面");
        chapterTipInterface->ShowTimeTip(ChapterModel::CurrentChapterInfo().fastest_pass_time);
    });
    boxButton->clicked.Add([this] {
        Debug::Log("展示宝箱进度提示页面");
        chapterTipInterface->ShowStageRewardTip(tableData->stageReward);
    });
    // Each handler copies its own place, so a click finds the id that ShowStoreRewards stored
    // last, even after the panel has been filled for another level.
    for (std::size_t place = 0; Button * icon : StoreIcons()) {
        icon->clicked.Add([this, place] {
            Debug::Log("展示奖励物品说明页面");
            chapterTipInterface->ShowItemTip(rewaredItemIdArray[place]);
        });
        ++place;
    }
    // Hide the chest, which would otherwise cover the tip.
    chapterTipInterface->Event_ShowTip.Add([this] { ShowChest(false); });
    chapterTipInterface->Event_HideTip.Add([this] { ShowChest(true); });
}

void GeneralChapterInfoInterface::InitData(int level) {
    // Must come first, because ShowChest and ShowStoreRewards read the row.
    tableData = ChapterModel::FindLevelData(level);
    Appear(false);
    chapterTipInterface->HideAll();
    titilText->SetText(L10NMgr::GetText(tableData->name));
    needApCountText->SetText(ComUtil::GetStringAdd(ComUtil::Text_x, ChapterModel::CurrentChapterStartAp()));

    const bool hasChest = tableData->stageReward != 0;
    ShowChest(true);
    boxSliderSceneObject->SetActive(hasChest);
    noneChestRewardText->SetActive(!hasChest);
    if (hasChest) FitObjectPicture(*boxIcon, tableData->stageReward, kChestBox);
    ShowStoreRewards();
    ShowRecords(ChapterModel::CurrentChapterInfo());
}

void GeneralChapterInfoInterface::ShowChest(bool isUncovered) {
    // Uncovering alone is not enough: a level whose stageReward is 0 keeps the chest and its glow
    // hidden, also after a tip closes.
    const bool isSeen = isUncovered && tableData->stageReward != 0;
    chestGlow->SetActive(isSeen);
    chestRewardSceneObject->SetActive(isSeen);
}

void GeneralChapterInfoInterface::ShowStoreRewards() {
    const bool hasRewards = tableData->freeReward1 && tableData->freeReward1->defaultLoot;
    storeRewardSceneObject->SetActive(hasRewards);
    noneStoreRewardText->SetActive(!hasRewards);
    const auto icons = StoreIcons();
    for (std::size_t place = 0; hasRewards && place < icons.size(); ++place) {
        // A row may list fewer rewards than there are icons: with two entries, place 2 gets
        // kEmptyPlace and its icon is hidden.
        const int id = place < tableData->rewardShow.size() ? tableData->rewardShow[place] : kEmptyPlace;
        rewaredItemIdArray[place] = id;
        icons[place]->Object().SetActive(id != kEmptyPlace);
        if (id != kEmptyPlace) FitObjectPicture(*icons[place]->Object().Get<Image>(), id, kStoreBox);
    }
}

void GeneralChapterInfoInterface::ShowRecords(const LocalChapterInfo& info) {
    // Values below 1 count as no record and are shown as a dash.
    scoreText->SetText(info.maximum_pass_count < 1 ? std::string(Default_Show) : TextOf(info.maximum_pass_count));
    timeText->SetText(info.fastest_pass_time < 1 ? std::string(Default_Show) : TimeOfDayText(info.fastest_pass_time));
    const int need = info.PassesForStageChest();
    boxSliderText->SetText(ComUtil::GetStringAdd(info.chest_stage_count, Connection_Value, need));
    // The casts avoid integer division: 2 of 5 stages give the text 2/5 and a fill of 0.4, while 7
    // of 5 are clamped to a full bar.
    boxSliderValue->SetFillAmount(Clamp01(static_cast<float>(info.chest_stage_count) / static_cast<float>(need)));
}
