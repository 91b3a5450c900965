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

/// Shows the player's VIP level and the VIP shop. Touches are blocked while slots are unlocked or refreshed.
class VIPUICtrl : public UIBase {
public:
    Event<void(bool)> Event_ParticalState;

    void OnCreate() override;
    void OnShow() override;
    void Step(float seconds) override;

    Ref<SceneObject> panel;
    Ref<Image> vipImage;
    Ref<QelSlider> scoreBar;
    Ref<Label> scoreText, diamondText, refreshPriceText, refreshTimeText;
    Ref<Button> closeButton, promoteButton, addDiamondButton, morePrivilegesButton, freeRefreshButton,
        diamondRefreshButton;
    Ref<ParticleEmitter> refreshParticle;
    Ref<QelWrapContent> shopList;
    Ref<SceneObject> markers;  ///< one child for each refresh until the one with only the best articles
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
    /// The chosen article. This does not point to the article's row, because the list may reuse the row for another
    /// article.
    std::shared_ptr<VipShopItemData> currentChoice;
    bool playRefreshAnimation = false;
    /// seconds until the particles play again, which announce the refresh with only the best articles
    float playVipRefreshParticale = 2;
    int shownSeconds = -1;

    BOOST_DESCRIBE_CLASS(VIPUICtrl, (UIBase),
                         (panel, vipImage, scoreBar, scoreText, diamondText, refreshPriceText, refreshTimeText,
                          closeButton, promoteButton, addDiamondButton, morePrivilegesButton, freeRefreshButton,
                          diamondRefreshButton, refreshParticle, shopList, markers, privilegePanel),
                         (), ())
};
