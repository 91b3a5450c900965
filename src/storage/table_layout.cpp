/*
 * Describes database tables as short text lists and turns these into SQL. A layout, usually found
 * by its name, goes to one of the statement builders, which split its columns and key into words
 * and join the results with `Listed`. Nothing here touches a database: callers get text, with a
 * `?` wherever they have to bind a value. The layouts are constants, so all builders work from the
 * same description and keep no state between calls.
 */
#include "storage/table_layout.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

namespace {

using enum TableOrigin;

// The lists here are shared, so a column added to one of them appears in each table that uses it,
// such as both shop tables.
constexpr std::string_view kShopColumns = "user_id id buy_count shop_item_state shop_type";
constexpr std::string_view kAvatarColumns = "avatarID currentCount isUnlocked";
constexpr std::string_view kRankColumns = "user_id value";
// `x y` must stay together with a word on each side, because `CreateStatement` searches for
// exactly that text.
constexpr std::string_view kCellTimers =
    "delete_flag x y id collect_recharge_time spawn_recharge_time tap_recharge_time dead_time foundation_progress";

// Each entry holds the name, the origin, the key and the columns. Words are separated by single
// spaces, as a second space would produce a column without a name. `name:TEXT` sets a type, and a
// word without a colon becomes INTEGER; keys are written without types. An empty key means no
// primary key. Changing a key or a type here affects only tables created afterwards, since
// `AddColumnsStatement` adds columns and alters nothing else.
constexpr TableLayout kTables[] = {
    {"user_data", NewFile, "",
     "name:TEXT avatarAndAvatarBox avatar_url:TEXT exp level vip_exp vip_level changNameCount league_ID currentAP "
     "currentGold goldLimit currentStone stoneLimit gem taskStar timeStamp"},
    {"month_card_data", NewFile, "", "card_id card_time"},
    {"monster", NewFile, "only_id", "only_id type_id x y name:TEXT state wake_up_time ap"},
    {"base_camp_grid", NewFile, "x y", "x y state dead_level cure_count"},
    {"base_camp_object", NewFile, "only_id",
     "only_id id x y dead_time left_collect_count current_max_collect_mount collect_recharge_time left_spawn_count "
     "spawn_max_mount spawn_recharge_time left_tap_count tap_max_mount tap_recharge_time remain_amount hp"},
    {"base_camp_floating", NewFile, "only_id", "only_id id x:REAL y:REAL included_objects:TEXT dead_time"},
    {"common_shop_data", NewFile, "id user_id", kShopColumns},
    {"building_shop_data", NewFile, "id user_id", kShopColumns},
    {"limit_shop_data", NewFile, "index user_id", "index user_id id building_id count datetime:TEXT state totalCount"},
    {"map_unlock_data", NewFile, "id", "id state"},
    {"daily_transaction_data", NewFile, "index",
     "index id need_product_id need_count reward_id reward_count extra_reward_id extra_reward_count "
     "create_task_time:TEXT state total_help_count"},
    {"wind_output_data", NewFile, "index", "index item_id speed:TEXT item_output_interval output_count wind_interval"},
    {"chapter_info", NewFile, "index",
     "index pass_count str_count fastest_pass_time maximum_pass_count chest_stage chest_stage_count is_ancient_god "
     "has_cache map_data:TEXT cache_time cache_score cache_add_time entity_data:TEXT continuous_cache_count "
     "get_diamond_count purification_data:TEXT add_time_count"},
    {"plunder_army_data", NewFile, "id",
     "id attack_army:TEXT defense_army:TEXT plunder_reward:TEXT plunder_abnormal:TEXT"},
    {"hand_book_data", NewFile, "", "id illustration objectType status"},
    {"chat_set", NewFile, "id", "id translate remind"},
    {"plunder_history_army_data", NewFile, "id",
     "id enemy_id trophy win_flag trophy_change start_time url_icon:TEXT icon name:TEXT vip_level alliance_id AI_flag "
     "level army_data:TEXT"},
    {"level_chest_data", NewFile, "pos", "pos id time_stamp state"},
    {"task_data", NewFile, "", "taskID currentCount recordCount isCompleted rewardID"},
    {"daily_reward", NewFile, "index", "index table_id box_id status finish_time"},
    {"base_camp_map_data", NewFile, "index", "index data:TEXT entity_data:TEXT purification_data:TEXT"},
    {"paid_shop_data", NewFile, "id", "id buy_count"},
    {"vip_data", NewFile, "id",
     "id time RandShopList:TEXT refreshMount refreshAllMount useDiamondCardinalNumber lockAnimationStartIndexMount"},
    {"avatar_data", NewFile, "", kAvatarColumns},
    {"avatarFrame_data", NewFile, "", kAvatarColumns},
    {"base_camp_trophy", NewFile, "index", "index value:TEXT ball_value:TEXT"},
    {"notification_setting", NewFile, "index",
     "index title_context_id on_context_id off_context_id help_context_id isNo isHelp"},
    {"level_rank_data", NewFile, "user_id", kRankColumns},
    {"monster_rank_data", NewFile, "user_id", kRankColumns},
    {"handbook_rank_data", NewFile, "user_id", kRankColumns},
    {"task_rank_data", NewFile, "user_id", kRankColumns},
    {"plunder_rank_data", NewFile, "", kRankColumns},
    {"player_rank", NewFile, "index", "index monster_rank task_rank handbook_rank level_rank plunder_rank"},
    {"trophyball_data", NewFile, "index", "index value:TEXT"},
    {"batter_ball", NewFile, "index", "index value:TEXT"},
    {"trophyball_position", NewFile, "level", "level value:TEXT"},
    {"tutorial_data", NewFile, "index", "index:TEXT value:TEXT"},
    {"majorfestivalschapter_info", NewFile, "index",
     "index chapter_index cache_type map_data:TEXT entity_data:TEXT purification_data:TEXT"},

    {"Blacklist", OnDemand, "id", "id Dic:TEXT"},
    {"ActivityRedDot", OnDemand, "id", "id show time redDotList:TEXT"},
    {"PersonalityActivity", OnDemand, "id", "id personality:TEXT"},
    {"Video", OnDemand, "id", "id day videomsg:TEXT"},
    {"LeagueCache", OnDemand, "id", "id attack_army:TEXT refresh_time League_CacheData:TEXT"},
    {"unanswered", OnDemand, "number", "number name:TEXT record:TEXT"},
    {"released", OnDemand, "map", "map number record:TEXT earlier_number earlier_record:TEXT"},

    {"map_object_local_data", Scene, "", kCellTimers},
    {"anniversary_map_object_local_data", Scene, "", kCellTimers},
    {"MountainsSeas_map_object_local_data", Scene, "", kCellTimers},

    {"map_object_data", Scene, "",
     "delete_flag id x y dead_time left_collect_count current_max_collect_mount collect_recharge_time left_spawn_count "
     "spawn_max_mount spawn_recharge_time left_tap_count tap_max_mount tap_recharge_time remain_amount hp seal_lock "
     "purification_value purification_level lock_status"},
    {"map_monster_data", Scene, "", "id delete_flag carry_id"},
};

// The quotes are needed because some columns, such as `index`, are SQL keywords.
std::string Quoted(std::string_view name) {
    return "`" + std::string(name) + "`";
}

/// Calls `write` for each word of a list, and joins the results with commas.
template <class Write>
std::string Listed(std::string_view words, Write write) {
    // The order of the words is kept, which lets callers match the n-th `?` to the n-th column.
    // For "x y", `Quoted` gives "`x`, `y`".
    std::string text;
    for (const auto word : std::views::split(words, ' ')) {
        text += (text.empty() ? "" : ", ") + write(std::string_view(word.begin(), word.end()));
    }
    return text;
}

std::string_view ColumnName(std::string_view column) {
    // Without a colon, `find` returns `npos` and the whole word is the name.
    return column.substr(0, column.find(':'));
}

std::string ColumnDefinition(std::string_view column) {
    const std::string_view name = ColumnName(column);
    // "hp" becomes "`hp` INTEGER", and "x:REAL" becomes "`x` REAL"; the 1 added to the name's
    // length skips the colon.
    const bool plain = name == column;
    return Quoted(name) + " " + (plain ? "INTEGER" : std::string(column.substr(name.size() + 1)));
}

}  // namespace

std::span<const TableLayout> TableLayouts() {
    return kTables;
}

const TableLayout* FindTableLayout(std::string_view name) {
    // The pointer leads into the constant list, so it stays valid and the caller must not free it.
    const auto* found = std::ranges::find(kTables, name, &TableLayout::name);
    return found == std::end(kTables) ? nullptr : found;
}

// For callers that cannot go on without a layout: an unknown name throws, so they need no check
// for null.
const TableLayout& TableLayoutOf(std::string_view name) {
    if (const TableLayout* table = FindTableLayout(name)) return *table;
    throw std::invalid_argument("no such table: " + std::string(name));
}

// The text can hold two statements, the table and its index, so whoever runs it must run both.
// `batter_ball` gives "CREATE TABLE `batter_ball` (`index` INTEGER, `value` TEXT, PRIMARY KEY
// (`index`));".
std::string CreateStatement(const TableLayout& table) {
    std::string text = "CREATE TABLE " + Quoted(table.name) + " (" + Listed(table.columns, ColumnDefinition);
    // With an empty key, this would write "PRIMARY KEY ()", which is not valid SQL.
    if (!table.key.empty()) text += ", PRIMARY KEY (" + Listed(table.key, Quoted) + ")";
    text += ");";
    // The spaces around `x y` make it match whole words only. `map_object_data` passes;
    // `map_monster_data` has no cells, and `base_camp_object` has them but is not a scene table.
    const bool hasCells = table.origin == TableOrigin::Scene && table.columns.find(" x y ") != std::string_view::npos;
    if (!hasCells) return text;
    // Speeds up finding rows by cell, as `UpdateCellStatement` does. The index is not unique, so
    // it does not stop two rows from having the same cell.
    return text + "CREATE INDEX " + Quoted(std::string(table.name) + "_index") + " ON " + Quoted(table.name) +
           " (`x` ASC, `y` ASC);";
}

// `present` holds the bare names of the columns that the table already has. If none is missing,
// the text is empty.
std::string AddColumnsStatement(const TableLayout& table, std::span<const std::string> present) {
    std::string text;
    for (const auto word : std::views::split(table.columns, ' ')) {
        const std::string_view column(word.begin(), word.end());
        if (std::ranges::find(present, ColumnName(column)) != present.end()) continue;
        // Each missing column gets a statement of its own. If `Video` has only `id` and `day`, the
        // result is "ALTER TABLE `Video` ADD COLUMN `videomsg` TEXT;". Rows that are already there
        // have NULL in the new column.
        text += "ALTER TABLE " + Quoted(table.name) + " ADD COLUMN " + ColumnDefinition(column) + ";";
    }
    return text;
}

// Takes one value for each column, in the order of the layout. A row with the same key is replaced
// as a whole, so no old value survives; in a table without a key, each run adds another row.
std::string ReplaceStatement(const TableLayout& table) {
    // The columns are named, because a file of another version has them in another order, or has more of them.
    return "REPLACE INTO " + Quoted(table.name) + " (" +
           Listed(table.columns, [](std::string_view column) { return Quoted(ColumnName(column)); }) + ") VALUES (" +
           Listed(table.columns, [](std::string_view) { return std::string("?"); }) + ")";
}

// Deletes all rows whose `column` equals the one bound value. The column is given by its bare
// name, without a type.
std::string DeleteStatement(const TableLayout& table, std::string_view column) {
    return "DELETE FROM " + Quoted(table.name) + " WHERE " + Quoted(column) + " = ?";
}

// Works only for tables with these three columns. The others are not set here and stay NULL until
// an update fills them.
std::string InsertCellStatement(const TableLayout& table) {
    return "INSERT INTO " + Quoted(table.name) + " (`delete_flag`, `x`, `y`) VALUES (?, ?, ?)";
}

// `columns` lists bare names and must not be empty, or nothing would follow SET. The new values
// are bound first and the cell last: for "hp lock_status", `hp` is 1, `lock_status` 2, `x` 3 and
// `y` 4. If the cell has no row, nothing is written, so the row has to be inserted before.
std::string UpdateCellStatement(const TableLayout& table, std::string_view columns) {
    return "UPDATE " + Quoted(table.name) + " SET " +
           Listed(columns, [](std::string_view column) { return Quoted(column) + " = ?"; }) +
           " WHERE `x` = ? AND `y` = ?";
}
