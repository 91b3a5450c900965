/*
 * Reads framed messages from one client and answers them over the same socket. `Read` passes the
 * bytes to `Hear`, which decodes them and gives the messages to `Handle`; logins, requests and
 * reports then take separate paths. Requests get their reply at once, while replies to reports
 * gather in `held`. All output meets in `Write` and leaves through `Send`, so its order is kept
 * when the socket is full. Several switches are used up by the first message they affect.
 */
#include "server/line/session.h"

#include <algorithm>
#include <boost/asio/buffer.hpp>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "protocol/messages.h"
#include "protocol/msg_header.h"
#include "protocol/parse.h"
#include "server/accounts/accounts.h"
#include "server/frame/dispatch.h"
#include "server/frame/save.pb.h"
#include "server/line/switches.h"

using boost::system::error_code;

namespace Server {

namespace {

constexpr std::size_t kMostHeard = 1000;
constexpr std::size_t kMostUnsent = 16 << 20;  // bytes; the connection is closed if more are waiting to be sent
// size in bytes of the longest message that is accepted before the login
constexpr std::size_t kLongestBeforeLogin = 64 << 10;
// Not answered, and skipped without a login instead of closing the connection.
constexpr int kNoReply[] = {CmdProto::AnniversaryCmdEnter, CmdProto::AnniversaryCmdLeave};

/// Returns the number of the last report that the server has received for the command's map.
std::uint32_t IndexOf(int cmd, const ServerSave::Player& player) {
    // The first range that fits decides. `SetIndex` must test the same ranges in the same order,
    // or a report would be compared with one counter and counted in another.
    if (cmd > CmdProto::DavidivCmdBegin) return player.island_index();
    if (cmd >= CmdProto::AnniversaryCmdBegin) return player.anniversary_index();
    return player.home().data_save_index();
}
void SetIndex(int cmd, std::uint32_t index, ServerSave::Player& player) {
    if (cmd > CmdProto::DavidivCmdBegin) return player.set_island_index(index);
    if (cmd >= CmdProto::AnniversaryCmdBegin) return player.set_anniversary_index(index);
    player.mutable_home()->set_data_save_index(index);
}

/// Returns the birthdate that the client is told. If the identity check is off, players without a birthdate count as
/// adults.
std::string BirthdateOf(const ServerSave::Player& player, const Switches& switches) {
    // In 2024, an `age` of 10 gives "20140101".
    if (switches.age > 0) return std::to_string(ToCalendar(WallClock::Utc()).year - switches.age) + "0101";
    return player.birthdate().empty() && !switches.asksIdentity ? "19900101" : player.birthdate();
}

}  // namespace

// `wrongTime` is drawn once here, so a connection keeps the same wrong time. The socket must not
// block, because `Send` relies on `would_block` to notice a slow client.
Session::Session(boost::asio::ip::tcp::socket socket, Host& host)
    : socket(std::move(socket)),
      host(host),
      world(host.world),
      switches(host.switches),
      patience(this->socket.get_executor()),
      wrongTime(switches.spoiler.WrongTime()) {
    this->socket.set_option(boost::asio::ip::tcp::no_delay(true));
    this->socket.non_blocking(true);
}

void Session::Close() {
    error_code ignored;
    socket.close(ignored);
    unsent.clear();
}

// The connection stays open for now. Without `player`, the next command that needs a login makes
// `Handle` close it.
void Session::LogOut() {
    Push(CmdProto::LinkError, "");
    player = nullptr;
}

// The handler's shared pointer keeps the session alive while a read is pending. The next read
// starts after `Hear` has finished with `buffer`.
void Session::Read() {
    socket.async_read_some(boost::asio::buffer(buffer),
                           [self = shared_from_this()](error_code error, std::size_t size) {
                               if (error) return self->Close();
                               const bool isUnderstood = Guarded([&] { self->Hear({self->buffer.data(), size}); });
                               if (!isUnderstood) self->Close();
                               if (self->IsOpen()) self->Read();
                           });
}

void Session::Hear(std::string_view bytes) {
    const std::vector<MsgData> frames = codec.Decode(bytes, true);
    // Counts the bytes since a message was last completed: without a login, chunks of 40,000 and
    // 30,000 bytes that complete none make 70,000, above the limit of 65,536, and end the
    // connection.
    begun = frames.empty() ? begun + bytes.size() : 0;
    if (!player && begun > kLongestBeforeLogin) return Close();
    for (const MsgData& frame : frames) {
        if (IsOpen()) Handle(frame);
        host.sendPushes();
    }
}

// The order of the tests matters: heartbeat, time and login come before the check for a player,
// and the handlers below that check dereference `player`.
void Session::Handle(const MsgData& frame) {
    if (switches.isDeaf) return;
    if (switches.heard.size() == kMostHeard) switches.heard.erase(switches.heard.begin());
    switches.heard.push_back(frame.cmd);
    if (switches.dropAt == frame.cmd) {
        switches.dropAt = 0;
        Close();
    } else if (frame.cmd == CmdProto::AccessCmdHeart) {
        if (player) CatchUp(world, *player);
        if (!switches.isSilent) Say(CmdProto::AccessCmdHeartResponse, frame.flow, {});
    } else if (frame.cmd == CmdProto::AccessCmdGetServerTime) {
        Say(CmdProto::AccessCmdGetServerTimeResponse, frame.flow, TimeToTell());
    } else if (HandleLogin(frame)) {
        return;
    } else if (std::ranges::count(kNoReply, frame.cmd) > 0) {
        if (player) Dispatch(world, *player, frame.cmd, frame.data.value_or(""));
    } else if (!player) {
        Close();  // everything else requires a login
    } else if (frame.flow % 2 == 0) {
        HandleReport(frame);
    } else if (frame.cmd == CmdProto::LoginCmdThirdPartyBind) {
        HandleBinding(frame);
    } else if (frame.cmd == CmdProto::LoginCmdIdCardCertification) {
        HandleIdentity(frame);
    } else if (frame.cmd == CmdProto::GetGameInfo && std::exchange(switches.hasNoGameData, false)) {
        // No body at all, which `Say` keeps apart from an empty one and does not spoil.
        Say(frame.cmd + 1, frame.flow, {});
    } else {
        HandleRequest(frame);
    }
}

std::string Session::TimeToTell() const {
    return wrongTime && switches.spoiler.IsOn() ? *wrongTime : std::to_string(world.NowMs());
}

void Session::HandleRequest(const MsgData& request) {
    const std::string reply = Dispatch(world, *player, request.cmd, request.data.value_or(""));
    world.Save();
    Say(request.cmd + 1, request.flow, reply);
}

bool Session::HandleLogin(const MsgData& frame) {
    constexpr std::pair<int, Player* (Accounts::*)(const GameProto::Login_event&, GameProto::Login_response&)> kWays[] =
        {{CmdProto::LoginCmdGuestRegister, &Accounts::Register},
         {CmdProto::LoginCmdAccountPasswordLogin, &Accounts::Login},
         {CmdProto::LoginCmdIOSCheckLogin, &Accounts::Login},
         {CmdProto::LoginCmdPlatformCheck, &Accounts::PlatformLogin}};
    const auto* way = std::ranges::find(kWays, frame.cmd, [](const auto& each) { return each.first; });
    if (way == std::end(kWays)) return false;
    GameProto::Login_event event;
    GameProto::Login_response answer;
    if (!ParseMessage(frame.data.value_or(""), event)) throw std::runtime_error("no login");
    // A forced refusal works once. It skips the account lookup and also drops a player who was
    // logged in here.
    const int refusal = std::exchange(switches.loginStatus, 0);
    answer.set_status(static_cast<GameProto::Login_status>(refusal));
    player = refusal ? nullptr : (host.accounts.*way->second)(event, answer);
    if (player) {
        answer.set_birthdate(BirthdateOf(player->Record(), switches));
        // The new equipment is stored while the old one is compared; a first login, with none
        // stored, counts as the same.
        const std::string before = std::exchange(*player->Record().mutable_equipment(), event.equipment());
        answer.set_is_same_equipment(before.empty() || before == event.equipment());
        world.lastLoggedIn = player;
        Greet(world, *player, answer);
    }
    if (const int seconds = std::exchange(switches.deletesIn, 0)) answer.set_delete_time(world.Now() + seconds);
    world.Save();
    if (player) host.endOtherSessions(*this);
    Say(frame.cmd + 1, frame.flow, answer.SerializeAsString());
    return true;
}

void Session::HandleBinding(const MsgData& frame) {
    GameProto::Login_bind_event event;
    if (!ParseMessage(frame.data.value_or(""), event)) throw std::runtime_error("no binding");
    const GameProto::Login_response answer = host.accounts.Bind(*player, event);
    world.Save();
    Say(frame.cmd + 1, frame.flow, answer.SerializeAsString());
}

/// Accepts every identity number of the right length, and saves its birthdate.
void Session::HandleIdentity(const MsgData& frame) {
    GameProto::Id_card_cert_event event;
    if (!ParseMessage(frame.data.value_or(""), event)) throw std::runtime_error("no identity");
    GameProto::Id_card_cert_response answer;
    if (const int status = std::exchange(switches.identityStatus, 0)) {
        answer.set_status(static_cast<GameProto::ID_CARD_CERT_STATUS>(status));
    } else if (event.id_card().size() != 18) {
        answer.set_status(GameProto::ID_CARD_CERT_STATUS_ID_CARD_ERROR);
    } else {
        answer.set_status(GameProto::ID_CARD_CERT_STATUS_SUCCESS);
        // Characters 7 to 14, such as "19900307", in the form that `BirthdateOf` returns.
        player->Record().set_birthdate(event.id_card().substr(6, 8));
    }
    world.Save();
    Say(frame.cmd + 1, frame.flow, answer.SerializeAsString());
}

// Reports are numbered in steps of 2. With an index of 10, flow 12 is new and carried out, flow 10
// or less is a repeat and gets the stored reply, and flow 14 shows a gap, which ends the
// connection after `IndexError`.
void Session::HandleReport(const MsgData& report) {
    const auto flow = static_cast<std::uint32_t>(report.flow), index = IndexOf(report.cmd, player->Record());
    if (flow > index + 2 || std::exchange(switches.indexError, false)) {
        Say(CmdProto::IndexError, 0, "");
        return Close();
    }
    // Closed before counting, so the same report is still new when the client sends it again.
    if (std::exchange(switches.dropBefore, false)) return Close();
    const int status = std::exchange(switches.status, std::nullopt).value_or(GameProto::GAME_COMMON_STATUS_SUCCESS);
    const bool isRefused = status != GameProto::GAME_COMMON_STATUS_SUCCESS;
    const std::string success = report.cmd == CmdProto::ActShop ? "" : Registry::PlainReply(0);
    // An existing reply is kept for a repeat. If none is stored, as after a restart, the repeat is
    // answered as a success.
    std::string& reply = host.lastReplies.try_emplace({player->Id(), report.cmd}, success).first->second;
    if (flow > index) {  // a repeated report is not carried out again
        // Replaces the reply to the previous report, which would otherwise remain if `Dispatch`
        // throws.
        reply = success;
        // Count the report even if it was refused or fails, or the client would send it again forever.
        if (!isRefused) Guarded([&] { reply = Dispatch(world, *player, report.cmd, report.data.value_or("")); });
        SetIndex(report.cmd, flow, player->Record());
        world.Save();
    }
    // Closed after counting and saving: when the report comes again, it is a repeat and gets only
    // its stored reply.
    if (std::exchange(switches.dropAfter, false)) return Close();
    if (switches.swallow > 0) {
        --switches.swallow;
        return;
    }
    Acknowledge(report.cmd, report.flow, isRefused ? Registry::PlainReply(status) : reply);
}

// With `joins` at 3, the third reply sends all three in one write. Fewer are sent 20 ms after the
// latest one, because each `expires_after` cancels the wait before it, unless another message
// takes them along first.
void Session::Acknowledge(int cmd, int flow, const std::string& reply) {
    // The answer to a command has the next higher number, except for `BuyProtectTime`.
    const int answer = cmd == CmdProto::BuyProtectTime ? cmd - 1 : cmd + 1;
    held += MsgTool::Encode(MsgHeader(answer, flow), switches.spoiler.Pass(answer, reply), true);
    if (++heldCount >= switches.joins) return Write({});
    patience.expires_after(std::chrono::milliseconds(20));
    patience.async_wait([self = shared_from_this()](error_code stopped) {
        if (!stopped) self->Write({});
    });
}

void Session::Say(int cmd, int flow, const std::optional<std::string>& body) {
    Write(MsgTool::Encode(MsgHeader(cmd, flow), body ? switches.spoiler.Pass(cmd, *body) : body, true));
}

void Session::Write(const std::string& last) {
    // Held replies go ahead of `last`, so messages leave in the order they were made. While the
    // socket is full, the bytes only gather here; the wait in `Send` picks them up.
    unsent += std::exchange(held, {}) + last;
    heldCount = 0;
    if (unsent.size() > kMostUnsent) return Close();
    if (!isFull) Send();
}

/// Sends without blocking, so that other players need not wait for a client that is slow to read.
void Session::Send() {
    error_code error;
    std::size_t sent = 0;
    while (sent < unsent.size() && !error) {
        const std::size_t part = switches.splits ? 1 : unsent.size() - sent;
        sent += socket.write_some(boost::asio::buffer(unsent.data() + sent, part), error);
    }
    // Must come before the wait, or the sent bytes would go out twice.
    unsent.erase(0, sent);
    isFull = error == boost::asio::error::would_block;
    if (error && !isFull) return Close();
    if (!isFull) return;
    socket.async_wait(boost::asio::ip::tcp::socket::wait_write, [self = shared_from_this()](error_code stopped) {
        if (!stopped) self->Send();
    });
}

}  // namespace Server
