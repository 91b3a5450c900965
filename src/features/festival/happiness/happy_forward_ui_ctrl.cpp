/*
 * Builds the reward tree from the model's linked rewards and keeps its cells, score and countdown
 * up to date. `RefreshUI` is the common path for opening the window and for the model's events; it
 * rebuilds the cells only when the root reward has changed. `BuildCells` starts at the root, and
 * `Place` and `PlaceSuccessors` then call each other to walk the tree depth first. Each reward
 * keeps a reference to its pooled cell, which also marks it as placed.
 */
#include "features/festival/happiness/happy_forward_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/activity_rows.h"
#include "core/app/global_variable.h"
#include "engine/base/debug.h"
#include "engine/motion/lasting.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/festival/happiness/happiness_looks.h"
#include "features/festival/happiness/happy_forward_data.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/happiness/pool_mgr_happy_score_item.h"
#include "features/festival/happiness/prize_item_line.h"
#include "features/festival/monthly_activity_base_data.h"
#include "storage/player_profile.h"
#include "ui/notices/toast.h"
#include "ui/pools/pool_mgr.h"
#include "ui/windows/ui_mgr.h"

using Board = HappyForwardUICtrl;
using Model = HappyForwardModel;

template class RegisterClass<Board>;

namespace {

constexpr int kShopIsLocked = 93100101;

// Needs `happyData` to be loaded. The end time identifies the festival, so the rules open again
// once a festival with another end time runs.
void ShowRulesOncePerFestival() {
    const auto end = static_cast<int>(Model::happyData->endTimeStamp);
    if (PlayerProfile::LoadCurrentHappyTimeStamp() == end) return;
    UIMgr::ShowUI("HappyForwardRuleUI");
    PlayerProfile::SaveCurrentHappyTimeStamp(end);
}

}  // namespace

void Board::OnCreate() {
    luckyDrawSkeleton->Play(0, "idle", true);
    const float beat = 20 * oneFrameTime;
    // One beat is 20 frames of 1/30 s, so the coin grows for about 0.67 s and shrinks for as long.
    // -1 repeats this without end.
    Sequence pulse = Sequence::Start();
    pulse.Append(TweenScale(*coinIcon, 1.05f, beat)).Append(TweenScale(*coinIcon, 1.0f, beat));
    MakeLasting(pulse.SetLoops(-1));

    readRuleButton->clicked.Add(
        [] { HappinessLooks::OpenAndCount("HappyForwardRuleUI", SelfEvent::HappyforwardRuleButtonClickTime); });
    luckyDrawButton->clicked.Add(
        [] { HappinessLooks::OpenAndCount("PrizeDrawUI", SelfEvent::HappyforwardLotteryButtonClickTime); });
    shopRewardButton->clicked.Add(this, &Board::OnShopButtonClick);
    Model::Event_ReceiveActivityRewardOver.Add(this, &Board::OnRewardTaken);
    Model::Event_LotteryOver.Add({this, [this](const std::vector<unsigned>&) { RefreshUI(); }});
    Model::Event_ShopBuyOver.Add(this, &Board::RefreshUI);
    Model::Event_Loaded.Add(this, &Board::RefreshUI);
}

void Board::OnShow() {
    UIBase::OnShow();
    if (Model::happyData) {
        ShowRulesOncePerFestival();
        titleText->SetText(Model::happyData->happiness.config().title());
    }
    PoolMgr_HappyScoreItem::CollectAllHappyScoreItem();
    RefreshUI();
    Model::Track(SelfEvent::OpenHappyforwardUI, "打开活动界面-{0}");
}

void Board::Step(float) {
    const int left = Model::happyData ? Model::happyData->GetRemainTime() : 0;
    // Touches the label only when the number of seconds changes. `shownSeconds` starts empty,
    // which differs from 0 too, so the first call hides the label if no time is left.
    if (std::exchange(shownSeconds, left) == left) return;
    remainTimeText->Object().SetActive(left > 0);
    if (left > 0) remainTimeText->SetText(GlobalVariable::GetMSUITimeStr(static_cast<float>(left)));
}

void Board::RefreshUI() {
    if (builtFrom != Model::fastRewardData()) BuildCells();
    for (const Model::Node& node : Model::scoreRewardDic()) {
        if (!node->prizeItem) continue;
        node->prizeItem->RefreshUI(node);
        node->prizeItem->Init(*node);
    }
    shopRewardButtonImage->SetMaterial(Model::CheckOneLineOver() ? nullptr : GlobalVariable::GetGreyMaterial());
    scoreText->SetText(TextOf(Model::totalScore));
    lotteryTipBg->SetActive(Model::lotteryCoin > 0);
}

void Board::BuildCells() {
    PoolMgr_PrizeItemLine::RecycleAllPrizeItemLine();
    // `Place` skips rewards that have a cell, so the references to recycled cells must be cleared
    // before the tree is placed again.
    for (const Model::Node& node : Model::scoreRewardDic()) node->prizeItem = nullptr;
    builtFrom = Model::fastRewardData();
    if (!builtFrom) return;
    const Vec2 start = startPostion->GetRectangle()->AnchoredPosition();
    Place(*builtFrom, start);
    for (const Model::Node& node : Model::scoreRewardDic()) {
        if (!node->prizeItem) Debug::LogError(Format("HappinessReward {0} has no place on the board", node->data->id));
    }
}

/// Creates the cells of a reward and of all rewards after it. Skips rewards that already have a cell.
void Board::Place(HappyForwardData& node, Vec2 place) {
    if (node.prizeItem) return;
    const Ref<PrizeItemLine> cell = PoolMgr_PrizeItemLine::GetPrizeItemLine();
    cell->Object().SetParent(cells.Get(), Keep::Local);
    cell->Object().SetLayer(cells->Layer(), true);
    cell->Object().SetLocalScale({1, 1, 1});
    cell->Object().GetRectangle()->SetAnchoredPosition(place);
    // Set before the successors are placed, so that a reward reached again through another branch
    // stops at the check above and keeps its first position.
    node.prizeItem = cell;
    PlaceSuccessors(node, place);
}

// `nextList` must have as many entries as the node's type implies, since it is indexed unchecked.
// From (0, 0), the three branches of the root go to (170, 99), (170, 0) and (170, -99).
void Board::PlaceSuccessors(const HappyForwardData& node, Vec2 from) {
    const auto& next = node.nextList;
    const auto ahead = [&](std::size_t which, float up) { Place(*next[which], from + Vec2{Width, up}); };
    switch (node.Type()) {
        case HFUIType::Left_0_right_3:
            ahead(0, Height);
            ahead(1, 0);
            return ahead(2, -Height);
        case HFUIType::Left_1_right_2:
            // A dead end goes above its parent in the same column, which leaves the row ahead free
            // for the other branch.
            if (next[0]->IsDeadEnd()) {
                Place(*next[0], from + Vec2{0, 2 * Height2});
                ahead(1, 0);
            } else if (next[1]->IsDeadEnd()) {
                Place(*next[1], from + Vec2{0, Height2});
                ahead(0, 0);
            } else if (next[1]->Type() == HFUIType::Left_1_right_1) {
                ahead(0, Height2);
                ahead(1, -Height2);
            }
            return;
        case HFUIType::Left_1_right_1:
            // Upper branches are placed first, so a join is reached from 51 above the centre line
            // and -51 brings it back to the centre. Coming from the lower branch first would put
            // it at -102.
            return ahead(0, next[0]->IsJoin() ? -Height2 : 0);
        case HFUIType::Left_2_right_1:
            return ahead(0, 0);
        case HFUIType::Left_2_right_2:
            ahead(0, Height2);
            return ahead(1, -Height2);
        case HFUIType::Left_1_right_0:
        case HFUIType::Left_2_right_0:
            return;
    }
}

void Board::OnRewardTaken(const Model::Node& node) {
    RefreshUI();
    // The refresh may have rebuilt the board, and cells are pooled, so the animation plays only if
    // the cell still shows this reward.
    if (node->prizeItem && node->prizeItem->Data() == node) node->prizeItem->PlayAnimation();
}

void Board::OnShopButtonClick() {
    if (!Model::CheckOneLineOver()) return ShowToast(kShopIsLocked);
    UIMgr::ShowUI("HappyForwardShopUI");
    TDGAModel::UserRightEvent(SelfEvent::HappyForward_OpeScoreShop, "打开积分商城", "");
}
