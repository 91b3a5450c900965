/*
 * Handles the forms for founding and editing an alliance, and the popup shown on joining one.
 * `LeagueForm` holds the fields that both forms share and writes changes straight into the record
 * it was given, so a draft lives in that record and not in the widgets. The panels get the record
 * from `LeagueModel`, call `Show` with it, and read it back through `Filled` before sending.
 * Server answers go to `LeagueModel`, not to the form.
 */
#include "features/league/forms/league_forms.h"

#include "account/web/text_filter.h"
#include "config/dm_data_id.h"
#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text_input.h"
#include "features/creatures/creature_portrait.h"
#include "features/league/forms/league_choosers.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_view.h"
#include "net/requests/overtaken.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/notices/toast.h"
#include "ui/widgets/price_button.h"

template class RegisterClass<LeagueForm>;
template class RegisterClass<CreateLeaguePanel>;
template class RegisterClass<EditLeaguePanel>;
template class RegisterClass<JoinLeagueAnimationPanel>;

namespace {
constexpr int kNameIsTaken = 25900047;
}

// Connects the widgets once. The handlers look up `data` when they run, so they follow a later
// `Show`, but `Show` must have been called before any of them fires.
void LeagueForm::Initialize(EditLeagueIconPanel& icons, EditLeagueConditionPanel& conditions,
                            void (*copyCondition)(int)) {
    announcementInput->filter = &LeagueView::FilterInput;
    announcementInput->ended.Add({this, [this](const std::string& text) { data->Announcement = text; }});
    approvalButton->clicked.Add(this, &LeagueForm::ToggleApproval);
    iconButton->clicked.Add({this, [this, chooser = Ref(&icons)] {
                                 chooser->ShowUI(data->Icon, [this](int index) { ChooseIcon(index); });
                             }});
    // The form does not write the condition itself: `copyCondition` gets the index, and the form
    // then redraws from `data`.
    const auto chooseCondition = [this, copyCondition](int index) {
        copyCondition(index);
        Redraw();
    };
    // The index is worked out at each tap, so the list opens with the record's present condition
    // marked.
    conditionButton->clicked.Add({this, [this, chooseCondition, chooser = Ref(&conditions)] {
                                      chooser->ShowUI(
                                          LeagueModel::GetConditionIndex(data->ConditionType, data->ConditionValue),
                                          chooseCondition);
                                  }});
}

// Shares the record with the caller instead of copying it, so edits are visible there at once. It
// must not be null.
void LeagueForm::Show(LeaguePtr record) {
    data = std::move(record);
    announcementInput->SetText(data->Announcement);
    Redraw();
}

// Takes the announcement from the input first, so that text is included even if the `ended` event
// has not stored it yet. Use this rather than the bare record before sending.
LeagueBaseData& LeagueForm::Filled() {
    data->Announcement = announcementInput->Text();
    return *data;
}

void LeagueForm::Redraw() {
    constexpr int kNeedsApproval = 25600003, kNeedsNone = 25600004;
    badgeImage->SetPicture(LeagueView::Badge(data->Icon));
    conditionText->SetText(LeagueModel::DescribeCondition(*data));
    trophyIcon->SetActive(data->ConditionValue != 0);
    approvalText->SetText(L10NMgr::GetText(data->NeedApply ? kNeedsApproval : kNeedsNone));
    ShowPictureIfAny(*languageFlag, L10NMgr::GetCountryIcon(data->Language));
    languageText->SetText(L10NMgr::GetCountryName(data->Language));
}

void LeagueForm::ChooseIcon(int index) {
    data->Icon = index;
    Redraw();
}

void LeagueForm::ToggleApproval() {
    data->NeedApply = !data->NeedApply;
    Redraw();
}

// --- founding

void CreateLeaguePanel::Initialize() {
    form->Initialize(*iconPanel, *conditionPanel, &LeagueModel::ModifyCreateLeaguePanelCondition);
    nameInput->filter = &LeagueView::FilterInput;
    nameInput->ended.Add({this, [this](const std::string& text) { form->Filled().LeagueName = text; }});
    clearButton->clicked.Add({this, [this] { nameInput->SetText(""); }});
    createButton->clicked.Add(this, &CreateLeaguePanel::OnCreateButtonClick);
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { RefreshCreateButton(); }});
}

void CreateLeaguePanel::ShowUI() {
    // A reference to the model's own pointer, so that a record created here is stored there and
    // the draft is still present at the next showing.
    LeaguePtr& record = LeagueModel::CreateLeaguePanelData;
    // the record is null while the data of the player's alliance is still being loaded
    if (!record) record = std::make_shared<LeagueBaseData>();
    form->Show(record);
    nameInput->SetText(record->LeagueName);
    RefreshCreateButton();
}

void CreateLeaguePanel::RefreshCreateButton() {
    constexpr int kCreate = 25900006;
    // Having exactly the price is enough. At a price of 100, 100 gems give the plain text and 99
    // show the number in the warning colour.
    const bool canPay = PlayerModel::Data().CurrentGem() >= LeagueModel::CreateExpend;
    createText->SetText(Format(canPay ? "{0} {1}{2}" : "{0} {1}<color=badOnDark>{2}</color>", L10NMgr::GetText(kCreate),
                               ComUtil::Expression_Gem, LeagueModel::CreateExpend));
    PriceButton::ShowFace(*createButton, canPay);
}

void CreateLeaguePanel::OnCreateButtonClick() {
    constexpr int kNameIsMissing = 26400003;
    // Ignores taps until the running request is over, so that one alliance is not founded and paid
    // for twice.
    if (interacting.IsWaiting()) return;
    LeagueBaseData& record = form->Filled();
    // Stored before the checks, so a rejected name stays in the draft.
    record.LeagueName = nameInput->Text();
    if (record.LeagueName.empty()) return ShowToast(kNameIsMissing);
    if (!TextFilter::IsValidName(record.LeagueName)) return AnimMgr::PlayThirdLevelTip("名称不符合规定");
    // Checked last, so the player hears about a missing or invalid name before being told about
    // gems.
    if (!HasGemsOrSaysSo(LeagueModel::CreateExpend)) return;
    GameProto::Create_alliance_event event;
    *event.mutable_base_data() = record.ConverClientDataToServer();
    // Captures nothing from the panel, so the answer can be handled whatever has become of the
    // form.
    const auto founded = [](const auto& answer) {
        if (!answer) return;
        if (answer->status() == GameProto::GAME_COMMON_STATUS_SUCCESS) LeagueModel::CreateLeague(*answer);
        if (answer->status() == GameProto::GAME_COMMON_STATUS_ALLIANCE_NAME_EXIST) ShowToast(kNameIsTaken);
    };
    interacting.Send(CmdProto::AllianceCmdCreate, event,
                     Awaited(Paying(DMDataID::Gem, LeagueModel::CreateExpend, founded)));
}

// --- editing

void EditLeaguePanel::Initialize() {
    form->Initialize(*iconPanel, *conditionPanel, &LeagueModel::ModifyEditLeaguePanelCondition);
    modifyButton->clicked.Add(this, &EditLeaguePanel::OnModifyButtonClick);
}

void EditLeaguePanel::ShowUI() {
    constexpr int kNameIsFixed = 25600001;
    const LeaguePtr record = LeagueModel::EditLeaguePanelData;
    // Returns before `Appear`, so the popup does not open without a record, which `Show` would
    // dereference.
    if (!record) return;
    Appear();
    form->Show(record);
    nameText->SetText(
        Format("{0}<color=#7D5526><size=15>{1}</size></color>", record->LeagueName, L10NMgr::GetText(kNameIsFixed)));
}

void EditLeaguePanel::KeepDraft() {
    // A hidden form may hold no record or an older one, which must not replace the one in the
    // model.
    if (Object().IsActiveInTree()) LeagueModel::EditLeaguePanelData = form->Record();
}

void EditLeaguePanel::OnModifyButtonClick() {
    constexpr int kChanged = 25600007;
    // The popup closes without waiting for the answer, so the handler below uses nothing of the
    // panel and reports by toast.
    Hide();
    GameProto::Alliance_update_event event;
    *event.mutable_base_data() = form->Filled().ConverClientDataToServer();
    Ask<GameProto::Alliance_update_response>(CmdProto::AllianceCmdUpdate, event, [](const auto& answer) {
        // A missing answer is passed on together with the request that loads the alliance again.
        if (!answer) return SayIfOvertaken(answer, &LeagueModel::ClientRequest_OwnerLeagueData);
        if (answer->status() == GameProto::GAME_COMMON_STATUS_ALLIANCE_NAME_EXIST) ShowToast(kNameIsTaken);
        // Also ends the case of a taken name, after its toast.
        if (answer->status() != GameProto::GAME_COMMON_STATUS_SUCCESS) return;
        // Takes the data from the answer, not from the form, so the model holds what the server
        // has returned.
        LeagueModel::ModifyLeagueInfo(answer->base_data());
        ShowToast(kChanged);
    });
}

void JoinLeagueAnimationPanel::ShowUI(std::string_view message) {
    Appear(false);
    messageText->SetText(message);
    // Without alliance data the badge keeps its present picture, and the message is shown all the
    // same.
    if (const LeagueBaseData* league = LeagueModel::BaseData()) badgeImage->SetPicture(LeagueView::Badge(league->Icon));
}
