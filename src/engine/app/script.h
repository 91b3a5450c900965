#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/draw/unseen_frames.h"

class WebRequest;

/// Simulates a player's input from a text file with one command per line; '#' begins a comment. OBJECT is the path of
/// an object ("ShopUI/closeButton"; levels in between may be left out). PLACE is an object, or two numbers: pixels
/// from the bottom-left corner.
///
///     wait SECONDS | frames N
///     until OBJECT [SECONDS]  waits until the object is active; fails after SECONDS, by default 30
///     gone OBJECT [SECONDS]   waits until the object is not active
///     clock SECONDS           moves all clocks forward
///     click PLACE | press PLACE [FINGER] | move PLACE [FINGER] | release [FINGER]
///     drag PLACE PLACE [SECONDS] | wheel PLACE STEPS
///     tap OBJECT [SECONDS]    clicks the object as soon as it stands still and nothing covers it
///     key NAME | text WORDS | shot FILE.png | pause | resume | quit
///     pace real | fixed       runs the frames in real time, or as fast as possible
///     draw always | shots     "shots" draws only what `shot` saves, and runs no faster than real time
///     fetch ADDRESS           calls a web server and waits for success, for example to give orders to a test server
///     errors allowed          logged errors no longer make the run fail
class Script {
public:
    /// Returns false if the file is missing or has an unknown command; the log names the line.
    bool Load(const std::string& file);
    bool Parse(std::string_view text, std::string_view nameForErrors);

    /// Carries out the commands that are due before the next frame. Returns false once all are done or one has failed.
    bool Advance();
    /// Saves a picture of the last frame. If drawing is switched off, draws the frame first.
    void Shoot(const std::string& file);
    bool HasFailed() const { return failed; }
    bool AllowsErrors() const { return allowsErrors; }

private:
    using Words = std::vector<std::string>;
    struct Line {
        int number = 0;
        Words words;
    };
    struct Command;
    static const Command kCommands[];

    bool IsWaiting();
    void Fail(const Line& line, std::string_view why);
    void WaitFor(const Words& words, bool active);
    void Drag(const Words& words);
    bool TryToTap();
    void Draw(const std::string& when);

    std::string name;
    std::vector<Line> lines;
    std::size_t next = 0;

    std::int64_t waitFrames = 0;
    double waitUntil = 0;
    struct Awaited {
        std::string path;
        bool active;
        double limit;
    };
    std::optional<Awaited> awaited;
    struct Aim {
        std::string path;
        double limit;
        std::optional<Vec2> lastPoint;
    };
    std::optional<Aim> aim;
    struct Gliding {
        Vec2 from, to;
        double begin, end;
    };
    std::optional<Gliding> gliding;
    std::shared_ptr<WebRequest> fetching;
    std::optional<UnseenFrames> unseen;
    bool failed = false;
    bool allowsErrors = false;
};
