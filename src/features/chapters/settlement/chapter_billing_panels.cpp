/*
 * Drives the two result panels of the settlement. The score panel lays out the best and the
 * current score and, after a win, fades them in as a tween sequence; the stage panel offers the
 * reward of a challenge stage and lets the player double it for gems. Both close the full-screen
 * mask when they are ready for input and end with a continue event. The stage panel takes its
 * reward and price from PresentStageReward, whose answer changes as soon as the continue button
 * raises str_count.
 */
#include "features/chapters/settlement/chapter_billing_panels.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/chapter_rows.h"
#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/chapter_panel.h"
#include "features/chapters/settlement/open_settlement.h"
#include "features/shop/shop_ui_ctrl.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/ui_def.h"

namespace {
using ScorePanel = ChapterBillingGeneralInterface;
using StagePanel = ChapterBillingChallengeInterface;

constexpr std::string_view kContinueEvent = "GUIDE_Chapter_{0}_Billing_Click_Continue_Button";
constexpr Color kWhite{1, 1, 1, 1}, kGrey{0.5f, 0.5f, 0.5f, 1};
constexpr Vec3 kWhole{1, 1, 1};

/// Shows a number with its left edge at this position.
void LayOutNumber(Label& label, int number, Vec2 leftEdge) {
    // The text has to be set before its width is measured. The scale is reset because a sequence
    // cut short can leave the label enlarged.
    label.SetText(TextOf(number));
    label.Object().SetLocalScale(kWhole);
    const float width = label.PreferredWidth();
    Rectangle& box = *label.Object().GetRectangle();
    box.SetWidth(width);
    // Moves the centre half a width to the right: a number 60 wide with its left edge at 120 is
    // centred at 150.
    box.SetAnchoredPosition(leftEdge + Vec2(width / 2, 0));
}

}  // namespace

template class RegisterClass<ScorePanel>;
template class RegisterClass<StagePanel>;

// --- the scores

void ScorePanel::Created() {
    continueButton->clicked.Add(this, &ScorePanel::OnContinueButtonClick);
}

void ScorePanel::OpenInterface() {
    Object().SetActive(true);
    PlayAnimation();
}

void ScorePanel::PlayAnimation() {
    // A sequence still running from an earlier opening would go on changing the labels that are
    // reset below.
    scores.Kill();
    LayOutNumber(*baseScoreValueText, ChapterModel::CurrentChapterInfo().maximum_pass_count,
                 BaseScoreValueText_InitPos);
    LayOutNumber(*scoreValueText, ChapterModel::ChapterScore(), ScoreValueText_InitPos);
    const bool isWon = ChapterModel::ChapterStatus() == ChapterState::ChapterSuccess;
    const std::initializer_list<Drawable*> lines{baseScoreIcon.Get(), baseScoreNameText.Get(), baseScoreValueText.Get(),
                                                 scoreIcon.Get(),     scoreNameText.Get(),     scoreValueText.Get()};
    // After a win the parts start transparent for the sequence to fade in; after a loss they are
    // shown at once.
    for (Drawable* part : lines) part->SetAlpha(isWon ? 0 : 1);
    if (!isWon) return MapSceneMgr::CloseFullSceneMask();
    // The label was laid out with the final score, so its box already has the final width while
    // the digits count up from 0.
    scoreValueText->SetText("0");
    AnimMgr::PlayerChapterOverContinueButton(continueButton->Object(), [this] {
        MapSceneMgr::CloseFullSceneMask();
        PlayScoreSequence();
    });
}

void ScorePanel::PlayScoreSequence() {
    SceneObject &best = baseScoreValueText->Object(), &own = scoreValueText->Object();
    scores = Sequence::Start();
    scores.Append(TweenAlpha(*baseScoreIcon, 1, 0.115f)).Join(TweenAlpha(*baseScoreNameText, 1, 0.115f)).Wait(0.2f);
    scores.Append(TweenAlpha(*baseScoreValueText, 1, 0.115f)).Join(TweenScale(best, 1.5f, 0.115f));
    scores.Append(TweenScale(best, 1, 0.085f)).Wait(0.25f);
    scores.Append(TweenAlpha(*scoreIcon, 1, 0.115f)).Join(TweenAlpha(*scoreNameText, 1, 0.115f)).Wait(0.15f);
    // The score of this run stays enlarged while it counts up and shrinks back in the last step.
    scores.Append(TweenAlpha(*scoreValueText, 1, 0.235f)).Join(TweenScale(own, 1.5f, 0.15f));
    scores.Append(AnimMgr::PlayNumberAnimation(*scoreValueText, 0, ChapterModel::ChapterScore(), 0.585f));
    scores.Append(TweenScale(own, 1, 0.165f));
}

void ScorePanel::OnContinueButtonClick() {
    TDGAModel::ChapterAutoGuideEvent(kContinueEvent);
    Event_GeneralModelContinueButtonClick();
}

// --- the reward of a stage

ChapterStageReward PresentStageReward() {
    const auto level = ChapterModel::CurrentLevelData();
    // The list is flat and holds pairs, reward id then doubling price. With str_count 1 the pair
    // is at elements 2 and 3; if the list ends before that, id and price are both 0.
    const auto at = 2 * static_cast<std::size_t>(ChapterModel::CurrentChapterInfo().str_count);
    if (!level || at + 1 >= level->challengeReward.size()) return {};
    return {level->challengeReward[at], level->challengeReward[at + 1]};
}

void StagePanel::Created() {
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { RefreshPrice(); }});
    continueButton->clicked.Add(this, &StagePanel::OnContinueButtonClick);
    doubleRewaredButton->clicked.Add(this, &StagePanel::OnDoubleRewaredButtonClick);
    gemBar->Event_OnClick.Add([] {
        Debug::Log("Chapter Model  打开购买钻石页面");
        ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    });
}

void StagePanel::OpenInterface() {
    constexpr Vec2 kLargest{220, 220};
    Object().SetActive(true);
    TDGAModel::UserDefineEvent(SelfEvent::LEVEL_SHOW_BUY_DOUBLE_REWARD, "");
    doubleRewaredButtonBackground->SetColor(ComUtil::Color_ChapterRewaredButtonColor);
    doubleDiamondIcon->SetColor(kWhite);
    doubleRewaredButton->SetInteractable(true);
    continueButton->SetInteractable(true);
    // Must be cleared before RefreshPrice below, which does nothing while it is set.
    isDouble = false;

    const ChapterStageReward reward = PresentStageReward();
    for (const Ref<Image>& image : rewardObjectImages) {
        // Stops the endless pulse that MoveApart starts, which would otherwise keep scaling the
        // image.
        KillTweens(image->Object());
        image->Object().SetLocalPosition({0, -6, 0});
        image->Object().SetLocalScale(kWhole);
        FitObjectPicture(*image, reward.id, kLargest);
        // Only the first image shows the single reward; the copy waits for MoveApart.
        image->Object().SetActive(image == rewardObjectImages.front());
    }
    rewardObjectNameText->SetText(NameOfObject(reward.id));
    RefreshPrice();

    MapSceneMgr::CloseFullSceneMask();
    gemBar->RefreshValueWithoutAnimation();
    GlobalVariable::gemBarInChapterSceneUI = gemBar;
}

void StagePanel::RefreshPrice() {
    // Gem changes also arrive while the panel is hidden, and after doubling the price no longer
    // applies.
    if (isDouble || !Object().IsActiveInTree()) return;
    const int price = PresentStageReward().doublingPrice;
    priceText->SetText(TextOf(price));
    ComUtil::SetCurrencyCount(DMDataID::Gem, price, *priceText);
}

void StagePanel::OnDoubleRewaredButtonClick() {
    const int price = PresentStageReward().doublingPrice;
    // Too few gems open the shop and leave the panel unchanged, so the button can be pressed
    // again.
    if (!HasGems(price)) return ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    // Stays off until MoveApart has brought image 0 to its place.
    continueButton->SetInteractable(false);
    if (ChapterModel::CurrentChapterInfo().pass_count == 1) {
        TDGAModel::UserDefineEvent(SelfEvent::FRIST_BUY_CHAPTER_5_DOUBLE_REWARED, "");
    }
    doubleRewaredButtonBackground->SetColor(kGrey);
    doubleDiamondIcon->SetColor(kGrey);
    doubleRewaredButton->SetInteractable(false);
    OpenSettlement::Pay(price);
    isDouble = true;
    MoveApart(1, RewardObject2_Init_X);
    MoveApart(0, -RewardObject2_Init_X);
    TDGAModel::UserDefineEvent(SelfEvent::LEVEL_BUY_DOUBLE_REWARD, "");
}

void StagePanel::MoveApart(std::size_t image, float x) {
    // The callback runs after this function has returned, so it holds its own Ref. The vector's at
    // throws if there is no such image.
    const Ref<SceneObject> reward = &rewardObjectImages.at(image)->Object();
    reward->SetActive(true);
    TweenLocalPosition(*reward, Axis::X, x, 0.3f).OnComplete([this, reward, image] {
        Sequence pulse = Sequence::Start();
        pulse.Wait(0.3f).Append(TweenScale(*reward, 1.3f, 0.75f)).Append(TweenScale(*reward, 1, 0.75f));
        // Repeats without end; the target lets KillTweens find it when the panel opens again.
        pulse.SetLoops(-1).SetTarget(*reward);
        VFXMgr::PlayGetObject(reward->Position());
        VFXMgr::PlayShowObject(reward->Position(), UIDef::GetDepth("ChapterBillingPageUI") + 1);
        if (image == 0) continueButton->SetInteractable(true);
    });
}

void StagePanel::OnContinueButtonClick() {
    TDGAModel::ChapterAutoGuideEvent(kContinueEvent);
    VFXMgr::RemoveShowObject();
    ChapterModel::selectRewaredDict().clear();
    // Must run before str_count is raised, which would select the next stage's reward. A doubled
    // reward is entered as 2 of the same id, and id 0 means there is none.
    if (const int id = PresentStageReward().id; id != 0) ChapterModel::selectRewaredDict()[id] = isDouble ? 2 : 1;
    ++ChapterModel::CurrentChapterInfo().str_count;
    PlayerModel::ChangePlayerData(PlayerDataType::TaskStar, 1);
    Debug::Log("继续进行下一步结束关卡");
    Event_ChallengeContinueButtonClick();
}
