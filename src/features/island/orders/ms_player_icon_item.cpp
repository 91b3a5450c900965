/*
 * Draws the bubble for an order over an islander, and opens the orders window at that order when
 * tapped. `Init` must run before a tap can find its order, since it stores the slot that the tap
 * passes on.
 */
#include "features/island/orders/ms_player_icon_item.h"

#include "account/analytics/tdga_model.h"
#include "core/player/com_util.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "features/island/island_tools.h"
#include "features/island/ms_npc_model.h"
#include "features/island/orders/ms_order_ui.h"
#include "map/objects/widgets/board_canvas.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MSPlayerIconItem>;

void MSPlayerIconItem::Created() {
    orderButton->clicked.Add(this, &MSPlayerIconItem::OnOrderButtonClick);
}

void MSPlayerIconItem::Init(const std::shared_ptr<NPCOrderData>& slot) {
    data = slot;
    ShowOnBoard(Object());
    orderButtonImage->SetPicture(island::Sprite(slot->State() == OrderState::LimitOrder ? "ms_tip_s" : "ms_tip_s_n"));
    if (slot->needList.empty()) return;
    // With several materials, only the first is pictured.
    orderIconImage->SetPicture(ComUtil::GetSprite(TextOf(slot->needList.front().id)));
    completeImage->SetActive(MSNpcModel::OrderCanFinish(*slot));
}

void MSPlayerIconItem::OnOrderButtonClick() {
    if (!island::AreOrdersOpen()) return;
    // Opened on the order tab first, because `RefreshSpecifiedOrder` searches the list that this
    // tab fills.
    auto* window = UIMgr::ShowUI<MSOrderUI>("MSOrderUI", MountainsSeasOrderEnum::Order);
    TDGAModel::UserRightEvent(SelfEvent::MS_OpenOrderUIWay, "统计玩家通过不同渠道打开订单界面的次数",
                              "点击NPC头顶Icon");
    if (window) window->RefreshSpecifiedOrder(data);
}
