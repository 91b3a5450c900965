/*
 * Checks reading, claiming, deleting, sorting and expiry of mails, both in MailModel's counters
 * and in the window. The tests go through Open, which loads the list first because an open window
 * keeps the one it has. Many then hold or fail the server's replies, or cut the connection, around
 * a claim to see that its gift arrives exactly once. Orders such as "mail 3 7" add mails to the
 * welcome mail that the game starts with.
 */
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/ui/image.h"
#include "features/social/mail_model.h"
#include "game/game.h"
#include "net/bookings/booking_queue.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"
#include "social_messages.h"
#include "ui/windows/ui_mgr.h"

using namespace std::chrono_literals;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;

namespace {

constexpr int kEgg = 55001, kDay = 86'400;

class Mail : public VeteranGame {
protected:
    static void Open() {
        MailModel::RequestMailList();
        CatchUp();
        PressDoor("mailButton");
        WaitForWindow("MailUI");
        Wait(0.3);
    }
    static void CloseRewards() { Press("GetObjectUI/confirmButton"); }
    static int Gems() { return PlayerModel::Data().CurrentGem(); }
    // Looks at the first gift only and tells a claimed one by its material.
    static bool IsGiftGrey() {
        return Find("gift1/cellIcon").Get<Image>()->GetMaterial() == GlobalVariable::GetGreyMaterial();
    }
};

}  // namespace

// The welcome mail brings 50 gems, 500 gold and two eggs. Its reply is held to show that two
// presses change nothing until it comes and then pay out once.
TEST_F(Mail, AGiftComesOnceWithTheReply) {
    const int gems = Gems(), gold = PlayerModel::Data().CurrentGold();
    EXPECT_EQ(MailModel::UnReadMailCount(), 1);
    Open();
    Picture("mail");
    EXPECT_THAT(Texts(), IsSupersetOf({"欢迎来到花园", "剩余29天", "x50", "x500", "x2", "2025-6-1"}));
    const auto iconOfRow = [] { return Find("mailList/typeIcon").Get<Image>()->GetPicture(); };
    const auto closedGift = iconOfRow();
    EXPECT_FALSE(IsShown("expireTipText"));
    EXPECT_FALSE(IsShown("showAllRewardButton")) << "three gifts fit";
    EXPECT_FALSE(IsShown("deleteCurrentMailButton")) << "the gifts would be lost";
    EXPECT_THAT(Text("mailContentText"), HasSubstr("精灵们等你很久了"));
    // The window shows the first mail at once, which reports it to the server and takes it out of
    // the unread count.
    EXPECT_EQ(CountSent(CmdProto::MessageCmdStatusNotReceived), 1);
    EXPECT_EQ(MailModel::UnReadMailCount(), 0);

    HoldReplies(CmdProto::MessageCmdReceivedMail);
    PressTwice("recieveCurrentMailButton");
    EXPECT_EQ(Gems(), gems);
    EXPECT_EQ(MailModel::MailCount(), 1);
    ReleaseReplies();
    EXPECT_EQ(Gems(), gems + 50);
    EXPECT_EQ(PlayerModel::Data().CurrentGold(), gold + 500);
    EXPECT_THAT(InBalls(), ElementsAre(kEgg, kEgg));
    EXPECT_THAT(Texts(), IsSupersetOf({"x50", "x500", "x2"})) << "the window of rewards";
    // Gives the bar time to change too early; the model already has the 500 coins.
    Wait(4);
    EXPECT_EQ(Text("MainUI/goldBar/text"), TextOf(gold)) << "the coins fly only when the player closes the window";
    CloseRewards();
    Picture("mail_claimed");
    EXPECT_TRUE(IsShown("RecevedText"));
    EXPECT_TRUE(IsGiftGrey());
    EXPECT_NE(iconOfRow(), closedGift);
    EXPECT_FALSE(IsShown("recieveCurrentMailButton"));
    EXPECT_FALSE(IsShown("recieveAllMaillButton")) << "nothing is left to claim";

    Press("deleteCurrentMailButton");
    EXPECT_TRUE(IsShown("emptyPanel"));
    EXPECT_THAT(Texts(), Contains(HasSubstr(">0</color>/100")));
    Picture("mail_empty");
    Press("MailUI/closeButton");
    Press("expandButton");
    Wait(0.5);
    EXPECT_TRUE(IsShown("mailButton"));
    EXPECT_FALSE(IsShown("mailUnReadCountText"));
    ExpectSameAfterRestart();
    // The deletion must have reached the server, or the welcome mail would be back after the
    // restart.
    Restart();
    EXPECT_FALSE(MailModel::HasMail());
}

TEST_F(Mail, AGiftComesBeforeBallsThatArriveBeforeTheReply) {
    constexpr int kCrystal = 10103;
    Open();
    HoldReplies(CmdProto::MessageCmdReceivedMail);
    Press("recieveCurrentMailButton");
    // This ball reaches the client before the eggs, though the claim was made earlier. The eggs
    // must still go in front of it, or the client's indexes would differ from the server's.
    Receive({kCrystal});
    ReleaseReplies();
    EXPECT_THAT(InBalls(), ElementsAre(kEgg, kEgg, kCrystal)) << "the server opens balls by their index";
    CloseRewards();
    Press("MailUI/closeButton");
    ExpectSameAfterRestart();
}

TEST_F(Mail, CoinsWaitUntilTheVaultHasRoomForThem) {
    const PlayerData& data = PlayerModel::Data();
    // Adds or takes as much gold as needed to leave exactly this much room. As data is a
    // reference, each call starts from the current amount.
    const auto leaveRoom = [&](int room) {
        PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_MONEY, {},
                                                data.GoldCeiling() - room - data.CurrentGold());
    };
    const int gems = Gems(), stone = data.CurrentStone();
    // Pairs of an id and an amount follow the word: 200 gold and 10 stone.
    Order("mail 1 200 2 10");
    leaveRoom(100);
    Open();
    // The newer mail is on top, so the welcome mail is in row 1.
    Press(Row(1), "mailItemButton");
    EXPECT_THAT(Texts(), IsSupersetOf({"欢迎来到花园", "x50", "x500", "x2"}));
    Press("recieveCurrentMailButton");
    EXPECT_THAT(Texts(Find("GetObjectUI")), Contains("x100"));
    CloseRewards();
    EXPECT_EQ(Gems(), gems + 50);
    EXPECT_THAT(InBalls(), ElementsAre(kEgg, kEgg));
    Picture("mail_rest");
    EXPECT_THAT(Texts(), Contains("x400")) << "the rest stays in the mail";

    constexpr int kVaultIsFull = 22900005;
    Press("recieveCurrentMailButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(kVaultIsFull));
    EXPECT_TRUE(CanPress("recieveCurrentMailButton"));

    // The room takes the 400 coins left in the welcome mail and 50 of the other mail's 200, so 150
    // stay there.
    leaveRoom(450);
    Press("recieveAllMaillButton");
    EXPECT_THAT(Texts(Find("GetObjectUI")), IsSupersetOf({"x400", "x50", "x10"}));
    CloseRewards();
    EXPECT_TRUE(IsShown("RecevedText"));
    Press(Row(0), "mailItemButton");
    EXPECT_THAT(Texts(), Contains("x150"));

    // Of the 150 coins 70 fit, which leaves 80. The connection breaks before the reply, so this
    // split must be right after reconnecting. The stone, claimed in the round before, must not be
    // paid again.
    leaveRoom(70);
    HoldReplies(CmdProto::MessageCmdReceivedMail);
    Press("recieveCurrentMailButton");
    CutConnection();
    EXPECT_TRUE(Reconnect());
    EXPECT_EQ(data.CurrentGold(), data.GoldCeiling());
    EXPECT_EQ(data.CurrentStone(), stone + 10);
    const auto waiting = std::ranges::find_if(MailModel::MailDataList(), &MailData::HasUnclaimedReward);
    // Ends the test here if nothing is found, as the next line would dereference the end of the
    // list.
    ASSERT_NE(waiting, MailModel::MailDataList().end());
    EXPECT_EQ((*waiting)->rewardList.front().count, 80);
    ExpectSameAfterRestart();
}

TEST_F(Mail, AFailedClaimIsUndone) {
    // Three more mails: one with 7 gems, one without a gift and, a minute later and so on top, one
    // with six gifts, too many to show at once.
    Order("mail 3 7");
    Order("mail");
    Skip(1min);
    Order("mail 3 1 1 10 2 10 9 1 10 1 10101 2");
    const int gems = Gems();
    Open();
    Press("showAllRewardButton");
    EXPECT_THAT(Texts(), Contains("奖励一览"));
    Press("rewardOKButton");

    EXPECT_EQ(FindAll("attentionMark").size(), 3u) << "only the first of the four has been read";
    FailNext(CmdProto::MessageCmdReceivedMail);
    Press("recieveCurrentMailButton");
    EXPECT_TRUE(CanPress("recieveCurrentMailButton"));
    EXPECT_FALSE(IsShown("RecevedText"));
    EXPECT_FALSE(IsGiftGrey());

    FailNext(CmdProto::MessageCmdReceivedAll);
    Press("recieveAllMaillButton");
    // A failed claim of all mails must leave them unread as well as unclaimed.
    EXPECT_EQ(MailModel::UnReadMailCount(), 3);
    EXPECT_EQ(MailModel::UnReciveMailCount(), 3);
    EXPECT_EQ(Gems(), gems);

    Press("deleteAllMailButton");
    Press("deleteButton");
    EXPECT_EQ(MailModel::MailCount(), 3) << "mails with gifts are not deleted";
    // Of three unread mails one is deleted and one is now on display, which leaves one.
    EXPECT_EQ(MailModel::UnReadMailCount(), 1) << "neither the deleted mail nor the one that is shown now is unread";

    Press("recieveAllMaillButton");
    // The 58 gems are 7 and 1 from the ordered mails and 50 from the welcome mail.
    EXPECT_EQ(Gems(), gems + 58);
    CloseRewards();
    EXPECT_FALSE(IsShown("recieveAllMaillButton"));
    EXPECT_FALSE(IsShown("attentionMark"));
    // Finds the row by its title, whatever the sorting. The loop ends only because the mail is
    // still in the list.
    int row = 0;
    while (Texts(Row(row)).front() != "欢迎来到花园") ++row;
    Press(Row(row), "mailItemButton");
    EXPECT_EQ(Text("mailTitleText"), "欢迎来到花园");
    const auto selected = UISpriteAtlasMgr::LoadSprite("mail_item_selected", "");
    EXPECT_EQ(Find(Row(row), "itemBackGround").Get<Image>()->GetPicture(), selected);
    EXPECT_EQ(std::ranges::count(FindAll("mailList/itemBackGround"), selected,
                                 [](const SceneObject* plate) { return plate->Get<Image>()->GetPicture(); }),
              1)
        << "only the open mail is marked";
    Press("deleteCurrentMailButton");
    EXPECT_EQ(Text("mailTitleText"), "来自花园的信") << "the first of the other mails is shown next";
    EXPECT_THAT(Texts(), Contains(HasSubstr(">2</color>/100")));

    // The new list arrives under an open window and takes effect once that closes; only then does
    // the unread count rise to 1.
    Order("mail");
    MailModel::RequestMailList();  // as at midnight
    CatchUp();
    Press(Find("MailUI/closeButton"));
    CatchUp();
    EXPECT_EQ(MailModel::UnReadMailCount(), 1) << "the open window has kept its list";
    Open();  // shows the new mail
    EXPECT_EQ(MailModel::MailCount(), 3) << "deleted mails don't return";
    EXPECT_EQ(MailModel::UnReadMailCount(), 0);
    Press("MailUI/closeButton");
    ExpectSameAfterRestart();
}

// The reply is still held when the connection breaks. Reconnecting must bring the gift, and bring
// it once: 50 gems and two eggs.
TEST_F(Mail, AGiftIsNotLostWithTheReply) {
    const int gems = Gems();
    Open();
    HoldReplies(CmdProto::MessageCmdReceivedMail);
    Press("recieveCurrentMailButton");
    CutConnection();
    EXPECT_TRUE(Reconnect());
    EXPECT_EQ(Gems(), gems + 50);
    EXPECT_THAT(InBalls(), ElementsAre(kEgg, kEgg));
    EXPECT_FALSE(MailModel::MailDataList().front()->HasUnclaimedReward());
}

TEST_F(Mail, TheListLoadedAtHomeIncludesAClaimThatHadToWait) {
    Open();
    auto missing = std::make_unique<BookingQueue::Open>();  // another booking still waits for its reply
    Press("recieveCurrentMailButton");
    UIMgr::HideUI("MailUI");
    {
        // Lives just for this request; the block destroys it before the queue is freed.
        const LoadQuestions arrival;
        MailModel::RequestMailList();
    }
    // Now the waiting claim can proceed. A list that ignored it would show the gift as unclaimed.
    missing.reset();
    CatchUp();
    EXPECT_FALSE(MailModel::MailDataList().front()->HasUnclaimedReward());
    CloseRewards();
    ExpectSameAfterRestart();
}

// The list is requested before the claim, so it still describes the gift as unclaimed; taking it
// as it is would offer the gift again. Each round tries one of the two claim buttons.
TEST_F(Mail, AClaimCountsEvenIfAnOlderListArrivesAfterTheWindowHasClosed) {
    for (const char* button : {"recieveCurrentMailButton", "recieveAllMaillButton"}) {
        SCOPED_TRACE(button);
        Open();
        EXPECT_FALSE(IsShown("RecevedText")) << "this mail's gift is still to be claimed";
        for (const int cmd :
             {CmdProto::MessageCmdGetMailList, CmdProto::MessageCmdReceivedMail, CmdProto::MessageCmdReceivedAll}) {
            HoldReplies(cmd);
        }
        MailModel::RequestMailList();
        Press(button);
        Press("MailUI/closeButton");
        ReleaseReplies();
        EXPECT_EQ(MailModel::UnReciveMailCount(), 0);
        CloseRewards();
        // This round's gift is spent, so the next one needs a new mail.
        Order("mail 3 7");
    }
}

// The clock isn't moved between the two orders, so time can't decide between these mails. Reading
// them takes them from the unread group to the read one, where they must keep their sequence.
TEST_F(Mail, MailsOfTheSameTimeKeepTheirOrderOnceRead) {
    const auto order = [] {
        std::vector<int> mails;
        for (const auto& each : MailModel::MailDataList()) mails.push_back(each->index);
        return mails;
    };
    Order("mail");
    Order("mail");
    MailModel::RequestMailList();
    CatchUp();
    const std::vector<int> unread = order();
    Open();
    for (int row = 0; row < std::ssize(unread); ++row) Press(Row(row), "mailItemButton");
    Press(Find("MailUI/closeButton"));
    EXPECT_EQ(MailModel::UnReadMailCount(), 0);
    EXPECT_EQ(order(), unread);
}

TEST_F(Mail, TheListIsReadSortedAndCounted) {
    Press("expandButton");
    Wait(1);
    // Read without any waiting before the callback: mail 4 has exactly a day left and a second
    // later would count as about to expire.
    const int now = TimerMgr::GetSeconds();
    // Builds one entry in protobuf text format. Angle brackets enclose the messages because Format
    // uses braces for its placeholders.
    const auto mail = [&](int id, int age, const std::string& rest) {
        return Format("list <identity <only_id: {0}> time: {1} display_time: {1} {2}> ", id, now - age, rest);
    };
    // The age at which exactly one day is left. Mail 3 is a second older and about to expire, mail
    // 4 is not.
    const int lastDay = MailModel::MAIL_EXPIRE_TIME - kDay;
    const auto response = FromText<GameProto::Get_mail_list_response>(
        "list <" + mail(1, 10, "status: MAIL_STATUS_READ content_cn: '{0}+{1}' template_data: [4, 5]") +
        mail(2, 500, "content_cn: '{0}' template_data: [1, 2, 3, 4]") +
        mail(3, lastDay + 1, "status: MAIL_STATUS_NOT_RECEIVED") +
        mail(4, lastDay, "status: MAIL_STATUS_NOT_RECEIVED") + mail(5, 0, "reward_list <id: 987654 count: 1>") +
        mail(6, 0, "type: MAIL_TYPE_MONTHLY_CARD title_id: 28400005 month_card_id: 201 content_cn: '{2}'") +
        mail(7, lastDay + 9, "status: MAIL_STATUS_RECEIVED") +
        Format("> month_record <month_card_id: 201 expire_time: {0}> month_record <month_card_id: 202 expire_time: 1>",
               now + 10 * kDay));
    MailModel::RequestMailListCallback(response);
    // The 3 equals the two unread mails plus the one about to expire.
    EXPECT_EQ(Text("mailUnReadCountText"), "3") << "a new day brings the list while the menu is open";

    std::vector<int> order;
    std::map<int, std::string> contents;
    for (const auto& each : MailModel::MailDataList()) {
        order.push_back(each->index);
        contents[each->index] = each->content;
    }
    // Mail 3 is about to expire and comes first, then the unread mails and then the rest, both
    // newest first. Mail 7 is older than mail 3 but already received, so it stays last. Mail 5,
    // with the reward id 987654, is left out.
    EXPECT_THAT(order, ElementsAre(3, 6, 2, 1, 4, 7));
    EXPECT_EQ(contents[1], "4+5");
    // Unlike mail 1, this one has four values in its template data and keeps its placeholder.
    EXPECT_EQ(contents[2], "{0}");
    // One less than the ten days that the card itself reports below.
    EXPECT_EQ(contents[6], "9");
    EXPECT_EQ(MailModel::UnReadMailCount(), 2);
    EXPECT_EQ(MailModel::WillExpireMailCount(), 1);
    EXPECT_EQ(MailModel::UnReciveMailCount(), 0) << "no mail brings a gift";
    EXPECT_EQ(MailModel::JuniorMonthCardRemain(), 10);
    // This card's time is long past, which must give 0 and not a negative number.
    EXPECT_EQ(MailModel::SeniorMonthCardRemain(), 0);

    // Loads the server's own list, which replaces the made-up one and holds just the welcome mail.
    Open();
    MailModel::RequestMailListCallback(response);
    EXPECT_EQ(MailModel::MailCount(), 1) << "the open window keeps its list";
    Press("MailUI/closeButton");
    Restart(31 * 24h);
    EXPECT_EQ(MailModel::WillExpireMailCount(), 0) << "the gift has a week left";
    // Six of the week's seven days pass, so the last one has begun. The next 24 hours let the gift
    // expire while the open window still shows it.
    Skip(6 * 24h);
    Open();
    EXPECT_TRUE(IsShown("expireTipText")) << "the player is warned";
    EXPECT_TRUE(IsShown("attentionMark"));
    Skip(24h);
    MailModel::RequestMailList();  // as at midnight
    CatchUp();
    Press("recieveCurrentMailButton");
    EXPECT_EQ(Tip(), L10NMgr::GetText(93700000)) << "the gift has just expired";
    EXPECT_TRUE(IsShown("emptyPanel"));
    Press("MailUI/closeButton");
    EXPECT_FALSE(MailModel::HasMail());
}
