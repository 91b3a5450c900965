#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <utility>
#include <vector>

#include "config/rows/loot_rows.h"
#include "engine/motion/curve.h"
#include "map/fly_icons/ms_tip_fly.h"

class Rectangle;

/// Where an icon starts and ends.
enum class MSTipFlyType : int { MapToMap, MapToUI, UIToMap, UIToUI };

/// Shows icons that fly to a counter when the player gains something, like `TipFlyMgr`, but from any place to any
/// other. `start` and `end` are world positions, even if they are in a window. The callback runs each time an icon
/// arrives.
class MSTipFlyMgr : public Component {
public:
    using Action = std::function<void(MSTipFlyMessage&)>;
    using Message = std::shared_ptr<MSTipFlyMessage>;

    // --- one icon
    static Message PlayFlyAnimation(Article item, Vec3 start, Vec3 end, MSTipFlyType type, Action callback);
    static Message PlayFlyAnimation(int id, int count, Vec3 start, Vec3 end, MSTipFlyType type, Action callback,
                                    float zoom, MapObject* source = nullptr);
    static Message PlayFlyAnimation(std::string_view iconName, Vec3 start, Vec3 end, MSTipFlyType type,
                                    Action callback);
    static std::pair<Ref<MSTipFly>, Message> PlayFlyAnimationBackTipFly(int id, int count, Vec3 start, Vec3 end,
                                                                        MSTipFlyType type, Action callback);

    // --- several icons, which burst apart before they fly to `end`
    static int IconsFor(int count);
    static void PlayFlyAnimations(Article item, Vec3 start, Vec3 end, MSTipFlyType type, Action callback, float zoom,
                                  bool showNumber = false, MapObject* source = nullptr);
    static void PlayFlyAnimations(std::string_view iconName, int count, Vec3 start, Vec3 end, MSTipFlyType type,
                                  Action callback);
    static std::vector<Ref<MSTipFly>> PlayFlyAnimationsBackTipFlys(Article item, Vec3 start, Vec3 end,
                                                                   MSTipFlyType type, Action callback);
    /// Shows `count` icons, but at least 1 and at most 20.
    static void PlayRealFlyAnimations(std::string_view iconName, int count, Vec3 start, Vec3 end, MSTipFlyType type,
                                      Action callback);
    /// Shows `count` icons, but at least 1 and at most 25.
    static void HappyPlayFlyAnimations(std::string_view iconName, int count, Vec3 start, Vec3 end, MSTipFlyType type,
                                       Action callback);

    static void AddTipFly(MSTipFly& icon);
    static void RecycleTipFly(MSTipFly& icon);
    static void ClearAllTipFly();  ///< removes all icons without running their callbacks

    static MSTipFlyMgr* Instance() { return instance.Get(); }
    void Created() override { instance = this; }
    void Step(float seconds) override;

    Ref<Rectangle> flyCanvas;
    Ref<SceneObject> flyParent;
    Curve x_Curve, y_Curve, burst_Curve;
    float time = 0.7f, distance = 800;  ///< the speed: an icon flies `distance` in `time` seconds
    float delayTime = 0.06f;            ///< seconds between icons from the same position

private:
    static constinit Ref<MSTipFlyMgr> instance;

    BOOST_DESCRIBE_CLASS(MSTipFlyMgr, (Component),
                         (flyCanvas, flyParent, x_Curve, y_Curve, burst_Curve, time, distance, delayTime), (), ())
};
