#pragma once

#include "config/dm_data_id.h"
#include "core/player/player_state.h"
#include "core/text/hex_color.h"
#include "ui/windows/ui_base.h"

class ActivityTagComponent;
class Image;
class Label;
class LimitTagComponent;
class PayTagComponent;
class ShopTab;
class ShopTagComponent;

enum class SelfEvent : int;

/// The pages of the shop.
enum class ShopTag : int { LimitShop, LevelShop, EggShop, CommonShop, PaidGoodsShop, FestivalShop, ActivityShop };

/// The shop window, with a tab for each kind of goods.
class ShopUICtrl : public UIBase {
public:
    static constexpr Color Tab_Inavtive_Color{1, 1, 1, 0.3f};
    static constexpr Vec2 Tab_Active_Size_For_Limit{226, 80}, Tab_InActive_Size_For_Limit{226, 79},
        Tab_Active_Size_For_Other{176, 80}, Tab_InActive_Size_For_Other{176, 79};
    /// The current page, which is remembered while the window is closed.
    static inline auto& currentTag = PlayerState<ShopTag>();

    /// Opens the shop if necessary, and shows this page. On maps where the shop sells only goods for real money, shows
    /// those instead.
    static void ShowTag(ShopTag tag);
    /// Opens the page on which the player can get this currency.
    static void ShowFor(DMDataID currency);
    /// Scrolls the goods to the chests, which may hold coins and stone. Does nothing on other pages of the shop.
    static void RevealChests();
    void RefrshUI(ShopTag tag);

    void OnCreate() override;
    void OnShow() override;
    void OnShow(const std::any&) override { OnShow(); }
    void Step(float seconds) override;

    Ref<ActivityTagComponent> activityTagComponent;
    Ref<ShopTagComponent> commonTagComponent;
    Ref<LimitTagComponent> limitTagComponent;
    Ref<PayTagComponent> payTagComponent;
    Ref<ShopTab> limitTab, eggTab, activityTab, buildingTab, purchaseTab;
    Ref<Image> bgMask;
    Ref<SceneObject> purchaseShopBG, otherShopBG;
    Ref<Label> limitTimeText, activityShopCountdown, activityRefreshTime;

private:
    void RefreshUI();
    void RefreshLocks();
    void RefreshTabUnlocked(const ShopTab& selected);
    void RefreshRedPoint();
    void RefreshCountdowns();
    void OnTabClick(ShopTag tag, SelfEvent event);
    void OnBuildingTabClick();

    int shownSecond = -1;  ///< server time of the last countdown update, in seconds; -1 forces an update

    BOOST_DESCRIBE_CLASS(ShopUICtrl, (UIBase),
                         (activityTagComponent, commonTagComponent, limitTagComponent, payTagComponent, limitTab,
                          eggTab, activityTab, buildingTab, purchaseTab, bgMask, purchaseShopBG, otherShopBG,
                          limitTimeText, activityShopCountdown, activityRefreshTime),
                         (), ())
};
