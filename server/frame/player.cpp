/*
 * Gives access to the parts of one saved record. The accessors that return changeable data all
 * pass through `Record`, which marks the player as changed even if the caller only reads.
 */
#include "server/frame/player.h"

#include "server/frame/save.pb.h"

namespace Server {

// `features` keeps a reference into `*record`, so `record` must be declared first in the class and
// must not be replaced by another object later.
Player::Player() : record(std::make_unique<ServerSave::Player>()), features(*record->mutable_features()) {}
// Deleting the record needs its complete type, which the header only declares.
Player::~Player() = default;

unsigned Player::Id() const {
    return record->user_id();
}
bool Player::IsBot() const {
    return record->is_bot();
}
unsigned Player::Level() const {
    return record->home().essential_data().level();
}

// Leaves `isTouched` alone, which suits checks that run with every command.
const GameProto::Login_data& Player::View() const {
    return record->home();
}

ServerSave::Player& Player::Record() {
    isTouched = true;
    return *record;
}

GameProto::Login_data& Player::Home() {
    return *Record().mutable_home();
}
GameProto::Game_data& Player::Game() {
    return *Home().mutable_game_data();
}
GameProto::Camp_data& Player::Camp() {
    return *Game().mutable_camp_data();
}
GameProto::Essential_data& Player::Essential() {
    return *Home().mutable_essential_data();
}
GameProto::Player_data& Player::Profile() {
    return *Home().mutable_player_data();
}
GameProto::Plunder_army_data& Player::Army() {
    return *Home().mutable_army_data();
}
GameProto::Monster_skin_data& Player::Skins() {
    return *Game().mutable_extend_data()->mutable_monster_skin();
}
GameProto::Extend_data& Player::Bag() {
    return *Record().mutable_bag();
}
GameProto::Skin_piece_data& Player::Pieces() {
    return *Record().mutable_pieces();
}
GameProto::Anniversary_data& Player::Anniversary() {
    return *Record().mutable_anniversary();
}
GameProto::Mail_cache& Player::Mail() {
    return *Record().mutable_mail();
}

}  // namespace Server
