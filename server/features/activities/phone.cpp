/*
 * Answers the phone page's requests with JSON text. A player first asks for a code, which waits in
 * memory, and then binds the number by sending that code back. Just the time of the binding goes
 * into the player's saved data, and it decides both what a check reports and whether a new binding
 * earns a gift.
 */
#include "config/agreed_values.h"
#include "config/rows/const_values.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "server/features/activities/activities.h"
#include "server/features/activities/activities.pb.h"

// Binding a phone number. No text message is sent: the code is always the last four digits of the number. The number is
// not stored.

namespace Server::Activities {
namespace {

struct PhoneRequest {
    // A new field must also be named in the macro below, which is what makes the members visible
    // to reflection.
    std::int64_t user_id = 0;
    std::string phone_number, code;
    BOOST_DESCRIBE_CLASS(PhoneRequest, (), (user_id, phone_number, code), (), ())
};
using Codes = std::map<std::int64_t, std::string>;  ///< by user id; not saved

constexpr std::size_t kNumberLength = 11, kCodeLength = 4;

std::string Check(Call& call) {
    // Zero means that no number has been bound yet.
    const std::int64_t boundAt = call.Saved<ServerSave::PhoneBinding>().bound_at();
    return boundAt == 0 ? R"({"status":3})" : R"({"status":4,"bind_time":)" + std::to_string(boundAt) + "}";
}

std::string SendCode(const PhoneRequest& request, Codes& codes) {
    const std::string& number = request.phone_number;
    // The length is tested first, which makes both number[0] and the substr below valid.
    if (number.size() != kNumberLength || number[0] != '1') return R"({"status":1,"message":"no number"})";
    // Starts at position 11 - 4 = 7, so a number ending in 1234 gives the code 1234. Asking again
    // replaces the code that was waiting.
    codes[request.user_id] = number.substr(kNumberLength - kCodeLength);
    return R"({"status":9,"message":"sent"})";
}

/// Binds the number. Gives a reward for the first binding, and for updating a number that is old enough.
std::string Bind(Call& call, const PhoneRequest& request, Codes& codes) {
    // This test must come first: the lookup below would insert an empty code for an unknown user,
    // and an empty input would then match it.
    if (!codes.contains(request.user_id)) return R"({"status":6,"message":"no code is waiting"})";
    if (codes[request.user_id] != request.code) return R"({"status":7,"message":"wrong code"})";
    // A code works once. After a wrong attempt it stays, so the player can try again.
    codes.erase(request.user_id);
    auto& binding = call.Saved<ServerSave::PhoneBinding>();
    Items gift;
    // The first binding needs no case of its own: with bound_at at 0, the difference is the whole
    // time since the epoch.
    if (call.Now() - binding.bound_at() >= AgreedValues::DaysUntilNewPhone * kDay) {
        gift = {{static_cast<unsigned>(call.tables.Constant(ConstValues::BindRewardProduct))},
                {kDiamond, call.tables.Constant(ConstValues::BindRewardDiamond)}};
    }
    // Set this after the comparison above, which needs the old time. A change that comes too early
    // for a gift also restarts the wait.
    binding.set_bound_at(call.Now());
    Grant(call, gift);
    boost::json::array rewards;
    for (const auto& [id, count] : gift) rewards.push_back(boost::json::object{{"id", id}, {"count", count}});
    return boost::json::serialize(boost::json::object{{"status", 10}, {"message", "bound"}, {"rewards", rewards}});
}

}  // namespace

void RegisterPhone(Registry& on) {
    on.Page("/phone/",
            [codes = std::make_shared<Codes>()](World& world, const WebRequest& web) -> std::optional<std::string> {
                const auto request = FromJson<PhoneRequest>(web.body);
                Player* player = world.Find(static_cast<unsigned>(request.user_id));
                // Without a player there is no page to return.
                if (!player) return {};
                Call call{world, *player};
                if (web.path.ends_with("/check")) return Check(call);
                // Paths other than /check and /send are treated as a binding.
                return web.path.ends_with("/send") ? SendCode(request, *codes) : Bind(call, request, *codes);
            });
}

}  // namespace Server::Activities
