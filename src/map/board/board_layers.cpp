/*
 * Ties the tile maps of the board to its cells. BindLayers finds the layers and sets callbacks on
 * the renderers of four of them. When such a renderer needs an object for a tile,
 * GetTileSceneObjectFromPool supplies a table object or a pooled piece, and the layer's own
 * callback then stores it in the MapGrid at the same coordinates. The same callback gets a null
 * object when the tile is gone and empties the cell's pointer again. Pieces are reused, so a cell
 * must not assume that a piece it once held is still its own.
 */
#include "map/board/board_layers.h"

#include <map>
#include <unordered_map>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/resources/res_mgr.h"
#include "engine/base/parts.h"
#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/land/decorate_terrain.h"
#include "map/land/map_object_tag.h"
#include "map/objects/map_object.h"
#include "map/saves/map_data_cache.h"
#include "map/tilemap/scriptable_tile.h"
#include "map/tilemap/tile_map.h"
#include "map/tilemap/tile_scene_object_renderer.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

constinit Ref<TileMap> BoardLayers::wallMap, BoardLayers::vegetationMap, BoardLayers::entityMap,
    BoardLayers::purificationMap, BoardLayers::sealLockMap;
constinit Ref<TileSceneObjectRenderer> BoardLayers::wallRenderer, BoardLayers::vegetationRenderer,
    BoardLayers::entityRenderer, BoardLayers::purificationRenderer, BoardLayers::sealLockRenderer;
constinit TilePtr BoardLayers::wallTile, BoardLayers::bridgeTile, BoardLayers::vegetationTile,
    BoardLayers::vegetationTileForAnniversary, BoardLayers::vegetationTileForMountainsSeas, BoardLayers::sealLockTile,
    BoardLayers::ms_sealLockTile, BoardLayers::sealLock_HighAreaTile;

namespace {
constexpr int kPercentDecorated = 30;

// The pools are keyed by template name, and std::less<> allows a search by string_view without
// building a string. The map is never destroyed, so the pools stay usable until the process ends.
auto& terrainTurfPoolDict() {
    static auto* pools = new std::map<std::string, ComponentPool<MapObject>, std::less<>>;
    return *pools;
}

// Sets only the piece's side of the link; the caller stores the returned piece in the cell. The
// assign call replaces cells left from an earlier use, so the list holds exactly this one. The
// cell must be owned by a shared_ptr, or shared_from_this throws.
MapObject& LinkPiece(SceneObject& object, MapGrid& cell) {
    MapObject& piece = *object.Get<MapObject>();
    piece.SetStaticPos(cell.point);
    piece.StaticMapGridList().assign(1, cell.shared_from_this());
    return piece;
}

/// Unlinks a piece from its cell, unless the piece is already in use on another cell.
void Unlink(MapObject* piece, const MapGrid& cell, void (MapItem::*setRole)(bool)) {
    // A piece that was linked at (3, 4) and has since been placed at (5, 6) reports (5, 6) here.
    // Clearing its role or its list for the sake of (3, 4) would break the link with the new cell.
    if (!piece || piece->StaticPos() != cell.point) return;
    (piece->*setRole)(false);
    piece->StaticMapGridList().clear();
}
}  // namespace

void BoardLayers::BindLayers(SceneObject& host) {
    const auto bind = [&](std::string_view name, Ref<TileMap>& map, Ref<TileSceneObjectRenderer>& renderer,
                          void (*onRender)(int, int, SceneObject*)) {
        const Ref<SceneObject> layer = host.Child(name);
        map = layer->Get<TileMap>();
        renderer = layer->Get<TileSceneObjectRenderer>();
        // The purification layer passes no callback, so its renderer also keeps its own way to
        // create and destroy instances.
        if (!onRender) return;
        renderer->OnRenderTile.Add(onRender);
        renderer->OverrideCreateInstance.Set(&GetTileSceneObjectFromPool);
        renderer->OverrideDestoryInstance.Set(&PutTileSceneObjectIntoPool);
    };
    bind("wall", wallMap, wallRenderer, &WallOnRenderTile);
    bind("vegetation", vegetationMap, vegetationRenderer, &VegetationOnRenderTile);
    bind("entity", entityMap, entityRenderer, &EntityOnRenderTile);
    bind("purification", purificationMap, purificationRenderer, nullptr);
    bind("sealLock", sealLockMap, sealLockRenderer, &SealLockOnRenderTile);
}

// --- tiles

void BoardLayers::LoadTiles() {
    wallTile = LoadTile("wallTile");
    bridgeTile = LoadTile("bridgeTile");
    vegetationTile = LoadTile("vegetationTile");
    vegetationTileForAnniversary = LoadTile("vegetationTileForAnniversary");
    vegetationTileForMountainsSeas = LoadTile("vegetationTileForMountainsSeas");
    sealLockTile = LoadTile("sealLockTile");
    ms_sealLockTile = LoadTile("ms_sealLockTile");
    sealLock_HighAreaTile = LoadTile(MapMgr::SealLock_Tile_For_Purchase);
    // Must come after sealLockTile is loaded. Without a special tile, high-end seals look like
    // ordinary ones.
    if (!sealLock_HighAreaTile) sealLock_HighAreaTile = sealLockTile;
}

TilePtr BoardLayers::LoadTile(std::string_view name) {
    constexpr std::string_view kPrefix = "Tile";
    // "Tile10108" leaves "10108" after the prefix and goes to ObjectTile with 10108. "wallTile"
    // does not start with the prefix, so it is loaded as a resource. A number without a table row
    // gives null, with no second try among the resources.
    const auto id = name.starts_with(kPrefix) ? ReadNumber<int>(name.substr(kPrefix.size())) : std::nullopt;
    return id ? ObjectTile(*id) : ResMgr::Load<ScriptableTile>(name);
}

TilePtr BoardLayers::ObjectTile(int id) {
    static auto* tiles = new std::unordered_map<int, TilePtr>;
    // Tested before the map is touched, so an unknown id leaves no empty entry behind. Later calls
    // with a valid id share one tile.
    if (!TableDataMgr::GetSingleMapObjectData(id)) return nullptr;
    TilePtr& tile = (*tiles)[id];
    if (!tile) {
        // The template gets the bare number, such as "10108", which is the form that
        // GetTileSceneObjectFromPool reads back as an id. Only the tile itself carries the "Tile"
        // prefix.
        tile = std::make_shared<SimpleTile>(TileTemplate(std::to_string(id)));
        tile->SetName("Tile" + std::to_string(id));
    }
    return tile;
}

TilePtr BoardLayers::SealTileFor(int sealLockId) {
    // The game state is tested first, so in MountainsSeas the id of the area has no effect.
    // Elsewhere kFirstHighEndSeal itself already counts as high-end.
    if (IsIn(GameState::MountainsSeas)) return ms_sealLockTile;
    return sealLockId >= kFirstHighEndSeal ? sealLock_HighAreaTile : sealLockTile;
}

// --- pieces

MapObject* BoardLayers::GetInstanceByName(std::string_view name) {
    auto pool = terrainTurfPoolDict().find(name);
    if (pool == terrainTurfPoolDict().end()) {
        const auto layout = ResMgr::Load<Template>(name);
        // No pool is made for a name that fails here, so the next request tries to load it again.
        if (!layout || !layout->Get<MapObject>()) return nullptr;
        pool = terrainTurfPoolDict().try_emplace(std::string(name), layout, CommonObjectMgr::PoolParent()).first;
        // Added before the first GetInstance below, so that the first piece is covered too.
        // "Shadow" pieces keep the material of their template.
        if (name != "Shadow") pool->second.Event_CreatInstance.Add(&MapMgr_createCallback);
    }
    MapObject* piece = pool->second.GetInstance().Get();
    piece->Object().SetName(name);
    // RecyleTerrainFurlToPool finds the pool by this key and not by the object's name, so a piece
    // can be returned even if it is renamed.
    piece->Object().GetOrAdd<MapObjectTag>().poolKey = name;
    return piece;
}

void BoardLayers::MapMgr_createCallback(MapObject& piece) {
    // Loaded once and shared by all pieces. Sprites whose object name contains "wave_" keep their
    // own material.
    static const auto* material = new auto(ResMgr::Load<Material>("SpriteHSVMaterial"));
    for (Sprite* sprite : piece.Object().GetAllBelow<Sprite>(true)) {
        if (sprite->Object().Name().find("wave_") == std::string::npos) sprite->SetMaterial(*material);
    }
}

void BoardLayers::RecyleTerrainFurlToPool(MapObject& piece) {
    const auto* tag = piece.Object().Get<MapObjectTag>();
    const auto pool = tag ? terrainTurfPoolDict().find(tag->poolKey) : terrainTurfPoolDict().end();
    // A piece without a tag or with an unknown key is only logged; it is neither reset nor
    // recycled.
    if (pool == terrainTurfPoolDict().end()) return Debug::LogError(piece.Object().Name() + " belongs to no pool");
    // Polluters and attributes are cleared before the piece enters the pool, so that its next user
    // does not inherit them.
    piece.ClearAllPolluter();
    piece.ClearObjectAttribute();
    pool->second.RecycleInstance(&piece);
}

// --- callbacks of the renderers

SceneObject* BoardLayers::GetTileSceneObjectFromPool(int, int, SceneObject& templateObject) {
    const auto id = ReadNumber<int>(templateObject.Name());
    // A numeric name such as "10108" means an object from the table; other names, such as that of
    // a land piece, lead to the pools of GetInstanceByName.
    const MapObject* object = id ? &MapMgr::CreateMapObject(*id, -1) : GetInstanceByName(templateObject.Name());
    return object ? &object->Object() : nullptr;
}

void BoardLayers::PutTileSceneObjectIntoPool(int, int, SceneObject& object) {
    MapObject& old = *object.Get<MapObject>();
    // Mirrors the choice made at creation: a piece without a table row goes back to its named
    // pool, while a table object must leave the board through MapMgr.
    if (!old.BasicData()) return RecyleTerrainFurlToPool(old);
    MapMgr::RemoveMapObjectEntity(old);  // this also clears the other cells that `old` covers
}

void BoardLayers::WallOnRenderTile(int x, int y, SceneObject* object) {
    MapGrid* cell = MapMgr::GetMapGridData(x, y);
    if (!cell) return;
    cell->wall = object ? &LinkPiece(*object, *cell) : nullptr;
    auto* decoration = object ? object->GetBelow<DecorateTerrain>() : nullptr;
    if (!decoration) return;
    // A draw of 29 shows a random decoration, a draw of 30 shows none. HideAll is needed because a
    // reused piece may still show the decoration of its last use.
    if (RandomInt(0, 100) < kPercentDecorated) return decoration->RandomInstance();
    decoration->HideAll();
}

void BoardLayers::VegetationOnRenderTile(int x, int y, SceneObject* object) {
    MapGrid* cell = MapMgr::GetMapGridData(x, y);
    if (!cell) return;
    if (!object) {
        // Must run before SetVegetation(nullptr), since it still needs the old pointer from the
        // cell.
        Unlink(cell->vegetation, *cell, &MapItem::SetIsVegetation);
        return cell->SetVegetation(nullptr);
    }
    MapObject& turf = LinkPiece(*object, *cell);
    turf.SetIsVegetation(true);
    cell->SetVegetation(&turf);
}

void BoardLayers::EntityOnRenderTile(int x, int y, SceneObject* object) {
    MapGrid* cell = MapMgr::GetMapGridData(x, y);
    if (!cell) return;
    // The exchange empties the cell first, so the cell is cleared even when Unlink leaves the
    // piece alone because it now stands elsewhere. A cell that is already empty passes null, which
    // Unlink ignores.
    if (!object) return Unlink(std::exchange(cell->entity, nullptr), *cell, &MapItem::SetIsEntity);
    MapObject& entity = *object->Get<MapObject>();
    entity.SetIsEntity(true);
    // LinkPiece is not used here because an object may cover several cells, and LinkPiece would
    // record just one. Appeared runs last, when the object already has its role and its place.
    MapMgr::SetMapObjectEntity(x, y, entity);
    entity.Kind().Appeared(entity);
}

void BoardLayers::SealLockOnRenderTile(int x, int y, SceneObject* object) {
    MapGrid* cell = MapMgr::GetMapGridData(x, y);
    if (!cell) return;
    if (!object) return Unlink(std::exchange(cell->sealLock, nullptr), *cell, &MapItem::SetIsSealLock);
    cell->sealLock = &LinkPiece(*object, *cell);
    cell->sealLock->SetIsSealLock(true);
}
