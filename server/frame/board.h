#pragma once

#include <google/protobuf/repeated_field.h>

#include "server/frame/call.h"

namespace GameProto {
class Add_object_info;
class Camp_data;
class Coord;
class Grid_data;
class Map_object_data;
class Monster_data;
class Update_material;
class Update_object_event;
}  // namespace GameProto

namespace Server {

/// The cells and trophy balls of a map: `Board(call.player.Camp())` or `Board(call.player.Anniversary())`.
struct Board {
    google::protobuf::RepeatedPtrField<GameProto::Grid_data>& cells;
    google::protobuf::RepeatedPtrField<GameProto::Map_object_data>& floating;

    template <class Map>
    explicit Board(Map& map) : cells(*map.mutable_grid()), floating(*map.mutable_floating()) {}

    GameProto::Grid_data* Cell(const GameProto::Coord& coord) const;
    void Clear(const GameProto::Coord& coord) const;
    /// Puts the object into its cell. An object without a cell is a trophy ball, and is added to `floating`.
    void Put(const GameProto::Add_object_info& added) const;
    void PutAll(const google::protobuf::RepeatedPtrField<GameProto::Add_object_info>& added) const;

    /// Returns the area that opens next, or 0 if all are open.
    unsigned NextArea() const;
    bool OpenArea(unsigned id) const;  ///< returns false if the area was already open
};

/// Applies a change that the client has reported. It can affect the board's cells and trophy balls, the player's
/// creatures, and the objects that float above the home map.
void ChangeObjects(Call& call, const GameProto::Update_object_event& event, const Board& board);
/// Applies a change of a currency that the client has reported.
void ChangeMaterial(Call& call, const GameProto::Update_material& change);

/// Makes an unused object, with all its taps, harvests and products left. Without these numbers, the client would treat
/// the object as used up.
GameProto::Map_object_data MakeObject(Tables& tables, unsigned id);
/// Reads a map's size, cells and objects from the file `layout`.json in content/maps.
GameProto::Camp_data ReadMap(Tables& tables, const std::string& layout);

GameProto::Monster_data* FindMonster(Player& player, unsigned onlyId);
void AddMonster(Player& player, const GameProto::Monster_data& monster);
void RemoveMonster(Player& player, unsigned onlyId);
/// Adds a creature of the kind `id`, with full energy and a new `only_id`. Do not call this while the player is
/// connected, because the client could give the same `only_id` to another creature.
GameProto::Monster_data AddNewMonster(Call& call, unsigned id);

}  // namespace Server
