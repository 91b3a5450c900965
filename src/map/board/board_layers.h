#pragma once

#include <memory>
#include <string_view>

#include "engine/base/ref.h"

class MapObject;
class SceneObject;
class ScriptableTile;
class TileMap;
class TileSceneObjectRenderer;

/// The five layers of the board, such as land, turf and objects. Links each piece of a layer with its cell.
class BoardLayers {
public:
    static constinit Ref<TileMap> wallMap, vegetationMap, entityMap, purificationMap, sealLockMap;
    static constinit Ref<TileSceneObjectRenderer> wallRenderer, vegetationRenderer, entityRenderer,
        purificationRenderer, sealLockRenderer;
    static constinit std::shared_ptr<ScriptableTile> wallTile, bridgeTile, vegetationTile, vegetationTileForAnniversary,
        vegetationTileForMountainsSeas, sealLockTile, ms_sealLockTile, sealLock_HighAreaTile;

    /// Loads a tile from content/tiles, or returns an object's tile for a name such as "Tile10108". Returns null if
    /// there is no such tile.
    static std::shared_ptr<ScriptableTile> LoadTile(std::string_view name);
    /// Returns the tile of an object, or null if the object table has no row for `id`.
    static std::shared_ptr<ScriptableTile> ObjectTile(int id);
    /// Returns the tile that covers the cells of a sealed area.
    static std::shared_ptr<ScriptableTile> SealTileFor(int sealLockId);

    // --- pieces: land, turf, seals and bridges, which have no row in the object table
    static MapObject* GetInstanceByName(std::string_view name);
    static void RecyleTerrainFurlToPool(MapObject& piece);
    static void MapMgr_createCallback(MapObject& piece);

    // --- callbacks of the renderers
    static void WallOnRenderTile(int x, int y, SceneObject* object);
    static void VegetationOnRenderTile(int x, int y, SceneObject* object);
    static void EntityOnRenderTile(int x, int y, SceneObject* object);
    static void SealLockOnRenderTile(int x, int y, SceneObject* object);
    static SceneObject* GetTileSceneObjectFromPool(int x, int y, SceneObject& templateObject);
    static void PutTileSceneObjectIntoPool(int x, int y, SceneObject& object);

    /// Finds the layers among the children of `host` and registers the callbacks of their renderers.
    static void BindLayers(SceneObject& host);
    static void LoadTiles();
};
