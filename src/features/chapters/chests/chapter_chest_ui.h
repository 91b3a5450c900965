#pragma once

#include <vector>

#include "features/activities/activity_page.h"
#include "features/chapters/chapter_panel.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;
class QelWrapContent;
struct ChapterChestData;

/// One slot on the page of chests. Its button starts the unlocking, opens the chest early for gems, or opens a ready
/// chest.
class ChapterChestItem : public QelWrapContentItem {
public:
    /// Raised when the player wants to unlock a chest while another one is unlocking. The chest can then only be opened
    /// for gems.
    Event<void(const ChapterChestData&)> Event_ShowEnsurePanel;

    const ChapterChestData* Data() const;
    void SetData(const ChapterChestData& slot);

    void Created() override;
    void Step(float seconds) override;

    Ref<Label> des, time, btnText, tipText, gemText, lockText, prgress;
    Ref<Image> bg, nameBG, chestImage, multiFunctionImage;
    Ref<Button> multiFunctionBtn;
    Ref<SceneObject> emptyImage;

private:
    void RefreshItem(const ChapterChestData& slot);
    void ShowChest(const ChapterChestData& slot);
    void RefreshPriceColor();
    void BtnFunction();

    int pos = -1;
    int shownSeconds = -1;

    BOOST_DESCRIBE_CLASS(ChapterChestItem, (QelWrapContentItem),
                         (des, time, btnText, tipText, gemText, lockText, prgress, bg, nameBG, chestImage,
                          multiFunctionImage, multiFunctionBtn, emptyImage),
                         (), ())
};

/// Asks whether to open a chest for gems because another one is unlocking.
class ChestEnsurePanel : public ChapterPanel {
public:
    void OnShow(const ChapterChestData& slot);
    /// Hides the panel if the chest no longer has to wait for another chest.
    void HideWhenSettled();
    void Created() override;

    Ref<Label> title, time, needGemCount;
    Ref<Button> buyBtn, closeBtn;
    Ref<Image> chestImage;

private:
    void Buy();

    int pos = -1;
    int price = 0;

    BOOST_DESCRIBE_CLASS(ChestEnsurePanel, (ChapterPanel), (title, time, needGemCount, buyBtn, closeBtn, chestImage),
                         (), ())
};

/// The page with the player's chapter chests, in the window `AllActivityUI`.
class ChapterChestUI : public ActivityPage {
public:
    void ShowUI();

    void Init(const Activity&) override { ShowUI(); }
    bool HasRedDot() const override;
    void Created() override;

    Ref<QelWrapContent> scrollComponent;
    Ref<ChestEnsurePanel> ensurePanel;
    Ref<SceneObject> flyPos;

private:
    void RefreshItemList();
    void ShowEnsurePanel(const ChapterChestData& slot);
    void ShowAnim(int objectId, int pos);

    BOOST_DESCRIBE_CLASS(ChapterChestUI, (ActivityPage), (scrollComponent, ensurePanel, flyPos), (), ())
};
