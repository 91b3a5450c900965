/*
 * Feeds replies to NetAPI::OnReceiveData() and checks how they are judged: by their status, by
 * whether they can be read, and by what they say about the connection itself. Body() builds the
 * bytes of a reply by hand, and Judge() turns the result into one value, taken partly from the
 * frame and partly from the shared LoginState. That state outlives a call, so Judge() sets it back
 * to normal play first.
 */
#include "net/net_api.h"

#include <gmock/gmock.h>
#include <google/protobuf/descriptor.h>

#include <filesystem>

#include "core/app/login_state.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "protocol/msg_data.h"
#include "protocol/reply_rules.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// Returns the bytes of a message with `value` in this field and, if `text` is given, the text in field 2.
std::string Body(int field, int value, const std::string& text = "") {
    // The first byte holds the field number above a wire type of 0, a varint. One byte has room
    // for field numbers up to 15.
    std::string body{static_cast<char>(field << 3)};
    // Seven bits go into each byte, the lowest first, with the top bit set while more follow: 350
    // becomes DE 02. The value must not be negative.
    for (; value > 127; value >>= 7) body += static_cast<char>(value | 0x80);
    body += static_cast<char>(value);
    // 0x12 announces field 2 with a length. The single length byte allows up to 127 bytes of text.
    if (!text.empty()) body += "\x12" + std::string(1, static_cast<char>(text.size())) + text;
    return body;
}

enum Outcome { Success, Failure, Reload };

struct Case {
    int cmd;
    std::string body;
    Outcome outcome;
    std::string errorText;
};

Outcome Judge(const Case& each) {
    // A reload shows only in this status, which would otherwise still hold the result of the last
    // case.
    LoginState::StatusWhenDisconnected = DisconnectStatus::NormalPlayGaming;
    MsgData frame{.cmd = each.cmd, .flow = 2, .data = each.body};
    NetAPI::OnReceiveData(frame);
    if (LoginState::StatusWhenDisconnected == DisconnectStatus::Rollback) return Reload;
    return frame.isSucceed ? Success : Failure;
}

}  // namespace

TEST(NetAPI, JudgesRepliesByTheirStatus) {
    // An empty error text is checked too, so a judgement must clear the text of the one before:
    // 20500 with 350 follows a reload with "9999". Replies to 12854 carry a list of statuses,
    // built here by joining bodies. No status is a success; 1, 100, 0 is a failure, while 100, 1
    // demands a reload, so neither the first nor the last status alone decides.
    const Case cases[] = {
        {12818, Body(1, 1), Success},
        {12818, Body(1, 0), Failure},
        {12818, Body(1, 100), Reload, "Failed"},
        {12818, Body(1, 9999), Reload, "9999"},
        {20500, Body(1, 350), Success},
        {20500, Body(1, 351), Reload, "NotNeedApply"},
        {20524, Body(1, 355), Success},
        {20524, Body(1, 100), Failure},
        {69634, Body(1, 150), Failure},
        {69634, Body(1, 151), Reload, "any"},
        {24578, Body(1, 0), Success},
        {24578, Body(1, 101), Reload, "IdError"},
        {24586, Body(1, 100), Success},
        {65568, Body(1, 4), Success},
        {65568, Body(1, 1), Failure},
        {65568, Body(1, 9), Reload, "Failed"},  // the price can't be paid
        {65554, Body(2, 1), Success},           // this reply has its status in field 2
        {73732, Body(1, 0), Reload, "Failed"},
        {73762, Body(1, 2), Failure, "NotOpen"},  // the festival is over
        {73762, Body(1, 3), Reload, "any"},
        {74500, Body(1, 2), Failure, "NotOpen"},
        {74506, Body(1, 2), Success},
        {86018, "", Reload, "Nil"},
        {94242, Body(1, 0, "later"), Failure, "later"},
        {94242, Body(1, 5, "later"), Reload, "later"},
        {94212, Body(1, 100), Failure, "Failed"},
        {12854, "", Success},
        {12854, Body(1, 1) + Body(1, 100) + Body(1, 0), Failure},
        {12854, Body(1, 100) + Body(1, 1), Reload, "Failed"},
        {16402, Body(1, 4), Success},
        {16402, "", Failure},
        {77824, Body(1, 2), Failure},
        {16386, Body(1, 6), Success},  // a success with any status, because the login reads the status itself
        {13313, "anything", Success},
    };
    for (const Case& each : cases) {
        EXPECT_EQ(Judge(each), each.outcome) << each.cmd;
        if (each.errorText != "any") {
            EXPECT_EQ(NetAPI::ErrorText(), each.errorText) << each.cmd;
        }
    }
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre());
}

/// Finds rows of the reply table that name a message or a field that does not exist.
TEST(NetAPI, KnowsTheMessageOfEveryCommand) {
    for (int cmd = 0; cmd < 100'000; ++cmd) {
        const ReplyRow* row = FindReplyRow(cmd);
        if (!row || row->message.empty()) continue;
        // An empty body is a readable message with default values, unlike a missing body.
        MsgData frame{.cmd = cmd, .data = ""};
        const Reply reply = NetAPI::OnReceiveData(frame);
        ASSERT_TRUE(reply) << cmd;
        // GetTypeName() puts the package in front of the name.
        EXPECT_THAT(reply.Message()->GetTypeName(), testing::EndsWith(std::string(row->message)));
    }
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre());
}

TEST(NetAPI, SavesUnreadableRepliesWithoutPasswords) {
    Folders::persistent = std::filesystem::temp_directory_path() / ("replies" + std::to_string(getpid()));
    std::filesystem::create_directories(Folders::persistent);
    NetMgr::uid = 7;
    // Field 2 promises nine bytes, but only four follow.
    const std::string cutOff = "\x12\x09half";
    for (const int cmd : {12818, 16386}) EXPECT_EQ(Judge({cmd, cutOff}), Failure);
    MsgData withoutBody{.cmd = 12818}, noGameData{.cmd = 12290};
    EXPECT_FALSE(NetAPI::OnReceiveData(withoutBody));
    EXPECT_FALSE(NetAPI::OnReceiveData(noGameData));
    EXPECT_FALSE(noGameData.isSucceed);

    const auto files = ListFiles(Folders::persistent);
    // Only the first reply is saved, under uid 7, flow 2 and its command in hexadecimal, 0x3212
    // for 12818. The reply to the login, 16386, is logged but leaves no file.
    ASSERT_THAT(files, ElementsAre(HasSubstr("/7_2_3212_20")));
    EXPECT_EQ(ReadFile(files[0]), cutOff);
    // The last two lines come from the reply without a body. 12290 without a body fails without a
    // line in the log.
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("NetAPI:12818"), HasSubstr("NetAPI:16386"),
                                                  HasSubstr("空数据"), HasSubstr("NetAPI:12818")));
    std::filesystem::remove_all(Folders::persistent);
}

TEST(NetAPI, HandlesTheServersMessagesAboutTheConnection) {
    std::string time;
    const auto subscription = NetAPI::Event_GetServerTime.Add([&](const std::string& text) { time = text; });
    EXPECT_EQ(Judge({4100, "1700000000000"}), Success);
    EXPECT_EQ(time, "1700000000000");
    // The event outlives this test, but the handler refers to its local variable.
    NetAPI::Event_GetServerTime.Remove(subscription);

    const std::pair<int, DisconnectStatus> cases[] = {{4102, DisconnectStatus::AccountAlreadyInGame},
                                                      {16382, DisconnectStatus::AccountAlreadyInGame},
                                                      {16384, DisconnectStatus::ErrorFlow}};
    for (const auto& [cmd, status] : cases) {
        EXPECT_EQ(Judge({cmd, ""}), Failure);
        EXPECT_EQ(LoginState::StatusWhenDisconnected, status);
    }
    LoginState::StatusWhenDisconnected = DisconnectStatus::AccountAlreadyInGame;
    // Status 100 normally sets Rollback for this command, as in the first test.
    MsgData refused{.cmd = 12818, .data = Body(1, 100)};
    NetAPI::OnReceiveData(refused);
    EXPECT_EQ(LoginState::StatusWhenDisconnected, DisconnectStatus::AccountAlreadyInGame)
        << "the player must learn of the other device before reconnecting";
    LoginState::StatusWhenDisconnected = DisconnectStatus::Login;
    // 16384 turns normal play into ErrorFlow, as above, but must not replace Login.
    MsgData missing{.cmd = 16384};
    NetAPI::OnReceiveData(missing);
    EXPECT_EQ(LoginState::StatusWhenDisconnected, DisconnectStatus::Login);
}
