#pragma once

#include <vector>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "monsters/merge_activity/monster_merge_activity_model.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class ItemCell;
class Label;
class ProgressBar;

/// One task of the merge activity.
class MonsterMergeActivityItem : public Component {
public:
    void Created() override;
    void Init(const MonsterMergeData& task);
    /// Updates the card after a claim. If the task is finished, its stamp appears once the reward popup has closed.
    void ReciveOver(const MonsterMergeData& task);

    Ref<ItemCell> rewardCell;
    Ref<Label> desText, rewardMountText;
    Ref<ProgressBar> progressBar;
    Ref<Button> recievebutton;
    Ref<Image> buttonAnimation, easterStreamerImage, mindImage;
    std::vector<Ref<Image>> imageList;  ///< the lines beside the stamp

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
