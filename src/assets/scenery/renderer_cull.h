#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Camera;
class Drawable;

/// In no layout today. For scenes with many decorations: switches them off while the camera does not see them. It looks
/// only when the camera has moved, and leaves alone what the game has hidden.
class RendererCull : public Component {
public:
    static RendererCull* Instance() { return instance.Get(); }

    void RegisterRenderer(Drawable& drawable);

    void Created() override;
    void LateStep(float seconds) override;

    Ref<Camera> rendererCamera;
    int capacity = 100;  ///< slots; doubles when all are taken

private:
    struct Slot {
        Ref<Drawable> drawable;
        bool isCulled = false;  ///< switched off here
    };
    bool HasCameraMoved();
    void Cull(Slot& slot) const;

    std::vector<Slot> rendererList;
    Vec3 cameraPosCache;
    float cameraOrthCache = 0, cameraRotation = 0;

    static constinit Ref<RendererCull> instance;

    BOOST_DESCRIBE_CLASS(RendererCull, (Component), (rendererCamera, capacity), (), ())
};

/// Hands everything visible on and below its object to `RendererCull`.
class RendererCullCollector : public Component {
public:
    void FirstStep() override;

    BOOST_DESCRIBE_CLASS(RendererCullCollector, (Component), (), (), ())
};
