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

/// The words after the name of a control command; asking for one that is missing or no number throws.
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
    std::string path;  ///< with the query
    std::string body;
};

/// Goods that were paid with real money. A delivery books them, and may change what the client is told.
struct Purchase {
    int type = 0;          ///< a `Recharge_type`
    unsigned value = 0;    ///< the goods; the meaning depends on the type
    unsigned product = 0;  ///< row of ProductIdData
    unsigned ticketId = 0;
    int noticeType = type;         ///< `recharge_type` of the push PurchaseNotify; 0 sends none
    unsigned noticeValue = value;  ///< its `product_id`
};

/// What the features answer and when they want to be called. Functions and lambdas serve alike.
class Registry {
public:
    using Hook = std::function<void(Call&)>;
    using PageSource = std::function<std::optional<std::string>(World&, const WebRequest&)>;

    /// Asks every `Feature` of the program, the basics first, then by name.
    Registry();

    /// The one handler of a report or request, in place of that of the basics. It takes `(Call&, const Event&)` or
    /// `(Call&)` and returns its reply, or nothing for plain success. A `Game_common_status` left at 0 becomes success.
    template <class Function>
    void Command(int cmd, Function handler) {
        Own(cmd, Answering(std::function(handler)));
    }
    /// Adds to a command that somebody else handles: `(Call&, const Event&)`, `(Call&, const Event&, Reply&)` or
    /// `(Call&, Reply&)`.
    template <class Function>
    void After(int cmd, Function addition) {
        additions[cmd].push_back(Adding(std::function(addition)));
    }
    /// Fills the login's game data with what the feature keeps elsewhere; it changes the reply, not the save.
    void Login(std::function<void(Call&, GameProto::Login_data&)> fill);

    /// Adds to the answer that lets a player in.
    void Greeting(std::function<void(Call&, GameProto::Login_response&)> add) { greetings.push_back(std::move(add)); }

    void NewPlayer(Hook hook) { newPlayer.push_back(std::move(hook)); }
    void Veteran(Hook hook) { veteran.push_back(std::move(hook)); }  ///< after all `NewPlayer`
    /// What follows from a bot's number. It runs at each start, so that bots of saved worlds follow when it changes.
    void EachBot(Hook hook) { eachBot.push_back(std::move(hook)); }
    void NewBot(Hook hook) { newBot.push_back(std::move(hook)); }  ///< after all `EachBot`
    /// Runs before each of the player's commands, heartbeats included: compare saved times with `Now()`. Keep it cheap.
    void CatchUp(Hook hook) { catchUp.push_back(std::move(hook)); }

    /// Several features may deliver one `Recharge_type`; each looks whether the value is its own.
    void Delivery(int type, std::function<void(Call&, Purchase&)> book) { deliveries[type].push_back(std::move(book)); }
    /// Lets `Pay` and `Grant` reach a currency that the feature keeps itself.
    void Currency(unsigned id, std::function<std::int64_t(Call&)> get, std::function<void(Call&, std::int64_t)> set) {
        currencies[id] = {std::move(get), std::move(set)};
    }
    /// A control command about the player who logged in last. `usage` begins with its name; it throws what is wrong.
    void Control(const std::string& usage, const std::string& help, std::function<void(Call&, Words&)> obey);
    /// Serves every path that contains this text, in place of the basics; none means that the page does not exist.
    void Page(const std::string& path, PageSource page) { pages[path] = std::move(page); }

    // --- for the frame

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

    /// A handler of the bytes themselves, for a body that is no message.
    void Own(int cmd, Handler handler);

    std::map<int, Handler> handlers;
    std::map<int, std::vector<Addition>> additions;
    std::vector<Hook> newPlayer, veteran, eachBot, newBot, catchUp;
    std::map<int, std::vector<std::function<void(Call&, Purchase&)>>> deliveries;
    std::vector<std::function<void(Call&, GameProto::Login_response&)>> greetings;
    std::map<unsigned, OwnCurrency> currencies;
    std::map<std::string, ControlCommand> controls;
    std::map<std::string, PageSource> pages;
    std::vector<std::string> conflicts;  ///< commands that two features claim; the first by name has them

private:
    static void Parse(const std::string& bytes, google::protobuf::Message& message);
    static std::string Encode(google::protobuf::Message& reply);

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
                return Encode(reply);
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

    std::string registering;            ///< the feature whose turn it is
    std::map<int, std::string> owners;  ///< by command

public:
    /// A reply that holds only a `Game_common_status`; 0 is success.
    static std::string PlainReply(int refusal);
};

/// Makes a feature known: `const Feature feature("shop", Register);` in one of its sources.
class Feature {
public:
    /// The name of what the server does without any feature; their handlers give way.
    static constexpr const char* kBasics = "";

    Feature(const char* name, void (*addTo)(Registry&));
};

}  // namespace Server
