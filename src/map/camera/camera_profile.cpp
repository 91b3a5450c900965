// The part of `PlayerProfile` that keeps the zoom of each map.

#include <algorithm>

#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "map/board/board_events.h"
#include "map/camera/camera_gesture_mgr.h"
#include "storage/saved_record.h"

namespace {

struct MapCamera {
    GameState map;
    std::string_view key;
    Vec2 start;
};
constexpr MapCamera kMapCameras[] = {
    {GameState::MainSceneMode, "GameCameraOrthographicSize{0}", ComUtil::BaseCampCameraInitPos},
    {GameState::AnniversaryScene, "AnniversaryCameraOrthographicSize{0}", ComUtil::AnniversaryCameraInitPos},
    {GameState::MountainsSeas, "MSOrthographicSize{0}", ComUtil::MSCameraInitPos},
};
/// Returns the camera's entry for the current map. Null if the zoom is never saved on this map, or if there is no
/// camera.
const MapCamera* PresentCamera() {
    const auto* found = std::ranges::find(kMapCameras, GlobalVariable::GetGameState(), &MapCamera::map);
    return found != std::end(kMapCameras) && CameraGestureMgr::Instance() ? found : nullptr;
}

}  // namespace

void PlayerProfile::SaveCameraProperty() {
    if (BoardEvents::viewBehindBattle().value_or(std::nullopt)) return;  // a battle has its own zoom
    if (const MapCamera* camera = PresentCamera()) {
        SaveIntValue(RecordName(camera->key), static_cast<int>(CameraGestureMgr::Instance()->OrthographicSize() * 10));
    }
}

void PlayerProfile::LoadCameraProperty() {
    const MapCamera* camera = PresentCamera();
    if (!camera) return;
    const int size = LoadIntValue(RecordName(camera->key), static_cast<int>(ComUtil::Camera_InitSize * 10));
    CameraGestureMgr::Instance()->ScaleCameraInstant(static_cast<float>(size) / 10);
    CameraGestureMgr::Instance()->MoveCameraInstant(Vec3(camera->start));
}
