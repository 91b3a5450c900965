/*
 * Holds the island's rules on top of the player's saved messages: it builds a new island from the
 * map, places objects, and keeps stamina, glory, foxes, shop and handbook. An Island only refers
 * to the saved record, so it can be made anew for each request and its changes last. Objects reach
 * the board through Put, which offers them to the handbook if their cell is free. Stamina and the
 * shop catch up with the clock when asked, not by a timer.
 */
#include "server/features/island/island.h"

#include "config/rows/const_values.h"
#include "server/features/island/island.pb.h"

using namespace GameProto;

namespace Server {

namespace {
constexpr int kResidentFoxes = 2;

// Cell (12, 3) gets 3012. The key is unique only while x stays below 1000.
unsigned KeyOf(const Coord& coord) {
    return coord.y() * 1000 + coord.x();
}

bool IsFree(const Davidiv_grid_data& cell) {
    return cell.seallock_id() == 0 && cell.cure_count() == 0;
}
}  // namespace

// Members are initialized in the order of their declaration, so data must be declared before
// board, which is bound through it. A record without player data is a new one; Begin creates that
// part and so runs once.
Island::Island(Call& call)
    : call(call), data(*call.Saved<ServerSave::PlayerIsland>().mutable_data()), board(*data.mutable_island_data()) {
    if (!data.has_player_data()) Begin();
}

void Island::Begin() {
    Davidiv_player_data& player = *data.mutable_player_data();
    player.set_stone(call.tables.Constant(ConstValues::DavidivInitStone));
    player.set_level(call.tables.Constant(ConstValues::DavidivInitLevel));
    player.mutable_ap_data()->set_ap(StaminaCap());
    for (int fox = 0; fox < kResidentFoxes; ++fox) data.mutable_fox_data()->add_list()->set_fox_type(FOX_TYPE_NORMAL);

    const Camp_data layout = ReadMap(call.tables, "Map_ExpansionData_MS");
    *board.mutable_map_size() = layout.map_size();
    for (const Grid_data& from : layout.grid()) {
        Davidiv_grid_data& cell = (*board.mutable_grid())[KeyOf(from.coord())];
        *cell.mutable_coord() = from.coord();
        if (from.has_terrain()) cell.mutable_terrain()->set_id(from.terrain().id());
        cell.set_cure_count(from.dead_level());
        cell.set_seallock_id(from.seallock_id());
        // Put comes after the seal and the cure count, as it reads both to decide whether the
        // object may be discovered yet.
        if (from.has_entity()) Put(from.coord(), Make(from.entity().id()));
    }
}

// --- objects

Davidiv_grid_data* Island::Cell(const Coord& coord) {
    // Unlike operator[], find doesn't create a cell for a coordinate outside the map.
    const auto found = board.mutable_grid()->find(KeyOf(coord));
    return found == board.mutable_grid()->end() ? nullptr : &found->second;
}

Island::Object* Island::Find(const Coord_data& place) {
    Davidiv_grid_data* cell = Cell(place.coord());
    return cell && cell->has_entity() && cell->entity().id() == place.id() ? cell->mutable_entity() : nullptr;
}

void Island::Remove(const Coord_data& place) {
    if (Find(place)) Cell(place.coord())->clear_entity();
}

void Island::Put(const Coord& coord, const Object& object) {
    Davidiv_grid_data* cell = Cell(coord);
    if (!cell) return;
    *cell->mutable_entity() = object;
    if (IsFree(*cell)) Discover(object);
}

Island::Object Island::Make(unsigned id) {
    Object object;
    object.set_id(id);
    const bool isLocked = call.tables.Find("MapObjectDataTable", id).Number("initLock") != 0;
    object.set_state(isLocked ? OBJECT_STATE_NEED_REPAIR : OBJECT_STATE_NORMAL);
    const IslandKind kind = KindOf(id);
    if (kind == IslandKind::Ruin) {
        const int type = call.tables.Find("GreenHillDataTable", id).Number("stepType");
        // Counts the stages of this type: type 12 with rows 1201, 1202 and 1203 gives 3.
        object.set_available_count(std::ranges::count_if(
            call.tables.Rows("ObstacleDataTable"), [&](const Row& stage) { return stage.Number("id") / 100 == type; }));
    } else if (kind == IslandKind::Crop) {
        const Row crop = call.tables.Find("CropDataTable", id);
        const std::vector<int> yield = crop.Numbers("materialCount");
        const unsigned fruit = crop.Child("output").Child("defaultLoot").Number("itemIndex");
        if (!yield.empty()) (*object.mutable_stock())[fruit] = yield.back();
        // The stock above is the first yield, so 4 steps leave 3 more.
        object.set_available_count(std::max(crop.Number("stepNumber") - 1, 0));
    } else if (kind == IslandKind::Miracle || kind == IslandKind::Factory) {
        object.set_star(1);
        object.set_available_count(PresentStar(object).Number("factoryNumber"));
    }
    return object;
}

void Island::PutOut(const Coord_data& place) {
    Object object = Make(place.id());
    // Otherwise a building that starts locked would still need repair, and Discover would skip it.
    // Miracles keep their lock.
    if (KindOf(place.id()) == IslandKind::Building) object.set_state(OBJECT_STATE_NORMAL);
    Put(place.coord(), object);
}

void Island::PutOut(const Places& places) {
    for (const Coord_data& place : places) PutOut(place);
}

void Island::ReplaceByRemains(const Coord_data& place) {
    Remove(place);
    if (const unsigned remains = call.tables.Find("GreenHillDataTable", place.id()).Number("destroyOutput"))
        Put(place.coord(), Make(remains));
}

void Island::Cure(const Coord& coord) {
    Davidiv_grid_data* cell = Cell(coord);
    if (!cell) return;
    cell->set_cure_count(0);
    if (cell->has_entity()) Discover(cell->entity());
}

void Island::OpenArea(unsigned area) {
    for (auto& [key, cell] : *board.mutable_grid()) {
        if (cell.seallock_id() != area) continue;
        cell.set_seallock_id(0);
        // A cell that still has to be cured waits for Cure.
        if (cell.has_entity() && IsFree(cell)) Discover(cell.entity());
    }
}

// --- rows

IslandKind Island::KindOf(unsigned id) {
    return static_cast<IslandKind>(call.tables.Find("MapObjectDataTable", id).Number("greenHillType"));
}

std::vector<Row> Island::StarsOf(unsigned id) {
    std::vector<Row> stars = call.tables.Rows("BuildingDataTable");
    std::erase_if(stars, [id](const Row& star) { return star.Number("buildingId") != static_cast<int>(id); });
    return stars;
}

Row Island::PresentStar(const Object& object) {
    const std::vector<Row> stars = StarsOf(object.id());
    // Stars count from 1 and rows from 0. With 3 rows, star 0 takes the first and star 9 the last.
    // This needs the table to list the stars in rising order.
    return stars.empty() ? Row() : stars[std::clamp<std::size_t>(object.star(), 1, stars.size()) - 1];
}

// --- the player

void Island::Gain(const Rewards& rewards) {
    for (const auto& reward : rewards) Grant(call, reward.type(), reward.count());
}

void Island::Gain(unsigned currency, std::int64_t count, std::int64_t whenMs) {
    // Stamina goes by the time given here; the currency's own setter would use the present time.
    if (currency == kStamina) return ChangeStamina(count, whenMs);
    Grant(call, currency, count);
}

// Takes the glory within the present level plus any gain. With 250 and levels that need 100, 120
// and 150, the player rises two levels and keeps 30. At the highest level, reaching the needed
// amount sets the glory back to 0.
void Island::SetGlory(std::int64_t exp) {
    Davidiv_player_data& player = *data.mutable_player_data();
    const unsigned highest = call.tables.Rows("RenownDataTable").back().Id();
    while (true) {
        const int needed = call.tables.Find("RenownDataTable", player.level()).Number("exp");
        if (exp < needed) break;
        if (player.level() >= highest) return player.set_exp(0);
        exp -= needed;
        // Read the old cap before the level changes. Stamina grows by as much as the cap, so the
        // gap between them stays and the recovery clock needs no change.
        const std::int64_t capBefore = StaminaCap();
        player.set_level(player.level() + 1);
        player.mutable_ap_data()->set_ap(player.ap_data().ap() + StaminaCap() - capBefore);
    }
    player.set_exp(exp);
}

unsigned Island::StaminaCap() {
    return call.tables.Find("RenownDataTable", data.player_data().level()).Number("strengthLimit");
}

// A start time of 0 means that the clock stands still. With a period of 60000 ms and 150000 ms
// gone, 2 points grow and the start moves by 120000, so the remaining 30000 count towards the next
// point.
void Island::RecoverStamina(std::int64_t nowMs) {
    Davidiv_ap_data& stamina = *data.mutable_player_data()->mutable_ap_data();
    const std::int64_t period = std::int64_t{call.tables.Constant(ConstValues::DavidivApRestoreCd)} * 1000;
    if (stamina.start_restore_time() == 0 || period <= 0) return;
    const std::int64_t grown = std::max<std::int64_t>(nowMs - stamina.start_restore_time(), 0) / period;
    stamina.set_ap(std::min<std::int64_t>(stamina.ap() + grown, StaminaCap()));
    stamina.set_start_restore_time(stamina.ap() < StaminaCap() ? stamina.start_restore_time() + grown * period : 0);
}

void Island::ChangeStamina(std::int64_t change, std::int64_t nowMs) {
    RecoverStamina(nowMs);
    Davidiv_ap_data& stamina = *data.mutable_player_data()->mutable_ap_data();
    // A gain may go beyond the cap, but a cost stops at 0.
    stamina.set_ap(std::max<std::int64_t>(stamina.ap() + change, 0));
    if (stamina.ap() >= StaminaCap()) {
        stamina.set_start_restore_time(0);
    } else if (stamina.start_restore_time() == 0) {
        // A clock that already runs is left alone, so spending doesn't lose the part of a point
        // grown so far.
        stamina.set_start_restore_time(nowMs);
    }
}

void Island::ExtendExtraFox(std::int64_t seconds, std::int64_t nowMs) {
    auto& foxes = *data.mutable_fox_data()->mutable_list();
    Fox_item* extra = FindIf(foxes, [](const Fox_item& fox) { return fox.fox_type() == FOX_TYPE_EXTRA; });
    if (!extra) extra = foxes.Add();
    extra->set_fox_type(FOX_TYPE_EXTRA);
    // Time left is kept: 30 seconds to go and 60 added make 90, while an expired or new fox counts
    // from now.
    extra->set_expire_time(std::max<std::int64_t>(extra->expire_time(), nowMs) + seconds * 1000);
}

// Only ever lowers a time: a job that ends in 25 minutes now ends in 10, one that ends in 4 is
// unchanged, and a time of 0 stays 0.
void Island::ShortenWaits() {
    constexpr std::int64_t kLongestJob = 10 * 60 * 1000;
    const std::int64_t now = call.world.NowMs();
    Davidiv_ap_data& stamina = *data.mutable_player_data()->mutable_ap_data();
    stamina.set_start_restore_time(std::min(stamina.start_restore_time(), now));
    const std::int64_t period = std::int64_t{call.tables.Constant(ConstValues::DavidivShopRefreshCd)} * 1000;
    data.mutable_shop_data()->set_refresh_time(std::min(data.shop_data().refresh_time(), now + period));
    for (auto& [key, cell] : *board.mutable_grid()) {
        if (!cell.has_entity()) continue;
        cell.mutable_entity()->set_finish_time(std::min(cell.entity().finish_time(), now + kLongestJob));
    }
    for (Role_item& role : *data.mutable_role_data()->mutable_list()) {
        for (Order_item& order : *role.mutable_list())
            order.set_refresh_time(std::min(order.refresh_time(), now + kLongestJob));
    }
}

void Island::RestockShop(std::int64_t nowMs) {
    Davidiv_shop_data& shop = *data.mutable_shop_data();
    if (nowMs < shop.refresh_time()) return;
    const std::int64_t period = std::int64_t{call.tables.Constant(ConstValues::DavidivShopRefreshCd)} * 1000;
    const std::int64_t lastEnd = shop.refresh_time() != 0 ? shop.refresh_time() : nowMs;
    // Keeps the old rhythm: with a period of 100, an end at 1000 and now 1250, the next is 1300,
    // not 1350. Without an earlier end, a full period starts now.
    shop.set_refresh_time(nowMs + period - (nowMs - lastEnd) % period);
    shop.clear_buy_record();
}

void Island::Discover(const Object& object) {
    const IslandKind kind = KindOf(object.id());
    const bool waitsForBuilder =
        (kind == IslandKind::Building || kind == IslandKind::Miracle) && object.state() == OBJECT_STATE_NEED_REPAIR;
    // An existing entry is left as it is by insert, so a flag already set isn't put back to false.
    if (!waitsForBuilder) data.mutable_sign_data()->mutable_data()->insert({object.id(), false});
}

bool Island::IsSpareChip(unsigned id) {
    const std::vector<int> chain =
        call.tables.Find("GreenHillChainTypeDataTable", id / 100).Numbers("illustrationList");
    // A chip is spare once the last object of its chain is in the handbook. The test for an empty
    // chain must come before back().
    return KindOf(id) == IslandKind::Chip && !chain.empty() && data.sign_data().data().contains(chain.back());
}

}  // namespace Server
