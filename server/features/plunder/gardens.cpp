// The bots' gardens, as raiders see them. Each has one house, near the shore, and beds in one of several patterns.

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "protocol/messages.h"
#include "server/feature.h"

namespace Server {
namespace {

constexpr int kHouseType = 301;
constexpr float kReach = 9;  // radius of the garden around the house, in cells

/// Plants for the beds. Raiders can only harvest, so all of these must be harvestable.
constexpr unsigned kSprout = 20101, kGrass = 20102, kFlower = 20103, kBush = 20104;

/// A kind of garden. Bots with consecutive ids get different kinds.
struct Garden {
    bool (*isBed)(int x, int y);  ///< `x` and `y` are relative to the house
    unsigned house;
    std::array<unsigned, 3> plants;
};
constexpr Garden kGardens[] = {
    {[](int x, int) { return x % 3 == 0; }, 30101, {kGrass, kFlower, kGrass}},
    {[](int x, int y) { return (x + y) % 3 == 0; }, 30102, {kFlower, kGrass, kFlower}},
    {[](int x, int y) { return std::max(std::abs(x), std::abs(y)) % 3 == 0; }, 30103, {kFlower, kBush, kGrass}},
    {[](int, int y) { return y % 4 == 0; }, 30102, {kBush, kGrass, kGrass}},
    {[](int x, int y) { return x % 4 / 2 == 0 && y % 4 / 2 == 0; }, 30101, {kFlower, kSprout, kGrass}},
    {[](int x, int y) { return (std::abs(x) + std::abs(y)) % 4 == 0; }, 30103, {kGrass, kBush, kBush}},
    {[](int x, int y) { return x % 2 == 0 && y % 2 == 0; }, 30102, {kSprout, kFlower, kBush}},
    {[](int x, int y) { return (std::abs(x) + y) % 3 == 0; }, 30103, {kFlower, kFlower, kSprout}},
};

/// Returns the offset from one cell to another in x and y.
std::pair<int, int> Way(const GameProto::Coord& from, const GameProto::Coord& to) {
    return {static_cast<int>(to.x()) - static_cast<int>(from.x()),
            static_cast<int>(to.y()) - static_cast<int>(from.y())};
}

/// Replaces all houses of the map by a single one. Returns its cell, or null if the map has no house.
GameProto::Grid_data* BuildHouse(Call& call, unsigned id) {
    GameProto::Grid_data* place = nullptr;
    for (GameProto::Grid_data& cell : *call.player.Camp().mutable_grid()) {
        if (call.tables.Find("MapObjectDataTable", cell.entity().id()).Number("objectType") != kHouseType) continue;
        cell.clear_entity();
        if (!place || cell.coord().y() < place->coord().y()) place = &cell;
    }
    if (place) *place->mutable_entity() = MakeObject(call.tables, id);
    return place;
}

/// Clears the land near the house and plants the beds. Leaves out cells on or next to objects that cover several cells.
void PlantBeds(Call& call, const Garden& garden, const GameProto::Coord& house) {
    constexpr unsigned kLand = 1;
    auto& cells = *call.player.Camp().mutable_grid();
    std::vector<GameProto::Coord> large;
    for (const GameProto::Grid_data& cell : cells) {
        const Row thing = call.tables.Find("MapObjectDataTable", cell.entity().id());
        if (thing && thing.Numbers("area").front() > 1) large.push_back(cell.coord());
    }
    const auto isFree = [&](const GameProto::Grid_data& cell) {
        return cell.terrain().id() == kLand && cell.seallock_id() == 0 &&
               std::ranges::none_of(large, [&](const GameProto::Coord& corner) {
                   const auto [x, y] = Way(corner, cell.coord());
                   return std::max(std::abs(x), std::abs(y)) <= 1;
               });
    };
    std::size_t planted = 0;
    for (GameProto::Grid_data& cell : cells) {
        const auto [x, y] = Way(house, cell.coord());
        if (std::hypot(x, y) >= kReach || !isFree(cell)) continue;
        cell.set_dead_level(0);
        cell.clear_entity();
        if (garden.isBed(x, y)) {
            *cell.mutable_entity() = MakeObject(call.tables, garden.plants[planted++ % garden.plants.size()]);
        }
    }
}

/// Builds a garden on the bot's map, which still has the objects of a new player's map.
void MakeGarden(Call& call) {
    const Garden& garden = kGardens[call.player.Id() % std::size(kGardens)];
    if (const auto* house = BuildHouse(call, garden.house)) PlantBeds(call, garden, house->coord());
}

void RegisterGardens(Registry& on) {
    on.EachBot(MakeGarden);
}
const Feature gardensPart("plunder", RegisterGardens);

}  // namespace
}  // namespace Server
