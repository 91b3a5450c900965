/*
 * Runs the pass window: the level bar, the reward list, the two claim buttons and the button that
 * sells either the paid track or more levels. `RefreshUI` redraws everything from the two festival
 * models, and it runs on each show and on model events while the window is active. A claim sends a
 * range of levels, and only a successful answer grants the rewards and moves the claimed level in
 * the model. The milestone follows the last cell of the list, both on scrolling and after each
 * refresh of the claims.
 */
#include "features/festival/pass/major_festival_glory_reward_ui.h"

#include "account/analytics/tdga_model.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/festival/festival_looks.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/pass/glory_milestone.h"
#include "features/festival/pass/major_festival_glory_reward_item.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

using PassWindow = MajorFestivalGloryRewardUI;
using Pass = MajorFestivalGloryModel;
using Festival = MajorFestivalsModel;

template class RegisterClass<PassWindow>;

namespace {

constexpr int kBuyLevels = 93100005, kHighestLevel = 31200016;

void Grant(const std::vector<CommonRewardData>& rewards) {
    if (rewards.empty()) return;
    ComUtil::AddPlayerData(rewards, true, false);
    // The event is logged once for each grant that contains tickets, however many entries have
    // them.
    if (std::ranges::count(rewards, static_cast<int>(DMDataID::ActivityTicket), &CommonRewardData::rewardID) > 0)
        TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_LOTTERY_TICKET_OBTAIN, "GloryReward");
}

void ShowWaiting(Image& button, Label& badge, int count) {
    // The label's parent is switched, so that whatever surrounds the number disappears with it
    // when nothing is waiting.
    badge.Object().Parent()->SetActive(count != 0);
    badge.SetText(TextOf(count));
    button.SetColor(HexColor(count > 0 ? 0x914477 : 0x6A6A6A));
}

Rectangle& BoxOf(const Ref<Image>& image) {
    return *image->Object().GetRectangle();
}

}  // namespace

void PassWindow::OnCreate() {
    activateButton->clicked.Add([] {
        UIMgr::ShowUI("MajorFestivalActivateGloryUI");
        TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_GLORY_UI_CLICK_ACTIVATION_GLORY_BUTTON, "");
    });
    increaseButton->clicked.Add(&FestivalLooks::OfferLevels);
    receiveNormalButton->clicked.Add(this, &PassWindow::OnReceiveNormalButtonClick);
    receiveGloryButton->clicked.Add(this, &PassWindow::OnReceiveGloryButtonClick);
    wrapContent->InitializeWrapContent();
    wrapContent->Event_OnRefreshWrapContentItem.Add([](SceneObject& cell, int index) {
        // A cell whose index is at or past the end of the list is left as it is. The list is
        // fetched anew for each cell, so no old copy is shown.
        if (std::cmp_less(index, Pass::showRewardList().size()))
            cell.Get<MajorFestivalGloryRewardItem>()->SetData(Pass::showRewardList()[index]);
    });
    wrapContent->Event_OnScrolling.Add(this, &PassWindow::FollowList);
    // The lambda takes any arguments, so it fits both events below. An inactive window can skip
    // the redraw, because `OnShow` refreshes everything.
    const auto redraw = [this](auto...) {
        if (Object().IsActive()) RefreshUI();
    };
    Pass::Event_OnRewardStateChanged.Add({this, redraw});
    Festival::Event_MajorFestivalsIntegralChange.Add({this, redraw});
}

void PassWindow::OnShow() {
    UIBase::OnShow();
    RefreshUI();
    PlayActivateAnimation();
    // `PlayIncreaseAnimation` does not stop an earlier sequence, and the sequence loops forever.
    // Without this check, each show would add another loop on the same arrows.
    if (!increaseLevelSequence.IsPlaying()) PlayIncreaseAnimation();
}

// The order matters: the list gets its length before it is centred, and `RefreshClaims` comes last
// because it reads the last cell to choose the milestone.
void PassWindow::RefreshUI() {
    RefreshLevel();
    wrapContent->RefreshWrapContent(static_cast<int>(Pass::showRewardList().size()), true);
    wrapContent->MoveTargetToCenter(Pass::GetCurrentRewardIndex());
    RefreshClaims();
}

void PassWindow::RefreshLevel() {
    const bool hasGlory = Pass::GloryPlayer(), isHighest = Festival::FestivalsLevel() >= Festival::MaxLevel();
    // Exactly one of the two holders is visible: activation for players without the paid track,
    // more levels for those who have it.
    activateHolder->SetActive(!hasGlory);
    increaseHolder->SetActive(hasGlory);
    increaseText->SetText(L10NMgr::GetText(isHighest ? kHighestLevel : kBuyLevels));
    gloryRewardVFX->SetActive(hasGlory);
    for (const Ref<Image>& emblem : gloryIconArray) emblem->SetPicture(FestivalLooks::Emblem());
    BoxOf(gloryIconArray.at(0)).SetSize(hasGlory ? Vec2{260, 260} : Vec2{180, 180});
    BoxOf(gloryIconArray.at(1)).SetSize(hasGlory ? Vec2{105, 105} : Vec2{85, 85});

    const int score = Festival::Integral(), need = Festival::CurrentIntegralLimit();
    currentLevel->SetText(TextOf(Festival::FestivalsLevel()));
    expProgress->SetValueWithOutAnimation(Festival::ShareOfLevel());
    // At the highest level there is no next limit to count towards, so the text replaces the
    // score.
    expProgressText->SetText(isHighest ? "Max" : Format("<color=#EDEEDFFF>{0}</color>/{1}", score, need));
}

void PassWindow::RefreshClaims() {
    ShowWaiting(*receiveNormalImage, *normalRedPoint, Pass::GetNormalRedPoint());
    ShowWaiting(*receiveGloryImage, *gloryRedPoint, Pass::GetGloryRedPoint());
    FollowList();
    milestone->Refresh();
}

void PassWindow::FollowList() {
    const auto cells = wrapContent->ItemList();
    // If the last cell shows level 12, the milestone is searched from 12 upwards. Without cells,
    // the milestone stays as it is.
    if (!cells.empty()) milestone->ShowAfter(static_cast<MajorFestivalGloryRewardItem*>(cells.back())->Data().day);
}

// --- claims

void PassWindow::OnReceiveNormalButtonClick() {
    // A second press while an answer is pending would send the same range again. Each track has
    // its own request, so a claim in one does not block the other.
    if (freeClaim.IsWaiting()) return;
    if (Pass::ReceiveFreeLevel() < Festival::FestivalsLevel()) {
        // The range starts after the last claimed level: with 3 claimed at festival level 7, it is
        // 4 to 7.
        Claim(false, Pass::ReceiveFreeLevel() + 1);
        TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_GLORY_UI_CLICK_ORDINARY_REWARD_BUTTON, "");
    } else if (Festival::FestivalsLevel() >= Festival::MaxLevel()) {
        FestivalLooks::SayHighestLevel();
    }
}

void PassWindow::OnReceiveGloryButtonClick() {
    if (gloryClaim.IsWaiting() || !Pass::GloryPlayer()) return;
    // This check must precede the next one, which would also be true at the highest level and
    // return without the message.
    if (Pass::ReceiveGloryLevel() >= Festival::MaxLevel()) return FestivalLooks::SayHighestLevel();
    if (Pass::ReceiveGloryLevel() >= Festival::FestivalsLevel()) return;
    Claim(true, Pass::ReceiveGloryLevel() + 1);
    TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_GLORY_UI_CLICK_ADVANCED_REWARD_BUTTON, "");
}

void PassWindow::Claim(bool glory, int firstLevel) {
    const int lastLevel = Festival::FestivalsLevel();  // the level may change before the answer arrives
    GameProto::Event_get_reward_event event;
    auto& range = glory ? *event.mutable_glory_reward() : *event.mutable_normal_reward();
    range.set_begin_index(firstLevel);
    range.set_end_index(lastLevel);
    Request<>& claim = glory ? gloryClaim : freeClaim;
    claim.Send(CmdProto::FestivalGetReward, event, [this, glory, firstLevel, lastLevel](const Answer<>& answer) {
        // A failed answer changes neither the rewards nor the claimed level, so the player can
        // press again for the same range.
        if (!answer) return;
        // The captured range is used, not the current level. If 4 to 7 was sent and the player has
        // reached 8 since, only 4 to 7 is granted and marked, and 8 stays claimable.
        Grant(Pass::RewardsOf(glory, firstLevel, lastLevel));
        if (glory) {
            Pass::ReceiveGloryReward(lastLevel);
        } else {
            Pass::ReceiveFreeReward(lastLevel);
        }
        RefreshClaims();
        // The list is redrawn without centring it again, unlike in `RefreshUI`.
        wrapContent->RefreshWrapContent(static_cast<int>(Pass::showRewardList().size()), false);
    });
}

// --- animations that draw attention to the two buttons for purchases

void PassWindow::PlayActivateAnimation() {
    // The old animations are stopped first, and the scale is reset to 1 so that the new breathing
    // does not start from a size reached halfway.
    activateSequence2.Complete();
    activateSequence2.Kill();
    activateSequence.Kill();
    activateHolder->SetLocalScale({1, 1, 1});
    activateSequence2 = AnimMgr::PlayBreathAnimationWithEase(*activateHolder, 1.05f, 0.68f);
    Rectangle& streak = BoxOf(streamerImage);
    streak.SetAnchoredPosition({-158, 0.2999878f});
    // The streak crosses from -158 to 184 in half a second, jumps back in no time and rests for 2
    // seconds, so one round takes 2.5 seconds.
    activateSequence = Sequence::Start()
                           .Append(TweenAnchored(streak, Axis::X, 184, 0.5f))
                           .Append(TweenAnchored(streak, Axis::X, -158, 0))
                           .Wait(2)
                           .SetLoops(-1);
}

void PassWindow::ResetArrows(float distance) {
    // The side gives both position and mirroring. For a distance of 144.5, the left arrow is at
    // -144.5 with x scale 1, and the right one at 144.5 with x scale -1.
    for (const auto& [arrow, side] : {std::pair{arrowLeftImage, -1.0f}, {arrowRightImage, 1.0f}}) {
        arrow->SetColor({1, 1, 1, 1});
        arrow->Object().SetLocalScale({-side, 1, 1});
        BoxOf(arrow).SetAnchoredPosition({side * distance, 0});
    }
}

void PassWindow::PlayIncreaseAnimation() {
    increaseHolder->SetLocalScale({1, 1, 1});
    ResetArrows(144.5f);
    // The holder grows while the arrows fly outwards, fade and shrink, the left one 0.1 seconds
    // after the right. The holder then shrinks back, and the call restores the colour and size
    // that the tweens have taken to 0.
    increaseLevelSequence = Sequence::Start()
                                .Insert(0, TweenScale(*increaseHolder, 1.05f, 0.68f).SetEase(Ease::OutQuad))
                                .Insert(0, TweenAnchored(BoxOf(arrowRightImage), {184, 0}, 0.68f))
                                .Insert(0, TweenAlpha(*arrowRightImage, 0, 0.58f))
                                .Insert(0.1f, TweenAnchored(BoxOf(arrowLeftImage), {-184, 0}, 0.68f))
                                .Insert(0.1f, TweenAlpha(*arrowLeftImage, 0, 0.58f))
                                .Insert(0.34f, TweenScale(arrowRightImage->Object(), 0, 0.34f))
                                .Insert(0.34f, TweenScale(arrowLeftImage->Object(), 0, 0.34f))
                                .Append(TweenScale(*increaseHolder, 1, 0.68f).SetEase(Ease::InQuad))
                                .Call([this] { ResetArrows(172.5f); })
                                .SetLoops(-1);
}
