#pragma once

#include <memory>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Camera;
class Drawable;
class Image;
class Picture;
struct WaterShadow;

/// Draws soft shadows of `targetObjects` on the water, and switches off target objects that are out of view. Add this
/// component to the object of the board's camera. Currently unused.
class WaterShadowEffect : public Component {
public:
    static constexpr bool kOptionalRefs = true;
    static constinit Ref<WaterShadowEffect> instance;

    /// Returns how shadows fall at the camera's current position and zoom.
    WaterShadow ShadowInView() const;
    int CountRedraws() const { return redraws; }

    void Created() override { instance = this; }
    void FirstStep() override;
    void LateStep(float seconds) override;

    Ref<Image> waterImage;  ///< covers the screen and shows the shadows
    std::shared_ptr<Picture> noiseTexture;
    Color shadowColor;
    float shadowOffsetX = 0, shadowOffsetY = 0;  ///< as fractions of the screen
    float shadowLength = 50;  ///< in pixels of `renderTexture`, at the zoom with which the game starts
    float maxShadowness = 0.6f;
    std::vector<Ref<SceneObject>> targetObjects;  ///< objects that cast shadows; only read in `FirstStep`
    bool forceUpdate = true;                      ///< true to draw again even if the camera has not moved

private:
    bool CameraHasMoved() const;

    Ref<Camera> camera;
    std::shared_ptr<Picture> renderTexture, shadowRendereTexture;  ///< silhouettes, and their shadows
    std::vector<Ref<Drawable>> rendererList;
    std::vector<Drawable*> inView;
    Vec3 cameraPosCache;
    float cameraOrthCache = 0, cameraRotation = 0;
    int redraws = 0;

    BOOST_DESCRIBE_CLASS(WaterShadowEffect, (Component),
                         (waterImage, noiseTexture, shadowColor, shadowOffsetX, shadowOffsetY, shadowLength,
                          maxShadowness, targetObjects),
                         (), ())
};
