#pragma once

#include <boost/describe/class.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The servers that the web service offers. Game servers and the push-token server are written "host:port".
struct ServerAddresses {
    struct CountryServers {
        std::vector<std::string> country;  ///< "CN", "US"
        std::vector<std::string> addr_list;
        BOOST_DESCRIBE_CLASS(CountryServers, (), (country, addr_list), (), ())
    };
    struct VersionResource {
        std::string version, resource;
        BOOST_DESCRIBE_CLASS(VersionResource, (), (version, resource), (), ())
    };

    std::optional<std::vector<CountryServers>> new_addr;
    std::vector<std::string> addr;              ///< game servers for all countries, used if `new_addr` is missing
    std::vector<VersionResource> new_resource;  ///< asset server for each version of the application
    std::vector<std::string> res_addr;          ///< asset servers for all versions, used if `new_resource` is empty
    std::optional<std::string> web_addr, token_addr;

    BOOST_DESCRIBE_CLASS(ServerAddresses, (), (new_addr, addr, new_resource, res_addr, web_addr, token_addr), (), ())
};

/// The web service's reply about this version of the application, requested before every login.
struct VersionReply {
    /// Throws if the text is not JSON, lacks a required value or contains a value of the wrong type.
    static VersionReply Read(std::string_view text);

    ServerAddresses servers;
    std::optional<std::string> tunnelID;
    std::vector<int> collectLogUserList;  ///< players whose logs the server wants
    std::optional<bool> accountLoginSwitch, identityAuthenticationSwitch;
    std::optional<std::vector<std::string>> loginWhiteList;
    bool isBlocked = false;
    std::string limitVersion, reviewVersion;
    std::string latestVersion;  ///< newest version of the application; empty if the reply names none

    /// The next two functions throw if the reply lacks the text that they return.
    const std::string& Announcement(bool isChinese) const;  ///< why this version is blocked
    const std::string& UpdateUrl() const;

private:
    std::optional<std::string> announcementCN, announcementEN, updateUrl;
};
