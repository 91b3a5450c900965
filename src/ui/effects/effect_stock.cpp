/*
 * Lends out effect objects by name and takes them back into one pool per name. `Take` loads the
 * effect if necessary, checks its count limit, marks the object as in use and can start a timer
 * that returns it; the `Get` functions then set up drawing. `RecycleVFXInstance` undoes this, and
 * the timer and both bulk removals go through it. All share one `Stock`, whose set of used objects
 * and counts per name must change together, or the limits stop matching what is visible.
 */
#include "ui/effects/effect_stock.h"

#include <algorithm>
#include <boost/container/flat_set.hpp>
#include <vector>

#include "core/resources/res_mgr.h"
#include "core/scene/layer_names.h"
#include "core/scene/tag.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/motion/particles.h"
#include "engine/motion/skeleton.h"
#include "ui/effects/effect_list.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/scene_object_pool.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/sorting_layer_def.h"

namespace {

struct Stock {
    EffectStock::ByName<std::unique_ptr<SceneObjectPool>> vfxPoolDict;
    // Seconds until an automatic return. `InitializeVFX` fills this together with `vfxPoolDict`,
    // so a name with a pool also has a lifetime.
    EffectStock::ByName<float> vfxLifeTimeDict;
    // Number of effects in use by name, compared with `EffectInfo::countLimit`.
    EffectStock::ByName<int> vfxCountDict;
    EffectStock::ByName<bool> vfxVisibleDict;
    boost::container::flat_set<Ref<SceneObject>> vfxInstanceSet;  ///< effects that are in use
};

// The stock is created on first use and never deleted, so code that runs during program exit can
// still reach it.
Stock& InStock() {
    static auto* stock = new Stock;
    return *stock;
}

/// Returns how many seconds the effect lasts.
float LifeTimeOf(const EffectInfo& info, const SceneObject& layout) {
    // A fixed lifetime wins over whatever the emitters say.
    if (info.lifeTime > 0) return info.lifeTime;
    float longest = 0;
    const auto emitters = layout.GetAllBelow<ParticleEmitter>(true);
    for (const ParticleEmitter* emitter : emitters) {
        if (!emitter->HasLifetimeCurve()) longest = std::max(longest, emitter->lifetime.y);
    }
    // One emitter with a curve is enough to make the lifetime unknown. `unknownLifeTime` then
    // replaces even a longer known value: with a curve, an emitter of 3 seconds and
    // `unknownLifeTime` 0.5, the result is 0.5. Without a curve, emitters of 1.5 and 3 seconds
    // give 3.
    const bool isUnknown = emitters.empty() || std::ranges::any_of(emitters, &ParticleEmitter::HasLifetimeCurve);
    return isUnknown && info.unknownLifeTime > 0 ? info.unknownLifeTime : longest;
}

// Chooses the render layer that belongs to a sorting layer. Sorting layers other than these three
// end up in "Default".
std::string_view RenderLayerFor(std::string_view sortingLayer) {
    if (sortingLayer == SortingLayerDef::UI) return SceneObjectLayerDef::UI;
    if (sortingLayer == SortingLayerDef::UI_EFFECT) return SceneObjectLayerDef::UI_EFFECT;
    return sortingLayer == SortingLayerDef::MAP_EFFECT ? SceneObjectLayerDef::MAP_EFFECT : "Default";
}

/// Calls `visit` for each `Part` of the node and its descendants, including inactive ones.
template <class Part, class Visit>
void ForEachPart(const SceneObject& node, const Visit& visit) {
    if (Part* part = node.Get<Part>()) visit(*part);
    for (const SceneObject* child : node.Children()) ForEachPart<Part>(*child, visit);
}

void Sort(Drawable& part, std::string_view layer, int order) {
    part.SetSortingLayer(layer);
    part.SetSortingOrder(order);
}

// Applies the layer, order and duration to all emitters of the effect. Only the `duration`
// argument counts here; `info.duration` is not read.
void PrepareEmitters(const SceneObject& instance, const EffectInfo& info, std::string_view layer, int order,
                     int duration) {
    ForEachPart<ParticleEmitter>(instance, [&](ParticleEmitter& emitter) {
        Sort(emitter, layer, order);
        if (duration != -1) {
            emitter.looping = false;
            emitter.duration = static_cast<float>(duration);
            // Start a running emitter again, so that it runs with the new duration from the
            // beginning.
            if (emitter.IsOn()) emitter.Play();
        }
        if (!info.loops) return;
        // This comes after the duration block on purpose: a looping effect keeps looping even if a
        // duration was given.
        emitter.looping = true;
        // Draw the light column's beam, the emitter with the effect's own name, behind the objects. The sparks stay in
        // front.
        if (emitter.Object().Name() == EffectNames::VFX_LightColumn) Sort(emitter, SortingLayerDef::Object, -50);
    });
}

}  // namespace

EffectStock::ByName<std::unique_ptr<SceneObjectPool>>& EffectStock::vfxPoolDict() {
    return InStock().vfxPoolDict;
}
EffectStock::ByName<bool>& EffectStock::vfxVisibleDict() {
    return InStock().vfxVisibleDict;
}
int EffectStock::LiveCount() {
    return static_cast<int>(InStock().vfxInstanceSet.size());
}

// Does nothing for a loaded effect. After a failed load no entry is stored, so the next call tries
// to load again.
void EffectStock::InitializeVFX(std::string_view effectName) {
    if (InStock().vfxPoolDict.contains(effectName)) return;
    Debug::Log(effectName);
    const auto layout = ResMgr::Load<Template>(effectName);
    if (!layout) return;  // the loader has already logged the error
    auto pool = std::make_unique<SceneObjectPool>(layout, CommonObjectMgr::PoolParent());
    // Subscribe before anyone can request an instance: `Take` and `RecycleVFXInstance` use the
    // `Tag` that this handler adds, without checking for it.
    pool->Event_CreatInstance.Add(&VFXMgr_Event_CreatInstance);
    const auto visible = InStock().vfxVisibleDict.find(effectName);
    if (visible != InStock().vfxVisibleDict.end()) pool->Parent()->SetActive(visible->second);
    InStock().vfxLifeTimeDict.emplace(effectName, LifeTimeOf(FindEffect(effectName), layout->Root()));
    InStock().vfxPoolDict.emplace(effectName, std::move(pool));
}

void EffectStock::VFXMgr_Event_CreatInstance(SceneObject& instance) {
    instance.Add<Tag>();
}

// Takes an object from the pool and records it as in use. Everything that can fail comes before
// `++count`, so a refused request leaves the count unchanged.
SceneObject* EffectStock::Take(std::string_view effectName, bool active, bool autoRecycle) {
    InitializeVFX(effectName);
    const auto pool = InStock().vfxPoolDict.find(effectName);
    if (pool == InStock().vfxPoolDict.end() || !VFXMgr::Root()) return nullptr;
    int& count = InStock().vfxCountDict[pool->first];
    const int limit = FindEffect(effectName).countLimit;
    // With a limit of 3, the counts 0, 1 and 2 pass and the fourth request gets null. A limit of
    // -1 skips the check.
    if (limit >= 0 && count >= limit) return nullptr;
    ++count;

    SceneObject& instance = active ? *pool->second->GetInstance() : *pool->second->GetInstanceActiveFalse();
    // `RecycleVFXInstance` finds the pool and the count through this name.
    instance.Get<Tag>()->stringValue = effectName;
    instance.SetParent(VFXMgr::Root(), Keep::World);
    InStock().vfxInstanceSet.insert(&instance);
    if (autoRecycle) {
        const float lifeTime = InStock().vfxLifeTimeDict.find(effectName)->second;
        // pass a pointer: a `std::any` that holds the `UseRef` itself would allocate memory
        TimerMgr::OpenOneTimerWithSecond(lifeTime, [use = UseRef(&instance)] { VFXEndCallback(&use); });
    }
    return &instance;
}

SceneObject* EffectStock::GetVFXInstance(std::string_view effectName, bool autoRecycle,
                                         std::string_view sortingLayerName, int sortingOrder, int duration) {
    SceneObject* instance = GetVFXUIInstance(effectName, autoRecycle, sortingLayerName, sortingOrder, duration);
    if (!instance) return nullptr;
    // A choice made in the debug panel overrides the active state that the object came with.
    const auto visible = InStock().vfxVisibleDict.find(effectName);
    if (visible != InStock().vfxVisibleDict.end()) instance->SetActive(visible->second);
    instance->SetLayer(RenderLayerFor(sortingLayerName), true);
    // `PrepareEmitters` has sorted only the particles, so skeletons need the same layer and order
    // here.
    ForEachPart<Skeleton>(*instance, [&](Skeleton& figure) { Sort(figure, sortingLayerName, sortingOrder); });
    return instance;
}

SceneObject* EffectStock::GetVFXUIInstance(std::string_view effectName, bool autoRecycle,
                                           std::string_view sortingLayerName, int sortingOrder, int duration) {
    // Keep `VFX_GetResource` inactive until its position is set; otherwise it would be visible in the wrong place.
    SceneObject* instance = Take(effectName, effectName != EffectNames::VFX_GetResource, autoRecycle);
    if (instance) PrepareEmitters(*instance, FindEffect(effectName), sortingLayerName, sortingOrder, duration);
    return instance;
}

// Skips `PrepareEmitters`, so `EffectInfo::loops` has no influence on effects from here either.
SceneObject* EffectStock::GetVFXInstanceKeepOrder(std::string_view effectName, bool autoRecycle) {
    return Take(effectName, true, autoRecycle);
}

void EffectStock::RecycleVFXInstance(SceneObject* instance, std::string_view matchName) {
    // An object that is no longer in use is ignored. This lets an effect be removed by hand before
    // its timer fires, and keeps its count from dropping twice.
    if (!instance || !InStock().vfxInstanceSet.contains(instance)) return;
    const std::string& effectName = instance->Get<Tag>()->stringValue;
    if (!matchName.empty() && matchName != effectName) return;
    InStock().vfxInstanceSet.erase(instance);
    const auto count = InStock().vfxCountDict.find(effectName);
    if (count != InStock().vfxCountDict.end()) --count->second;
    // Not checked, because `Take` writes the tag only after it has found the pool. Code that
    // changes `vfxPoolDict()` must therefore not erase a pool whose effects are in use.
    InStock().vfxPoolDict.find(effectName)->second->RecycleInstance(instance);
}

void EffectStock::VFXEndCallback(const std::any& param) {
    // The type must be exactly the one that the timer's lambda passes, a pointer to a const
    // `UseRef`. For any other type, `any_cast` returns null and the effect would stay in use.
    const auto* instance = std::any_cast<const UseRef*>(&param);
    if (instance) RecycleVFXInstance((*instance)->Get());
}

void EffectStock::RemoveAllVFXInstanceByName(std::string_view effectName) {
    // Loop over a copy, because recycling erases from the set and would invalidate its iterators.
    for (const auto& instance : std::vector(InStock().vfxInstanceSet.begin(), InStock().vfxInstanceSet.end())) {
        // Compares the object's own name, not its tag, so don't rename an effect while it is in
        // use.
        if (instance && instance->Name() == effectName) RecycleVFXInstance(instance.Get());
    }
}

void EffectStock::RecycleAll() {
    for (const auto& instance : std::vector(InStock().vfxInstanceSet.begin(), InStock().vfxInstanceSet.end())) {
        RecycleVFXInstance(instance.Get());
    }
    // References that have become null are skipped by `RecycleVFXInstance` and were never
    // subtracted from the counts. Clearing both containers drops these leftovers.
    InStock().vfxInstanceSet.clear();
    InStock().vfxCountDict.clear();
}
