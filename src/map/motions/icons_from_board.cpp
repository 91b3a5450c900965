// Icons that fly from objects on the board to the bars at the edge of the screen.

#include "engine/base/listener.h"
#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/fly_in_bar.h"
#include "ui/notices/tip_fly_message.h"
#include "ui/notices/tip_fly_mgr.h"

// Answers requests for the board's camera, so the sender need not know the class that owns it.
// Without a `CameraGestureMgr` the answer is null.
static const Listener kBoardCamera{TipFlyMgr::Event_GetBoardCamera, [] {
                                       const CameraGestureMgr* mgr = CameraGestureMgr::Instance();
                                       return mgr ? mgr->gameCamera.Get() : nullptr;
                                   }};

TipFlyMessage TipFlyMessage::From(const MapObject& mapObject) {
    const SceneObject* entity = mapObject.entityNode.Get();
    // The icon starts at the entity node, or at the object itself if it has none. Its name is the
    // id in decimal digits: id 1203 gives "1203".
    return {.startPos = (entity ? *entity : mapObject.Object()).Position(),
            .iconName = std::to_string(mapObject.Id()),
            .startFromMap = true};
}

void FlyInBar::PlayFlyInAnimationFromMap(const MapObject& mapObject, int changeCount) {
    AnimMgr::PlayTipFlyAnimation(Addressed(TipFlyMessage::From(mapObject), changeCount));
}
