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
    /// Puts the object into its cell. An object without a cell becomes a trophy ball.
    void Put(const GameProto::Add_object_info& added) const;
    void PutAll(const google::protobuf::RepeatedPtrField<GameProto::Add_object_info>& added) const;

    /// Returns the sealed area with the lowest number, which opens next; 0 if all are open.
    unsigned NextArea() const;
    bool OpenArea(unsigned id) const;  ///< returns true if the area was sealed
};

/// Books a change of the board, including the creatures and floating objects that it names.
void ChangeObjects(Call& call, const GameProto::Update_object_event& event, const Board& board);
/// Books a change of a currency that the client has reported.
void ChangeMaterial(Call& call, const GameProto::Update_material& change);

/// Makes an object with all its charges. The client takes the number of charges from the save, so an object saved
/// without them would count as used up.
GameProto::Map_object_data MakeObject(Tables& tables, unsigned id);
/// Returns the size, the cells and the objects of a layout in content/maps.
GameProto::Camp_data ReadMap(Tables& tables, const std::string& layout);

GameProto::Monster_data* FindMonster(Player& player, unsigned onlyId);
void AddMonster(Player& player, const GameProto::Monster_data& monster);
void RemoveMonster(Player& player, unsigned onlyId);
/// Adds a rested creature under the next free number. Do not call this while the player is connected: the client
/// assigns the numbers then.
GameProto::Monster_data AddNewMonster(Call& call, unsigned id);

}  // namespace Server
