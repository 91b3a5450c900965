/*
 * Tests what happens while the server's replies are still outstanding. A relay between client and
 * server holds messages back, so that each test can stop at a chosen moment and then lose the
 * connection, kill the game or let the replies through. The first test reduces the player's goods
 * to one line of text and expects the same line after every interruption. The others watch the
 * window "LinkServerUI" and whether a button can be pressed, to check when a wait becomes visible,
 * when it blocks touches and what ends it.
 */
#include <algorithm>

#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/ui/glance.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/unanswered_start.h"
#include "features/social/mail_data.h"
#include "features/social/mail_model.h"
#include "game/game.h"
#include "game/relay.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/weather/weather_model.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "ui/notices/link_server_data.h"
#include "ui/windows/ui_mgr.h"

namespace {

// The mail order in the first test repeats the number of `kPresent`, so both must change together.
constexpr int kPresent = 55001, kOwn = 10103, kGem = 3, kEnergyOfChapter = 3;

const PlayerData& Player() {
    return PlayerModel::Data();
}

/// An action that changes the player's goods on the server. `begin` does not wait for the reply.
struct Deed {
    const char* name;
    int cmd;  ///< the message that tells the server
    void (*begin)();
};
// The functions capture nothing, so they fit into plain function pointers. The tap on a ball needs
// at least one ball in the list, because `back` of an empty list is undefined.
const Deed kDeeds[] = {
    {"claim", CmdProto::MessageCmdReceivedAll, [] { MailModel::RequestServerRecieveAllMail(); }},
    {"price", CmdProto::BuyTicketFireworksActivity, [] { FireworkActivityModel::BuyTicket(1); }},
    {"ball", CmdProto::GameSerUpdateFloating, [] { GameBoard::Tap(*TrophyBallMgr::allTrophyBallList().back()); }},
    {"energy", CmdProto::EnterLevel, [] { ChapterModel::ChapterSceneInChapterScene(1); }},
};

class UnderWay : public VeteranGame {
protected:
    static std::int64_t Count(int id) {
        const auto* onBoard = MapMgr::GetMapObjectEntityListByID(id);
        // Adds what lies in balls to what lies on the board, so opening a ball does not change the
        // sum. A missing list counts as zero.
        return std::ranges::count(InBalls(), id) + (onBoard ? std::ssize(*onBoard) : 0);
    }
    /// Describes the player's wealth, including unclaimed mail, tickets and a paid chapter. A deed only exchanges one
    /// of these for another, so the text changes only if a deed is booked incompletely.
    static std::string Wealth() {
        std::int64_t gems = Player().CurrentGem(), presents = Count(kPresent);
        for (const auto& mail : MailModel::MailDataList()) {
            for (const auto& gift : mail->rewardList) {
                // The gifts of received mail are already among the player's goods and would be
                // counted twice.
                if (mail->isReceive) continue;
                if (gift.id == kGem) gems += gift.count;
                if (gift.id == kPresent) presents += gift.count;
            }
        }
        // A ticket counts as the gems it cost. At a price of 10, a purchase turns 100 gems into 90
        // and one ticket, which is 100 again. The cast comes first so that the product is computed
        // in 64 bits.
        gems += std::int64_t{FireworkActivityModel::FireworkIcon()} * FireworkActivityModel::TicketPrice();
        // A chapter that is paid for but not yet started counts as its energy: 8 before the start,
        // then 5 + 3.
        const int energy = Player().CurrentAP() + (UnansweredStart::IsPaid(1) ? kEnergyOfChapter : 0);
        return Format("{0} gems, {1} presents, {2} crystals, {3} energy", gems, presents, Count(kOwn), energy);
    }
};

TEST_F(UnderWay, EachRequestIsBookedCompletelyOrNotAtAll) {
    // This part runs in the process after a kill, and the note is the wealth from before the
    // deeds.
    if (IsAfterKill()) {
        EXPECT_EQ(Wealth(), NoteBeforeKill());
        return;
    }
    // Each deed takes its turn as the first, and the others begin while it is still unanswered.
    for (const Deed& first : kDeeds) {
        SCOPED_TRACE(first.name);
        Order("mail 3 30 55001 1");
        Receive({kOwn});
        MailModel::RequestMailList();
        // The mail must have arrived before the wealth is read, or its gifts would appear later as
        // a difference.
        CatchUp();
        const std::string before = Wealth();
        ForgetSent();
        // The relay must hold the commands before the first deed begins, or a reply could slip
        // through.
        TheRelay().Hold(Relay::kEveryCommand);
        first.begin();
        for (const Deed& other : kDeeds) {
            if (&other != &first) other.begin();
        }
        CatchUp();
        // Makes sure that the first request has really been sent, since the comparisons below
        // would also succeed if nothing had happened.
        EXPECT_EQ(CountSent(first.cmd), 1);
        // Checks the same state in two ways: first after a kill, then in this process after a lost
        // connection.
        Kill(before);
        LoseReplies();
        Reconnect();
        CatchUp();
        EXPECT_EQ(Wealth(), before);
    }
    ExpectSameAfterRestart();
}

TEST_F(UnderWay, TheWaitingSignStaysUntilTheLastReplyAndEndsNoSearch) {
    constexpr int kBuy = CmdProto::BuyTicketFireworksActivity;
    const auto buyThree = [] {
        HoldReplies(kBuy);
        for (int i = 0; i < 3; ++i) FireworkActivityModel::BuyTicket(1);
    };
    buyThree();
    Wait(1);
    EXPECT_TRUE(IsOpen("LinkServerUI"));
    TheRelay().Release();
    // Holds again at once, so that only the first reply gets through. The second purchase is sent
    // after it, and its reply is caught.
    TheRelay().Hold(kBuy);
    WaitFor("the second one", [] { return CountSent(kBuy) == 2; });
    Wait(0.2);
    EXPECT_TRUE(IsOpen("LinkServerUI")) << "the third one waits";
    ReleaseReplies();
    Wait(0.2);
    EXPECT_FALSE(IsOpen("LinkServerUI"));

    // Static, because the callback captures nothing.
    static constinit bool isSearchOver = false;
    buyThree();
    GlobalVariable::ShowLinkServer({LinkServerEnum::Plunder_FindePlayer, [] { isSearchOver = true; }});
    // Two reasons now ask for the same sign. Hiding it for the shop must leave it open for the
    // search, and only the last `HideLinkServer` may close it.
    GlobalVariable::ShowLinkServer({LinkServerEnum::Shop_BuyObject});
    Wait(1);
    ReleaseReplies();
    GlobalVariable::HideLinkServer(LinkServerEnum::Shop_BuyObject);
    Wait(4);
    EXPECT_TRUE(isSearchOver) << "neither the reply nor a payment may hide the sign of a search, or it never ends";
    GlobalVariable::HideLinkServer(LinkServerEnum::Plunder_FindePlayer);
    EXPECT_FALSE(IsOpen("LinkServerUI"));
}

TEST_F(UnderWay, AnAwaitedAnswerBlocksTouchesAtOnceAndShowsTheSignAfterHalfASecond) {
    constexpr int kAsk = CmdProto::FriendCmdGetUserMoreInfo;
    static constinit int answers = 0;
    const auto ask = [] {
        GameProto::Get_more_info_event event;
        // Asks about the player's own account, so the test needs no second one.
        event.set_dst_user_id(static_cast<std::uint32_t>(Player().UserID()));
        Ask<GameProto::Get_more_info_response>(kAsk, event, Awaited([](const auto&) { ++answers; }));
    };
    HoldReplies(kAsk);
    ask();
    // Takes away the mask over the whole screen, to show that the block does not depend on it.
    MapSceneMgr::CloseFullSceneMask();
    EXPECT_FALSE(CanPress("chatButton")) << "only the answer ends the wait";
    // Looks at 0.4 seconds and again at 0.7, on both sides of the half second after which the sign
    // appears.
    Wait(0.4);
    EXPECT_FALSE(IsOpen("LinkServerUI"));
    Wait(0.3);
    EXPECT_TRUE(IsShown("linkServerText"));
    UIMgr::HideUI("LinkServerUI");  // as when other code closes all windows
    Wait(0.1);
    EXPECT_TRUE(IsOpen("LinkServerUI"));
    ReleaseReplies();
    Wait(0.1);
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(IsOpen("LinkServerUI"));
    EXPECT_TRUE(CanPress("chatButton"));

    HoldReplies(kAsk);
    ask();
    // No reply comes this time, so the wait must end by itself within the 21 seconds allowed here.
    // The handler runs in that case too, which raises `answers` to 2.
    WaitFor("the end of the wait", [] { return answers == 2; }, 21);
    ReleaseReplies();
    EXPECT_FALSE(Reconnect());
    EXPECT_TRUE(CanPress("chatButton"));

    HoldReplies(CmdProto::GenerateWeatherData);
    WeatherModel::LoadGameDataFromServer({});
    {
        // The braces limit the tap to this one call, so it is over before the wait below.
        const Glance::Telling tap(&Find("chatButton"));
        WeatherModel::Event_GameStateChange(GameState::MainSceneMode);
    }
    // Longer than the half second after which an awaited answer would show its sign.
    Wait(1);
    EXPECT_TRUE(CanPress("chatButton")) << "a tap that leads home does not wait for the weather";
    ReleaseReplies();
}

}  // namespace
