#pragma once

#include <memory>
#include <string_view>

#include "engine/base/ref.h"

class MapObject;
class SceneObject;
class ScriptableTile;
class TileMap;
class TileSceneObjectRenderer;

/// The five layers of the board. Whatever a layer draws comes from a pool and is linked with its cell here.
class BoardLayers {
public:
    static constinit Ref<TileMap> wallMap, vegetationMap, entityMap, purificationMap, sealLockMap;
    static constinit Ref<TileSceneObjectRenderer> wallRenderer, vegetationRenderer, entityRenderer,
        purificationRenderer, sealLockRenderer;
    static constinit std::shared_ptr<ScriptableTile> wallTile, bridgeTile, vegetationTile, vegetationTileForAnniversary,
        vegetationTileForMountainsSeas, sealLockTile, ms_sealLockTile, sealLock_HighAreaTile;

    /// A tile of content/tiles; "Tile" and an id is that of an object. Null when there is none.
    static std::shared_ptr<ScriptableTile> LoadTile(std::string_view name);
    /// Null for an id without a row.
    static std::shared_ptr<ScriptableTile> ObjectTile(int id);
    /// What covers the cells of a sealed area.
    static std::shared_ptr<ScriptableTile> SealTileFor(int sealLockId);

    // --- pieces: land, turf, seals and bridges, which have no row
    static MapObject* GetInstanceByName(std::string_view name);
    static void RecyleTerrainFurlToPool(MapObject& piece);
    static void MapMgr_createCallback(MapObject& piece);

    // --- what the renderers call
    static void WallOnRenderTile(int x, int y, SceneObject* object);
    static void VegetationOnRenderTile(int x, int y, SceneObject* object);
    static void EntityOnRenderTile(int x, int y, SceneObject* object);
    static void SealLockOnRenderTile(int x, int y, SceneObject* object);
    static SceneObject* GetTileSceneObjectFromPool(int x, int y, SceneObject& templateObject);
    static void PutTileSceneObjectIntoPool(int x, int y, SceneObject& object);

    /// Finds the layers below the host and binds the renderers' hooks.
    static void BindLayers(SceneObject& host);
    static void LoadTiles();
};
