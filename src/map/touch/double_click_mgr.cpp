#include "map/touch/double_click_mgr.h"

#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "features/tutorial/guide_log_up_load.h"
#include "map/objects/map_object.h"

template class RegisterClass<DoubleClickMgr>;

constinit Ref<DoubleClickMgr> DoubleClickMgr::instance;

void DoubleClickMgr::DoubleClick(Vec2, SceneObject* tagert) {
    MapObject* pressed = tagert ? tagert->Get<MapObject>() : nullptr;
    const bool isSecond = pressed && startMonitor && currentSceneObject.Get() == tagert && timer <= intervalTime;
    timer = 0;
    startMonitor = pressed && !isSecond;
    if (pressed) currentSceneObject = tagert;
    if (!isSecond) return;
    GuideLogUpLoad::GuideLogFinger(GuideLog_FingerType::DoubleTap, GuideLog_TargetType::MapObject,
                                   TextOf(pressed->Id()));
    pressed->DoubleClick();
}

void DoubleClickMgr::Step(float seconds) {
    if (startMonitor) timer += seconds;
}
