/*
 * Draws one level of the glory track from a shared reward record. SetData stores the record and
 * redraws the row; RefreshUI alone is enough when only the claim state, the player's level or the
 * pass has changed. A record must be set before RefreshUI, which dereferences it unchecked.
 */
#include "features/island/glory/ms_glory_reward_item.h"

#include "config/rows/island_rows.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/island/glory/ms_glory_reward_sub_item.h"
#include "features/island/island_tools.h"

template class RegisterClass<MSGloryRewardItem>;

void MSGloryRewardItem::SetData(MSGloryModel::Reward reward) {
    data = std::move(reward);
    RefreshUI();
}

void MSGloryRewardItem::RefreshUI() {
    const RenownData& row = *data->renownData;
    dayText->SetText(TextOf(row.id));
    dayParentImage->SetPicture(island::Sprite(row.specialLevel ? "glory_level" : "glory_level2"));
    ShowRewards();
    ShowState();
    // The last row has no line below it. The test for an empty list protects back().
    line->SetActive(!MSGloryModel::refreshList.empty() && data != MSGloryModel::refreshList.back());
}

void MSGloryRewardItem::ShowRewards() {
    const auto show = [](MSGloryRewardSubItem& icon, bool exists, const std::vector<int>& pairs, std::size_t start) {
        icon.Object().SetActive(exists);
        // The pairs are read only if the reward exists, so a short list is not indexed past its
        // end.
        if (exists) icon.RefreshUI(pairs[start], pairs[start + 1], false);
    };
    const RenownData& row = *data->renownData;
    show(*subItemList[0], row.freeReward.size() == 2, row.freeReward, 0);
    show(*subItemList[1], row.rechargeReward.size() >= 2, row.rechargeReward, 0);
    // Ids and counts alternate: {5, 1, 9, 2} puts 5 on the second icon and 9, read from index 2,
    // on the third.
    show(*subItemList[2], row.rechargeReward.size() == 4, row.rechargeReward, 2);
}

void MSGloryRewardItem::ShowState() {
    constexpr float kWidthOfFreeTrack = 0.385f;
    const bool isReached = data->renownData->id <= MSGloryModel::GloryLevel();
    const bool hasAdvanced = isReached && data->receiveAdvanced;
    // A claimed advanced reward implies that the free one is claimed too.
    const bool hasFree = hasAdvanced || (isReached && data->receive);
    const bool offersAdvanced = isReached && !hasAdvanced && MSGloryModel::GloryPlayer;
    const bool hasSecond = data->renownData->rechargeReward.size() > 2;

    const float veiled = hasFree ? kWidthOfFreeTrack : 0;
    // The cover is full for an unreached level or when everything is claimed, 0.385 when only the
    // free reward is claimed, and 0 when nothing is.
    receivedRoot->SetFillAmount(!isReached || hasAdvanced ? 1 : veiled);
    skeleton1->SetActive(isReached && !hasFree);
    skeleton2->SetActive(offersAdvanced);
    skeleton3->SetActive(offersAdvanced && hasSecond);
    receiveIcon1->SetActive(hasFree);
    receiveIcon2->SetActive(hasAdvanced);
    receiveIcon3->SetActive(hasAdvanced && hasSecond);
}
