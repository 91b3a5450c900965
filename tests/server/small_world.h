#pragma once

#include <gmock/gmock.h>

#include <filesystem>
#include <optional>

#include "protocol/messages.h"
#include "server/feature.h"

/// A server world with one new player. Commands go straight to the server's features, without a connection.
class SmallWorld : public testing::Test {
protected:
    static constexpr std::int64_t kNoon = 1'748'779'200;  // 1 June 2025, 12:00 UTC, in seconds

    SmallWorld() {
        ClockControl::UseFixedStep(0.1, kNoon * 1000);
        world.emplace(folder, SOURCE_DIR "/content");
        Server::StartNewGame(*world, world->Add(Server::World::kFirstUser), false);
    }
    ~SmallWorld() override { std::filesystem::remove_all(folder); }

    Server::Player& Me() { return *world->Find(me); }
    std::string Send(int cmd, const google::protobuf::Message& event) {
        return Server::Dispatch(*world, Me(), cmd, event.SerializeAsString());
    }
    GameProto::Plunder_response Raid(GameProto::Plunder_operate operate, unsigned enemy = 0) {
        GameProto::Plunder_event event;
        event.set_operate(operate);
        event.set_enemy_id(enemy);
        GameProto::Plunder_response reply;
        reply.ParseFromString(Send(CmdProto::PlunderCmdEvent, event));
        return reply;
    }
    void Restart() {
        world->Save();
        world.emplace(folder, SOURCE_DIR "/content");
    }
    /// Sets the date to this many days after the world was founded, and restarts the server. Bots grow only when it
    /// starts.
    void RestartOnDay(int day) {
        ClockControl::SetDate((kNoon + day * Server::kDay) * 1000);
        Restart();
    }

    const std::string folder = std::filesystem::temp_directory_path() / ("world" + std::to_string(getpid()));
    std::optional<Server::World> world;
    unsigned me = Server::World::kFirstUser;  ///< the player who sends the commands
};
