#pragma once

#include <array>
#include <atomic>
#include <boost/describe/class.hpp>
#include <string>
#include <string_view>

struct ServerAddresses;

struct ServerConfig {
    std::string host;
    int port = 0;
};

/// A server that this build knows by itself.
struct ServerPreset {
    std::string_view name;    ///< for people
    std::string_view server;  ///< its address
};

/// Where the test servers listen. Builds that are not for the stores read it from the file test_servers.json in the
/// persistent folder, if there is one, so that several games can run on one computer.
struct TestServers {
    std::string web;
    std::string assets;  ///< below the web address; not in the file
    int gamePort = 0;

    static TestServers Get();

    BOOST_DESCRIBE_CLASS(TestServers, (), (web, gamePort), (), ())
};

/// The servers that this run of the game talks to.
class ServerChoice {
public:
    /// Chooses among those that version control offers. Throws when there is none to choose.
    static void ParseServerInfo(const ServerAddresses& address, std::string_view currentVersion);

    /// Whether the current version is this one or newer. Versions are written "1.2.3", and what follows the third
    /// number does not count; anything else counts as older.
    static bool VersionCompare(std::string_view current, std::string_view compare);

    static std::string GetWebServiceURL(std::string_view service);
    static std::string GetWebServiceURL(std::string_view host, std::string_view service);
    static std::string MakeSureURLEndWithSlash(std::string_view url);

    static std::string GameServerHost, WebServer, AssetServer, PushTokenServerHost;
    static constinit int GameServerPort, PushTokenServerPort;
    /// This version is with the stores for review and plays on the test server.
    static constinit bool RedirectToReview;
    static constinit std::atomic<bool> UseCachedGameServer;  ///< false: the next connect picks a server anew

    static const std::array<ServerPreset, 5> GAME_SERVER_LIST, WEB_SERVER_LIST;
    static const std::array<ServerPreset, 3> ASSET_SERVER_LIST;
    static constexpr std::size_t SERVER_INDEX_FOR_REVIEW = 0, SERVER_INDEX_FOR_PUBLISH = 1;
    static constexpr int GAME_SERVER_DEFAULT_PORT = 7001;
    static constexpr std::string_view VERSION_PATERN = R"(\d+(\.\d+){2})", VERSION_SPLIT_CHAR = ".";
    static constinit std::size_t DebugGameServerIndex, DebugAssetServerIndex;  ///< rows for debug builds
};
