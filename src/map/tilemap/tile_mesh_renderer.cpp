/*
 * Bakes the first sprite of each cell's template into one mesh, held by a single child object. Map
 * events end in UpdateTileAt, which ignores its coordinates, forgets the atlas and has
 * GenerateMesh rebuild everything. Between BeginBatch and EndBatch the rebuild is put off, so that
 * many edits cost one. The mesh object must exist before it is edited, so GenerateMesh calls
 * SetUpMesh itself.
 */
#include "map/tilemap/tile_mesh_renderer.h"

#include "engine/base/debug.h"
#include "engine/draw/mesh.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "map/tilemap/scriptable_tile.h"
#include "map/tilemap/tile_map.h"

template class RegisterClass<TileMeshRenderer>;

void TileMeshRenderer::SetUp() {
    material = std::make_shared<Material>();
    SetUpMesh();
    TileRenderer::SetUp();
}

void TileMeshRenderer::SetUpMesh() {
    // A second run would have ClearChildren destroy the mesh object itself, so the work is done
    // only while there is no drawer.
    if (meshDrawer) return;
    FindParts();
    ClearChildren();
    meshDrawer = &SceneObject::Create("_MESH", parent.Get()).Add<Mesh>();
}

void TileMeshRenderer::FirstStep() {
    TileRenderer::FirstStep();
    meshDrawer->SetMaterial(material);
    meshDrawer->SetColor(color);
    meshDrawer->SetSorting(sortingLayer, orderInLayer);
}

void TileMeshRenderer::RefreshMap() {
    UpdateTileAt(0, 0);  // an update of any cell rebuilds the whole mesh
    SetParentOffset(parentOffset);
}

void TileMeshRenderer::UpdateTileAt(int, int) {
    // The atlas is reset even during a batch, so that the rebuild in EndBatch chooses it anew.
    atlas.reset();
    if (!isBatching) GenerateMesh();
}

void TileMeshRenderer::EndBatch() {
    isBatching = false;
    GenerateMesh();
}

void TileMeshRenderer::GenerateMesh() {
    SetUpMesh();
    Geometry& mesh = meshDrawer->Edit();
    mesh.Clear();
    for (int x = 0; x < tileMap->MapWidth(); ++x) {
        for (int y = 0; y < tileMap->MapHeight(); ++y) {
            const TilePtr& tile = tileMap->GetTileAt(x, y);
            const SceneObject* pattern = tile ? tile->GetTile(tileMap.Get(), {x, y}) : nullptr;
            Sprite* sprite = pattern ? UsableSprite(*pattern, x, y) : nullptr;
            if (!sprite) continue;
            Affine place;
            place.t = tileMap->Coordinate2LocalPosition(static_cast<float>(x), static_cast<float>(y));
            place.t += PivotShift(*pattern);
            sprite->Build(mesh, place);
        }
    }
}

Sprite* TileMeshRenderer::UsableSprite(const SceneObject& templateObject, int x, int y) {
    auto* sprite = templateObject.GetBelow<Sprite>(true);
    if (!sprite) {
        Debug::LogErrorFormat("TileMeshRenderer Error: the template has no sprite at x:{0} y:{1}", x, y);
        return nullptr;
    }
    if (!sprite->GetPicture()) {
        Debug::LogErrorFormat("TileMeshRenderer Error: sprite is null at x:{0} y:{1}", x, y);
        return nullptr;
    }
    // The first sprite with a picture, in order of x and then y, sets the atlas for this rebuild.
    // Sprites from another atlas are logged and left out, because the whole mesh is drawn with one
    // material.
    if (!atlas) atlas = sprite->GetPicture()->Atlas();
    if (*atlas == sprite->GetPicture()->Atlas()) return sprite;
    Debug::LogErrorFormat("TileMeshRenderer Error: There are different atals at x:{0} y:{1}", x, y);
    return nullptr;
}
