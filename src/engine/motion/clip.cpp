/*
 * Turns the JSON text of a clip into states, signal rules, target names and a picture list.
 * Reading takes two passes: the first reads the animation of each state, and the second resolves
 * the state names in "then" and "when" to indices. The states share one target list and one
 * picture list, so a track or key holds just a number into them. Malformed input ends in BadJson,
 * and no clip is returned.
 */
#include "engine/motion/clip.h"

#include <algorithm>
#include <boost/json.hpp>

#include "engine/base/json.h"

namespace json = boost::json;

namespace {

const AssetReader clipReader{
    typeid(Clip), ".clip.json",
    [](std::string_view, std::string_view, std::string text) -> AssetPtr { return Clip::Read(text); }};

// Throws for an unknown name, so the indices stored in a clip refer to existing states. The states
// must already be in the clip when this is called.
int StateNumber(const Clip& clip, const json::value& name) {
    const int number = name.is_string() ? clip.FindState(name.get_string()) : -1;
    if (number < 0) throw BadJson("there is no state " + json::serialize(name));
    return number;
}

/// Reads which signals lead to which states. A signal is a trigger ("play"), or a flag that is on ("open?") or off
/// ("!open?").
std::vector<Clip::Change> ReadChanges(const Clip& clip, const json::object& from) {
    std::vector<Clip::Change> changes;
    const json::value* when = from.if_contains("when");
    if (!when) return changes;
    if (!when->is_object()) throw BadJson("\"when\" needs signals and states");
    for (const auto& [signal, state] : when->get_object()) {
        std::string_view name = signal;
        Clip::Change change;
        change.state = StateNumber(clip, state);
        // The marks come off from the outside in: "!open?" gives value false and leaves "open?",
        // which then gives isFlag true and the signal "open".
        change.value = !name.starts_with('!');
        if (!change.value) name.remove_prefix(1);
        change.isFlag = name.ends_with('?');
        if (change.isFlag) name.remove_suffix(1);
        change.signal = name;
        changes.push_back(std::move(change));
    }
    return changes;
}

}  // namespace

std::shared_ptr<Clip> Clip::Read(std::string_view text) {
    const json::value file = ParseJson(text);
    const json::object* members = file.if_object();
    const json::value* found = members ? members->if_contains("states") : nullptr;
    const json::object* list = found ? found->if_object() : nullptr;
    if (!list || list->empty()) throw BadJson("a clip needs \"states\"");

    auto clip = std::make_shared<Clip>();
    // Gives each distinct name one index, in order of first use. The index is taken before the
    // name is appended, so for a new name it equals the old size.
    const auto targetOf = [&](std::string_view name) {
        const auto place = std::find(clip->targets.begin(), clip->targets.end(), name);
        const auto number = static_cast<int>(place - clip->targets.begin());
        if (place == clip->targets.end()) clip->targets.emplace_back(name);
        return number;
    };
    for (const auto& [name, from] : *list) {
        State state{ReadAnimation(name, from, clip->pictures, targetOf), false, -1, {}};
        const json::value* loop = from.get_object().if_contains("loop");
        state.loops = loop && loop->is_bool() && loop->get_bool();
        clip->states.push_back(std::move(state));
    }
    // Starts after all states are in the list, because "then" and "when" may name a state that
    // comes later in the file.
    for (State& state : clip->states) {
        const json::object& from = list->at(state.animation.name).get_object();
        if (const json::value* next = from.if_contains("then")) state.next = StateNumber(*clip, *next);
        state.changes = ReadChanges(*clip, from);
    }
    clip->changes = ReadChanges(*clip, *members);
    return clip;
}

int Clip::FindState(std::string_view name) const {
    const auto found =
        std::find_if(states.begin(), states.end(), [&](auto& state) { return state.animation.name == name; });
    return found == states.end() ? -1 : static_cast<int>(found - states.begin());
}
