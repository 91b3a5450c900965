/*
 * Connects six sliders to the camera. `Created` subscribes to those that are assigned, and a
 * change of any of them runs `SetOrthographic`, which reads all six again, writes them into the
 * `CameraGestureMgr` and ends with its `Init`.
 */
#include "map/camera/camera_gesture_config.h"

#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"
#include "engine/ui/slider.h"
#include "map/camera/camera_gesture_mgr.h"

template class RegisterClass<CameraGestureConfig>;

// Returns the value as well, so that one call both updates the caption and reads the setting. A
// slider without a label still gives its value.
static float Show(const Slider& slider, std::string_view caption) {
    if (auto* label = slider.Object().GetBelow<Label>()) label->SetText(Format("{0}{1}", caption, slider.Value()));
    return slider.Value();
}

void CameraGestureConfig::Created() {
    for (const auto& slider : {orSlider, minorSlider, pinchSlider, pinchBackSlider, borderSlider, moveSlider}) {
        if (slider) slider->changed.Add({this, [self = Ref(this)](float) { self->SetOrthographic(); }});
    }
}

void CameraGestureConfig::SetOrthographic() {
    CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    camera.maxOrthographicSize = maxOrthographicSize = Show(*orSlider, "设置摄像机视野最大值");
    camera.minOrthographicSize = minOrthographicSize = Show(*minorSlider, "设置摄像机视野最小值");
    camera.pinchSpeed = Show(*pinchSlider, "设置缩放速度, 越大缩放越快");
    camera.correctOrthographicSizeTime = Show(*pinchBackSlider, "视野达到极限时回弹的速度， 越大回弹时间越久");
    camera.correctPosTime = Show(*borderSlider, "到达边界回弹的速度， 越大回弹时间越久");
    camera.moveLerpStrenth = Show(*moveSlider, "松开手后移动的插值，越大停下的越快");
    camera.Init(maxOrthographicSize, {-3, -5, 10, 10});
}
