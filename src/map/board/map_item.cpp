/*
 * Stores an item's anchor and turf, and dresses its sprites to match. `SetVegetationId` looks up
 * the row and hands it to `SetVegetationData`, which chooses by `GameState` how the pictures are
 * named; `Show` then loads them. `SetStaticPos` tells the listeners about the anchor, and
 * `PutAway` drops both these listeners and the item's role.
 */
#include "map/board/map_item.h"

#include <algorithm>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "map/board/board_geometry.h"
#include "map/board/map_grid.h"
#include "map/land/terrain_editor_model.h"

namespace {
// A picture that can't be loaded leaves the sprite's present one in place.
void Show(Sprite& sprite, const std::string& name, std::string_view atlas) {
    auto picture = UISpriteAtlasMgr::LoadSprite(name, TerrainEditorModel::IsRunMapEditor() ? "" : atlas);
    if (picture) sprite.SetPicture(std::move(picture));
}

/// Sets the picture of turf on the island. The picture is named after the id of `row`.
void SkinIslandTurf(const SceneObject& turf, const VegetationData& row) {
    for (Sprite* sprite : turf.GetAllBelow<Sprite>(true)) {
        if (TerrainEditorModel::IsRunMapEditor() || sprite->Object().Name() == "grass_M") {
            Show(*sprite, std::to_string(row.id), "Vegetation");
        } else {
            sprite->Object().SetActive(false);
        }
    }
}

/// Sets the pictures of turf. Their names consist of the kind of turf and the part, such as "2_left".
void SkinTurf(const SceneObject& turf, const VegetationData& row) {
    constexpr int kLastIdWithParts = 20000;
    const std::string family = std::to_string(row.type) + '_';
    for (Sprite* sprite : turf.GetAllBelow<Sprite>()) {
        // The part is read from the name of the present picture, so a sprite without a picture
        // gives nothing to go by.
        if (!sprite->GetPicture()) continue;
        const std::string& present = sprite->GetPicture()->Name();
        if (TerrainEditorModel::IsRunMapEditor() && row.id > kLastIdWithParts) {
            Show(*sprite, std::to_string(row.id), "");
        } else if (const auto cut = present.find('_'); cut != present.npos && !present.starts_with(family)) {
            // With a `type` of 3, "2_left" becomes "3_left". Anything from a second underscore on
            // is dropped.
            Show(*sprite, family + present.substr(cut + 1, present.find('_', cut + 1) - cut - 1), "");
        }
    }
}
}  // namespace

void MapItem::SetStaticPos(Point point) {
    staticPos = point;
    Event_StaticPosRefresh();
}

Point MapItem::InstantPos() const {
    return BoardGeometry::GetPointByWorldPos(Object().Position());
}

bool MapItem::IsTrophyBallPurified() const {
    // `all_of` is true for an empty list, which is why floating objects count as purified here.
    return std::ranges::all_of(staticMapGridList, [](const auto& cell) { return cell->IsCured(); });
}

void MapItem::PutAway() {
    Event_StaticPosRefresh.Clear();
    role = {};
}

void MapItem::SetVegetationId(int id) {
    // Stored first, because `SetVegetationData` names this id in its error message when there is
    // no row.
    role.vegetationId = id;
    SetVegetationData(TableDataMgr::GetSingleVegetationData(id));
}

void MapItem::SetVegetationData(RowPtr<::VegetationData> row) {
    role.vegetationData = std::move(row);
    if (!role.vegetationData)
        return Debug::LogError("致命错误 === 没有这种草皮！！!" + std::to_string(role.vegetationId));
    const GameState state = GlobalVariable::GetGameState();
    if (state == GameState::MountainsSeas) {
        SkinIslandTurf(Object(), *role.vegetationData);
    } else if (state != GameState::AnniversaryScene) {
        SkinTurf(Object(), *role.vegetationData);
    }
}
