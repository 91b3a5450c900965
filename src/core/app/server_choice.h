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

/// A server whose address is built into the program.
struct ServerPreset {
    std::string_view name;    ///< display name
    std::string_view server;  ///< address
};

/// Addresses of the test servers. Builds that are not for the app stores read them from the file test_servers.json in
/// the persistent folder, if there is one, so that several games can run on one computer.
struct TestServers {
    std::string web;
    std::string assets;  ///< not in the file, but derived from `web`
    int gamePort = 0;

    static TestServers Get();

    BOOST_DESCRIBE_CLASS(TestServers, (), (web, gamePort), (), ())
};

/// The servers that this run of the game talks to.
class ServerChoice {
public:
    /// Chooses the servers of this run among those in the reply of the version control. Throws if there is none to
    /// choose.
    static void ParseServerInfo(const ServerAddresses& address, std::string_view currentVersion);

    /// True if `current` is the same version as `compare` or a newer one. Versions are written "1.2.3", and anything
    /// after the third number is ignored. Returns false if one of them is malformed.
    static bool VersionCompare(std::string_view current, std::string_view compare);

    static std::string GetWebServiceURL(std::string_view service);
    static std::string GetWebServiceURL(std::string_view host, std::string_view service);
    static std::string MakeSureURLEndWithSlash(std::string_view url);

    static std::string GameServerHost, WebServer, AssetServer, PushTokenServerHost;
    static constinit int GameServerPort, PushTokenServerPort;
    /// true while the app stores review this version; the game then connects to the test server
    static constinit bool RedirectToReview;
    static constinit std::atomic<bool> UseCachedGameServer;  ///< if false, the next login chooses a game server again

    static const std::array<ServerPreset, 5> GAME_SERVER_LIST, WEB_SERVER_LIST;
    static const std::array<ServerPreset, 3> ASSET_SERVER_LIST;
    static constexpr std::size_t SERVER_INDEX_FOR_REVIEW = 0, SERVER_INDEX_FOR_PUBLISH = 1;
    static constexpr int GAME_SERVER_DEFAULT_PORT = 7001;
    static constexpr std::string_view VERSION_PATERN = R"(\d+(\.\d+){2})", VERSION_SPLIT_CHAR = ".";
    /// rows of `GAME_SERVER_LIST` and `ASSET_SERVER_LIST` that debug builds use
    static constinit std::size_t DebugGameServerIndex, DebugAssetServerIndex;
};
