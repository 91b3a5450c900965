#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/component.h"
#include "engine/scene/pooled_ref.h"

class MapObject;
class Skeleton;

/// The fox that is seen at a job: it comes, works and goes. When it has gone, its object shows what it has in store,
/// and the figure is back in its pool.
class MSWorkerAnimation : public Component {
public:
    using Action = std::function<void()>;

    void Init(MapObject& target);
    void SetLayer(std::string_view layerName, int order);

    /// The fox comes and works on; the action runs when it begins to work.
    void PlayCollectAnimation(Action callback = nullptr);
    void PlayCollectAnimationNoIn(Action callback = nullptr);
    /// The fox comes, works a moment and goes; the action runs at the end.
    void PlayCollectAnimationNoTime(Action callback = nullptr);
    void PlayCollectEndAnimation(Action callback = nullptr);
    void ClearAnimation();

    Ref<Skeleton> skeleton;

private:
    void PlayOnce(std::string_view animation, Action next, float earlier = 0);
    void Leave(const Action& callback);

    PooledRef<MapObject> mapObject;
    int timer = -1;

    BOOST_DESCRIBE_CLASS(MSWorkerAnimation, (Component), (skeleton), (), ())
};
