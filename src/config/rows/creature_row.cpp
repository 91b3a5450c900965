/*
 * Recognizes a creature by two columns of its object row, which must both match.
 */
#include "config/rows/creature_row.h"

#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"

bool IsCreature(const MapObjectData& row) {
    return row.illustration == static_cast<int>(Handbook::Monster) && row.detachGrid;
}
