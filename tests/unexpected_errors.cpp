#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/draw/window.h"

namespace {

bool hasDrawn = false;

/// An error that the game logs fails the test, unless the test takes it: `TakeLoggedFailures()`.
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

/// Leaks fail a test, too. But the search for them can crash on the threads of the software OpenGL driver.
extern "C" int __lsan_is_turned_off() {
    return hasDrawn;
}
