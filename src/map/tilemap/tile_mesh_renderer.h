#pragma once

#include <memory>
#include <optional>
#include <string>

#include "map/tilemap/tile_renderer.h"

class Material;
class Mesh;
class Sprite;

/// Not used at present. Draws a whole tile map as one mesh, using the first sprite of each cell's template.
class TileMeshRenderer : public TileRenderer {
public:
    void SetUp() override;
    void SetUpMesh();
    void Resize(int, int) override {}
    void RefreshMap() override;
    void UpdateTileAt(int x, int y) override;
    void FirstStep() override;

    /// Between `BeginBatch` and `EndBatch`, edits do not rebuild the mesh.
    void BeginBatch() { isBatching = true; }
    void EndBatch();
    void GenerateMesh();
    /// The atlas that all sprites must share; empty until a cell is drawn.
    const std::optional<std::string>& Atlas() const { return atlas; }

    std::shared_ptr<Material> material;
    Ref<Mesh> meshDrawer;

private:
    /// Returns null and logs an error if the cell cannot be drawn.
    Sprite* UsableSprite(const SceneObject& templateObject, int x, int y);

    std::optional<std::string> atlas;
    bool isBatching = false;

    BOOST_DESCRIBE_CLASS(TileMeshRenderer, (TileRenderer), (material, meshDrawer), (), ())
};
