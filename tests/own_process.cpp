#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>
#include <string>
#include <vector>

namespace {

/// What this program was started with.
std::vector<std::string> Arguments() {
    std::ifstream line("/proc/self/cmdline");
    std::vector<std::string> arguments;
    for (std::string argument; std::getline(line, argument, '\0');) arguments.push_back(argument);
    return arguments;
}

bool PassesAlone(const std::string& test) {
    std::vector<std::string> arguments = Arguments();
    arguments.insert(arguments.end(), {"--gtest_brief=1", "--gtest_filter=" + test});
    std::vector<char*> pointers;
    for (std::string& argument : arguments) pointers.push_back(argument.data());
    pointers.push_back(nullptr);
    pid_t process = 0;
    int status = -1;
    if (posix_spawn(&process, "/proc/self/exe", nullptr, nullptr, pointers.data(), environ) == 0) {
        waitpid(process, &status, 0);
    }
    return status == 0;
}

/// The game's models are static, so one test would find what another has left. A program that is to run several tests
/// therefore starts itself once for each.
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
                if (!PassesAlone(test)) failed += "\n" + test;
            }
        }
        std::printf("\n%s%s\n", failed.empty() ? "All tests have passed" : "These tests have failed:", failed.c_str());
        std::fflush(stdout);
        _exit(failed.empty() ? 0 : 1);
    }
};

[[maybe_unused]] const bool listens = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new OwnProcess);
    return true;
}();

}  // namespace
