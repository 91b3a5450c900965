/*
 * Fits four touch walls to the screen edges, once at creation and again at each change of the game
 * state. The home map and the chapters have their own thicknesses. In other states all sizes and
 * offsets are zero.
 */
#include "map/objects/boundary_limit.h"

#include "core/app/global_variable.h"
#include "engine/scene/register.h"
#include "engine/scene/touch_box.h"
#include "engine/ui/canvas.h"

template class RegisterClass<BoundaryLimit>;

void BoundaryLimit::Created() {
    GlobalVariable::Event_GameStateChange.Add(this, &BoundaryLimit::ChangeBoundary);
    ChangeBoundary(GlobalVariable::GetGameState());
}

void BoundaryLimit::ChangeBoundary(GameState state) {
    const bool isChapter = state == GameState::LevelModel || state == GameState::EventTemplate;
    const bool hasWalls = isChapter || state == GameState::MainSceneMode;
    const Rect walls = !hasWalls ? Rect{} : isChapter ? LevelSence : MainSence;
    const Vec2 screen = hasWalls ? Canvas::WindowSize() : Vec2();
    const auto place = [](TouchBox& wall, Vec2 size, Vec2 offset) {
        wall.SetSize(size);
        wall.SetOffset(offset);
    };
    // The offset is half the thickness, which places the whole wall on the inner side of its edge.
    // With `walls.x` at 100, the top wall is 100 high and has an offset of -50.
    place(*upEdgeBox, {screen.x, walls.x}, {0, -walls.x / 2});
    place(*downEdgeBox, {screen.x, walls.y}, {0, walls.y / 2});
    place(*leftEdgeBox, {walls.width, screen.y}, {walls.width / 2, 0});
    place(*rightEdgeBox, {walls.height, screen.y}, {-walls.height / 2, 0});
}
