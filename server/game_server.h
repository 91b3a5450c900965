#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Server {
struct Call;
}

struct ServerOptions {
    int gamePort = 0, httpPort = 0;  ///< 0 takes a free one
    std::string data;                ///< folder of the saves
    std::string content;             ///< the game's content, for new players
    std::string packs;               ///< folder with what the resource server offers; none means no update
    bool isReview = true;            ///< clients take the way of app reviews: no resource update, guest accounts
    bool obeysWeb = false;           ///< the page "/control/swallow+2" does what `Control("swallow 2")` does
    bool isVeteran = false;     ///< a new player begins at level 20, past all guides, with creatures and currencies
    bool skipsGuides = false;   ///< a new player meets no guide
    int vipPoints = 0;          ///< that a new player begins with
    bool isEnglish = false;     ///< what it sends in one language only is English in place of Chinese
    bool hasFestivals = true;   ///< else a new world has none until the control command "festival"
    unsigned nonsenseSeed = 0;  ///< unless it is 0, replies and pushes are spoiled: see `Spoiler`
};

/// The stand-in game server: what a client needs to be played alone, and what tests need to trouble it. It listens on
/// this computer only and works on a thread of its own.
class GameServer {
public:
    explicit GameServer(ServerOptions options);
    ~GameServer();

    int GamePort() const;
    int HttpPort() const;

    /// Does what a test asks for; answers with an empty text or with what is wrong. "help" lists the commands.
    std::string Control(const std::string& line);
    /// Runs on the server's thread, for the player who logged in last, and saves; throws what it throws.
    void Visit(const std::function<void(Server::Call&)>& visit);

private:
    class Loop;
    std::unique_ptr<Loop> loop;
};
