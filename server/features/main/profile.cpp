/*
 * Handles changes to the player's bag and picture, the deletion of accounts, and redeem codes. A
 * deletion needs no job of its own: the request saves a time one day ahead, a cancellation clears
 * it, and the account counts as deleted once the clock reaches it. Each greeting works this out
 * again for all players and tells the client about its own account. A redeem code arrives as a web
 * request, not as a command, so the player is first looked up by the id in its body. Used codes
 * are saved beside the deletion time.
 */
#include <boost/json.hpp>
#include <cctype>

#include "engine/base/parts.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/features/main/main.pb.h"
#include "server/frame/save.pb.h"
#include "server/world/leagues.h"

// The bag of special items, the account's picture, the deletion of the account, and redeem codes.

namespace Server {
namespace {

// Two numbers in one, 100 in the upper and 100 in the lower 16 bits: 100 * 65,536 + 100 =
// 6,553,700.
constexpr unsigned kFirstAvatarAndFrame = 100 << 16 | 100;

void AddToBag(Call& call, const GameProto::Update_special_item_event& event) {
    for (const auto& item : event.data_list()) {
        GrantWithoutBall(call, {{item.id(), item.count()}});
        // With `limit` set, the count is also added to a tally for the day, which is cleared when
        // a new day begins.
        if (!event.limit()) continue;
        auto& collected = EntryWithId(*call.player.Bag().mutable_limit()->mutable_list(), item.id());
        collected.set_count(collected.count() + item.count());
    }
}

void KeepPicture(Call& call, const GameProto::Update_third_party_avatar& event) {
    if (!event.url().empty()) call.player.Profile().set_url_icon(event.url());
}

GameProto::Delete_account_response RequestDeletion(Call& call) {
    auto& services = call.Saved<ServerSave::PlayerServices>();
    const bool isPending = services.delete_time() != 0;
    // A repeated request keeps the first time, so it can't put the deletion off.
    if (!isPending) services.set_delete_time(call.Now() + kDay);
    GameProto::Delete_account_response reply;
    reply.set_code(isPending ? GameProto::DELETE_ACCOUNT_CODE_ID_EXIST : GameProto::DELETE_ACCOUNT_CODE_SUCCESS);
    return reply;
}

bool IsDeleted(Call& call) {
    const auto time = call.Saved<ServerSave::PlayerServices>().delete_time();
    // 0 means that no deletion was requested, so it must not count as a time in the past.
    return time != 0 && time <= call.Now();
}

GameProto::Delete_account_response CancelDeletion(Call& call) {
    const bool isGone = IsDeleted(call);
    // Without a pending request this changes nothing, and the reply still reports success.
    if (!isGone) call.Saved<ServerSave::PlayerServices>().clear_delete_time();
    GameProto::Delete_account_response reply;
    reply.set_code(isGone ? GameProto::DELETE_ACCOUNT_CODE_ID_NOT_FOUND : GameProto::DELETE_ACCOUNT_CODE_SUCCESS);
    return reply;
}

/// Hides deleted accounts from rankings and leagues. Shows them again if they were deleted under a wrong date.
void HideDeleted(World& world) {
    for (Player* player : world.People()) {
        Call call{world, *player};
        player->Record().set_is_deleted(IsDeleted(call));
    }
    CheckMembers(world);
}

/// Tells the client when the account is deleted. Once that time has passed, also releases the platform account, so that
/// its next sign-in begins a new garden.
void TellDeletion(Call& call, GameProto::Login_response& greeting) {
    // Runs before the return below, because other accounts may have reached their time even if
    // this one has none.
    HideDeleted(call.world);
    const auto time = call.Saved<ServerSave::PlayerServices>().delete_time();
    if (time == 0) return;
    greeting.set_delete_time(time);
    if (IsDeleted(call)) call.player.Record().clear_platform_uid();
}

enum class Redeemed : int { Yes = 0, NoSuchPlayer = 1, NoSuchCode = 2, UsedBefore = 3 };

Items GiftsOf(std::string_view code) {
    constexpr unsigned kEgg = 50101, kCrystal = 10102, kEvolutionMaterial = 9;
    if (code == "WELCOME") return {{kDiamond, 100}, {kEgg, 3}};
    if (code == "GARDEN") return {{kGold, 200}, {kStone, 200}, {kCrystal, 3}};
    if (code == "SPIRIT") return {{kEvolutionMaterial, 10}};
    return {};
}

std::string RedeemAnswer(Redeemed result, const Items& gifts = {}) {
    boost::json::array list;
    // Boost.JSON turns a list of pairs that begin with strings into an object, so each gift
    // becomes an object with `id` and `count`.
    for (const Item& gift : gifts) list.push_back({{"id", gift.id}, {"count", gift.count}});
    return boost::json::serialize(boost::json::object{{"type", 1}, {"code", static_cast<int>(result)}, {"list", list}});
}

std::string Redeem(World& world, const WebRequest& request) {
    boost::system::error_code error;
    const boost::json::value body = boost::json::parse(request.body, error);
    const Row form(error || !body.is_object() ? nullptr : &body);
    Player* player = world.Find(ReadNumber<unsigned>(form.Text("user_id")).value_or(0));
    if (!player) return RedeemAnswer(Redeemed::NoSuchPlayer);

    Call call{world, *player};
    std::string code = form.Text("code");
    // `GiftsOf` compares with capitals, and used codes are saved in capitals too, so `garden` and
    // `Garden` are one code. `toupper` is undefined for most negative values, hence the unsigned
    // char.
    std::ranges::transform(code, code.begin(),
                           [](unsigned char letter) { return static_cast<char>(std::toupper(letter)); });
    const Items gifts = GiftsOf(code);
    // An empty list stands for an unknown code, so a code in `GiftsOf` needs at least one gift.
    if (gifts.empty()) return RedeemAnswer(Redeemed::NoSuchCode);
    auto& services = call.Saved<ServerSave::PlayerServices>();
    if (std::ranges::count(services.used_codes(), code) > 0) return RedeemAnswer(Redeemed::UsedBefore);
    services.add_used_codes(code);
    Grant(call, gifts);
    return RedeemAnswer(Redeemed::Yes, gifts);
}

void RegisterProfile(Registry& on) {
    on.NewPlayer([](Call& call) { call.player.Profile().set_icon(kFirstAvatarAndFrame); });
    on.Command(CmdProto::UpdateSpecialItem, AddToBag);
    on.NewDay([](Call& call) { call.player.Bag().clear_limit(); });
    on.Command(CmdProto::SetIconUrl, KeepPicture);
    on.Command(CmdProto::LoginCmdRequestDeleteAccount, RequestDeletion);
    on.Command(CmdProto::LoginCmdCancelDeleteAccount, CancelDeletion);
    on.Greeting(TellDeletion);
    on.Command(CmdProto::MessageCmdReportEvent, [](Call&) {});
    on.Page("contact_us", [](World&, const WebRequest&) { return std::string("{}"); });
    on.Page("useActivationCode", Redeem);
}
const Feature profilePart("profile", RegisterProfile);

}  // namespace
}  // namespace Server
