/*
 * Shows one reward of the board and the paths that lead on from it, and handles a click on it.
 * `RefreshUI` stores the node and draws its state; `Init` then picks the paths, which needs the
 * following cells to be in place; `PlayAnimation` fills the chosen paths. The node is shared with
 * the board's data, so its state is read afresh at each click.
 */
#include "features/festival/happiness/prize_item_line.h"

#include "config/dm_data_id.h"
#include "config/rows/activity_rows.h"
#include "core/resources/res_mgr.h"
#include "engine/assets/style.h"
#include "engine/base/debug.h"
#include "engine/draw/material.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/festival/happiness/happiness_looks.h"
#include "features/festival/happiness/happy_forward_data.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "ui/rewards/common_object_message.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<PrizeItemLine>;

namespace {
constexpr float kLineIconSide = 80, kFillSeconds = 1;
}

void PrizeItemLine::Created() {
    itemButton->clicked.Add(this, &PrizeItemLine::OnItemButtonClick);
}

int PrizeItemLine::Id() const {
    return data->data->id;
}

void PrizeItemLine::RefreshUI(const std::shared_ptr<HappyForwardData>& node) {
    data = node;
    // `reward` holds the item id first and the amount second.
    const int itemId = node->data->reward[0], count = node->data->reward[1];
    const int rarity = CommonObjectMessage::GetCommonObjectMessage(itemId).Rarity();
    itemBg->SetPicture(HappinessLooks::Sprite(Format("{0}_quality_bg", rarity)));
    HappinessLooks::ShowIcon(*itemIcon, itemId, kLineIconSide);
    HappinessLooks::ShowIcon(*itemIconShadow, itemId, kLineIconSide);
    HappinessLooks::ShowGlow(*itemUpLight, *itemBottomLight, rarity);
    rewardCountText->Object().SetActive(count > 1);
    rewardCountText->SetText(Format("x{0}", count));

    // Locked means not taken, and the reward before it is not taken either. A reward that is
    // merely too expensive is not locked, but its score is coloured as missing.
    const bool isLocked = !node->get && !node->LastHasReceived();
    targetScoreText->SetText(TextOf(node->data->consumeScore));
    const Color missing = StyleSheet::GetColor(isLocked ? "bad" : "badOnDark");
    targetScoreText->SetColor(node->get || node->CanReceived() ? Color{1, 1, 1, 1} : missing);
    targetScoreBg->SetActive(!isLocked);
    receivedBg->SetActive(node->get);
    received1Bg->SetActive(isLocked);
    takeEffect->SetActive(node->CanReceived());
    // A null material takes the grey off again when a locked reward opens up.
    itemIcon->SetMaterial(isLocked ? ResMgr::Load<Material>("HappyGreyMaterial") : nullptr);
}

void PrizeItemLine::Init(const HappyForwardData& node) {
    // Starts from a clean state, since a cell can be set up again with another layout.
    for (const auto& path : {image1_3, image1_2, image2_1_Down, image2_1_Up, image1_1, Image1_1_Up})
        path->SetActive(false);
    willPlayAnimation.clear();
    const auto isPlaced = [](const HappyForwardData* next) { return static_cast<bool>(next->prizeItem); };
    // Choosing a path compares the positions of cells, so all next rewards need one. A node
    // without next rewards passes this test too and gets no path.
    if (std::ranges::all_of(node.nextList, isPlaced)) ChoosePaths(node);
    // Paths of a taken reward are full at once, without animation.
    SetFillValue(node.get ? 1 : 0);
}

void PrizeItemLine::ChoosePaths(const HappyForwardData& node) {
    const auto& next = node.nextList;
    switch (node.Type()) {
        case HFUIType::Left_0_right_3:
            return Use(*image1_3, fillImage1_3);
        case HFUIType::Left_1_right_1:
            // A straight path will do unless the next reward is one where paths join. In that case
            // the path bends towards it.
            if (!next[0]->IsJoin()) return Use(*image1_1, fillImage1_1);
            // A cell with the larger y lies higher, so its path has to lead down. With y = 100
            // here and 0 at the next reward, the downward path is used.
            if (Object().LocalPosition().y > next[0]->prizeItem->Object().LocalPosition().y)
                return Use(*image2_1_Down, fillImage2_1_Down);
            return Use(*image2_1_Up, fillImage2_1_Up);
        case HFUIType::Left_2_right_2:
            return Use(*image1_2, fillImage1_2);
        case HFUIType::Left_1_right_2:
            if (!next[0]->IsDeadEnd() && !next[1]->IsDeadEnd()) return Use(*image1_2, fillImage1_2);
            // With a dead end on one side, only the other branch decides: if `next[0]` is the dead
            // end, `next[1]` is examined. No path is shown unless that branch has one way in and
            // one way out.
            if (next[next[0]->IsDeadEnd() ? 1 : 0]->Type() != HFUIType::Left_1_right_1) return;
            Use(*image1_1, fillImage1_1);
            return Use(*Image1_1_Up, fillImage1_1_Up);
        case HFUIType::Left_2_right_1:
            return Use(*image1_1, fillImage1_1);
        case HFUIType::Left_1_right_0:
        case HFUIType::Left_2_right_0:
            return;
    }
}

void PrizeItemLine::Use(SceneObject& path, const Ref<Image>& fill) {
    path.SetActive(true);
    willPlayAnimation.push_back(fill);
}

void PrizeItemLine::SetFillValue(float value) {
    for (const Ref<Image>& fill : willPlayAnimation) {
        // A fill still under way would overwrite the value set here.
        KillTweens(*fill);
        fill->SetFillAmount(value);
        // Where paths join, they overlap, so draw the filled path on top.
        if (fill != fillImage2_1_Down && fill != fillImage2_1_Up) continue;
        // `data` is set by `RefreshUI`, which therefore has to run before `Init`.
        if (data->get) {
            Object().SetLastSibling();
        } else {
            Object().SetFirstSibling();
        }
    }
}

void PrizeItemLine::PlayAnimation() {
    // Empties the paths first, because `Init` has already filled them if the reward was taken by
    // then.
    SetFillValue(0);
    for (const Ref<Image>& fill : willPlayAnimation) TweenFill(*fill, 1, kFillSeconds);
}

void PrizeItemLine::OnItemButtonClick() {
    // The order of the checks matters: taken rewards do nothing, locked ones only show what they
    // are, and only then is a short score reported. What remains can be bought.
    if (data->get) return Debug::Log("奖励已领取过");
    if (!data->LastHasReceived()) {
        UIMgr::ShowUI("MapObjectMsgUI", data->data->reward[0]);
        return;
    }
    if (!data->CanReceived()) return HappinessLooks::SayScoreIsShort();

    Debug::Log(Format("点击了奖励对象,Id为: {0}", Id()));
    const HappinessReward& row = *data->data;
    const MapObjectMsgUI::Offer offer{.item = row.reward[0],
                                      .price = row.consumeScore,
                                      .currency = static_cast<int>(DMDataID::HappyLottery),
                                      .count = row.reward[1],
                                      .checksPrice = true};
    // Holds the node, not this cell, because the confirmation comes later. The node stays alive
    // through the shared pointer, and its cell is looked up at that time and may be gone.
    MapObjectMsgUI::Sell(offer, [node = data] {
        Debug::Log(Format("确认兑换奖励,Id为: {0}", node->data->id));
        HappyForwardModel::ReceiveActivityReward(node->data->id);
        // Update only this cell now. The rest of the board changes when the answer arrives.
        if (node->prizeItem) node->prizeItem->RefreshUI(node);
    });
}
