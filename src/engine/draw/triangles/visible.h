#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/ref.h"
#include "engine/draw/renderer.h"

class Drawable;
class SceneObject;

/// What changed since the last frame; the values are bits.
enum class Change : std::uint8_t {
    Place = 1,  ///< moved, turned or scaled
    Look = 2,   ///< the drawable has to be built again
    Order = 4,  ///< appeared, disappeared, or changed its place in the drawing order
};

/// A drawable or a group that is switched on.
struct VisibleItem {
    Drawable* drawable = nullptr;
    const SceneObject* object = nullptr;  ///< null while no item has this number
    std::int32_t group = -1;
    std::uint8_t changes = 0;

    bool Has(Change change) const { return (changes & static_cast<std::uint8_t>(change)) != 0; }
};

/// The parts that a group has listed. Their drawables may have been destroyed since.
struct VisibleGroup {
    struct Part {
        Ref<Drawable> drawable;
        float alpha;
        int clip;
    };
    DrawGroup* group = nullptr;
    std::uint32_t number = 0;
    float depth = 0;
    int layer = 0;
    std::vector<Part> parts;
    std::vector<ClipArea> clips;
    bool clipsChanged = false;  ///< since the last frame
};

/// All drawables and groups that are switched on, and the numbers of those that changed since the last frame. An item
/// keeps its number, which is its index in `items`.
struct Visible {
    std::vector<VisibleItem> items{1};  ///< number 0 means "switched off"
    std::vector<VisibleGroup> groups;
    std::vector<std::uint32_t> changed;
    bool orderChanged = false;

    std::uint32_t Add(const SceneObject& object, Drawable* drawable);
    std::uint32_t Add(const SceneObject& object, DrawGroup* group);
    void Remove(std::uint32_t number);
    void Mark(std::uint32_t number, Change change) {
        VisibleItem& item = items[number];
        if (item.changes == 0) changed.push_back(number);
        item.changes |= static_cast<std::uint8_t>(change);
        orderChanged |= change == Change::Order;
    }
    void ForgetChanges();
    /// Lists the parts of changed groups again, and marks groups whose depth or layer changed.
    void ListGroups();

    static Visible& Get();

private:
    std::vector<std::uint32_t> freeItems;
    std::vector<std::int32_t> freeGroups;
    GroupParts listed;

    void List(VisibleGroup& group);
};
