/*
 * Drives the draw window between the player's clicks, the model and the ring of prizes. A draw
 * goes from `Draw` to the model, whose answer reaches `OnDrawAnswered` and starts the light; the
 * end of the run, the skip button and closing the window all meet in
 * `LotteryAnimeCompleteCallBack`, which tidies up and opens the popup. A refresh comes back
 * through `OnPoolRefreshed`, where the cells flip to their new prizes. The cells hold copies of
 * the model's prizes, so `HandOutPrizes` has to run before they are redrawn or searched.
 */
#include "features/festival/happiness/prize_draw_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/loot_rows.h"
#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/text/price_outline.h"
#include "core/time/time_form_data.h"
#include "core/time/time_util.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/festival/happiness/coins_not_enough_ui_ctrl.h"
#include "features/festival/happiness/happiness_looks.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/happiness/prize_item.h"
#include "features/festival/happiness/prize_light.h"
#include "features/shop/shop_ui_ctrl.h"
#include "map/fly_icons/ms_tip_fly_mgr.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_mgr.h"

using Window = PrizeDrawUICtrl;
using Model = HappyForwardModel;

template class RegisterClass<Window>;

namespace {

constexpr int kRefresh = 34805004;
constexpr int kScore = static_cast<int>(DMDataID::HappyLottery), kScoreRarity = 7;
constexpr float refreshTime = 1.0f / 30;  // seconds between the flips of neighbouring cells
// Seconds from the start of a run until the skip button appears.
constexpr float kSkipAfter = 0.5f;
constexpr std::string_view kButtonKey = "按钮点击统计-{0}", kClicks = "点击次数";

void ColourCost(Label& label, bool isEnough) {
    ColourPrice(label, isEnough, HappinessLooks::kEnough, HappinessLooks::kTooLittle);
}

// Exactly one of the two buttons is visible. Both lead to the same handler, so the shortage button
// still works and ends in the offer for missing coins.
void ShowOneOf(Button& normal, Button& shortage, bool isEnough) {
    normal.Object().SetActive(isEnough);
    shortage.Object().SetActive(!isEnough);
}

}  // namespace

void Window::OnCreate() {
    for (const auto& button : {singleLotteryButton, singleLotteryInsufficientEnButton})
        button->clicked.Add([this] { Draw(true); });
    for (const auto& button : {tenLotteryButton, tenLotteryInsufficientEnButton})
        button->clicked.Add([this] { Draw(false); });
    refreshButton->clicked.Add(this, &Window::OnRefreshButtonClick);
    // Skipping and a natural end share one handler. The flag only decides whether the sound of the
    // draw is paused.
    skipLotteryButton->clicked.Add([this] { LotteryAnimeCompleteCallBack(true); });
    ring->ended.Add([this] { LotteryAnimeCompleteCallBack(false); });
    allPrizesButton->clicked.Add(
        [] { HappinessLooks::OpenAndCount("PrizeDetailUI", SelfEvent::PrizePoolButtonClickTime); });
    personalPrizesButton->clicked.Add(
        [] { HappinessLooks::OpenAndCount("PersonalPrizeDetailUI", SelfEvent::PersonalPrizePoolButtonClickTime); });
    gemBar->Event_OnClick.Add([] {
        TDGAModel::UserDefineEvent(SelfEvent::MAINUI_CLICK_PURCHASE, "");
        ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    });

    Model::Event_LotteryTimeOver.Add(this, &Window::ShowCountdown);
    Model::Event_RefreshRewardOver.Add(this, &Window::OnPoolRefreshed);
    Model::Event_LotteryOver.Add(this, &Window::OnDrawAnswered);
    Model::Event_Loaded.Add({this, [this] {
                                 scoreText->SetText(TextOf(Model::totalScore));
                                 RefreshUI();
                             }});
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { RefreshUI(); }});
}

void Window::OnShow() {
    UIBase::OnShow();
    // The check matters if the window is shown twice without being hidden: a second exchange would
    // store this window's own bar as the previous one, and `OnHide` could no longer restore the
    // main bar.
    if (GlobalVariable::gemBarInMainUI != gemBar) mainGemBar = std::exchange(GlobalVariable::gemBarInMainUI, gemBar);
    for (const Ref<PrizeItem>& cell : ring->prizePoolList) cell->EndEffects();
    // `OnPoolRefreshed` disables the controls until its flip has ended, so a newly shown window
    // must not rely on that callback having run.
    controls->SetInteractable(true);
    scoreText->SetText(TextOf(Model::totalScore));
    // `HandOutPrizes` walks the cells, not the prizes, so surplus prizes would otherwise go
    // missing without a trace.
    if (Model::lotteryIndexDataList().size() > ring->prizePoolList.size())
        Debug::LogError(Format("The ring cannot show all {0} prizes", Model::lotteryIndexDataList().size()));
    RefreshUI();
}

void Window::OnHide() {
    UIBase::OnHide();
    // Restores the old bar only while this window's bar is still the registered one, so that a bar
    // set by someone else in the meantime is kept.
    if (GlobalVariable::gemBarInMainUI == gemBar) GlobalVariable::gemBarInMainUI = mainGemBar;
    // Closing the window counts as a skip: a running draw ends now and its prizes are still shown.
    // Without a running draw this does nothing.
    LotteryAnimeCompleteCallBack(true);
}

void Window::Step(float) {
    ShowCountdown();
}

void Window::ShowCountdown() {
    const TimeFormData& wait = Model::lotteryTimeForm();
    const bool costs = wait.IsOpen() && !wait.TimeArrive();
    // -1 stands for a free refresh. `shownSeconds` starts empty, so the first call always sets up
    // the labels; after that, with 90 seconds shown, calls return early until the value is no
    // longer 90. That keeps the call from `Step` cheap.
    const int left = costs ? Saturated(wait.RemainTime()) : -1;
    if (std::exchange(shownSeconds, left) == left) return;
    refreshText->Object().SetActive(costs);
    refreshTimeText->Object().SetActive(costs);
    refreshButtonCostText->Object().SetActive(costs);
    refreshButtonFreeText->Object().SetActive(!costs);
    if (costs) refreshTimeText->SetText(TimeUtil::ConvertSecondsToDateTimeString(left, false));
}

void Window::HandOutPrizes() {
    const auto& prizes = Model::lotteryIndexDataList();
    // Cells without a prize are emptied, and `ShowEntry` then hides their body. With 18 prizes and
    // 20 cells, cells 18 and 19 become empty.
    for (std::size_t i = 0; i < ring->prizePoolList.size(); ++i)
        ring->prizePoolList[i]->lotteryIndexData = i < prizes.size() ? std::optional(prizes[i]) : std::nullopt;
}

void Window::RefreshUI() {
    // Model and player events also arrive while the window is closed. They can be ignored then,
    // because `OnShow` refreshes everything. The score is left out here on purpose of order: it
    // changes when the flying icons land.
    if (!IsOn()) return;
    ShowCountdown();
    HandOutPrizes();
    for (const Ref<PrizeItem>& cell : ring->prizePoolList) cell->ShowEntry();
    gemBar->RefreshValueWithoutAnimation();

    const int coins = Model::lotteryCoin;
    coinCount->SetText(TextOf(coins));
    ShowOneOf(*singleLotteryButton, *singleLotteryInsufficientEnButton, coins > 0);
    ShowOneOf(*tenLotteryButton, *tenLotteryInsufficientEnButton, coins >= 10);
    ColourCost(*singleLotteryButtonText, coins > 0);
    ColourCost(*tenLotteryButtonText, coins >= Model::CoinsForTen());
    refreshButtonCostText->SetText(
        Format("{0} {1}{2}", L10NMgr::GetText(kRefresh), ComUtil::Expression_Gem, Model::RefreshPrice()));
    ColourCost(*refreshButtonCostText, PlayerModel::Data().CurrentGem() >= Model::RefreshPrice());
}

// --- refreshing the prizes

void Window::OnRefreshButtonClick() {
    if (Model::IsPoolBusy()) return;
    const bool isFree = !Model::lotteryTimeForm().IsOpen();
    Model::Track(SelfEvent::HFRefreshPrizeButtonClickTime, kButtonKey, isFree ? "免费刷新" : "付费刷新");
    Model::RefreshReward(isFree);
}

void Window::OnPoolRefreshed() {
    if (!IsOn()) return;
    // The cells get their new prizes now but still show the old ones. Each cell redraws itself
    // halfway through its flip.
    HandOutPrizes();
    SoundMgr::PlayHFRefresh();
    controls->SetInteractable(false);
    const int middle = static_cast<int>(ring->prizePoolList.size()) / 2;
    for (int place = 0; const Ref<PrizeItem>& cell : ring->prizePoolList) {
        // The flip spreads from the middle to both ends. With 20 cells the middle is 10, so cell
        // 10 starts at once, cell 19 after 9/30 s and cell 0 after 10/30 s.
        Sequence& flip = cell->Flip(refreshTime * static_cast<float>(std::abs(place - middle)));
        // No cell is further from the middle than the first, so no flip ends later than its flip,
        // and it alone needs to unlock the controls.
        if (place++ > 0) continue;
        flip.OnComplete([this] {
            controls->SetInteractable(true);
            RefreshUI();
        });
    }
}

// --- a draw

void Window::Draw(bool isSingle) {
    // The model may be done while the light is still running for the last draw, so both are
    // checked.
    if (Model::IsPoolBusy() || ring->IsRunning()) return;
    // Kept until the answer arrives, when `OnDrawAnswered` needs it to choose the kind of run.
    isSingleLottery = isSingle;
    // The same function is either called at once or handed to the offer, which runs it when the
    // player confirms.
    const auto draw = isSingle ? &Model::SingleLottery : &Model::TenLottery;
    if (Model::lotteryCoin >= (isSingle ? 1 : Model::CoinsForTen())) {
        draw();
    } else if (auto* offer = UIMgr::ShowUI<CoinsNotEnoughUICtrl>("CoinsNotEnoughUI", isSingle)) {
        offer->SetConfirmButton(draw);
    }
    // Counts each attempt that gets past the first check, including those that end in the offer.
    Model::Track(isSingle ? SelfEvent::SingleLotteryData : SelfEvent::TenLotteryData,
                 isSingle ? "单抽数据-{0}" : "十连数据-{0}", kClicks);
}

void Window::OnDrawAnswered(const std::vector<unsigned>& won) {
    lotteryList = won;
    if (!IsOn()) return ShowPrizes();  // skip the animation if the player has closed the window
    // Has to come before `Run`, which looks for the won prize among the entries that the cells
    // hold.
    RefreshUI();
    SoundMgr::PlayHFLotteryBG();
    SoundMgr::PlayBGMVolumeChange(true);
    refreshButton->SetInteractable(false);
    drawPrizeMask->SetActive(true);
    // Stored so that an early end can kill it. Otherwise the skip button could appear after the
    // draw is over.
    skipDelay = Sequence::Start();
    skipDelay.Wait(kSkipAfter).Call([this] { skipLotteryButton->Object().SetActive(true); });
    ring->Run(won, isSingleLottery);
}

void Window::LotteryAnimeCompleteCallBack(bool isSkip) {
    // `Stop` ends the running state, so a skip followed by closing the window shows the popup only
    // once.
    if (!ring->IsRunning()) return;
    if (isSkip) SoundMgr::PauseHFLotteryBG();
    ring->Stop();
    skipDelay.Kill();
    refreshButton->SetInteractable(true);
    controls->SetInteractable(true);
    drawPrizeMask->SetActive(false);
    skipLotteryButton->Object().SetActive(false);
    SoundMgr::PlayBGMVolumeChange(false);
    SoundMgr::StopHFSelectReward();
    ShowPrizes();
}

/// Shows the prizes in random order, followed by the points for the draw.
void Window::ShowPrizes() const {
    GetObjectUICtrl* popup = CommonObjectMgr::GetObjectCtrl();
    if (!popup || !Model::happyData) return;
    std::vector<ShowObjectData> lines;
    // The model names prizes by index, so each is looked up in the current pool. A prize won twice
    // gets two lines, and an index that is not in the pool gets none.
    for (const unsigned index : lotteryList) {
        for (const LotteryIndexData& prize : Model::lotteryIndexDataList()) {
            if (std::cmp_not_equal(prize.index, index)) continue;
            // Inserting at a random place shuffles while building. With two lines present the
            // place is 0, 1 or 2: before, between or after them.
            const int place = RandomInt(0, static_cast<int>(lines.size()) + 1);
            lines.emplace(lines.begin() + place, prize.id, prize.count, prize.rarityLevel);
        }
    }
    // Added after the loop, so the points stay last and are not shuffled in.
    lines.emplace_back(kScore, Model::ScoreOfDraw(lotteryList.size()), kScoreRarity);
    popup->ShowUI(std::move(lines), nullptr, true, GetObjectUIType::None);
}

// Lives as long as the program, not the window, so it looks the window up at each event and does
// nothing if there is none.
static const Listener kReceived{
    RewardPopup::Event_CurrencyReceived, [](DMDataID currency, const Image& icon, int count) {
        auto* prizes = currency == DMDataID::HappyLottery ? UIMgr::GetUI<PrizeDrawUICtrl>("PrizeDrawUI") : nullptr;
        if (prizes) prizes->PlayFlyInAnimationFromUIElement_Score(icon.Object(), count);
    }};

void Window::PlayFlyInAnimationFromUIElement_Score(SceneObject& uiElement, int changeCount) {
    const auto land = [this](MSTipFlyMessage&) {
        // Runs on landing and counts from the number on screen to the total at that moment, so
        // several flights in a row do not make the score jump back.
        AnimMgr::PlayNumberAnimation(*scoreText, AnimMgr::ShownNumber(*scoreText), Model::totalScore, 1);
        SoundMgr::PlayGetResource();
        VFXMgr::PlayGetResourceVFX(scoreIconImage->Object().Position(), SortingLayerDef::UI_EFFECT);
    };
    MSTipFlyMgr::PlayFlyAnimations(Article{kScore, changeCount}, uiElement.Position(),
                                   scoreIconImage->Object().Position(), MSTipFlyType::UIToUI, land, 0.9f, true);
}
