/*
 * Drives the whole program through RunProgram inside the test process and checks its result and
 * what it writes to the error output. WholeRun::Play builds a complete command line around a
 * temporary data folder, and its tests append their own options to it. The other tests pass their
 * arguments directly, apart from the script test, which needs no program and reads the log through
 * a callback. Temporary folders carry the process id, so test processes that run side by side
 * don't share them. Signal handlers, environment variables and the log callback belong to the
 * whole process, so changes to them can outlast a test.
 */
#include "engine/app/program.h"

#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/file.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "engine/app/script.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/draw/pixels.h"
#include "engine/scene/register.h"
#include "engine/scene/scene.h"

using testing::HasSubstr;

namespace {

/// Raises the signals that a program receives when its terminal is closed.
class TerminalCloser : public Component {
public:
    void Step(float) override {
        // By default both signals end the process. If the program left either at its default, the
        // whole test binary would die here instead of reporting a failure.
        std::raise(SIGPIPE);
        std::raise(SIGHUP);
    }
    void AppQuits() override { hasSaved = true; }

    // Static, so that the test can read it after the run without needing the component to be
    // alive.
    static inline bool hasSaved = false;
    BOOST_DESCRIBE_CLASS(TerminalCloser, (Component), (), (), ())
};

}  // namespace

// An explicit instantiation must stand in a namespace that encloses the template. That is why the
// unnamed namespace is closed before this line and opened again after it.
template class RegisterClass<TerminalCloser>;

namespace {

TEST(Options, WrongOnesAreNamed) {
    // The cases cover a missing half, a zero width, trailing letters, a negative count, text for a
    // number, a missing value, an empty value and an unknown option. The seed 4294967297 is 2^32 +
    // 1, which would turn into 1 if it were cut to 32 bits.
    for (const std::vector<const char*>& bad : std::vector<std::vector<const char*>>{{"--size", "800"},
                                                                                     {"--size", "0x5"},
                                                                                     {"--size", "800x600y"},
                                                                                     {"--frames", "-1"},
                                                                                     {"--seed", "x"},
                                                                                     {"--seed", "4294967297"},
                                                                                     {"--shot"},
                                                                                     {"--script", ""},
                                                                                     {"--colour", "red"}}) {
        std::vector<const char*> arguments{"game", "--offscreen"};
        arguments.insert(arguments.end(), bad.begin(), bad.end());
        testing::internal::CaptureStderr();
        // A wrong option must give more than 1, because 1 is the result that the tests below
        // expect when a start or a run fails.
        EXPECT_GT(RunProgram(static_cast<int>(arguments.size()), arguments.data(), {}), 1);
        EXPECT_THAT(testing::internal::GetCapturedStderr(), HasSubstr(bad[0]));
    }
}

TEST(Script, NamesTheWrongLine) {
    std::vector<std::string> errors;
    // The callback refers to the local list, so it has to be removed before the test returns.
    SetLogCallback([&](std::string_view text, const CallStack&, LogKind) { errors.emplace_back(text); });
    // Empty lines count: "jump" stands after "wait 1" and a blank line, so the error must say
    // a.txt:3.
    EXPECT_FALSE(Script().Parse("wait 1\n\njump 5 # high", "a.txt"));
    Script script;
    EXPECT_TRUE(script.Parse("# comment\nclick nowhere", "b.txt"));
    EXPECT_FALSE(script.Advance());
    EXPECT_TRUE(script.HasFailed());
    EXPECT_FALSE(Script().Load("/nowhere/c.txt"));
    EXPECT_THAT(errors, testing::ElementsAre(HasSubstr("a.txt:3"), HasSubstr("b.txt:2"), HasSubstr("/nowhere/c.txt")));
    SetLogCallback(nullptr);
    TakeLoggedFailures();
}

struct Run {
    const char* name;
    std::vector<std::string> arguments;
    int result;
    // GoogleTest finds this function through the argument type and prints the name instead of the
    // raw bytes of the struct.
    friend void PrintTo(const Run& run, std::ostream* out) { *out << run.name; }
};

/// Each test runs the whole program, with a window of its own.
class WholeRun : public testing::Test {
protected:
    const std::string folder = std::filesystem::temp_directory_path() / ("program" + std::to_string(getpid()));
    WholeRun() { std::filesystem::create_directories(folder); }
    ~WholeRun() override { std::filesystem::remove_all(folder); }

    // Appends the given options after the defaults. The array holds bare pointers, so the folder,
    // the list and its strings must stay unchanged until RunProgram returns.
    int Play(const std::vector<std::string>& more) const {
        const char* content = SOURCE_DIR "/tests/gallery";
        std::vector<const char*> arguments{"game",   "--offscreen",  "--size",    "320x180",
                                           "--data", folder.c_str(), "--content", content};
        for (const std::string& argument : more) arguments.push_back(argument.c_str());
        const Application game{"game", "", {"Default", "UI", "Cloud"}, {"Default", "UI"}, "texts"};
        return RunProgram(static_cast<int>(arguments.size()), arguments.data(), game);
    }
};
class Program : public WholeRun, public testing::WithParamInterface<Run> {};
class ClosedTerminal : public WholeRun {};

TEST_P(Program, ReturnsItsResult) {
    // A case may repeat an option that is already here, such as "--shot" or "--content". Its
    // expected result holds only if the later value wins. Two frames keep the run finite.
    std::vector<std::string> arguments{"--shot", folder + "/shot.png", "--frames", "2"};
    arguments.insert(arguments.end(), GetParam().arguments.begin(), GetParam().arguments.end());
    EXPECT_EQ(Play(arguments), GetParam().result);
    // Only a good run has a picture to decode; its width comes from the 320x180 that Play passes.
    if (GetParam().result == 0) {
        EXPECT_EQ(DecodePixels(ReadFile(folder + "/shot.png")).width, 320);
    }
}

// The last argument turns each name into a part of the test's name, so names must be unique and
// free of spaces and punctuation. Nothing can be created under /proc, which makes the last case
// fail even for a privileged user.
INSTANTIATE_TEST_SUITE_P(Runs, Program,
                         testing::Values(Run{"Good", {}, 0}, Run{"NoScript", {"--script", "/nowhere/a"}, 1},
                                         Run{"NoScene", {"--scene", "nowhere"}, 1},
                                         Run{"NoContent", {"--content", "/nowhere"}, 1},
                                         Run{"ContentWithSlash", {"--content", SOURCE_DIR "/tests/gallery/"}, 0},
                                         Run{"NoPlaceForTheShot", {"--shot", "/proc/nowhere/a.png"}, 1}),
                         [](const auto& run) { return run.param.name; });

TEST_F(ClosedTerminal, EndsTheGameAsClosingItsWindowDoes) {
    SceneObject& closer = SceneObject::Create("closer");
    closer.Add<TerminalCloser>();
    // The object is made before the program starts, so it is marked to be kept and can still be
    // stepped once the game runs.
    Scene::KeepForever(closer);
    std::signal(SIGHUP, SIG_DFL);  // restores the default, because the tests may run with this signal ignored
    // No "--frames" is passed here, so the signals are what ends this run. The result must be 0,
    // as for a normal end.
    EXPECT_EQ(Play({}), 0);
    EXPECT_TRUE(TerminalCloser::hasSaved);
}

TEST(Start, ThatFailsGivesTheReason) {
    const std::string data = std::filesystem::temp_directory_path() / ("start" + std::to_string(getpid()));
    // Without these variables no real display can be found, even if the tests run on a desktop.
    // They stay unset for the rest of the process.
    for (const char* display : {"DISPLAY", "WAYLAND_DISPLAY"}) unsetenv(display);
    setenv("SDL_VIDEODRIVER", "offscreen", 1);  // the driver that the library chooses if there is no display
    // The first case leaves out "--offscreen" and so needs a display. The second has it, and gets
    // far enough to fail at the data folder.
    const std::pair<std::vector<const char*>, const char*> cases[] = {
        {{"game", "--data", data.c_str()}, "There is no display"},
        {{"game", "--offscreen", "--data", "/proc/none"}, "Nothing can be saved in /proc/none"},
    };
    for (const auto& [arguments, reason] : cases) {
        testing::internal::CaptureStderr();
        EXPECT_EQ(RunProgram(static_cast<int>(arguments.size()), arguments.data(), {}), 1);
        EXPECT_THAT(testing::internal::GetCapturedStderr(), HasSubstr(reason));
    }
    // Removing a folder that was never made is no error, so this works however far the first case
    // came.
    std::filesystem::remove_all(data);
}

TEST(SecondGame, OnTheSameDataGivesTheReasonAndEnds) {
    const std::string data = std::filesystem::temp_directory_path() / ("twice" + std::to_string(getpid()));
    std::filesystem::create_directories(data);
    // A folder can be opened for reading and locked like a file. The lock belongs to this one
    // opening, so a second opening in the same process conflicts with it just as another process
    // would.
    const int firstGame = open(data.c_str(), O_RDONLY);
    ASSERT_EQ(flock(firstGame, LOCK_EX), 0);

    const char* arguments[] = {"game", "--offscreen", "--frames", "1", "--data", data.c_str()};
    testing::internal::CaptureStderr();
    EXPECT_EQ(RunProgram(std::size(arguments), arguments, {}), 1);
    EXPECT_THAT(testing::internal::GetCapturedStderr(), HasSubstr("already running"));
    // The refused game must not leave a file behind, since the folder belongs to the one that
    // holds the lock.
    EXPECT_TRUE(std::filesystem::is_empty(data));
    // Closing the only descriptor also gives up the lock.
    close(firstGame);
    std::filesystem::remove_all(data);
}

}  // namespace
