#include "features/activities/easter_eggs_model.h"

bool EasterEggsModel::IsEasterEggs(int id) {
    return id >= 70032 && id <= 70034;
}

void EasterEggsModel::SaveWaterEasterEggsPoint() {}  // STUB
