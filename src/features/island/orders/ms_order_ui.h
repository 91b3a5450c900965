#pragma once

#include <memory>

#include "config/rows/loot_rows.h"
#include "features/island/orders/ms_order_item.h"
#include "features/island/orders/ms_order_reward_item.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class PlayerListComponent;
class TabBar;
struct NPCOrderData;

/// The tabs of the orders window. The window's parameter is one of them.
enum class MountainsSeasOrderEnum : int { Order, Player, Materials };

/// The window with the islanders' orders, the islanders themselves, and the backpack.
class MSOrderUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnShow(const std::any& param1) override;

    void RefrshUI(MountainsSeasOrderEnum tab);
    void RefreshSpecifiedOrder(const std::shared_ptr<NPCOrderData>& slot);  ///< scrolls to the slot

    MountainsSeasOrderEnum currentTag = MountainsSeasOrderEnum::Player;

    Ref<TabBar> tabs;
    Ref<QelWrapContent> orderListComponent, orderMaterialsListComponent;
    Ref<PlayerListComponent> playerListComponent;
    Ref<SceneObject> animationMask;  ///< blocks all touches while a row plays its animation
    Ref<SceneObject> lingshiTipFlyPostion;

private:
    void RefreshUI();
    void RefreshOrders();
    void RefreshMaterials();

    ListOf<MSOrderItem, std::shared_ptr<NPCOrderData>> orders;
    ListOf<MSOrderRewardItem, Article> materials;

    BOOST_DESCRIBE_CLASS(MSOrderUI, (UIBase),
                         (tabs, orderListComponent, orderMaterialsListComponent, playerListComponent, animationMask,
                          lingshiTipFlyPostion),
                         (), ())
};
