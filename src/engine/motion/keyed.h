#pragma once

#include <array>
#include <boost/json/fwd.hpp>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/motion/ease.h"

class Picture;

// Key-framed animations, of skeletons and of scene objects. Their JSON is meant for editing by hand:
//     "wave": {"length": 1.2, "events": [[0.4, "shoot"]],
//              "move": {"arm": {"angle": [[0, 0], [0.3, 40, "OutBack"], [1.2, 0]], "picture": [[0, "arm_open"]]}}}
// A key consists of a time, a value, and the ease towards the next key (InOutSine by default).

enum class KeyedValue : int { Position, Angle, Scale, Color, Alpha, Active, Picture };

struct KeyFrame {
    float time = 0;
    std::array<float, 4> value{};
    Ease ease = Ease::InOutSine;
};

/// One value of one target over time. It is constant before the first and after the last key.
struct KeyTrack {
    int target = 0;
    KeyedValue kind = KeyedValue::Position;
    std::vector<KeyFrame> keys;

    std::array<float, 4> At(float time) const;
};

struct TimedEvent {
    std::string name;
    float time = 0;
};

struct KeyedAnimation {
    std::string name;
    float length = 0;
    std::vector<TimedEvent> events;  ///< sorted by time
    std::vector<KeyTrack> tracks;
};

/// The pictures of a skeleton or clip. Each is loaded when it is first needed.
class PictureList {
public:
    static constexpr int kNone = -1;
    int Add(std::string_view name);  ///< returns the picture's number, always the same for one name; kNone for ""
    int Count() const { return static_cast<int>(entries.size()); }
    const std::shared_ptr<Picture>& Get(int number) const;
    void Replace(int number, std::shared_ptr<Picture> picture);

private:
    struct Entry {
        std::string name;
        mutable std::shared_ptr<Picture> picture;
        mutable bool loaded = false;
    };
    std::vector<Entry> entries;
};

/// Reads an animation; throws BadJson. `targetOf` turns a target's name into its number, and must throw if there is no
/// such target.
KeyedAnimation ReadAnimation(std::string_view name, const boost::json::value& from, PictureList& pictures,
                             const std::function<int(std::string_view)>& targetOf);

/// Reads a list of at most `count` numbers. A single number instead of a list is stored `count` times. Throws BadJson
/// for bad data and for numbers of a million or more.
void ReadFloats(const boost::json::value& from, float* floats, std::size_t count);
Color ReadColor(const boost::json::value& from);

/// The position in a playing animation. Each repetition of a loop is a round.
class Playhead {
public:
    void Start(const KeyedAnimation& animation, bool loops);
    void Stop() { animation = nullptr; }
    const KeyedAnimation* Animation() const { return animation; }
    /// a new number for each Start, different from those of all other playheads
    unsigned Serial() const { return serial; }
    bool Loops() const { return loops; }
    float Place() const { return place; }  ///< seconds since the current round began
    float Time() const;                    ///< seconds since the start, including earlier rounds
    void SetTime(float seconds);
    bool IsDone() const { return done; }  ///< true at the end of an animation that does not loop

    /// Advances the animation. Calls `report` with each event on the way, and with null at the end of each round; after
    /// a long pause, only for the last rounds. `report` must return false if the playhead was stopped, restarted or
    /// destroyed during the call.
    void Advance(float seconds, const std::function<bool(const TimedEvent*)>& report);

private:
    const KeyedAnimation* animation = nullptr;
    bool loops = false, done = false, fresh = true;
    float place = 0;
    int rounds = 0;
    unsigned serial = 0;
};
