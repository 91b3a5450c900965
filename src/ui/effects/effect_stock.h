#pragma once

#include <any>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/ref.h"

class SceneObject;
class SceneObjectPool;

/// Provides effects by name, and keeps them for reuse. The `Get` functions return null if the effect does not exist, or
/// if its `EffectInfo::countLimit` is reached.
class EffectStock {
public:
    /// Loads an effect if it is not loaded yet.
    static void InitializeVFX(std::string_view effectName);

    static SceneObject* GetVFXInstance(std::string_view effectName, bool autoRecycle, std::string_view sortingLayerName,
                                       int sortingOrder, int duration = -1);
    /// Like `GetVFXInstance`, but applies the sorting layer and order only to the effect's particles, and does not
    /// change which cameras show the effect.
    static SceneObject* GetVFXUIInstance(std::string_view effectName, bool autoRecycle,
                                         std::string_view sortingLayerName, int sortingOrder, int duration = -1);
    /// Like `GetVFXUIInstance`, but keeps the sorting layers and orders of the effect's layout.
    static SceneObject* GetVFXInstanceKeepOrder(std::string_view effectName, bool autoRecycle);

    /// Returns an effect to its pool, unless it is already there. With `matchName`, does so only if the effect has this
    /// name.
    static void RecycleVFXInstance(SceneObject* instance, std::string_view matchName = {});
    static void RemoveAllVFXInstanceByName(std::string_view effectName);

    template <class T>
    using ByName = std::map<std::string, T, std::less<>>;
    static ByName<std::unique_ptr<SceneObjectPool>>& vfxPoolDict();
    /// Effects that a developer has shown (true) or hidden (false) in the debug panel, by name.
    static ByName<bool>& vfxVisibleDict();
    static int LiveCount();

protected:
    static void RecycleAll();

private:
    static SceneObject* Take(std::string_view effectName, bool active, bool autoRecycle);
    static void VFXEndCallback(const std::any& param);
    static void VFXMgr_Event_CreatInstance(SceneObject& instance);
};
