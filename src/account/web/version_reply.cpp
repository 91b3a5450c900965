/*
 * Turns the web service's JSON reply into a `VersionReply`. `Read` first lets the described
 * members of `Members` be filled by name, then checks the required ones and converts lists and
 * numbers into their final types. Fields that may come as a number or a string are taken from the
 * JSON object directly. The announcements and the update address are checked only when their
 * getters are called, so a reply without them can still be read.
 */
#include "account/web/version_reply.h"

#include <boost/json.hpp>

#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/base/parts.h"

namespace json = boost::json;

namespace {

/// The fields of the reply's JSON. Each member must have the same name as its field.
struct Members {
    std::optional<ServerAddresses> connect_addr;
    std::vector<ServerAddresses::VersionResource> new_resource;
    std::string log_user_list, login_white_list;
    std::optional<bool> account_login_switch, identity_authentication_switch;
    std::optional<std::string> Cn_announce, En_announce, limit_num, review_num, update_url;
    std::string latest_version;

    BOOST_DESCRIBE_CLASS(Members, (),
                         (connect_addr, new_resource, log_user_list, login_white_list, account_login_switch,
                          identity_authentication_switch, Cn_announce, En_announce, limit_num, review_num,
                          latest_version, update_url),
                         (), ())
};

// The result refers into the optional, so it must not outlive it.
template <class T>
const T& Need(const std::optional<T>& value, std::string_view name) {
    if (!value) throw BadJson(std::string(name) + " is missing");
    return *value;
}

int ToInt(std::string_view text) {
    if (const auto number = ReadNumber<int>(text)) return *number;
    throw BadJson("\"" + std::string(text) + "\" is no whole number");
}

// An empty text gives an empty list, since the loop never starts; "12,15" gives "12" and "15". The
// loop ends because `TakePart` shortens `text`.
std::vector<std::string> Split(std::string_view text) {
    std::vector<std::string> parts;
    while (!text.empty()) parts.emplace_back(TakePart(text, ","));
    return parts;
}

/// Returns a member as text, whether the web service has sent it as a number or as a string.
std::string AsText(const json::value& value) {
    // Serializing a string would keep its quotes, and `ToInt` would then reject it. This way both
    // 1 and "1" become "1".
    return value.is_string() ? std::string(value.get_string()) : json::serialize(value);
}

}  // namespace

VersionReply VersionReply::Read(std::string_view text) {
    const json::value document = ParseJson(text);
    Members members;
    JsonFields().Read(&members, describe_detail::TypeOf<Members>(), document);
    const json::object& all = document.as_object();

    VersionReply reply;
    reply.servers = Need(members.connect_addr, "connect_addr");
    // A list at the top level replaces the one inside `connect_addr`, even if it is empty. Testing
    // for the field keeps the inner list when the top level has none.
    if (all.contains("new_resource")) reply.servers.new_resource = std::move(members.new_resource);
    if (const json::value* index = all.if_contains("index")) reply.tunnelID = AsText(*index);
    for (const std::string& id : Split(members.log_user_list)) reply.collectLogUserList.push_back(ToInt(id));
    reply.accountLoginSwitch = members.account_login_switch;
    // This tests whether the switch was sent, not whether it is on. Without the switch, or with an
    // empty list, `loginWhiteList` stays unset.
    if (members.account_login_switch && !members.login_white_list.empty()) {
        reply.loginWhiteList = Split(members.login_white_list);
        std::erase(*reply.loginWhiteList, "");
    }
    reply.identityAuthenticationSwitch = members.identity_authentication_switch;
    const json::value* status = all.if_contains("control_status");
    if (!status) throw BadJson("control_status is missing");
    // Any number other than 0 blocks this version.
    reply.isBlocked = ToInt(AsText(*status)) != 0;
    reply.announcementCN = std::move(members.Cn_announce);
    reply.announcementEN = std::move(members.En_announce);
    // A blocked reply needs no version numbers, so it ends before they are required. The
    // announcements are already stored by then, but `updateUrl` is not, so `UpdateUrl` throws for
    // such a reply.
    if (reply.isBlocked) return reply;
    reply.limitVersion = Need(members.limit_num, "limit_num");
    reply.reviewVersion = Need(members.review_num, "review_num");
    reply.latestVersion = std::move(members.latest_version);
    reply.updateUrl = std::move(members.update_url);
    return reply;
}

const std::string& VersionReply::Announcement(bool isChinese) const {
    return isChinese ? Need(announcementCN, "Cn_announce") : Need(announcementEN, "En_announce");
}

const std::string& VersionReply::UpdateUrl() const {
    return Need(updateUrl, "update_url");
}
