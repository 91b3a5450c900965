/*
 * Gives effects out of the stock a place in the scene. The `Show` and `Keep` functions look up the
 * effect's sorting order, get an instance from `Get` and then move it to a position or attach it
 * to an object. They pass a null effect through to the caller. `Created` stores the component
 * through which `Root` finds the common parent.
 */
#include "ui/effects/vfx_mgr.h"

#include "core/scene/layer_names.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"

template class RegisterClass<VFXMgr>;

constinit Ref<VFXMgr> VFXMgr::instance;

void VFXMgr::Created() {
    // Set before the early return, because `Root` needs the instance even if the scene supplies
    // its own `vfxRoot`.
    instance = this;
    if (vfxRoot) return;
    vfxRoot = &SceneObject::Create("VFXRoot", nullptr);
    Debug::LogWarning("未赋值vfxRoot,将自动生成一个");
}

SceneObject* VFXMgr::Root() {
    return instance ? instance->vfxRoot.Get() : nullptr;
}

void VFXMgr::Clear() {
    RecycleAll();
    ForgetOwners();
}

SceneObject* VFXMgr::Get(std::string_view effectName, bool autoRecycle, int sortingOrder) {
    const EffectInfo& info = FindEffect(effectName);
    SceneObject* effect = GetVFXInstance(effectName, autoRecycle, info.sortingLayer, sortingOrder, info.duration);
    // Only effects for windows change to the UI effect layer; the others keep theirs.
    if (effect && info.isInWindows) effect->SetLayer(SceneObjectLayerDef::UI_EFFECT, true);
    return effect;
}

static SceneObject* At(Vec3 position, SceneObject* effect) {
    VFXMgr::Place(effect, position);
    return effect;
}
static SceneObject* On(SceneObject& parent, SceneObject* effect) {
    VFXMgr::PutOn(effect, parent);
    return effect;
}

SceneObject* VFXMgr::ShowAt(std::string_view effectName, Vec3 position) {
    return At(position, Get(effectName, true, FindEffect(effectName).order));
}
SceneObject* VFXMgr::ShowOn(std::string_view effectName, SceneObject& parent) {
    return On(parent, Get(effectName, true, FindEffect(effectName).order));
}
SceneObject* VFXMgr::KeepAt(std::string_view effectName, Vec3 position) {
    return KeepAt(effectName, position, FindEffect(effectName).order);
}
SceneObject* VFXMgr::KeepAt(std::string_view effectName, Vec3 position, int sortingOrder) {
    // The caller's sorting order replaces the one from the effect's entry.
    return At(position, Get(effectName, false, sortingOrder));
}
SceneObject* VFXMgr::KeepOn(std::string_view effectName, SceneObject& parent) {
    return On(parent, Get(effectName, false, FindEffect(effectName).order));
}

void VFXMgr::Place(SceneObject* effect, Vec3 position) {
    if (effect) effect->SetPosition(position);
}
void VFXMgr::PutOn(SceneObject* effect, SceneObject& parent) {
    if (!effect) return;
    effect->SetParent(&parent, Keep::World);
    // Comes after the change of parent, because the local position counts from the new parent:
    // zero puts the effect on its origin.
    effect->SetLocalPosition({});
}
