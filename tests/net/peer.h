/*
 * Gives network tests a server and a client that talk over a real local connection. Peer decodes
 * what arrives into `heard` and sends the bytes that a test builds with Peer::Frame(). Connection
 * prepares NetMgr, connects it and runs frames, in which NetMgr::Update() brings the replies to
 * their handlers. Tests therefore wait with RunUntil() or Heard() instead of reading a result at
 * once.
 */
#pragma once

#include <gmock/gmock.h>

#include <filesystem>
#include <thread>

#include "engine/base/files.h"
#include "engine/scene/frame.h"
#include "net/event_log.h"
#include "net/line/socket_server.h"
#include "net/net_api.h"
#include "net/net_mgr.h"
#include "protocol/msg_header.h"
#include "protocol/msg_tool.h"

/// Stands in for the game server: stores the messages that it receives, and sends whatever a test wants.
class Peer {
public:
    Peer() {
        server.ConnectionRequested.Add([](SocketServer& self, const auto& accepted) { self.Accept(accepted); });
        server.DataArrived.Add([this](SocketBase&, std::string_view bytes) {
            std::lock_guard guard(lock);
            for (MsgData& frame : codec.Decode(bytes, true)) heard.push_back(std::move(frame));
        });
        server.Listen(0);
    }
    int Port() const { return server.LocalPort(); }
    void ListenAgain() {
        server.Close("");
        // The codec lives longer than a connection and must not carry anything unfinished into the
        // next one. Listen(0) may then choose another port, so Port() must be asked again.
        codec.Reset();
        server.Listen(0);
    }
    bool IsConnected() const { return server.State() == SocketState::Connected; }
    void Hang() { server.Close(""); }

    static std::string Frame(int cmd, int flow, const std::string& body) {
        return MsgTool::Encode(MsgHeader(cmd, flow), body, true);
    }
    void Say(const std::string& frames) { server.Send(frames); }
    /// Returns the messages received since the last call, in order.
    std::vector<MsgData> Take() {
        std::lock_guard guard(lock);
        return std::exchange(heard, {});
    }
    std::size_t Count() {
        std::lock_guard guard(lock);
        return heard.size();
    }

private:
    std::mutex lock;
    std::vector<MsgData> heard;
    MsgTool codec;
    // Declared last so that it is destroyed first: its handler uses the members above.
    SocketServer server;
};

/// A client with its data folder, connected to a peer.
class Connection : public testing::Test {
protected:
    // The bytes of field 1, the status, with the value 1.
    static constexpr const char* kSuccess = "\x08\x01";

    void SetUp() override {
        Folders::persistent = std::filesystem::temp_directory_path() / ("net" + std::to_string(getpid()));
        NetAPI::Init();
        NetMgr::Init();
        Connect();
    }
    void TearDown() override {
        // Closes without events, because handlers added by a test may refer to its local
        // variables, which are gone by now.
        NetMgr::CloseSocketSliently();
        std::filesystem::remove_all(Folders::persistent);
    }

    static void Frame() {
        ++frame;
        RunFrame();
        NetMgr::Update();
    }
    template <class F>
    static bool RunUntil(F isTrue) {
        // Allows at least five seconds. The pause in each pass gives the threads of the sockets
        // time to work.
        for (int i = 0; i < 5000; ++i) {
            if (isTrue()) return true;
            Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return false;
    }
    void Connect() {
        while (NetMgr::GetClientState() == SocketState::Closing)
            std::this_thread::yield();  // the previous connection must end first
        NetMgr::StartConnect("127.0.0.1", peer.Port());
        ASSERT_TRUE(RunUntil([] { return NetMgr::GetClientState() == SocketState::Connected; }));
        // The client can be connected before the server has accepted it, and Say() needs an
        // accepted connection.
        ASSERT_TRUE(RunUntil([&] { return peer.IsConnected(); }));
    }
    /// Waits until the peer has received this many messages, and returns their flow numbers and commands.
    std::string Heard(std::size_t count) {
        // If the time runs out, the result lists what has come so far.
        RunUntil([&] { return peer.Count() >= count; });
        std::string all;
        for (const MsgData& frame : peer.Take()) {
            all += std::to_string(frame.flow) + ":" + std::to_string(frame.cmd) + " ";
        }
        return all;
    }

    static inline int frame = 0;
    Peer peer;
};
