/*
 * Carries a garden from one save to another as text. `Describe` copies chosen fields into an empty
 * save, `Simplify` strips details from its map, and `ToText` prints it in protobuf's text format.
 * `MoveInto` parses such text, clears the game data that it replaces and merges the rest into the
 * player's record. What `Describe` leaves out, such as the creatures' energy, `MoveInto` has to
 * fill in or the new player's own value remains.
 */
#include "server/basics/played_garden.h"

#include <google/protobuf/text_format.h>

#include <regex>

#include "protocol/messages.h"
#include "server/frame/board.h"
#include "server/frame/goods.h"
#include "server/frame/lists.h"
#include "server/frame/save.pb.h"

using google::protobuf::TextFormat;

namespace Server {

namespace {

constexpr unsigned kOfferBubble = 73101;

/// Removes what a new player's garden does not need: an object's name, the time when it disappears, and the list of
/// creatures that sleep in a building.
void Simplify(GameProto::Map_object_data& object) {
    object.clear_name();
    object.clear_delete_time();
    object.clear_building_data();
}

void Simplify(GameProto::Camp_data& map) {
    for (GameProto::Grid_data& cell : *map.mutable_grid()) {
        cell.clear_state();
        // leave out bubbles whose offer expires
        if (cell.entity().id() == kOfferBubble) cell.clear_entity();
        // This test must follow the removal of the bubble. On an emptied cell, `mutable_entity`
        // would create a blank object.
        if (cell.has_entity()) Simplify(*cell.mutable_entity());
    }
    for (auto& [key, floating] : *map.mutable_sky()) Simplify(*floating.mutable_object());
}

/// Prints a message as text, with one line for each cell of the map.
std::string ToText(const google::protobuf::Message& message) {
    std::string text;
    TextFormat::PrintToString(message, &text);
    // The fields of a cell are indented by eight spaces or more, so joining such lines to the one
    // before puts the whole cell on one line. The parser doesn't mind, because text format treats
    // line breaks and spaces alike.
    text = std::regex_replace(text, std::regex("\n {8,}|\n +(?=is_view)"), " ");
    // The brace that closes a cell stands at six spaces and moves up to the end of the cell's
    // line.
    text = std::regex_replace(text, std::regex("\n {6}\\}"), " }");
    // A block with a single line inside shrinks to one line, for example "{", "id: 5" and "}"
    // become "{ id: 5 }".
    return std::regex_replace(text, std::regex(R"(\{\n +([^\n{}]+)\n +\})"), "{ $1 }");
}

}  // namespace

std::string Describe(const Player& player) {
    const GameProto::Login_data& home = player.View();
    const GameProto::Game_data& game = home.game_data();
    // Starting from an empty message means that a field gets into the text only if it is copied
    // here. A new part of the save has to be added by hand.
    ServerSave::Player garden;
    GameProto::Essential_data& essential = *garden.mutable_home()->mutable_essential_data();
    essential.set_level(home.essential_data().level());
    essential.set_exp(home.essential_data().exp());
    garden.mutable_home()->mutable_army_data()->set_handbook_bonus(home.army_data().handbook_bonus());
    GameProto::Game_data& kept = *garden.mutable_home()->mutable_game_data();
    *kept.mutable_camp_data() = game.camp_data();
    *kept.mutable_chapter_data() = game.chapter_data();
    *kept.mutable_monster_list() = game.monster_list();
    *kept.mutable_sign_data() = game.sign_data();
    *kept.mutable_shop_data() = game.shop_data();
    *kept.mutable_avatar_data() = game.avatar_data();
    *garden.mutable_bag()->mutable_sign_received_list() = player.Record().bag().sign_received_list();
    Simplify(*kept.mutable_camp_data());
    for (GameProto::Chapter_data& chapter : *kept.mutable_chapter_data()) {
        chapter.mutable_info()->clear_fastest_time();  // the new player has no best times and scores yet
        chapter.mutable_info()->clear_highest_score();
    }
    for (auto& kind : *kept.mutable_monster_list()) {
        for (GameProto::Monster_data& creature : *kind.mutable_list()) creature.clear_ap();
    }
    EraseIf(*kept.mutable_shop_data()->mutable_list_data(),
            // leave out the timed shop, because its goods change every day
            [](const auto& list) { return list.type() == GameProto::TIMED_SHOP; });
    return ToText(garden);
}

void MoveInto(Call& call, const std::string& garden) {
    ServerSave::Player left;
    // The text is parsed into a separate message, so a malformed one throws before the player's
    // save is touched.
    if (!TextFormat::ParseFromString(garden, &left)) throw std::invalid_argument("this is no garden");
    GameProto::Game_data& game = call.player.Game();
    std::vector<const google::protobuf::FieldDescriptor*> brought;
    // `ListFields` returns only fields that are set. Parts of the game data that the text doesn't
    // mention therefore keep the new player's values.
    game.GetReflection()->ListFields(left.home().game_data(), &brought);
    // Merging appends to repeated fields. Without this step, the creatures of the new game would
    // stay beside the ones brought along.
    for (const auto* field : brought) game.GetReflection()->ClearField(&game, field);
    call.player.Record().MergeFrom(left);
    for (auto& kind : *game.mutable_monster_list()) {
        // `Describe` has dropped the energy, so each creature starts with the full amount for its
        // kind.
        const int rested = call.tables.Find("MonsterAttributesDataTable", kind.monster_id()).Number("ap");
        for (GameProto::Monster_data& creature : *kind.mutable_list()) creature.set_ap(rested);
    }
    // This has to come after the merge, because it goes by the storage buildings on the map that
    // has just been brought in.
    FollowStores(call);
}

}  // namespace Server
