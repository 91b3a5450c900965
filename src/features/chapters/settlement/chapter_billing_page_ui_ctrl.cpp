/*
 * Runs the settlement window from the end of a run to the return to the chapter selection. OnShow
 * resets the window and plays the background animation, then the banner; the banner's completed
 * event opens one of two result panels. Their continue buttons report back by events, which lead
 * either to the reward cards or straight to BackChapterSelect. The steps are steered by the shared
 * ChapterModel status, so the moment at which it changes matters.
 */
#include "features/chapters/settlement/chapter_billing_page_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/map_scene_mgr.h"
#include "engine/base/debug.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/settlement/chapter_billing_panels.h"
#include "features/chapters/settlement/chapter_billing_select_reward_interface.h"
#include "features/chapters/settlement/open_settlement.h"
#include "features/shop/shop_ui_ctrl.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ChapterBillingPageUICtrl>;

namespace {

constexpr int kChapterChestType = 725;

bool IsWon() {
    return ChapterModel::ChapterStatus() == ChapterState::ChapterSuccess;
}

// False for other states such as ChapterEnd, in which the window has no outcome to show.
bool HasResult() {
    return IsWon() || ChapterModel::ChapterStatus() == ChapterState::ChapterFailed;
}

void ReportFirstEnd() {
    using enum SelfEvent;
    constexpr SelfEvent kEvents[] = {FIRST_END_CHAPTER_1, FIRST_END_CHAPTER_2, FIRST_END_CHAPTER_3, FIRST_END_CHAPTER_4,
                                     FIRST_END_CHAPTER_5};
    const LocalChapterInfo& info = ChapterModel::CurrentChapterInfo();
    // Only chapters 1 to 5 have an event, and only when pass_count is exactly 1: chapter 3 then
    // sends kEvents[2], chapter 6 sends nothing.
    if (info.index < 1 || info.index > std::ssize(kEvents) || info.pass_count != 1) return;
    TDGAModel::UserDefineEvent(kEvents[info.index - 1], "");
}

void ReportBoughtChests(const std::vector<int>& rewards) {
    for (const int id : rewards) {
        const auto row = TableDataMgr::GetSingleMapObjectData(id);
        // Ids without a map object, and objects that are not chests, are passed over.
        if (!row || row->objectType != kChapterChestType) continue;
        Debug::Log("钻石购买了 关卡宝箱");
        TDGAModel::UserDefineEvent(SelfEvent::DIAMOND_BUY_LEVEL_CHEST, TextOf(id));
    }
}

}  // namespace

void ChapterBillingPageUICtrl::OnCreate() {
    generalInterface->Event_GeneralModelContinueButtonClick.Add(this, &ChapterBillingPageUICtrl::OnGeneralContinue);
    challengeInterface->Event_ChallengeContinueButtonClick.Add([this] {
        Debug::Log("关卡挑战模式结算后点击 继续按钮");
        BackChapterSelect();
    });
    selectRewardInterface->Event_SelectRewardContinueButtonClick.Add([this] {
        Debug::Log("选择奖励页面奖励选择完点击了继续按钮");
        BackChapterSelect();
    });
    selectRewardInterface->Event_OpenShopUI.Add([] {
        TDGAModel::UserDefineEvent(SelfEvent::CHAPTER_RECHARGEBUTTON_CLICK, "");
        ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    });
    // Whichever banner plays, its end leads to the result panel.
    skeletonGraphic_Win->completed.Add(this, &ChapterBillingPageUICtrl::OnBannerDone);
    skeletonGraphic_Faile->completed.Add(this, &ChapterBillingPageUICtrl::OnBannerDone);
}

void ChapterBillingPageUICtrl::OnShow() {
    UIBase::OnShow();
    skeletonGraphic_Win->Object().SetActive(false);
    skeletonGraphic_Faile->Object().SetActive(false);
    winTitle->SetActive(false);
    loseTitle->SetActive(false);
    ReportFirstEnd();
    selectRewardInterface->Hide();
    settlementContent->SetActive(true);
    challengeInterface->Object().SetActive(false);
    generalInterface->Object().SetActive(false);
    // The panels count the chosen rewards in this dictionary, so picks left from an earlier run
    // must go first.
    ChapterModel::selectRewaredDict().clear();
    if (!HasResult()) return;

    MapSceneMgr::ShowFullSceneMask();  // blocks taps until the result is shown
    const bool isWon = IsWon();
    for (const Ref<Image>& side : {backgroundPart1_1, backgroundPart1_2}) {
        ShowPicture(*side, isWon ? "chapter_win_bg_part1" : "chapter_faile_bg_part2");
    }
    ShowPicture(*backgroundPart2, isWon ? "chapter_win_bg_part2" : "chapter_faile_bg_part1");
    (isWon ? SoundMgr::PlaySuccess : SoundMgr::PlayFailure)();
    // The outcome is captured by value, so the banner matches the background even if the status
    // changes during the animation.
    AnimMgr::PlayChapterOverBackGroundAnimation(*background, [this, isWon] { PlayBanner(isWon); });
}

void ChapterBillingPageUICtrl::PlayBanner(bool isWon) {
    Skeleton& banner = isWon ? *skeletonGraphic_Win : *skeletonGraphic_Faile;
    banner.Object().SetActive(true);
    banner.SetToSetupPose();
    banner.Play(0, "idle", false);
    (isWon ? winTitle : loseTitle)->SetActive(true);
}

void ChapterBillingPageUICtrl::OnBannerDone(const std::string&) {
    if (IsWon()) VFXMgr::PlayPassChapterVFX(skeletonGraphic_Win->Object().Position() + Vec3(0, 2.5f, 0));
    RefreshUI();
}

void ChapterBillingPageUICtrl::RefreshUI() {
    if (!HasResult()) return;
    int& best = ChapterModel::CurrentChapterInfo().maximum_pass_count;
    // Updated before a panel opens, as the score panel shows it. With a best of 12, a win with 15
    // stores 15; a loss leaves 12.
    if (IsWon()) best = std::max(best, ChapterModel::ChapterScore());
    // A lost challenge stage falls through to the score panel.
    if (IsWon() && ChapterModel::IsChallengeChaper()) return challengeInterface->OpenInterface();
    generalInterface->OpenInterface();
}

void ChapterBillingPageUICtrl::OnGeneralContinue() {
    Debug::Log("普通模式结算的时候进行继续按钮点击");
    const auto level = ChapterModel::CurrentLevelData();
    if (IsWon() && level && !level->chestList.empty()) {
        selectRewardInterface->InitData();
        settlementContent->SetActive(false);
    } else {
        BackChapterSelect();
    }
    // Comes last, since IsWon above needs the old status. The reward cards can only be left once
    // the status is ChapterEnd.
    ChapterModel::SetChapterStatus(ChapterState::ChapterEnd);
}

// Ends all three paths out of the window: a won challenge stage, the reward cards, and a score
// panel that is not followed by cards.
void ChapterBillingPageUICtrl::BackChapterSelect() {
    ReportBoughtChests(ChapterModel::SelectedRewards());
    OpenSettlement::Book();
    Hide();
    UIMgr::HideUI("ChapterSceneUI");
    UIMgr::ShowUI("ChapterSelectUI");
}
