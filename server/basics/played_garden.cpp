#include "server/basics/played_garden.h"

#include <google/protobuf/text_format.h>

#include "protocol/messages.h"
#include "server/frame/board.h"
#include "server/frame/goods.h"
#include "server/frame/save.pb.h"

using google::protobuf::TextFormat;

namespace Server {

std::string Describe(const Player& player) {
    const GameProto::Game_data& game = player.View().game_data();
    ServerSave::Player garden;
    GameProto::Essential_data& essential = *garden.mutable_home()->mutable_essential_data();
    essential.set_level(player.Level());
    essential.set_exp(player.View().essential_data().exp());
    GameProto::Game_data& kept = *garden.mutable_home()->mutable_game_data();
    *kept.mutable_camp_data() = game.camp_data();
    *kept.mutable_chapter_data() = game.chapter_data();
    *kept.mutable_monster_list() = game.monster_list();
    *kept.mutable_sign_data() = game.sign_data();
    *kept.mutable_shop_data() = game.shop_data();
    *kept.mutable_avatar_data() = game.avatar_data();
    *garden.mutable_bag()->mutable_sign_received_list() = player.Record().bag().sign_received_list();
    std::string text;
    TextFormat::PrintToString(garden, &text);
    return text;
}

void MoveInto(Call& call, const std::string& garden) {
    ServerSave::Player left;
    if (!TextFormat::ParseFromString(garden, &left)) throw std::invalid_argument("this is no garden");
    GameProto::Game_data& game = call.player.Game();
    game.clear_camp_data();
    game.clear_monster_list();
    call.player.Record().MergeFrom(left);
    FollowStores(call);
}

}  // namespace Server
