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

/// Addresses of the test servers. The file test_servers.json in the persistent folder can replace them, except in
/// builds for the app stores.
struct TestServers {
    std::string web;
    std::string assets;  ///< asset server that belongs to `web`; never read from the file
    int gamePort = 0;

    static TestServers Get();

    BOOST_DESCRIBE_CLASS(TestServers, (), (web, gamePort), (), (assets))
};

/// The servers that this run of the game talks to.
class ServerChoice {
public:
    /// Chooses this run's servers from the web service's reply. Throws if there is no game server for the player, or if
    /// a server's address is invalid.
    static void ParseServerInfo(const ServerAddresses& address, std::string_view currentVersion);

    /// True if `current` is the same version as `compare` or a newer one. Both must be written like "1.2.3"; the result
    /// is false if one of the three numbers is missing.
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
    /// The servers of debug builds: an index into `WEB_SERVER_LIST` (not `GAME_SERVER_LIST`), and one into
    /// `ASSET_SERVER_LIST`.
    static constinit std::size_t DebugGameServerIndex, DebugAssetServerIndex;
};
