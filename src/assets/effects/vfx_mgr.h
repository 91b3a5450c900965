#pragma once

#include "assets/effects/board_effects.h"
#include "assets/effects/effect_list.h"
#include "assets/effects/effect_stock.h"
#include "assets/effects/placed_effects.h"
#include "engine/scene/component.h"

/// Every effect of the game, by what it is for. Without its component in the scene nothing is seen.
class VFXMgr : public Component, public EffectStock, public PlacedEffects, public BoardEffects, public EffectNames {
public:
    static constexpr bool kOptionalRefs = true;

    /// Ends all of them.
    static void Clear();

    // How the effects above are shown: at a place of the world or on an object, for a while or until they are taken
    // away. The list of effects says the rest.
    static SceneObject* ShowAt(std::string_view effectName, Vec3 position);
    static SceneObject* ShowOn(std::string_view effectName, SceneObject& parent);
    static SceneObject* KeepAt(std::string_view effectName, Vec3 position);
    static SceneObject* KeepAt(std::string_view effectName, Vec3 position, int sortingOrder);
    static SceneObject* KeepOn(std::string_view effectName, SceneObject& parent);
    static void Place(SceneObject* effect, Vec3 position);  ///< none is no mistake
    static void PutOn(SceneObject* effect, SceneObject& parent);

    /// Above all effects that are shown; null without the component.
    static SceneObject* Root();
    void Created() override;

    Ref<SceneObject> vfxRoot;

private:
    static SceneObject* Get(std::string_view effectName, bool autoRecycle, int sortingOrder);
    static constinit Ref<VFXMgr> instance;

    BOOST_DESCRIBE_CLASS(VFXMgr, (Component), (vfxRoot), (), ())
};
