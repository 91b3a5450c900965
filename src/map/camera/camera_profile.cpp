// The part of `PlayerProfile` that keeps the view of each map.

#include <algorithm>
#include <optional>

#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "map/camera/camera_gesture_mgr.h"
#include "storage/saved_record.h"

namespace {

struct MapCamera {
    GameState map;
    std::string_view key;
    Vec2 start;
    std::optional<Vec3> last = {};  ///< where the player looked when leaving the map; empty after a start
};
constinit MapCamera mapCameras[] = {
    {GameState::MainSceneMode, "GameCameraOrthographicSize{0}", ComUtil::BaseCampCameraInitPos},
    {GameState::AnniversaryScene, "AnniversaryCameraOrthographicSize{0}", ComUtil::AnniversaryCameraInitPos},
    {GameState::MountainsSeas, "MSOrthographicSize{0}", ComUtil::MSCameraInitPos},
};
/// Returns the camera's entry for the current map. Null if the view is never saved on this map, or if there is no
/// camera.
MapCamera* PresentCamera() {
    auto* found = std::ranges::find(mapCameras, GlobalVariable::GetGameState(), &MapCamera::map);
    return found != std::end(mapCameras) && CameraGestureMgr::Instance() ? found : nullptr;
}

}  // namespace

void PlayerProfile::SaveCameraProperty() {
    if (MapCamera* camera = PresentCamera()) {
        SaveIntValue(RecordName(camera->key), static_cast<int>(CameraGestureMgr::Instance()->OrthographicSize() * 10));
        camera->last = CameraGestureMgr::Instance()->CameraPosition();
    }
}

void PlayerProfile::LoadCameraProperty() {
    const MapCamera* camera = PresentCamera();
    if (!camera) return;
    const int size = LoadIntValue(RecordName(camera->key), static_cast<int>(ComUtil::Camera_InitSize * 10));
    CameraGestureMgr::Instance()->ScaleCameraInstant(static_cast<float>(size) / 10);
    CameraGestureMgr::Instance()->MoveCameraInstant(camera->last.value_or(Vec3(camera->start)));
}

void PlayerProfile::ForgetCameraPositions() {
    for (MapCamera& camera : mapCameras) camera.last.reset();
}
