/*
 * Finds the objects under a screen point by testing every `TouchBox` in the object's own
 * coordinates. `ForEachHit` does the filtering and testing for both functions; `PickAt` keeps the
 * best hit in one pass, while `PickAllAt` collects and sorts them.
 */
#include "engine/input/picking.h"

#include <algorithm>
#include <tuple>

#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/scene/object.h"
#include "engine/scene/touch_box.h"

namespace {
/// An object that was hit, with the values that decide which hit is in front.
struct Hit {
    SceneObject* object = nullptr;
    int sortingLayer = 0, sortingOrder = 0;
    float depth = 0;
    std::uint32_t age = 0;

    explicit Hit(SceneObject& object) : object(&object), depth(object.Position().z) {
        // Without a drawable, layer, order and age stay 0, and the object competes with these
        // values.
        if (const auto* drawable = object.GetBelow<Drawable>()) {
            sortingLayer = drawable->SortingLayer();
            sortingOrder = drawable->SortingOrder();
            age = drawable->Age();
        }
    }
    // The higher layer wins, then the higher order, the smaller depth and the greater age. Order 5
    // at depth 9 is thus in front of order 3 at depth 1 in the same layer. Equal hits are not in
    // front of each other, as `std::sort` requires.
    bool IsInFrontOf(const Hit& other) const {
        return std::tie(other.sortingLayer, other.sortingOrder, depth, other.age) <
               std::tie(sortingLayer, sortingOrder, other.depth, age);
    }
};

template <class F>
void ForEachHit(const Camera& camera, Vec2 point, std::uint32_t renderLayers, F f) {
    const std::uint32_t mask = camera.Mask() & renderLayers;
    for (const TouchBox* box : TouchBox::All()) {
        SceneObject& object = box->Object();
        // The shift binds before the `&`, so this tests the bit of the object's layer.
        if (!(mask >> object.Layer() & 1)) continue;
        const auto local = camera.ScreenToLocal(point, object);
        if (local && box->Contains(*local)) f(Hit(object));
    }
}
}  // namespace

SceneObject* PickAt(const Camera& camera, Vec2 screenPoint, std::uint32_t renderLayers) {
    std::optional<Hit> first;
    ForEachHit(camera, screenPoint, renderLayers, [&](const Hit& hit) {
        if (!first || hit.IsInFrontOf(*first)) first = hit;
    });
    return first ? first->object : nullptr;
}

std::vector<SceneObject*> PickAllAt(const Camera& camera, Vec2 screenPoint, std::uint32_t renderLayers) {
    std::vector<Hit> hits;
    ForEachHit(camera, screenPoint, renderLayers, [&](const Hit& hit) { hits.push_back(hit); });
    std::sort(hits.begin(), hits.end(), [](const Hit& a, const Hit& b) { return a.IsInFrontOf(b); });
    std::vector<SceneObject*> objects;
    for (const Hit& hit : hits) objects.push_back(hit.object);
    return objects;
}
