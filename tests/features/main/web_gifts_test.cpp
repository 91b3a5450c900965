/*
 * Checks that gifts booked by web services arrive once, and in the order in which the server has
 * them, although the service's answer is late or lost. A test usually calls `AskWithoutAnswer`,
 * which returns when the server has booked the gift but the game does not know it yet. It then
 * opens balls, leaves, disconnects or restarts, and finally lets the reply through with `Answer`.
 * The order of the balls matters because the server finds a ball by its index, and a gift unknown
 * to the game shifts these indices.
 */
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/template.h"
#include "engine/device/web.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "features/activities/list/bind_mobile_activity_ui.h"
#include "features/hit_brick/hit_brick_activity_ui_model.h"
#include "features/hit_brick/hit_brick_game_model.h"
#include "features/social/mail_model.h"
#include "game/game.h"
#include "game/relay.h"
#include "game/web_service.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/features/activities/activities.pb.h"
#include "server/features/hit_brick/hit_brick.pb.h"
#include "server/features/main/main.pb.h"
#include "server/game_server.h"
#include "ui/windows/ui_mgr.h"

using testing::Contains, testing::ElementsAre, testing::IsEmpty, testing::Not;

namespace {

// Objects expected in the balls: a code brings three `kCodesEgg`, the mail two `kMailsEgg`, and
// the brick-breaker one `kBricksCrystal`. `kCrystal` is what the tests hand out themselves.
constexpr int kCodesEgg = 50101, kMailsEgg = 55001, kCrystal = 10103, kBricksCrystal = 10102;

// Describes one web service: the page whose answer can be held, how to ask it, how to see in the
// server's saved data that it has booked, and the gems it gives. Plain function pointers are used,
// so the lambdas below cannot capture anything.
struct Service {
    const char *name, *page;
    void (*ask)();
    bool (*hasBooked)(Server::Call&);
    int gems;
};

/// Tests gifts from web services whose replies arrive late.
class SlowGift : public VeteranGame {
public:
    static int Gems() { return PlayerModel::Data().CurrentGem(); }

    static SceneObject& Place(const char* page) {
        return ResMgr::Load<Template>(page)->Create(&UIMgr::GetUI("MainUI")->Object());
    }
    static void Fill(const char* field, const char* text) { Find(field).Get<TextInput>()->SetText(text); }
    // Calls the button's handler directly, so no simulated tap has to hit it.
    static void Click(const char* button) { Find(button).Get<Button>()->clicked(); }

    // The page is gone before the reply comes, so the gift must not depend on it.
    static void SendCode() {
        SceneObject& page = Place("RedeemActivityUI");
        Fill("codeInputField", "WELCOME");
        Click("redeemButton");
        page.Destroy();  // as if the player had left the page
    }
    // The offer has to be loaded first, and the victory is reported only in the callback of the
    // request for the game's configuration.
    static void ReportVictory() {
        Until("the brick-breaker's offer", [] { return HitBrickActivityUIModel::BlockGame() != nullptr; });
        HitBrickActivityUIModel::RequestUserDataConfigint(HitBrickGameModel::HitBrickGameId, 1, 1,
                                                          [] { HitBrickGameModel::TakeVictory(1); });
    }
    // The page is not opened by its usual list, so `Init` is called here. The binding must wait
    // for the tip that the code was sent.
    static void BindPhone() {
        SceneObject& page = Place("BindMobileActivityUI");
        page.Get<BindMobileActivityUI>()->Init();
        Fill("mobileInputField", "13800139731");
        Fill("verifyCodeInputField", "9731");
        Click("sendVerifyCodeButton");
        Until("the code", [] { return Tip() == L10NMgr::GetText(27800099); });
        Click("bindButton");
        page.Destroy();
    }
    // The page has to be held before the service is asked; otherwise the answer could get through.
    static void AskWithoutAnswer(const Service& service) {
        Order(std::string("hold-page ") + service.page);
        service.ask();
        UntilWebHasBooked(service.hasBooked);
    }
    // Lifts the hold and waits for the gift. The gems are counted from the start of the test, not
    // from this call, so after an earlier gift of 100 a further one of 5 is awaited with
    // `Answer(105)`.
    void Answer(int gems = 100) const {
        Order("hold-page");
        Until("the gift", [=, this] { return Gems() >= gemsBefore + gems; });
        Wait(2);
        Press("GetObjectUI/confirmButton");
    }

    int gemsBefore = 0;

private:
    void SetUp() override {
        // Must come first, because the gems can be read only once the game has been started.
        VeteranGame::SetUp();
        gemsBefore = Gems();
    }
};

const Service kCodes{"Codes", "useActivationCode", &SlowGift::SendCode,
                     [](Server::Call& call) { return call.Saved<ServerSave::PlayerServices>().used_codes_size() > 0; },
                     100};
const Service kBricks{"Bricks", "adgames/report", &SlowGift::ReportVictory,
                      [](Server::Call& call) { return call.Saved<ServerSave::HitBrick>().cleared() > 0; }, 5};
const Service kPhones{"Phones", "phone/bind", &SlowGift::BindPhone,
                      [](Server::Call& call) { return call.Saved<ServerSave::PhoneBinding>().bound_at() > 0; }, 100};

class EachService : public SlowGift, public testing::WithParamInterface<Service> {};
// Each test of `EachService` runs once for each service and carries its name, as in
// "Web/EachService.GivesItsGiftBeforeABallIsOpened/Codes".
INSTANTIATE_TEST_SUITE_P(Web, EachService, testing::Values(kCodes, kBricks, kPhones),
                         [](const auto& each) { return std::string(each.param.name); });

TEST_P(EachService, GivesItsGiftBeforeABallIsOpened) {
    MapObject& ball = Receive({kCrystal});
    AskWithoutAnswer(GetParam());
    Wait(1);
    EXPECT_FALSE(IsOpen("LinkServerUI")) << "the player can go on until something depends on the gift";
    // The tap is accepted, but the ball may open only after the gift has arrived; until then the
    // crystal stays in it.
    ASSERT_TRUE(Tap(ball));
    Wait(1);
    EXPECT_TRUE(IsOpen("LinkServerUI")) << "the player sees that the game waits";
    EXPECT_THAT(InBalls(), ElementsAre(kCrystal));
    Answer(GetParam().gems);
    EXPECT_THAT(InBalls(), Not(Contains(kCrystal)));
    EXPECT_THAT(InBalls(), Not(IsEmpty()));
    ExpectSameAfterRestart();
}

TEST_P(EachService, GivesItsGiftAfterABallThatWaitsForTheConnection) {
    MapObject& ball = Receive({kCrystal});
    CatchUp();
    // The opposite order: the opening of the ball is stuck on its way to the server, so the
    // service must not be asked before the connection is back.
    TheRelay().Stall();
    ASSERT_TRUE(Tap(ball));
    Wait(1);
    EXPECT_THAT(InBalls(), IsEmpty());
    GetParam().ask();
    Wait(3);
    Server().Visit([](Server::Call& call) {
        EXPECT_FALSE(GetParam().hasBooked(call)) << "the gift would change the index of the ball on the server";
    });
    ReleaseReplies();
    Answer(GetParam().gems);
    ExpectSameAfterRestart();
}

TEST_F(SlowGift, KeepsItsCodeValidIfTheConnectionStaysLost) {
    TheRelay().Stall();
    Receive({kCrystal});
    SendCode();
    // The game gives up waiting without having used the code, so the same code must still work in
    // the second attempt.
    WaitFor("the end of the wait", [] { return Tip() == L10NMgr::GetText(20400009); }, 12);
    ReleaseReplies();
    SendCode();
    Answer();
    ExpectSameAfterRestart();
}

TEST_F(SlowGift, KeepsABallClosedWhileOnlyTheServerKnowsOfTheGift) {
    MapObject& ball = Receive({kCrystal});
    LoseWebAnswer(&SendCode);
    ASSERT_TRUE(Tap(ball));
    Wait(2);  // meanwhile, the code is sent again and refused as already used
    EXPECT_TRUE(Reconnect());
    // The crystal's ball is still closed and stands before the three eggs. The gems have grown by
    // 100 only once, although the code was sent twice.
    EXPECT_THAT(InBalls(), ElementsAre(kCrystal, kCodesEgg, kCodesEgg, kCodesEgg));
    EXPECT_EQ(Gems(), gemsBefore + 100);
    ExpectSameAfterRestart();
}

TEST_F(SlowGift, ComesBeforeTheGiftOfAMailThatIsClaimedLater) {
    MailModel::RequestMailList();
    CatchUp();
    PressDoor("mailButton");
    WaitForWindow("MailUI");
    Wait(0.5);
    AskWithoutAnswer(kCodes);
    Press("recieveCurrentMailButton");
    Wait(0.3);
    Answer();
    Wait(1);
    // The code was booked before the mail was claimed, so its eggs come first. The mail adds 50
    // gems to the code's 100.
    EXPECT_THAT(InBalls(), ElementsAre(kCodesEgg, kCodesEgg, kCodesEgg, kMailsEgg, kMailsEgg));
    EXPECT_EQ(Gems(), gemsBefore + 150);
    ExpectSameAfterRestart();
}

TEST_F(SlowGift, ComesOnceEvenIfTheGameWasLoadedMeanwhile) {
    AskWithoutAnswer(kCodes);
    CutConnection();
    EXPECT_TRUE(Reconnect()) << "the gift may have been booked";
    // The late answer comes through after the gift may have been loaded already, and a second load
    // follows; neither may add the gift again.
    Order("hold-page");
    EXPECT_TRUE(Reconnect()) << "the last load may have happened before the booking";
    EXPECT_EQ(Gems(), gemsBefore + 100);
    EXPECT_THAT(InBalls(), ElementsAre(kCodesEgg, kCodesEgg, kCodesEgg));
    ExpectSameAfterRestart();
}

TEST_F(SlowGift, IsThereAfterTheGameWasClosedWithoutAReply) {
    AskWithoutAnswer(kCodes);
    // The answer is still held, so the gift can come only from the data loaded at the start.
    Restart();
    EXPECT_EQ(Gems(), gemsBefore + 100);
    EXPECT_THAT(InBalls(), ElementsAre(kCodesEgg, kCodesEgg, kCodesEgg));
}

TEST_F(SlowGift, WaitsAtHomeIfThePlayerHasLeft) {
    AskWithoutAnswer(kCodes);
    LeaveForChapter(1);
    // The gift's window is confirmed away from home, but its balls must be found there after the
    // return.
    Answer();
    ComeHome();
    EXPECT_THAT(InBalls(), ElementsAre(kCodesEgg, kCodesEgg, kCodesEgg));
    ExpectSameAfterRestart();
}

TEST_F(SlowGift, IsShownEvenIfABallHasArrivedMeanwhile) {
    AskWithoutAnswer(kCodes);
    Receive({kCrystal});
    Answer();
    // The crystal came to the game first, but the server had booked the eggs before it, so they
    // stand in front.
    EXPECT_THAT(InBalls(), ElementsAre(kCodesEgg, kCodesEgg, kCodesEgg, kCrystal));

    // the first report of the victory gets no reply
    WebRequest::AnswerWith([](const WebCall&) { return WebAnswer{}; });
    ReportVictory();
    Wait(1);
    // This egg arrives before the repeated report is booked, so the gift of the brick-breaker must
    // come after it.
    MapObject& egg = Receive({kMailsEgg});
    WebRequest::AnswerWith(nullptr);
    Wait(2);
    Answer(105);
    EXPECT_THAT(InBalls(), ElementsAre(kCodesEgg, kCodesEgg, kCodesEgg, kCrystal, kMailsEgg, kBricksCrystal));
    ASSERT_TRUE(Tap(egg));
    Wait(1);
    EXPECT_THAT(InBalls(), ElementsAre(kCodesEgg, kCodesEgg, kCodesEgg, kCrystal, kBricksCrystal));
    ExpectSameAfterRestart();
}

TEST_F(SlowGift, LetsABallOpenOnlyOnceItsIndexIsKnown) {
    AskWithoutAnswer(kCodes);
    Receive({kCrystal});
    MapObject& egg = Receive({kMailsEgg});
    // After the answer, the game still needs this reply to know the order of its balls; until it
    // comes, the tapped ball has to stay closed.
    HoldReplies(CmdProto::GetGameInfo);
    Answer();
    ASSERT_TRUE(Tap(egg));
    Wait(1);
    EXPECT_THAT(InBalls(), Contains(kMailsEgg));
    ReleaseReplies();
    Receive({kCrystal});
    EXPECT_THAT(InBalls(), ElementsAre(kCodesEgg, kCodesEgg, kCodesEgg, kCrystal, kCrystal));
    ExpectSameAfterRestart();
}

TEST_F(SlowGift, IsLoadedIfItsCodeIsRefusedAfterALostReply) {
    LoseWebAnswer(&SendCode);
    // the service's reply if the player has already used the code
    constexpr const char* kUsedUp = R"({"type":1,"code":4})";
    // The repeated request is refused as already used. After a lost reply this means that the
    // first request may have succeeded, so the game must load its data instead of treating the
    // code as wasted.
    WebRequest::AnswerWith([](const WebCall&) { return WebAnswer{200, kUsedUp}; });
    Wait(2);
    WebRequest::AnswerWith(nullptr);
    EXPECT_TRUE(Reconnect());
    EXPECT_EQ(Gems(), gemsBefore + 100);
}

}  // namespace
