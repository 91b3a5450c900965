// The part of `MSNpcModel` that completes an order, and lets the player skip the wait for the next one.

#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/time/timer_mgr.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/ms_resource_not_enough_ui.h"
#include "features/island/orders/ms_order_item.h"
#include "features/island/orders/order_reports.h"
#include "features/island/pieces/island_piece.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace {
using Finish = GameProto::Davidiv_finish_order_event;

void GrantLevelRewards(const MSNpcData& npc, int formerId, Finish& report) {
    int stones = 0, stamina = 0;
    // Starts after the former id, so a rise from 1203 to 1205 pays for 1204 and 1205. Without a
    // rise the loop doesn't run, and both currencies are reported as 0.
    for (int id = formerId + 1; id <= npc.npcId; ++id) {
        const auto level = TableDataMgr::GetSingleCharacterDate(id);
        // The amounts stand at indexes 1 and 3, so a shorter list pays nothing.
        if (level->reward.size() < 4) continue;
        stones += level->reward[1];
        stamina += level->reward[3];
    }
    for (const auto& [currency, count] : {std::pair(DMDataID::Lingshi, stones), {DMDataID::MSStrenght, stamina}}) {
        if (count > 0) ComUtil::ChangeDirectModificationData(currency, count);
        (*report.mutable_upgrade_reward())[static_cast<int>(currency)] = std::max(count, 0);
    }
}

/// Places the rewards on the board. Those that find no room are kept by the islander until the player taps it.
void PutOutRewards(const OrderData& order, MapObject* islander, Finish& report) {
    const Vec3 from = TrophyBallMgr::MiddleOfView();
    for (std::size_t i = 0; i + 1 < order.reward.size(); i += 2) {
        const int id = order.reward[i];
        int left = order.reward[i + 1];
        // `left` drops after each successful placement. With 5 pieces and room for 3, the loop
        // breaks with 2 left, which go to the islander's store and into the report's `stock`.
        for (; left > 0; --left) {
            const MapObject* placed = island::PutOut(from, id);
            if (!placed) break;
            *report.add_add_list() = island::CoordOf(*placed);
        }
        if (left < 1 || !islander) continue;
        IslandPiece::Of(*islander).AddToStore(id, left);
        (*report.mutable_stock())[id] += left;
    }
}

void ReplaceByLevel(MapObject& islander, int newId) {
    const Point anchor = islander.StaticPos();
    // Copied, because the list is cleared when the islander's object returns to its pool.
    const std::vector<Article> store = IslandPiece::Of(islander).StoreDataList();
    // The anchor and the store have to be read before this, because the object goes back to its
    // pool and `islander` must not be used afterwards.
    MapMgr::RemoveMapObjectEntity(islander);
    MapObject* grown = MapMgr::AddMapObjectOnGrid(anchor, newId);
    if (grown && !store.empty()) IslandPiece::Of(*grown).AddToStore(store);
}
}  // namespace

void MSNpcModel::SkipOrderTime(NPCOrderData& slot) {
    const Npc npc = GetPlayerData(slot);
    if (!npc || slot.State() != OrderState::RefreshOrder) return;
    // Computed before `Refill`, which changes the timer that the price depends on.
    const int price = MSModel::TimeToGem(slot.orderForm.RemainTime());
    if (ComUtil::GetDirectModificationDataCount(DMDataID::Gem) < price)
        return MSResourceNotEnoughUI::Tell(DMDataID::Gem, price);
    npc->Refill(slot, price);
    // Still waiting means that no order could be drawn, so the player keeps the gems.
    if (slot.State() == OrderState::RefreshOrder) return;
    if (price > 0) ComUtil::ChangeDirectModificationData(DMDataID::Gem, -price);
    Event_NPCOrderSkip();
}

void MSNpcModel::CompleteOrder(NPCOrderData& slot, MSOrderItem& row) {
    const Npc npc = GetPlayerData(slot);
    // A row that is playing its animation blocks further completions, since `animationItem` holds
    // a single row.
    if (!npc || slot.State() == OrderState::RefreshOrder || AnimMgr::animationItem) return;
    if (!OrderCanFinish(slot)) {
        if (auto* window = UIMgr::ShowUI<MSResourceNotEnoughUI>("MSResourceNotEnoughUI")) window->SetOrder(slot, row);
        return;
    }
    // Set before the order is handled: `CompleteOrderHandle` reads it to start the animation, and
    // the list refresh at its end must find the row celebrating, or the finished order would
    // vanish at once.
    AnimMgr::animationItem = &row;
    CostGemCompleteOrder(slot);  // nothing is missing, so this costs no gems
}

void MSNpcModel::CostGemCompleteOrder(NPCOrderData& slot) {
    const Npc npc = GetPlayerData(slot);
    if (!npc || slot.State() == OrderState::RefreshOrder) return;
    // Taken before the deletion, which changes the counts that `available` and `missing` are based
    // on.
    const auto coverage = MSModel::CheckBackPackData(slot.needList);
    MSModel::DelBackPackData(slot.needList);
    CompleteOrderHandle(npc, slot, coverage.available, GetCostGemCount(coverage.missing));
}

void MSNpcModel::CompleteOrderHandle(const Npc& npc, NPCOrderData& slot, const std::vector<Article>& consumed,
                                     int gems) {
    // A copy, because `slot.CompleteOrder` clears `slot.data` and the order's id is needed
    // afterwards.
    const RowPtr<OrderData> order = slot.data;
    const int formerId = npc->npcId;
    MapObject* islander = npc->npcMapObject();
    Finish report;
    report.set_role_id(formerId);
    report.set_order_index(slot.index);
    report.set_cur_time(TimerMgr::MServerTimestampLong());
    for (const auto& [id, count] : consumed) (*report.mutable_consume())[id] = count;
    report.set_cost_diamond(gems);
    report.set_renown_exp(order->renownExp);
    report.set_role_exp(order->characterExp);
    if (islander) *report.mutable_role_position() = island::CoordOf(*islander);

    // Remembered for `OnOrderShowOver`, which is passed on as a callback without arguments.
    showRewardNpcData = npc;
    if (gems > 0) ComUtil::ChangeDirectModificationData(DMDataID::Gem, -gems);
    MSGloryModel::AddExp(order->renownExp);
    // Can raise several levels and change `npcId`, `level` and `date`, which is why `formerId` was
    // saved above.
    npc->SetExp(npc->exp + order->characterExp);
    const bool hasGrown = npc->npcId != formerId;
    GrantLevelRewards(*npc, formerId, report);
    // Comes before `ReplaceByLevel`, so that leftovers put into the old object's store move to the
    // new one.
    PutOutRewards(*order, islander, report);
    if (hasGrown) TellGuidesOfLevel();
    if (AnimMgr::animationItem) AnimMgr::PlayOrderCompeleteAnimation(hasGrown ? &OnOrderShowOver : nullptr);
    if (hasGrown && islander) ReplaceByLevel(*islander, npc->npcId);

    // Comes after `SetExp`, so the cooldown is that of the new level. This also sets the end time
    // that is reported as `refresh_time`.
    slot.CompleteOrder(TimerMgr::MServerTimestampLong(), npc->date->orderCooldown);
    report.set_refresh_time(slot.orderForm.overTimeStamp);
    report.set_upgrade(hasGrown);
    order_reports::MS_FinishOrder_Server(order->id, report);
    CheckOrderCount(*npc);
    RefreshNpcIcon();
    // Raised last, so that listeners find the slot already waiting and the experience updated.
    Event_NPCOrderComplete();
}

void MSNpcModel::TellGuidesOfLevel() {
    using enum TutorialSection;
    constexpr int kBeforeDelivery = 35009;
    // Looked up here because a rise of any islander leads to this method, while the guides depend
    // on this one's level.
    const Npc guide = GetPlayerData(kGuideNpc);
    if (!guide) return;
    // A guide that is complete, or has not got beyond 35009, is left alone.
    if (guide->level > 1 && !GuideProgress::IsTutorialComplete(MSNpcOrderGuide) &&
        GuideProgress::GetSectionIndex(MSNpcOrderGuide) > kBeforeDelivery)
        GuideProgress::HideCurrentStep(MSNpcOrderGuide);
    if (guide->level > 2) island::CompleteGuide(MSCollectTipFinishGuide);
}

void MSNpcModel::OnOrderShowOver() {
    if (!showRewardNpcData) return;
    // Not after `RoleLevelUpUI`: the player may already be about to tap the close button.
    if (UIMgr::IsOpen("MSOrderUI")) UIMgr::HideUI("MSOrderUI");
    UIMgr::ShowUI("RoleLevelUpUI", showRewardNpcData);
}
