#include "map/panels/handbook_model.h"

std::uint32_t HandbookModel::SeverBonus() {
    return 0;
}
