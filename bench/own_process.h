#pragma once

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <future>
#include <stdexcept>

/// Starts `measure` in a copy of this process, so that pools and caches stay unchanged for the next measurement.
/// `measure` must return a plain struct of numbers. Threads are not copied, so the game must not be running yet.
template <class Measure>
auto InOwnProcess(Measure measure) {
    using Figures = decltype(measure());
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("no pipe");
    std::fflush(nullptr);
    const pid_t process = fork();
    if (process == 0) {
        const Figures figures = measure();
        _exit(write(ends[1], &figures, sizeof figures) < 0);
    }
    close(ends[1]);
    return std::async(std::launch::deferred, [process, answer = ends[0]] {
        Figures figures{};
        const bool isWhole = read(answer, &figures, sizeof figures) == sizeof figures;
        close(answer);
        waitpid(process, nullptr, 0);
        if (!isWhole) throw std::runtime_error("the measurement has failed");
        return figures;
    });
}
