/*
 * Keeps all players in memory, ordered by id, with one save file for each. The constructor loads
 * the files; Register, Login and PlatformLogin find or create a player and fill the answer for the
 * client, and Bind ties a player to a platform id. Players made by Add and changes made by Bind
 * are written at once; for other changes the caller has to call Save. The returned pointers and
 * references belong to this class.
 */
#include "server/players.h"

#include <openssl/rand.h>

#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/hash.h"
#include "engine/base/log.h"
#include "protocol/messages.h"
#include "save.pb.h"
#include "server/new_game.h"

using GameProto::Login_event;
using GameProto::Login_response;
using ServerSave::Player;

namespace {

constexpr unsigned kFirstUser = 10001;

// Twelve random bytes give 16 characters of Base64, without padding.
std::string NewPassword() {
    unsigned char bytes[12];
    RAND_bytes(bytes, sizeof bytes);
    return ToBase64({reinterpret_cast<const char*>(bytes), sizeof bytes});
}

// The account is part of the hashed text, so a stored hash fits only the account it was made for.
// A change to this format would make the hashes in existing saves useless.
std::string HashOf(const std::string& account, const std::string& password) {
    return Sha1(account + ":" + password);
}

// Fills in what all successful answers share. It copies from the player, so changes to him must
// come first. The password is missing because a player holds only its hash; Register and Login add
// it themselves.
void Welcome(const Player& player, GameProto::Login_status status, Login_response& answer) {
    answer.set_status(status);
    answer.set_type(static_cast<GameProto::Platform_type>(player.platform()));
    answer.set_platform_uid(player.platform_uid());
    answer.set_user_id(player.user_id());
    answer.set_account(player.account());
    answer.set_token("session-" + NewPassword());  // nothing here asks for it, but clients must keep it secret
    answer.set_is_same_equipment(true);
    answer.set_register_version(player.register_version());
    answer.set_birthdate(player.birthdate());
}

}  // namespace

Players::Players(std::string folder, std::string content) : folder(std::move(folder)), content(std::move(content)) {
    // The parameter `folder` has been moved from by now, hence `this->folder`.
    for (const std::string& path : ListFiles(this->folder, "*.save")) {
        auto player = std::make_unique<Player>();
        // The id comes from the content of the file, not from its name. A damaged save is logged
        // and skipped, so the other players still load.
        if (player->ParseFromString(ReadFile(path))) {
            players[player->user_id()] = std::move(player);
        } else {
            LogError("damaged save: " + path);
        }
    }
}

// Defined here because deleting a Player needs the complete type, which save.pb.h provides.
Players::~Players() = default;

void Players::Save(const Player& player) const {
    WriteFile(folder + "/" + std::to_string(player.user_id()) + ".save", player.SerializeAsString());
}

// The order matters: the id gives the account, the account goes into the hash, and StartNewGame
// uses it as the name.
Player& Players::Add(const Login_event& event, const std::string& password) {
    auto player = std::make_unique<Player>();
    // The last key is the largest, so gaps are not filled: after 10001 and 10003 comes 10004.
    player->set_user_id(players.empty() ? kFirstUser : players.rbegin()->first + 1);
    player->set_account(Format("player{0}", player->user_id()));
    player->set_password_hash(HashOf(player->account(), password));
    player->set_platform(event.type());
    player->set_platform_uid(event.platform());
    player->set_register_version(event.version());
    StartNewGame(*player, content);
    Save(*player);
    return *(players[player->user_id()] = std::move(player));
}

// The answer is the only place where the new password appears in plain text, so the client has to
// keep it for Login.
Player* Players::Register(const Login_event& event, Login_response& answer) {
    const std::string password = NewPassword();
    Player& player = Add(event, password);
    Welcome(player, GameProto::LOGIN_STATUS_REGISTER_SUCCESS, answer);
    answer.set_password(password);
    return &player;
}

Player* Players::Login(const Login_event& event, Login_response& answer) {
    for (const auto& [id, player] : players) {
        if (player->account() != event.account()) continue;
        // Leaves the loop for the same answer that an unknown account gets.
        if (player->password_hash() != HashOf(event.account(), event.password())) break;
        Welcome(*player, GameProto::LOGIN_STATUS_LOGIN_SUCCESS, answer);
        answer.set_password(event.password());  // the client keeps what the answer holds
        return player.get();
    }
    answer.set_status(GameProto::LOGIN_STATUS_ACCOUNT_PASSWORD_ERR);
    return nullptr;
}

Player* Players::PlatformLogin(const Login_event& event, Login_response& answer) {
    for (const auto& [id, player] : players) {
        // Players may have no platform id, so without the first test an empty one would match the
        // first of them. An event with an empty id therefore creates a new player each time.
        if (event.platform().empty() || player->platform_uid() != event.platform()) continue;
        Welcome(*player, GameProto::LOGIN_STATUS_LOGIN_SUCCESS, answer);
        return player.get();
    }
    Player& player = Add(event, NewPassword());
    Welcome(player, GameProto::LOGIN_STATUS_REGISTER_SUCCESS, answer);
    return &player;
}

// The answer starts as a failure, and Welcome replaces the status once the binding is saved. A
// platform id may belong to one player only; the loop does not leave out the player himself, so
// binding the id he already has is refused too.
Login_response Players::Bind(Player& player, const GameProto::Login_bind_event& event) {
    Login_response answer;
    answer.set_status(GameProto::LOGIN_STATUS_BIND_ERR);
    for (const auto& [id, other] : players) {
        if (other->platform_uid() == event.platform_uid()) return answer;
    }
    player.set_platform(event.type());
    player.set_platform_uid(event.platform_uid());
    Save(player);
    Welcome(player, GameProto::LOGIN_STATUS_BIND_SUCCESS, answer);
    return answer;
}
