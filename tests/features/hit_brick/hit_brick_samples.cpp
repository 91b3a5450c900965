#include "core/resources/res_mgr.h"
#include "engine/assets/template.h"
#include "engine/draw/camera.h"
#include "features/hit_brick/hit_brick_windows.h"
#include "windows/window_sample.h"

static const WindowSample game{"HitBrickGameUI", [] {
                                   ResMgr::Load<Template>("HitBrick")->Create().GetBelow<Camera>(true)->SetOrder(1);
                                   UIMgr::ShowUI("HitBrickGameUI");
                               }};
static const WindowSample victory{
    "HitBrickGameVectoryUI", [] { UIMgr::ShowUI<HitBrickGameVectoryUICtrl>("HitBrickGameVectoryUI")->ShowButton(); }};
