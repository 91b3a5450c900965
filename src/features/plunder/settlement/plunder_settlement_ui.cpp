/*
 * Presents the result of a fight: banner, stars, change in trophies and loot. `InitUI` fills the
 * window from the static results in `PlunderInProgressModel`, so these must be settled before it
 * opens. It then hides the animated parts, reports the result to analytics and tasks, and fades in
 * the mask, after which `playAnimation` reveals the parts step by step. `prohibitTip` makes the
 * buttons ignore clicks until that sequence has ended.
 */
#include "features/plunder/settlement/plunder_settlement_ui.h"

#include "account/analytics/adjust_model.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/agreed_values.h"
#include "config/rows/row_values.h"
#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/rectangle.h"
#include "features/activities/qitianle_model.h"
#include "features/battle/hurt_information_model.h"
#include "features/battle/league_war_model.h"
#include "features/creatures/creature_portrait.h"
#include "features/league/league_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/settlement/segment_progress.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "ui/animations/anim_mgr.h"
#include "ui/animations/timeline.h"
#include "ui/motion/ui_animation.h"
#include "ui/rewards/plunder_reward_ui.h"
#include "ui/windows/close_windows.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<PlunderSettlementUI>;

constinit Event<void(int)> PlunderSettlementUI::Event_ReturnPlunderUIButtonClick;
constinit bool PlunderSettlementUI::prohibitTip = false;
constinit int PlunderSettlementUI::openMode = kAfterRaid;

using Raid = PlunderInProgressModel;

namespace {
constexpr Color kWhite{1, 1, 1, 1};

bool IsWon() {
    return Raid::StarMount >= 1;
}

bool HasStreak() {
    return IsWon() && Raid::winnings >= 1;
}

/// Returns the number of wins in a row, including this one.
std::string WinsInARow() {
    // `winnings` is the number of wins before this one, but no longer grows when it has reached this limit
    if (Raid::winnings == AgreedValues::MostRewardedWins) return TextOf(Raid::winnings) + "+";
    // Three earlier wins are shown as 4.
    return TextOf(Raid::winnings + 1);
}

// Medals are counted apart from the collected items, so a raid can have loot while
// `AllCollectData` is empty.
bool HasLoot() {
    return !Raid::AllCollectData.empty() || Raid::tropyObjectIdCount >= 1;
}

void ReportWin(const std::string& level) {
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_WIN, "掠夺胜利 Lv:" + level);
    // if the server's answer was lost, the win is counted when the result is settled after the next load
    if (!Raid::unansweredReport) PlunderSettlementUI::CountWin();
    // The first win chooses the first event, and any win after that has been recorded chooses the
    // second.
    const bool hasWonBefore = AdjustModel::CheckEventRecorded(AdjustModel::Adjust_Event_First_Plunder_Win);
    AdjustModel::SendAdjustEventNoRepeat(hasWonBefore ? AdjustModel::Adjust_Event_Second_Plunder_Win
                                                      : AdjustModel::Adjust_Event_First_Plunder_Win);
    ZorvGameCallNative::EventTouTiaoCustomizeEvent("attack_win_2", "player_level", level);
}

void ReportResult() {
    const std::string level = TextOf(PlayerModel::Data().Level());
    if (HasStreak()) TDGAModel::UserRightEvent(SelfEvent::PLUNDER_MATCH_WIN_STREAK, "连胜", Raid::winnings);
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_COUNT, "掠夺次数 Lv:" + level);
    if (IsWon()) {
        ReportWin(level);
    } else {
        TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_FAIL, "掠夺失败 Lv:" + level);
    }
    // Counted after a defeat too. The sum has 64 bits, so it is limited to the range of the task's
    // value instead of being cut off.
    const std::int64_t damage = HurtInformationModel::TotalOf(HurtInformationModel::selfList);
    LeagueModel::UpdateTask(TaskType::PlunderCumulativeDamage, Saturated(damage));
}
}  // namespace

// Advances both tasks by one win, so it must run only once for a raid. `ReportWin` leaves it out
// while the report is still unanswered.
void PlunderSettlementUI::CountWin() {
    QitianleModel::UpdateTaskProGress(Qitianle_TaskType::PlunderWin, 1, 0);
    LeagueModel::UpdateTask(TaskType::PlunderWinCount, 1);
}

void PlunderSettlementUI::OnCreate() {
    UIMgr::Event_UIHide.Add(this, &PlunderSettlementUI::Event_UIHide);
    rewardButton->clicked.Add(this, &PlunderSettlementUI::OnRewardButtonClick);
    showHurtMsgButton->clicked.Add(this, &PlunderSettlementUI::OnShowHurtMsgButtonClick);
    returnPlunderButton->clicked.Add(this, &PlunderSettlementUI::OnReturnPlunderButton);
    winAnimation->happened.Add(this, &PlunderSettlementUI::HandleAnimationStateEvent);
}

void PlunderSettlementUI::OnShow() {
    UIBase::OnShow();
    // `openMode` is static and would otherwise keep the value from an earlier opening with a
    // parameter.
    openMode = kAfterRaid;
    InitUI();
}

void PlunderSettlementUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter must hold exactly an int; `any_cast` throws for any other type.
    openMode = std::any_cast<int>(param1);
    InitUI();
}

void PlunderSettlementUI::OnHide() {
    UIBase::OnHide();
    KillTweens(*this);
    // If the window closes during the presentation, the last line of `playAnimation` is not
    // reached, so the lock is released here.
    prohibitTip = false;
}

// --- the content

void PlunderSettlementUI::InitUI() {
    // The player may have opened these windows during the fight. They would cover the result.
    constexpr std::string_view kWindowsOfTheFight[] = {"YokeDetailUI", "PlunderAttributeInterUI", "PlunderRewardUI"};
    CloseWindows(kWindowsOfTheFight);
    // Ends what is left of an earlier presentation first. Otherwise it could go on changing parts
    // that `InitAnimation` is about to reset.
    presentation.Stop();
    KillTweens(*this);
    // Locks the buttons at once and not only in `playAnimation`, which starts after the delay and
    // the fade of the mask.
    prohibitTip = true;
    PlunderMgr::StopFinghtAnimation();
    ShowBanner();
    ShowTrophyChange();
    ShowReward();
    showHurtMsgButton->Object().SetActive(HurtInformationModel::CanShow);
    InitAnimation();
    // Must follow `InitAnimation`, which switches off the same effects.
    ShowEffects();
    // Runs each time the window is filled, so showing the same result again would also report it
    // again.
    ReportResult();
    // If the server has taken so long that the waiting sign has covered the fighters, don't show them again.
    constexpr float kSecondsBeforeSign = 0.5f;
    // A wait of 0.4 seconds is ignored and the mask appears at once; a wait of 2 seconds is used
    // in full.
    const float delay = LeagueWarModel::SecondsUntilResult();
    TransformExpansion::PlayUIAnimation(*mask, UIAnimationEnum::Appear)
        .SetMaskAlphaIntervalValue(0, 0.9f)
        .SetDelay(delay > kSecondsBeforeSign ? delay : 0)
        .OnComplete([this] {
            // The window may have been closed during the delay or the fade.
            if (IsOn()) presentation = StartTask(*this, playAnimation());
        });
}

void PlunderSettlementUI::ShowBanner() {
    const bool isWon = IsWon();
    // The two sets of pictures are numbered the opposite way round: the sides are part 1 after a
    // win but part 2 after a defeat.
    const auto side = UISpriteAtlasMgr::LoadSprite(isWon ? "chapter_win_bg_part1" : "chapter_faile_bg_part2", "");
    const auto middle = UISpriteAtlasMgr::LoadSprite(isWon ? "chapter_win_bg_part2" : "chapter_faile_bg_part1", "");
    ShowPictureIfAny(*backgroundPart1_1, side);
    ShowPictureIfAny(*backgroundPart1_2, side);
    ShowPictureIfAny(*backgroundPart2, middle);
    settlementBGImage->SetPicture(
        UISpriteAtlasMgr::LoadSprite(isWon ? "battle_flag" : "battle_flag_fail", AtlasDef::Invade));
    resultWinText->Object().SetActive(isWon);
    for (const auto& band : bGImageList) band->SetColor(isWon ? winColorDown : failColorDown);
}

void PlunderSettlementUI::ShowTrophyChange() {
    constexpr int kWinsInARow = 29300043;
    // The change already includes the bonus of two trophies for each earlier win, so the text has
    // to split it. A change of 26 after three wins is shown as +20 and +6.
    const int change = Raid::getSelfTrophyMount, bonus = 2 * Raid::winnings;
    // The text for a defeat. The number is negative or zero and brings its own sign, whereas the
    // texts for a win add a plus.
    std::string amount = Format("<color=#FE5E5EFF>{0}</color>", change);
    if (IsWon()) amount = Format("<color=#F2F3E4FF> +{0}</color>", change);
    if (HasStreak())
        amount = Format("<color=#F2F3E4FF> +{0}</color> <color=#92EB50FF>+{1}</color>", change - bonus, bonus);
    streakTrophyMountText->SetText(amount);
    streakResultText->SetText("<color=#92EB50FF>" + Format(L10NMgr::GetText(kWinsInARow), WinsInARow()) +
                              "</color><sprite name=\"plunder_jiantou\">");
    streakResultText->Object().SetActive(HasStreak());

    Vec2 place{6, -9.4f};
    // With a streak the line holds more text and needs another place, which also depends on
    // whether the reward button is visible.
    if (HasStreak()) place = {HasLoot() ? 12.61f : -14, -23.3f};
    upBG->Object().GetRectangle()->SetAnchoredPosition(place);
    upBG->Object().Get<AutoLayout>()->SetSpacing({HasStreak() ? 51.3f : 35, 0});
}

void PlunderSettlementUI::ShowReward() {
    // Switches the parent, so that whatever surrounds the button disappears with it.
    rewardButton->Object().Parent()->SetActive(HasLoot());
    if (!HasLoot()) return;
    // One icon stands for the whole loot: the first collected item, or the medal if nothing but
    // medals was won.
    const int id = Raid::AllCollectData.empty() ? PlunderRewardUI::kMedal : Raid::AllCollectData.front().rewardId;
    UIUtil::SetSpritePreserveAspectAndSize(*rewardIconImage, GlobalVariable::GetMapObejctSprite(TextOf(id)), {50, 50});
}

/// Hides everything that `ShowEffects` and `playAnimation` will show.
void PlunderSettlementUI::InitAnimation() {
    // Makes the first "shoot" event of this showing start again with the first pair of particles.
    particlePlayIndex = 0;
    for (const auto* effects : {&winParticles, &injection, &firepartical, &threePartical}) {
        for (const auto& effect : *effects) effect->SetActive(false);
    }
    for (SceneObject* part :
         {&*background, &*vipShow, &segmentSceneObject->Object(), &winAnimation->Object(), &loseAnimation->Object()}) {
        part->SetActive(false);
    }
    for (const auto& star : starImageList) {
        star->Object().SetActive(false);
        // The stars start at 20 times their size, and `PlayStars` shrinks them into place.
        star->Object().SetLocalScale({20, 20, 20});
        star->SetColor(ComUtil::Color_A);
    }
    // `playAnimation` fades in `starFail`, and `PlayReveal` the other two. A group added here
    // stays invisible unless one of them fades it in as well.
    for (const auto& group : {starFail, upBG, returnPlunderUIButton}) group->SetAlpha(0);
    streakResultText->SetColor(ComUtil::Color_A);
    streakTrophyMountText->SetAlpha(0);
    trophyImage->SetColor(ComUtil::Color_A);
    for (SceneObject* part : {&streakResultText->Object(), &streakTrophyMountText->Object(), &trophyImage->Object(),
                              &rewardButton->Object(), &returnPlunderUIButton->Object()}) {
        // `PlayReveal` grows these parts back to full size, so this list and its calls to `grow`
        // must match.
        part->SetLocalScale({});
    }
}

void PlunderSettlementUI::ShowEffects() {
    // A win uses the entries 0 and 1 of `firepartical`, a defeat 2 and 3, so the list needs four
    // entries.
    const std::size_t first = IsWon() ? 0 : 2;
    firepartical.at(first)->SetActive(true);
    firepartical.at(first + 1)->SetActive(true);
    for (const auto& effect : injection) effect->SetActive(IsWon());
}

// --- the presentation

Task PlunderSettlementUI::playAnimation() {
    prohibitTip = true;
    background->SetActive(true);
    // This animation runs beside the coroutine and may end after the window has closed or gone,
    // hence the reference and the two checks in the callback.
    AnimMgr::PlayChapterOverBackGroundAnimation(*background, [self = Ref(this)] {
        if (self && self->IsOn()) self->PlayResultAnimation();
    });
    TweenAlpha(*starFail, 1, 1);
    co_await WaitSeconds(0.5f);

    // `PlayStars` starts the stars and returns how long to wait for them; without stars it returns
    // 0 and the reveal follows directly.
    co_await WaitSeconds(PlayStars());
    PlayReveal();
    co_await WaitSeconds(0.2f);

    vipShow->SetActive(true);
    segmentSceneObject->Object().SetActive(true);
    // Starts from the trophies before the result, so that the flight below can lead to the new
    // total.
    segmentSceneObject->InitSegment(PlunderUICtrl::enterPlunderInProgressTropy);
    co_await WaitSeconds(1);

    // If the total hasn't changed, there is nothing to fly.
    if (PlunderUICtrl::enterPlunderInProgressTropy != PlayerModel::Data().TrophyCount()) {
        segmentSceneObject->AddTropySucceedFly(*trophyImage);
    }
    // The buttons work from here on, 1.2 seconds after the reveal began. The timeline in
    // `PlayReveal` takes 1 second, so it is finished by then; a longer one would need a longer
    // wait above.
    prohibitTip = false;
}

void PlunderSettlementUI::PlayResultAnimation() {
    Skeleton& result = IsWon() ? *winAnimation : *loseAnimation;
    if (IsWon()) SoundMgr::PlayAttackWin();
    result.Object().SetActive(true);
    // Clears the pose that an earlier showing may have left behind.
    result.SetToSetupPose();
    result.Play(0, "idle", false);
}

float PlunderSettlementUI::PlayStars() {
    // A negative number is raised to 0 before the conversion, which would otherwise turn it into a
    // huge one. The number of images is the upper limit.
    const auto stars = std::min(static_cast<std::size_t>(std::max(Raid::StarMount, 0)), starImageList.size());
    float seconds = 0;
    for (std::size_t i = 0; i < stars; ++i) {
        Image& star = *starImageList[i];
        const float start = 0.25f * static_cast<float>(i);
        star.Object().SetActive(true);
        Timeline line;
        // Shrinks the star to 0.8 within 0.2 seconds, then lets it spring back to 1 in another
        // 0.06.
        line.Scale(star.Object(), {{start, 0.2f, 0.8f}, {start + 0.2f, 0.06f, 1}});
        line.Tint(star, start, 0.2f, kWhite);
        // `burst` is captured by value, because the loop has moved on when the star lands.
        // `threePartical` needs an entry for every star shown.
        line.SetTarget(*this).OnComplete([burst = threePartical.at(i)] {
            SoundMgr::PlayGetCrown();
            burst->SetActive(true);
        });
        // Adds up the times of the stars instead of taking the end of the last one. Three stars
        // give 0.21 + 0.46 + 0.71 = 1.38 seconds, although the last lands after 0.76, which leaves
        // a short pause before the reveal.
        seconds += 0.21f + start;
    }
    return seconds;
}

void PlunderSettlementUI::PlayReveal() {
    // The start times within one timeline: trophy and reward button first, then the return button,
    // and the numbers last.
    constexpr float kSeconds = 0.2f, kTrophy = 0, kButtons = 0.3f, kNumbers = 0.8f;
    Timeline line;
    const auto grow = [&line](const Component& part, float start) {
        line.Scale(part.Object(), {{start, kSeconds, 1, Ease::OutBack}});
    };
    line.Fade(*upBG, {{kTrophy, kSeconds, 1}});
    line.Tint(*trophyImage, kTrophy, kSeconds, kWhite);
    grow(*trophyImage, kTrophy);
    grow(*rewardButton, kTrophy);

    line.Fade(*returnPlunderUIButton, {{kButtons, kSeconds, 1}});
    grow(*returnPlunderUIButton, kButtons);

    line.Tint(*streakResultText, kNumbers, kSeconds, kWhite);
    line.Fade(*streakTrophyMountText, {{kNumbers, kSeconds, 1}});
    grow(*streakResultText, kNumbers);
    grow(*streakTrophyMountText, kNumbers);
    // The target is the window, the same object that `InitUI` and `OnHide` pass to `KillTweens`.
    line.SetTarget(*this);
}

void PlunderSettlementUI::HandleAnimationStateEvent(const std::string& event) {
    // Each "shoot" event switches on the next pair: 0 and 1, then 2 and 3. With four particles, a
    // third event finds no complete pair and is ignored.
    const std::size_t first = 2 * particlePlayIndex;
    if (event != "shoot" || first + 1 >= winParticles.size()) return;
    winParticles[first]->SetActive(true);
    winParticles[first + 1]->SetActive(true);
    ++particlePlayIndex;
}

// Once the window about a change of segment has closed, the display is set to the player's current
// trophies. Before the segment display is visible there is nothing to update.
void PlunderSettlementUI::Event_UIHide(UIBase& hidden) {
    if (hidden.Name() != "SegmentChangeUI" || !segmentSceneObject->IsOn()) return;
    segmentSceneObject->InitScore(PlayerModel::Data().TrophyCount());
}

// --- buttons

void PlunderSettlementUI::OnReturnPlunderButton() {
    if (prohibitTip) return;
    Hide();
    // `OnHide` leaves `openMode` alone, so the listeners still learn how this window was opened.
    Event_ReturnPlunderUIButtonClick(openMode);
}

void PlunderSettlementUI::OnRewardButtonClick() {
    if (!prohibitTip) PlunderRewardUI::ShowLootOfRaid();
}

void PlunderSettlementUI::OnShowHurtMsgButtonClick() {
    // The statistics would cover the running presentation, so this button obeys the same lock as
    // the others.
    if (prohibitTip) return;
    UIMgr::ShowUI("HurtInformationUI");
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_OVER_HURT_STATISTICS, "");
}
