/*
 * Turns the server's list of addresses into the game, asset, web and push token servers that the
 * rest of the game reads from the static members of ServerChoice. ParseServerInfo runs the four
 * choices in a fixed order, because the web server may be derived from the game server. Malformed
 * addresses and empty lists are reported by exceptions. The file also holds the preset servers for
 * tests, the version comparison and helpers that join URLs.
 */
#include "account/web/server_choice.h"

#include <filesystem>
#include <map>
#include <stdexcept>
#include <vector>

#include "account/platform/zorv_game_call_native.h"
#include "account/web/version_reply.h"
#include "core/app/game_config.h"
#include "core/build_settings.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/parts.h"
#include "engine/base/random.h"
#include "engine/base/regex.h"

std::string ServerChoice::GameServerHost, ServerChoice::WebServer, ServerChoice::AssetServer,
    ServerChoice::PushTokenServerHost;
constinit int ServerChoice::GameServerPort = 0, ServerChoice::PushTokenServerPort = 0;
constinit bool ServerChoice::RedirectToReview = false;
constinit std::atomic<bool> ServerChoice::UseCachedGameServer = false;
constinit std::size_t ServerChoice::DebugGameServerIndex = 0, ServerChoice::DebugAssetServerIndex = 0;

namespace {

constexpr std::string_view kDefaultCountry = "US";
constexpr std::size_t kTestAssets = 0;  ///< row of `ASSET_SERVER_LIST`

// Pairs names and addresses by position: for "a b c", the first name gets "a" and the second gets
// "b".
template <std::size_t N>
constexpr std::array<ServerPreset, N> Presets(std::array<std::string_view, N> names, std::string_view servers) {
    std::array<ServerPreset, N> presets;
    for (std::size_t i = 0; i < N; ++i) presets[i] = {names[i], TakePart(servers, " ")};
    return presets;
}

// Splits the text and drops empty pieces, so "1..2" split at "." gives "1" and "2". The pieces are
// views, so the text must outlive them.
std::vector<std::string_view> FilledPieces(std::string_view text, std::string_view marks) {
    std::vector<std::string_view> pieces;
    while (!text.empty()) pieces.push_back(TakePart(text, marks));
    std::erase(pieces, "");
    return pieces;
}

// "host:9000" gives the host "host" and the port 9000. Text without a port, or with one that is
// not a number, throws. The size is checked first because pieces[1] would not exist otherwise.
ServerConfig ReadServer(const std::string& text) {
    const auto pieces = FilledPieces(text, ":");
    if (const auto port = pieces.size() < 2 ? std::nullopt : ReadNumber<int>(pieces[1])) {
        return {std::string(pieces[0]), *port};
    }
    throw std::runtime_error("bad server address \"" + text + "\"");
}

// Returns a reference into the list, so the list must outlive its use. An empty list has no
// element to refer to and throws.
template <class T>
const T& PickAny(const std::vector<T>& list) {
    if (list.empty()) throw std::runtime_error("an empty list of servers");
    return list[static_cast<std::size_t>(RandomInt(0, static_cast<int>(list.size())))];
}

ServerConfig PickForCountry(const std::vector<ServerAddresses::CountryServers>& groups) {
    // Holds views and pointers into the groups, and is therefore used only within this call.
    std::map<std::string_view, const std::vector<std::string>*> serverConfigDict;
    for (const auto& group : groups) {
        // If a country occurs in several groups, try_emplace keeps the first one.
        for (const std::string& country : group.country) serverConfigDict.try_emplace(country, &group.addr_list);
    }
    const std::string country = ZorvGameCallNative::GetCountryShortName();
    Debug::Log("用户设备当前设置的国家：" + country);
    auto found = serverConfigDict.find(country);
    if (found != serverConfigDict.end()) {
        Debug::Log("用户设备当前设置的国家在配置中");
    } else {
        Debug::Log("用户设备当前设置的国家不在配置中，将连接默认配置（美国对应的节点）");
        // The default country may be missing from the list too, so the result is checked again
        // below.
        found = serverConfigDict.find(kDefaultCountry);
    }
    if (found == serverConfigDict.end()) throw std::runtime_error("no servers for this country, nor for any");
    return ReadServer(PickAny(*found->second));
}

void ChooseGameServer(const ServerAddresses& address) {
    // Starts with the present server, which is how UseCachedGameServer keeps it. The order of
    // precedence is the review server, the cached one, new_addr by country, and last addr. The
    // result is stored only at the end, so an exception leaves the old host and port in place.
    ServerConfig server{ServerChoice::GameServerHost, ServerChoice::GameServerPort};
    if (ServerChoice::RedirectToReview) {
        Debug::Log("重定向到测试服");
        server = {std::string(ServerChoice::GAME_SERVER_LIST[ServerChoice::SERVER_INDEX_FOR_REVIEW].server),
                  TestServers::Get().gamePort};
    } else if (!ServerChoice::UseCachedGameServer) {
        // If new_addr is present, addr is not used, not even when no country fits.
        server = address.new_addr ? PickForCountry(*address.new_addr) : ReadServer(PickAny(address.addr));
    }
    ServerChoice::GameServerHost = server.host;
    ServerChoice::GameServerPort = server.port;
    Debug::LogFormat("游戏服务器选择结果：{0}:{1}", server.host, server.port);
}

void ChooseAssetServer(const ServerAddresses& address, std::string_view currentVersion) {
    std::string& chosen = ServerChoice::AssetServer;
    if (GameConfig::DebugEnabled()) {
        const std::size_t row = ServerChoice::DebugAssetServerIndex;
        if (row == kTestAssets) {
            chosen = TestServers::Get().assets;
        } else {
            // An index outside the list makes at() throw.
            chosen = ServerChoice::ASSET_SERVER_LIST.at(row).server;
        }
    } else if (!address.new_resource.empty()) {
        // Cleared first, so that a version without an entry ends with an empty address, which
        // ResUpdateMgr::Init takes as "no update". With entries for 1.2.0 and 1.3.0, version 1.4.0
        // gets none.
        chosen.clear();
        for (const auto& [version, resource] : address.new_resource) {
            if (version != currentVersion) continue;
            chosen = resource;
            Debug::LogFormat("资源服务器版本号匹配成功，版本号：{0}，资源地址：{1}", version, resource);
            break;
        }
    } else if (!address.res_addr.empty()) {
        chosen = PickAny(address.res_addr);
    }
    Debug::Log("资源服务器选择结果：" + chosen);
}

void ChooseWebServer(const ServerAddresses& address) {
    // Uses the host that ChooseGameServer has just stored, so that function must run first.
    std::string server = address.web_addr.value_or("https://" + ServerChoice::GameServerHost);
    // Without web_addr, the address already comes from the review server's host, so only an
    // address that was sent has to be replaced.
    if (address.web_addr && ServerChoice::RedirectToReview) {
        server = TestServers::Get().web;
    }
    ServerChoice::WebServer = ServerChoice::MakeSureURLEndWithSlash(server);
    Debug::Log("Web服务器选择结果：" + ServerChoice::WebServer);
}

void ChoosePushTokenServer(const ServerAddresses& address) {
    // The host and port keep their earlier values in this case.
    if (!address.token_addr) return Debug::Log("没有推送Token服务器");
    const ServerConfig server = ReadServer(*address.token_addr);
    ServerChoice::PushTokenServerHost = server.host;
    ServerChoice::PushTokenServerPort = server.port;
    Debug::Log("推送Token服务器：" + *address.token_addr);
}

}  // namespace

// SERVER_INDEX_FOR_REVIEW is used for this list and for WEB_SERVER_LIST, so the rows of both must
// stay in the same order.
constinit const std::array<ServerPreset, 5> ServerChoice::GAME_SERVER_LIST = Presets<5>(
    {"测试游戏服", "正式游戏服", "内网游戏服", "开发者一游戏服", "开发者二游戏服"}, BuildSettings::gameServers);
constinit const std::array<ServerPreset, 5> ServerChoice::WEB_SERVER_LIST =
    Presets<5>({"测试Web服", "正式Web服", "内网Web服", "开发者一Web服", "开发者二Web服"}, BuildSettings::webServers);
// The test server must stay in the first row, because kTestAssets is 0.
constinit const std::array<ServerPreset, 3> ServerChoice::ASSET_SERVER_LIST =
    Presets<3>({"测试资源服", "开发者一资源服", "开发者二资源服"}, BuildSettings::assetServers);

// Reads the file again at each call, so a change to it counts from the next call on. The file is
// ignored in published builds.
TestServers TestServers::Get() {
    TestServers servers;
    const std::string file = Folders::persistent + "/test_servers.json";
    if (!GameConfig::IsPublish() && !Folders::persistent.empty() && std::filesystem::exists(file)) {
        Guarded([&] { servers = FromJson<TestServers>(ReadFile(file)); });
    }
    // The web address decides the asset address in both branches, so a value for assets in the
    // file is always replaced. With the web address "host", it becomes "host/vrund/".
    if (servers.web.empty()) {
        servers.web = ServerChoice::WEB_SERVER_LIST[ServerChoice::SERVER_INDEX_FOR_REVIEW].server;
        servers.assets = ServerChoice::ASSET_SERVER_LIST[kTestAssets].server;
    } else {
        servers.assets = ServerChoice::GetWebServiceURL(servers.web, "vrund/");
    }
    // The port is filled in separately, so a file may give only the port or only the web address.
    if (servers.gamePort == 0) servers.gamePort = ServerChoice::GAME_SERVER_DEFAULT_PORT;
    return servers;
}

// An exception in one step skips the later ones, but what the earlier steps have stored remains.
void ServerChoice::ParseServerInfo(const ServerAddresses& address, std::string_view currentVersion) {
    ChooseGameServer(address);
    ChooseAssetServer(address, currentVersion);
    ChooseWebServer(address);
    ChoosePushTokenServer(address);
}

// Returns true if current is at least as high as compare. False can also mean that a version is
// missing or malformed, which is logged.
bool ServerChoice::VersionCompare(std::string_view current, std::string_view compare) {
    const auto refuse = [](std::string_view why, std::string_view version = {}, std::string_view form = {}) {
        Debug::LogErrorFormat("{0}{1}{2}", why, version, form);
        return false;
    };
    constexpr std::string_view kForm = "版本号必须以“.”进行分割， 且必须是数字,且必须是a.b.c的格式";
    const auto refuseCurrent = [&] { return refuse("当前版本号", current, kForm); };
    const auto refuseCompare = [&] { return refuse("后台设置最低版本号", compare, kForm); };
    static const TextPattern version(VERSION_PATERN);
    if (current.empty() || compare.empty()) return refuse("后台未设置版本号");
    if (!version.IsIn(current)) return refuseCurrent();
    if (!version.IsIn(compare)) return refuseCompare();
    const auto mine = FilledPieces(current, VERSION_SPLIT_CHAR), other = FilledPieces(compare, VERSION_SPLIT_CHAR);
    if (mine.size() != other.size()) return refuse("版本号必须格式必须相同");
    // The first part that differs decides, and parts are compared as numbers: 1.10.0 is above
    // 1.9.5 because 10 > 9, though as text it would sort below. The loop reads three pieces, so
    // the pattern must not let shorter versions through.
    for (std::size_t i = 0; i < 3; ++i) {
        const auto my = ReadNumber<int>(mine[i]), its = ReadNumber<int>(other[i]);
        if (!my) return refuseCurrent();
        if (!its) return refuseCompare();
        if (*my != *its) return *my > *its;
    }
    return true;
}

// Adds no slash, because ChooseWebServer stores WebServer with one at its end. Before that choice
// WebServer is empty, and the result is only the service.
std::string ServerChoice::GetWebServiceURL(std::string_view service) {
    return WebServer + std::string(service);
}

std::string ServerChoice::GetWebServiceURL(std::string_view host, std::string_view service) {
    return std::string(host) + (host.ends_with('/') ? "" : "/") + std::string(service);
}

std::string ServerChoice::MakeSureURLEndWithSlash(std::string_view url) {
    constexpr std::string_view kBlanks = " \t\r\n";
    // For text that is all blanks, min turns npos into the size, since substr would throw on npos.
    // The length below then wraps round to a huge number, which substr cuts to nothing, and the
    // result is "/".
    const std::size_t first = std::min(url.find_first_not_of(kBlanks), url.size());
    // For " host ", first is 1 and the last filled position is 4, so 4 + 1 - 1 = 4 characters
    // remain.
    url = url.substr(first, url.find_last_not_of(kBlanks) + 1 - first);
    return std::string(url) + (url.ends_with('/') ? "" : "/");
}
