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

/// Returns the start of the day in UTC.
constexpr std::int64_t StartOfDay(std::int64_t seconds) {
    return seconds - seconds % kDay;
}

/// Everything on the server: players, bots, the clock, the config tables, and the data that features save for all
/// players together.
class World {
public:
    /// With an empty folder, nothing is read or saved.
    World(std::string folder, std::string content);
    ~World();

    Tables tables;

    std::int64_t Now() const { return NowMs() / 1000; }
    std::int64_t NowMs() const;

    /// Returns a random number in [least, most]. Every new world gets the same sequence.
    int Random(int least, int most);
    /// Returns the index of a randomly chosen weight; the larger a weight, the more likely it is. -1 if none is above
    /// 0.
    int Draw(const std::vector<int>& weights);

    /// Returns a player or a bot; null for an unknown id.
    Player* Find(unsigned userId);
    /// Finds a player by the token of the last login, which web requests contain.
    Player* FindByToken(const std::string& token);
    std::vector<Player*> People();  ///< by id
    std::vector<Player*> Bots();    ///< by id; created on first use
    std::vector<Player*> Everybody();

    /// Returns the message in which a feature saves its data for the whole world. It is empty at first.
    template <class Message>
    Message& Saved() {
        return static_cast<Message&>(features.Open(Message::default_instance()));
    }

    /// Sends a push after the reply to the current command. Players who are not connected miss it.
    void Push(unsigned userId, int cmd, const google::protobuf::Message& message);
    void PushToAll(int cmd, const google::protobuf::Message& message) { Push(kEverybody, cmd, message); }

    // --- used by server/frame and the connections

    static constexpr unsigned kEverybody = 0, kFirstBot = 5001, kBotCount = 30, kFirstUser = 10001;
    struct Pushed {
        unsigned userId;
        int cmd;
        std::string body;
    };

    const Registry& Features() const { return *registry; }
    ServerSave::World& Record() { return *record; }
    /// Adds an empty player, which the features still have to fill.
    Player& Add(unsigned userId);
    /// Returns an id that was never used, not even in a save that can't be read.
    unsigned FreeUserId() const { return nextUser; }
    /// Writes the changed saves to disk.
    void Save();

    std::vector<Pushed> pushes;
    std::vector<int> unknownCommands;
    Player* lastLoggedIn = nullptr;  ///< the player whom control commands change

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
