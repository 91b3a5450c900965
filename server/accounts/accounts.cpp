/*
 * Creates accounts and logs players in by password or by platform account. New players come from
 * `Add`, which fills the record, starts the game and applies the server's options. Each success
 * then ends in `Welcome`, which copies the record into the answer and issues a new session token.
 * The record keeps hashes of the password and the token, while the plain texts go out in the
 * answer.
 */
#include "server/accounts/accounts.h"

#include <openssl/rand.h>

#include "engine/base/format.h"
#include "engine/base/hash.h"
#include "protocol/messages.h"
#include "server/basics/guides.h"
#include "server/basics/played_garden.h"
#include "server/frame/calendar.h"
#include "server/frame/call.h"
#include "server/frame/dispatch.h"
#include "server/frame/goods.h"
#include "server/frame/save.pb.h"
#include "server/game_server.h"

using GameProto::Login_event;
using GameProto::Login_response;

namespace Server {

namespace {

std::string NewPassword() {
    unsigned char bytes[12];
    RAND_bytes(bytes, sizeof bytes);
    // Twelve is a multiple of three, so the text has 16 characters and no padding.
    return ToBase64({reinterpret_cast<const char*>(bytes), sizeof bytes});
}

// The account name is part of the hashed text, so the same password gives different hashes for two
// accounts. Renaming an account would make its stored hash useless.
std::string HashOf(const std::string& account, const std::string& password) {
    return Sha1(account + ":" + password);
}

// Call this after the record is complete, because the answer is copied from it. The new token's
// hash replaces the previous one, so an earlier token no longer matches the record. This also
// happens on binding, not just on login.
void Welcome(ServerSave::Player& player, GameProto::Login_status status, Login_response& answer) {
    answer.set_status(status);
    answer.set_type(static_cast<GameProto::Platform_type>(player.platform()));
    answer.set_platform_uid(player.platform_uid());
    answer.set_user_id(player.user_id());
    answer.set_account(player.account());
    answer.set_token("session-" + NewPassword());
    player.set_token_hash(Sha1(answer.token()));
    answer.set_register_version(player.register_version());
    answer.set_birthdate(player.birthdate());
}

}  // namespace

Player& Accounts::Add(const Login_event& event, const std::string& password) {
    Player& player = world.Add(world.FreeUserId());
    ServerSave::Player& record = player.Record();
    record.set_account(Format("player{0}", player.Id()));
    // The account must be set before this line, because the hash includes it.
    record.set_password_hash(HashOf(record.account(), password));
    record.set_platform(event.type());
    record.set_platform_uid(event.platform());
    // Clients skip the first guides if the account was registered with an older version than this.
    record.set_register_version("2.2.4");
    StartNewGame(world, player, options.isVeteran);
    Call call{world, player};
    if (!garden.empty()) MoveInto(call, garden);
    if (options.vipPoints > 0) Grant(call, kVipPoints, options.vipPoints);
    if (options.skipsGuides) CompleteGuides(player);
    // The period is closed for the whole world and not for one player, so this happens only while
    // the world has a single player.
    if (!options.hasFestivals && world.People().size() == 1) ClosePeriod(world, "festival");
    return player;
}

Player* Accounts::Register(const Login_event& event, Login_response& answer) {
    // The password is made here and not in `Add`, because this answer must tell it to the client.
    const std::string password = NewPassword();
    Player& player = Add(event, password);
    Welcome(player.Record(), GameProto::LOGIN_STATUS_REGISTER_SUCCESS, answer);
    answer.set_password(password);
    return &player;
}

Player* Accounts::Login(const Login_event& event, Login_response& answer) {
    for (Player* player : world.People()) {
        if (player->Record().account() != event.account()) continue;
        // Account names contain the player's id, so no other record can match and the search ends.
        // A wrong password then gets the same status as an unknown account.
        if (player->Record().password_hash() != HashOf(event.account(), event.password())) break;
        Welcome(player->Record(), GameProto::LOGIN_STATUS_LOGIN_SUCCESS, answer);
        // The client saves the password from this answer.
        answer.set_password(event.password());
        return player;
    }
    answer.set_status(GameProto::LOGIN_STATUS_ACCOUNT_PASSWORD_ERR);
    return nullptr;
}

// Never returns null: a platform account that nobody has yet is registered on the spot.
Player* Accounts::PlatformLogin(const Login_event& event, Login_response& answer) {
    for (Player* player : world.People()) {
        // Players without a platform account have an empty one in their record. An empty request
        // must not match them, so it leads to a new player.
        if (event.platform().empty() || player->Record().platform_uid() != event.platform()) continue;
        Welcome(player->Record(), GameProto::LOGIN_STATUS_LOGIN_SUCCESS, answer);
        return player;
    }
    // This password is not sent to the client, so such a player comes back through the platform
    // account.
    Player& player = Add(event, NewPassword());
    Welcome(player.Record(), GameProto::LOGIN_STATUS_REGISTER_SUCCESS, answer);
    return &player;
}

/// Binds a platform account to the player. Repeating the request succeeds too, in case the first answer was lost.
Login_response Accounts::Bind(Player& player, const GameProto::Login_bind_event& event) {
    Login_response answer;
    // The refusal is set first, so that the early return in the loop delivers it and leaves the
    // record unchanged.
    answer.set_status(GameProto::LOGIN_STATUS_BIND_ERR);
    for (Player* other : world.People()) {
        if (other != &player && other->Record().platform_uid() == event.platform_uid()) return answer;
    }
    player.Record().set_platform(event.type());
    player.Record().set_platform_uid(event.platform_uid());
    Welcome(player.Record(), GameProto::LOGIN_STATUS_BIND_SUCCESS, answer);
    return answer;
}

}  // namespace Server
