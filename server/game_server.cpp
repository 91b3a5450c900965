/*
 * Runs the game server on a thread of its own, with one port for game connections and one for web
 * pages, both reachable only from the same machine. Loop owns the world, the sessions and the
 * switches that make the server misbehave on demand. Its accept handlers and the jobs that
 * GameServer posts through Run take turns on that thread, so they share this state without locks.
 * Control lines reach Obey from Control or, if the options allow it, from a web path. Jobs and the
 * pages of features are followed by SendPushes, which saves the world before it sends the waiting
 * pushes.
 */
#include "server/game_server.h"

#include <google/protobuf/text_format.h>

#include <algorithm>
#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>
#include <charconv>
#include <future>
#include <thread>
#include <vector>

#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "protocol/messages.h"
#include "protocol/parse.h"
#include "server/accounts/accounts.h"
#include "server/basics/fixed_pages.h"
#include "server/frame/dispatch.h"
#include "server/frame/save.pb.h"
#include "server/line/pack_shelf.h"
#include "server/line/session.h"
#include "server/line/switches.h"
#include "server/line/web_service.h"

namespace asio = boost::asio;
using asio::ip::tcp;
using namespace Server;

class GameServer::Loop {
public:
    // The thread starts last, when the members are complete and both accepts are waiting. accounts
    // gets this->options because the parameter of the same name belongs to the caller.
    explicit Loop(const ServerOptions& options)
        : game(context, Here(options.gamePort)),
          web(context, Here(options.httpPort)),
          options(options),
          world(options.data, options.content),
          accounts(world, this->options),
          packs(options.packs),
          host{world, accounts, switches, [this] { SendPushes(); },
               [this](const Session& login) { EndOtherSessions(login); }} {
        world.tables.isEnglish = options.isEnglish;
        switches.spoiler.Begin(options.nonsenseSeed);
        AcceptGame();
        AcceptWeb();
        thread = std::thread([this] { context.run(); });
    }
    ~Loop() {
        // The thread must end before the members it uses are destroyed, and destroying a
        // std::thread that was not joined would terminate the program.
        context.stop();
        thread.join();
    }

    /// Runs a job on the server's thread and waits for its end. Throws what the job throws.
    void Run(const std::function<void()>& job) {
        // The task keeps an exception of the job for done.get(), which throws it in the calling
        // thread; SendPushes is then skipped. Never call this from the server's own thread, which
        // would wait for itself forever.
        std::packaged_task<void()> task([&] {
            job();
            SendPushes();
        });
        std::future<void> done = task.get_future();
        asio::post(context, std::move(task));
        done.get();
    }

    std::string Obey(const std::string& line);
    Call LastPlayer();

    // Asks the acceptor, not the options: for port 0 the system picks a free port, and only the
    // acceptor knows it.
    int GamePort() const { return game.local_endpoint().port(); }
    int HttpPort() const { return web.local_endpoint().port(); }

private:
    static tcp::endpoint Here(int port) { return {asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(port)}; }

    void AcceptGame() {
        game.async_accept([this](boost::system::error_code error, tcp::socket socket) {
            // Closed sessions go first, so that only open ones count. At 100, one stranger makes
            // room for the newcomer; if all of them have logged in, nobody is closed and the
            // newcomer is let in as well. While isGameDown is set, the socket is dropped at the
            // end of the handler, which closes it.
            std::erase_if(sessions, [](const auto& session) { return !session->IsOpen(); });
            if (sessions.size() >= kMostConnections) EndAStranger();
            if (!error && !switches.isGameDown) {
                sessions.push_back(std::make_shared<Session>(std::move(socket), host));
                sessions.back()->Read();
            }
            // One async_accept takes one connection, so the handler must ask for the next, also
            // after an error.
            AcceptGame();
        });
    }
    void AcceptWeb() {
        web.async_accept([this](boost::system::error_code error, tcp::socket socket) {
            // With 99 requests in progress use_count is 100, and one more gets in; with 100 it is
            // 101, and the socket is closed without an answer. The copy in the callback below does
            // the counting, although nothing reads it.
            const bool hasRoom = webVisits.use_count() <= kMostConnections;
            if (!error && hasRoom) {
                ServeWeb(std::move(socket),
                         [this, visit = webVisits](const std::string& path, const std::string& body) {
                             return Answer(path, body);
                         });
            }
            AcceptWeb();
        });
    }
    /// Closes the oldest connection on which nobody has logged in, to make room for a new one. Players stay connected.
    void EndAStranger() {
        // New sessions are added at the end, so the first match is the oldest.
        const auto stranger = std::ranges::find(sessions, nullptr, &Session::LoggedIn);
        if (stranger == sessions.end()) return;
        (*stranger)->Close();
        sessions.erase(stranger);
    }

    void CloseSessions() {
        // The sessions stay in the list; AcceptGame removes the closed ones when the next
        // connection comes.
        for (const auto& session : sessions) session->Close();
    }
    void EndOtherSessions(const Session& login) {
        for (const auto& session : sessions) {
            // The login must already have its player. Otherwise both sides would be null for
            // strangers, and all of them would be logged out.
            if (session.get() != &login && session->LoggedIn() == login.LoggedIn()) session->LogOut();
        }
    }

    std::optional<WebPage> Answer(const std::string& path, const std::string& body);
    std::optional<std::string> Page(const std::string& path, const std::string& body);
    std::string VersionControl() const;
    std::string Help() const;
    void MoveClock(std::int64_t seconds);
    void Push(unsigned userId, Words& words);
    void SendPushes();

    // The order of the members matters, as they are built from top to bottom: the acceptors need
    // context, accounts needs world and options, and host is made from the members above it.
    asio::io_context context{1};
    tcp::acceptor game, web;
    const ServerOptions options;
    World world;
    Accounts accounts;
    PackShelf packs;
    Switches switches;
    Session::Host host;
    std::vector<std::shared_ptr<Session>> sessions;
    static constexpr unsigned kMostConnections = 100;
    /// Each web request in progress holds a copy of this pointer, so `use_count` is their number plus 1.
    const std::shared_ptr<int> webVisits = std::make_shared<int>();
    std::thread thread;
};

namespace {

// Covers only the commands built into Obey and has to be kept in step with it by hand; Help adds
// those of the features.
constexpr const char* kHelp =
    "status N        refuse the next report with this status\n"
    "index-error     say at the next report that one is missing, and end the connection\n"
    "drop-before     end the connection instead of storing the next report\n"
    "drop-after      end it after storing the next report, without an answer\n"
    "swallow N       store so many reports without an answer\n"
    "deaf 0|1        hear nothing at all; 0 also ends all connections\n"
    "silent 0|1      do not answer the heartbeat\n"
    "split 0|1       send every byte by itself\n"
    "join N          answer reports in groups of N\n"
    "drop-at CMD     end the connection when this command comes next\n"
    "game-down 0|1   end every new connection at once\n"
    "web-down 0|1    have no pages\n"
    "hold-page [NAME]  do what this web page is asked for, and answer once no page is held\n"
    "maintenance 0|1 let nobody in, and say why\n"
    "update 0|1      want a version that nobody has\n"
    "newer 0|1       offer such a version, and let the old one in\n"
    "announce 0|1    have an announcement\n"
    "refuse-login N  refuse the next login with this status\n"
    "deletes-in N    say at the next login that the account is deleted in N seconds\n"
    "no-game-data    answer the next request for the game without it\n"
    "ask-identity 0|1 know no birthdate of those who have not passed the identity check\n"
    "refuse-identity N  answer the next identity check with this status\n"
    "age N           say at each login that the player is N years old; 0 ends it\n"
    "log-user ID     have this player's game keep its log on after the login\n"
    "nonsense SEED [N]  spoil one field of most replies and pushes, or up to N of a large one; seed 0 ends it\n"
    "garden FILE     let new players begin in this garden, as scripts/make-veteran writes one\n"
    "spare-line      spoil no status, nor anything else that ends the connection\n"
    "spoiled         list what was spoiled since the last time\n"
    "packs           list the files of packs that were asked for since the last time\n"
    "spoil-pack N HOW  spoil the N-th of them from now on: damage, cut, shorten\n"
    "heard           list the commands that came since the last time\n"
    "drop            end every connection\n"
    "elsewhere       say that the account is played elsewhere\n"
    "push CMD TYPE TEXT   send a message of the game's schema, in protobuf's text form\n"
    "push-to USER CMD TYPE TEXT   the same to one player\n"
    "clock SECONDS   move the server's clock; a client learns of it when it next asks for the time\n"
    "unknown         list the commands since the last time that nobody has handled\n";

// Obey finds these switches by name and sets them through the member pointer, so a new one needs
// an entry here but no branch there.
constexpr std::pair<std::string_view, bool Switches::*> kFlags[] = {
    {"index-error", &Switches::indexError},    {"drop-before", &Switches::dropBefore},
    {"drop-after", &Switches::dropAfter},      {"deaf", &Switches::isDeaf},
    {"silent", &Switches::isSilent},           {"split", &Switches::splits},
    {"game-down", &Switches::isGameDown},      {"web-down", &Switches::isWebDown},
    {"maintenance", &Switches::isMaintained},  {"update", &Switches::needsUpdate},
    {"announce", &Switches::announces},        {"newer", &Switches::hasUpdate},
    {"ask-identity", &Switches::asksIdentity}, {"no-game-data", &Switches::hasNoGameData},
};
// Unlike the flags above, these need a number on the line; without one, Words throws and the
// switch keeps its value.
constexpr std::pair<std::string_view, int Switches::*> kNumbers[] = {
    {"swallow", &Switches::swallow},      {"join", &Switches::joins},
    {"drop-at", &Switches::dropAt},       {"refuse-login", &Switches::loginStatus},
    {"deletes-in", &Switches::deletesIn}, {"age", &Switches::age},
    {"log-user", &Switches::loggedUser},  {"refuse-identity", &Switches::identityStatus},
};

constexpr const char* kAnnouncements =
    R"([{"title":"欢迎","content":"精灵们已经在花园里等你了。","title_en":"Welcome",)"
    R"("content_en":"The spirits are waiting for you in the garden."}])";

std::string TakeList(std::vector<int>& commands) {
    std::string list;
    // The exchange empties the list, so each entry is reported once: 5 and 12 give "5 12 ", and
    // the next report starts afresh.
    for (const int cmd : std::exchange(commands, {})) list += std::to_string(cmd) + " ";
    return list;
}

}  // namespace

std::optional<WebPage> GameServer::Loop::Answer(const std::string& path, const std::string& body) {
    // A pack is returned at once, so hold-page has no effect on it.
    if (auto pack = switches.isWebDown ? std::nullopt : packs.Find(path)) return pack;
    std::optional<WebPage> page = Page(path, body);
    // The page keeps this function beyond the end of Answer, so it holds a copy of the path, but
    // reads the switch anew at each call. The check for an empty name is needed because an empty
    // string is found in every path.
    const auto isHeld = [this, path] {
        return !switches.heldPage.empty() && path.find(switches.heldPage) != std::string::npos;
    };
    if (page) page->isHeld = isHeld;
    return page;
}

std::optional<std::string> GameServer::Loop::Page(const std::string& path, const std::string& body) {
    constexpr std::string_view kControl = "/control/";
    // Stands before the check of isWebDown, so that "web-down 0" can still arrive over the web.
    // The path "/control/drop-at+5" becomes the line "drop-at 5".
    if (options.obeysWeb && path.starts_with(kControl)) {
        std::string line = path.substr(kControl.size());
        std::ranges::replace(line, '+', ' ');
        const bool isObeyed = Obey(line).empty();
        SendPushes();
        return isObeyed ? std::optional<std::string>("") : std::nullopt;
    }
    if (switches.isWebDown) return {};
    // The first part that occurs in the path decides, in the order of the map, even if its
    // function returns nullopt. The built-in pages below are reached only if no part matches. What
    // the page changed is saved before its text is returned.
    for (const auto& [part, page] : world.Features().pages) {
        if (path.find(part) == std::string::npos) continue;
        const std::optional<std::string> text = page(world, {path, body});
        SendPushes();
        return text;
    }
    if (path.find("versionControl") != std::string::npos) return VersionControl();
    if (path.find("announcement") != std::string::npos) return switches.announces ? kAnnouncements : "null";
    if (path.ends_with("/helpInfo")) return kHelpInfo;
    if (path.ends_with("/TextFilter.json")) return kAdvertRules;
    if (path.ends_with("/AssetPack/versionInfo.txt")) return "";  // no packs to update
    return {};
}

std::string GameServer::Loop::VersionControl() const {
    constexpr const char *kAny = "0.0.1", *kNone = "999.0.0";
    // The numbers in braces are the positions of the arguments below. kNone serves as a version
    // that nobody has: "update" demands it in limit_num, while "newer" only offers it in
    // latest_version. The reopening time is an hour ahead of the world's clock, which "clock" may
    // have moved.
    return Format(
        R"({"connect_addr":{"addr":["127.0.0.1:{0}"],"res_addr":["http://127.0.0.1:{1}/"],)"
        R"("web_addr":"http://127.0.0.1:{1}/"},"control_status":{2},"limit_num":"{3}","review_num":"{4}",)"
        R"("log_user_list":"{5}","latest_version":"{6}",)"
        R"("update_url":"http://127.0.0.1:{1}/update","Cn_announce":"花园正在维护，预计[time#{7}]重新开放。",)"
        R"("En_announce":"The garden is closed for maintenance. It should open again at [time#{7}]."})",
        GamePort(), HttpPort(), switches.isMaintained ? 1 : 0, switches.needsUpdate ? kNone : kAny,
        options.isReview ? kAny : kNone, switches.loggedUser, switches.hasUpdate ? kNone : "", world.Now() + 3600);
}

std::string GameServer::Loop::Help() const {
    std::string help = kHelp;
    for (const auto& [name, command] : world.Features().controls) help += command.help + "\n";
    return help;
}

Call GameServer::Loop::LastPlayer() {
    if (world.lastLoggedIn) return {world, *world.lastLoggedIn};
    if (world.People().empty()) throw std::runtime_error("there is no player yet");
    // People is sorted by id, so the last one has the highest. Bots are not among them, so a world
    // with nothing but bots throws above.
    return {world, *world.People().back()};
}

// Returns an empty string if the line was obeyed, and otherwise the requested text or an error;
// missing or wrong arguments throw. Built-in names are tried first, so a feature's command of the
// same name would not be reached.
std::string GameServer::Loop::Obey(const std::string& line) {
    Words words(line);
    const std::string command = words.Word();
    if (command == "help") return Help();
    if (command == "heard") return TakeList(switches.heard);
    if (command == "spoiled") return switches.spoiler.TakeReport();
    if (command == "unknown") return TakeList(world.unknownCommands);
    if (command == "packs") return packs.TakeAsked();
    // Messages that were sent to the deaf server may still be unread. End their connections, so that they stay lost.
    if (command == "deaf" && switches.isDeaf) CloseSessions();
    // Comes after the test for "deaf" above, which needs the old value. "silent" and "silent 1"
    // switch on, "silent 0" switches off.
    for (const auto& [name, flag] : kFlags) {
        if (name != command) continue;
        switches.*flag = words.IsEmpty() || words.Number() != 0;
        return "";
    }
    for (const auto& [name, number] : kNumbers) {
        if (name != command) continue;
        switches.*number = static_cast<int>(words.Number());
        return "";
    }
    if (command == "status") {
        switches.status = words.Number();
    } else if (command == "hold-page") {
        switches.heldPage = words.IsEmpty() ? "" : words.Word();
    } else if (command == "nonsense") {
        // The seed gets its own statement because C++ does not fix the order in which arguments
        // are evaluated. "nonsense 7" calls Begin(7, 1), and "nonsense 7 4" calls Begin(7, 4).
        const auto seed = static_cast<unsigned>(words.Number());
        switches.spoiler.Begin(seed, words.IsEmpty() ? 1 : static_cast<int>(words.Number()));
    } else if (command == "spoil-pack") {
        // Read before the call for the same reason: the number precedes the word on the line.
        const auto n = static_cast<int>(words.Number());
        packs.Spoil(n, words.Word());
    } else if (command == "spare-line") {
        switches.spoiler.SpareLine();
    } else if (command == "drop") {
        CloseSessions();
    } else if (command == "elsewhere") {
        for (const auto& session : sessions) session->LogOut();
    } else if (command == "push") {
        Push(World::kEverybody, words);
    } else if (command == "push-to") {
        Push(words.Number(), words);
    } else if (command == "garden") {
        // Rest, unlike Word, allows spaces in the path. The file is read now, so later changes to
        // it have no effect until the command is repeated.
        accounts.garden = ReadFile(words.Rest());
    } else if (command == "clock") {
        MoveClock(words.Number());
    } else if (world.Features().controls.contains(command)) {
        // Throws if there is no player yet, whatever the command does. The words that are left
        // after the name go to the feature.
        Call call = LastPlayer();
        world.Features().controls.at(command).obey(call, words);
    } else {
        return "unknown: " + line;
    }
    return "";
}

void GameServer::Loop::MoveClock(std::int64_t seconds) {
    // The step is added to the offset, so "clock 86400" sent twice moves two days. The offset is
    // part of the world's record and thus outlasts a restart if saves are kept. Connected players
    // catch up after the change, so that this happens at the new time.
    world.Record().set_clock_offset(world.Record().clock_offset() + seconds);
    for (const auto& session : sessions) {
        if (session->IsOpen() && session->LoggedIn()) CatchUp(world, *session->LoggedIn());
    }
}

void GameServer::Loop::Push(unsigned userId, Words& words) {
    const auto cmd = static_cast<int>(words.Number());
    // The text is taken with Rest because protobuf's text form contains spaces: after "12 Type a:
    // 1 b: 2" has lost its first two words, "a: 1 b: 2" is parsed as a whole.
    const std::string type = words.Word(), text = words.Rest();
    const auto message = NewMessage(type);
    if (!message) throw std::invalid_argument("no message " + type);
    if (!google::protobuf::TextFormat::ParseFromString(text, message.get())) {
        throw std::invalid_argument("no " + type + ": " + text);
    }
    // This only queues the message; it goes out with the SendPushes that follows Obey.
    world.Push(userId, cmd, *message);
}

/// Saves the world before sending the waiting pushes, so that clients never learn of unsaved changes.
void GameServer::Loop::SendPushes() {
    world.Save();
    // The queue is emptied before sending, so no push goes out twice. If Save throws, it is still
    // full and waits for the next call. A push to everybody also reaches connections on which
    // nobody has logged in.
    for (const auto& [userId, cmd, body] : std::exchange(world.pushes, {})) {
        for (const auto& session : sessions) {
            const Player* player = session->LoggedIn();
            if (userId == World::kEverybody || (player && player->Id() == userId)) session->Push(cmd, body);
        }
    }
}

GameServer::GameServer(ServerOptions options) : loop(std::make_unique<Loop>(options)) {}
// Defined here because the unique_ptr can destroy a Loop only where the class is complete.
GameServer::~GameServer() = default;
int GameServer::GamePort() const {
    return loop->GamePort();
}
int GameServer::HttpPort() const {
    return loop->HttpPort();
}
std::string GameServer::Control(const std::string& line) {
    std::string answer;
    try {
        // The lambda may refer to locals of this thread, since Run returns only when the job is
        // done. An error comes back as text like any other answer, so only an empty string tells
        // of success.
        loop->Run([&] { answer = loop->Obey(line); });
    } catch (const std::exception& error) {
        return error.what();
    }
    return answer;
}
void GameServer::Visit(const std::function<void(Call&)>& visit) {
    // The visit runs on the server's thread and must not call Control or Visit itself, which would
    // block. Its changes are saved before Run returns, and its exceptions reach the caller.
    loop->Run([&] {
        Call call = loop->LastPlayer();
        visit(call);
    });
}
