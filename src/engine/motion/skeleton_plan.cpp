/*
 * Reads a skeleton from JSON and finds its parts and animations by name. `Read` first collects the
 * parts, then resolves the names of their parents to indices, sorts them for `FromTheRoot`, and
 * reads the animations last, because these refer to parts by number. Missing optional members keep
 * their defaults, whereas a missing or repeated part name, an unknown parent or a ring of parents
 * throws, so that callers do not receive a half-read plan.
 */
#include "engine/motion/skeleton_plan.h"

#include <algorithm>
#include <boost/json.hpp>

#include "engine/base/json.h"

namespace json = boost::json;

namespace {

const AssetReader skeletonReader{
    typeid(SkeletonPlan), ".skeleton.json",
    [](std::string_view, std::string_view, std::string text) -> AssetPtr { return SkeletonPlan::Read(text); }};

// Returns a shared null value if the member is missing or `from` is not an object, so callers need
// no checks of their own. The result otherwise refers into `from`, which must outlive it.
const json::value& Member(const json::value& from, std::string_view name) {
    static const json::value none;
    const json::object* members = from.if_object();
    const json::value* member = members ? members->if_contains(name) : nullptr;
    return member ? *member : none;
}

std::string_view TextOf(const json::value& from, std::string_view name) {
    const json::string* text = Member(from, name).if_string();
    return text ? std::string_view(*text) : std::string_view();
}

// Leaves `floats` untouched if the member is missing or null, which is how defaults survive. A
// single number fills all places: a "scale" of 2 becomes (2, 2).
void ReadIfThere(const json::value& from, std::string_view name, float* floats, std::size_t count) {
    const json::value& member = Member(from, name);
    if (!member.is_null()) ReadFloats(member, floats, count);
}

}  // namespace

std::shared_ptr<SkeletonPlan> SkeletonPlan::Read(std::string_view text) {
    const json::value file = ParseJson(text);
    auto plan = std::make_shared<SkeletonPlan>();
    const json::array* list = Member(file, "parts").if_array();
    if (!list || list->empty()) throw BadJson("a skeleton needs \"parts\"");
    for (const json::value& from : *list) {
        Part part{std::string(TextOf(from, "name")), -1, {}, {0.5f, 0.5f}};
        // The part itself is not in the list yet, so `FindPart` finds only an earlier one with the
        // same name.
        if (part.name.empty() || plan->FindPart(part.name) >= 0) throw BadJson("a part needs a name of its own");
        ReadIfThere(from, "at", &part.pose.at.x, 2);
        ReadIfThere(from, "angle", &part.pose.angle, 1);
        ReadIfThere(from, "scale", &part.pose.scale.x, 2);
        ReadIfThere(from, "joint", &part.joint.x, 2);
        if (const json::value& color = Member(from, "color"); !color.is_null()) part.pose.color = ReadColor(color);
        if (const json::value& active = Member(from, "active"); active.is_bool()) part.pose.active = active.get_bool();
        // Animations add their pictures to this same list below, so picture numbers mean the same
        // in poses and in keys.
        part.pose.picture = plan->pictures.Add(TextOf(from, "picture"));
        plan->parts.push_back(std::move(part));
    }
    const auto partNumber = [&](std::string_view name) {
        const int number = plan->FindPart(name);
        if (number < 0) throw BadJson("there is no part \"" + std::string(name) + "\"");
        return number;
    };
    // Needs a pass of its own, because "on" may name a part that comes later in the file. Each
    // entry has added exactly one part, so the indices of both lists match.
    for (std::size_t i = 0; i < plan->parts.size(); ++i) {
        const std::string_view parent = TextOf((*list)[i], "on");
        if (!parent.empty()) plan->parts[i].parent = partNumber(parent);
    }
    plan->Sort();
    if (const json::object* animations = Member(file, "animations").if_object()) {
        for (const auto& [name, animation] : *animations) {
            plan->animations.push_back(ReadAnimation(name, animation, plan->pictures, partNumber));
        }
    }
    return plan;
}

/// Fills `order` so that every part comes after its parent. Throws if the parents form a cycle.
void SkeletonPlan::Sort() {
    std::vector<bool> placed(parts.size());
    // Each pass adds the parts whose parent is already placed. If part 0 hangs on 1 and 1 on 2,
    // the passes add 2, then 1, then 0.
    while (order.size() < parts.size()) {
        const std::size_t before = order.size();
        for (std::size_t i = 0; i < parts.size(); ++i) {
            if (placed[i] || (parts[i].parent >= 0 && !placed[static_cast<std::size_t>(parts[i].parent)])) continue;
            placed[i] = true;
            order.push_back(static_cast<int>(i));
        }
        // A pass that adds nothing means that the rest wait for each other, or that a part hangs
        // on itself; the loop would not end.
        if (order.size() == before) throw BadJson("parts hang on each other in a ring");
    }
}

int SkeletonPlan::FindPart(std::string_view name) const {
    const auto found = std::find_if(parts.begin(), parts.end(), [&](const Part& part) { return part.name == name; });
    return found == parts.end() ? -1 : static_cast<int>(found - parts.begin());
}

// The pointer leads into `animations`, so whoever keeps it, as playheads do, must let go of it
// before the plan is destroyed.
const KeyedAnimation* SkeletonPlan::FindAnimation(std::string_view name) const {
    const auto found =
        std::find_if(animations.begin(), animations.end(), [&](auto& entry) { return entry.name == name; });
    return found == animations.end() ? nullptr : &*found;
}

float SkeletonPlan::LengthOf(std::string_view animation) const {
    const KeyedAnimation* found = FindAnimation(animation);
    return found ? found->length : 0;
}
