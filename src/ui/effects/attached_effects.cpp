/*
 * Keeps records of running effects, by owner for scene objects and by cell for smoke and forest,
 * so that they can be found and recycled later. Attach only records an effect that the caller has
 * already made; Detach hands it back to VFXMgr and erases the record. Trails are the exception:
 * they are created here and may go unrecorded.
 */
#include "ui/effects/attached_effects.h"

#include <map>
#include <unordered_map>
#include <vector>

#include "engine/scene/object.h"
#include "ui/effects/vfx_mgr.h"

namespace {
struct Attached {
    std::map<Ref<SceneObject>, Ref<SceneObject>> objectVFXDict;  ///< by owner
    // Separate maps, so one cell can have smoke and forest at the same time.
    std::unordered_map<Point, Ref<SceneObject>> sealLockSmokeVFXDict, sealLockForestVFXDict;
};

Attached& AllAttached() {
    // Created on first use and never destroyed, so it remains usable while other statics are
    // destroyed at exit.
    static auto* attached = new Attached;
    return *attached;
}
}  // namespace

bool AttachedEffects::HasEffect(const Owner& owner) {
    return AllAttached().objectVFXDict.contains(owner);
}

SceneObject* AttachedEffects::EffectOf(const Owner& owner) {
    const auto found = AllAttached().objectVFXDict.find(owner);
    return found == AllAttached().objectVFXDict.end() ? nullptr : found->second.Get();
}

void AttachedEffects::Attach(const Owner& owner, SceneObject* effect) {
    // A null effect leaves an existing record untouched; otherwise the new effect takes the place
    // of the old one in the record.
    if (effect) AllAttached().objectVFXDict.insert_or_assign(owner, effect);
}

void AttachedEffects::Detach(const Owner& owner, std::string_view effectName) {
    const auto found = AllAttached().objectVFXDict.find(owner);
    if (found == AllAttached().objectVFXDict.end()) return;
    // An effect that no longer exists has no name to compare, so its record is removed whatever
    // name was given.
    if (found->second && found->second->Name() != effectName) return;
    VFXMgr::RecycleVFXInstance(found->second.Get(), effectName);
    AllAttached().objectVFXDict.erase(found);
}

static std::unordered_map<Point, Ref<SceneObject>>& OnCells(bool isSmoke) {
    return isSmoke ? AllAttached().sealLockSmokeVFXDict : AllAttached().sealLockForestVFXDict;
}

void AttachedEffects::Attach(OnCell kind, Point cell, SceneObject* effect) {
    if (effect) OnCells(kind == OnCell::Smoke)[cell] = effect;
}

void AttachedEffects::Detach(OnCell kind, Point cell) {
    auto& effects = OnCells(kind == OnCell::Smoke);
    const auto found = effects.find(cell);
    if (found == effects.end()) return;
    VFXMgr::RecycleVFXInstance(found->second.Get(), kind == OnCell::Smoke ? EffectNames::VFX_SealLockSmoke : "");
    effects.erase(found);
}

// Empties all three maps, the cells included. It only forgets the effects and does not recycle
// them.
void AttachedEffects::ForgetOwners() {
    AllAttached() = {};
}

void AttachedEffects::PlayTrailVFX(SceneObject& parent, std::string_view sortingLayerName) {
    SceneObject* trail = VFXMgr::GetVFXInstance(EffectNames::VFX_Trailing, false, sortingLayerName, 1);
    VFXMgr::PutOn(trail, parent);
    // An existing record wins: if the object already has a glow, say, the glow stays recorded and
    // the trail is merely a child.
    if (!HasEffect(&parent)) Attach(&parent, trail);
}

/// Removes the trail of a flying object. Searches the children too, because `PlayTrailVFX` does not record the trail in
/// `objectVFXDict` if the object already has another effect.
void AttachedEffects::RemoveTrailVFX(SceneObject* parent) {
    if (!parent) return;
    Detach(parent, EffectNames::VFX_Trailing);
    const auto children = parent->Children();
    // Iterates over a copy, because recycling a child may take it out of the parent's list during
    // the loop.
    for (SceneObject* child : std::vector(children.begin(), children.end())) {
        VFXMgr::RecycleVFXInstance(child, EffectNames::VFX_Trailing);
    }
}
