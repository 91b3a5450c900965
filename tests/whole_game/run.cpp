/*
 * Carries a test from one process to the next. The state of the run is written as JSON into the
 * game's folder, the folder is moved aside, and the same executable starts again with only the
 * current test. An environment variable, which outlives the change of program, tells the new
 * process where the folder is. The names of the JSON fields are written in one function and read
 * in another, so both must change together.
 */
#include "run.h"

#include <unistd.h>

#include <boost/json.hpp>
#include <filesystem>

#include "engine/base/files.h"
#include "game/game.h"

namespace fs = std::filesystem;
namespace json = boost::json;

namespace {

/// environment variable with the folder of the saved game that a new `Game` copies
constexpr const char* kSavedGame = "SAVED_GAME";

// `at` throws if the record lacks the field, so an incomplete record stops the test instead of
// leaving a default value.
template <class T>
void Read(const json::value& record, std::string_view name, T& field) {
    field = json::value_to<T>(record.at(name));
}

}  // namespace

GameRun GameRun::Current() {
    GameRun run{.date = GameStart::kFirstDay};
    const char* folder = std::getenv(kSavedGame);
    if (!folder) return run;
    const json::value record = json::parse(ReadFile(std::string(folder) + "/run"));
    Read(record, "number", run.number);
    Read(record, "date", run.date);
    Read(record, "secondsPlayed", run.secondsPlayed);
    Read(record, "mayRiseInLevel", run.mayRiseInLevel);
    Read(record, "lastShown", run.lastShown);
    Read(record, "counts", run.counts);
    Read(record, "openedWindows", run.openedWindows);
    Read(record, "isOnTablet", run.isOnTablet);
    Read(record, "account", run.account);
    return run;
}

void GameRun::RemoveWhatWasLeft() {
    if (const char* folder = std::getenv(kSavedGame)) fs::remove_all(folder);
    unsetenv(kSavedGame);
}

void GameRun::ChangeDevice() {
    isOnTablet = !isOnTablet;
    const std::string here = Game::Folder() + "/client", there = Game::Folder() + "/other client";
    // Creates an empty folder at the first change of device. At later changes the folder exists,
    // and the call leaves it as it is.
    fs::create_directory(there);
    // Two folders can't trade names in one step, so the current one gets a temporary name first.
    fs::rename(here, here + "-");
    fs::rename(there, here);
    fs::rename(here + "-", there);
}

void GameRun::KillAndStartNext() {
    const json::value record{{"number", number + 1},
                             {"date", date},
                             {"secondsPlayed", secondsPlayed},
                             {"mayRiseInLevel", mayRiseInLevel},
                             {"lastShown", json::value_from(lastShown)},
                             {"counts", json::value_from(counts)},
                             {"openedWindows", json::value_from(openedWindows)},
                             {"isOnTablet", isOnTablet},
                             {"account", account}};
    const std::string folder = Game::Folder() + "-left";
    // The record must be written before the folder is renamed, because it travels inside it.
    WriteFile(Game::Folder() + "/run", json::serialize(record));
    // A folder can't be renamed onto one that still has files.
    fs::remove_all(folder);
    fs::rename(Game::Folder(), folder);
    setenv(kSavedGame, folder.c_str(), 1);

    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    const std::string filter = Format("--gtest_filter={0}.{1}", test.test_suite_name(), test.name());
    // Text that is still buffered would be lost, because the new program replaces the whole memory
    // of the process.
    std::fflush(nullptr);
    // Closes all descriptors except the three standard streams, but only when the new program
    // starts, so that it inherits no open files or sockets.
    close_range(3, ~0u, CLOSE_RANGE_CLOEXEC);
    // Returns only on failure, so the next line is reached only then.
    execl("/proc/self/exe", "test_whole_game", filter.c_str(), nullptr);
    throw std::runtime_error("the next run does not start");
}
