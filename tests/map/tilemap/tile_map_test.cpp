/*
 * Checks the tile map from coordinates to pictures: conversion between cells and world positions,
 * edits with their undo history, and the renderers and tile kinds that read the map. Changing a
 * cell announces it together with its equal neighbours, and a renderer added to the map's object
 * shows the result. Tiles a and b are separate tiles whose pictures belong to different atlases,
 * so the same pair serves for both neighbour and atlas checks. Auto tiles and rules choose their
 * picture from the cells around the one asked for, so these must be set first.
 */
#include "map/tilemap/tile_map.h"

#include <gmock/gmock.h>

#include "engine/base/log.h"
#include "engine/draw/mesh.h"
#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "map/tilemap/custom_rule_tile.h"
#include "map/tilemap/scriptable_tile.h"
#include "map/tilemap/tile_mesh_renderer.h"
#include "map/tilemap/tile_scene_object_renderer.h"

using namespace testing;

namespace {

class Tiles : public Test {
protected:
    Tiles() { map.ResizeMap(6, 6, false); }
    static SceneObject* Pattern(std::string_view name, std::string_view atlas = "") {
        SceneObject& pattern = SceneObject::CreateTemplate(name);
        auto& sprite = pattern.Add<Sprite>();
        sprite.SetPicture(std::make_shared<Picture>(Pixels(4, 4)));
        sprite.GetPicture()->SetAtlas(atlas);
        sprite.SetSortingOrder(5);
        return &pattern;
    }
    TileMap& map = SceneObject::Create("layer").Add<TileMap>();
    const TilePtr a = std::make_shared<SimpleTile>(Pattern("A")),
                  b = std::make_shared<SimpleTile>(Pattern("B", "other"));
};

TEST_F(Tiles, EveryLayoutConvertsPositionsBackToCells) {
    EXPECT_FLOAT_EQ(map.Coordinate2WorldPosition({2, 1}).y, 2.25f);
    // In the default layout a step in x moves by (1.5, 0.75) and a step in y by (-1.5, 0.75).
    // Hence x - y = -1.05 / 1.5 = -0.7 and x + y = 0.225 / 0.75 = 0.3, which gives (-0.2, 0.5)
    // and, rounded down, (-1, 0).
    EXPECT_EQ(map.WorldPosition2Coordinate({-1.05f, 0.225f}), Point(-1, 0)) << "rounded down";
    using enum TileMap::Layout;
    using enum TileMap::HexOrientation;
    // The vector leads from a cell's position to a point well inside the cell. Where the position
    // lies on the cell's border, converting it back directly could yield a neighbour through
    // rounding. The hexagonal layouts need no offset.
    const std::tuple<TileMap::Layout, TileMap::HexOrientation, Vec3> layouts[] = {
        {CartesianCoordinate, PointySideUp, {0.5f, 0.5f}},
        {IsometricDiamond, PointySideUp, {0, 0.75f}},
        {IsometricDiamondFreestyle, PointySideUp, {0, 0.5f}},
        {IsometricStaggered, PointySideUp, {0, 0.75f}},
        {Hexagonal, PointySideUp, {}},
        {Hexagonal, FlatSideUp, {}}};
    for (const auto& [layout, orientation, inside] : layouts) {
        map.ChangeLayout(layout);
        map.ResizeHexOrientation(orientation);
        for (int i = 0; i < 25; ++i) {
            const Point cell(i % 5, i / 5);
            EXPECT_EQ(map.WorldPosition2Coordinate(map.Coordinate2WorldPosition(cell) + inside), cell)
                << static_cast<int>(layout);
        }
    }
}

TEST_F(Tiles, EditsRedrawEqualNeighboursAndCanBeUndone) {
    map.SetTileAt(Point(0, 0), a), map.SetTileAt(Point(2, 2), b);
    std::vector<Point> redrawn;
    map.OnUpdateTileAt.Add([&](int x, int y) { redrawn.emplace_back(x, y); });
    map.BeginOperation();
    EXPECT_FALSE(map.SetTileAt(Point(-1, 0), a));
    map.SetTileAt(Point(1, 1), a);
    // (0, 0) holds the same tile and is redrawn, while (2, 2) holds b and is not. The refused edit
    // at (-1, 0) announces nothing.
    EXPECT_THAT(redrawn, ElementsAre(Point(1, 1), Point(0, 0)));
    map.SetTileAt(Point(1, 1), b);
    map.FinishOperation();

    // Both edits of (1, 1) belong to one operation, so a single undo goes back past a to the empty
    // cell.
    map.Undo();
    EXPECT_EQ(map.GetTileAt(1, 1), nullptr);
    map.Redo();
    EXPECT_EQ(map.GetTileAt(1, 1), b);
    map.Undo();
    map.BeginOperation(), map.SetTileAt(Point(5, 5), a), map.FinishOperation();
    EXPECT_FALSE(map.CanRedo());
    // The cut removes (5, 5) but keeps (0, 0) and (2, 2), so both tiles are still in use.
    map.ResizeMap(3, 3, true);
    EXPECT_THAT(map.GetAllTileTypes(), ElementsAre(a, b));
}

TEST_F(Tiles, TheRendererSetsNamePositionAndSortingOrder) {
    auto& renderer = map.Object().Add<TileSceneObjectRenderer>();
    map.SetTileAt(Point(2, 3), a);
    // The leading :: is needed because gmock has a testing::Ref, which the using directive above
    // makes visible too.
    const ::Ref<SceneObject> object = renderer.GetTileSceneObject(2, 3);
    EXPECT_EQ(object->Name(), "[2,3]_A");
    // The cell's position is (-1.5, 3.75). The added 0.75 is half the height of a tile and leads
    // to its centre.
    EXPECT_EQ(object->Position(), Vec3(-1.5f, 3.75f + 0.75f));
    // The numbers fit ten orders per step of x + y, counted down from the pattern's 5: 5 - 10 * (2
    // + 3) = -45. For (0.7, 1.2) below, the whole cells (0, 1) give 5 - 10 = -5.
    EXPECT_EQ(object->Get<Sprite>()->SortingOrder(), -45);
    renderer.CheckSoringOrderTag(*object);
    renderer.ReOrder(0.7f, 1.2f, *object);
    EXPECT_EQ(object->Get<Sprite>()->SortingOrder(), -5);
    map.CompleteReset();
    EXPECT_FALSE(object);
}

TEST_F(Tiles, AMeshSkipsPicturesOfOtherAtlases) {
    auto& renderer = map.Object().Add<TileMeshRenderer>();
    renderer.BeginBatch();
    map.SetTileAt(Point(0, 0), a), map.SetTileAt(Point(0, 1), b), map.SetTileAt(Point(0, 2), a);
    renderer.EndBatch();
    // Two quads of four corners each: the skipped tile leaves no gap, so the third tile starts at
    // corner 4.
    EXPECT_THAT(renderer.meshDrawer->Triangles().indices, ElementsAre(0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("different atals at x:0 y:1")));
}

TEST_F(Tiles, AnAutoTileDependsOnItsNeighbours) {
    const auto tile = std::make_shared<AutoTile>();
    tile->mode = AutoTile::AutoTileMode::SameTile;
    map.SetTileAt(Point(2, 1), tile), map.SetTileAt(Point(1, 2), a);
    // The cell asked for is empty itself. Its right neighbour holds the same tile and gives 2,
    // while a above it is a different tile and does not count.
    EXPECT_EQ(tile->GetTileIndex(&map, {1, 1}), 2);

    tile->neighbourMode = AutoTile::NeighbourMode::Eight;
    tile->bitmaskTemplates[61] = Pattern("Reduced");
    for (const Point cell : {Point(4, 3), {4, 5}, {3, 4}}) map.SetTileAt(cell, tile);
    // 13 = 1 + 4 + 8, the three neighbours without the right one, whose bit is 2. There is no
    // template set for 13, so the one at 61 = 13 + 16 + 32 stands in for it.
    EXPECT_EQ(tile->GetTileIndex(&map, {4, 4}), 13);
    EXPECT_EQ(tile->GetTile(&map, {4, 4}), tile->bitmaskTemplates[61].Get());
    int reducible = 0;
    for (int pattern = 0; pattern < 256; ++pattern) reducible += AutoTile::GetMapIndex(pattern) != -1;
    // The other 256 - 209 = 47 patterns give -1 because they are not replaced by another index.
    EXPECT_EQ(reducible, 209);
}

TEST_F(Tiles, ARandomTileNeverPicksWeightZero) {
    RandomTile tile;
    tile.templates = {Pattern("A"), Pattern("B"), Pattern("C")};
    tile.weights = {0, 1, 1};
    int drawn[3] = {};
    // With two equal weights, the chance that 200 draws miss one of them is about 2 / 2^200, so
    // the test does not fail by bad luck.
    for (int i = 0; i < 200; ++i) ++drawn[tile.GetTileIndex(nullptr, {})];
    EXPECT_THAT(drawn, ElementsAre(0, Gt(0), Gt(0)));
}

TEST_F(Tiles, ARuleShowsItsSpriteOnlyIfItsPatternMatches) {
    SceneObject& piece = Pattern("Piece")->Clone();
    auto& rules = piece.Add<CustomRuleTile>();
    TilingRule& rule = rules.m_TilingRules.emplace_back();
    rule.m_SpritePart = piece.Get<Sprite>();
    rule.m_Neighbors[1] = Neighbor::This, rule.m_Neighbors[3] = Neighbor::NotThis;
    rule.GetSelfValue();
    const auto shows = [&] { return rules.Refresh(map, {1, 1}), rule.m_SpritePart->IsEnabled(); };
    map.SetTileAt(Point(1, 1), a);
    EXPECT_FALSE(shows());
    map.SetTileAt(Point(1, 0), a), map.SetTileAt(Point(1, 2), b);
    EXPECT_TRUE(shows());
    // Now a tile of another kind counts as well, so b at (1, 2) breaks the NotThis condition that
    // it met before.
    rule.m_NeighbourTileType = NeighbourTileType::AllTile;
    EXPECT_FALSE(shows());
}

}  // namespace
