#include <gtest/gtest.h>

#include <cstdio>
#include <fstream>

#include "passes_alone.h"

namespace {

/// Returns the command-line options of this program.
std::vector<std::string> Options() {
    std::ifstream line("/proc/self/cmdline");
    std::string option;
    std::getline(line, option, '\0');  // skips the program's name
    std::vector<std::string> options;
    while (std::getline(line, option, '\0')) options.push_back(option);
    return options;
}

/// Runs each test in a process of its own if there are several, because the game's static data would keep the state of
/// earlier tests.
class OwnProcess : public testing::EmptyTestEventListener {
    void OnTestProgramStart(const testing::UnitTest& program) override {
        if (program.test_to_run_count() < 2) return;
        std::string failed;
        for (int i = 0; i < program.total_test_suite_count(); ++i) {
            const testing::TestSuite& suite = *program.GetTestSuite(i);
            for (int j = 0; j < suite.total_test_count(); ++j) {
                if (!suite.GetTestInfo(j)->should_run()) continue;
                const std::string test = std::string(suite.name()) + "." + suite.GetTestInfo(j)->name();
                std::printf("\n%s\n", test.c_str());
                std::fflush(stdout);
                if (!PassesAlone(test, Options())) failed += "\n" + test;
            }
        }
        std::printf("\n%s%s\n", failed.empty() ? "All tests have passed" : "These tests have failed:", failed.c_str());
        std::fflush(stdout);
        _exit(failed.empty() ? 0 : 1);
    }
};

[[maybe_unused]] const bool listens = [] {
    // Otherwise SDL catches SIGTERM, and a test that `timeout` has ended goes on and fails for no reason.
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);
    testing::UnitTest::GetInstance()->listeners().Append(new OwnProcess);
    return true;
}();

}  // namespace
