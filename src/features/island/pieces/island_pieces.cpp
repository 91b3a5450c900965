#include "features/island/pieces/island_pieces.h"

#include "map/objects/map_object.h"

void IslandPieces::Pause(MapObject& object) {
    object.PlantTimeClear();
    object.MiracleTimeClear();
}

void IslandPieces::Resume(MapObject& object) {
    object.RestorePlantTimeTimeOut();
    object.RestoreMiracleTimeTimeOut();
}

void IslandPieces::PutAway(MapObject& object) {
    Pause(object);
    // Do not limit this to the island: after a sign-out, the state changes before the island's board is cleared.
    object.IslandPiece::PutAway();
}
