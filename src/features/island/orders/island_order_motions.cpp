/*
 * Plays the motions for a completed order: the rewards fly off the card, and a second later the
 * card's portrait and skeleton move and its `NewOrderAnimation` starts. Both steps work on the
 * shared `animationItem`, which must be set before the first one. Either window may be closed; its
 * flights are then left out, but the second step still follows.
 */
#include "ui/animations/island_order_motions.h"

#include "config/rows/island_rows.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "engine/ui/image.h"
#include "features/island/orders/ms_order_item.h"
#include "features/island/orders/ms_order_ui.h"
#include "features/island/screen/ms_ui_ctrl.h"
#include "map/fly_icons/ms_tip_fly_mgr.h"
#include "ui/animations/timeline.h"
#include "ui/windows/ui_mgr.h"

constinit Ref<MSOrderItem> IslandOrderMotions::animationItem;

namespace {
void Fly(std::string_view icon, int count, const Image& from, const SceneObject& to) {
    MSTipFlyMgr::PlayFlyAnimations(icon, count, from.Object().Position(), to.Position(), MSTipFlyType::UIToUI, nullptr);
}
}  // namespace

void IslandOrderMotions::PlayOrderCompeleteAnimation(std::function<void()> callback) {
    MSOrderItem& card = *animationItem;
    const RowPtr<OrderData>& order = card.OrderRow();
    auto* orders = UIMgr::GetUI<MSOrderUI>("MSOrderUI");
    // The card keeps the callback; nothing here calls it.
    card.Event_OrderAnimationFinish = std::move(callback);
    if (orders) {
        orders->animationMask->SetActive(true);
        // The list holds an id followed by its count, so with fewer than two numbers there is
        // nothing to fly.
        if (order->reward.size() >= 2)
            Fly(TextOf(order->reward[0]), order->reward[1], *card.RewardImage(0), *orders->lingshiTipFlyPostion);
    }
    if (auto* island = UIMgr::GetUI<MSUICtrl>("MSUI")) {
        island->PlayFlyInAnimationFromUIElement_Exp(card.RewardImage(1)->Object(), order->renownExp);
    }
    if (orders) Fly("role_exp_92701", order->characterExp, *card.RewardImage(2), card.playerIconImage->Object());
    TimerMgr::OpenOneTimerWithSecond(1, [] { TipFlyPlayerCallback(); });
}

void IslandOrderMotions::TipFlyPlayerCallback() {
    if (!animationItem) return;  // null if the player has left the island
    MSOrderItem& card = *animationItem;
    card.baoSkeleton->Object().SetActive(true);
    card.baoSkeleton->Initialize();
    Timeline line;
    // The portrait grows to 1.2 times its size in 0.15 seconds and shrinks back in the next 0.15.
    line.Scale(card.playerIconImage->Object(), {{0, 0.15f, 1.2f}, {0.15f, 0.15f, 1}});
    card.baoSkeleton->Play(0, "idle", false);
    card.NewOrderAnimation();
}
