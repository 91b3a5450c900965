#pragma once

#include <gmock/gmock.h>

#include <filesystem>
#include <thread>

#include "engine/base/files.h"
#include "engine/scene/frame.h"
#include "net/net_api.h"
#include "net/net_mgr.h"

/// A client without a window, which uses the game's own network code. Create only one per process. Include
/// "protocol/messages.h" before this file.
class TestClient {
public:
    explicit TestClient(int port) : port(port) {
        // Ignore the server's notifications, because there is no window to show them.
        NetMgr::RegisterServerPushMessage(CmdProto::MessageCmdFullServerNotification, [](auto&&...) {});
        NetAPI::Init();
        NetMgr::Init();
    }

    template <class F>
    static bool RunUntil(F isTrue, int milliseconds = 10'000) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(milliseconds);
        while (!isTrue()) {
            if (std::chrono::steady_clock::now() > end) return false;
            RunFrame();
            NetMgr::Update();
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
        return true;
    }
    static bool IsConnected() { return NetMgr::GetClientState() == SocketState::Connected; }

    /// Returns the reply, or nullopt if the connection ends or ten seconds pass before it arrives.
    template <class Answer>
    static std::optional<Answer> Ask(int cmd, const google::protobuf::Message* message = nullptr) {
        const auto answer = std::make_shared<std::optional<Answer>>();
        const auto keep = [answer](int, const Reply& reply, bool) { *answer = reply.As<Answer>(); };
        message ? NetMgr::Send(cmd, *message, keep) : NetMgr::Send(cmd, keep);
        RunUntil([&] { return answer->has_value() || !IsConnected(); });
        return *answer;
    }

    /// Logs in, or registers if the data folder has no account yet. Then waits up to ten seconds until the server has
    /// answered all saved reports. Returns false if the login fails or the connection ends.
    bool LogIn() {
        NetMgr::CloseConnect("a new login");
        RunUntil([] { return NetMgr::GetClientState() == SocketState::Closed; });
        NetMgr::StartConnect("127.0.0.1", port);
        if (!RunUntil(IsConnected)) return false;
        const std::string accountFile = Folders::persistent + "/account";
        GameProto::Login_event event;
        event.set_version("1.0.0");
        const bool isKnown = std::filesystem::exists(accountFile) && event.ParseFromString(ReadFile(accountFile));
        const auto answer = Ask<GameProto::Login_response>(
            isKnown ? CmdProto::LoginCmdAccountPasswordLogin : CmdProto::LoginCmdGuestRegister, &event);
        if (!answer) return false;
        EXPECT_EQ(answer->status(), isKnown ? 0 : 1);
        event.set_account(answer->account());
        event.set_password(answer->password());
        WriteFile(accountFile, event.SerializeAsString());

        const auto index = Ask<GameProto::Login_data>(CmdProto::GetDataSaveIndex);
        if (!index) return false;
        NetMgr::uid = static_cast<int>(answer->user_id());
        NetMgr::InitCache(static_cast<int>(index->data_save_index()), MapMode::Normol);
        RunUntil([] { return NetMgr::IsAllCachedDataSended(MapMode::Normol) || !IsConnected(); });
        return IsConnected();
    }
    /// Repeats the login until it succeeds, for up to a minute.
    void LogInAgain() {
        RunUntil([this] { return LogIn(); }, 60'000);
    }
    static GameProto::Login_data Game() {
        return Ask<GameProto::Login_data>(CmdProto::GetGameInfo).value_or(GameProto::Login_data());
    }
    /// Waits up to ten seconds until every report is answered or the connection has ended.
    static void Settle() {
        RunUntil([] { return ListFiles(Folders::persistent + "/Cache", "*.dat", true).empty() || !IsConnected(); });
    }

private:
    const int port;
};
