/*
 * Shows the new player's days with the piggy bank and claims all days that the model lists as
 * claimable in one request. `Refresh` draws the page from the model. After an answer the model is
 * updated first, then the popup opens, and its callback starts the animations of the cells and the
 * bank. The window around the page adds no claim logic: it refreshes the page when shown or when
 * data arrives, and hides once the player is no longer new.
 */
#include "features/activities/check_in/novice_welfare_ui.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "core/player/com_util.h"
#include "core/scene/show_object_data.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/check_activity_model.h"
#include "features/activities/check_in/check_activity_panel.h"
#include "features/activities/check_in/novice_welfare_item.h"
#include "map/reports/data_convert.h"
#include "net/requests/overtaken.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<NoviceWelfarePage>;
template class RegisterClass<NoviceWelfareUI>;

using Model = CheckActivityModel;

namespace {

constexpr int kClaimText = 29100008, kClaimedText = 29100009, kTodayText = 29100014, kNothingToClaim = 25400005;
constexpr float kDigitWidth = 29, kDigitHeight = 40;
constexpr Vec2 kDiamondStart{0, 240};

/// The claim that is waiting for its answer. All pages share it, so that the same day cannot be claimed twice.
constinit Request<GameProto::Novice_reward_response> receivingeNovice;

}  // namespace

void NoviceWelfarePage::Created() {
    receiveNoviceButton->clicked.Add(this, &NoviceWelfarePage::OnReceiveNoviceButtonClick);
}

void NoviceWelfarePage::Refresh() {
    ResetAnimationMembers();
    noviceAnimationIcon->Object().SetActive(false);
    if (!CheckActivityModel::IsNovice()) return;
    // Null if today is outside the novice days; the text then shows 0 gems.
    const NoviceWelfareGameData* today = Model::NoviceDay(Model::CurrentCheckIndex());
    todayReward->SetText(ComUtil::GetStringAdd(
        L10NMgr::GetText(kTodayText), Format(todayRewardForm, today ? today->diamond : 0), ComUtil::Expression_Gem));
    if (Model::NoviceList.size() > noviceWelfareReward.size()) Debug::LogError("there are more novice days than cells");
    for (int index = 0; const auto& cell : noviceWelfareReward) {
        const NoviceWelfareGameData* day = Model::NoviceDay(index++);
        cell->Object().SetActive(day != nullptr);
        // Comes before `SetData` and also for hidden cells, so that no animation from an earlier
        // refresh keeps running.
        cell->ResetMembers();
        if (day) cell->SetData(*day);
        if (day && day->status == CheckRewardStatus::CanReceive) cell->PlayCanReceiveAnimation();
    }
    RefreshButton();
    RefreshBank();
}

void NoviceWelfarePage::RefreshButton() {
    const bool canClaim = Model::JudgeCanReceiveNoviceWelfare();
    receiveNoviceImage->SetColor(canClaim ? canClickColor : CheckActivityPanel::Button_NotClick_Color);
    receiveNoviceText->SetText(L10NMgr::GetText(canClaim ? kClaimText : kClaimedText));
}

void NoviceWelfarePage::RefreshBank() {
    // Each digit has two labels. One shows the current digit, the other is parked one digit height
    // below, ready to roll in. Running tweens are killed first, or they would move the labels away
    // again.
    const auto showWheel = [](Label& shown, Label& rolling, float x, int digit) {
        KillTweens(shown.Object());
        KillTweens(rolling.Object());
        shown.Object().GetRectangle()->SetAnchoredPosition({x, 0});
        rolling.Object().GetRectangle()->SetAnchoredPosition({x, -kDigitHeight});
        shown.SetText(TextOf(digit));
    };
    const int bank = Model::NoviceBank();
    // A bank of 345 splits into 345 / 100 = 3, 345 % 100 / 10 = 4 and 345 % 10 = 5.
    showWheel(*diamondHundred_1, *diamondHundred_2, -kDigitWidth, bank / 100);
    showWheel(*diamondTen_1, *diamondTen_2, 0, bank % 100 / 10);
    showWheel(*diamondSingle_1, *diamondSingle_2, kDigitWidth, bank % 10);
}

// Puts the flying diamonds back at their start, hidden, and the pig at normal size, so that the
// next animation begins from the same pose.
void NoviceWelfarePage::ResetAnimationMembers() {
    for (const auto& diamond : animationArray) {
        diamond->Object().SetActive(false);
        diamond->SetAnchoredPosition(kDiamondStart);
        diamond->Object().SetLocalAngles({});
    }
    pig->Object().SetLocalScale({1, 1, 1});
}

// --- claiming

void NoviceWelfarePage::OnReceiveNoviceButtonClick() {
    if (receivingeNovice.IsWaiting()) return;
    if (!Model::JudgeCanReceiveNoviceWelfare()) return ShowToast(kNothingToClaim);
    // The days and the last-day flag are read before sending and kept with the request, so the
    // answer is matched to what was claimed even if the data has been reloaded meanwhile.
    const std::vector<unsigned> days = Model::GetNoviceCanReceiveIndex();
    const bool isLastDay = Model::NoviceLastDay();
    GameProto::Novice_reward_request request;
    request.mutable_id_list()->Assign(days.begin(), days.end());
    // On the last day the claim also asks for the contents of the piggy bank.
    request.set_get_bank_flag(isLastDay);
    receivingeNovice.Send(
        CmdProto::ActivityCmdGetNoviceReward, request, [page = Ref(this), days, isLastDay](const auto& answer) {
            if (!answer) return SayIfOvertaken(answer, &Model::Requset_CheckActivityData);
            page->Receive(days, isLastDay, *answer);
            TDGAModel::UserDefineEvent(SelfEvent::NoviceWelfare_ReceiveReward_Day, TextOf(Model::CurrentCheckIndex()));
            TDGAModel::UserDefineEvent(SelfEvent::NoviceWelfare_ReceiveReward_FromPanel, "");
        });
}

void NoviceWelfarePage::Receive(const std::vector<unsigned>& days, bool isLastDay,
                                const GameProto::Novice_reward_response& response) {
    // `before` must be read before `ReceiveNoviceWelfare` changes the bank, because the digits
    // roll from this amount.
    const int before = Model::NoviceBank(), bank = static_cast<int>(response.all_bank_diamond()),
              vipPoints = static_cast<int>(response.vip_score());
    std::vector<ShowObjectData> lines = DataConvert::GetShowDataFromTrophyBall(response.floating());
    Model::ReceiveNoviceWelfare(days, vipPoints, bank, response.floating());
    // The last day pays out the bank, so the popup lists its gems and the digits are redrawn at
    // once. On other days the popup lists the VIP points, and the digits keep the old amount until
    // `FillBank` runs.
    if (isLastDay) {
        lines.emplace_back(static_cast<int>(DMDataID::Gem), bank);
        RefreshBank();
    } else {
        lines.emplace_back(static_cast<int>(DMDataID::VIPExp), vipPoints);
    }
    RefreshButton();
    std::vector<Ref<NoviceWelfareItem>> cells;
    for (const unsigned day : days) {
        // Stops the claimable animation of each claimed cell. A day without a cell is skipped and
        // gets no animation after the popup.
        if (day < noviceWelfareReward.size()) cells.emplace_back(noviceWelfareReward[day])->ResetMembers();
    }
    const auto closed = [page = Ref(this), cells, isLastDay, before, bank] {
        AnimMgr::PlayNoviceWalfareAnimation(cells, *page->noviceAnimationIcon, nullptr);
        if (!isLastDay) page->FillBank(before, bank);
    };
    CommonObjectMgr::GetObjectCtrl()->ShowUI(std::move(lines), closed, false, GetObjectUIType::None);
}

void NoviceWelfarePage::FillBank(int before, int after) {
    // the digits roll one step for each gem, so larger amounts are shown without this animation
    constexpr int kLongestRoll = 999;
    // The digits start only in this animation's callback, after the diamonds are back in place.
    // Going from 120 to 150 rolls 30 steps.
    AnimMgr::PlayNoviceBackAnimation(animationArray, *pig, [page = Ref(this), before, after] {
        page->ResetAnimationMembers();
        if (after - before > kLongestRoll) return page->RefreshBank();
        AnimMgr::PlaySlotMachineAnimation(before, after,
                                          {{{page->diamondHundred_1, page->diamondHundred_2},
                                            {page->diamondTen_1, page->diamondTen_2},
                                            {page->diamondSingle_1, page->diamondSingle_2}}});
    });
}

// --- the window

void NoviceWelfareUI::OnCreate() {
    Model::Event_LoadGameDataOver.Add(this, &NoviceWelfareUI::OnDataLoaded);
}

void NoviceWelfareUI::OnShow() {
    UIBase::OnShow();
    novicePage->Refresh();
}

void NoviceWelfareUI::OnDataLoaded() {
    // A closed window needs no update, since `OnShow` refreshes the page anyway.
    if (!UIMgr::IsOpen(Name())) return;
    // A reload can end the novice days while the window is open, and then there is nothing left to
    // show.
    if (!Model::IsNovice()) return Hide();
    novicePage->Refresh();
}
