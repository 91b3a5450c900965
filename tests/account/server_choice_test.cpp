/*
 * Checks how the reply of the version service is read and which servers follow from it. The text
 * goes through VersionReply::Read, which throws when the reply is unusable, and its server part
 * then goes to ServerChoice::ParseServerInfo together with the game's version. The results land in
 * static members of ServerChoice, so a choice can depend on the one before it, and the order of
 * the calls within a test matters.
 */
#include "account/web/server_choice.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>

#include "account/web/version_reply.h"
#include "core/app/game_config.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/device.h"

using testing::AnyOf;

TEST(Versions, AreComparedByTheirNumbers) {
    struct Case {
        const char *current, *compare;
        bool isEnough;
        std::size_t errors;
    };
    const Case cases[] = {
        {"1.2.3", "1.2.3", true, 0},
        {"1.10.0", "1.9.9", true, 0},
        {"1.9.9", "1.10.0", false, 0},
        {"2.0.0", "1.9.9", true, 0},
        {"1.2.3.1", "1.2.3.9", true, 0},
        {"1.2.4.beta", "1.2.3.7", true, 0},
        {"1.2.3-beta", "1.2.3", false, 1},
        {"1.2.3.4", "1.2.3", false, 1},
        {"1.2", "1.2", false, 1},
        {"", "1.2.3", false, 1},
        {"1.2.3", "", false, 1},
        {"1.x.3", "1.2.3", false, 1},
        {"1.2.99999999999", "1.2.3", false, 1},
    };
    for (const auto& [current, compare, isEnough, errors] : cases) {
        EXPECT_EQ(ServerChoice::VersionCompare(current, compare), isEnough) << current << " " << compare;
        // Taking the failures also empties the log, so the number belongs to this case alone and
        // does not add up over the rows.
        EXPECT_EQ(TakeLoggedFailures().size(), errors) << current << " " << compare;
    }
}

TEST(Versions, UnusableRepliesGiveTheReason) {
    const std::pair<const char*, const char*> cases[] = {
        {"<html>", "line 1"},
        {R"({"control_status":0,"limit_num":"1.0.0","review_num":"9.0.0"})", "connect_addr"},
        {R"({"connect_addr":[],"control_status":0,"limit_num":"1.0.0","review_num":"9.0.0"})", "connect_addr"},
        {R"({"connect_addr":{},"limit_num":"1.0.0","review_num":"9.0.0"})", "control_status"},
        {R"({"connect_addr":{},"control_status":"off","limit_num":"1.0.0","review_num":"9.0.0"})", "off"},
        {R"({"connect_addr":{},"control_status":0,"review_num":"9.0.0"})", "limit_num"},
        {R"({"connect_addr":{},"control_status":0,"limit_num":"1.0.0","review_num":"9.0.0","log_user_list":"7,x"})",
         "\"x\""},
        {R"({"connect_addr":{},"control_status":0,"limit_num":"1.0.0","review_num":"9.0.0","account_login_switch":1})",
         "account_login_switch"},
    };
    // The message must contain the name of the faulty field or the bad value, so that the log
    // alone tells what to correct in the reply.
    for (const auto& [text, reason] : cases) {
        try {
            VersionReply::Read(text);
            ADD_FAILURE() << text;
        } catch (const std::exception& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr(reason)) << text;
        }
    }
    // Some fields are accepted in more than one form: the number 12 becomes the text "12", and the
    // status may be "0" in quotes. Empty names in the white list are skipped, and unknown fields
    // are ignored.
    const VersionReply reply = VersionReply::Read(
        R"({"connect_addr":{"res_addr":["a"]},"new_resource":[{"version":"1.0.0","resource":"b"}],"index":12,
            "log_user_list":"7,8","control_status":"0","limit_num":"1.0.0","review_num":"9.0.0",
            "account_login_switch":true,"login_white_list":"ann,,ben","unknown":[1]})");
    EXPECT_EQ(reply.tunnelID, "12");
    EXPECT_THAT(reply.collectLogUserList, testing::ElementsAre(7, 8));
    EXPECT_THAT(*reply.loginWhiteList, testing::ElementsAre("ann", "ben"));
    EXPECT_EQ(reply.servers.new_resource.at(0).resource, "b");
    EXPECT_FALSE(reply.isBlocked);
}

// Puts the device in Germany and gives the asset server a marker value. A test can then tell an
// asset server that was left alone from one that was set to empty. The game's version is 1.2.0 in
// each choice.
class Servers : public testing::Test {
protected:
    Servers() {
        Folders::content = SOURCE_DIR "/content";
        Device::Get().country = "DE";
        ServerChoice::AssetServer = "before";
    }
    static void Choose(const std::string& addresses) {
        const VersionReply reply = VersionReply::Read(
            R"({"control_status":0,"limit_num":"1.0.0","review_num":"9.0.0","connect_addr":)" + addresses + "}");
        ServerChoice::ParseServerInfo(reply.servers, "1.2.0");
    }
    static std::string Game() {
        return ServerChoice::GameServerHost + ":" + std::to_string(ServerChoice::GameServerPort);
    }
};

TEST_F(Servers, AreChosenByCountry) {
    const std::string countries = R"({"new_addr":[{"country":["US"],"addr_list":["us:1"]},
        {"country":["DE","FR"],"addr_list":["eu:1","eu:2"]},{"country":["DE"],"addr_list":["late:1"]}]})";
    Choose(countries);
    EXPECT_THAT(Game(), AnyOf("eu:1", "eu:2")) << "the first entry of a country counts";
    EXPECT_EQ(ServerChoice::WebServer, "https://eu/");
    EXPECT_EQ(ServerChoice::AssetServer, "before");
    // Japan has no entry and gets the one for the US. This is not simply the first entry, because
    // the list below that names only France throws.
    Device::Get().country = "JP";
    Choose(countries);
    EXPECT_EQ(Game(), "us:1");
    ServerChoice::UseCachedGameServer = true;
    Choose(R"({"addr":["other:1"]})");
    EXPECT_EQ(Game(), "us:1") << "a reconnect uses the same server";
    ServerChoice::UseCachedGameServer = false;
    // Empty parts between the colons are skipped, which leaves the host and the port 7.
    Choose(R"({"addr":[":host::7"]})");
    EXPECT_EQ(Game(), "host:7");
    for (const char* bad : {R"({"addr":[]})", R"({"addr":["host"]})", R"({"addr":["host:x"]})",
                            R"({"new_addr":[{"country":["FR"],"addr_list":["fr:1"]}]})"}) {
        EXPECT_THROW(Choose(bad), std::exception) << bad;
    }
}

TEST_F(Servers, AreTestServersForAVersionInReview) {
    ServerChoice::RedirectToReview = true;
    // During a review the addresses in the reply are ignored, and the first entries of the
    // built-in lists are used with port 7001.
    Choose(R"({"addr":["game:1"],"web_addr":"https://web"})");
    EXPECT_EQ(Game(), std::string(ServerChoice::GAME_SERVER_LIST[0].server) + ":7001");
    EXPECT_EQ(ServerChoice::WebServer, ServerChoice::WEB_SERVER_LIST[0].server);
}

TEST_F(Servers, ComeFromTheTestServersFileInADebugBuild) {
    const_cast<GameConfig::Config&>(GameConfig::config()).debugEnabled = true;
    Choose(R"({"addr":["game:1"],"res_addr":["all/"]})");
    EXPECT_EQ(ServerChoice::AssetServer, ServerChoice::ASSET_SERVER_LIST[0].server);

    // The process ID keeps test runs at the same time out of each other's folder.
    Folders::persistent = testing::TempDir() + "debug_build_servers" + std::to_string(getpid());
    std::filesystem::create_directories(Folders::persistent);
    WriteFile(Folders::persistent + "/test_servers.json", R"({"web": "http://127.0.0.1:4711", "gamePort": 4712})");
    Choose(R"({"addr":["game:1"],"res_addr":["all/"]})");
    EXPECT_EQ(ServerChoice::AssetServer, "http://127.0.0.1:4711/vrund/");
    // An index other than 0 picks from the built-in list, even though the test servers file still
    // exists.
    ServerChoice::DebugAssetServerIndex = 1;
    Choose(R"({"addr":["game:1"],"res_addr":["all/"]})");
    EXPECT_EQ(ServerChoice::AssetServer, ServerChoice::ASSET_SERVER_LIST[1].server);
    std::filesystem::remove_all(Folders::persistent);
}

TEST_F(Servers, OfAssetsDependOnTheVersion) {
    // The entry for exactly 1.2.0 wins over the general res_addr. Spaces around the web address
    // are removed and the missing slash is added, so that a service name can simply be appended.
    Choose(R"({"addr":["game:1"],"web_addr":" https://web ","token_addr":"push:9","res_addr":["all/"],
               "new_resource":[{"version":"1.2.0","resource":"mine/"}]})");
    EXPECT_EQ(ServerChoice::AssetServer, "mine/");
    EXPECT_EQ(ServerChoice::WebServer, "https://web/");
    EXPECT_EQ(ServerChoice::GetWebServiceURL("faq"), "https://web/faq");
    EXPECT_EQ(ServerChoice::GetWebServiceURL("https://web", "faq"), "https://web/faq");
    EXPECT_EQ(ServerChoice::PushTokenServerPort, 9);
    // A list without an entry for 1.2.0 sets the address to empty. Keeping "mine/" from the choice
    // before would load assets that this reply does not offer.
    Choose(R"({"addr":["game:1"],"new_resource":[{"version":"1.3.0","resource":"newer/"}]})");
    EXPECT_EQ(ServerChoice::AssetServer, "") << "nothing for this version";
    Choose(R"({"addr":["game:1"],"res_addr":["all/"]})");
    EXPECT_EQ(ServerChoice::AssetServer, "all/");
}
