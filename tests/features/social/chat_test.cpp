/*
 * Tests the chat from three sides: the text rules alone, a server world without a client, and the
 * whole game with its window. Lines reach the game in three ways: orders to the server, a second
 * player on a real connection, and Hear, which hands a line straight to the model. The last way
 * avoids the server where a test needs many or odd lines. Sending starts a countdown, so tests
 * that write several lines wait five seconds between them.
 */
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/write.hpp>

#include "account/web/text_filter.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/text.h"
#include "engine/input/simulate.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/text_input.h"
#include "features/social/chat/chat_item.h"
#include "features/social/chat_ui_model.h"
#include "features/social/leaderboard_model.h"
#include "game/game.h"
#include "game/shown_look.h"
#include "net/requests/callback.h"
#include "protocol/messages.h"
#include "protocol/msg_header.h"
#include "protocol/msg_tool.h"
#include "server/frame/dispatch.h"
#include "server/game_server.h"
#include "server/world/leagues.h"
#include "social_messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_mgr.h"

using namespace std::chrono_literals;
using GameProto::Chat_event;
using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;

namespace {

constexpr int kLinePush = CmdProto::MessageCmdWorldChatMsg;

/// Another player on the same server, without a game client.
class Neighbour {
public:
    // Connects to the game server on this machine and registers as a guest, so the object has its
    // id as soon as it exists. Both steps block, and a failed connection throws.
    Neighbour() {
        socket.connect(
            {boost::asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(Game::Server().GamePort())});
        id = Ask<GameProto::Login_response>(CmdProto::LoginCmdGuestRegister, GameProto::Login_event()).user_id();
    }

    // Sends one request and waits for its answer, whose command number is that of the request plus
    // one.
    template <class Response>
    Response Ask(int cmd, const google::protobuf::Message& event) {
        boost::asio::write(socket,
                           boost::asio::buffer(MsgTool::Encode(MsgHeader(cmd, 1), event.SerializeAsString(), true)));
        return Next<Response>(cmd + 1);
    }

    // Returns the oldest frame with this command and blocks until there is one. Frames with other
    // commands stay in the queue: if a chat push arrives before the answer that Ask waits for, a
    // later call still finds it.
    template <class Message>
    Message Next(int cmd) {
        while (std::ranges::count(frames, cmd, &MsgData::cmd) == 0) {
            std::array<char, 4096> bytes;
            const std::size_t size = socket.read_some(boost::asio::buffer(bytes));
            // One read may complete several frames or none, which is why the outer loop checks the
            // queue again.
            for (const MsgData& frame : codec.Decode({bytes.data(), size}, true)) frames.push_back(frame);
        }
        const auto found = std::ranges::find(frames, cmd, &MsgData::cmd);
        // A frame without data gives an empty message, and the caller sees default values.
        Message message;
        message.ParseFromString(found->data.value_or(""));
        // The message has been parsed by now, as erasing the frame makes the iterator invalid.
        frames.erase(found);
        return message;
    }

    unsigned id = 0;

private:
    // The context has to stand before the socket, which is built from it and must be destroyed
    // first.
    boost::asio::io_context context;
    boost::asio::ip::tcp::socket socket{context};
    MsgTool codec;
    std::vector<MsgData> frames;
};

class Chat : public VeteranGame {
protected:
    void SetUp() override {
        VeteranGame::SetUp();
        ChatUIModel::ForgetChannel(ChatUIType::World);  // removes the lines that bots wrote before the login
    }

    static void Close() {
        Press("ChatUI/closeButton");
        Wait(0.3);
    }
    static void Write(const std::string& text) {
        Type("inputField", text);
        Press("sendButton");
    }
    static void PressKey(Key key) {
        Simulated::PressKey(key);
        Simulated::ReleaseKey(key);
        // The window reacts in the next frame, so one frame has to pass before the effect can be
        // checked.
        Wait(GameTime::kFrameSeconds);
    }
    // Delivers a line as if the server had pushed it. The line is copied, so the caller may change
    // and reuse its own.
    static void Hear(const Chat_event& line) {
        ChatUIModel::ReceiveWorldChatMsg(kLinePush, Reply(std::make_shared<Chat_event>(line)), true);
    }
};

}  // namespace

TEST(ChatMarks, ThePlainFormKeepsOnlyLinksToObjects) {
    // A mark with a negative number keeps its label in brackets. The other marks here disappear
    // together with the text before them: a positive number, a minus without digits, and a number
    // too large to be read. So "a[-#x]b[-1#y]" loses "a" with the first mark and keeps "b[y]".
    const std::pair<const char*, const char*> cases[] = {{"ab[-7#Sword LV.3]cd", "ab[Sword LV.3]cd"},
                                                         {"ab[5#x]cd", "cd"},
                                                         {"a[-#x]b[-1#y]", "b[y]"},
                                                         {"[-99999999999#x]z", "z"}};
    for (const auto& [text, plain] : cases) {
        PlayerChatData line;
        line.SetCurrentString(text);
        EXPECT_EQ(line.WillTranslateString(), plain);
    }
}

TEST(LeagueChat, ReachesOnlyTheMembers) {
    Server::World world("", SOURCE_DIR "/content");
    Server::Player &writer = world.Add(10001), &mate = world.Add(10002);
    // The third player joins no league and shows that the line does not go to everyone.
    world.Add(10003);
    Server::JoinLeague(world, mate, Server::FoundLeague(world, writer, "Two"));
    Server::Dispatch(world, writer, CmdProto::AllianceCmdChatEvent, LineOf(10001, "hello").SerializeAsString());
    std::vector<unsigned> readers;
    // The world collects what it would send, so the readers can be checked without a connection.
    for (const auto& push : world.pushes) {
        if (push.cmd == CmdProto::AllianceCmdBroadcastChatMessage) readers.push_back(push.userId);
    }
    EXPECT_THAT(readers, testing::IsSupersetOf({10001, 10002})) << "bots may have joined";
    EXPECT_THAT(readers, testing::Not(Contains(10003)));
}

TEST_F(Chat, MessagesAreCountedAndSentWithAPause) {
    // The player belongs to the Chinese area, so of these three lines just the first one counts as
    // unread.
    Order("say Chinese 你好 [-50103#x] 和 x");
    Order("say English not for this area");
    Order("say world hello");
    EXPECT_EQ(ChatUIModel::MsgMount(), 1) << "messages to the whole world are not counted at first";
    EXPECT_EQ(Text("chatUnReadCountText"), "1");
    OpenChat();
    EXPECT_EQ(ChatUIModel::MsgMount(), 0);
    EXPECT_FALSE(IsShown("chatUnReadCountText"));
    EXPECT_TRUE(IsShown("worldRedDotImage"));
    EXPECT_THAT(Texts(Row(0, "areaInfoScrollView")), IsSupersetOf({"60", "老橡树", "刚刚"}));
    EXPECT_FALSE(IsShown("toNewDataButton")) << "the new message is in view";
    const auto trophies = static_cast<int>(ChatUIModel::allAreaChatData.at(0)->essentialData->trophy());
    EXPECT_EQ(Find(Row(0, "areaInfoScrollView"), "segmentImage_L").Get<Image>()->GetPicture(),
              GlobalVariable::GetPlunderGrade(trophies).sprite);
    ASSERT_EQ(ChatUIModel::allAreaChatData.size(), 1u);
    // The label x of the first line was replaced by the name and level of the object, both inside
    // the mark and where it stands alone in the text behind it.
    EXPECT_THAT(ChatUIModel::allAreaChatData[0]->CurrentString(),
                testing::MatchesRegex(R"(你好 \[-50103#.+ LV\.[0-9]+\] 和 .+ LV\.[0-9]+)"));

    Type("inputField", "大家好<b>");
    PressKey(Key::Enter);
    const auto sent = Sent<Chat_event>(CmdProto::MessageCmdWorldChat);
    ASSERT_EQ(sent.size(), 1u);
    // The angle brackets are taken out before the line is sent, so it cannot bring markup of its
    // own.
    EXPECT_EQ(sent[0].msg_buf(), "大家好b");
    EXPECT_EQ(sent[0].language(), "Chinese");
    EXPECT_EQ(ChatUIModel::allAreaChatData.size(), 2u) << "the server's copy of the player's own message is dropped";
    EXPECT_EQ(Text("sendButtonText"), "4S");
    EXPECT_EQ(Text("inputField"), "");
    EXPECT_THAT(Texts(Row(1, "areaInfoScrollView")),
                IsSupersetOf({PlayerModel::Data().UserName(), std::string("大家好b")}));
    EXPECT_TRUE(TextInput::Focused()) << "the player can write the next line";
    PressKey(Key::Back);
    EXPECT_FALSE(TextInput::Focused());
    EXPECT_EQ(Top(), "ChatUI") << "the key that leaves the input does not ask whether to quit";
    Write("太快");
    // The countdown is still running, so this line is held back and the number of sent lines stays
    // at 1.
    EXPECT_EQ(CountSent(CmdProto::MessageCmdWorldChat), 1);

    Wait(5);
    EXPECT_EQ(Text("sendButtonText"), L10NMgr::GetText(26800009)) << "the countdown has ended";
    Write("大家好");
    // The first line was sent as this text with a "b" behind it, and that is close enough to be
    // taken as a repetition.
    EXPECT_EQ(CountSent(CmdProto::MessageCmdWorldChat), 1);
    EXPECT_EQ(Tip(), L10NMgr::GetText(92900016));
    EXPECT_EQ(Text("inputField"), "大家好") << "a repeated message is not sent, and does not look as if it were";

    Wait(5);
    // The button opens and closes the picker in turn. Three presses leave it open for the choice
    // below.
    for (const bool isOpen : {true, false, true}) {
        Press("choicePicButton");
        Wait(0.3);
        EXPECT_EQ(IsShown("chatExpression"), isOpen);
    }
    Picture("chat_emoji");
    // Rows count from 0, as do the names of the pictures, so row 3 sends expression_3.
    Press(Row(3, "chatExpression"), "clickButton");
    EXPECT_EQ(Sent<Chat_event>(CmdProto::MessageCmdWorldChat).back().msg_buf(),
              "<a Sprite=expression_3>expression_3</a>");
    Wait(0.3);
    Picture("chat");
    EXPECT_FALSE(IsShown("chatExpression")) << "the picker closes after a choice";
    EXPECT_TRUE(IsShown("areaInfoScrollView/expressionImage_R"));
    Press("choicePicButton");
    Wait(0.3);
    // This point lies outside the picker.
    Tap(Vec2{126, 600});
    Wait(0.3);
    EXPECT_FALSE(IsShown("chatExpression")) << "a touch elsewhere closes the picker, too";
    Press("worldInfoButton");
    EXPECT_FALSE(IsShown("worldRedDotImage"));
    EXPECT_NE(PictureOf(Find("worldInfoButton")), PictureOf(Find("areaInfoButton"))) << "the open tab is marked";
    EXPECT_THAT(Texts(Row(0, "worldInfoScrollView")), Contains("hello"));
    // The world tab is open, so a line for the area shows up as a red dot on the other tab.
    Order("say Chinese 你好");
    EXPECT_TRUE(IsShown("areaRedDotImage"));
    // After more than a minute, the lines on the open page must change from "just now" to one
    // minute without being loaded again.
    Wait(61, 1);
    EXPECT_THAT(Texts(Find("worldInfoScrollView")), Contains("1分钟前"));
    Press("areaInfoButton");
    EXPECT_THAT(Texts(Row(1, "areaInfoScrollView")), Contains("1分钟前")) << "the player's own message";

    Press("allianceInfoButton");
    EXPECT_TRUE(CanPress("joinNowButton"));
    EXPECT_FALSE(IsShown("sendPanel"));
    Picture("chat_no_league");

    Press("areaInfoButton");
    // The cut has to be prepared before the line is written, so that the line is lost on its way.
    CutAtNext(CmdProto::MessageCmdWorldChat);
    Write("晚安");
    Reconnect();
    EXPECT_FALSE(TextFilter::IsRepeatMessage("晚安")) << "it was lost, so the player may write it again";
}

TEST_F(Chat, TwoPlayersTalkAndFindEachOther) {
    OpenChat();
    Press("worldInfoButton");
    Write("有人吗");
    // The second player joins after the first line was written, so the pushes read below are those
    // of later lines.
    Neighbour other;
    // The line claims to come from user 1, while the connection belongs to another id.
    other.Ask<GameProto::Game_common_response>(CmdProto::MessageCmdWorldChat, LineOf(1, "我在"));
    EXPECT_EQ(other.Next<Chat_event>(kLinePush).user_id(), other.id) << "the server corrects a false sender";
    Until("the other player's message", [] { return ChatUIModel::allWorldChatData.size() == 2; });
    EXPECT_THAT(Texts(Row(1, "worldInfoScrollView")), Contains("我在"));
    // The countdown of the player's first line must end before the next one can be sent.
    Wait(5);
    Write("太好了");
    // The push of the neighbour's own line was taken out of the queue above, so the next one is
    // the line of the player.
    EXPECT_EQ(other.Next<Chat_event>(kLinePush).msg_buf(), "太好了");

    Press(Row(1, "worldInfoScrollView"), "avatarButton");
    Wait(0.3);
    Picture("chat_popup");
    Press("moreInfoButton");
    WaitForWindow("PlayerDetailedInforUI");
    EXPECT_EQ(Text("PlayerDetailedInforUI/nameText"), Format("player{0}", other.id));
    EXPECT_EQ(Text("leagueName"), "----");

    LeaderboardModel::RequestAllRankData();
    CatchUp();
    const auto userOf = [](const auto& row) { return row->info->user_id(); };
    // The neighbour must be listed exactly once, neither missing nor doubled.
    EXPECT_EQ(std::ranges::count(LeaderboardModel::RankDic()[GameProto::RANK_TYPE_LEVEL], other.id, userOf), 1);
}

TEST_F(Chat, SwitchesAreKeptAndABanEnds) {
    OpenChat();
    Press("setButton");
    Press("worldChatRemindSwitchButton/switchArea");
    Press("emojiSwitchButton/switchArea");
    Wait(0.2);
    Picture("chat_settings");
    Press("closeSettingButton");
    Wait(0.4);
    // A new player has 10, binary 1010, as the end of this test shows. The two switches pressed
    // above set the remaining bits, which gives binary 1111, or 15.
    EXPECT_EQ(ChatUIModel::SwitchBits(), 15);
    Order("say world <a Sprite=expression_1>expression_1</a>");
    Order("say world visit www.cheap.example");
    // The first line is dropped by the emoji switch, the second for its web address.
    EXPECT_TRUE(ChatUIModel::allWorldChatData.empty());

    Close();
    Order("say world hello");
    EXPECT_EQ(Text("chatUnReadCountText"), "1") << "the player has asked to be reminded";
    OpenChat();
    EXPECT_THAT(Texts(Row(0, "worldInfoScrollView")), Contains("hello"));
    Order("ban 60 99");
    CatchUp();
    EXPECT_FALSE(IsShown("inputField"));
    EXPECT_THAT(Text("desText"), HasSubstr("违反聊天规则"));
    EXPECT_THAT(Text("remainingTimeText"), HasSubstr("2025-06-01"));
    Picture("chat_banned");
    Order("say world unheard");
    // The line said during the ban is not stored, so "hello" is still alone.
    EXPECT_EQ(ChatUIModel::allWorldChatData.size(), 1u);
    Close();
    // The ban lasts 60 seconds, and one more puts the clock past its end.
    Skip(61s);
    OpenChat();
    EXPECT_TRUE(CanPress("sendButton"));
    // Waits until the knob has stopped sliding and returns its x. Two switches in the same
    // position give the same x, so the tests need no fixed coordinates.
    const auto knob = [](const std::string& name) {
        Wait(0.2);
        return Find(name + "/handlerImage").GetRectangle()->AnchoredPosition().x;
    };
    Press("setButton");
    EXPECT_EQ(knob("emojiSwitchButton"), knob("areaChatRemindSwitchButton")) << "both switches are still on";
    Press("emojiSwitchButton/switchArea");
    EXPECT_NE(knob("emojiSwitchButton"), knob("areaChatRemindSwitchButton"));
    Press("areaChatRemindSwitchButton/switchArea");
    Press("closeSettingButton");
    Wait(0.4);
    Order("say world <a Sprite=expression_1>expression_1</a>");
    // The list holds "hello" and the new emoji; the one sent while the switch was on does not come
    // back.
    EXPECT_EQ(ChatUIModel::allWorldChatData.size(), 2u) << "emoji are shown again";
    Close();
    Order("say Chinese 你好");
    EXPECT_FALSE(IsShown("chatUnReadCountText")) << "the player wants no reminders of this channel";
    ExpectSameAfterRestart();

    // Leaves a line in the world channel that must not be visible to the next account.
    Order("say world before");
    SignOut();
    SignInAsNewPlayer();
    const auto textOf = [](const auto& line) { return line->CurrentString(); };
    // Looks for this one line and does not expect an empty list, since others may have written in
    // the meantime.
    EXPECT_EQ(std::ranges::count(ChatUIModel::allWorldChatData, "before", textOf), 0);
    EXPECT_EQ(ChatUIModel::SwitchBits(), 10);
}

TEST_F(Chat, ShowsWhatTheWorldHasWrittenDuringAnAbsence) {
    // What was written during the two hours is history: it is shown in the channel but not counted
    // as unread.
    Restart(2h);
    EXPECT_FALSE(IsShown("chatUnReadCountText"));
    OpenChat();
    EXPECT_THAT(Texts(Row(3, "worldInfoScrollView")), Contains(testing::EndsWith("分钟前")));
    EXPECT_EQ(ChatUIModel::allWorldChatData.size(), 4u);
}

TEST_F(Chat, BeginnersCanOnlyRead) {
    // Level 14 is the last one below the 15 that the texts name. The restart makes the client load
    // it.
    Order("level 14");
    Restart();
    OpenChat();
    Wait(0.5);
    Picture("chat_beginner");
    EXPECT_THAT(Text("noMessageTip"), HasSubstr("达到15级或VIP1后"));
    Write("你好");
    EXPECT_EQ(Tip(), "达到15级或VIP1后才能发言");
    // The friendly reminder runs through the band with a delay, so the wait is longer than
    // elsewhere.
    Wait(8);
    EXPECT_THAT(Texts(Find("loopScrollDisplayText")), Contains(HasSubstr("请友善交流")));
    Picture("chat_band");
    EXPECT_EQ(CountSent(CmdProto::MessageCmdWorldChat), 0);
}

TEST_F(Chat, ClosesForWindowsThatWouldOpenBehindIt) {
    // The chat gives way to a window that would be hidden by it, and stays open under one that
    // comes in front.
    for (const auto& [window, isBehind] : {std::pair("TaskUI", true), std::pair("ShopUI", false)}) {
        OpenChat();
        UIMgr::ShowUI(window);
        EXPECT_EQ(IsOpen("ChatUI"), !isBehind) << window;
        UIMgr::BackwardToUI("MainUI");
    }
}

TEST_F(Chat, PointsToMissedMessages) {
    // Thirty lines, numbered 0 to 29, are more than the window shows at once, so the newest and
    // the first missed line cannot both be in view.
    for (int i = 0; i < 30; ++i) Hear(LineOf(7, TextOf(i), "Chinese"));
    OpenChat();
    EXPECT_THAT(Texts(), Contains("29"));
    Press("toNewDataButton");
    // The button leads to the first missed line, which leaves the list far from its end. The two
    // lines that follow are therefore counted on a button instead of being shown.
    EXPECT_THAT(Texts(), Contains("0"));
    Hear(LineOf(7, "a", "Chinese"));
    Hear(LineOf(7, "b", "Chinese"));
    EXPECT_EQ(Text("tipNewMsgText"), "2");
    Picture("chat_missed");
    Press("tipNewMsgButton");
    EXPECT_FALSE(IsShown("tipNewMsgButton"));
    // The list is at its end again, so a new line scrolls into view by itself.
    Hear(LineOf(7, "c", "Chinese"));
    Wait(0.2);
    EXPECT_THAT(Texts(), Contains("c"));

    // Two lines arrive while another window covers the chat, and the list has to catch up when
    // that window closes.
    const auto hearBehindAnotherWindow = [] {
        UIMgr::ShowUI("QuitGameUI");
        Hear(LineOf(7, "d", "Chinese"));
        Hear(LineOf(7, "e", "Chinese"));
        Press("QuitGameUI/noButton");
    };
    hearBehindAnotherWindow();
    EXPECT_THAT(Texts(), Contains("e"));
    EXPECT_FALSE(IsShown("tipNewMsgButton"));
    auto& list = *Find("areaInfoScrollView").Get<QelWrapContent>();
    // This time the list stands at its beginning, so the same two lines must leave it there and
    // appear on the counter.
    list.MoveToTargetPosition(0, true);
    hearBehindAnotherWindow();
    EXPECT_THAT(Texts(), Contains("0")) << "the scroll position must not change";
    EXPECT_EQ(Text("tipNewMsgText"), "2");

    // Fills the channel up to its limit, so that the next line pushes out the oldest one.
    while (ChatUIModel::ChannelOf(ChatUIType::Area).lines.size() < ChatUIModel::MAX_MSG_MOUNT)
        Hear(LineOf(7, "f", "Chinese"));
    list.MoveToTargetPosition(10, true);
    Wait(0.2);
    const auto place = [&list](int index) { return list.GetItem(index)->Object().Position().y; };
    const float before = place(11);
    Hear(LineOf(7, "g", "Chinese"));
    Wait(0.2);
    // With the oldest line gone, the line that had index 11 has index 10, and it must be at the
    // same height as before.
    EXPECT_NEAR(place(10), before, 0.01f) << "the oldest line has gone, and the others stay where they are";
}

TEST_F(Chat, MaliciousMessagesBreakNothing) {
    OpenChat();
    // Oversized markup, format placeholders, control characters, bytes that are not UTF-8, a very
    // long text, marks without or with huge numbers, and a picture name with a path.
    const std::string nasty[] = {"<size=900><color=red>big",
                                 "{0}{1:D999}",
                                 "a\nb\tc\x01",
                                 "\xff\xfe",
                                 std::string(100'000, 'W'),
                                 "[-#x][99999999999#y][-987654#z]",
                                 "<a Sprite=panel>../../panel</a>"};
    for (const std::string& text : nasty) {
        Chat_event line = LineOf(7, text, "Chinese");
        line.mutable_player()->set_name(text);
        // The value fits into 32 bits without a sign but is beyond the largest signed one,
        // 2,147,483,647. The time below is the largest 64-bit value.
        line.mutable_player()->set_vip_level(4'000'000'000);
        line.mutable_essential()->set_trophy(4'000'000'000);
        line.set_time(~0ull);
        Hear(line);
        Wait(0.2);
        // Whatever arrives is cut to at most 300 units, which also bounds the height of its row.
        EXPECT_LE(UnitCount(ChatUIModel::allAreaChatData.back()->CurrentString()), 300);
        EXPECT_LT(Row(std::ssize(ChatUIModel::allAreaChatData) - 1, "areaInfoScrollView").Get<ChatItem>()->Size().y,
                  600);
    }
    Picture("chat_nasty");

    const auto objects = [] { return Find("ChatUI").GetAllBelow<Rectangle>(true).size(); };
    // The channel keeps 100 lines, so after 200 it is full and the list has made all the rows it
    // needs. From then on the number of objects must not grow.
    for (int i = 0; i < 200; ++i) Hear(LineOf(7, "line", "Chinese"));
    const std::size_t after200 = objects();
    // The variable sets the number of further lines for a longer run. Without it there are 300,
    // and a text that is no number gives 0.
    const char* soak = std::getenv("CHAT_LINES");
    for (int i = soak ? std::atoi(soak) : 300; i > 0; --i) Hear(LineOf(7, "line", "Chinese"));
    EXPECT_EQ(ChatUIModel::allAreaChatData.size(), 100u);
    EXPECT_EQ(objects(), after200);
}
