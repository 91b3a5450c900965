#pragma once

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <future>
#include <stdexcept>

/// Runs `measure` in a copy of this process and returns a future of its result. The result must be a number or a plain
/// struct of numbers. Call this before the game starts, because the copy would lack the game's threads.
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
