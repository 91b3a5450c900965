/*
 * Plays the login as a user would, against a test server that takes orders such as refusing an
 * identity or dropping a message, and checks who reaches the game and what is written on the way.
 * Most scenarios set the clock and the server's orders first, then sign in, fill in forms and wait
 * for a window, a tip or the running game. The tests of the age rules change the server time or
 * the account directly and call `Initialize` again before they ask for a verdict.
 */
#include "account/real_name/agreement_ui_ctrl.h"
#include "account/real_name/anti_addiction_mgr.h"
#include "account/services_road.h"
#include "account/web/server_choice.h"
#include "core/player/account_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/device/device.h"
#include "engine/device/preferences.h"
#include "engine/device/web.h"
#include "engine/input/devices.h"
#include "engine/text/marks.h"
#include "engine/ui/glance.h"
#include "engine/ui/text_input.h"
#include "features/activities/list/bind_mobile_activity_ui.h"
#include "frames.h"
#include "lifecycle/login_screen/sign_in_panels.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"

using testing::HasSubstr;
using testing::Not;
using Rules = AntiAddictionMgr;

namespace {

// Characters 7 to 14 are the date of birth, 19491231, and the last one is a check character, which
// can be X.
constexpr const char *kNumber = "11010519491231002X", *kName = "欧阳·测试";

class Gate : public ServicesRoad {
protected:
    Gate() : ServicesRoad(false) { ClockControl::SetLocalOffset(8 * 3'600'000); }

    /// Sets the time in Beijing. 1 May 2026 is in the table of holidays, 6 May is not.
    static void SetBeijingTime(int dayOfMay, int hour, int minute = 0) {
        // 20 o'clock in Beijing becomes 12 in UTC.
        ClockControl::SetDate(FromCalendar({2026, 5, dayOfMay, hour - 8, minute}));
    }
    static void Submit(const char* number = kNumber, const char* name = kName) {
        // A test can submit several times in one window, so the field is emptied before the next
        // number is typed.
        Shown<TextInput>("idCardInput").SetText("");
        Shown<TextInput>("idCardInput").Type(number);
        Shown<TextInput>("nameInput").SetText(name);
        Press("comfirmButton");
    }
};

TEST(Identity, ChecksNumbersAndNames) {
    EXPECT_TRUE(Rules::VerifyIDCard(kNumber));
    // Besides the empty text, these have a lower-case x, no check character, a trailing line break
    // and a full-width digit.
    for (const char* bad :
         {"", "11010519491231002x", "11010519491231002", "11010519491231002X\n", "１1010519491231002X"}) {
        EXPECT_FALSE(Rules::VerifyIDCard(bad)) << bad;
    }
    // Changes one digit at a time: 9 becomes 0, any other grows by one. The check character
    // exposes each single wrong digit, so all 17 variants must fail.
    for (std::size_t at = 0; at < 17; ++at) {
        std::string changed = kNumber;
        changed[at] = changed[at] == '9' ? '0' : static_cast<char>(changed[at] + 1);
        EXPECT_FALSE(Rules::VerifyIDCard(changed)) << changed;
    }
    // 䶮 and 𤭢 lie outside the basic block of Chinese characters, the second even beyond 16 bits,
    // so testing for that block alone would refuse real names.
    for (const char* good : {"张三", "张·三", "王䶮", "李𤭢"}) EXPECT_TRUE(Rules::VerifyName(good)) << good;
    for (const char* bad : {"", "张 三", "Robin", "张·", "张··三"}) EXPECT_FALSE(Rules::VerifyName(bad)) << bad;
}

TEST_F(Gate, AllowsThreeIdentityChecksADayAndSavesNoIdentity) {
    SetBeijingTime(6, 12);
    Order("ask-identity");
    SignIn();
    UntilWindow("RealNameUI");
    // The check character should be X, not 1. This mistake and the Latin name below use up none of
    // the three checks: the first refusal that counts still leaves 2.
    Submit("110105194912310021");
    EXPECT_EQ(Tip(), "请输入您的真实身份证号");
    Submit(kNumber, "Robin");
    EXPECT_EQ(Tip(), "请输入您的真实姓名");
    Order("refuse-identity 10");  // an error of the server, which must not count as one of the three checks
    Submit();
    UntilTip("系统维护，请稍后重试");
    for (const char* left : {"2", "1", "0"}) {
        Order("refuse-identity 8");
        Submit();
        UntilTip(std::string("实名制认证失败!今日剩余验证次数：") + left);
    }
    // The used-up checks must still count after a restart.
    StartAgain();
    Until("the new login", [] { return !UIMgr::IsOpen("RealNameUI"); });
    UntilWindow("RealNameUI");
    Submit();
    EXPECT_EQ(Tip(), "今日认证次数已用尽，请改日再试");

    Pass(0.1f);
    // It was noon in Beijing, so twelve hours later the next day has begun and new checks are
    // available.
    TimerMgr::MServerTimestampLong(TimerMgr::MServerTimestampLong() + 12 * 3'600'000);
    // `VerifyIDCard` refuses a lower-case x, so the form has to tidy the typed text before it
    // checks it.
    Submit("110105 19491231 002x");
    UntilPlaying();
    EXPECT_EQ(LoginState::UserAccount()->Birthday, "19491231");
    // Finding this message proves that the log was written at all. Without that, the search for
    // secrets below would pass on an empty log.
    EXPECT_THAT(Written(), HasSubstr("0x4019"));
    for (const char* secret : {kNumber, kName}) EXPECT_EQ(Written().find(secret), std::string::npos) << secret;

    StartAgain();
    UntilPlaying();
}

TEST_F(Gate, NoSecretOfTheLoginIsWrittenToAFile) {
    const std::string phone = "13800139731", code = "9731";
    Order("ask-identity");
    Scene::Load("Main");
    // signs in as a guest, because only guests have a password
    Shown<FirstLoginUI>("firstloginPanel").guestButton->clicked();
    UntilWindow("RealNameUI");
    Submit();
    Press("startButton");
    UntilPlaying();
    const std::string password = LoginState::UserAccount()->password;

    SceneObject& page = LoadResource<Template>("BindMobileActivityUI")->Create(&UIMgr::CurrentUI()->Object());
    page.Get<BindMobileActivityUI>()->Init();
    Shown<TextInput>("mobileInputField").Type(phone);
    Press("sendVerifyCodeButton");
    UntilTip(L10NMgr::GetText(27800099));
    Shown<TextInput>("verifyCodeInputField").Type(code);
    Press("bindButton");
    Until("the binding", [] { return PlayerModel::IsMobileBinded; });
    StartAgain();
    UntilPlaying();
    Preferences::Save();

    const std::string written = Written();
    for (const char* step : {"0x4009", "0x4019", "phone/send", "phone/bind", "0x4001"}) {
        EXPECT_NE(written.find(step), std::string::npos) << "the log misses " << step;
    }
    // The code is searched for in quotes, because four bare digits could turn up by chance in a
    // longer number.
    const std::string secrets[] = {password, "session-", kNumber, kName, phone, '"' + code + '"'};
    for (const std::string& secret : secrets) EXPECT_EQ(written.find(secret), std::string::npos) << secret;
}

TEST_F(Gate, ALostReplyDoesNotLockThePlayerOut) {
    const auto logInAgain = [] {
        ReconnectByHand();
        Until("the new login", [] { return !UIMgr::IsOpen("RealNameUI"); });
        UntilWindow("RealNameUI");
    };
    Order("ask-identity");
    // 16409 is 0x4019, the message that the log tests above look for after an identity was
    // submitted.
    Order("drop-at 16409");
    SignIn();
    UntilWindow("RealNameUI");
    Submit();
    logInAgain();

    Order("deaf 1");
    Submit();
    {
        Button& button = Shown<Button>("comfirmButton");
        const Glance::Telling tapped(&button.Object());
        button.PointerClick({});
    }
    Pass(0.1f);
    Pass(21);  // now the player has waited long enough
    UntilWindow("ReConnectUI");
    Order("deaf 0");
    logInAgain();
    Submit();
    UntilTip("实名制认证成功");
    UntilPlaying();
    TakeLoggedFailures();
}

TEST_F(Gate, AMinorCanPlayUntilNineOnAHoliday) {
    // Starts one minute before the limit, so that the 60 seconds added below reach 21:00 exactly.
    SetBeijingTime(1, 20, 59);
    Order("age 17");
    SignIn();
    UntilWindow("UnderageTipUI");
    Press("confirmButton");
    Press("startButton");
    UntilPlaying();
    Order("drop");
    UntilWindow("AutoReconnectUI");
    Until("the silent reconnect", [] { return !UIMgr::IsOpen("AutoReconnectUI"); });
    RunFrames(31);
    ASSERT_EQ(Top(), "MainUI") << "a silent reconnect must not interrupt the game";

    TimerMgr::MServerTimestampLong(TimerMgr::MServerTimestampLong() + 60'000);
    RunFrames(30);
    ASSERT_EQ(Top(), "AntiAddictionUI");
    // The button counts down: after 4.1 s it shows 1, and after 5.1 s the game asks to quit
    // without a press.
    Pass(4.1f);
    EXPECT_EQ(Shown<Label>("confirmButtonText").Text(), "确定(1)");
    EXPECT_FALSE(SystemEvents::WantsToQuit());
    Pass(1);
    EXPECT_TRUE(SystemEvents::WantsToQuit());
}

TEST_F(Gate, AMinorCannotPlayOnAWorkdayAfterAHoliday) {
    SetBeijingTime(1, 20);
    Order("age 17");
    SignIn();
    UntilWindow("UnderageTipUI");
    Press("confirmButton");
    Shown<Button>("startButton");
    server.Control("heard");
    // The hour is the same as on the holiday, so the day alone decides.
    SetBeijingTime(6, 20);
    StartAgain();
    UntilWindow("AntiAddictionUI");
    EXPECT_THAT(server.Control("heard"), Not(HasSubstr("12291")));
}

TEST_F(Gate, MinorsMayPlayOnWeekendsAndHolidaysOfEveryYear) {
    SignIn();
    Shown<Button>("startButton");
    // 1 October 2026 is a Thursday, so only the table of holidays can allow it.
    const std::tuple<const char*, CalendarTime, bool> evenings[] = {{"Thursday", {2028, 1, 6}, false},
                                                                    {"Friday", {2028, 1, 7}, true},
                                                                    {"Sunday", {2028, 1, 9}, true},
                                                                    {"Monday", {2028, 1, 10}, false},
                                                                    {"a holiday", {2026, 10, 1}, true}};
    // Each row is copied, because its hour is filled in below.
    for (auto [day, evening, mayPlay] : evenings) {
        // This is 20:00 in Beijing, an hour at which minors may play on permitted days.
        evening.hour = 12;  // in UTC
        TimerMgr::MServerTimestampLong(FromCalendar(evening));
        Rules::Initialize(true, false);
        EXPECT_EQ(Rules::CheckIsGameDisableTime(true), !mayPlay) << day;
    }
}

TEST_F(Gate, LimitsSpendingByAge) {
    SetBeijingTime(1, 20);
    SignIn();
    Shown<Button>("startButton");
    constexpr const char *kTooMuch = "充值金额过大，充值失败", *kMonthIsFull = "已达到当月充值上限";
    const struct {
        const char* birthday;
        int month, price;
        // Null means that the payment is allowed.
        const char* refusal;
    } cases[] = {
        {"20180502", 0, 1, "未成年人账号，无法充值"}, {"20180501", 150, 49, nullptr},  {"20100502", 0, 50, kTooMuch},
        {"20100502", 151, 49, kMonthIsFull},          {"20100501", 300, 99, nullptr},  {"20080502", 0, 100, kTooMuch},
        {"20080502", 301, 99, kMonthIsFull},          {"20080501", 9000, 648, nullptr}};
    for (const auto& [birthday, month, price, refusal] : cases) {
        LoginState::UserAccount()->Birthday = birthday;
        LoginState::UserAccount()->MothlyRecharge = month;
        Rules::Initialize(true, false);
        EXPECT_EQ(Rules::MayPay(price), !refusal) << birthday << " " << price;
        if (refusal) {
            EXPECT_EQ(Tip(), refusal);
        }
    }
    // The account is still the adult of the last case, yet with false as the first argument even a
    // price of 1 is refused.
    Rules::Initialize(false, false);
    EXPECT_FALSE(Rules::MayPay(1));
}

TEST_F(Gate, BothAgreementsCanBeReadBeforeTheyAreAccepted) {
    Scene::Load("Main");
    Label& names = Shown<Label>("privacyText");
    const auto links = ReadMarks(names.Text(), TextMarks::All).links;
    ASSERT_EQ(links.size(), 2u);
    for (const TextLink& link : links) {
        names.linkPressed(link.name, link.id);
        EXPECT_EQ(Shown<Label>("detailTitleText").Text(), link.name);
        const auto* window = UIMgr::GetUI<AgreementUICtrl>("UserAgreementUI");
        // A page opened through a link is for reading only, so it must not offer the choice.
        EXPECT_FALSE(window->detailAgreeButton->Object().IsActiveInTree());
        EXPECT_FALSE(window->detailRefuseButton->Object().IsActiveInTree());
        Press("backButton");
        EXPECT_EQ(Top(), "LoginUI");
    }
    // Opening and closing both texts must not count as consent.
    EXPECT_FALSE(PlayerProfile::LoadUserAgreement());
}

TEST_F(Gate, NothingIsSentBeforeTheAgreement) {
    Device::Get().platform = "iOS";
    int requests = 0;
    // Counts each request and answers it with an error.
    WebRequest::AnswerWith([&](const WebCall&) { return ++requests, WebAnswer{503, ""}; });
    Scene::Load("Main");
    const std::string caption = Shown<Button>("toUserAgreementButton").Object().GetAllBelow<Label>()[0]->Text();
    Press("toUserAgreementButton");
    EXPECT_EQ(Shown<Label>("detailTitleText").Text(), caption);
    Press("backButton");
    EXPECT_FALSE(IsShown("agreementDetail"));
    RunFrames(2);  // answers any requests, which are counted only then
    EXPECT_EQ(requests, 0);
    // Ends the prepared answers. With them still in place, the game would get only errors and the
    // last wait could not succeed.
    WebRequest::AnswerWith(nullptr);
    Press("briefAgreeButton");
    EXPECT_TRUE(PlayerProfile::LoadUserAgreement());
    Until("the server", [] { return !ServerChoice::GameServerHost.empty(); });
}

}  // namespace
