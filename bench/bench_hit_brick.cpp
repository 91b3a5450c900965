/*
 * Times frames of a field with 300 balls. All cells are first made solid or not by their column;
 * then each measured pass restores one destroyable cell, tops the balls up to 300 and runs the
 * game, so the refill is part of the measured time.
 */
#include <benchmark/benchmark.h>

#include "../tests/windows/window_scene.h"
#include "features/hit_brick/field/ball_move.h"
#include "features/hit_brick/field/map_load.h"
#include "features/hit_brick/hit_brick_game_mgr.h"
#include "promises.h"
#include "ui/windows/ui_mgr.h"

/// Measures a frame of the brick breaker. The argument is the number of columns that are filled with stone, which balls
/// do not destroy.
static void FrameOf300Balls(benchmark::State& state) {
    // Static because the library may call this function several times, for each argument and while
    // it seeks the number of iterations.
    static const WindowScene scene;
    UIMgr::ShowUI("HitBrickGameUI");
    WindowScene::Run(2);
    for (CellInEditor* cell : MapLoad::instance->cellInGameArray) {
        cell->Data().isCollision = cell->point.x < state.range(0);
        cell->Data().isDestory = false;
    }
    // The loop above has cleared `isDestory` everywhere, so this is the only destroyable cell. It
    // is set again before each frame, because a ball may have destroyed it.
    CellData& keepsGameOn = MapLoad::instance->cellInGameArray[{71, 35}]->Data();
    HitBrickGameMgr& game = *HitBrickGameMgr::instance;
    for (auto _ : state) {
        keepsGameOn.isCollision = keepsGameOn.isDestory = true;
        while (game.originalBalls.size() < 300) game.SendBall({11.8f, 3.6f}, RandomFloat(0, 60), RandomInt(0, 2) == 0);
        WindowScene::Run(1);
    }
    UIMgr::HideUI("HitBrickGameUI");
}
BENCHMARK(FrameOf300Balls)->Arg(1)->Arg(50)->Unit(benchmark::kMillisecond);

int main(int count, char** words) {
    const Results results(count, words);
    Promise("a frame of 300 balls on a nearly empty field", results.Milliseconds("FrameOf300Balls/1"), 2, "ms");
    Promise("a frame of 300 balls on a full field", results.Milliseconds("FrameOf300Balls/50"), 2, "ms");
}
