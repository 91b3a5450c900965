#pragma once

#include <array>
#include <vector>

#include "map/objects/map_object.h"

class Sprite;

/// Turf that shows a border on each side without a neighbour.
class Ground : public MapObject {
public:
    void SetTileIndex(int tileIndex) override;

    std::array<Ref<Sprite>, 4> borders;  ///< lower right, upper right, upper left, lower left

    BOOST_DESCRIBE_CLASS(Ground, (MapObject), (borders), (), ())
};

/// The rock below a cell. Its pictures are chosen at random whenever the tile is updated.
class Wall : public MapObject {
public:
    void SetTileIndex(int tileIndex) override;

    std::vector<Ref<Sprite>> walls, waveSides;

    BOOST_DESCRIBE_CLASS(Wall, (MapObject), (walls, waveSides), (), ())
};
