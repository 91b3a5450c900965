/*
 * Asks `Event_ChosenSkin` for a creature's skin, and turns both a missing answer and the default
 * skin into 0.
 */
#include "core/player/worn_skin.h"

#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"

constinit Event<int(int)> Event_ChosenSkin;

int ChosenSkin(const MapObjectData& row) {
    if (!IsCreature(row)) return 0;
    const int skin = Event_ChosenSkin(row.id).value_or(0);
    // With objectType 7, an answer of 70 is the default skin and becomes 0, while 71 is returned
    // as it is.
    return skin == row.objectType * 10 ? 0 : skin;
}
