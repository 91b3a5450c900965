/*
 * Declares the server's end of one connection, which owns its socket, codec, buffer and timer but
 * borrows the players, levels and switches. Answers to reports can gather in one string before
 * they are written, with a timer limiting the wait.
 */
#pragma once

#include <array>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <memory>
#include <string>

#include "net/msg_tool.h"

class LevelSteps;
class Players;
struct Switches;

namespace ServerSave {
class Player;
}

/// One connected client.
class Session : public std::enable_shared_from_this<Session> {
public:
    Session(boost::asio::ip::tcp::socket socket, Players& players, const LevelSteps& levels, Switches& switches);

    void Read();
    void Push(int cmd, const std::string& body) { Say(cmd, 0, body); }
    void Close();
    bool IsOpen() const { return socket.is_open(); }
    const ServerSave::Player* Player() const { return player; }

private:
    void Handle(const MsgData& frame);
    bool HandleLogin(const MsgData& frame);
    void HandleBinding(const MsgData& frame);
    void HandleIdentity(const MsgData& frame);
    void HandleReport(const MsgData& report);
    void Say(int cmd, int flow, const std::optional<std::string>& body);
    void Acknowledge(int cmd, int flow, int status);
    void Write(const std::string& last);

    boost::asio::ip::tcp::socket socket;
    // The three references are shared with the creator of the session and have to outlive it.
    Players& players;
    const LevelSteps& levels;
    Switches& switches;
    MsgTool codec;
    std::array<char, 16384> buffer;
    std::string held;  ///< answers to reports that are to leave together
    int heldCount = 0;
    boost::asio::steady_timer patience;  ///< after which they leave in any case
    // Null at first, so callers of Player() have to expect null. The session does not own it.
    ServerSave::Player* player = nullptr;
};
