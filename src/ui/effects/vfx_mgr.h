#pragma once

#include "engine/scene/component.h"
#include "ui/effects/board_effects.h"
#include "ui/effects/effect_list.h"
#include "ui/effects/effect_stock.h"
#include "ui/effects/placed_effects.h"

/// All visual effects of the game, with a function for each use. Without this component in the scene, no effects are
/// shown.
class VFXMgr : public Component, public EffectStock, public PlacedEffects, public BoardEffects, public EffectNames {
public:
    static constexpr bool kOptionalRefs = true;

    /// Ends all effects.
    static void Clear();

    // The next functions show an effect: `...At` at a position in the world, `...On` attached to an object. `Show...`
    // effects end by themselves, `Keep...` effects must be removed.
    static SceneObject* ShowAt(std::string_view effectName, Vec3 position);
    static SceneObject* ShowOn(std::string_view effectName, SceneObject& parent);
    static SceneObject* KeepAt(std::string_view effectName, Vec3 position);
    static SceneObject* KeepAt(std::string_view effectName, Vec3 position, int sortingOrder);
    static SceneObject* KeepOn(std::string_view effectName, SceneObject& parent);
    static void Place(SceneObject* effect, Vec3 position);  ///< does nothing if `effect` is null
    static void PutOn(SceneObject* effect, SceneObject& parent);

    /// The parent of all visible effects that are not attached to an object; null if the scene has no `VFXMgr`.
    static SceneObject* Root();
    void Created() override;

    Ref<SceneObject> vfxRoot;

private:
    static SceneObject* Get(std::string_view effectName, bool autoRecycle, int sortingOrder);
    static constinit Ref<VFXMgr> instance;

    BOOST_DESCRIBE_CLASS(VFXMgr, (Component), (vfxRoot), (), ())
};
