/*
 * Watches and disturbs the traffic between client and server by giving orders to the Relay that
 * sits between them. Most methods call CatchUp before they change the Relay's behavior, so that
 * messages already under way are handled by the old rules, or afterwards, so that the client has
 * seen the effect. Methods that can end the connection clear isLineLost first, and Reconnect later
 * waits for the loss and the recovery.
 */
#include "game/game_line.h"

#include <google/protobuf/descriptor.h>

#include <thread>

#include "core/app/running_game.h"
#include "game/game.h"
#include "game/relay.h"
#include "lifecycle/login/login_ui_model.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "protocol/reply_rules.h"
#include "server/game_server.h"
#include "storage/local_cache.h"

using namespace google::protobuf;

namespace {

// Creates an empty reply of the type that the client expects. A reply's command is the request's
// command plus one, and the table of reply rules gives the type's name. A name without a dot gets
// the package in front: "Login_data" becomes "GameProto.Login_data".
std::unique_ptr<Message> NewReplyTo(int cmd) {
    const ReplyRow* row = FindReplyRow(cmd + 1);
    if (!row || row->message.empty()) throw std::invalid_argument(Format("nobody reads a reply to {0}", cmd));
    std::string name(row->message);
    if (name.find('.') == std::string::npos) name.insert(0, "GameProto.");
    const auto* type = DescriptorPool::generated_pool()->FindMessageTypeByName(name);
    return std::unique_ptr<Message>(MessageFactory::generated_factory()->GetPrototype(type)->New());
}

// Picks the first status with "FAIL" in its name, in capitals. Returns 0 if the type has none.
int FailureOf(const EnumDescriptor& statuses) {
    for (int index = 0; index < statuses.value_count(); ++index) {
        if (statuses.value(index)->name().find("FAIL") != std::string::npos) return statuses.value(index)->number();
    }
    return 0;
}

}  // namespace

std::vector<int> GameLine::Sent() {
    Game::CatchUp();
    std::vector<int> commands;
    for (const MsgData& frame : Game::TheRelay().Sent()) commands.push_back(frame.cmd);
    return commands;
}

std::vector<std::string> GameLine::BodiesSent(int cmd) {
    Game::CatchUp();
    std::vector<std::string> bodies;
    for (const MsgData& frame : Game::TheRelay().Sent()) {
        // A message without data still adds an entry, an empty one, because CountSent counts the
        // entries.
        if (frame.cmd == cmd) bodies.push_back(frame.data.value_or(""));
    }
    return bodies;
}

void GameLine::ForgetSent() {
    Game::CatchUp();
    Game::TheRelay().ForgetSent();
}

void GameLine::Order(const std::string& line) {
    Game::CatchUp();
    // The server answers an accepted command with an empty string, and otherwise with text that
    // appears in the failure.
    EXPECT_EQ(Game::Server().Control(line), "") << line;
    Game::CatchUp();
}

void GameLine::Push(int cmd, const Message& message) {
    Game::TheRelay().Push(cmd, message.SerializeAsString());
    Game::CatchUp();
}

// Without CatchUp, an earlier request with the same command that is still under way could take
// this reply.
void GameLine::AnswerNext(int cmd, const Message& reply) {
    Game::CatchUp();
    isLineLost = false;
    Game::TheRelay().AnswerNext(cmd, reply.SerializeAsString());
}

void GameLine::FailNext(int cmd, int status) {
    const auto reply = NewReplyTo(cmd);
    const FieldDescriptor* field = reply->GetDescriptor()->FindFieldByName("status");
    // A reply type without a status enum is sent empty. A negative status selects the type's own
    // failure value; 0 and above are used as they are.
    if (field && field->enum_type()) {
        reply->GetReflection()->SetEnumValue(reply.get(), field, status < 0 ? FailureOf(*field->enum_type()) : status);
    }
    AnswerNext(cmd, *reply);
}

void GameLine::GarbleNext(int cmd) {
    Game::CatchUp();
    isLineLost = false;
    // Goes to the Relay directly, since AnswerNext could send just a well-formed message.
    Game::TheRelay().AnswerNext(cmd, "\xff\xff\xff");
}

void GameLine::CutAtNext(int cmd) {
    Game::CatchUp();
    isLineLost = false;
    Game::TheRelay().CutAt(cmd);
}

void GameLine::HoldReplies(int cmd) {
    Game::CatchUp();
    Game::TheRelay().Hold(cmd);
}

void GameLine::ReleaseReplies() {
    Game::TheRelay().Release();
    Game::CatchUp();
}

void GameLine::CutConnection() {
    // Must be read before the cut. Without a connection there may be no disconnect to wait for,
    // and the loop below could run forever. The loop runs no frames, so it relies on another
    // thread to set the flag.
    const bool wasConnected = NetMgr::GetClientState() == SocketState::Connected;
    isLineLost = false;
    Game::TheRelay().Cut();
    Game::ResumeNetwork();
    while (wasConnected && !NetMgr::DisconnectFlag()) std::this_thread::sleep_for(100us);
}

// The order matters: released before the cut, the replies would still reach the client.
void GameLine::LoseReplies() {
    CutConnection();
    ReleaseReplies();
}

// Forgetting comes first, so that the count below starts at zero, and holding comes before the
// cut, so that the new login's request is already affected.
void GameLine::StayCovered() {
    ForgetSent();
    HoldReplies(CmdProto::GetDataSaveIndex);
    CutConnection();
    Game::Until("the login below the cover", [] { return CountSent(CmdProto::GetDataSaveIndex) > 0; });
}

bool GameLine::Reconnect() {
    Game::StopCamera();
    Game::CatchUp();  // the message that makes the game disconnect may still be in transit
    const auto asksPlayer = [] { return Game::Top() == "ReConnectUI" || Game::Top() == "NetErrorUI"; };
    // IsPlaying alone is not enough: just after a cut the game has not noticed it yet and still
    // seems to be playing.
    const auto isBack = [] { return isLineLost && Game::IsPlaying(); };
    Game::Until("the notice", [&] { return RunningGame::IsAutoReconnecting || asksPlayer() || isBack(); });
    // True if the game asks the player, which leads to a full login. It is decided before the
    // button is pressed, because the state changes afterwards.
    const bool isFetched = !RunningGame::IsAutoReconnecting && !isBack();
    if (isFetched) {
        Game::Wait(6.5, Game::kIdleFrameSeconds);  // until the window's button appears
        Game::Press(Game::Top() == "ReConnectUI" ? "closeBtn" : "confirmButton");
    }
    Game::UntilPlaying();
    if (isFetched)
        // Save the board that the server has sent. Otherwise the local database would keep changes that the server
        // never received, until the next full save.
        LocalCache::SaveAllMapObject();
    return isFetched;
}
