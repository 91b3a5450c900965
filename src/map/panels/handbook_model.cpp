/*
 * Both bonuses are constantly zero, and an unlock changes nothing.
 */
#include "map/panels/handbook_model.h"

std::uint32_t HandbookModel::SeverBonus() {
    return 0;
}

float HandbookModel::HandbookBonus() {
    return 0;
}

void HandbookModel::UnlockOneHandBook(const MapObjectData&) {}
