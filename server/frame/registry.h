#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "server/frame/call.h"

namespace GameProto {
class Login_data;
class Login_response;
}  // namespace GameProto

namespace Server {

/// Reads the arguments of a control command one after the other. Throws if an argument is missing, or if it is not a
/// number where one is expected.
class Words {
public:
    explicit Words(std::string line) : rest(std::move(line)) {}

    std::string Word();
    std::int64_t Number();
    std::string Rest() { return std::exchange(rest, {}); }
    bool IsEmpty() const { return rest.empty(); }

private:
    std::string rest;
};

struct WebRequest {
    std::string path;  ///< including the query
    std::string body;
};

/// Goods that were bought with real money.
struct Purchase {
    int type = 0;        ///< a `Recharge_type`
    unsigned value = 0;  ///< id of the goods; its meaning depends on `type`
    unsigned ticketId = 0;
    int noticeType = type;  ///< `recharge_type` of the push PurchaseNotify
};

/// Collects the functions by which the features answer commands, deliver purchases, and so on.
class Registry {
public:
    using Hook = std::function<void(Call&)>;
    using PageSource = std::function<std::optional<std::string>(World&, const WebRequest&)>;

    /// Lets each `Feature` of the program register its functions: first those in server/basics, then the others by
    /// name.
    Registry();

    /// Sets the handler of a command. The handler takes `(Call&, const Event&)` or `(Call&)`, and returns the reply or
    /// nothing. If the reply's `Game_common_status` is left at 0, it is sent as success.
    template <class Function>
    void Command(int cmd, Function handler) {
        Own(cmd, Answering(std::function(handler)));
    }
    /// Adds a function that runs after the command's handler, unless the handler has set `call.refusal`. The function
    /// may change the reply. It takes `(Call&, const Event&)`, `(Call&, const Event&, Reply&)` or `(Call&, Reply&)`.
    template <class Function>
    void After(int cmd, Function addition) {
        additions[cmd].push_back(Adding(std::function(addition)));
    }
    /// Registers a function that adds data to the game data that the client loads at the login.
    void Login(std::function<void(Call&, GameProto::Login_data&)> fill);

    /// Registers a function that adds data to the answer to a successful login.
    void Greeting(std::function<void(Call&, GameProto::Login_response&)> add) { greetings.push_back(std::move(add)); }

    void NewPlayer(Hook hook) { newPlayer.push_back(std::move(hook)); }
    /// Registers a function that runs for new players who start at a high level, after all `NewPlayer` functions.
    void Veteran(Hook hook) { veteran.push_back(std::move(hook)); }
    /// Registers a function that runs for every bot each time the server starts, so that bots from old saves are
    /// updated, too.
    void EachBot(Hook hook) { eachBot.push_back(std::move(hook)); }
    /// Registers a function that runs once for each new bot, after all `EachBot` functions.
    void NewBot(Hook hook) { newBot.push_back(std::move(hook)); }
    /// Registers a function that checks the saved data each time the server starts. It takes `(World&)`, or `(Call&)`
    /// to run for each person.
    void EachStart(std::function<void(World&)> check) { eachStart.push_back(std::move(check)); }
    void EachStart(Hook check);
    /// Registers a function that runs before the player's first command of a day (UTC). For counts per day, use
    /// `SavedForRound` instead, which needs no reset.
    void NewDay(Hook hook) { newDay.push_back(std::move(hook)); }
    /// Registers a function that runs before each of the player's commands, even heartbeats, so it must be fast.
    void CatchUp(Hook hook) { catchUp.push_back(std::move(hook)); }

    /// Registers a function that delivers purchases of this `Recharge_type`. It must ignore purchases whose `value`
    /// belongs to another feature.
    void Delivery(int type, std::function<void(Call&, Purchase&)> book) { deliveries[type].push_back(std::move(book)); }
    /// Registers a currency whose amount the feature saves itself. `Amount`, `Pay` and `Grant` then call `get` and
    /// `set`.
    void Currency(unsigned id, std::function<std::int64_t(Call&)> get, std::function<void(Call&, std::int64_t)> set) {
        currencies[id] = {std::move(get), std::move(set)};
    }
    /// Adds a control command (see `GameServer::Control`), which acts for the player who logged in last, or for the
    /// newest player if nobody has logged in since the server started. `usage` begins with the command's name. `obey`
    /// throws to report an error.
    void Control(const std::string& usage, const std::string& help, std::function<void(Call&, Words&)> obey);
    /// Registers a function that answers web requests whose path contains `path`. It returns nullopt if the page does
    /// not exist.
    void Page(const std::string& path, PageSource page) { pages[path] = std::move(page); }

    // --- used by server/frame and the connections

    using Handler = std::function<std::string(Call&, const std::string& body)>;
    using Addition = std::function<void(Call&, const std::string& body, std::string& reply)>;
    struct OwnCurrency {
        std::function<std::int64_t(Call&)> get;
        std::function<void(Call&, std::int64_t)> set;
    };
    struct ControlCommand {
        std::string help;
        std::function<void(Call&, Words&)> obey;
    };

    /// Like `Command`, but the handler gets the body as bytes and returns the reply as bytes.
    void Own(int cmd, Handler handler);

    std::map<int, Handler> handlers;
    std::map<int, std::vector<Addition>> additions;
    std::vector<Hook> newPlayer, veteran, eachBot, newBot, newDay, catchUp;
    std::vector<std::function<void(World&)>> eachStart;
    std::map<int, std::vector<std::function<void(Call&, Purchase&)>>> deliveries;
    std::vector<std::function<void(Call&, GameProto::Login_response&)>> greetings;
    std::map<unsigned, OwnCurrency> currencies;
    std::map<std::string, ControlCommand> controls;
    std::map<std::string, PageSource> pages;
    /// Error messages about commands that two features handle.
    std::vector<std::string> conflicts;

private:
    static void Parse(const std::string& bytes, google::protobuf::Message& message);
    static std::string Encode(google::protobuf::Message& reply, int refusal);

    template <class Message>
    static Message Read(const std::string& bytes) {
        Message message;
        Parse(bytes, message);
        return message;
    }
    template <class Reply, class... Event>
    static Handler Answering(std::function<Reply(Call&, const Event&...)> handler) {
        return [handler](Call& call, [[maybe_unused]] const std::string& body) {
            if constexpr (std::is_void_v<Reply>) {
                handler(call, Read<Event>(body)...);
                return PlainReply(call.refusal);
            } else {
                Reply reply = handler(call, Read<Event>(body)...);
                return Encode(reply, call.refusal);
            }
        };
    }
    template <class Message>
    static Addition Adding(std::function<void(Call&, Message&)> addition) {
        return [addition](Call& call, const std::string& body, std::string& reply) {
            auto message = Read<std::remove_const_t<Message>>(std::is_const_v<Message> ? body : reply);
            addition(call, message);
            if (!std::is_const_v<Message>) reply = message.SerializeAsString();
        };
    }
    template <class Event, class Reply>
    static Addition Adding(std::function<void(Call&, const Event&, Reply&)> addition) {
        return [addition](Call& call, const std::string& body, std::string& reply) {
            auto message = Read<Reply>(reply);
            addition(call, Read<Event>(body), message);
            reply = message.SerializeAsString();
        };
    }

    std::string registering;            ///< name of the feature that is being registered
    std::map<int, std::string> owners;  ///< name of the feature that handles each command

public:
    /// Returns a reply that contains only the status `refusal`, a `Game_common_status`; 0 is sent as success.
    static std::string PlainReply(int refusal);
};

/// Registers a feature: `const Feature feature("shop", Register);` in one of its sources.
class Feature {
public:
    /// The name of all features in server/basics. Other features may replace their handlers.
    static constexpr const char* kBasics = "";

    Feature(const char* name, void (*addTo)(Registry&));
};

}  // namespace Server
