/*
 * Lets a player bind a phone number: the page requests a code for the number, sends the code back
 * and books the gift. The answers end up in two flags of PlayerModel, from which IsBound() and
 * Init() decide whether the form or the note about a bound number is shown. Check and send
 * requests go through Post(), which ignores answers meant for an earlier player. The bind request
 * goes through WebBooking instead, because a lost answer may hide a gift that was already given.
 * SendVerifyCode() has to come before Bind(), which otherwise asks for a new code.
 */
#include "features/activities/list/bind_mobile_activity_ui.h"

#include <optional>

#include "account/web/server_choice.h"
#include "account/web/web_service_util.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/agreed_values.h"
#include "core/app/login_state.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_model.h"
#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/json.h"
#include "engine/base/regex.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text_input.h"
#include "features/activities/activity_task_ui_model.h"
#include "net/requests/reload_after_reconnect.h"
#include "ui/notices/toast.h"

template class RegisterClass<BindMobileActivityUI>;

namespace {

// Members of the JSON bodies without the outer braces, which Body() adds. The user id is a plain
// number, but the digits stand in quotes, so that a code such as 0042 keeps its zeros.
constexpr std::string_view CHECK_POST_DATA_FORMAT = R"("user_id":{0})",
                           SEND_POST_DATA_FORMAT = R"("user_id":{0},"phone_number":"{1}")",
                           BIND_POST_DATA_FORMAT = R"("user_id":{0},"code":"{1}")";
// What a filter returns for a character that must not enter the field.
constexpr char32_t STRING_END_CHAR = 0;
constexpr Color SEND_VERIFY_CODE_BUTTON_TEXT_ENABLE = HexColor(0xFFFFFF),
                SEND_VERIFY_CODE_BUTTON_TEXT_DISABLE = HexColor(0x3A3A3A);

// The check request answers with the first two, the send request with the third and the bind
// request with the last. Other statuses count as errors.
constexpr int kNotBound = 3, kBound = 4, kCodeSent = 9, kNowBound = 10;
// Days turned into seconds, to compare with bind_time: 100 days would give 8,640,000.
constexpr std::int64_t kSecondsUntilUpdate = AgreedValues::DaysUntilNewPhone * 86'400;
constexpr float kResendSeconds = 60;

constexpr int kBoundText = 27800088, kDescription = 27800090, kNumberHint = 27800091, kCodeHint = 27800092,
              kSendCode = 27800093, kCodeSentTip = 27800099, kAskForNewCode = 27800097, kBoundTip = 27800101,
              kNoAnswer = 20400009;
struct Captions {
    int title, bindButton, giftButton;
};
constexpr Captions kFirstCaptions{27800089, 27800094, 27800102}, kUpdateCaptions{27800105, 27800106, 27800107};
// Pairs a status with the text to show. The statuses 3, 4, 9 and 10 have no entry, so
// HandleErrorStatus() logs them if they arrive where they aren't expected.
constexpr std::pair<int, int> kTipOfStatus[] = {{0, 27800098},       {1, 27800100}, {2, 27800098}, {5, 27800098},
                                                {6, kAskForNewCode}, {7, 27800096}, {8, 27800098}};

struct PhoneReward {
    int id = 0, count = 0;
    BOOST_DESCRIBE_CLASS(PhoneReward, (), (id, count), (), ())
};
// The members are optional so that a missing status can be told from status 0, which has a tip of
// its own.
struct PhoneAnswer {
    std::optional<int> status;
    std::optional<std::int64_t> bind_time;
    std::optional<std::string> message;
    std::optional<std::vector<PhoneReward>> rewards;
    BOOST_DESCRIBE_CLASS(PhoneAnswer, (), (status, bind_time, message, rewards), (), ())
};

/// Logs the text, but masks numbers of four or more digits: they may be the phone number or the verification code.
void LogWithoutNumbers(std::string_view prefix, std::string_view text) {
    // Four digits is also VERIFY_CODE_LENGTH. If the code gets shorter, lower this limit too, or
    // codes will show up in the log.
    static const TextPattern number(R"(\d{4,})");
    Debug::Log(std::string(prefix) + number.Replace(text, "****"));
}

/// Parses the answer. Returns nullopt, and logs the text, if the answer has no status.
std::optional<PhoneAnswer> Read(const std::string& result, std::string_view logPrefix) {
    // An empty answer isn't logged, but callers get the same nullopt as for an unreadable one.
    if (result.empty()) return {};
    PhoneAnswer answer;
    // If the parser throws, nothing is assigned and the status stays empty, so control reaches the
    // log below.
    try {
        answer = FromJson<PhoneAnswer>(result);
    } catch (const BadJson&) {  // logged below
    }
    if (answer.status) return answer;
    LogWithoutNumbers(logPrefix, result);
    return {};
}

// For user 7 and the digits 1234, BIND_POST_DATA_FORMAT gives {"user_id":7,"code":"1234"}. Formats
// without a second placeholder ignore the digits.
std::string Body(std::string_view members, std::string_view digits) {
    return "{" + Format(members, LoginState::UserID(), digits) + "}";
}

/// Sends a request to the phone service. Drops the answer if another player has signed in meanwhile.
void Post(std::string_view path, const std::string& body, const std::function<void(const std::string&)>& answered) {
    // The user is captured when the request leaves and compared when the answer arrives. The bool
    // is ignored, so callbacks judge an answer by its text alone.
    WebServiceUtil::HttpWebRequestPostAsync(ServerChoice::GetWebServiceURL(path), body,
                                            [answered, user = LoginState::UserID()](bool, const std::string& result) {
                                                if (user == LoginState::UserID()) answered(result);
                                            });
}

// Changes IsMobileBinded only for the two statuses that settle it. IsMobileBindedUpdate is written
// for each answer with a status, and becomes true only if a number is bound and its bind_time lies
// at least kSecondsUntilUpdate back. Without a bind_time, no update is asked for.
void RequestCheckCallback(const std::string& result) {
    const auto answer = Read(result, "RequestCheckCallback : ");
    if (!answer) return;
    const bool isBound = answer->status == kBound;
    if (isBound || answer->status == kNotBound) PlayerModel::IsMobileBinded = isBound;
    PlayerModel::IsMobileBindedUpdate =
        isBound && answer->bind_time && *answer->bind_time <= TimerMgr::GetSeconds() - kSecondsUntilUpdate;
}

void HandleErrorStatus(const PhoneAnswer& answer) {
    for (const auto& [status, tip] : kTipOfStatus) {
        if (answer.status == status) return ShowToast(tip);
    }
    LogWithoutNumbers("绑定手机未知状态码", answer.message.value_or(""));
}

/// True if a number is bound that needs no update.
bool IsBound() {
    return PlayerModel::IsMobileBinded && !PlayerModel::IsMobileBindedUpdate;
}

/// With `startsWithOne`, also drops the digits before the first 1, such as the "+86" of a pasted number.
void TakeOnlyDigits(TextInput& input, std::size_t length, bool startsWithOne) {
    // Captures by value, since the filter runs long after this function has returned. A full field
    // refuses further digits, and with startsWithOne the first place accepts nothing but a 1.
    input.filter = [=](const std::string& text, int index, char32_t character) {
        const bool isDigit = character >= U'0' && character <= U'9';
        const bool fits = text.size() < length && (index > 0 || !startsWithOne || character == U'1');
        return isDigit && fits ? character : STRING_END_CHAR;
    };
}

// Changes only the look. The send button stays clickable while grey, and SendVerifyCode() turns
// such clicks away itself.
void Dress(Image& image, Label& caption, bool isEnabled) {
    const char* sprite = isEnabled ? "send_verify_code_enable" : "send_verify_code_disable";
    image.SetPicture(UISpriteAtlasMgr::LoadSprite(sprite, "AllActivity"));
    caption.SetColor(isEnabled ? SEND_VERIFY_CODE_BUTTON_TEXT_ENABLE : SEND_VERIFY_CODE_BUTTON_TEXT_DISABLE);
}

}  // namespace

// Returns before the answer is there, so the flags keep their old values until
// RequestCheckCallback() runs. An open page shows the change at its next Init().
void BindMobileActivityUI::CheckIsMobileBinded() {
    Post(WEB_SERVICE_CHECK_MOBILE_BINDED, Body(CHECK_POST_DATA_FORMAT, ""), &RequestCheckCallback);
}

void BindMobileActivityUI::Created() {
    InitGift();
    descText->SetText(L10NMgr::GetText(kDescription));
    sendVerifyCodeButtonText->SetText(L10NMgr::GetText(kSendCode));
    alreadyBindedText->SetText(L10NMgr::GetText(kBoundText));
    mobileInputField->placeholder->SetText(L10NMgr::GetText(kNumberHint));
    verifyCodeInputField->placeholder->SetText(L10NMgr::GetText(kCodeHint));

    bindButton->clicked.Add(this, &BindMobileActivityUI::Bind);
    sendVerifyCodeButton->clicked.Add(this, &BindMobileActivityUI::SendVerifyCode);
    TakeOnlyDigits(*mobileInputField, MOBILE_NUMBER_LENGTH, true);
    TakeOnlyDigits(*verifyCodeInputField, VERIFY_CODE_LENGTH, false);
    // An edit of either field refreshes both buttons, because the number decides about sending and
    // both fields together decide about binding.
    for (const auto& input : {mobileInputField, verifyCodeInputField}) {
        input->changed.Add({this, [this](const std::string&) { RefreshButtons(); }});
    }
}

void BindMobileActivityUI::Init() {
    // Stores the current player and compares with the one before. Another player must not see the
    // old number or code, while the same player finds the input kept on returning to the page.
    if (std::exchange(userId, LoginState::UserID()) != LoginState::UserID()) {
        for (const auto& input : {mobileInputField, verifyCodeInputField}) input->SetText("");
        sendVerifyCodeSucceed = false;
    }
    // A number that is bound but too old brings back the form, with captions that speak of an
    // update.
    const bool isUpdate = PlayerModel::IsMobileBinded && PlayerModel::IsMobileBindedUpdate;
    const Captions& captions = isUpdate ? kUpdateCaptions : kFirstCaptions;
    titleText->SetText(L10NMgr::GetText(captions.title));
    bindButtonText->SetText(L10NMgr::GetText(captions.bindButton));
    giftButtonText->SetText(L10NMgr::GetText(captions.giftButton));

    alreadyBinded->SetActive(IsBound());
    notBind->SetActive(!IsBound());
    // The gift button may still be moving from an earlier ShowGift(), so stop it once there is
    // nothing left to win.
    if (IsBound()) return StopGiftAnimation();
    ShowGift();
    RefreshButtons();
}

// Comparing lengths is enough, since the filters let only digits through.
bool BindMobileActivityUI::IsFormComplete() const {
    return mobileInputField->Text().size() == MOBILE_NUMBER_LENGTH &&
           verifyCodeInputField->Text().size() == VERIFY_CODE_LENGTH;
}

// Call this after a change to the fields, isBinding or the resend timer, since the state of both
// buttons is worked out from these.
void BindMobileActivityUI::RefreshButtons() {
    Dress(*sendVerifyCodeButtonImage, *sendVerifyCodeButtonText, sendVerifyCodeEnabled());
    const bool canBind = !isBinding && IsFormComplete();
    bindButton->SetInteractable(canBind);
    Dress(*bindButtonImage, *bindButtonText, canBind);
}

// The timer counts as running until ShowResendTime() clears it, even if its time is already up.
bool BindMobileActivityUI::sendVerifyCodeEnabled() const {
    return mobileInputField->Text().size() == MOBILE_NUMBER_LENGTH && !resendVerficyCodeTimer;
}

void BindMobileActivityUI::SendVerifyCode() {
    if (!sendVerifyCodeEnabled()) return;
    Post(WEB_SERVICE_SEND_VERIFY_CODE, Body(SEND_POST_DATA_FORMAT, mobileInputField->Text()), &RequestSendCallback);
    sendVerifyCodeSucceed = true;  // doesn't wait for the answer, because the text message may arrive before it
    // Must be set before RefreshButtons(), which reads it to grey the button. The wait starts with
    // the request, so it also applies if sending fails.
    resendVerficyCodeTimer = TimerMgr::OpenOneTimerWithSecond(kResendSeconds);
    RefreshButtons();
    ShowResendTime();
}

void BindMobileActivityUI::Step(float) {
    if (resendVerficyCodeTimer) ShowResendTime();
}

// Shows the seconds left on the button. When the time is up, the timer has to be cleared before
// RefreshButtons(), or the button would stay grey.
void BindMobileActivityUI::ShowResendTime() {
    if (TimerMgr::IsTimerOpen(resendVerficyCodeTimer)) {
        return sendVerifyCodeButtonText->SetText(TextOf(TimerMgr::GetRemainTimeToInt(resendVerficyCodeTimer)));
    }
    resendVerficyCodeTimer = {};
    RefreshButtons();
    sendVerifyCodeButtonText->SetText(L10NMgr::GetText(kSendCode));
}

// Static, so it works without the page, which may be gone by the time the answer arrives.
void BindMobileActivityUI::RequestSendCallback(const std::string& result) {
    const auto answer = Read(result, "RequestSendCallback : ");
    if (!answer) {
        // Stays silent if the number was bound in the meantime, as a missing answer no longer
        // matters then.
        if (!IsBound()) ShowToast(kNoAnswer);
        return;
    }
    if (answer->status != kCodeSent) return HandleErrorStatus(*answer);
    ShowToast(kCodeSentTip);
}

void BindMobileActivityUI::Bind() {
    if (isBinding || !IsFormComplete()) return;
    // after a restart, the player may still have a code from before
    if (!sendVerifyCodeSucceed) return ShowToast(kAskForNewCode);
    // Blocks a second request until RequestBindCallback() clears it. Set it before
    // RefreshButtons(), which disables the button because of it.
    isBinding = true;
    RefreshButtons();
    // Sends only the user and the code. The number itself went out with SendVerifyCode().
    WebBooking::Send(WebServiceUtil::Post(ServerChoice::GetWebServiceURL(WEB_SERVICE_BIND_MOBILE_CODE),
                                          Body(BIND_POST_DATA_FORMAT, verifyCodeInputField->Text())),
                     [panel = Ref(this)](const auto& answer) { RequestBindCallback(panel, answer); });
}

// Takes the page as a Ref because it may be destroyed while the request runs. The flags and the
// gift are booked either way.
void BindMobileActivityUI::RequestBindCallback(Ref<BindMobileActivityUI> panel, const WebBooking::Answer& web) {
    if (panel) {
        panel->isBinding = false;
        panel->RefreshButtons();
    }
    // The text of a failed request passes through Read() as well, which logs it if it holds no
    // status.
    const auto answer = Read(web.IsGood() ? web.text : web.Problem(), "RequestBindCallback : ");
    const bool isBound = answer && answer->status == kNowBound;
    const bool isUnreadable = web.IsGood() && !answer;
    // If the number may have been bound without a readable confirmation, local data can't be
    // relied on, so reload it. This must come before the error texts, which would tell the player
    // that nothing happened. A clear refusal such as status 6 gets past this line when mayBeBooked
    // is false, and shows its tip.
    if (!isBound && (web.mayBeBooked || isUnreadable)) return ReloadNow("绑定手机的回复丢失");
    if (!answer) return ShowToast(kNoAnswer);
    if (!isBound) return HandleErrorStatus(*answer);
    ShowToast(kBoundTip);
    // Set both flags before Init(), which reads them to switch from the form to the note.
    PlayerModel::IsMobileBinded = true;
    PlayerModel::IsMobileBindedUpdate = false;
    if (panel) panel->Init();

    std::vector<CommonRewardData> gift;
    // Missing rewards count as an empty list, and then nothing is added.
    for (const auto& [id, count] : answer->rewards.value_or(std::vector<PhoneReward>())) gift.emplace_back(id, count);
    if (!gift.empty()) ComUtil::AddPlayerData(gift);
    ActivityTaskUIModel::MakeSureBindMobileActivityBeLast();
}
