#include "core/player/worn_skin.h"

#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "monsters/skins/monster_skin_model.h"

int ChosenSkin(const MapObjectData& row) {
    if (!IsCreature(row)) return 0;
    const int skin = MonsterSkinModel::GetUseSkin(row.id).skinId;
    return skin == row.objectType * 10 ? 0 : skin;
}
