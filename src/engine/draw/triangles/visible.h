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
    Order = 4,  ///< came, went, or has another place in the drawing order
};

/// A drawable or a group that is switched on.
struct VisibleItem {
    Drawable* drawable = nullptr;
    const SceneObject* object = nullptr;  ///< null while the number is free
    std::int32_t group = -1;
    std::uint8_t changes = 0;

    bool Has(Change change) const { return (changes & static_cast<std::uint8_t>(change)) != 0; }
};

/// What a group listed; a drawable may have died since.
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

/// All that is switched on, under numbers that stay, and the numbers of what changed since the last frame.
struct Visible {
    std::vector<VisibleItem> items{1};  ///< number 0 means "not on"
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
    /// Asks the groups that changed for their drawables, and finds those that have another depth or layer.
    void ListGroups();

    static Visible& Get();

private:
    std::vector<std::uint32_t> freeItems;
    std::vector<std::int32_t> freeGroups;
    GroupParts listed;

    void List(VisibleGroup& group);
};
