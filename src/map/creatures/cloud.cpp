#include "map/creatures/cloud.h"

#include "engine/draw/layers.h"
#include "engine/scene/falling.h"
#include "map/objects/map_object.h"

void Cloud::SetCloudFrozen(bool frozen) {
    const MapObject& self = Self(this);
    if (self.Id() != MapObject::OBJECT_ID_CLOUD_1 || self.Object().Layer() != RenderLayers().Number("Cloud")) return;
    if (auto* body = self.Object().Get<FallingBody>()) body->SetFrozen(frozen);
}

void Cloud::RainCloudStartMove() {
    constexpr float kWay = 100;  // distance in world units, and also the duration in seconds
    const MapObject& self = Self(this);
    if (self.Id() != MapObject::OBJECT_ID_RAIN_CLOUD) return;
    RainCloudStopMove();
    // Add to the position instead of setting it, because the cloud is placed on the map only after this call.
    const auto drift = [node = Ref(&self.Object()), covered = 0.0f](float way) mutable {
        node->SetPosition(node->Position() + Vec3(way - std::exchange(covered, way), 0));
    };
    rainCloudTween = TweenValue(0.0f, kWay, kWay, drift).SetEase(Ease::Linear).SetTarget(self.Object());
}
