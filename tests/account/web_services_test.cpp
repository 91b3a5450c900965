/*
 * Runs the game's web requests, help window, phone binding, avatar download and text filter, with
 * replies the tests choose. The fixture puts a function in place of the web's answers, and a test
 * then presses buttons or calls a service, runs some frames and checks tips, player data or stored
 * files. Passing nullptr takes that function away, and the tests then wait for a condition instead
 * of a fixed number of frames. Limits in time are tested by moving the server's clock or the local
 * one. Much of the state is static, so the order of the steps within a test matters.
 */
#include "account/platform/third_party_avatar_mgr.h"
#include "account/services_road.h"
#include "account/web/faq_item.h"
#include "account/web/faq_model.h"
#include "account/web/faq_ui_ctrl.h"
#include "account/web/text_filter.h"
#include "account/web/web_service_util.h"
#include "core/player/account_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/assets/template.h"
#include "engine/device/web.h"
#include "engine/draw/picture.h"
#include "engine/draw/picture_size.h"
#include "engine/ui/text_input.h"
#include "features/activities/list/bind_mobile_activity_ui.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"

using testing::HasSubstr;
using testing::SizeIs;

namespace {

// Counts the requests answered by its own replies. Requests answered by a test's own function, or
// after AnswerWith(nullptr), leave the counter as it is.
class Services : public ServicesRoad {
protected:
    /// Answers each web request with this text and status from now on.
    void AnswerWith(std::string text, int status = 200) {
        // The comma operator counts the request before building the reply. A new reply does not
        // reset the counter, so totals run on through a test until it sets calls to 0.
        WebRequest::AnswerWith([this, text, status](const WebCall&) { return ++calls, WebAnswer{status, text}; });
    }
    // A prepared answer needs a few frames to reach its callback. Four are enough here; waits
    // without a prepared answer use Until or UntilTip.
    static void Settle() {
        for (int frame = 0; frame < 4; ++frame) RunFrame();
    }
    static void OpenLogin() {
        Scene::Load("Main");
        Shown<Button>("guestButton");
    }
    // Puts the page below the current window and calls Init by hand. A current window must
    // therefore exist, which is why the tests call PlayAsGuest first.
    static BindMobileActivityUI& PlacePhonePage() {
        SceneObject& page = LoadResource<Template>("BindMobileActivityUI")->Create(&UIMgr::CurrentUI()->Object());
        auto& panel = *page.Get<BindMobileActivityUI>();
        panel.Init();
        return panel;
    }
    static void MoveServerClock(std::int64_t milliseconds) {
        TimerMgr::MServerTimestampLong(TimerMgr::MServerTimestampLong() + milliseconds);
    }
    int calls = 0;
};

TEST_F(Services, ReturnWebRepliesAndSendBodiesAsAscii) {
    std::vector<std::pair<bool, std::string>> results;
    const auto keep = [&](bool isSucceed, const std::string& result) { results.emplace_back(isSucceed, result); };
    const std::string web = Format("http://127.0.0.1:{0}/", server.HttpPort());
    // Both requests start before the echo function below is installed, and get their results
    // without it: a text for the first path, an error for the second.
    for (const char* path : {"announcement", "nothing"}) WebServiceUtil::HttpWebRequest(web + path, keep);
    WebRequest::AnswerWith([](const WebCall& call) { return WebAnswer{201, *call.body}; });
    WebServiceUtil::HttpWebRequestPostAsync(web, "a花b", keep);
    Settle();
    // Status 201 is reported as no success, though its text is still passed on. The sent body was
    // "a?b": the character that takes three bytes in UTF-8 became a single question mark.
    EXPECT_EQ(results, (decltype(results){{true, "null"}, {false, "HTTP 404"}, {false, "a?b"}}));
}

TEST_F(Services, RequestTheHelpTextsUntilAReplyIsReadable) {
    OpenLogin();
    auto* window = UIMgr::CreateUI("FAQUI")->Object().Get<FAQUICtrl>();
    // The replies fail at different depths: no text, no JSON, a list where an object is needed,
    // and an object whose data is a number. After each one the next opening must send a new
    // request, hence four calls.
    for (const char* bad : {"", "<html>", "[]", R"({"data": 3})"}) {
        AnswerWith(bad);
        UIMgr::ShowUI("FAQUI");
        Settle();
        EXPECT_EQ(Tip(), L10NMgr::GetText(93800000)) << bad;
        EXPECT_TRUE(window->noContentTip->Object().IsActiveInTree());
        window->closeButton->PointerClick({});
    }
    EXPECT_EQ(calls, 4);
    WebRequest::AnswerWith(nullptr);
    UIMgr::ShowUI("FAQUI");
    Until("the help", [] { return FAQModel::Initialized; });
    EXPECT_FALSE(window->noContentTip->Object().IsActiveInTree());
    EXPECT_EQ(window->faqContentText->Text(), FAQModel::faqDataList().at(0).Content());
    const auto question = [&](int index) -> FAQItem& {
        return dynamic_cast<FAQItem&>(*window->faqWrapContent->GetItem(index));
    };
    // The first question is selected when the window opens, so its title shows the colour of a
    // selection. After the click the second title must have this colour and the first must have
    // lost it.
    const Color chosen = question(0).titleText->GetColor();
    question(1).faqButton->clicked();
    EXPECT_EQ(window->faqContentText->Text(), FAQModel::faqDataList().at(1).Content());
    EXPECT_EQ(question(1).titleText->GetColor(), chosen);
    EXPECT_NE(question(0).titleText->GetColor(), chosen);
}

TEST_F(Services, ReadHelpTextsThatArriveAsAString) {
    OpenLogin();
    // Here data is a string that itself contains JSON, so it has to be parsed a second time. An
    // entry without content still counts.
    AnswerWith(R"({"data": "[{\"title\": \"a\"}]"})");
    FAQModel::Init(nullptr);
    Settle();
    EXPECT_THAT(FAQModel::faqDataList(), SizeIs(1));
}

TEST_F(Services, BindingAPhoneGivesAGiftAndSavesNoNumber) {
    PlayAsGuest();
    BindMobileActivityUI& panel = PlacePhonePage();
    const int gems = PlayerModel::Data().CurrentGem();
    // The prefix +86, the spaces and the letter are dropped, which leaves 138001397315555. The
    // field keeps the first eleven digits, 13800139731. The code field likewise drops the x and
    // keeps four of six zeros.
    panel.mobileInputField->Type("+86 138a0013 97315555");
    panel.verifyCodeInputField->Type("x000000");
    EXPECT_EQ(panel.mobileInputField->Text(), "13800139731");
    EXPECT_EQ(panel.verifyCodeInputField->Text(), "0000");

    AnswerWith(R"({"status": 77, "message": "13800139731 is odd"})");
    Press("bindButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(27800097)) << "a code must be requested first, also after a restart";
    Press("sendVerifyCodeButton");
    Press("sendVerifyCodeButton");
    Settle();
    // One request from three presses: binding sent nothing without a requested code, and the
    // second press for a code came too early.
    EXPECT_EQ(calls, 1);
    WebRequest::AnswerWith(nullptr);
    // The button for a code works again after a minute; this is one millisecond more.
    MoveServerClock(60'001);
    Settle();
    Press("sendVerifyCodeButton");
    UntilTip(L10NMgr::GetText(27800099));
    Press("bindButton");
    UntilTip(L10NMgr::GetText(27800096));
    AnswerWith(R"({"status": 1})");
    for (int tap = 0; tap < 2; ++tap) Press("bindButton");
    UntilTip(L10NMgr::GetText(27800100));
    // The counter stood at 1 and did not move while the prepared answer was removed, so the two
    // taps added exactly one.
    EXPECT_EQ(calls, 2) << "a double tap sends one request";
    WebRequest::AnswerWith(nullptr);
    panel.verifyCodeInputField->SetText("9731");
    Press("bindButton");
    Until("the binding", [] { return PlayerModel::IsMobileBinded; });
    EXPECT_TRUE(panel.alreadyBinded->IsActiveInTree());
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), gems + 100);

    // Finding the request's path first shows that the binding did leave a trace in the written
    // text. Without this, the search for the number and the code could succeed on an empty text.
    EXPECT_THAT(Written(), HasSubstr("phone/bind"));
    for (const char* secret : {"13800139731", "\"9731\""}) EXPECT_EQ(Written().find(secret), std::string::npos);
}

TEST_F(Services, ReloadTheGameForAPhoneGiftWhoseReplyWasLost) {
    PlayAsGuest();
    BindMobileActivityUI& panel = PlacePhonePage();
    panel.mobileInputField->Type("13800139731");
    panel.verifyCodeInputField->Type("9731");
    // An empty text with status 0 stands for a request whose reply never came. Both presses below
    // are counted, although neither gets an answer.
    AnswerWith("", 0);
    Press("sendVerifyCodeButton");
    Press("bindButton");  // the text message with the code may arrive before the answer
    UntilTip(L10NMgr::GetText(20400009));
    EXPECT_EQ(calls, 2);
    AnswerWith(R"({"status":6})");  // the verification code is no longer valid, because the lost request has used it
    // No button is pressed after this. Once the server's clock has moved on by a little over two
    // seconds, the page asks again by itself and gets status 6.
    MoveServerClock(2'001);
    UntilWindow("ReConnectUI");
}

TEST_F(Services, APhoneNumberNeedsAnUpdateAfterNinetyDays) {
    OpenLogin();
    const auto boundFor = [](int seconds) {
        return R"({"status":4,"bind_time":)" + std::to_string(TimerMgr::GetSeconds() - seconds) + "}";
    };
    // The clock must be set before the table below is built, because boundFor subtracts from the
    // current server time.
    TimerMgr::MServerTimestampLong(1'748'736'000'000);
    // Ninety days are 90 * 86,400 = 7,776,000 seconds, so the first two rows lie on both sides of
    // the limit. The order of the rows matters: the unreadable third answer must leave the values
    // of the second row untouched.
    const std::tuple<std::string, bool, bool> steps[] = {{boundFor(7'775'999), true, false},
                                                         {boundFor(7'776'000), true, true},
                                                         {"HTTP 502", true, true},
                                                         {R"({"status":5})", true, false},
                                                         {R"({"status":3})", false, false}};
    for (const auto& [answer, isBound, isOld] : steps) {
        AnswerWith(answer);
        BindMobileActivityUI::CheckIsMobileBinded();
        Settle();
        EXPECT_EQ(PlayerModel::IsMobileBinded, isBound) << answer;
        EXPECT_EQ(PlayerModel::IsMobileBindedUpdate, isOld) << answer;
    }

    AnswerWith(boundFor(0));
    BindMobileActivityUI::CheckIsMobileBinded();
    // The account changes while the request is under way. The last step left the flag false, so a
    // true value could only come from the late reply.
    LoginUIModel::SetUserAccount(std::make_shared<AccountData>(AccountData{.userID = 7}));
    Settle();
    EXPECT_FALSE(PlayerModel::IsMobileBinded) << "the number is the former player's";
}

TEST_F(Services, AnAvatarIsDownloadedOnceAndNoBadPictureIsKept) {
    std::vector<int> answered;
    const auto ask = [&](int widget, const char* url = "https://avatars.invalid/1") {
        // The widget is captured by value because the callback may run after ask has returned.
        ThirdPartyAvatarMgr::GetThirdPartyAvatar(0, url, [&, widget](int, const std::string&, auto picture) {
            EXPECT_EQ(picture->Size(), Vec2(128, 128));
            answered.push_back(widget);
        });
    };
    const auto kept = [] { return ListFiles(Folders::persistent + "/LocalAvatar"); };
    // Neither address may deliver a picture: the list of answers must hold nothing but 2 and 3
    // further below.
    ask(0, "");
    ask(0, "file:///etc/hostname");
    // A JPEG that is too wide, but looks small to a parser that does not skip fill bytes.
    std::string disguised = "\xFF\xD8\xFF" + EncodeJpeg(Pixels(4096, 1)).substr(2);
    // A parser that takes the fill byte for a marker reads the next two bytes, E0 00, as a length
    // of 0xE000. It then expects the next marker at 2 + 2 + 0xE000, where the line below puts a
    // frame header that claims 1 x 1 pixels.
    disguised.resize(2 + 2 + 0xE000);
    disguised += std::string("\xFF\xC0\0\x11\x08\0\1\0\1", 9);
    for (const std::string& bad : {std::string("<svg/>"), EncodePng(Pixels(4096, 1)), disguised}) {
        AnswerWith(bad);
        for (int line = 0; line < 3; ++line) {
            ask(0);
            Settle();
        }
        // The three bad pictures share one address. Five minutes later it may be requested again,
        // which gives one call for each picture and not one for each of the nine questions.
        ClockControl::Jump(5 * 60);
    }
    EXPECT_THAT(TakeLoggedFailures(), SizeIs(4));
    EXPECT_EQ(calls, 3) << "a bad avatar must not be requested for each line of a chat";
    EXPECT_THAT(kept(), SizeIs(0));

    EXPECT_TRUE(HasSidesUpTo(std::string("\xFF\xD8\xFF\xC2\0\x11\x08\0\1\0\1", 11), 1)) << "a progressive JPEG";

    Pixels source(64, 64);
    source.At(1, 0) = {255, 0, 0, 255};
    // Scaling from 64 to 128 turns each pixel into a block of 2 x 2 without blending. The red
    // pixel at (1, 0) covers x 2 to 3 and y 0 to 1, so there are four copies and (3, 1) is one of
    // them.
    const Pixels block = ThirdPartyAvatarMgr::ScaleTexture(source);
    EXPECT_EQ(std::ranges::count(block.data, source.At(1, 0)), 4);
    EXPECT_EQ(block.At(3, 1), source.At(1, 0));

    calls = 0;
    AnswerWith(EncodePng(source));
    ask(1);
    ask(2);
    Settle();
    ask(3);
    // Question 2 came before the reply and took the place of question 1. Question 3 is answered at
    // once, without a frame in between.
    EXPECT_EQ(answered, std::vector({2, 3}));
    EXPECT_EQ(calls, 1);
    // A damaged stored file must lead to one new download, after which question 5 is again
    // answered at once.
    WriteFile(kept().at(0), "half");
    ask(4);
    Settle();
    ask(5);
    EXPECT_EQ(answered, std::vector({2, 3, 4, 5}));
    EXPECT_EQ(calls, 2);
}

TEST_F(Services, BlockedWordsAreMaskedAndLongTextsCut) {
    OpenLogin();
    // The mask has three asterisks whatever the length of the word, and case matters. In the third
    // text the search must start again inside a failed match: the first two characters begin the
    // word but do not complete it.
    const std::pair<const char*, const char*> cases[] = {{"", ""},
                                                         {"我是管理员😀", "我是***😀"},
                                                         {"管理管理员管理员", "管理******"},
                                                         {"gamemaster GameMaster", "gamemaster ***"}};
    for (const auto& [text, masked] : cases) EXPECT_EQ(TextFilter::FilterBlockWords(text, true), masked);
    // Length is counted in UTF-16 units: 1 + 2 + 1 = 4 for this text. A limit of 2 cuts the emoji
    // in half, and the lone half becomes U+FFFD.
    EXPECT_EQ(TextFilter::ClampLength("花😀园", 4), "花😀园");
    EXPECT_EQ(TextFilter::ClampLength("花😀园", 3), "花😀");
    EXPECT_EQ(TextFilter::ClampLength("花😀园", 2), "花\uFFFD");
}

TEST_F(Services, RepeatedMessagesAreRefusedForHalfAnHourEvenAfterARestart) {
    OpenLogin();
    LoginUIModel::SetUserID(7);
    TimerMgr::MServerTimestampLong(1'748'736'000'000);
    const std::string file = Folders::persistent + "/chatLimit.dat";
    // Only the first line survives. It is 1,000 seconds old, the second repeats its text, the
    // third is 2,000 seconds old and so past the limit of 1,800, and the last two cannot be read.
    WriteFile(file, "7 早,1748735000000\n7 早,1748735000001\n7 旧,1748734000000\nbroken\n7 坏,12x\n");
    TextFilter::Init();
    EXPECT_EQ(ReadFile(file), "7 早,1748735000000\n");
    TextFilter::RecordChatMessage("你好, world");
    TextFilter::RecordChatMessage("well, hello");
    TextFilter::Init();
    // Messages are compared by their Chinese characters alone, so punctuation, digits or Latin
    // letters do not disguise a repeat. A text without any is compared as a whole; otherwise
    // "thanks" below would equal "well, hello". Control characters are refused in any case.
    for (const char* refused : {"早!", "你1好", "well, hello", "a\tb", "a\u0085b"})
        EXPECT_FALSE(TextFilter::IsValidMessage(refused));
    for (const char* other : {"旧", "thanks", "666"}) EXPECT_TRUE(TextFilter::IsValidMessage(other)) << other;
    for (const char* name : {"Rosa", "你好", "a b"}) EXPECT_TRUE(TextFilter::IsValidName(name)) << name;
    for (const char* name : {"", "  ", "\u3000\u00a0", "a\nb", "<b>Ox"})
        EXPECT_FALSE(TextFilter::IsValidName(name)) << name;
    LoginUIModel::SetUserID(8);
    EXPECT_TRUE(TextFilter::IsValidMessage("你好")) << "another player's message is no repeat";
    LoginUIModel::SetUserID(7);
    MoveServerClock(1'800'000);
    EXPECT_TRUE(TextFilter::IsValidMessage("你好"));
}

TEST_F(Services, AdvertsAreDetectedOnceTheRulesAreDownloaded) {
    OpenLogin();
    AnswerWith("no connection", 0);
    TextFilter::Init();
    Settle();
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(TextFilter::IsAdMessage("www.shop"));
    WebRequest::AnswerWith(nullptr);
    // Each frame now counts as 0.05 seconds, so the wait before the next attempt passes in frames
    // and not in real time.
    ClockControl::UseFixedStep(0.05, WallClock::Utc());
    Until("the rules", [] { return TextFilter::IsAdMessage("www.shop"); });

    // Unreadable rules are logged and the earlier ones stay in force, as the adverts below show. A
    // price word and a long number are an advert only together.
    AnswerWith("{broken");
    TextFilter::DownloadMessageFilterRule();
    Settle();
    EXPECT_THAT(TakeLoggedFailures(), SizeIs(1));
    for (const char* advert : {"找我带 冲", "低价 1234567"}) EXPECT_TRUE(TextFilter::IsAdMessage(advert)) << advert;
    for (const char* talk : {"低价", "1234567", "wwww"}) EXPECT_FALSE(TextFilter::IsAdMessage(talk)) << talk;

    AnswerWith(R"({"singleRule": [{"wordList": ["vx", ""]}], "combineRule": [{"rules": [{"wordList": ["qq"]}]}]})");
    TextFilter::DownloadMessageFilterRule();
    Settle();
    EXPECT_TRUE(TextFilter::IsAdMessage("my vx"));
    EXPECT_FALSE(TextFilter::IsAdMessage("hello")) << "an empty word or a missing minimum is in no text";
}

}  // namespace
