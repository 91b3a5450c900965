#pragma once

#include <memory>
#include <vector>

#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class ParticleEmitter;
class QelSlider;
class QelWrapContent;
class VIPPrivilegePanel;
class VIPShopItem;
struct VipShopItemData;

/// Shows the player's VIP level and the VIP shop. Blocks touches while the slots play their unlock or refresh
/// animation.
class VIPUICtrl : public UIBase {
public:
    Event<void(bool)> Event_ParticalState;

    void OnCreate() override;
    void OnShow() override;
    void OnBecameTopCauseByOtherUIClose() override;
    void Step(float seconds) override;

    Ref<SceneObject> panel;
    Ref<Image> vipImage;
    Ref<QelSlider> scoreBar;
    Ref<Label> scoreText, diamondText, refreshPriceText, refreshTimeText;
    Ref<Button> closeButton, promoteButton, addDiamondButton, morePrivilegesButton, freeRefreshButton,
        diamondRefreshButton;
    Ref<ParticleEmitter> refreshParticle;
    Ref<QelWrapContent> shopList;
    /// One marker for each refresh. When all are lit, the next refresh offers only the best articles.
    Ref<SceneObject> markers;
    Ref<VIPPrivilegePanel> privilegePanel;

private:
    void RefreshLevel();
    void RefreshScore();
    void UpdateVIPTime();
    void RefreshUsingDiamondRText();
    void RefreshAllMountChange(bool playAnimation);
    void PlayPromoteButtonAnimation();
    void WaitForNewSlots();
    void FillShop(bool playAnimation);

    void OnCloseButonClick();
    void OnFreeRefreshButtonClick();
    void OnUsingDiamondRefreshButtonClick();
    void Event_VIPRefresh(bool playAnimation);
    void Event_LevelChange();
    void Event_DiamondChange(int change);
    void Event_OnVIPShopCreateWrapContentItem(SceneObject& row);
    void Event_OnVIPShopRefreshWrapContentItem(SceneObject& row, int index);
    void Event_BuyButtonClick(VIPShopItem& slot);
    void Event_BuyOver();

    std::vector<Ref<Image>> allImageList;
    /// the article that the player is about to buy
    std::shared_ptr<VipShopItemData> currentChoice;
    bool playRefreshAnimation = false;
    /// seconds until `refreshParticle` plays again
    float playVipRefreshParticale = 2;
    int shownSeconds = -1;

    BOOST_DESCRIBE_CLASS(VIPUICtrl, (UIBase),
                         (panel, vipImage, scoreBar, scoreText, diamondText, refreshPriceText, refreshTimeText,
                          closeButton, promoteButton, addDiamondButton, morePrivilegesButton, freeRefreshButton,
                          diamondRefreshButton, refreshParticle, shopList, markers, privilegePanel),
                         (), ())
};
