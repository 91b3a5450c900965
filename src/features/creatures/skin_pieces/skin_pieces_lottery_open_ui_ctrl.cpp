/*
 * Carries a draw on the open wheel from the button press to the granted prizes. A press sends a
 * request through the model, and the model's lottery-over event delivers three prize lists, which
 * are stored here while a chain of timed sequences spins the wheel and then plays the cheer.
 * `playingAnimation` stays set through that chain and, together with the model's own flag, blocks
 * the draw, close and rule buttons. The chain ends either in `RewardGetAnimationOverHandler` or in
 * `TurnedOff`. Both call `Grant`, which empties the lists as it reads them, so no prize is added
 * twice.
 */
#include "features/creatures/skin_pieces/skin_pieces_lottery_open_ui_ctrl.h"

#include <algorithm>
#include <functional>
#include <memory>
#include <string_view>
#include <utility>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/dm_data_id.h"
#include "config/rows/activity_rows.h"
#include "config/rows/loot_rows.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/scene/show_object_data.h"
#include "core/text/text_color_mgr.h"
#include "engine/base/event.h"
#include "engine/base/format.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/creatures/skin_pieces/skin_pieces_data.h"
#include "features/creatures/skin_pieces/skin_pieces_merge_animation_ui_ctrl.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "features/creatures/skin_pieces/wheel_parts.h"
#include "map/creatures/looks/creature_display.h"
#include "map/fly_icons/ms_tip_fly.h"
#include "map/fly_icons/ms_tip_fly_mgr.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/rewards/hide_reward_ui_ctrl.h"
#include "ui/rewards/reward_popup.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<SkinPiecesLotteryOpenUICtrl>;

namespace {
using Model = SkinPiecesModel;
using Rewards = std::vector<CommonRewardData>;
constexpr int kCoin = static_cast<int>(DMDataID::SkinLotteryCoin);
constexpr int kCoinsOfIntroduction = 3;  // the server has given them at the first login

// Compares the count as well as the id, so a slot with 5 of an item does not match a prize of 10
// of the same item.
bool AreSame(const CommonRewardData& a, const CommonRewardData& b) {
    return a.rewardID == b.rewardID && a.rewardCount == b.rewardCount;
}

void ReportButton(std::string_view name) {
    TDGAModel::UserRightEvent(SelfEvent::LuckyLottery_UIButtonCount, "幸运转轮(轮盘相关点击统计)", name);
}

// `paidBy` goes only into the statistics. The request itself carries no word about the payment.
void DrawOnce(std::string_view paidBy) {
    TDGAModel::UserRightEvent(SelfEvent::LuckyLottery_SingleLottery, "幸运转轮(单抽统计)", paidBy);
    Model::SingleLottery();
}

std::vector<ShowObjectData> LinesOf(const Rewards& rewards) {
    std::vector<ShowObjectData> lines;
    for (const CommonRewardData& reward : rewards) lines.push_back({reward.rewardID, reward.rewardCount});
    return lines;
}
}  // namespace

// Tests slot 0 before slot 6, so slot 0 wins if a ten draw brings both top prizes. A top slot also
// beats a rarer prize elsewhere: with the prizes of slots 3 and 6 won, the result is {6, true},
// whatever their rarity.
WheelStop WheelStop::For(const Rewards& slots, const Rewards& won, int last) {
    for (const int high : {0, 6}) {
        const auto isThere = [&](const CommonRewardData& prize) {
            return AreSame(prize, slots[static_cast<std::size_t>(high)]);
        };
        // The size test must come first, because `isThere` reads `slots[high]`. With only five
        // slots, 6 is skipped instead of being read past the end.
        if (high < std::ssize(slots) && std::ranges::any_of(won, isThere)) return {high, true};
    }
    // Among prizes of equal rarity this finds the first one. If `won` is empty it gives
    // `won.end()`, which the loop below tests before it uses the iterator.
    const auto rarest =
        std::ranges::max_element(won, {}, [](const auto& prize) { return ComUtil::GetRarityID(prize.rewardID); });
    // The loop does not stop at a match, so if slots 2 and 5 hold the same prize, the result is 5.
    // Without a match `last` keeps the caller's value.
    for (std::size_t i = 0; rarest != won.end() && i < slots.size(); ++i) {
        if (AreSame(slots[i], *rarest)) last = static_cast<int>(i);
    }
    return {last, false};
}

void SkinPiecesLotteryOpenUICtrl::Created() {
    showRewardList.Bind(*recordList, [](SkinPiecesLotteryResultItem& row, const auto& line) { row.Init(line); });
    WireButtons();
    Model::Event_LotteryOver.Add(this, &SkinPiecesLotteryOpenUICtrl::Event_LotteryOverHandler);
    Model::Event_ScoreCountChange.Add(this, [this](int) { ShowProgress(); });
    PlayerModel::Data().Event_DiamondChange.Add(this, [this](int) { gemBar->RefreshValueWithAnimation(); });
    // Grant the prizes before the player spends gold or stone, because the server has already added them. Gold and
    // stone have a limit, so another order could give another amount.
    PlayerModel::Event_CurrencyChange.Add(this, [this](PlayerDataType type, int change) {
        const bool hasCeiling = type == PlayerDataType::CurrentGold || type == PlayerDataType::CurrentStone;
        // Only spending counts here, as a gain has a positive `change`. The spin goes on
        // afterwards, and the `Grant` at its end finds empty lists.
        if (playingAnimation && hasCeiling && change < 0) Grant(true);
    });
}

void SkinPiecesLotteryOpenUICtrl::WireButtons() {
    // Tests `IsBusy` at the moment of the click, so the buttons need no switching on and off
    // during a draw. The coin and gem buttons below do without this test and also react during a
    // spin.
    const auto whenFree = [this](Button& button, std::function<void()> action) {
        button.clicked.Add(this, [this, action] {
            if (!IsBusy()) action();
        });
    };
    // Both rule buttons raise the same event and differ only in the reported name. The handlers
    // capture `explain` by copy, because this local is gone when a click arrives.
    const auto explain = [this](std::string_view buttonName) {
        Event_RulerButtonClick();
        ReportButton(buttonName);
    };
    whenFree(*singleButton, [this] { Draw(true); });
    whenFree(*tenButton, [this] { Draw(false); });
    whenFree(*closeButton, [this] { Event_CloseButtonClick(); });
    whenFree(*ruleButton, [explain] { explain("规则"); });
    whenFree(*rewardButton, [explain] { explain("福袋"); });
    coinButton->clicked.Add([] { ReportButton("抽奖币"); });
    gemBar->Event_OnClick.Add([] {
        UIMgr::ShowUI("ShopUI");
        ReportButton("钻石");
    });
}

bool SkinPiecesLotteryOpenUICtrl::IsBusy() const {
    return playingAnimation || Model::isLottering();
}

// --- display

void SkinPiecesLotteryOpenUICtrl::Init() {
    const auto row = Model::lotteryTableData();
    TextColorMgr::RefreshText(*singleCostText, DMDataID::SkinLotteryCoin, row->costLottery);
    TextColorMgr::RefreshText(*tenCostText, DMDataID::SkinLotteryCoin, row->lcLottery);
    gemBar->RefreshValueWithoutAnimation();
    CountDownToChange(*timeText, &WheelTimeText);
    // This clears `playingAnimation`, so `Init` must not run in the middle of a spin. The window's
    // refresh handler therefore asks `IsBusy` first.
    ShowRest();
    RefreshSlider();
    showRewardList.Show(Model::showRewardList());
    const auto& prizes = Model::rouletteActivityConfigServerData().rewards();
    // `i` advances only while prizes remain, and the surplus slots are hidden. With 8 slots and 6
    // prizes, `i` stops at 6 and the last two slots disappear.
    for (int i = 0; const auto& slot : lotteryList) {
        SetShown(*slot, i < prizes.size());
        if (i < prizes.size()) slot->Init(prizes[i++]);
    }
    // Present no coins that the player has already spent, perhaps on another device.
    const bool isNew = !PlayerProfile::Load_OpenSkinPieceLotteryUI() && Model::lotteryCoinCount >= kCoinsOfIntroduction;
    // `Init` also runs on a data refresh, and the profile flag is saved only when the reveal
    // closes. Without the `IsOpen` test, a refresh during the introduction would start it again.
    if (isNew && !UIMgr::IsOpen("SkinPiecesMergeAnimationUI")) Introduce();
}

void SkinPiecesLotteryOpenUICtrl::Introduce() {
    TDGAModel::UserRightEvent(SelfEvent::MagicMirror_WheelLotteryUI, "轮盘参与度", "");
    const auto landed = [this](MSTipFlyMessage&) {
        SoundMgr::PlayGetResource();
        VFXMgr::PlayGetResourceVFX(coinIcon->Position(), "UIEffect");
    };
    // The flag is saved in the closing callback, so an introduction that is cut off before that is
    // shown again next time.
    SkinPiecesMergeAnimationUICtrl::Reveal(kCoin, [this, landed] {
        PlayerProfile::Save_OpenSkinPieceLotteryUI(true);
        // start the coins in the middle, where the window that has just closed showed a coin
        MSTipFlyMgr::PlayFlyAnimations(Article{kCoin, kCoinsOfIntroduction}, Object().Position(), coinIcon->Position(),
                                       MSTipFlyType::UIToUI, landed, 0.9f, true);
    });
}

void SkinPiecesLotteryOpenUICtrl::ShowProgress() {
    progressBar->Show(Model::rewardProgress, Model::lotteryTableData()->allProgress);
}

void SkinPiecesLotteryOpenUICtrl::RefreshSlider() {
    ShowProgress();
    coinText->SetText(TextOf(Model::lotteryCoinCount));
}

void SkinPiecesLotteryOpenUICtrl::ShowRest() {
    playingAnimation = false;
    logoImage->SetActive(true);
    SetShown(*logoSkeleton, false);
    SetShown(*prizeSkeleton, false);
    wheelSkeleton->Play(0, "idle", true);
}

// --- a draw

void SkinPiecesLotteryOpenUICtrl::Draw(bool isSingle) {
    // Coins are used first if they cover the whole draw. Otherwise a payment window opens, and its
    // confirm button sends the same request as the coin branch.
    if (Model::lotteryCoinCount >= (isSingle ? 1 : Model::CoinsOfTenDraw())) {
        if (isSingle) return DrawOnce("轮盘币单抽");
        return Model::TenLottery();
    }
    auto* payment = UIMgr::ShowUI<SkinPiecesCoinsNotEnoughUICtrl>("SkinPiecesCoinsNotEnoughUI", isSingle);
    if (!payment) return;
    // Captures `isSingle` but not `this`, so the confirmation does not depend on this panel.
    payment->SetConfirmButton([isSingle] {
        if (isSingle) return DrawOnce("钻石单抽");
        Model::TenLottery();
    });
}

void SkinPiecesLotteryOpenUICtrl::Event_LotteryOverHandler(const Rewards& prizes, const Rewards& hidden,
                                                           const Rewards& ofBar) {
    // Store the lists before anything else, because each path from here on reaches the prizes
    // through `Grant`.
    rewardList = prizes;
    hideRewardList = hidden;
    extraRewardList = ofBar;
    // Without a visible panel no sequence would run to its end and grant the prizes, so they are
    // added at once and without popups.
    if (!IsOn()) return Grant(false);

    SoundMgr::PlayLunpan_Choujiang();
    playingAnimation = true;
    RefreshSlider();
    Rewards slots;
    // Takes no more prizes than there are slot widgets, so a stop found in `slots` belongs to a
    // widget that exists.
    for (const auto& prize : Model::rouletteActivityConfigServerData().rewards()) {
        if (slots.size() < lotteryList.size())
            slots.emplace_back(static_cast<int>(prize.id()), static_cast<int>(prize.count()));
    }
    // The previous stop is passed as `last`, so the disc keeps its place if the wheel shows none
    // of the matching prizes.
    const WheelStop stop = WheelStop::For(slots, prizes, tagertIndex);
    tagertIndex = stop.slot;
    PlayLotteryAnimation(stop.isHigh);
}

void SkinPiecesLotteryOpenUICtrl::PlayLotteryAnimation(bool isHigh) {
    wheelSkeleton->SetToSetupPose();
    wheelSkeleton->Play(0, "rotate", false);
    logoImage->SetActive(false);
    SetShown(*logoSkeleton, true);
    logoSkeleton->Play(0, "logo", false);
    spin = Sequence::Start();
    // Turn the disc to the prize's slot while the wheel spins too fast for the player to notice.
    spin.CallAt(1.5f, [this] { disc->SetLocalAngles({0, 0, static_cast<float>(tagertIndex) * 45}); });
    // The length is read from the skeleton, so the next step follows the animation if its duration
    // changes. The 1.5 seconds above must stay below this length, or the disc would turn after the
    // spin.
    spin.CallAt(wheelSkeleton->Plan()->LengthOf("rotate"), [this, isHigh] { LotteryAnimationOverHandler(isHigh); });
}

void SkinPiecesLotteryOpenUICtrl::LotteryAnimationOverHandler(bool isHigh) {
    const std::string_view cheer = isHigh ? "gaoji" : "putong";
    SetShown(*prizeSkeleton, true);
    prizeSkeleton->Play(0, cheer, false);
    (isHigh ? SoundMgr::PlayLunpan_Dajiang : SoundMgr::PlayLunpan_Zhongjiang)();
    logoImage->SetActive(true);
    // The list of results is refreshed only now, because an earlier refresh could give away the
    // prize before the wheel has stopped.
    showRewardList.Show(Model::showRewardList());
    // The cheer is timed through `spin` too, so `TurnedOff` can stop either stage with one `Kill`.
    spin = Sequence::Start();
    spin.CallAt(prizeSkeleton->Plan()->LengthOf(cheer), [this] { RewardGetAnimationOverHandler(); });
}

void SkinPiecesLotteryOpenUICtrl::RewardGetAnimationOverHandler() {
    // Grant while `playingAnimation` is still set, so the guarded buttons stay blocked until the
    // prizes are added. `ShowRest` then releases them.
    Grant(true);
    ShowRest();
    RefreshSlider();
}

/// Grants the prizes if the window is closed during a spin.
void SkinPiecesLotteryOpenUICtrl::TurnedOff() {
    // Kill the sequence first, so that none of its callbacks runs on a panel that is off. The flag
    // is cleared in the same step as it is read, and a panel that was at rest grants nothing.
    spin.Kill();
    if (std::exchange(playingAnimation, false)) Grant(false);
}

/// Grants all prizes at once. With `withPopups`, also shows their popups one after another.
void SkinPiecesLotteryOpenUICtrl::Grant(bool withPopups) {
    // Empty the members before adding anything. If adding the prizes leads to another call of
    // `Grant`, that call finds nothing left to add.
    const Rewards prizes = std::exchange(rewardList, {}), hidden = std::exchange(hideRewardList, {}),
                  ofBar = std::exchange(extraRewardList, {});
    GetObjectUICtrl* popup = prizes.empty() ? nullptr : ComUtil::AddPlayerData(prizes, withPopups, false);
    if (!hidden.empty()) ComUtil::AddHidePlayerData(hidden, false, false);
    if (!ofBar.empty()) ComUtil::AddPlayerData(ofBar, false, false);
    if (!withPopups) return;
    const auto showPrizeOfBar = [ofBar] {
        if (!ofBar.empty()) ComUtil::ShowObtained(LinesOf(ofBar));
    };
    // The popups follow in the order prizes, hidden prize, prize of the bar, and an empty list is
    // passed over. The callbacks hold copies of the lists, because they run after this method has
    // returned.
    RewardPopup::AfterClosing(popup, [hidden, showPrizeOfBar] {
        if (hidden.empty()) return showPrizeOfBar();
        HideRewardUICtrl* next = CommonObjectMgr::HideRewardUI()->ShowUI(LinesOf(hidden), nullptr, false);
        RewardPopup::AfterClosing(next, showPrizeOfBar);
    });
}
