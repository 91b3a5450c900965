#pragma once

#include <functional>
#include <string_view>

#include "core/time/owned_timer.h"
#include "engine/scene/component.h"
#include "engine/scene/pooled_ref.h"

class MapObject;
class Skeleton;

/// Shows a fox that arrives, works at an object and leaves. Then the icon of the object's store appears, and the fox
/// returns to its pool.
class MSWorkerAnimation : public Component {
public:
    using Action = std::function<void()>;

    void Init(MapObject& target);
    void SetLayer(std::string_view layerName, int order);

    /// Lets the fox arrive and keep working. The callback runs when the work begins.
    void PlayCollectAnimation(Action callback = nullptr);
    void PlayCollectAnimationNoIn(Action callback = nullptr);
    /// Lets the fox arrive, work for a moment and leave. The callback runs at the end.
    void PlayCollectAnimationNoTime(Action callback = nullptr);
    void PlayCollectEndAnimation(Action callback = nullptr);
    void ClearAnimation() { timer = {}; }  ///< `ItemsInUse` calls this when the widget returns to its pool early

    Ref<Skeleton> skeleton;

private:
    void PlayOnce(std::string_view animation, Action next, float earlier = 0);
    void Leave(const Action& callback);

    PooledRef<MapObject> mapObject;
    OwnedTimer timer;

    BOOST_DESCRIBE_CLASS(MSWorkerAnimation, (Component), (skeleton), (), ())
};
