#include "engine/app/program.h"

#include <SDL.h>
#include <fcntl.h>
#include <pthread.h>
#include <sys/file.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <CLI/CLI.hpp>
#include <array>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <iostream>
#include <optional>
#include <random>
#include <thread>

#include "engine/app/script.h"
#include "engine/assets/asset.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/worker.h"
#include "engine/draw/layers.h"
#include "engine/draw/picture.h"
#include "engine/draw/unseen_frames.h"
#include "engine/draw/window.h"
#include "engine/input/devices.h"
#include "engine/scene/frame.h"
#include "engine/scene/life.h"
#include "engine/scene/scene.h"

namespace {

/// The options of the command line. `./play` checks and explains them as well.
struct Options {
    bool offscreen = false;
    std::array<int, 2> size{1334, 750};
    std::string script, shot, data, content, scene, language;  ///< empty: not given
    std::optional<unsigned> seed;
    int frames = 0;  ///< 0: no limit
};

/// The date at which offscreen runs begin, in milliseconds since 1970. It is fixed, so that their pictures are always
/// the same.
constexpr std::int64_t kScriptDate = 1'748'736'000'000;

/// Returns the nearest folder named "content", next to the program or further up.
std::string FindContent() {
    char* base = SDL_GetBasePath();
    std::filesystem::path folder = base ? base : ".";
    SDL_free(base);
    for (folder = std::filesystem::absolute(folder); folder != folder.parent_path(); folder = folder.parent_path()) {
        if (std::filesystem::is_directory(folder / "content")) return folder / "content";
    }
    return "content";
}

/// Removes the slashes at the end of a folder's name. For example, the shell's tab key adds one.
std::string WithoutSlash(std::string folder) {
    while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
    return folder;
}

std::string FindPersistent() {
    char* found = SDL_GetPrefPath("", "merge-garden");
    if (!found) throw std::runtime_error(std::string("Nothing can be saved: ") + SDL_GetError());
    std::string folder = found;
    SDL_free(found);
    return WithoutSlash(std::move(folder));
}

/// Locks the folder of saved data, because two running games would overwrite each other's progress.
class FolderLock {
public:
    explicit FolderLock(const std::string& folder) : file(open(folder.c_str(), O_RDONLY | O_CLOEXEC)) {
        isHeldByAnother = file >= 0 && flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    }
    ~FolderLock() {
        if (file >= 0) close(file);
    }
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    bool IsHeldByAnother() const { return isHeldByAnother; }

private:
    int file;
    bool isHeldByAnother = false;
};

/// Makes signals that end a program close its message boxes, too. SDL handles some of these signals itself, and shows
/// each box in a child process.
void LetSignalsCloseBoxes() {
    for (const int signal : {SIGHUP, SIGINT, SIGQUIT, SIGTERM}) std::signal(signal, SIG_DFL);
    pthread_atfork(nullptr, nullptr, [] { prctl(PR_SET_PDEATHSIG, SIGTERM); });
}

/// Shows a message in the terminal and in a message box, because the player may not see the terminal. Call this only
/// before the program ends.
void Tell(const std::string& text, const Options& options, const Application& application) {
    std::cerr << text << '\n';
    if (options.offscreen) return;
    LetSignalsCloseBoxes();
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, application.title.c_str(), text.c_str(), nullptr);
}

void FindFolders(const Options& options) {
    Folders::content = options.content.empty() ? FindContent() : WithoutSlash(options.content);
    if (!std::filesystem::is_directory(Folders::content))
        throw std::runtime_error("There is no folder " + Folders::content);
    Folders::package = Folders::content;
    Folders::persistent = options.data.empty() ? FindPersistent() : WithoutSlash(options.data);
    CheckThatItCanSave(Folders::persistent);
}

/// Lets the game save its progress when its terminal is closed.
void OutliveTerminal() {
    const auto quit = [](int) { SystemEvents::Quit(); };
    // keep ignoring SIGHUP if the game was started by `nohup`
    if (std::signal(SIGHUP, quit) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    // Ignore failed writes to the closed terminal. SIG_IGN would do the same, but the browser that the game opens would
    // inherit it.
    std::signal(SIGPIPE, [](int) {});
}

void Prepare(const Options& options, const Application& application) {
    SeedRandom(options.seed ? *options.seed : std::random_device()());
    RenderLayers().Set(application.renderLayers);
    SortingLayers().Set(application.sortingLayers);
    if (options.offscreen) ClockControl::UseFixedStep(1.0 / 60, kScriptDate);
    GameWindow::Open({options.size[0], options.size[1], options.offscreen, application.title});
    if (!options.offscreen && !application.icon.empty()) {
        if (const auto icon = LoadResource<Picture>(application.icon)) GameWindow::SetIcon(icon->Read());
    }
    Scene::Load(options.scene.empty() ? application.firstScene : options.scene);
}

/// Sleeps at the end of each frame to keep the target frame rate.
class Pace {
public:
    void Keep() {
        using namespace std::chrono;
        // With a fixed clock, run as fast as possible, except while nothing is drawn: the game would then be so fast
        // that its requests time out before a real server answers.
        if (ClockControl::IsFixed() && !UnseenFrames::AreRunning()) return;
        due += duration_cast<steady_clock::duration>(duration<double>(1.0 / FrameClock::TargetFrameRate()));
        const auto now = steady_clock::now();
        if (due < now) {
            due = now;
        } else {
            std::this_thread::sleep_until(due);
        }
    }

private:
    std::chrono::steady_clock::time_point due = std::chrono::steady_clock::now();
};

int Run(const Options& options, const Application& application) {
    FindFolders(options);
    const FolderLock lock(Folders::persistent);
    if (lock.IsHeldByAnother()) {
        Tell("The game is already running.", options, application);
        return 1;
    }
    if (!options.language.empty() && application.useLanguage) application.useLanguage(options.language);
    OutliveTerminal();
    Prepare(options, application);
    Script script;
    bool failed = !options.script.empty() && !script.Load(options.script);
    Pace pace;
    for (std::int64_t frame = 0; !failed && !SystemEvents::WantsToQuit(); ++frame) {
        if (options.frames > 0 && frame == options.frames) break;
        if (!options.script.empty() && !script.Advance()) break;
        RunFrame();
        pace.Keep();
    }
    const auto saveShot = [&] { script.Shoot(options.shot); };
    failed |= !options.shot.empty() && !Guarded(saveShot);
    Life::AppQuits();
    StopWorkers();
    const auto errors = TakeLoggedFailures();
    failed |= script.HasFailed() || (options.offscreen && !errors.empty() && !script.AllowsErrors());
    if (options.offscreen) std::cout << (failed ? "Failed" : "Ended well") << '\n';
    return failed ? 1 : 0;
}

}  // namespace

int RunProgram(int argc, const char* const* argv, const Application& application) {
    Options options;
    CLI::App app("./play --help explains the options.");
    app.option_defaults()->take_last();  // `./play` names a folder of its own before the player's
    app.add_flag("--offscreen", options.offscreen);
    app.add_option("--size", options.size)->delimiter('x')->check(CLI::Range(1, 8192));
    app.add_option("--script", options.script);
    app.add_option("--shot", options.shot);
    app.add_option("--seed", options.seed);
    app.add_option("--frames", options.frames)->check(CLI::Range(1, 1'000'000'000));
    app.add_option("--data", options.data);
    app.add_option("--content", options.content);
    app.add_option("--scene", options.scene);
    app.add_option("--language", options.language);
    const auto isGiven = [](const std::string& value) { return std::string(value.empty() ? "is empty" : ""); };
    for (CLI::Option* option : app.get_options()) option->check(isGiven);
    CLI11_PARSE(app, argc, argv);

    try {
        return Run(options, application);
    } catch (const std::exception& error) {
        Tell("The game could not start. " + std::string(error.what()), options, application);
        return 1;
    }
}
