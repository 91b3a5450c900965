/*
 * Collects a message to customer support and posts it as JSON to the web service. Each opening
 * empties the inputs and gets a new number, which the request carries along until its answer
 * arrives. By comparing the two numbers, the answer's handler can tell whether the window still
 * belongs to the message that was sent. A flag blocks a second request from the same opening while
 * the first is under way.
 */
#include "features/main/services/send_mail_ui_ctrl.h"

#include "account/platform/zorv_game_call_native.h"
#include "account/web/server_choice.h"
#include "core/app/is_in.h"
#include "core/app/login_state.h"
#include "core/player/account_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "engine/device/web.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<SendMailUICtrl>;

namespace {
constexpr int kIncomplete = 30100006, kThanksForMail = 27800072, kNoAnswer = 20400009;
constexpr unsigned kUnknownUser = 1000;
constexpr int kUnknownPlatform = 1;
constexpr float kTimeoutSeconds = 30;
}  // namespace

// The keys are the names that the web service receives. Boost.JSON escapes quotes and line breaks
// in the text that the player has typed.
std::string SendMailUICtrl::ContactUsData::ToJson() const {
    return boost::json::serialize(boost::json::object{{"user_id", user_id},
                                                      {"title", title},
                                                      {"content", content},
                                                      {"contact_way", contact_way},
                                                      {"type", type},
                                                      {"version", version},
                                                      {"device_model", device_model}});
}

void SendMailUICtrl::OnCreate() {
    submitButton->clicked.Add(this, &SendMailUICtrl::Submit);
}

void SendMailUICtrl::OnShow() {
    UIBase::OnShow();
    ++openings;
    // An earlier request may still be running, but it must not block a message from this new
    // opening.
    isSending = false;
    for (const Ref<TextInput>& entry : {mailUrlInput, mailTitleInput, mailContentInput}) entry->SetText("");
}

SendMailUICtrl::ContactUsData SendMailUICtrl::Feedback() const {
    const auto& account = LoginState::UserAccount();
    // Before the login there is no account, so the fixed number is sent and the player's data is
    // not read.
    return {.user_id = account ? static_cast<unsigned>(PlayerModel::Data().UserID()) : kUnknownUser,
            .title = mailTitleInput->Text(),
            .content = mailContentInput->Text() + "___" + ZorvGameCallNative::GetEquipmentTag() + "___",
            .contact_way = mailUrlInput->Text(),
            .type = account ? static_cast<int>(account->type) : kUnknownPlatform,
            .version = ZorvGameCallNative::GetAppVersionNumber(),
            .device_model = Device::Get().model};
}

void SendMailUICtrl::Submit() {
    if (isSending) return;
    // The contact address may stay empty. Only the title and the text are required.
    if (mailTitleInput->Text().empty() || mailContentInput->Text().empty()) {
        ShowToast(kIncomplete);
        return;
    }
    // Set before the request is sent, so that an answer can only clear it afterwards.
    isSending = true;
    WebCall call{.address = ServerChoice::GetWebServiceURL("contact_us"),
                 .headers = {"Accept: text/html, application/xhtml+xml, */*", "Content-Type: application/json"},
                 .body = Feedback().ToJson(),
                 .timeout = kTimeoutSeconds};
    // `letter` is a copy of the number at sending time. If the message is sent in opening 3 and
    // the window is reopened as 4, the late answer still shows its toast, but it neither clears
    // `isSending` nor closes the window.
    WebRequest::Send(std::move(call), [this, letter = openings](const WebAnswer& answer) {
        const bool isLatest = letter == openings;
        if (isLatest) isSending = false;
        if (!answer.IsGood()) {
            Debug::LogError(answer.Problem());
            ShowToast(kNoAnswer);
            // The window stays open with its text, so the player can try again.
            return;
        }
        Debug::Log("web 反馈信息 :" + answer.text);
        // Elsewhere, such as before the login, the window closes without a thank-you.
        if (IsIn(GameState::MainSceneMode)) {
            ShowToast(kThanksForMail);
        }
        if (isLatest && UIMgr::IsOpen(Name())) Hide();
    });
}
