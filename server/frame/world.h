#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "server/frame/player.h"
#include "server/frame/tables.h"

namespace ServerSave {
class World;
}

namespace Server {

class Registry;

constexpr std::int64_t kHour = 3600, kDay = 24 * kHour, kWeek = 7 * kDay;

/// The UTC midnight before this moment.
constexpr std::int64_t StartOfDay(std::int64_t seconds) {
    return seconds - seconds % kDay;
}

/// Everything on the server: players, bots, the clock, the tables, and what features keep for all players together.
class World {
public:
    /// Without a folder nothing is read or saved.
    World(std::string folder, std::string content);
    ~World();

    Tables tables;

    std::int64_t Now() const { return NowMs() / 1000; }
    std::int64_t NowMs() const;

    /// From `least` to `most`, both possible. Every new world draws the same numbers.
    int Random(int least, int most);
    /// The position of one of the weights, each as likely as it is large; -1 if none is above 0.
    int Draw(const std::vector<int>& weights);

    /// A player or a bot; null for an unknown id.
    Player* Find(unsigned userId);
    /// For web pages, which know a player by the token of his last login.
    Player* FindByToken(const std::string& token);
    std::vector<Player*> People();  ///< by id
    std::vector<Player*> Bots();    ///< by id; made when first asked for
    std::vector<Player*> Everybody();

    /// A feature's own message for the whole world; empty at first.
    template <class Message>
    Message& Saved() {
        return static_cast<Message&>(features.Open(Message::default_instance()));
    }

    /// Pushes leave after the present command's reply; who is not connected misses them.
    void Push(unsigned userId, int cmd, const google::protobuf::Message& message);
    void PushToAll(int cmd, const google::protobuf::Message& message) { Push(kEverybody, cmd, message); }

    // --- for the frame

    static constexpr unsigned kEverybody = 0, kFirstBot = 5001, kBotCount = 30, kFirstUser = 10001;
    struct Pushed {
        unsigned userId;
        int cmd;
        std::string body;
    };

    const Registry& Features() const { return *registry; }
    ServerSave::World& Record() { return *record; }
    /// An empty one, which the features have not seen yet.
    Player& Add(unsigned userId);
    /// Nobody has had it, not even one whose save is damaged.
    unsigned FreeUserId() const { return nextUser; }
    /// Writes what has changed.
    void Save();

    std::vector<Pushed> pushes;
    std::vector<int> unknownCommands;
    Player* lastLoggedIn = nullptr;  ///< whom control commands mean

private:
    void Load();
    void MakeBots();
    void Write(const std::string& name, const google::protobuf::Message& message, std::string& lastWritten) const;

    const std::string folder;
    std::unique_ptr<Registry> registry;
    std::unique_ptr<ServerSave::World> record;
    FeatureSaves features;
    std::string lastWritten;
    std::map<unsigned, std::unique_ptr<Player>> players;
    unsigned nextUser = kFirstUser;
    bool hasBots = false;
};

}  // namespace Server
