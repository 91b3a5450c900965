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

/// Plays a player's hand from a text file, one command a line; '#' begins a comment. An object is named by its path
/// ("ShopUI/closeButton"; levels may be left out), a place by two numbers: pixels from the bottom-left corner.
///
///     wait SECONDS            frames N            until OBJECT [SECONDS]   until it is active, 30 s at most
///     gone OBJECT [SECONDS]   until it is not     clock SECONDS            all clocks jump ahead
///     click PLACE             press PLACE [FINGER]                         move PLACE [FINGER]
///     release [FINGER]        drag PLACE PLACE [SECONDS]                   wheel PLACE STEPS
///     tap OBJECT [SECONDS]    clicks it as soon as it stands still and nothing covers it
///     key NAME                text WORDS          shot FILE.png            pause | resume | quit
///     pace real | fixed       frames at the speed of the clock on the wall, or as fast as they come
///     draw always | shots     with "shots" nothing else is painted, and time runs no faster than on the wall
///     fetch ADDRESS           asks a web server and waits for its good answer; a test server takes orders so
///     errors allowed          logged errors no longer fail the run
class Script {
public:
    /// False when the file is missing or a line has an unknown command; the log names the place.
    bool Load(const std::string& file);
    bool Parse(std::string_view text, std::string_view nameForErrors);

    /// Does what is due before the next frame; false once everything is done or something failed.
    bool Advance();
    /// Takes a picture of the last frame, also when that was not painted.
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
