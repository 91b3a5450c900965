#include "core/player/worn_skin.h"

#include "config/map_rows.h"
#include "config/row_values.h"
#include "monsters/skins/monster_skin_model.h"

int ChosenSkin(const MapObjectData& row) {
    if (row.illustration != static_cast<int>(Handbook::Monster) || !row.detachGrid) return 0;
    const int skin = MonsterSkinModel::GetUseSkin(row.id).skinId;
    return skin == row.objectType * 10 ? 0 : skin;
}
