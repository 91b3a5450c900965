/*
 * Builds the data of a new player from constants and from the tables and map layouts in the
 * content folder. StartNewGame fills the player's home and anniversary records; FillMap turns a
 * layout into cells and lets NewObjects create the object on each. The first tasks and the first
 * creature also come from tables. Nothing is saved here: the caller gets a filled Player and has
 * to store it.
 */
#include "server/new_game.h"

#include <algorithm>

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "protocol/messages.h"
#include "save.pb.h"
#include "server/tables.h"

namespace {

// These amounts are copied into the player's record, so a change reaches only games that are
// started afterwards.
constexpr int kGold = 500, kStone = 500, kDiamonds = 100, kEnergy = 20;
constexpr int kMostGold = 10'000, kMostStone = 10'000;
constexpr int kFirstCreature = 55002;

/// Gives an object of a layout its charges. A client takes a record as it is, and one without any would be used up.
class NewObjects {
public:
    // Reads all four tables once, so that Make can be called for each cell of a map without
    // reading files again.
    explicit NewObjects(const std::string& content)
        : objects(ReadTable(content, "MapObjectDataTable")),
          taps(ReadTable(content, "TapEventDataTable")),
          harvests(ReadTable(content, "HarvestEventDataTable")),
          spawns(ReadTable(content, "SpawnEventDataTable")) {}

    // Combines the rows that share this id in the four tables. A table without such a row gives a
    // count of 0, and an object without "initLock" starts unlocked. Each count is written twice,
    // as the maximum and as what is left, so the object starts unused.
    GameProto::Map_object_data Make(unsigned id) const {
        GameProto::Map_object_data object;
        object.set_id(id);
        const auto* locked = Find(objects, id, "initLock");
        object.set_status(locked && locked->as_bool() ? GameProto::MAP_OBJECT_STATUS_LOCK
                                                      : GameProto::MAP_OBJECT_STATUS_NORMAl);
        object.set_dead_time(Count(Find(objects, id, "liveTime")));
        object.set_tap_max_mount(Count(Find(taps, id, "clickTimes")));
        object.set_left_tap_count(object.tap_max_mount());
        object.set_collect_max_count(Count(Find(harvests, id, "count")));
        object.set_left_collect_count(object.collect_max_count());
        object.set_spawn_max_count(Count(Find(spawns, id, "cooldown")));
        object.set_left_spawn_count(object.spawn_max_count());
        return object;
    }

private:
    // Returns nullptr both when no row has this id and when the row lacks the column, so callers
    // need only one check. The pointer leads into the table and is valid as long as this object.
    static const boost::json::value* Find(const boost::json::array& table, unsigned id, std::string_view column) {
        const auto* row = std::ranges::find(table, id, [](const auto& each) { return NumberIn(each, "id"); });
        return row == table.end() ? nullptr : row->as_object().if_contains(column);
    }
    // Reads a number, or the upper end of a range: 3 gives 3, [2, 5] gives 5, and a missing value
    // or an empty range gives 0. The value -1 means without end and becomes a count too large to
    // use up, which still fits into 32 bits.
    static int Count(const boost::json::value* numberOrRange) {
        constexpr int kWithoutEnd = 2'100'000'000;
        if (!numberOrRange) return 0;
        const auto* range = numberOrRange->if_array();
        if (range && range->empty()) return 0;
        const int count = (range ? range->back() : *numberOrRange).to_number<int>();
        return count == -1 ? kWithoutEnd : count;
    }

    const boost::json::array objects, taps, harvests, spawns;
};

// Appends the cells of the layout to `cells` and sets the size of the map. If no file has the
// layout's name, both stay as they are and the game starts without this map; if several have it,
// the first one counts.
void FillMap(const std::string& layout, const std::string& content, GameProto::Map_size& size,
             google::protobuf::RepeatedPtrField<GameProto::Grid_data>& cells) {
    const auto files = ListFiles(content, layout + ".*", true);
    if (files.empty()) return;
    const auto map = ParseJson(ReadFile(files.front()));
    // Created only after a layout was found, because it reads four tables.
    const NewObjects objects(content);
    size.set_width(NumberIn(map, "width"));
    size.set_height(NumberIn(map, "height"));
    for (const auto& cell : map.at("playerDataList").as_array()) {
        GameProto::Grid_data& grid = *cells.Add();
        grid.mutable_coord()->set_x(NumberIn(cell, "x"));
        grid.mutable_coord()->set_y(NumberIn(cell, "y"));
        // An id of 0 means that the cell has none. The field then stays unset, which differs from
        // a terrain or an object with id 0.
        if (const unsigned kind = NumberIn(cell, "hasTerrain")) grid.mutable_terrain()->set_id(kind);
        if (const unsigned id = NumberIn(cell, "entityId")) *grid.mutable_entity() = objects.Make(id);
        grid.set_dead_level(NumberIn(cell, "purificationLevel"));
        grid.set_seallock_id(NumberIn(cell, "sealLockId"));
    }
}

/// Those that no other task leads to; chapters have tasks of their own.
void AddFirstTasks(const std::string& content, GameProto::Camp_data& camp) {
    for (const auto& row : ReadTable(content, "TaskDataTable")) {
        // For example, a row with level 0 and index 1 is taken, while level 0 with index 2 is
        // skipped.
        if (NumberIn(row, "level") != 0 || NumberIn(row, "index") != 1) continue;
        GameProto::Task_data& task = *camp.add_task_data();
        task.set_id(NumberIn(row, "id"));
        task.set_reward(NumberIn(row.at("reward").at("defaultLoot"), "itemIndex"));
    }
}

// Creatures are grouped by kind: the outer entry names the kind and its list holds the single
// creatures, so the id of the kind is set in both places.
void AddFirstCreature(const std::string& content, GameProto::Game_data& game) {
    GameProto::Monster_id_data& kind = *game.add_monster_list();
    kind.set_monster_id(kFirstCreature);
    GameProto::Monster_data& creature = *kind.add_list();
    // The number tells single creatures apart; 1 is free because a new player has no other.
    creature.mutable_identity()->set_only_id(1);
    creature.mutable_identity()->set_monster_id(kFirstCreature);
    for (const auto& row : ReadTable(content, "MonsterAttributesDataTable")) {
        if (NumberIn(row, "id") == kFirstCreature) creature.set_ap(NumberIn(row, "ap"));
    }
}

}  // namespace

// The account must be set before the call, because it becomes the player's first name. Several
// mutable_ calls below look idle, but each one marks its part as present, so the record holds an
// empty part instead of none.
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
    AddFirstCreature(content, game);

    // The anniversary map belongs to the player directly, not to the home data, and has its own
    // size and cells.
    GameProto::Anniversary_data& anniversary = *player.mutable_anniversary();
    FillMap("Map_ExpansionData", content, *anniversary.mutable_map_size(), *anniversary.mutable_grid());
}
