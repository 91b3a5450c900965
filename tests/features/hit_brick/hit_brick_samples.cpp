/*
 * Defines a sample that opens the victory window and passes null to ShowButtonAfter.
 */
#include "features/hit_brick/hit_brick_windows.h"
#include "windows/window_sample.h"

static const WindowSample victory{
    "HitBrickGameVectoryUI",
    [] { UIMgr::ShowUI<HitBrickGameVectoryUICtrl>("HitBrickGameVectoryUI")->ShowButtonAfter(nullptr); }};
