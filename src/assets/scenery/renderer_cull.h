#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Camera;
class Drawable;

/// Not used at present. Hides decorations that are outside the camera's view.
class RendererCull : public Component {
public:
    static RendererCull* Instance() { return instance.Get(); }

    void RegisterRenderer(Drawable& drawable);

    void Created() override;
    void LateStep(float seconds) override;

    Ref<Camera> rendererCamera;
    int capacity = 100;  ///< number of slots; doubled when all are in use

private:
    struct Slot {
        Ref<Drawable> drawable;
        bool isCulled = false;  ///< true if `Cull` has deactivated the drawable's object
    };
    bool HasCameraMoved();
    void Cull(Slot& slot) const;

    std::vector<Slot> rendererList;
    Vec3 cameraPosCache;
    float cameraOrthCache = 0, cameraRotation = 0;

    static constinit Ref<RendererCull> instance;

    BOOST_DESCRIBE_CLASS(RendererCull, (Component), (rendererCamera, capacity), (), ())
};

/// Registers all drawables on its object, and on the objects below, with `RendererCull`.
class RendererCullCollector : public Component {
public:
    void FirstStep() override;

    BOOST_DESCRIBE_CLASS(RendererCullCollector, (Component), (), (), ())
};
