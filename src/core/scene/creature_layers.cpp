/*
 * Puts all emitters, skeletons and meshes of an object on one sorting layer, and can record and
 * restore their former layers and orders. `PartsOf` supplies the same list, effects first, to all
 * three operations. Saved entries carry no part names: entry i belongs to the i-th part found, so
 * the object's parts must not be added, removed or reordered between `GetLayerData` and
 * `SetLayerData`. Take the snapshot before `ChageSkeletonLayer`, which overwrites the sorting
 * values.
 */
#include "core/scene/creature_layers.h"

#include <algorithm>

#include "engine/draw/layers.h"
#include "engine/draw/mesh.h"
#include "engine/motion/bone_pin.h"
#include "engine/motion/particles.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"

namespace {
std::vector<Drawable*> EffectsOf(const SceneObject& target) {
    const auto effects = target.GetAllBelow<ParticleEmitter>(true);
    return {effects.begin(), effects.end()};
}

std::vector<Drawable*> BodyOf(const SceneObject& target) {
    auto body = target.GetAllBelow<Drawable>(true);
    // Leaves out other drawables, such as the emitters that `PartsOf` has already listed through
    // `EffectsOf`.
    std::erase_if(body, [](Drawable* part) { return !dynamic_cast<Skeleton*>(part) && !dynamic_cast<Mesh*>(part); });
    return body;
}

/// Returns everything that draws the object: first its effects, then its figure. Callers rely on this order.
std::vector<Drawable*> PartsOf(const SceneObject& target) {
    auto parts = EffectsOf(target);
    const auto body = BodyOf(target);
    parts.insert(parts.end(), body.begin(), body.end());
    return parts;
}

/// True if the effects are attached to a bone of the figure. Other effects are drawn behind the figure.
bool ArePinned(const std::vector<Drawable*>& effects) {
    // The parent of the first effect decides for all of them.
    const SceneObject* holder = effects.empty() ? nullptr : effects.front()->Object().Parent();
    return holder && holder->Get<BonePin>();
}
}  // namespace

LayerSaveData::LayerSaveData(SceneObject& mapObject) : mapObject(&mapObject) {}

int CreatureLayers::GetLayerIndex(std::span<const std::string_view> names, std::string_view name) {
    const auto found = std::ranges::find(names, name);
    // A missing name gives the same result as the first name, so parts on unlisted layers get rank
    // 0.
    return found == names.end() ? 0 : static_cast<int>(found - names.begin());
}

void CreatureLayers::ChageSkeletonLayer(SceneObject& target, std::string_view layerName, int targetOrder) {
    constexpr std::string_view kRanks[] = {"ObjectEffect", "Floating", "MapEffect"};
    const auto effects = EffectsOf(target);
    const auto parts = PartsOf(target);
    int lowest = 10'000;
    // The minimum must be known before the loop below starts to overwrite the orders.
    for (const Drawable* part : parts) lowest = std::min(lowest, part->SortingOrder());
    const int effectShift = ArePinned(effects) ? 0 : -1;
    const int layer = SortingLayers().Number(layerName);
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const int rank = GetLayerIndex(kRanks, SortingLayers().Name(parts[i]->SortingLayer()));
        const int shift = i < effects.size() ? effectShift : 0;
        // Each rank adds 2, which leaves a free step for the shift of -1. With a lowest order of 5
        // and a target of 100, a mesh of order 7 on "Floating" gets 7 - 5 + 100 + 2 = 104, and an
        // unpinned effect with the same values gets 103.
        parts[i]->SetSorting(layer, parts[i]->SortingOrder() - lowest + targetOrder + 2 * rank + shift);
    }
}

LayerSaveData CreatureLayers::GetLayerData(SceneObject& target) {
    LayerSaveData data(target);
    for (const Drawable* part : PartsOf(target)) {
        data.sortingLayerName.emplace_back(SortingLayers().Name(part->SortingLayer()));
        data.sortingOrder.push_back(part->SortingOrder());
    }
    return data;
}

const LayerSaveData& CreatureLayers::SetLayerData(const LayerSaveData& data) {
    if (!data.mapObject) return data;
    const auto parts = PartsOf(*data.mapObject);
    // If the number of parts has changed, only the common length is restored.
    for (std::size_t i = 0; i < std::min(parts.size(), data.sortingOrder.size()); ++i) {
        parts[i]->SetSorting(SortingLayers().Number(data.sortingLayerName[i]), data.sortingOrder[i]);
    }
    return data;
}
