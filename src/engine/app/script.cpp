/*
 * Plays a script that simulates a player. `Parse` splits the file into lines of words and checks
 * the command names before anything runs. `Advance` is called before each frame and runs commands
 * until one has to wait; such commands leave their state in members, which `IsWaiting` checks and
 * updates. Errors in a command are thrown, and `Advance` turns them into a logged failure with the
 * line's number, which ends the script.
 */
#include "engine/app/script.h"

#include <sstream>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/parts.h"
#include "engine/device/device.h"
#include "engine/device/web.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/input/devices.h"
#include "engine/input/simulate.h"
#include "engine/scene/frame.h"
#include "engine/scene/life.h"
#include "engine/scene/scene.h"
#include "engine/ui/button.h"
#include "engine/ui/glance.h"
#include "engine/ui/hit.h"

namespace {

// Seconds before a tap, `until` or `gone` gives up if the line names no limit, and the timeout of
// `fetch`.
constexpr float kPatience = 30;
constexpr int kFramesOfAClick = 3;  ///< frames to wait after a tap: press, release, and the one that shows the result

float Number(const std::string& word) {
    const auto number = ReadNumber<float>(word);
    if (!number) throw std::invalid_argument("'" + word + "' is no number");
    return *number;
}

const std::string& Word(const std::vector<std::string>& words, std::size_t index) {
    if (index >= words.size()) throw std::invalid_argument("a word is missing");
    return words[index];
}

// Looks at the characters only, so "1.2.3" passes here and is then refused by `Number`. An object
// whose name consists of such characters cannot be used as a place.
bool IsNumber(const std::string& word) {
    return !word.empty() && word.find_first_not_of("-.0123456789") == word.npos;
}

// The parts of a path need not be direct parent and child. "Shop/Buy" finds Buy at any depth below
// Shop: below a match the search goes on with the rest of the path, and elsewhere with the whole
// path. Inactive objects hide everything below them.
void Collect(SceneObject& object, std::string_view path, std::vector<SceneObject*>& found) {
    if (!object.IsActive()) return;
    const std::size_t slash = path.find('/');
    if (object.Name() == path.substr(0, slash)) {
        if (slash == path.npos) return found.push_back(&object);
        path.remove_prefix(slash + 1);
    }
    for (SceneObject* child : object.Children()) Collect(*child, path, found);
}

/// Returns all active objects with this path.
std::vector<SceneObject*> FindAll(std::string_view path) {
    std::vector<SceneObject*> found;
    for (SceneObject* root : Scene::Roots()) Collect(*root, path, found);
    return found;
}

SceneObject* FindObject(std::string_view path) {
    const auto found = FindAll(path);
    return found.empty() ? nullptr : found.front();
}

/// Finds the first object with this path whose centre can be tapped. Returns this centre in screen pixels.
std::optional<Vec2> Reach(std::string_view path) {
    for (const SceneObject* object : FindAll(path)) {
        const auto point = Simulated::ScreenPointOf(*object);
        if (!point || !Rect(0, 0, GameWindow::Size().x, GameWindow::Size().y).Contains(*point)) continue;
        const SceneObject* hit = FirstWindowHit(*point).object;
        if (!hit) continue;
        // Accepts an object that lies on a button, such as its label, when the button takes the
        // hit. An object that is a button itself must get the hit on its own or through something
        // below it.
        const bool liesOnButton = object->IsBelow(*hit) && hit->Get<Button>() && !object->Get<Button>();
        const bool getsIt = hit == object || hit->IsBelow(*object) || liesOnButton;
        if (getsIt && Glance::WasPossibleAt(*point)) return point;
    }
    return {};
}

float Patience(const std::vector<std::string>& words) {
    return words.size() > 2 ? Number(words[2]) : kPatience;
}

/// Reads the PLACE (an object or two numbers) that begins at `words[at]`, and moves `at` past it.
Vec2 Place(const std::vector<std::string>& words, std::size_t& at) {
    const std::string& first = Word(words, at++);
    // Coordinates use up two words and an object name one. In "press 100 200 1", `at` goes from 1
    // to 3, where the caller finds the finger.
    if (IsNumber(first)) return {Number(first), Number(Word(words, at++))};
    const SceneObject* object = FindObject(first);
    const auto point = object ? Simulated::ScreenPointOf(*object) : std::nullopt;
    if (!point) throw std::invalid_argument("no camera shows an object '" + first + "'");
    return *point;
}

int Finger(const std::vector<std::string>& words, std::size_t at) {
    return at < words.size() ? static_cast<int>(Number(words[at])) : 0;
}

std::string Rest(const std::vector<std::string>& words) {
    std::string text;
    // Words are joined by single spaces, so longer gaps in the script shrink to one.
    for (std::size_t i = 1; i < words.size(); ++i) text += (i > 1 ? " " : "") + words[i];
    return text;
}

void SetPace(const std::string& pace) {
    if (pace == "real") return ClockControl::UseRealTime();
    if (pace != "fixed") throw std::invalid_argument("the pace is real or fixed");
    ClockControl::UseFixedStep(1.0 / 60, WallClock::Utc());
}

}  // namespace

struct Script::Command {
    std::string_view name;
    void (*run)(Script& script, const Words& words);
};

// Each command either finishes at once or stores what `IsWaiting` must wait for.
const Script::Command Script::kCommands[] = {
    {"wait", [](Script& s, const Words& w) { s.waitUntil = FrameClock::RealTime() + Number(Word(w, 1)); }},
    {"frames", [](Script& s, const Words& w) { s.waitFrames = static_cast<std::int64_t>(Number(Word(w, 1))); }},
    {"until", [](Script& s, const Words& w) { s.WaitFor(w, true); }},
    {"gone", [](Script& s, const Words& w) { s.WaitFor(w, false); }},
    {"clock", [](Script&, const Words& w) { ClockControl::Jump(Number(Word(w, 1))); }},
    {"click",
     [](Script& s, const Words& w) {
         std::size_t at = 1;
         Simulated::Tap(Place(w, at));
         s.waitFrames = kFramesOfAClick;
     }},
    {"tap", [](Script& s, const Words& w) { s.aim = {Word(w, 1), FrameClock::RealTime() + Patience(w), {}}; }},
    {"press",
     [](Script&, const Words& w) {
         std::size_t at = 1;
         const Vec2 place = Place(w, at);
         Simulated::Press(place, Finger(w, at));
     }},
    {"move",
     [](Script&, const Words& w) {
         std::size_t at = 1;
         const Vec2 place = Place(w, at);
         Simulated::Move(place, Finger(w, at));
     }},
    {"release", [](Script&, const Words& w) { Simulated::Release(Finger(w, 1)); }},
    {"drag", [](Script& s, const Words& w) { s.Drag(w); }},
    {"wheel",
     [](Script&, const Words& w) {
         std::size_t at = 1;
         const Vec2 place = Place(w, at);
         Simulated::Wheel(place, Number(Word(w, at)));
     }},
    {"key",
     [](Script& s, const Words& w) {
         const Key key = Keys::ByName(Rest(w));
         if (key == Key(0)) throw std::invalid_argument("no key '" + Rest(w) + "'");
         Simulated::PressKey(key);
         Simulated::ReleaseKey(key);
         // Gives the game two frames with the key's events before the next command.
         s.waitFrames = 2;
     }},
    {"text", [](Script&, const Words& w) { Simulated::Type(Rest(w)); }},
    {"shot", [](Script& s, const Words& w) { s.Shoot(Word(w, 1)); }},
    {"draw", [](Script& s, const Words& w) { s.Draw(Word(w, 1)); }},
    {"pause", [](Script&, const Words&) { Life::AppPaused(true); }},
    {"resume", [](Script&, const Words&) { Life::AppPaused(false); }},
    {"quit", [](Script&, const Words&) { Device::Quit(); }},
    {"pace", [](Script&, const Words& w) { SetPace(Word(w, 1)); }},
    {"fetch",
     [](Script& s, const Words& w) {
         s.fetching = WebRequest::Send({.address = Word(w, 1), .timeout = kPatience});
         if (!s.fetching) throw std::invalid_argument("'" + w[1] + "' is no web address");
     }},
    {"errors", [](Script& s, const Words&) { s.allowsErrors = true; }},
};

bool Script::Load(const std::string& file) {
    std::string text;
    return Guarded([&] { text = ReadFile(file); }) && Parse(text, file);
}

bool Script::Parse(std::string_view text, std::string_view nameForErrors) {
    name = nameForErrors;
    std::istringstream input{std::string(text)};
    std::string row;
    // Empty rows and comments are counted too, so that the numbers in messages match the file.
    for (int number = 1; std::getline(input, row); ++number) {
        std::istringstream rowInput(row);
        Line line{number, {}};
        // A '#' starts a comment only at the beginning of a word; "a#b" stays whole.
        for (std::string word; rowInput >> word && word[0] != '#';) line.words.push_back(word);
        if (line.words.empty()) continue;
        const bool known = std::any_of(std::begin(kCommands), std::end(kCommands),
                                       [&](const Command& command) { return command.name == line.words[0]; });
        if (!known) {
            Fail(line, "unknown command '" + line.words[0] + "'");
            return false;
        }
        lines.push_back(std::move(line));
    }
    return true;
}

bool Script::Advance() {
    while (!failed && !IsWaiting()) {
        // Reached only when nothing is waiting, so the last command can finish its wait before the
        // script ends.
        if (next == lines.size()) return false;
        // Moves on before the command runs. While a command waits, its line is therefore
        // `lines[next - 1]`, which `IsWaiting` uses for its messages.
        const Line& line = lines[next++];
        for (const Command& command : kCommands) {
            if (command.name != line.words[0]) continue;
            try {
                command.run(*this, line.words);
            } catch (const std::exception& error) {
                Fail(line, error.what());
            }
        }
    }
    return !failed;
}

bool Script::IsWaiting() {
    // Each call uses up one frame. After "frames 2" the count goes from 2 to 1 and then to 0, and
    // both calls let a frame run.
    if (waitFrames > 0) return waitFrames-- > 0;
    const double now = FrameClock::RealTime();
    if (gliding) {
        // A drag from 10.0 to 10.4 seconds is halfway at 10.2. `Drag` keeps the duration above
        // zero, so this cannot divide by zero.
        const float t = Clamp01((now - gliding->begin) / (gliding->end - gliding->begin));
        Simulated::Move(Lerp(gliding->from, gliding->to, t));
        if (t < 1) return true;
        // The finger has just been moved to the exact end, so it is released there.
        gliding.reset();
        Simulated::Release();
        waitFrames = 2;
        return true;
    }
    if (aim) {
        // Tries once more before it gives up at the limit. After a successful tap `aim` is empty,
        // and the short circuit keeps its limit from being read.
        if (!TryToTap() && now >= aim->limit) Fail(lines[next - 1], "no finger can reach it");
        return true;
    }
    if (fetching) {
        if (!fetching->IsDone()) return true;
        if (!fetching->Answer().IsGood()) Fail(lines[next - 1], fetching->Answer().Problem());
        fetching = nullptr;
    }
    if (awaited) {
        const SceneObject* object = FindObject(awaited->path);
        // A missing object counts as inactive, so `gone` is satisfied both when the object is
        // hidden and when it no longer exists.
        if ((object && object->IsActiveInTree()) != awaited->active) {
            if (now < awaited->limit) return true;
            Fail(lines[next - 1], "waited in vain");
        }
        awaited.reset();
    }
    return now < waitUntil;
}

void Script::WaitFor(const Words& words, bool active) {
    awaited = {Word(words, 1), active, FrameClock::RealTime() + Patience(words)};
}

bool Script::TryToTap() {
    // An object counts as still if it moves at most this many pixels between two frames.
    constexpr float kStill = 0.5f;
    const auto point = Reach(aim->path);
    // Remembers the point for the next frame. The first attempt has nothing to compare with, so a
    // tap takes at least two frames, and losing sight of the object starts this again. A shift of
    // 0.3 pixels passes, one of 3 does not.
    const auto before = std::exchange(aim->lastPoint, point);
    if (!point || !before || Distance(*point, *before) > kStill) return false;
    Simulated::Tap(*point);
    waitFrames = kFramesOfAClick;
    // Only now, because the lines above still need the target's path and last point.
    aim.reset();
    return true;
}

void Script::Draw(const std::string& when) {
    if (when == "always") return unseen.reset();
    if (when != "shots") throw std::invalid_argument("it draws always, or for shots");
    unseen.emplace();
}

void Script::Shoot(const std::string& file) {
    if (unseen) {
        // While `unseen` is set, frames are not drawn. It is lifted for one drawing, so that the
        // screen holds a current picture, and then set again.
        unseen.reset();
        Renderer::Draw();
        unseen.emplace();
    }
    WriteFile(file, EncodePng(Renderer::ReadScreen()));
}

void Script::Drag(const Words& words) {
    std::size_t at = 1;
    const Vec2 from = Place(words, at);
    // Starts where the first place ended. In "drag Card 300 400 1", `at` goes from 1 to 2 and then
    // to 4, where the seconds are.
    const Vec2 to = Place(words, at);
    const float seconds = at < words.size() ? Number(words[at]) : 0.3f;
    Simulated::Press(from);
    // The press happens at once, and `IsWaiting` moves the finger a little further in each frame.
    gliding = {from, to, FrameClock::RealTime(), FrameClock::RealTime() + std::max(seconds, 0.02f)};
}

void Script::Fail(const Line& line, std::string_view why) {
    LogError(name + ":" + std::to_string(line.number) + ": " + std::string(why));
    // Stops `Advance` for good; commands after the failed line do not run.
    failed = true;
}
