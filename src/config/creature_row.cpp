/*
 * Counts a row as a creature only if both its handbook category is Monster and detachGrid is set.
 */
#include "config/creature_row.h"

#include "config/map_rows.h"
#include "config/row_values.h"

bool IsCreature(const MapObjectData& row) {
    return row.illustration == static_cast<int>(Handbook::Monster) && row.detachGrid;
}
