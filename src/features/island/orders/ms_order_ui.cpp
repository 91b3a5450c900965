/*
 * Switches the orders window between its three tabs and fills the list of the open one. A tab
 * choice runs through `tabs`, whose `selected` event stores `currentTag` and then calls
 * `RefreshUI`. Completed, skipped, expired and refilled orders also lead to `RefreshOrders`, which
 * does nothing while another tab is open.
 */
#include "features/island/orders/ms_order_ui.h"

#include "account/analytics/tdga_model.h"
#include "core/player/com_util.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/orders/player_list_component.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/tab_bar.h"

template class RegisterClass<MSOrderUI>;

namespace {
// Returns true in each case, so as `mayOpen` it counts the tap without blocking the tab.
bool CountTouch(int index) {
    const auto tab = static_cast<MountainsSeasOrderEnum>(index);
    if (tab != MountainsSeasOrderEnum::Order) {
        TDGAModel::UserRightEvent(SelfEvent::MS_ButtonClick, "统计各按钮点击次数",
                                  tab == MountainsSeasOrderEnum::Player ? "订单界面角色标签" : "订单界面物资标签");
    }
    return true;
}
}  // namespace

void MSOrderUI::OnCreate() {
    orders.Bind(*orderListComponent);
    materials.Bind(*orderMaterialsListComponent, [](MSOrderRewardItem& cell, const Article& held) {
        cell.Init(ComUtil::GetSprite(TextOf(held.id)), Format("x{0}", held.count));
    });
    playerListComponent->Init();
    tabs->mayOpen = &CountTouch;
    tabs->touchedAgain.Add([this](int index) {
        CountTouch(index);
        // A repeated tap reloads the backpack but leaves the other tabs as they are.
        if (currentTag == MountainsSeasOrderEnum::Materials) RefreshMaterials();
    });
    tabs->selected.Add([this](int index) {
        currentTag = static_cast<MountainsSeasOrderEnum>(index);
        RefreshUI();
    });
    for (auto* event : {&MSNpcModel::Event_NPCOrderComplete, &MSNpcModel::Event_NPCOrderSkip,
                        &MSNpcModel::Event_NPCOrderExpiredComplete, &MSNpcModel::Event_RefreshTimeOver})
        event->Add(this, &MSOrderUI::RefreshOrders);
}

void MSOrderUI::OnShow() {
    UIBase::OnShow();
    RefrshUI(currentTag);
    // A window closed during a row's animation could otherwise reopen with its touches still
    // blocked.
    animationMask->SetActive(false);
}

void MSOrderUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // Throws `std::bad_any_cast` if the parameter is of another type, even a plain `int`.
    RefrshUI(std::any_cast<MountainsSeasOrderEnum>(param1));
    animationMask->SetActive(false);
}

void MSOrderUI::RefrshUI(MountainsSeasOrderEnum tab) {
    tabs->Select(static_cast<int>(tab));
}

void MSOrderUI::RefreshUI() {
    if (currentTag == MountainsSeasOrderEnum::Player) return playerListComponent->RefreshContent();
    if (currentTag == MountainsSeasOrderEnum::Materials) return RefreshMaterials();
    RefreshOrders();
}

/// Shows all orders, beginning with those of the islander who is needed for the next area.
void MSOrderUI::RefreshOrders() {
    if (currentTag != MountainsSeasOrderEnum::Order) return;
    auto slots = MSNpcModel::GetOrderList();
    // Stable, so both groups keep their order: if only B of A, B, C has priority, the result is B,
    // A, C.
    std::ranges::stable_partition(slots,
                                  [](const auto& slot) { return MSNpcModel::GetPlayerData(*slot)->priorityShow; });
    orders.Show(std::move(slots));
}

void MSOrderUI::RefreshMaterials() {
    // A copy, because removing the empty lines must not change the backpack itself.
    std::vector<Article> held = MSModel::backPackList;
    std::erase_if(held, [](const Article& line) { return line.count == 0; });
    materials.Show(std::move(held));
}

void MSOrderUI::RefreshSpecifiedOrder(const std::shared_ptr<NPCOrderData>& slot) {
    const auto& slots = orders.Items();
    // Compares pointers, so it needs the slot object itself, not an equal copy. A slot that isn't
    // listed causes no scrolling.
    const auto found = std::ranges::find(slots, slot);
    if (found != slots.end()) orders.ScrollTo(static_cast<int>(found - slots.begin()));
}
