#pragma once

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <iostream>
#include <string>
#include <vector>

/// Runs a test of this program in a process of its own, with these options. Returns true if it passes. Otherwise writes
/// to stderr how the process has ended.
inline bool PassesAlone(const std::string& test, std::vector<std::string> options) {
    options.insert(options.begin(), "test");
    options.insert(options.end(), {"--gtest_brief=1", "--gtest_filter=" + test});
    std::vector<char*> arguments;
    for (std::string& option : options) arguments.push_back(option.data());
    arguments.push_back(nullptr);
    pid_t process = 0;
    int status = 0;
    const int error = posix_spawn(&process, "/proc/self/exe", nullptr, nullptr, arguments.data(), environ);
    if (error != 0) {
        std::cerr << test << " was not started: " << strerror(error) << std::endl;
    } else if (waitpid(process, &status, 0) < 0) {
        std::cerr << "Nobody knows how " << test << " has ended: " << strerror(errno) << std::endl;
    } else if (WIFSIGNALED(status)) {
        std::cerr << test << " was ended by a signal: " << strsignal(WTERMSIG(status)) << std::endl;
    } else if (status != 0) {
        std::cerr << test << " has ended with exit status " << WEXITSTATUS(status) << std::endl;
    } else {
        return true;
    }
    return false;
}
