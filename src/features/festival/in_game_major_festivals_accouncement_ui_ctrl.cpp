/*
 * Invites the player to one open festival and leads on to its window. `OnShow` takes the first
 * open festival, turns on its panel and fills in the texts. A press on a confirm button looks the
 * festival up again, so the target follows the state at the press and not at the time of showing.
 * The buttons of all panels share two handlers, which therefore need not know the panel.
 */
#include "features/festival/in_game_major_festivals_accouncement_ui_ctrl.h"

#include <optional>

#include "account/analytics/tdga_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/monthly_activity_model.h"
#include "ui/widgets/rich_text_curve.h"
#include "ui/windows/ui_mgr.h"

using Invitation = InGameMajorFestivalsAccouncementUICtrl;

template class RegisterClass<Invitation>;

namespace {
// The last line is the fallback for `Task`. A type added to `OpenFestival` needs its own test
// here, or it opens the merge window.
std::string_view WindowOf(MonthlyActivityType festival) {
    if (festival == MonthlyActivityType::MaojorFestival) return "MajorFestivalsSceneUI";
    if (festival == MonthlyActivityType::Exchange) return "ExchangeActivityRewardUI";
    return "MergeMonsterActivityUI";
}

/// Returns the open festival that comes first in the list below.
std::optional<MonthlyActivityType> OpenFestival() {
    // The order is the priority: if `Exchange` and `Task` are both open, `Exchange` wins.
    for (const auto type :
         {MonthlyActivityType::MaojorFestival, MonthlyActivityType::Exchange, MonthlyActivityType::Task}) {
        if (MonthlyActivityModel::GetState(type)) return type;
    }
    return std::nullopt;
}

// The first pair must be the title, because only that label has its curve refreshed, and this must
// follow the loop to work on the new text. The list must not be empty.
void SetTexts(std::initializer_list<std::pair<Ref<Label>, int>> texts) {
    for (const auto& [label, text] : texts) label->SetText(L10NMgr::GetText(text));
    const Ref<Label>& title = texts.begin()->first;
    if (auto* curve = title->Object().Get<RichTextCurve>()) curve->RefreshWrapText();
}
}  // namespace

void Invitation::OnCreate() {
    for (const auto& button : {gloryCloseButton, mdCloseButton, mergeCloseButton, exchangeCloseButton}) {
        button->clicked.Add(this, &Invitation::OnCloseButtonClick);
    }
    for (const auto& button : {gloryConfirmButton, mdConfirmButton, mergeConfirmButton, exchangeConfirmButton}) {
        button->clicked.Add(this, &Invitation::OnConfirmButtonClick);
    }
}

// Sets all three panels each time, so that the panel of an earlier showing goes off.
void Invitation::ShowActivity(bool glory, bool merge, bool exchange) {
    gloryActivity->SetActive(glory);
    mergeActivity->SetActive(merge);
    exchangeActivity->SetActive(exchange);
}

void Invitation::OnShow() {
    UIBase::OnShow();
    const auto festival = OpenFestival();
    if (festival == MonthlyActivityType::MaojorFestival) {
        ShowActivity(true, false, false);
        SetTexts({{gloryTitle, MajorFestivalsModel::GetTextID(31200001)},
                  {gloryDes_1, MajorFestivalsModel::GetTextID(31200002)},
                  {gloryDes_2, MajorFestivalsModel::GetTextID(31200003)},
                  {gloryConfirmText, 31200004}});
    } else if (festival == MonthlyActivityType::Exchange) {
        ShowActivity(false, false, true);
        SetTexts({{exchangeTitle, 31700018}, {exchangeDescribe, 31700019}, {exchangeConfirmText, 31700020}});
    } else if (festival == MonthlyActivityType::Task) {
        ShowActivity(false, true, false);
        SetTexts({{mergeTitle, 31800015}, {mergeDescribe, 31800016}, {mergeConfirmText, 31800017}});
    } else {
        Hide();  // no festival is open, and without a panel the window has no close button
    }
}

void Invitation::OnConfirmButtonClick() {
    const auto festival = OpenFestival();
    // The festival may have ended while the window was open; the press then does nothing.
    if (!festival) return;
    const bool isMajor = festival == MonthlyActivityType::MaojorFestival;
    if (isMajor) TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_CLICK_INGAMEANNOUNCEMENT_IN_NOW, "");
    UIMgr::BackwardToUI("MainUI");
    if (isMajor) UIMgr::HideUI("MainUI");
    UIMgr::ShowUI(WindowOf(*festival));
}

void Invitation::OnCloseButtonClick() {
    TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_CLICK_INGAMEANNOUNCEMENT_CLOSE, "");
    Hide();
}
