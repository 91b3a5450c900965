#include "protocol/messages.h"

#include "server/new_game.h"

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "save.pb.h"
#include "server/tables.h"

namespace {

constexpr int kGold = 500, kStone = 500, kDiamonds = 100, kEnergy = 20;
constexpr int kMostGold = 10'000, kMostStone = 10'000;
constexpr int kLand = 1;

void FillMap(const std::string& layout, const std::string& content, GameProto::Map_size& size,
             google::protobuf::RepeatedPtrField<GameProto::Grid_data>& cells) {
    const auto files = ListFiles(content, layout + ".*", true);
    if (files.empty()) return;
    const auto map = ParseJson(ReadFile(files.front()));
    size.set_width(NumberIn(map, "width"));
    size.set_height(NumberIn(map, "height"));
    for (const auto& cell : map.at("playerDataList").as_array()) {
        GameProto::Grid_data& grid = *cells.Add();
        grid.mutable_coord()->set_x(NumberIn(cell, "x"));
        grid.mutable_coord()->set_y(NumberIn(cell, "y"));
        if (NumberIn(cell, "hasTerrain") != 0) grid.mutable_terrain()->set_id(kLand);
        if (const unsigned id = NumberIn(cell, "entityId")) grid.mutable_entity()->set_id(id);
        grid.set_dead_level(NumberIn(cell, "purificationLevel"));
        grid.set_seallock_id(NumberIn(cell, "sealLockId"));
    }
}

/// Those that no other task leads to; chapters have tasks of their own.
void AddFirstTasks(const std::string& content, GameProto::Camp_data& camp) {
    for (const auto& row : ReadTable(content, "TaskDataTable")) {
        if (NumberIn(row, "level") != 0 || NumberIn(row, "index") != 1) continue;
        GameProto::Task_data& task = *camp.add_task_data();
        task.set_id(NumberIn(row, "id"));
        task.set_reward(NumberIn(row.at("reward").at("defaultLoot"), "itemIndex"));
    }
}

}  // namespace

void StartNewGame(ServerSave::Player& player, const std::string& content) {
    GameProto::Login_data& home = *player.mutable_home();
    home.mutable_player_data()->set_name(player.account());  // until he chooses one
    home.mutable_army_data();
    home.mutable_plunder_data();
    home.mutable_vip_data();

    GameProto::Essential_data& essential = *home.mutable_essential_data();
    essential.set_coin(kGold);
    essential.set_stone(kStone);
    essential.set_diamond(kDiamonds);
    essential.set_level(1);

    GameProto::Game_data& game = *home.mutable_game_data();
    game.mutable_ap_data()->set_ap(kEnergy);
    game.set_limit_money(kMostGold);
    game.set_limit_stone(kMostStone);
    game.mutable_treasure_data()->mutable_daily_box();
    game.mutable_treasure_data()->mutable_level_box();
    game.mutable_extend_data();
    game.mutable_avatar_data();
    GameProto::Camp_data& camp = *game.mutable_camp_data();
    FillMap("Map_BaseCamp", content, *camp.mutable_map_size(), *camp.mutable_grid());
    AddFirstTasks(content, camp);

    GameProto::Anniversary_data& anniversary = *player.mutable_anniversary();
    FillMap("Map_ExpansionData", content, *anniversary.mutable_map_size(), *anniversary.mutable_grid());
}
