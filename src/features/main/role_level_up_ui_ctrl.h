#pragma once

#include <memory>
#include <vector>

#include "ui/windows/ui_base.h"

class AlphaGroup;
class Button;
class Image;
class Label;
class MSGloryRewardSubItem;
class Rectangle;
class Skeleton;
struct MSNpcData;

/// Celebrates an islander's new level: shows the old look, a burst of light, the new look, and then the rewards. The
/// parameter is a `std::shared_ptr<MSNpcData>`.
class RoleLevelUpUICtrl : public UIBase {
public:
    void OnCreate() override;
    using UIBase::OnShow;
    void OnShow(const std::any& param1) override;

    Ref<Label> levelUpDesText;
    Ref<Button> okButton, playButton;
    Ref<Rectangle> roleAnchor;
    Ref<SceneObject> role;
    Ref<Skeleton> roleSkeleton;
    Ref<Image> roleImage;  ///< for islanders without a skeleton
    Ref<AlphaGroup> rewardPanel;
    std::vector<Ref<MSGloryRewardSubItem>> subItemList;
    Ref<Skeleton> lettering, lightBurst, backLight, stars;

private:
    void ShowLook(int npcId);
    void ShowRewards();
    void InitAnimation();
    void PlayAnimation();
    void LightUp();
    void ShowResults();

    std::shared_ptr<MSNpcData> npcData;

    BOOST_DESCRIBE_CLASS(RoleLevelUpUICtrl, (UIBase),
                         (levelUpDesText, okButton, playButton, roleAnchor, role, roleSkeleton, roleImage, rewardPanel,
                          subItemList, lettering, lightBurst, backLight, stars),
                         (), ())
};
