#pragma once

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <string>
#include <vector>

/// Runs a test of this program in a process of its own, with these options; true when it has passed.
inline bool PassesAlone(const std::string& test, std::vector<std::string> options) {
    options.insert(options.begin(), "test");
    options.insert(options.end(), {"--gtest_brief=1", "--gtest_filter=" + test});
    std::vector<char*> arguments;
    for (std::string& option : options) arguments.push_back(option.data());
    arguments.push_back(nullptr);
    pid_t process = 0;
    int status = -1;
    if (posix_spawn(&process, "/proc/self/exe", nullptr, nullptr, arguments.data(), environ) == 0) {
        waitpid(process, &status, 0);
    }
    return status == 0;
}
