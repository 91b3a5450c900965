/*
 * Draws one prize cell and plays its short effects. `ShowEntry` turns the stored entry into a
 * picture through `RefreshUI`, while lists can call `RefreshUI` directly without an entry. `Flip`
 * calls `ShowEntry` at its midpoint, so the entry has to be replaced before then.
 */
#include "features/festival/happiness/prize_item.h"

#include "assets/sound/sound_mgr.h"
#include "core/player/com_util.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/festival/happiness/happiness_looks.h"

template class RegisterClass<PrizeItem>;

namespace {

constexpr float kIconSide = 80, kHalfFlipSeconds = 0.1335f;
constexpr int kLightTrack = 2, kMarkTrack = 3, kFlipTrack = 5;

void Flash(Skeleton& effect, int track, std::string_view animation) {
    effect.Object().SetActive(true);
    effect.Play(track, animation, false);
}

}  // namespace

void PrizeItem::Created() {
    // One-shot effects hide themselves when they finish, so `Flash` only has to switch them on.
    for (const Ref<Skeleton>& effect : {refreshPrizes, lotteryLight, lotterySelect}) {
        effect->completed.Add([effect](const std::string&) { effect->Object().SetActive(false); });
    }
}

void PrizeItem::EndEffects() {
    sequence.Complete();
    for (const Ref<Skeleton>& effect : {refreshPrizes, lotteryLight, lotterySelect}) effect->Object().SetActive(false);
}

void PrizeItem::RefreshUI(int itemId, int rarity, bool isShowLight) {
    id = itemId;
    if (rarity < 1) rarity = ComUtil::GetRarityID(id);
    itemBg->SetPicture(HappinessLooks::Sprite(Format("{0}_quality_bg", rarity)));
    HappinessLooks::ShowIcon(*itemIcon, id, kIconSide);
    // Rarity 0 is passed when no glow is wanted.
    HappinessLooks::ShowGlow(*itemUpLight, *itemBottomLight, isShowLight ? rarity : 0);
    // A single item shows no number, and neither does a cell without an entry.
    rewardCountText->Object().SetActive(lotteryIndexData && lotteryIndexData->count > 1);
    if (lotteryIndexData) rewardCountText->SetText(Format("x{0}", lotteryIndexData->count));
}

void PrizeItem::ShowEntry() {
    body->SetActive(lotteryIndexData.has_value());
    if (lotteryIndexData) RefreshUI(lotteryIndexData->id, 0, true);
}

Sequence& PrizeItem::Flip(float delay) {
    // Finishes an earlier flip first, so that two sequences never scale the same body.
    sequence.Complete();
    sequence = Sequence::Start();
    // The new prize is swapped in while the body has zero width, so the change is not seen. After
    // the delay, a flip takes 2 × 0.1335 = 0.267 s.
    return sequence.Wait(delay)
        .Call([this] { Flash(*refreshPrizes, kFlipTrack, "idle"); })
        .Append(TweenScale(*body, Axis::X, 0, kHalfFlipSeconds))
        .Call([this] { ShowEntry(); })
        .Append(TweenScale(*body, Axis::X, 1, kHalfFlipSeconds));
}

void PrizeItem::Light() {
    Flash(*lotteryLight, kLightTrack, "loop");
}

void PrizeItem::MarkAsWon() {
    lotteryLight->Object().SetActive(false);
    SoundMgr::PlayHFSelectReward();
    Flash(*lotterySelect, kMarkTrack, "idle");
}
