/*
 * Declares a panel whose public Ref fields point to the scene parts it fills, while the private
 * part keeps the data of the level shown. InitData sets that data, and the button handlers
 * connected in Created read it later.
 */
#pragma once

#include <array>

#include "config/row.h"
#include "engine/base/event.h"
#include "features/chapters/chapter_panel.h"

class Button;
class ChapterSelectTipInterface;
class Image;
class Label;
struct LevelData;
struct LocalChapterInfo;

/// Shows the price and the rewards of a chapter without a time limit, and the player's records in it.
class GeneralChapterInfoInterface : public ChapterPanel {
public:
    // Raised by the start button, before the panel hides itself.
    Event<void(const LocalChapterInfo&)> Event_OnPlayGameButtonClick;

    /// Shows the panel. `level` must be the index of the current chapter.
    void InitData(int level);
    void Created() override;

    Ref<ChapterSelectTipInterface> chapterTipInterface;
    Ref<Label> titilText, scoreText, timeText, boxSliderText, needApCountText;
    Ref<SceneObject> chestGlow, chestRewardSceneObject, boxSliderSceneObject, noneChestRewardText;
    Ref<SceneObject> storeRewardSceneObject, noneStoreRewardText;
    Ref<Button> storeRewardsIconImage1, storeRewardsIconImage2, storeRewardsIconImage3;
    Ref<Image> boxSliderValue, boxIcon;
    Ref<Button> scoreButton, timeButton, boxButton, startButton, closeButton;

private:
    std::array<Button*, 3> StoreIcons() const;
    void BindTips();
    void ShowChest(bool isUncovered);
    void ShowStoreRewards();
    void ShowRecords(const LocalChapterInfo& info);

    RowPtr<LevelData> tableData;
    // The ids behind the three store icons, by place, with -1 for an empty one; a click on an icon
    // looks up its tip here.
    std::array<int, 3> rewaredItemIdArray{};

    // Lists the scene references for Boost.Describe, so a new one has to be added here to be found
    // by reflection. The two empty lists are for protected and private members.
    BOOST_DESCRIBE_CLASS(GeneralChapterInfoInterface, (ChapterPanel),
                         (chapterTipInterface, titilText, scoreText, timeText, boxSliderText, needApCountText,
                          chestGlow, chestRewardSceneObject, boxSliderSceneObject, noneChestRewardText,
                          storeRewardSceneObject, noneStoreRewardText, storeRewardsIconImage1, storeRewardsIconImage2,
                          storeRewardsIconImage3, boxSliderValue, boxIcon, scoreButton, timeButton, boxButton,
                          startButton, closeButton),
                         (), ())
};
