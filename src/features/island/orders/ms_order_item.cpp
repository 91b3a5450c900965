/*
 * Shows one order slot as a list row and passes its taps to `MSNpcModel`. `Show` stores the slot
 * and `Init` draws it, either as an order with materials and rewards or as a countdown with a
 * price for skipping. While `AnimMgr::animationItem` points to the row, drawing is postponed, so
 * the completed order stays visible until `EndAnimation` clears the pointer and calls `Init`.
 */
#include "features/island/orders/ms_order_item.h"

#include "config/rows/island_rows.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/orders/ms_order_reward_item.h"
#include "features/island/orders/ms_order_ui.h"
#include "ui/animations/anim_mgr.h"
#include "ui/animations/timeline.h"
#include "ui/lists/copies.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MSOrderItem>;

namespace {
constexpr int kNameAndLevel = 33800004;
}

void MSOrderItem::Created() {
    completeButton->clicked.Add({this, [this] {
                                     // The local copy keeps the slot alive, because the call can
                                     // refresh the list and give this row another slot.
                                     if (const auto slot = data) MSNpcModel::CompleteOrder(*slot, *this);
                                 }});
    const auto skip = [this] {
        if (const auto slot = data) MSNpcModel::SkipOrderTime(*slot);
    };
    addSpeedButton->clicked.Add({this, skip});
    freeAddSpeedButton->clicked.Add({this, skip});
}

bool MSOrderItem::IsCelebrating() const {
    return AnimMgr::animationItem.Get() == this;
}

void MSOrderItem::Show(const std::shared_ptr<NPCOrderData>& slot) {
    data = slot;
    if (!IsCelebrating()) Init();
}

const Ref<Image>& MSOrderItem::RewardImage(std::size_t cell) const {
    return cell < rewardImages.size() ? rewardImages[cell] : playerIconImage;
}

void MSOrderItem::Init() {
    refreshSkeleton->Object().SetActive(false);
    baoSkeleton->Object().SetActive(false);
    const auto npc = MSNpcModel::GetPlayerData(*data);
    if (!npc) return;
    // The portrait is that of level 1 whatever the current level: type 12 gives `role_a_1201`.
    playerIconImage->SetPicture(island::Sprite(Format("role_a_{0}", npc->npcType * 100 + 1)));
    playerNameText->SetText(Format(L10NMgr::GetText(kNameAndLevel), ComUtil::GetNameForId(npc->npcId), npc->level));
    expSlider->Fill(npc->ExpShare());

    const OrderState state = data->State();
    const bool waits = state == OrderState::RefreshOrder, isTimed = state == OrderState::LimitOrder;
    // Kept apart from the slot, which loses its `data` on completion while the row still shows the
    // old order.
    orderRow = data->data;
    priorityOrderTransform->SetActive(npc->priorityShow && state == OrderState::NormolOrder);
    timeLimitTransform->SetActive(isTimed);
    timeLimitBgTransform->SetActive(isTimed);
    orderButton->SetActive(!waits);
    noOrderTransform->SetActive(waits);
    if (isTimed) island::CountDown(*timeLimitTimeText, data->orderForm);
    // A waiting slot has no order row, so `RefreshOrderMsg`, which dereferences it, must not run.
    if (!waits) return RefreshOrderMsg(*npc);
    island::CountDown(*orderTimeText, data->orderForm);
    RefreshSkipPrice();
}

void MSOrderItem::RefreshOrderMsg(const MSNpcData& npc) {
    const auto costList = ShowCopies(*costCell, data->needList.size());
    for (std::size_t i = 0; i < costList.size(); ++i) {
        const auto [id, need] = data->needList[i];
        const int held = MSModel::GetBackPackMaterialsCount(id);
        // Holding 3 of 5 gives a coloured "3/5" without a tick; 5 of 5 gives plain text with one.
        const std::string count = Format("{0}/{1}", held, need);
        costList[i]->Init(ComUtil::GetSprite(TextOf(id)), held < need ? Format("<color=bad>{0}</color>", count) : count,
                          held >= need);
    }

    std::vector<std::pair<std::shared_ptr<Picture>, int>> rewards;
    // The list alternates id and count, so {101, 2, 205, 1} gives two rewards. Testing `i + 1`
    // also skips an unpaired last value and copes with an empty list.
    for (std::size_t i = 0; i + 1 < orderRow->reward.size(); i += 2)
        rewards.emplace_back(ComUtil::GetSprite(TextOf(orderRow->reward[i])), orderRow->reward[i + 1]);
    // Experience rewards follow the items and are left out when zero, so their cell index varies
    // from order to order.
    if (orderRow->renownExp != 0) rewards.emplace_back(island::Sprite("role_glory_exp"), orderRow->renownExp);
    if (orderRow->characterExp != 0)
        rewards.emplace_back(island::Sprite(Format("role_exp_{0}", npc.npcType * 100 + 1)), orderRow->characterExp);
    const auto rewardList = ShowCopies(*rewardCell, rewards.size());
    rewardImages.clear();
    for (std::size_t i = 0; i < rewardList.size(); ++i) {
        rewardList[i]->Init(rewards[i].first, Format("x{0}", rewards[i].second));
        rewardImages.push_back(rewardList[i]->image);
    }
}

void MSOrderItem::Step(float) {
    // The price depends on the remaining time, so it is recomputed while the slot waits.
    if (data && data->State() == OrderState::RefreshOrder) RefreshSkipPrice();
}

void MSOrderItem::RefreshSkipPrice() {
    const int price = MSModel::TimeToGem(data->orderForm.RemainTime());
    // Stores the new price and stops if it is unchanged. The initial -1 lets a first price of 0
    // through.
    if (std::exchange(shownPrice, price) == price) return;
    freeAddSpeedButton->Object().SetActive(price < 1);
    addSpeedButton->Object().SetActive(price >= 1);
    addSpeedButton->Show(DMDataID::Gem, price);
}

void MSOrderItem::NewOrderAnimation() {
    refreshSkeleton->Object().SetActive(false);
    if (const auto npc = MSNpcModel::GetPlayerData(*data)) expSlider->Fill(npc->ExpShare());
    Timeline line;
    line.CallAt(0.3f, [row = Ref(this)] {
        if (!row) return;
        row->refreshSkeleton->Object().SetActive(true);
        row->refreshSkeleton->Initialize();
        row->refreshSkeleton->Play(0, "Refresh", false);
    });
    line.CallAt(1.1f, [row = Ref(this)] {
        if (row && row->IsCelebrating()) row->EndAnimation();
    });
}

void MSOrderItem::EndAnimation() {
    Timeline line;
    line.Scale(*noOrderTransform, {{0, 0.15f, 1.2f}, {0.15f, 0.15f, 0.9f}, {0.3f, 0.15f, 1.05f}, {0.45f, 0.15f, 1}});
    // While this is set, `MSNpcModel::CompleteOrder` refuses further orders and `Show` skips
    // `Init`, so it must be cleared for the row to work again.
    AnimMgr::animationItem = nullptr;
    Init();
    if (auto* window = UIMgr::GetUI<MSOrderUI>("MSOrderUI")) window->animationMask->SetActive(false);
    // Emptied before the call, so that it runs once and the handler may set a new one.
    if (const auto finished = std::exchange(Event_OrderAnimationFinish, nullptr)) finished();
}
