/*
 * Keeps visible objects in numbered slots, and groups in a second list that points back to those
 * numbers. Numbers stay fixed while an object is present and are reused after its removal.
 * Additions, removals and group updates mark what changed, and `ForgetChanges` clears these marks.
 */
#include "engine/draw/triangles/visible.h"

#include "engine/base/log.h"
#include "engine/draw/drawable.h"
#include "engine/scene/object.h"

namespace {
// Reuses the number freed last before extending the list. A reused entry is not reset here;
// `Remove` has done that.
template <class Number, class List>
Number TakeNumber(std::vector<Number>& free, List& list) {
    if (free.empty()) {
        list.emplace_back();
        return static_cast<Number>(list.size() - 1);
    }
    const Number number = free.back();
    free.pop_back();
    return number;
}
}  // namespace

Visible& Visible::Get() {
    static auto* visible = new Visible;
    return *visible;
}

std::uint32_t Visible::Add(const SceneObject& object, Drawable* drawable) {
    const auto number = TakeNumber(freeItems, items);
    items[number].object = &object;
    items[number].drawable = drawable;
    Mark(number, Change::Order);
    return number;
}

std::uint32_t Visible::Add(const SceneObject& object, DrawGroup* group) {
    const auto number = Add(object, static_cast<Drawable*>(nullptr));
    items[number].group = TakeNumber(freeGroups, groups);
    groups[items[number].group].group = group;
    groups[items[number].group].number = number;
    // Makes the next `ListGroups` fetch the parts, as it calls `List` only for groups with this
    // mark.
    Mark(number, Change::Look);
    return number;
}

void Visible::Remove(std::uint32_t number) {
    Mark(number, Change::Order);
    VisibleItem& item = items[number];
    if (item.group >= 0) {
        groups[item.group] = {};
        freeGroups.push_back(item.group);
    }
    // Resets everything but the marks, which stay until `ForgetChanges`, even if the number is
    // reused before then.
    item = {.changes = item.changes};
    freeItems.push_back(number);
}

void Visible::ListGroups() {
    for (std::size_t i = 0; i < groups.size(); ++i) {
        VisibleGroup& group = groups[i];
        // Freed slots have a null group and stay in the list, so that the other group numbers
        // remain valid.
        if (!group.group) continue;
        if (items[group.number].Has(Change::Look)) List(group);
        const SceneObject& object = *items[group.number].object;
        const float depth = object.Placement().t.z;
        if (group.depth == depth && group.layer == object.Layer()) continue;
        group.depth = depth, group.layer = object.Layer();
        Mark(group.number, Change::Order);
    }
}

void Visible::List(VisibleGroup& group) {
    listed.parts.clear(), listed.clips.clear();
    Guarded([&] { group.group->ListParts(listed); });
    group.parts.clear();
    for (const GroupPart& part : listed.parts) group.parts.push_back({part.drawable, part.alpha, part.clip});
    // Compares before copying, so a group that lists the same clips again does not report them as
    // changed.
    group.clipsChanged = group.clips != listed.clips;
    if (group.clipsChanged) group.clips = listed.clips;
    Mark(group.number, Change::Order);
}

void Visible::ForgetChanges() {
    for (const std::uint32_t number : changed) {
        VisibleItem& item = items[number];
        item.changes = 0;
        // A removed item has lost its group number by now, so its former group slot is left alone.
        if (item.group >= 0) groups[item.group].clipsChanged = false;
    }
    changed.clear();
    orderChanged = false;
}
