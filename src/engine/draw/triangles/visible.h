#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/ref.h"
#include "engine/draw/renderer.h"

class Drawable;
class SceneObject;

/// Bit flags for what changed since the last frame.
enum class Change : std::uint8_t {
    Place = 1,  ///< moved, turned or scaled
    Look = 2,   ///< the drawable has to be built again, or the group has to list its parts again
    Order = 4,  ///< appeared, disappeared, or changed its place in the drawing order
};

/// A drawable or a group that is switched on.
struct VisibleItem {
    Drawable* drawable = nullptr;
    const SceneObject* object = nullptr;  ///< null if this element of Visible::items is free
    std::int32_t group = -1;
    std::uint8_t changes = 0;

    bool Has(Change change) const { return (changes & static_cast<std::uint8_t>(change)) != 0; }
};

/// A group that is switched on, with the parts that it listed last. Their drawables may have been destroyed since.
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

/// All drawables and groups that are switched on, and the numbers of those that changed since the last frame. An item's
/// number is its index in `items`, and stays the same while the item is switched on.
struct Visible {
    std::vector<VisibleItem> items{1};  ///< index 0 is unused, because number 0 means "switched off"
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
    /// Asks each group marked `Look` for its parts again. Marks a group `Order` if this was done, or if its depth or
    /// layer has changed.
    void ListGroups();

    static Visible& Get();

private:
    std::vector<std::uint32_t> freeItems;
    std::vector<std::int32_t> freeGroups;
    GroupParts listed;

    void List(VisibleGroup& group);
};
