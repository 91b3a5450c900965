/*
 * Declares the window for a single miracle and the list entry for its harvest. The window holds a
 * reference to the piece together with the experience and seconds it last drew, so that its step
 * function can tell when a redraw is due.
 */
#pragma once

#include "config/rows/loot_rows.h"
#include "engine/scene/pooled_ref.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class IslandPiece;
class Label;
class MSGloryRewardSubItem;
class ObjectGradeStar;
class PriceButton;
class ProgressBar;

/// One item of a miracle's harvest.
class MiracleRewardItem : public Component {
public:
    void Show(const Article& data);

    Ref<MSGloryRewardSubItem> item;
    // Hides the amount when false. It is among the described members, so it can differ between
    // layouts.
    bool showCount = true;

    BOOST_DESCRIBE_CLASS(MiracleRewardItem, (Component), (item, showCount), (), ())
};

/// Shows a miracle's stars, its harvest now and at the next star, and the time until the harvest. The parameter is the
/// miracle.
class MiracleMsgUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void Step(float seconds) override;

    Ref<Label> nameText, levelText, currentText, nextText, feedText, timeText, progressText, collectButtonText;
    Ref<QelWrapContent> currentList, nextList;
    Ref<SceneObject> nextHarvest;
    Ref<ObjectGradeStar> objectGradeStar;
    Ref<ProgressBar> expSlider;
    Ref<PriceButton> skipButton;
    Ref<Button> collectButton, helpButton;

private:
    void ShowGrowth();
    void ShowHarvests();
    void ShowStars();
    void ShowWait();
    // Worked out afresh on each call, since the remaining time keeps falling.
    int SkipPrice() const;
    void OnCollectButtonClick();
    void OnSkipButtonClick();

    // Becomes null when the piece is replaced, so test it before use in `Step` and in the button
    // handlers.
    PooledRef<IslandPiece> miracle;
    ListOf<MiracleRewardItem, Article> currentRewardList, nextRewardTextList;
    // Whole seconds as last drawn, or -1 when no wait was open.
    int shownSeconds = 0;
    std::int64_t shownExp = 0;

    BOOST_DESCRIBE_CLASS(MiracleMsgUI, (UIBase),
                         (nameText, levelText, currentText, nextText, feedText, timeText, progressText,
                          collectButtonText, currentList, nextList, nextHarvest, objectGradeStar, expSlider, skipButton,
                          collectButton, helpButton),
                         (), ())
};
