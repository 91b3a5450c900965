#pragma once

#include <any>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/ref.h"

class SceneObject;
class SceneObjectPool;

/// Hands out effects by name and takes them back, by itself once their particles have lived or when it is told to.
/// Null stands for an effect that cannot be had: too many of them are there, or it has no layout.
class EffectStock {
public:
    /// Makes the effect ready; each play does so by itself.
    static void InitializeVFX(std::string_view effectName);

    static SceneObject* GetVFXInstance(std::string_view effectName, bool autoRecycle, std::string_view sortingLayerName,
                                       int sortingOrder, int duration = -1);
    /// Leaves it on the render layer that it has.
    static SceneObject* GetVFXUIInstance(std::string_view effectName, bool autoRecycle,
                                         std::string_view sortingLayerName, int sortingOrder, int duration = -1);
    /// Leaves its drawing order as its layout has it, too.
    static SceneObject* GetVFXInstanceKeepOrder(std::string_view effectName, bool autoRecycle);

    /// With a name only when it is that effect. One that was returned before is left alone.
    static void RecycleVFXInstance(SceneObject* instance, std::string_view matchName = {});
    static void RemoveAllVFXInstanceByName(std::string_view effectName);

    template <class T>
    using ByName = std::map<std::string, T, std::less<>>;
    static ByName<std::unique_ptr<SceneObjectPool>>& vfxPoolDict();
    /// Effects that a developer has switched on or off.
    static ByName<bool>& vfxVisibleDict();
    static int LiveCount();

protected:
    static void RecycleAll();

private:
    static SceneObject* Take(std::string_view effectName, bool active, bool autoRecycle);
    static void VFXEndCallback(const std::any& param);
    static void VFXMgr_Event_CreatInstance(SceneObject& instance);
};
