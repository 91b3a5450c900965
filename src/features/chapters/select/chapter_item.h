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

/// A card in the gallery of chapters: locked, or open with its stars, or a challenge with its stages.
class ChapterItem : public QelWrapContentItem {
public:
    Event<void(ChapterItem&)> Event_SelectObject;

    const RowPtr<LevelData>& TableData() const { return tabledata; }
    void SetTableData(RowPtr<LevelData> row);
    const LocalChapterInfo* CacheData() const;  ///< null for a card that shows nothing yet
    /// Draws the card; its row must be set first.
    void SetCacheData(const LocalChapterInfo& info);
    /// Draws only the stars anew.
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
    int cacheData = 0;  ///< index of its record; the records are made anew at each login
    bool isPlaying = false;
    float playingTextTimer = 0;
    int playingTextAnimIndex = 0;

    BOOST_DESCRIBE_CLASS(ChapterItem, (QelWrapContentItem),
                         (starImages, starSceneObject, sliderSceneObject, challengeBanner, swordAnimation, leftImage,
                          rightImage, hand, sliderValue, outline, lockedLogo, icon, nameText, runingText,
                          mecAnimEventTrigger, itemButton),
                         (), ())
};
