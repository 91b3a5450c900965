/*
 * Plays through the windows in which a player buys energy, redeems codes, writes feedback or
 * reports somebody, and checks what happens if the reply is late, lost, refused or malformed. The
 * tests press buttons as a player would, then compare the tip, the top window, the logged failures
 * and the player's counters with the expected ones. Requests are cut, held or answered by handlers
 * that the test installs. Such a handler stays in force for later calls, so a test that needs the
 * simulated service again has to remove it with `AnswerWith(nullptr)`.
 */
#include <gmock/gmock.h>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/log.h"
#include "engine/device/web.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "features/island/ms_npc_model.h"
#include "features/player/energy/ap_not_enough_ui_ctrl.h"
#include "features/player/energy/ap_not_full_ui_ctrl.h"
#include "features/social/player_msg_data.h"
#include "game/game.h"
#include "game/hasty_tap.h"
#include "game/web_service.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {

PlayerData& Player() {
    return PlayerModel::Data();
}

class Services : public VeteranGame {
protected:
    // `ChangePlayerData` adds a difference, so the target is turned into one first: with 40 points
    // of energy, `SetEnergy(0)` adds -40.
    static void SetEnergy(int points) {
        PlayerModel::ChangePlayerData(PlayerDataType::CurrentPhysicalStrength, points - Player().CurrentAP());
    }
    // Creates the page directly below the main window's object instead of opening it as a window,
    // so `Top()` does not name it.
    static void PlaceRedeemPage() {
        ResMgr::Load<Template>("RedeemActivityUI")->Create(&UIMgr::GetUI("MainUI")->Object());
    }
    // Works for refused codes only, because it waits for the text with the number `refusal`; a
    // successful code has to be awaited by its gift.
    static void Redeem(const std::string& code, int refusal) {
        Type("codeInputField", code);
        Press("redeemButton");
        Until("the refusal of " + code, [&] { return Tip() == L10NMgr::GetText(refusal); });
    }
};

TEST_F(Services, EnergyIsChargedForTheRequestedAmount) {
    int bought = 0;
    APNotEnoughUICtrl::Event_BuyAPSucceed.Add([&] { ++bought; });
    const int gems = Player().CurrentGem(), energy = Player().CurrentAP();
    // The first purchase loses its connection at the request, so after the reconnect the gems must
    // be untouched.
    CutAtNext(CmdProto::ActAp);
    UIMgr::ShowUI("APNotEnoughUI", energy + 3);
    Press("diamondButton");
    EXPECT_TRUE(Reconnect()) << "the server may have booked the request";
    EXPECT_EQ(Player().CurrentGem(), gems);

    // While the reply to a purchase of 3 points is held, the window is opened again for 9. Its
    // button must stay disabled, and the released reply must bring and charge 3 points, not 9.
    HoldReplies(CmdProto::ActAp);
    UIMgr::ShowUI("APNotEnoughUI", energy + 3);
    EXPECT_EQ(Text("APNotEnoughUI/countText"), "3");
    // The space before the number makes sure that the whole number is compared: at a price of 2, "
    // 6" does not match a text that ends with "16".
    EXPECT_THAT(Text("diamondCount"), testing::EndsWith(Format(" {0}", 3 * PlayerModel::PhysicalDiamond())));
    Press("diamondButton");
    UIMgr::ShowUI("APNotEnoughUI", energy + 9);
    EXPECT_FALSE(CanPress("diamondButton"));
    ReleaseReplies();
    // Only the second purchase may raise the event; the one that was cut off must not be counted.
    EXPECT_EQ(bought, 1);
    EXPECT_EQ(Player().CurrentAP(), energy + 3);
    EXPECT_EQ(Player().CurrentGem(), gems - 3 * PlayerModel::PhysicalDiamond());
    ExpectSameAfterRestart();
}

TEST_F(Services, EnergyThatHasReturnedIsNotSold) {
    int continued = 0;
    SetEnergy(Player().APCeiling() - 1);
    UIMgr::ShowUI<APNotFullUICtrl>("APNotFullUI")->SetCallback([&] { ++continued; });
    Wait(0.5);
    Picture("energy");
    // Each dot matches one character, so the test does not depend on the exact second: "07m42s"
    // matches, but ten minutes or more do not.
    EXPECT_THAT(Text("refreshTime"), testing::MatchesRegex("0.m..s"));
    EXPECT_EQ(Text("APNotFullUI/countText"), "1");
    // The single missing point returns within the hour, so the open window has nothing left to
    // sell and must give way.
    Skip(1h);
    EXPECT_EQ(Top(), "APFullUI");
    Press("okButton");
    EXPECT_EQ(Top(), "MainUI");
    // Both numbers are at least 0, so a sum of 0 proves that neither a request was sent nor the
    // callback was run.
    EXPECT_EQ(CountSent(CmdProto::ActAp) + continued, 0);

    SetEnergy(Player().APCeiling() - 2);
    UIMgr::ShowUI("APNotFullUI");
    SetEnergy(Player().APCeiling() - 3);
    EXPECT_EQ(Text("APNotFullUI/countText"), "3") << "the open window follows the energy";
    Press("diamondButton");
    // This window was opened without a callback of its own; the one set for the first window is
    // still in place and is run now.
    EXPECT_EQ(continued, 1);
    EXPECT_EQ(Player().CurrentAP(), Player().APCeiling());

    SetEnergy(0);
    // Leaves exactly one gem, which cannot pay for a completely empty energy bar.
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, 1 - Player().CurrentGem());
    UIMgr::ShowUI("APNotFullUI");
    Press("diamondButton");
    EXPECT_EQ(Top(), "CurrencyNotEnoughUI");
}

TEST_F(Services, TheWindowOfAnIslandersLevelClosesAfterAReplay) {
    const auto npc = std::make_shared<MSNpcData>();
    npc->level = 2;
    npc->npcId = 92702;
    UIMgr::ShowUI("RoleLevelUpUI", npc);
    Wait(0.6);
    Press("playButton");
    Wait(3);
    EXPECT_THAT(Texts(), testing::IsSupersetOf({"x50", "x15"})) << "the rewards of the previous level";
    Press("okButton");
    EXPECT_EQ(Top(), "MainUI");
}

TEST_F(Services, ACodeIsRedeemedOnce) {
    const int gems = Player().CurrentGem();
    PlaceRedeemPage();
    EXPECT_FALSE(CanPress("redeemButton"));
    // The field drops the hyphen and the space and keeps 19 characters: of "ab" and 20 digits,
    // "ab" and the first 17 digits remain.
    Type("codeInputField", "a-b 12345678901234567890");
    EXPECT_EQ(Find("codeInputField").Get<TextInput>()->Text(), "ab12345678901234567");
    Picture("redeem");
    Redeem("NOTHING", 32200005);

    Type("codeInputField", "WELCOME");
    // Holding the service's answer keeps the request pending, so that the second tap and the
    // disabled button can be observed. The same order without a page name lifts the hold.
    Order("hold-page useActivationCode");
    PressTwice("redeemButton");
    Wait(0.5);
    EXPECT_FALSE(CanPress("redeemButton")) << "the player sees that the code is being sent";
    Order("hold-page");
    Until("the gift", [&] { return Player().CurrentGem() == gems + 100; });
    Wait(2);
    Press("GetObjectUI/confirmButton");
    // The lower-case spelling is refused as well, so it counts as the same code that has just been
    // used.
    Redeem("welcome", 32200008);
    ExpectSameAfterRestart();

    WebRequest::AnswerWith([](const WebCall&) { return WebAnswer{.text = "no connection", .isUnsent = true}; });
    Press("redeemButton");
    Wait(0.3);
    EXPECT_EQ(Tip(), L10NMgr::GetText(20400009));

    // The flag marks answers after which the game cannot know whether the gift was booked and
    // therefore has to load its data again. In the last answer the first article is valid and the
    // second is not; the final check of the gems shows that nothing extra was credited.
    const std::pair<const char*, bool> brokenAnswers[] = {
        {"{}", false},
        {"<html>", true},
        {R"({"type":1,"code":9})", true},
        {R"({"type":1,"code":0,"list":[{"id":3,"count":5},{"id":"x"}]})", true}};
    for (const auto& [broken, mayBeBooked] : brokenAnswers) {
        WebRequest::AnswerWith([broken](const WebCall&) { return WebAnswer{200, broken}; });
        Press("redeemButton");
        Wait(0.3);
        // The failures are taken out of the log, so each round finds just its own one.
        EXPECT_EQ(TakeLoggedFailures().size(), 1) << broken;
        WebRequest::AnswerWith(nullptr);
        if (mayBeBooked) EXPECT_TRUE(Reconnect()) << "only the server knows what it has booked";
    }
    EXPECT_EQ(Player().CurrentGem(), gems + 100);
}

TEST_F(Services, ATapSelectsTheUsedCode) {
    PlaceRedeemPage();
    Redeem("NOTHING", 32200005);
    TextInput& field = *Find("codeInputField").Get<TextInput>();
    Press("codeInputField");
    Picture("redeem_selected");
    // A character that the field rejects must not delete the selected text either.
    field.Type("-");
    EXPECT_EQ(field.Text(), "NOTHING") << "a code has no such character";
    field.Type("OLD");
    // The first input replaces the selection, the second is appended: "OLD" and "COD" give
    // "OLDCOD".
    field.Type("COD");
    EXPECT_EQ(field.Text(), "OLDCOD") << "the used code is replaced";
    field.EndEdit();
    const Vec2 place = Simulated::ScreenPointOf(Find("codeInputField")).value();
    for (int taps = 0; taps < 3; ++taps) {
        HastyTap(place);
        Wait(0.2);
    }
    // Without a selection the same letters would be added to the old ones, and the text would not
    // be "OLDCOD".
    field.Type("OLDCOD");
    EXPECT_EQ(field.Text(), "OLDCOD") << "a double or triple tap selects the code, too";
    field.EndEdit();
    Press("codeInputField");
    Wait(0.5);
    // The first tap selects the code; the second one, half a second later, drops the selection, so
    // that "E" is added at the end.
    Press("codeInputField");
    field.Type("E");
    EXPECT_EQ(field.Text(), "OLDCODE") << "a later tap lets the player correct the code";
}

TEST_F(Services, ACodeGivesItsGiftEvenIfTheReplyIsLost) {
    const int gems = Player().CurrentGem();
    PlaceRedeemPage();
    // The service books the code but its answer is lost, so the game sends the code again and
    // finds out that it must load the gift.
    LoseWebAnswer([] {
        Type("codeInputField", "WELCOME");
        Press("redeemButton");
    });
    Wait(2);  // until the code is sent again
    EXPECT_TRUE(Reconnect()) << "the gift comes with the game's data";
    EXPECT_EQ(Player().CurrentGem(), gems + 100);
}

TEST_F(Services, ThanksForFeedbackAreShownOnlyIfItArrived) {
    UIMgr::ShowUI("SendMailUI");
    Type("mailTitleInput", "\"Eggs\"");
    Press("submitButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(30100006));
    Type("mailContentInput",
         "A long message, which goes on and on and on until it needs more than one line of its box.");
    Picture("feedback");
    Press("submitButton");
    Until("the thanks", [] { return Tip() == L10NMgr::GetText(27800072); });
    EXPECT_EQ(Top(), "MainUI");

    WebRequest::AnswerWith([](const WebCall& call) {
        // The quotation mark must be escaped in the JSON text, and a message of one letter is
        // filled up with underscores. `value_or` lets a call without a body fail the comparison
        // instead of throwing.
        EXPECT_THAT(call.body.value_or(""), testing::HasSubstr(R"("title":"a\"","content":"b___)"));
        return WebAnswer{500, ""};
    });
    UIMgr::ShowUI("SendMailUI");
    EXPECT_EQ(Find("mailContentInput").Get<TextInput>()->Text(), "") << "the last message has been sent";
    Type("mailTitleInput", "a\"");
    Type("mailContentInput", "b");
    Press("submitButton");
    Wait(0.3);
    EXPECT_EQ(TakeLoggedFailures().size(), 1);
    EXPECT_EQ(Tip(), L10NMgr::GetText(20400009));
    EXPECT_EQ(Top(), "SendMailUI");
}

TEST_F(Services, TheReplyToFeedbackDoesNotCloseTheNextOne) {
    int letters = 0;
    WebRequest::AnswerWith([&](const WebCall&) {
        ++letters;
        return WebAnswer{200, ""};
    });
    const auto write = [](const std::string& title) {
        UIMgr::ShowUI("SendMailUI");
        Find("mailTitleInput").Get<TextInput>()->SetText(title);
        Find("mailContentInput").Get<TextInput>()->SetText("text");
    };
    write("first");
    // The handler of the button is called directly and the window is hidden at once, so the first
    // letter is still on its way when the second is written.
    Find("submitButton").Get<Button>()->clicked();
    UIMgr::HideUI("SendMailUI");
    write("second");
    Until("the first answer", [&] { return letters == 1; });
    Wait(0.3);
    ASSERT_EQ(Top(), "SendMailUI");
    EXPECT_EQ(Find("mailTitleInput").Get<TextInput>()->Text(), "second");
    Press("submitButton");
    Until("the second answer", [] { return Top() == "MainUI"; });
    EXPECT_EQ(letters, 2);
}

TEST_F(Services, ThanksForAReportAreShownOnlyIfItArrived) {
    UIMgr::ShowUI("ReportPanelUI", PlayerMsgData{.userName = "Rude", .userId = 5001});
    Press("reason5");
    CutAtNext(CmdProto::MessageCmdReportEvent);
    Press("okButton");
    Reconnect();
    EXPECT_FALSE(IsOpen("TipInforUI"));
    UIMgr::BackwardToUI("MainUI");
    UIMgr::ShowUI("ReportPanelUI", PlayerMsgData{.userName = "Rude", .userId = 5001});
    // This time the request arrives but is answered with an error status, unlike the first report,
    // which was cut off.
    FailNext(CmdProto::MessageCmdReportEvent, GameProto::GAME_COMMON_STATUS_NIL);
    Press("okButton");
    EXPECT_EQ(Top(), "TipInforUI") << "a refused report has arrived, too";
    const auto reason = [] { return Sent<GameProto::Report_event>(CmdProto::MessageCmdReportEvent).back().type(); };
    // No reason was pressed in this second window, so the type must not be the one chosen in the
    // first.
    EXPECT_EQ(reason(), GameProto::REPORT_TYPE_NAME_INDECENT) << "the reason of the last report is no longer ticked";
    UIMgr::BackwardToUI("MainUI");
    UIMgr::ShowUI("ReportPanelUI", PlayerMsgData{.userName = "Rude", .userId = 5001});
    // A report carries a single type, so a second choice has to replace the first.
    Press("reason2");
    Press("reason5");
    Press("okButton");
    EXPECT_EQ(Top(), "TipInforUI");
    EXPECT_EQ(reason(), GameProto::REPORT_TYPE_LANGUAGE_VARIETY);
}

}  // namespace
