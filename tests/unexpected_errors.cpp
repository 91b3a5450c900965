#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/draw/window.h"

namespace {

bool hasDrawn = false;

/// Fails a test in which the game logs an error, unless the test collects it with `TakeLoggedFailures()`.
class UnexpectedErrors : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override {
        hasDrawn = hasDrawn || GameWindow::IsOpen();
        for (const std::string& error : TakeLoggedFailures()) ADD_FAILURE() << "logged, but not expected: " << error;
    }
};

[[maybe_unused]] const bool listens = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new UnexpectedErrors);
    return true;
}();

}  // namespace

/// Turns off the search for memory leaks if a window was open, because the search can crash on the threads of the
/// software OpenGL driver.
extern "C" int __lsan_is_turned_off() {
    return hasDrawn;
}

/// These options make long tests a third faster, but may miss the use of a dangling pointer. To search for one,
/// override them with `ASAN_OPTIONS=quarantine_size_mb=256:detect_stack_use_after_return=1`.
extern "C" const char* __asan_default_options() {
    return "quarantine_size_mb=16:allocator_release_to_os_interval_ms=-1:detect_stack_use_after_return=0:"
           "malloc_context_size=8";
}
