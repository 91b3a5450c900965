#pragma once

#include <boost/describe/class.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The servers that version control offers. Game servers and the push-token server are written "host:port".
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
    std::vector<std::string> addr;              ///< for all countries, when there is no list above
    std::vector<VersionResource> new_resource;  ///< resource server of each version of the application
    std::vector<std::string> res_addr;          ///< for all versions, when there is no list above
    std::optional<std::string> web_addr, token_addr;

    BOOST_DESCRIBE_CLASS(ServerAddresses, (), (new_addr, addr, new_resource, res_addr, web_addr, token_addr), (), ())
};

/// What the web service says about this version of the application before every login.
struct VersionReply {
    /// Throws when it cannot be used: no JSON, something needed is missing, a value of the wrong type.
    static VersionReply Read(std::string_view text);

    ServerAddresses servers;
    std::optional<std::string> tunnelID;
    std::vector<int> collectLogUserList;  ///< whose logs the server wants
    std::optional<bool> accountLoginSwitch, identityAuthenticationSwitch;
    std::optional<std::vector<std::string>> loginWhiteList;
    bool isBlocked = false;
    std::string limitVersion, reviewVersion;
    std::string latestVersion;  ///< empty: nothing newer

    /// Needed by some answers only, so these throw when they are missing.
    const std::string& Announcement(bool isChinese) const;  ///< why it is blocked
    const std::string& UpdateUrl() const;

private:
    std::optional<std::string> announcementCN, announcementEN, updateUrl;
};
