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
constexpr std::int64_t kServerZone = 8 * kHour;  ///< how far the server's time zone is ahead of UTC

/// Returns the start of the day in UTC.
constexpr std::int64_t StartOfDay(std::int64_t seconds) {
    return seconds - seconds % kDay;
}

/// Everything on the server: players, bots, the clock, the config tables, and the data that features save for all
/// players together.
class World {
public:
    /// `folder` is the path of the saves; if the path is empty, nothing is loaded or saved. `content` is the game's
    /// content folder.
    World(std::string folder, std::string content);
    ~World();

    Tables tables;

    std::int64_t Now() const { return NowMs() / 1000; }
    std::int64_t NowMs() const;

    /// Returns a random number in [least, most]. Every new world gets the same sequence.
    int Random(int least, int most);
    /// Returns a random index; a larger weight makes an index more likely. -1 if no weight is above 0.
    int Draw(const std::vector<int>& weights);

    /// Returns a player or a bot; null for an unknown id.
    Player* Find(unsigned userId);
    /// Finds a player by the login token in a web request.
    Player* FindByToken(const std::string& token);
    std::vector<Player*> People();     ///< sorted by id
    std::vector<Player*> Bots();       ///< sorted by id; created on first use
    std::vector<Player*> Everybody();  ///< all bots, and the people whose accounts are not deleted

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
    /// Adds a player without data. The caller must then run the features' hooks for new players or bots.
    Player& Add(unsigned userId);
    /// Returns an id that was never used.
    unsigned FreeUserId() const { return nextUser; }
    /// Writes all changed data to disk.
    void Save();

    std::vector<Pushed> pushes;
    std::vector<int> unknownCommands;
    /// Control commands such as "give" act on this player; if it is null, on the player with the highest id.
    Player* lastLoggedIn = nullptr;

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
