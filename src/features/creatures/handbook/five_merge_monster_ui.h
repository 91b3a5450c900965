#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/task.h"
#include "features/creatures/handbook/monster_five_merge_model.h"
#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content_item.h"
#include "ui/windows/ui_base.h"

class Button;
enum class SelfEvent : int;
class ItemCell;
class Label;
class ProgressBar;
class QelWrapContent;
class SceneObject;
class Toggle;

/// An entry in the list of `FiveMergeMonsterUI`: one kind of creature, and the result of merging it.
class MergeMonsterItem : public QelWrapContentItem {
public:
    void Created() override;
    /// Shows the entry at this index of `fiveMergDataList`.
    void Show(std::size_t place);

    Event<void()> Event_OnToggleChange;
    Ref<ItemCell> leftCell, rightCell;
    Ref<Label> leftCountText, rightCountText;
    Ref<Toggle> toggle;

private:
    std::size_t offerIndex = 0;

    BOOST_DESCRIBE_CLASS(MergeMonsterItem, (QelWrapContentItem),
                         (leftCell, rightCell, leftCountText, rightCountText, toggle), (), ())
};

/// The panel of the handbook in which the player chooses the kinds of creatures to merge in groups of five.
class FiveMergeMonsterUI : public Component {
public:
    void Created() override;
    void Init();

    Ref<SceneObject> frame;
    Ref<QelWrapContent> offerList;
    Ref<Button> closeButton, mergeButton, mergeAllButton;

private:
    void ShowButtons();
    void Merge(SelfEvent event);

    ListOf<MergeMonsterItem, std::size_t> kinds;

    BOOST_DESCRIBE_CLASS(FiveMergeMonsterUI, (Component), (frame, offerList, closeButton, mergeButton, mergeAllButton),
                         (), ())
};

/// Runs the chosen merges in batches, shows their progress, and closes when they are done.
class MergeMonsterMergingBarUI : public UIBase {
public:
    void OnShow() override;

    Ref<SceneObject> frame;
    Ref<ProgressBar> slider;
    Ref<Label> loadingText;

private:
    Task Run(std::vector<FiveMergeData> offer);

    BOOST_DESCRIBE_CLASS(MergeMonsterMergingBarUI, (UIBase), (frame, slider, loadingText), (), ())
};
