/*
 * Carries what a client reports or requests over into the player's save. ApplyReport and
 * ApplyRequest look up the command in a table of handlers. Most entries go through an adapter that
 * parses the body and calls one function with it, adding the home map or the anniversary map as a
 * Board where that function takes one. A body that does not parse leaves the save alone. The
 * handlers edit the protobuf messages in place and share the helpers for money, cells and
 * creatures; a lookup that finds nothing gives null, and that step is skipped.
 */
#include "server/reports.h"

#include <algorithm>
#include <optional>

#include "engine/scene/clock.h"
#include "net/msg_data.h"
#include "protocol/messages.h"
#include "protocol/parse.h"
#include "save.pb.h"
#include "server/level_steps.h"

using GameProto::Coord;
using GameProto::Essential_data;
using GameProto::Map_object_data;
using GameProto::Monster_data;
using GameProto::Monster_identity_data;
using google::protobuf::RepeatedPtrField;
using ServerSave::Player;

namespace {

// The mutable_ calls create a part of the save that is still absent, so the handlers get a usable
// reference for a new player too.
GameProto::Game_data& GameOf(Player& player) {
    return *player.mutable_home()->mutable_game_data();
}
GameProto::Camp_data& CampOf(Player& player) {
    return *GameOf(player).mutable_camp_data();
}

// --- money

void Pay(unsigned diamonds, Player& player) {
    // Diamonds stop at 0, while spent_diamonds grows by the full price: a price of 30 with 20 left
    // stores 0 and adds 30.
    Essential_data& essential = *player.mutable_home()->mutable_essential_data();
    essential.set_diamond(essential.diamond() - std::min<std::uint64_t>(diamonds, essential.diamond()));
    player.set_spent_diamonds(player.spent_diamonds() + diamonds);
}

// A loss of diamonds goes through Pay, so that it counts as spent; gains and the other materials
// are added here.
void ChangeMaterial(const GameProto::Update_material& change, Player& player) {
    if (change.data_type() == GameProto::MATERIAL_DIAMOND && change.count() < 0) {
        return Pay(static_cast<unsigned>(-change.count()), player);
    }
    Essential_data& essential = *player.mutable_home()->mutable_essential_data();
    // The sum is formed in signed 64 bits, so that a loss greater than the stock ends at 0 instead
    // of wrapping round: 5 coins and a change of -8 give 0.
    const auto changed = [&](std::uint64_t amount) {
        return static_cast<std::uint64_t>(
            std::max<std::int64_t>(static_cast<std::int64_t>(amount) + change.count(), 0));
    };
    switch (change.data_type()) {
        case GameProto::MATERIAL_MONEY:
            return essential.set_coin(changed(essential.coin()));
        case GameProto::MATERIAL_STONE:
            return essential.set_stone(changed(essential.stone()));
        case GameProto::MATERIAL_DIAMOND:
            return essential.set_diamond(changed(essential.diamond()));
        case GameProto::MATERIAL_EXP:
            return essential.set_exp(changed(essential.exp()));
        default:
            return;
    }
}

void ChangeMaterials(const GameProto::Update_material_event& event, Player& player) {
    for (const auto& change : event.list()) ChangeMaterial(change, player);
}

// --- a map

/// The home map or the anniversary map.
struct Board {
    // These are references into the save, so the const methods still change the map, and a Board
    // must not outlive the player's data.
    RepeatedPtrField<GameProto::Grid_data>& cells;
    RepeatedPtrField<Map_object_data>& floating;

    template <class Map>
    explicit Board(Map& map) : cells(*map.mutable_grid()), floating(*map.mutable_floating()) {}

    // Searches the cells in turn and gives null for a coordinate that the map lacks. The pointer
    // leads into the save, so it stays usable after a temporary Board is gone.
    GameProto::Grid_data* Cell(const Coord& coord) const {
        const auto found = std::ranges::find_if(
            cells, [&](const auto& cell) { return cell.coord().x() == coord.x() && cell.coord().y() == coord.y(); });
        return found == cells.end() ? nullptr : &*found;
    }
    void Clear(const Coord& coord) const {
        if (auto* cell = Cell(coord)) cell->clear_entity();
    }
    /// What has no cell went into a trophy ball.
    void Put(const GameProto::Add_object_info& added) const {
        // Without a coordinate the object joins the floating list. With one it replaces whatever
        // the cell held; if the map has no such cell, it is dropped.
        if (!added.has_coord()) {
            if (added.has_object()) *floating.Add() = added.object();
        } else if (auto* cell = Cell(added.coord())) {
            *cell->mutable_entity() = added.object();
        }
    }
    void PutAll(const RepeatedPtrField<GameProto::Add_object_info>& added) const {
        for (const auto& object : added) Put(object);
    }
};

// The type is a set of bits, so one change may carry several parts. Fields without their bit are
// not copied, since they would overwrite the cell with defaults. The unused Player parameter gives
// the signature that the map adapters call.
void ChangeTerrain(const GameProto::Update_terrain_event& event, const Board& board, Player&) {
    for (const auto& change : event.list()) {
        auto* cell = board.Cell(change.coord());
        if (!cell) continue;
        if (change.type() & GameProto::UPDATE_TERRAIN_TYPE_STATE) cell->set_state(change.state());
        if (change.type() & GameProto::UPDATE_TERRAIN_TYPE_LEVEL) cell->set_dead_level(change.dead_level());
        if (change.type() & GameProto::UPDATE_TERRAIN_TYPE_CURE_COUNT) cell->set_cure_count(change.cure_count());
    }
}

// --- creatures

Monster_data* FindMonster(const Monster_identity_data& identity, Player& player) {
    // Creatures are grouped by monster_id, but only_id alone decides here, so the groups are
    // searched one after the other. The pointer must not be kept across RemoveMonster, which may
    // delete the creature.
    for (auto& kind : *GameOf(player).mutable_monster_list()) {
        for (Monster_data& monster : *kind.mutable_list()) {
            if (monster.identity().only_id() == identity.only_id()) return &monster;
        }
    }
    return nullptr;
}

// Appends without looking for the same only_id, so a creature that has changed has to be removed
// first, as ChangeMonsters does.
void AddMonster(const Monster_data& monster, Player& player) {
    auto& kinds = *GameOf(player).mutable_monster_list();
    const unsigned id = monster.identity().monster_id();
    auto kind = std::ranges::find_if(kinds, [&](const auto& each) { return each.monster_id() == id; });
    if (kind == kinds.end()) {
        kinds.Add()->set_monster_id(id);
        kind = std::prev(kinds.end());
    }
    *kind->add_list() = monster;
}

// Deletes by only_id in every group, whatever monster_id the identity names. A group that becomes
// empty stays, and AddMonster uses it again.
void RemoveMonster(const Monster_identity_data& identity, Player& player) {
    for (auto& kind : *GameOf(player).mutable_monster_list()) {
        auto& list = *kind.mutable_list();
        const auto gone = std::ranges::remove_if(
            list, [&](const Monster_data& each) { return each.identity().only_id() == identity.only_id(); });
        list.erase(gone.begin(), gone.end());
    }
}

// --- changes of objects

void ChangeObjects(const GameProto::Update_object_event& event, const Board& board, Player& player) {
    // What moved or changed stands in both lists.
    for (const auto& removed : event.remove_coord()) board.Clear(removed.coord());
    // Placing has to follow clearing: for an object changed on the spot both name the same cell,
    // and the reverse order would leave that cell empty.
    board.PutAll(event.add_object());
    board.floating.MergeFrom(event.add_floating());
    for (const auto& monster : event.add_monster()) AddMonster(monster, player);
    // The sky belongs to the home map, and creatures to the player's one list, even when the board
    // is the anniversary map. A repeated only_id overwrites the earlier sky object.
    auto& sky = *CampOf(player).mutable_sky();
    for (const unsigned id : event.remove_sky()) sky.erase(id);
    for (const auto& object : event.add_sky()) sky[object.only_id()] = object;
}

void ChangeFloating(const GameProto::Update_floating_event& event, const Board& board, Player& player) {
    if (event.type() == GameProto::UPDATE_FLOATING_TYPE_ADD) {
        *board.floating.Add() = event.floating_object();
        return;
    }
    // A value beyond the range of int turns negative in the cast and is refused like one past the
    // end; update_object is then not applied either.
    const auto index = static_cast<int>(event.index());
    if (index < 0 || index >= board.floating.size()) return;
    if (event.type() == GameProto::UPDATE_FLOATING_TYPE_DELETE) {
        board.floating.DeleteSubrange(index, 1);
    } else {
        auto& contents = *board.floating.Mutable(index)->mutable_include_objects();
        // Deleting moves later entries down, so falling order keeps the remaining indices right: 3
        // and then 1 out of five entries remove the fourth and the second, whereas 1 first would
        // make 3 hit the last.
        for (const unsigned released : event.remove_included_objects()) {  // the highest first
            if (released < static_cast<unsigned>(contents.size()))
                contents.DeleteSubrange(static_cast<int>(released), 1);
        }
    }
    ChangeObjects(event.update_object(), board, player);
}

// Works on the home map. Removal comes first, so that a creature sent in both lists is replaced
// and not doubled.
void ChangeMonsters(const GameProto::Update_monster_event& event, Player& player) {
    const Board board(CampOf(player));
    for (const auto& removed : event.remove()) RemoveMonster(removed.identity(), player);
    for (const auto& monster : event.add_monster()) AddMonster(monster, player);
    board.PutAll(event.add_object());
    board.floating.MergeFrom(event.add_floating());
}

void RenameMonster(const GameProto::Monster_rename_event& event, Player& player) {
    if (Monster_data* monster = FindMonster(event.identity(), player)) monster->set_name(event.name());
}

void Harvest(const GameProto::Monster_collect_event& event, Player& player) {
    const Board board(CampOf(player));
    if (Monster_data* monster = FindMonster(event.identity(), player)) {
        // ap is unsigned, so the subtraction is limited to what is left: 2 minus 5 gives 0, not a
        // huge number.
        monster->set_ap(monster->ap() - std::min(monster->ap(), event.remove_ap()));
        monster->set_mount_id(event.mount_id());
    }
    for (const Coord& coord : event.remove_coord()) board.Clear(coord);
    board.PutAll(event.target_object());
}

void LayDown(const GameProto::Monster_lay_down_event& event, Player& player) {
    const Board board(CampOf(player));
    if (Monster_data* monster = FindMonster(event.identity(), player)) monster->set_mount_id(0);
    board.PutAll(event.add_object());
    board.floating.MergeFrom(event.add_floating());
}

// Uses find and not operator[], which would add an empty creature for an unknown only_id.
GameProto::Anniversary_monster* FindStationed(unsigned onlyId, Player& player) {
    auto& stationed = *player.mutable_anniversary()->mutable_monster_map();
    const auto found = stationed.find(onlyId);
    return found == stationed.end() ? nullptr : &found->second;
}

void HarvestAway(const GameProto::Anniversary_monster_collect_event& event, const Board& board, Player& player) {
    if (auto* monster = FindStationed(event.only_id(), player)) {
        // A harvest costs one ap here, while Harvest takes the amount from the event. At 0 it
        // stays 0.
        monster->set_ap(monster->ap() - std::min(monster->ap(), 1u));
        monster->set_mount_id(event.mount_id());
    }
    // An absent coordinate would read as its defaults, and Clear would empty whatever cell matches
    // them.
    if (event.has_remove_coord()) board.Clear(event.remove_coord());
    if (event.has_target_object()) board.Put(event.target_object());
}

void LayDownAway(const GameProto::Anniversary_monster_lay_down_event& event, const Board& board, Player& player) {
    if (auto* monster = FindStationed(event.only_id(), player)) monster->set_mount_id(0);
    if (event.has_add_object()) board.Put(event.add_object());
    if (event.has_add_floating()) *board.floating.Add() = event.add_floating();
}

void CollectCurrency(const GameProto::Anniversary_collect_currency_event& event, const Board& board, Player& player) {
    constexpr unsigned kAnniversaryCurrency = 16;
    board.Clear(event.coord());
    auto& bag = *player.mutable_bag()->mutable_bag();
    // The currency is one entry of the bag, found by its id and added on first use. A new entry
    // counts from 0, so collecting 5 gives 5; with 40 there already, it gives 45.
    const auto known = std::ranges::find(bag, kAnniversaryCurrency, &GameProto::Common_item::id);
    GameProto::Common_item& currency = known == bag.end() ? *bag.Add() : *known;
    currency.set_id(kAnniversaryCurrency);
    currency.set_count(currency.count() + event.count());
}

void FinishBuilding(const GameProto::Monster_built_event& event, Player& player) {
    Pay(event.diamond_count(), player);
    if (auto* cell = Board(CampOf(player)).Cell(event.coord())) *cell->mutable_entity() = event.new_building();
    for (const auto& builder : event.monster_list()) {
        if (Monster_data* monster = FindMonster(builder.identity(), player)) {
            // builder.ap() is a signed change, added in int so that a loss stops at 0: 1 and -3
            // give 0.
            monster->set_ap(static_cast<unsigned>(std::max(static_cast<int>(monster->ap()) + builder.ap(), 0)));
        }
    }
}

// Gives null if the map lacks the cell or the cell is empty. has_entity is tested first because
// mutable_entity would create an object in an empty cell.
GameProto::Resting_building_data* RestHouse(const Coord& coord, Player& player) {
    auto* cell = Board(CampOf(player)).Cell(coord);
    return cell && cell->has_entity() ? cell->mutable_entity()->mutable_building_data() : nullptr;
}

void GoToRest(const GameProto::Monster_enter_home_event& event, Player& player) {
    if (auto* house = RestHouse(event.coord(), player)) {
        house->set_timestamp(event.timestamp());
        house->mutable_monster_list()->MergeFrom(event.monster_list());
    }
}

void WakeUp(const GameProto::Monster_exit_home_event& event, Player& player) {
    Pay(event.diamond_count(), player);
    auto* house = RestHouse(event.coord(), player);
    if (house && event.timestamp() != 0) house->set_timestamp(event.timestamp());
    for (const auto& sleeper : event.monster_list()) {
        if (Monster_data* monster = FindMonster(sleeper.identity(), player)) {
            // Here ap is the new value itself, not a change as in FinishBuilding; a negative one
            // is stored as 0.
            monster->set_ap(static_cast<unsigned>(std::max(sleeper.ap(), 0)));
        }
        // Creatures without the flag get their ap but stay on the house's list. The ap is set even
        // when the house is not found.
        if (!house || !sleeper.flag()) continue;
        auto& inside = *house->mutable_monster_list();
        const auto gone = std::ranges::remove_if(
            inside, [&](const auto& each) { return each.only_id() == sleeper.identity().only_id(); });
        inside.erase(gone.begin(), gone.end());
    }
}

void SkipRestAway(const GameProto::Anniversary_skip_rest_time_event& event, Player& player) {
    Pay(event.diamond(), player);
}

// --- tasks, chests, shops

GameProto::Task_data* FindTask(unsigned id, Player& player) {
    auto& tasks = *CampOf(player).mutable_task_data();
    const auto found = std::ranges::find_if(tasks, [&](const auto& task) { return task.id() == id; });
    return found == tasks.end() ? nullptr : &*found;
}

void ReplaceTask(const GameProto::Create_task_event& event, Player& player) {
    // The new task takes the old one's place in the list; if the old id is not there, the new task
    // is not stored.
    if (auto* task = FindTask(event.old_id(), player)) *task = event.next_data();
}
void AdvanceTask(const GameProto::Change_task_event& event, Player& player) {
    if (auto* task = FindTask(event.id(), player)) task->set_finish_count(task->finish_count() + event.add_count());
}
void FinishTask(const GameProto::Complete_task_event& event, Player& player) {
    Pay(event.diamond_count(), player);
    if (auto* task = FindTask(event.id(), player)) task->set_is_completed(true);
    GameProto::Camp_data& camp = CampOf(player);
    camp.set_star(camp.star() + 1);
    if (event.has_reward_object()) Board(camp).Put(event.reward_object());
    if (event.has_reward_floating()) *camp.add_floating() = event.reward_floating();
}

void TakeDailyChest(const GameProto::Get_daily_box_event& event, Player& player) {
    auto& chest = *GameOf(player).mutable_treasure_data()->mutable_daily_box();
    // The save has room for one daily chest, so the next one overwrites it and waits until
    // finish_time. The object in the event goes onto the home map.
    chest.set_box_id(event.next_box_id());
    chest.set_config_index(event.next_config_index());
    chest.set_status(GameProto::TREASURE_BOX_STATUS_WAIT);
    chest.set_finish_time(event.finish_time());
    Board(CampOf(player)).Put(event.object());
}

void BuyOpen(const GameProto::Unlock_object_event& event, const Board& board, Player& player) {
    // Goes through ChangeMaterial, so a price in diamonds, sent as a negative count, is also added
    // to the spent ones.
    ChangeMaterial(event.material(), player);
    if (auto* cell = board.Cell(event.coord())) cell->mutable_entity()->set_status(GameProto::MAP_OBJECT_STATUS_NORMAl);
}

void KeepShopItem(const GameProto::Shop_item_data& item, RepeatedPtrField<GameProto::Shop_item_data>& items) {
    const auto known = std::ranges::find_if(items, [&](const auto& each) { return each.id() == item.id(); });
    *(known == items.end() ? items.Add() : &*known) = item;
}

void ChangeShop(const GameProto::Shop_event& event, Player& player) {
    auto& shops = *GameOf(player).mutable_shop_data()->mutable_list_data();
    auto shop = std::ranges::find_if(shops, [&](const auto& each) { return each.type() == event.type(); });
    if (shop == shops.end()) {
        shops.Add()->set_type(event.type());
        shop = std::prev(shops.end());
    }
    auto& items = *shop->mutable_shop_item();
    // Must come before the event's own item is stored, which would otherwise be cleared with the
    // old offers.
    if (event.operate() == GameProto::SHOP_CREATE_LIMIT) items.Clear();
    if (event.has_data()) KeepShopItem(event.data(), items);

    const bool isAnniversary = event.type() == GameProto::ANNIVERSARY_SHOP;
    const Board board = isAnniversary ? Board(*player.mutable_anniversary()) : Board(CampOf(player));
    for (const auto& bought : event.object_list()) {
        if (bought.has_item_data()) KeepShopItem(bought.item_data(), items);
        if (bought.has_monster()) AddMonster(bought.monster(), player);
        if (!bought.has_entity()) continue;
        GameProto::Add_object_info placed;
        *placed.mutable_object() = bought.entity();
        // Put sends an object without a coordinate to the floating list, so leaving it out is what
        // makes the purchase float.
        if (!bought.floating_flag()) *placed.mutable_coord() = bought.coord();
        board.Put(placed);
    }
}

// --- the player

void ChangeProfile(const GameProto::Modify_base_info_event& event, Player& player) {
    GameProto::Player_data& profile = *player.mutable_home()->mutable_player_data();
    // An empty name or an icon of 0 leaves the stored one as it is, so that one can change without
    // the other.
    if (!event.name().empty()) profile.set_name(event.name());
    if (event.icon() != 0) profile.set_icon(event.icon());
    if (event.pay_flag()) profile.set_change_name_count(profile.change_name_count() + 1);
}

void ChangeHandbook(const GameProto::Update_sign_event& event, Player& player) {
    auto& entries = *GameOf(player).mutable_sign_data();
    auto entry = std::ranges::find_if(entries, [&](const auto& each) { return each.id() == event.id(); });
    if (entry == entries.end()) {
        entries.Add()->set_id(event.id());
        entry = std::prev(entries.end());
    }
    // The mark is set here but not taken back; an event of another type still creates the entry.
    if (event.type() == GameProto::ACT_SIGN_TYPE_VIEW) entry->set_is_view(true);
    player.mutable_home()->mutable_army_data()->set_handbook_bonus(event.handbook_bonus());
}

void ChangeAvatars(const GameProto::Avatar_event& event, Player& player) {
    GameProto::Avatar_data& avatars = *GameOf(player).mutable_avatar_data();
    for (const auto& change : event.list()) {
        auto& list = *(change.type() == GameProto::ICON_TYPE_FRAME ? avatars.mutable_frame_data()
                                                                   : avatars.mutable_index_data());
        const auto known =
            std::ranges::find_if(list, [&](const auto& each) { return each.id() == change.data().id(); });
        *(known == list.end() ? list.Add() : &*known) = change.data();
    }
}

// The body is stored as it came and not parsed, so the table names this function without an
// adapter.
void KeepTutorial(const MsgData& report, Player& player) {
    GameOf(player).set_tutorial_data(report.data.value_or(""));
}

void UnlockArea(const GameProto::Unlock_foggy_event& event, Player& player) {
    for (auto& cell : *CampOf(player).mutable_grid()) {
        if (cell.seallock_id() == event.id()) cell.set_seallock_id(0);
    }
}

/// The areas of the anniversary map open one after the other.
void UnlockNextArea(const GameProto::Anniversary_move_unlock_area_event& event, const Board& board, Player&) {
    for (const auto& removed : event.remove_coord()) board.Clear(removed.coord());
    board.PutAll(event.add_object());
    // The next area is the one with the lowest id above 0: cells with 0, 3, 2 and 3 give 2, and
    // just that cell opens. If no cell is locked, next stays 0 and the second loop changes
    // nothing.
    unsigned next = 0;
    for (const auto& cell : board.cells) {
        if (cell.seallock_id() != 0 && (next == 0 || cell.seallock_id() < next)) next = cell.seallock_id();
    }
    for (auto& cell : board.cells) {
        if (cell.seallock_id() == next) cell.set_seallock_id(0);
    }
}

// --- weather

/// Long sunshine and a short spell of another weather take turns.
void BeginWeather(GameProto::Weather_type type, Player& player) {
    constexpr int kSunshineSeconds = 1200, kSpellSeconds = 300;
    const bool isSunny = type == GameProto::WEATHER_TYPE_SUNNY;
    GameProto::Weather_data& weather = *GameOf(player).mutable_weather_data();
    weather.set_cur_type(type);
    weather.set_duration_time(isSunny ? kSunshineSeconds : kSpellSeconds);
    weather.set_end_time(WallClock::Utc() / 1000 + weather.duration_time());
    // The clock serves as chance: the remainder is 0 to 2, so the type is 1 to 3, and a remainder
    // of 2 gives type 3. A spell is followed by sunshine.
    const auto anySpell = static_cast<GameProto::Weather_type>(1 + WallClock::Utc() % 3);
    weather.set_next_type(isSunny ? anySpell : GameProto::WEATHER_TYPE_SUNNY);
}

/// A player's first weather is sunshine.
void BeginNextWeather(const MsgData&, Player& player) {
    // Takes the type that the last BeginWeather chose; the call then replaces it with the one
    // after. The body of the message is not used.
    BeginWeather(GameOf(player).weather_data().next_type(), player);
}

void UseWeatherProp(const GameProto::Use_item_weather_type_change_event& event, const Board& board, Player& player) {
    constexpr std::pair<unsigned, GameProto::Weather_type> kProps[] = {{70049, GameProto::WEATHER_TYPE_WINDY},
                                                                       {70050, GameProto::WEATHER_TYPE_RAINY},
                                                                       {70051, GameProto::WEATHER_TYPE_NIGHT}};
    for (const auto& [id, weather] : kProps) {
        // The ids differ, so at most one prop matches. Its spell starts at once and cuts the
        // present weather short; for any other id the object stays on the map.
        if (id != event.object().id()) continue;
        board.Clear(event.object().coord());
        BeginWeather(weather, player);
    }
}

void ForceWeather(const GameProto::Debug_weather_type_change_event& event, Player& player) {
    *GameOf(player).mutable_weather_data() = event.data();
}

// --- the table

/// The body as the message that this function takes; none if it is another one.
template <class Event, class... Rest>
std::optional<Event> BodyOf(const MsgData& report, void (*)(const Event&, Rest...)) {
    // The function pointer is never called and has no name; it is there so that the compiler
    // deduces Event from the handler's first parameter. A new handler therefore needs no message
    // type in the table.
    Event event;
    if (!ParseMessage(report.data.value_or(""), event)) return {};
    return event;
}

// Each adapter turns a handler into a plain function of report and player, the one type that the
// tables can hold. This one suits handlers that find their own data in the save.
template <auto apply>
void ToPlayer(const MsgData& report, Player& player) {
    if (const auto event = BodyOf(report, apply)) apply(*event, player);
}
template <auto apply>
void ToHomeMap(const MsgData& report, Player& player) {
    if (const auto event = BodyOf(report, apply)) apply(*event, Board(CampOf(player)), player);
}
// Together with ToHomeMap this lets one handler serve both maps: ChangeObjects, for instance,
// stands in the table once for each.
template <auto apply>
void ToAnniversaryMap(const MsgData& report, Player& player) {
    if (const auto event = BodyOf(report, apply)) apply(*event, Board(*player.mutable_anniversary()), player);
}

// A command without an entry is ignored by ApplyReport. Handlers return nothing, so a body that
// fails to parse cannot be told from one that was applied.
constexpr std::pair<int, void (*)(const MsgData&, Player&)> kChanges[] = {
    {CmdProto::UpdateBaseInfo, ToPlayer<ChangeProfile>},
    {CmdProto::UpdateSign, ToPlayer<ChangeHandbook>},
    {CmdProto::UpdateAvatar, ToPlayer<ChangeAvatars>},
    {CmdProto::UpdateMaterial, ToPlayer<ChangeMaterials>},
    {CmdProto::SaveTutorial, KeepTutorial},
    {CmdProto::ActShop, ToPlayer<ChangeShop>},
    {CmdProto::GetDailyBox, ToPlayer<TakeDailyChest>},
    {CmdProto::GenerateTask, ToPlayer<ReplaceTask>},
    {CmdProto::UpdateTask, ToPlayer<AdvanceTask>},
    {CmdProto::FinishTask, ToPlayer<FinishTask>},

    {CmdProto::UpdateMonster, ToPlayer<ChangeMonsters>},
    {CmdProto::RenameMonster, ToPlayer<RenameMonster>},
    {CmdProto::MonsterCollect, ToPlayer<Harvest>},
    {CmdProto::MonsterLayDown, ToPlayer<LayDown>},
    {CmdProto::MonsterBuild, ToPlayer<FinishBuilding>},
    {CmdProto::MonsterEnterHome, ToPlayer<GoToRest>},
    {CmdProto::MonsterExitHome, ToPlayer<WakeUp>},

    {CmdProto::UpdateObject, ToHomeMap<ChangeObjects>},
    {CmdProto::GameSerMergeObject, ToHomeMap<ChangeObjects>},
    {CmdProto::GameSerUpdateFloating, ToHomeMap<ChangeFloating>},
    {CmdProto::UpdateTerrainState, ToHomeMap<ChangeTerrain>},
    {CmdProto::UnlockPayBox, ToHomeMap<BuyOpen>},
    {CmdProto::UnlockFoggyCoord, ToPlayer<UnlockArea>},

    {CmdProto::AnniversaryCmdUpdateObject, ToAnniversaryMap<ChangeObjects>},
    {CmdProto::AnniversaryCmdUpdateFloating, ToAnniversaryMap<ChangeFloating>},
    {CmdProto::AnniversaryCmdUpdateTerrain, ToAnniversaryMap<ChangeTerrain>},
    {CmdProto::AnniversaryCmdMoveUnlockNewArea, ToAnniversaryMap<UnlockNextArea>},
    {CmdProto::AnniversaryCmdUnlockPayBox, ToAnniversaryMap<BuyOpen>},
    {CmdProto::AnniversaryCmdMonsterLayDown, ToAnniversaryMap<LayDownAway>},
};

/// Changes that come as requests, because the client waits for the answer.
constexpr std::pair<int, void (*)(const MsgData&, Player&)> kRequestedChanges[] = {
    {CmdProto::GenerateWeatherData, BeginNextWeather},
    {CmdProto::ChangeWeather, BeginNextWeather},
    {CmdProto::ChangeWeatherByProp, ToHomeMap<UseWeatherProp>},
    {CmdProto::DebugWeatherChange, ToPlayer<ForceWeather>},

    {CmdProto::AnniversaryCmdSkipRestTime, ToPlayer<SkipRestAway>},
    {CmdProto::AnniversaryCmdMonsterCollect, ToAnniversaryMap<HarvestAway>},
    {CmdProto::AnniversaryCmdCollectCurrency, ToAnniversaryMap<CollectCurrency>},
    {CmdProto::AnniversaryCmdUnlockPayBox, ToAnniversaryMap<BuyOpen>},  // a bubble; a chest comes as a report
};

}  // namespace

void ApplyReport(const MsgData& report, Player& player, const LevelSteps& levels) {
    for (const auto& [cmd, apply] : kChanges) {
        if (cmd == report.cmd) apply(report, player);
    }
    // Runs after each report, whatever its command, because ChangeMaterials may just have changed
    // exp in the same essential data.
    levels.Raise(*player.mutable_home()->mutable_essential_data());
}

bool ApplyRequest(const MsgData& request, Player& player) {
    const auto* change = std::ranges::find(kRequestedChanges, request.cmd, [](const auto& each) { return each.first; });
    // The result tells whether the command is in the table, not whether its body could be parsed
    // or changed something.
    if (change == std::end(kRequestedChanges)) return false;
    change->second(request, player);
    return true;
}
