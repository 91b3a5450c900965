/*
 * Sends a player's name and identity number to the server and limits how many refusals a day may
 * bring. `Confirm` tests the daily limit and both inputs on the device before it sends anything,
 * and `Answered` turns the reply into `Refused`, `Accepted` or a plain message. The count and its
 * date live in the player's profile, so closing the window doesn't give attempts back. They are
 * loaded on showing and again when the Beijing date has changed.
 */
#include "lifecycle/login_screen/real_name_ui_ctrl.h"

#include "account/real_name/anti_addiction_mgr.h"
#include "core/app/login_state.h"
#include "core/player/account_data.h"
#include "core/text/word_for_word.h"
#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<RealNameUICtrl>;

namespace {
// The result is saved and later compared as text. With another format, a count saved today would
// look like one from another day and start again at 0.
std::string Today() {
    return TextOf(AntiAddictionMgr::GetBeiJingDateTime(), "yyyy-MM-dd");
}

/// Keeps digits and X, so that a number can be pasted with blanks or typed with a small x.
char32_t TakeIdentityCharacter(const std::string&, int, char32_t character) {
    if (character == U'x') return U'X';
    const bool isDigit = character >= U'0' && character <= U'9';
    // A result of 0 drops the character, so pasting `12 3x` leaves `123X`.
    return isDigit || character == U'X' ? character : 0;
}
}  // namespace

void RealNameUICtrl::OnCreate() {
    comfirmButton->clicked.Add(this, &RealNameUICtrl::Confirm);
    NetMgr::Event_CompleteConnect.Add(this, &RealNameUICtrl::Reconnected);
    idCardInput->filter = &TakeIdentityCharacter;
}

void RealNameUICtrl::OnShow() {
    UIBase::OnShow();
    LoadVerifyCount();
}

void RealNameUICtrl::SetCerifySuccessCallback(std::function<void()> callback) {
    confirmCallBack = std::move(callback);
}

void RealNameUICtrl::LoadVerifyCount() {
    lastVerifyDate = Today();
    // With two refusals saved today this loads 2, but with a date from yesterday it gives 0.
    alreadyVerifyCount = PlayerProfile::LoadRealNameDate() == lastVerifyDate ? PlayerProfile::LoadRealNameCount() : 0;
}

/// Closes the window after a reconnect. The new login opens it again if it is still needed.
void RealNameUICtrl::Reconnected() {
    // The event belongs to `NetMgr`, so it can also arrive while this window is closed.
    if (UIMgr::IsOpen(Name())) Hide();
}

void RealNameUICtrl::Confirm() {
    // Without this, a second press would send the same data again, and two refusals could use up
    // two attempts.
    if (check.IsWaiting()) return;
    // the window may still be open after midnight, when a new count begins
    if (lastVerifyDate != Today()) LoadVerifyCount();
    if (alreadyVerifyCount >= Max_Verify_Count) return AnimMgr::PlayThirdLevelTip("今日认证次数已用尽，请改日再试");
    if (!AntiAddictionMgr::VerifyIDCard(idCardInput->Text()))
        return AnimMgr::PlayThirdLevelTip("请输入您的真实身份证号");
    if (!AntiAddictionMgr::VerifyName(nameInput->Text())) return AnimMgr::PlayThirdLevelTip("请输入您的真实姓名");

    GameProto::Id_card_cert_event event;
    event.set_id_card(idCardInput->Text());
    event.set_name(nameInput->Text());
    // The lambda keeps its own copy of the number, because the input may have changed by the time
    // the answer comes. An empty answer is ignored: the count and the inputs stay as they are.
    check.Send(CmdProto::LoginCmdIdCardCertification, event, [this, idCard = event.id_card()](const auto& answer) {
        if (answer) Answered(*answer, idCard);
    });
}

void RealNameUICtrl::Answered(const GameProto::Id_card_cert_response& response, const std::string& idCard) {
    switch (response.status()) {
        // These answers reject the data itself and cost an attempt. The two general errors below
        // leave the count and the inputs alone.
        case GameProto::ID_CARD_CERT_STATUS_NIL:
        case GameProto::ID_CARD_CERT_STATUS_NAME_EMPTY:
        case GameProto::ID_CARD_CERT_STATUS_NAME_ERROR:
        case GameProto::ID_CARD_CERT_STATUS_ID_CARD_EMPTY:
        case GameProto::ID_CARD_CERT_STATUS_ID_CARD_ERROR:
        case GameProto::ID_CARD_CERT_STATUS_ID_CARD_NOT_EXIST:
        case GameProto::ID_CARD_CERT_STATUS_DATA_MISMATCHING:
            return Refused();
        case GameProto::ID_CARD_CERT_STATUS_SYSTEM_ERROR:
            return AnimMgr::PlayThirdLevelTip("系统维护，请稍后重试");
        case GameProto::ID_CARD_CERT_STATUS_ERROR:
            return AnimMgr::PlayThirdLevelTip("系统繁忙，请联系客服");
        case GameProto::ID_CARD_CERT_STATUS_SUCCESS:
            return Accepted(idCard);
        default:
            return;
    }
}

void RealNameUICtrl::Refused() {
    ++alreadyVerifyCount;
    ClearInputs();
    PlayerProfile::SaveRealNameDate(lastVerifyDate);
    PlayerProfile::SaveRealNameCount(alreadyVerifyCount);
    // The count has already been raised, so the first refusal of the day shows 3 - 1 = 2 attempts
    // left.
    AnimMgr::PlayThirdLevelTip(
        Format(InGameLanguage("实名制认证失败!今日剩余验证次数：{0}"), Max_Verify_Count - alreadyVerifyCount));
}

void RealNameUICtrl::Accepted(const std::string& idCard) {
    constexpr std::size_t kBirthdayAt = 6, kBirthdayLength = 8;
    AnimMgr::PlayThirdLevelTip("实名制认证成功");
    // Takes the eight characters from index 6, so `000000200001020000` gives `20000102`. `substr`
    // throws if the text has fewer than six characters. The birthday is stored before
    // `Initialize`, so code called from there already finds it.
    LoginState::UserAccount()->Birthday = idCard.substr(kBirthdayAt, kBirthdayLength);
    ClearInputs();
    AntiAddictionMgr::Initialize(true, false);
    Hide();
    // Runs last, when the window is hidden and the birthday is set. The callback is kept and runs
    // again after a later success unless it is replaced.
    if (confirmCallBack) confirmCallBack();
}

void RealNameUICtrl::ClearInputs() {
    idCardInput->SetText("");
    nameInput->SetText("");
}
