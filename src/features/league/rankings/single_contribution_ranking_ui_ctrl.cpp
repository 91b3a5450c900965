/*
 * Fills the window that ranks the alliance's members by points. The entries hold ids and counts,
 * so each row looks up the name, avatar and VIP level in LeagueModel as it is drawn. The model's
 * list must be filled before the window is shown, because OnShow is where this class reads it.
 */
#include "features/league/rankings/single_contribution_ranking_ui_ctrl.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "account/web/text_filter.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/creature_portrait.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_view.h"
#include "features/league/single_contribution_ranking_model.h"
#include "features/player/avatars/avatar_component.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_base.h"

template class RegisterClass<SingleContributionRankingUIItem>;
template class RegisterClass<SingleContributionRankingUICtrl>;

void SingleContributionRankingUIItem::Show(const SingleContributionRankingData& data) {
    constexpr int kFormerMember = 25500076;
    LeagueView::ShowPlace(*medalImage, *placeText, data.ranking);
    LeagueView::ShowPost(*postText, data.id);
    // The avatar is only a picture in this list and does not react to taps.
    avatar->avatarButton->SetInteractable(false);
    if (const LeaguePlayerData* member = LeagueModel::IsAllianceMember(data.id)) {
        avatar->ShowAvatar(member->AvatarIcon(), member->AvatarUrl());
        ShowPictureIfAny(*vipImage, GlobalVariable::GetVipSprite(member->VipLevel()));
        nameText->SetText(TextFilter::FilterBlockWords(member->UserName(), true));
    } else {
        avatar->ShowAvatar(GlobalVariable::AVATAR_DEFAULT_VALUE, GlobalVariable::AVATAR_FRAME_DEFAULT_VALUE, "");
        // Passing null leaves no VIP picture from a member whom this row showed before.
        ShowPictureIfAny(*vipImage, nullptr);
        nameText->SetText(L10NMgr::GetText(kFormerMember));
    }
    scoreText->SetText(TextOf(data.totalScore));
    finishText->SetText(TextOf(data.finishCount));
    giveUpText->SetText(TextOf(data.giveUpCount));
    failedText->SetText(TextOf(data.failedCount));
}

void SingleContributionRankingUICtrl::OnCreate() {
    members.Bind(*rankingList);
}

void SingleContributionRankingUICtrl::OnShow() {
    UIBase::OnShow();
    TDGAModel::UserDefineEvent(SelfEvent::LeagueTask_Click_Check_ContributionRanking, "");
    members.Show(SingleContributionRankingModel::singleContributionRankingList);
    // Starts at the first place each time, whatever the scroll position was when the window was
    // last open.
    members.ScrollTo(0);
}
