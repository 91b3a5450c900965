#pragma once

#include <any>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/ref.h"

class SceneObject;
class SceneObjectPool;

/// Provides effects by name. An effect returns to its pool when its particles have disappeared, or on request.
/// Functions that provide an effect return null if too many effects of this name are visible, or if it has no layout.
class EffectStock {
public:
    /// Prepares the pool of an effect. Effects without a pool get one when they are first played.
    static void InitializeVFX(std::string_view effectName);

    static SceneObject* GetVFXInstance(std::string_view effectName, bool autoRecycle, std::string_view sortingLayerName,
                                       int sortingOrder, int duration = -1);
    /// Like `GetVFXInstance`, but keeps the render layer of the layout.
    static SceneObject* GetVFXUIInstance(std::string_view effectName, bool autoRecycle,
                                         std::string_view sortingLayerName, int sortingOrder, int duration = -1);
    /// Like `GetVFXUIInstance`, but also keeps the drawing order of the layout.
    static SceneObject* GetVFXInstanceKeepOrder(std::string_view effectName, bool autoRecycle);

    /// Returns an effect to its pool, unless it is already there. If `matchName` is given, does nothing for effects
    /// with another name.
    static void RecycleVFXInstance(SceneObject* instance, std::string_view matchName = {});
    static void RemoveAllVFXInstanceByName(std::string_view effectName);

    template <class T>
    using ByName = std::map<std::string, T, std::less<>>;
    static ByName<std::unique_ptr<SceneObjectPool>>& vfxPoolDict();
    /// Effects that a developer has switched on or off, by name.
    static ByName<bool>& vfxVisibleDict();
    static int LiveCount();

protected:
    static void RecycleAll();

private:
    static SceneObject* Take(std::string_view effectName, bool active, bool autoRecycle);
    static void VFXEndCallback(const std::any& param);
    static void VFXMgr_Event_CreatInstance(SceneObject& instance);
};
