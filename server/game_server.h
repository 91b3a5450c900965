#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Server {
struct Call;
}

struct ServerOptions {
    int gamePort = 0, httpPort = 0;  ///< 0: any free port
    std::string data;                ///< folder of the saves
    std::string content;             ///< the game's content folder
    std::string packs;               ///< folder of the asset packs that clients download; empty: no updates
    bool isReview = true;            ///< clients behave as in an app store's review: no resource update, guest accounts
    bool obeysWeb = false;      ///< if true, web requests run control commands: "/control/swallow+2" runs "swallow 2"
    bool isVeteran = false;     ///< new players begin at level 20, past all guides, with creatures and currencies
    bool skipsGuides = false;   ///< new players see no guide
    int vipPoints = 0;          ///< VIP points of new players
    bool isEnglish = false;     ///< if true, the server writes its texts in English instead of Chinese
    bool hasFestivals = true;   ///< if false, a new world has no festivals until the command "festival" starts one
    unsigned nonsenseSeed = 0;  ///< if not 0, replies and pushes get wrong values on purpose; see `Spoiler`
};

/// A local game server, for playing alone and for tests. Control commands can make it misbehave on purpose. It accepts
/// connections from this computer only, and runs on a thread of its own.
class GameServer {
public:
    explicit GameServer(ServerOptions options);
    ~GameServer();

    int GamePort() const;
    int HttpPort() const;

    /// Carries out a control command, such as "swallow 2". Returns its output, which is empty for most commands, or an
    /// error message. "help" lists the commands.
    std::string Control(const std::string& line);
    /// Runs a function on the server's thread, and saves. The function acts for the player who logged in last, or for
    /// the newest player if nobody has logged in since the server started. Throws what the function throws, or if there
    /// is no player yet.
    void Visit(const std::function<void(Server::Call&)>& visit);

private:
    class Loop;
    std::unique_ptr<Loop> loop;
};
