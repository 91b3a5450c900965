#pragma once

#include <string>
#include <vector>

#include "config/row.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;
class MecAnimEventTrigger;
struct LevelData;
struct LocalChapterInfo;

/// A card in the chapter selection: a locked chapter, an open one with its stars, or a challenge with its stages.
class ChapterItem : public QelWrapContentItem {
public:
    Event<void(ChapterItem&)> Event_SelectObject;

    const RowPtr<LevelData>& TableData() const { return tabledata; }
    void SetTableData(RowPtr<LevelData> row);
    const LocalChapterInfo* CacheData() const;  ///< null if the card does not show a chapter yet
    /// Updates the card. Call `SetTableData` first.
    void SetCacheData(const LocalChapterInfo& info);
    /// Updates only the stars, and undoes the changes that the unlocking animation has made to the card.
    void ChapterItemRefreshUI();
    void SetSelected(bool isSelected);

    void ComputeItemSize() override;
    void Created() override;
    void Step(float seconds) override;

    std::vector<Ref<Image>> starImages;
    Ref<SceneObject> starSceneObject, sliderSceneObject, challengeBanner, swordAnimation, leftImage, rightImage, hand;
    Ref<Image> sliderValue, outline, lockedLogo, icon;
    Ref<Label> nameText, runingText;
    Ref<MecAnimEventTrigger> mecAnimEventTrigger;
    Ref<Button> itemButton;

private:
    void RefreshItemUI(bool isOpen);
    void ResetAnimationChange();
    void ShowStars(int count);
    void OnItemButtonClick() { Event_SelectObject(*this); }
    void OnMecAnimEventTrigger(const std::string& eventName);

    RowPtr<LevelData> tabledata;
    int cacheData = 0;  ///< index of the chapter's record; a pointer would become invalid at the next login
    bool isPlaying = false;
    float playingTextTimer = 0;
    int playingTextAnimIndex = 0;

    BOOST_DESCRIBE_CLASS(ChapterItem, (QelWrapContentItem),
                         (starImages, starSceneObject, sliderSceneObject, challengeBanner, swordAnimation, leftImage,
                          rightImage, hand, sliderValue, outline, lockedLogo, icon, nameText, runingText,
                          mecAnimEventTrigger, itemButton),
                         (), ())
};
