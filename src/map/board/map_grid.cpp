#include "map/board/map_grid.h"

#include "map/objects/map_object.h"

MapObject* MapGrid::Entity() const {
    return entity.Get();
}
void MapGrid::SetEntity(MapObject* object) {
    entity = object;
}
MapObject* MapGrid::Vegetation() const {
    return vegetation.Get();
}
void MapGrid::SetVegetation(MapObject* object) {
    vegetation = object;
}
