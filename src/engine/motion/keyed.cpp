/*
 * Reads key-framed animations from JSON, evaluates their tracks and moves a playhead through them.
 * ReadAnimation builds tracks by way of ReadTrack and ReadKey, which check the input and sort the
 * keys, so that KeyTrack::At can search them without further checks. Pictures are stored in keys
 * as numbers into a PictureList, which loads each one on first use. A Playhead keeps only time and
 * reports events and round ends through a callback; applying the values is left to its user.
 */
#include "engine/motion/keyed.h"

#include <algorithm>
#include <boost/json.hpp>
#include <cmath>

#include "engine/assets/asset.h"
#include "engine/assets/style.h"
#include "engine/base/json.h"
#include "engine/draw/picture.h"

namespace json = boost::json;

namespace {

constexpr float kLongest = 3600;  // seconds; a longer time must be a mistake

// Values of these kinds are held until the next key, because a blend of two picture numbers or of
// on and off has no meaning.
bool IsStep(KeyedValue kind) {
    return kind == KeyedValue::Active || kind == KeyedValue::Picture;
}

struct KindName {
    std::string_view name;
    KeyedValue kind;
    std::size_t count;  ///< how many numbers a value has
};
constexpr KindName kKinds[] = {
    {"at", KeyedValue::Position, 2},     {"angle", KeyedValue::Angle, 1}, {"scale", KeyedValue::Scale, 2},
    {"color", KeyedValue::Color, 4},     {"alpha", KeyedValue::Alpha, 1}, {"active", KeyedValue::Active, 1},
    {"picture", KeyedValue::Picture, 1},
};

Ease FindEase(std::string_view name) {
    for (const EnumName& entry : EaseNames()) {
        // Value 0 is Keyed, which needs a curve that a key frame does not have, so a file cannot
        // name it.
        if (entry.name == name && entry.value != 0) return static_cast<Ease>(entry.value);
    }
    throw BadJson("unknown ease \"" + std::string(name) + "\"");
}

const json::array& AsList(const json::value& value) {
    const json::array* list = value.if_array();
    if (!list) throw BadJson("a list is expected");
    return *list;
}
const json::object& AsObject(const json::value& value) {
    const json::object* object = value.if_object();
    if (!object) throw BadJson("an object is expected");
    return *object;
}

float ReadTime(const json::value& value) {
    float time = 0;
    ReadFloats(value, &time, 1);
    if (time < 0 || time > kLongest) throw BadJson("a time lies outside of the hour");
    return time;
}

// A key is a list of a time, a value and optionally an ease. For a scale, [0.5, 2, 3, "OutQuad"]
// stops the count at read = 3, so the values are 2 and 3 and the ease is the item at index 3.
KeyFrame ReadKey(const json::value& from, const KindName& kind, PictureList& pictures) {
    const json::array& list = AsList(from);
    if (list.size() < 2) throw BadJson("a key needs a time and a value");
    KeyFrame key;
    key.time = ReadTime(list[0]);
    std::size_t read = 2;
    if (kind.kind == KeyedValue::Color) {
        const Color color = ReadColor(list[1]);
        key.value = {color.r, color.g, color.b, color.a};
    } else if (kind.kind == KeyedValue::Picture) {
        if (!list[1].is_string()) throw BadJson("the name of a picture is expected");
        key.value[0] = static_cast<float>(pictures.Add(list[1].get_string()));
    } else if (list[1].is_bool()) {
        key.value[0] = list[1].get_bool() ? 1 : 0;
    } else {
        while (read < list.size() && list[read].is_number()) ++read;
        if (read - 1 > kind.count) throw BadJson("a key has too many numbers");
        for (std::size_t i = 1; i < read; ++i) ReadFloats(list[i], &key.value[i - 1], 1);
        // A single number scales both axes alike.
        if (kind.kind == KeyedValue::Scale && read == 2) key.value[1] = key.value[0];
    }
    if (read < list.size()) {
        if (!list[read].is_string()) throw BadJson("the name of an ease is expected");
        key.ease = FindEase(list[read].get_string());
    }
    return key;
}

KeyTrack ReadTrack(int target, std::string_view name, const json::value& from, PictureList& pictures) {
    const auto kind =
        std::find_if(std::begin(kKinds), std::end(kKinds), [&](auto& entry) { return entry.name == name; });
    if (kind == std::end(kKinds)) throw BadJson("\"" + std::string(name) + "\" cannot be animated");
    KeyTrack track{target, kind->kind, {}};
    for (const json::value& key : AsList(from)) track.keys.push_back(ReadKey(key, *kind, pictures));
    // KeyTrack::At and the length computed in ReadAnimation both rely on at least one key.
    if (track.keys.empty()) throw BadJson("\"" + std::string(name) + "\" has no keys");
    // Keys with the same time stay in file order, which allows a jump: the value runs towards the
    // first of them and continues from the last.
    std::stable_sort(track.keys.begin(), track.keys.end(), [](auto& a, auto& b) { return a.time < b.time; });
    return track;
}

}  // namespace

// A single number fills all the floats. A list shorter than count leaves the remaining floats as
// the caller set them.
void ReadFloats(const json::value& from, float* floats, std::size_t count) {
    const auto read = [](const json::value& value) {
        const float number = value.is_number() ? value.to_number<float>() : NAN;
        // Written as a negated comparison so that NAN, which stands for anything that is not a
        // number, fails it as well.
        if (!(std::abs(number) < 1e6f)) throw BadJson("a number is expected");
        return number;
    };
    if (from.is_number()) {
        std::fill_n(floats, count, read(from));
        return;
    }
    const json::array& list = AsList(from);
    if (list.size() > count) throw BadJson("at most " + std::to_string(count) + " numbers fit");
    std::transform(list.begin(), list.end(), floats, read);
}

Color ReadColor(const json::value& from) {
    Color color;
    if (!from.is_string()) {
        // Writes four floats starting at r, so the colour must hold r, g, b and a next to each
        // other in this order.
        ReadFloats(from, &color.r, 4);
        return color;
    }
    const std::string_view text = from.get_string();
    if (const auto found = text.starts_with('#') ? StyleSheet::FindColor(text) : std::nullopt) return *found;
    throw BadJson("unknown colour \"" + std::string(text) + "\"");
}

KeyedAnimation ReadAnimation(std::string_view name, const json::value& from, PictureList& pictures,
                             const std::function<int(std::string_view)>& targetOf) {
    KeyedAnimation animation{std::string(name), 0, {}, {}};
    const json::object& members = AsObject(from);
    try {
        if (const json::value* move = members.if_contains("move")) {
            for (const auto& [target, values] : AsObject(*move)) {
                const int number = targetOf(target);
                for (const auto& [value, keys] : AsObject(values)) {
                    // The length grows to the latest key or event. With keys up to 1.5 and an
                    // event at 2 it is 2.
                    animation.tracks.push_back(ReadTrack(number, value, keys, pictures));
                    animation.length = std::max(animation.length, animation.tracks.back().keys.back().time);
                }
            }
        }
        if (const json::value* events = members.if_contains("events")) {
            for (const json::value& event : AsList(*events)) {
                const json::array& pair = AsList(event);
                if (pair.size() != 2 || !pair[1].is_string()) throw BadJson("an event is a time and a name");
                animation.events.push_back({std::string(pair[1].get_string()), ReadTime(pair[0])});
                animation.length = std::max(animation.length, animation.events.back().time);
            }
        }
        // A stated length replaces the computed one. A longer one holds the last values, and a
        // shorter one cuts off the later keys and events.
        if (const json::value* length = members.if_contains("length")) animation.length = ReadTime(*length);
    } catch (const BadJson& error) {
        throw BadJson("animation \"" + std::string(name) + "\": " + error.what());
    }
    std::stable_sort(animation.events.begin(), animation.events.end(),
                     [](auto& a, auto& b) { return a.time < b.time; });
    return animation;
}

std::array<float, 4> KeyTrack::At(float time) const {
    const auto next =
        std::upper_bound(keys.begin(), keys.end(), time, [](float at, const KeyFrame& key) { return at < key.time; });
    // Before the first key its value applies, just as the last key's value applies after the end.
    if (next == keys.begin()) return next->value;
    const KeyFrame& last = next[-1];
    if (next == keys.end() || IsStep(kind)) return last.value;
    // The ease belongs to the key that begins the stretch. The next key lies strictly after the
    // time, so the divisor is above zero. With keys at 1 and 3 and the time 2, the eased input is
    // 0.5.
    const float part = EaseAt(last.ease, (time - last.time) / (next->time - last.time));
    std::array<float, 4> value;
    for (std::size_t i = 0; i < 4; ++i) value[i] = Lerp(last.value[i], next->value[i], part);
    return value;
}

// Returns the existing number for a known name, so a picture used in many keys has one entry and
// is looked up once.
int PictureList::Add(std::string_view name) {
    if (name.empty()) return kNone;
    const auto found = std::find_if(entries.begin(), entries.end(), [&](auto& entry) { return entry.name == name; });
    const auto number = static_cast<int>(found - entries.begin());
    if (found == entries.end()) entries.push_back({std::string(name), nullptr});
    return number;
}

const std::shared_ptr<Picture>& PictureList::Get(int number) const {
    static const std::shared_ptr<Picture> none;
    if (number < 0 || number >= static_cast<int>(entries.size())) return none;
    const Entry& entry = entries[static_cast<std::size_t>(number)];
    if (!entry.loaded) {
        // Set whether or not the picture is found, so a missing one is not searched for again each
        // time the track is written.
        entry.loaded = true;
        entry.picture = std::dynamic_pointer_cast<Picture>(FindAsset(entry.name, typeid(Picture)));
    }
    return entry.picture;
}

void PictureList::Replace(int number, std::shared_ptr<Picture> picture) {
    Entry& entry = entries.at(static_cast<std::size_t>(number));
    entry.picture = std::move(picture);
    // Keeps Get from looking up the asset by name and overwriting the replacement.
    entry.loaded = true;
}

// --- playing

void Playhead::Start(const KeyedAnimation& newAnimation, bool newLoops) {
    // Counts the starts of all playheads together, so that a serial tells one start from another
    // even for the same animation.
    static unsigned starts = 0;
    *this = {};
    // Only the address is kept, so the caller must keep the animation alive while it plays.
    animation = &newAnimation;
    loops = newLoops;
    serial = ++starts;
}

float Playhead::Time() const {
    return animation ? static_cast<float>(rounds) * animation->length + place : 0;
}

void Playhead::SetTime(float seconds) {
    if (!animation) return;
    seconds = std::max(0.0f, seconds);
    // A looping animation of 2 seconds set to 5 gets 2 rounds and the place 1. The limit keeps the
    // conversion to int in range.
    rounds = loops && animation->length > 0 ? static_cast<int>(std::min(seconds / animation->length, 1e6f)) : 0;
    place = seconds - static_cast<float>(rounds) * animation->length;
    if (!loops) place = std::min(place, animation->length);
    done = false;
    // Events up to and including the new place count as passed and are not reported.
    fresh = false;
}

// Moves on round by round and reports the events passed, then a null event at the end of each
// round. If the callback returns false, this returns at once without touching a member, because
// the callback may have restarted or destroyed the playhead.
void Playhead::Advance(float seconds, const std::function<bool(const TimedEvent*)>& report) {
    if (!animation || done || seconds <= 0) return;
    const KeyedAnimation& played = *animation;
    // After a long pause, report only the last rounds instead of all.
    if (loops && played.length > 0 && seconds > 8 * played.length)
        seconds = std::fmod(seconds, played.length) + played.length;
    for (float left = seconds;;) {
        // Events count when they lie after this time, so -1 lets a fresh round include those at
        // time 0.
        const float before = fresh ? -1 : place;
        const bool endsRound = left >= played.length - place;
        // With length 2, place 1.5 and 1 second to go, the first pass ends the round and leaves
        // 0.5. The second pass makes left -1.5, which puts the place at 2 - 1.5 = 0.5.
        left -= played.length - place;
        place = endsRound ? played.length : played.length + left;
        fresh = false;
        for (const TimedEvent& event : played.events) {
            if (event.time > before && event.time <= place && !report(&event)) return;
        }
        if (!endsRound) return;
        // The state is brought up to date before the report, so the callback already sees the
        // finished or restarted round.
        done = !loops;
        if (loops) place = 0, ++rounds, fresh = true;
        // An animation without length stops after one round per call, as it would use up no time
        // and loop forever.
        if (!report(nullptr) || done || played.length <= 0) return;
    }
}
