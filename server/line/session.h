#pragma once

#include <array>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "protocol/msg_tool.h"

struct Switches;

namespace Server {

class Accounts;
class Player;
class World;

/// The connection of one client.
class Session : public std::enable_shared_from_this<Session> {
public:
    /// Objects that all sessions share.
    struct Host {
        World& world;
        Accounts& accounts;
        Switches& switches;
        std::function<void()> sendPushes;
        /// Ends all other sessions of the player who has logged in to this one.
        std::function<void(const Session& login)> endOtherSessions;
        /// The latest reply to each kind of report, by user and command. If the client repeats a report, it gets this
        /// reply.
        std::map<std::pair<unsigned, int>, std::string> lastReplies;
    };

    Session(boost::asio::ip::tcp::socket socket, Host& host);

    void Read();
    void Push(int cmd, const std::string& body) { Say(cmd, 0, body); }
    void Close();
    /// Tells the client that the account is used elsewhere, and accepts no more requests from it.
    void LogOut();
    bool IsOpen() const { return socket.is_open(); }
    Player* LoggedIn() const { return player; }

private:
    void Hear(std::string_view bytes);
    void Handle(const MsgData& frame);
    bool HandleLogin(const MsgData& frame);
    void HandleBinding(const MsgData& frame);
    void HandleIdentity(const MsgData& frame);
    void HandleRequest(const MsgData& request);
    void HandleReport(const MsgData& report);
    std::string TimeToTell() const;
    void Say(int cmd, int flow, const std::optional<std::string>& body);
    void Acknowledge(int cmd, int flow, const std::string& reply);
    void Write(const std::string& last);
    void Send();

    boost::asio::ip::tcp::socket socket;
    Host& host;
    World& world;
    Switches& switches;
    MsgTool codec;
    std::array<char, 16384> buffer;
    std::size_t begun = 0;  ///< bytes received of an incomplete message
    std::string held;       ///< replies to reports, to be sent together
    int heldCount = 0;
    boost::asio::steady_timer patience;  ///< when it ends, the replies in `held` are sent
    std::string unsent;                  ///< bytes that the socket has not accepted yet
    bool isFull = false;                 ///< the socket accepts no more bytes for now
    const std::optional<std::string> wrongTime;
    Player* player = nullptr;
};

}  // namespace Server
