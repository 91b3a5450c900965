#pragma once

#include <vector>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "features/festival/merge_activity/monster_merge_activity_model.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class ItemCell;
class Label;
class ProgressBar;

/// Shows one task of the merge activity.
class MonsterMergeActivityItem : public Component {
public:
    void Created() override;
    void Init(const MonsterMergeData& task);
    /// Shows the task after a claim. If all its rewards are claimed, a stamp appears when the reward popup closes.
    void ReciveOver(const MonsterMergeData& task);

    Ref<ItemCell> rewardCell;
    Ref<Label> desText, rewardMountText;
    Ref<ProgressBar> progressBar;
    Ref<Button> recievebutton;
    Ref<Image> buttonAnimation, easterStreamerImage, mindImage;
    std::vector<Ref<Image>> imageList;  ///< the lines that appear beside the stamp

private:
    void ShowProgress();
    void ShowEasterEnterAnimation();
    void Stamp();
    void Claim();

    MonsterMergeData data;
    bool showAniamtion = false;
    Tween recievebuttonBreath;
    Sequence easterSequence;

    BOOST_DESCRIBE_CLASS(MonsterMergeActivityItem, (Component),
                         (rewardCell, desText, rewardMountText, progressBar, recievebutton, buttonAnimation,
                          easterStreamerImage, mindImage, imageList),
                         (), ())
};

/// The window with the tasks of the merge activity. It is opened as "MergeMonsterActivityUI".
class MonsterMergeActivityUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    std::vector<Ref<MonsterMergeActivityItem>> itemList;

private:
    void Redraw(int level);

    BOOST_DESCRIBE_CLASS(MonsterMergeActivityUI, (UIBase), (itemList), (), ())
};
