/*
 * Answers the steps of binding a phone number with JSON text. "send" stores a code for the user,
 * "bind" compares it and notes the time, and "check" reports that time.
 */
#include "server/accounts/phone_service.h"

#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/scene/clock.h"

namespace {
struct PhoneRequest {
    std::int64_t user_id = 0;
    std::string phone_number, code;
    BOOST_DESCRIBE_CLASS(PhoneRequest, (), (user_id, phone_number, code), (), ())
};
constexpr std::size_t kNumberLength = 11, kCodeLength = 4;
}  // namespace

std::string PhoneService::Answer(const std::string& action, const std::string& body) {
    // The names are bound by position, so they must follow the order of the members in
    // `PhoneRequest`.
    const auto [user, number, code] = FromJson<PhoneRequest>(body);
    if (action == "check") {
        if (!boundAt.contains(user)) return R"({"status":3})";
        return R"({"status":4,"bind_time":)" + std::to_string(boundAt[user]) + "}";
    }
    if (action == "send") {
        if (number.size() != kNumberLength || number[0] != '1') return R"({"status":1,"message":"no number"})";
        // Skips 11 - 4 = 7 digits, so 10000001234 gives "1234". Sending again replaces the waiting
        // code.
        codes[user] = number.substr(kNumberLength - kCodeLength);
        return R"({"status":9,"message":"sent"})";
    }
    // Any action other than "check" and "send" ends up here as "bind".
    if (!codes.contains(user)) return R"({"status":6,"message":"no code is waiting"})";
    if (codes[user] != code) return R"({"status":7,"message":"wrong code"})";
    // A code works once, but a wrong attempt leaves it waiting for another try.
    codes.erase(user);
    boundAt[user] = WallClock::Utc() / 1000;
    return R"({"status":10,"message":"bound","rewards":[{"id":50301,"count":1},{"id":3,"count":100}]})";
}
