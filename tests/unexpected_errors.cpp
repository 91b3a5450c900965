#include <gtest/gtest.h>

#include "engine/base/log.h"

namespace {

/// An error that the game logs fails the test, unless the test takes it: `TakeLoggedFailures()`.
class UnexpectedErrors : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override {
        for (const std::string& error : TakeLoggedFailures()) ADD_FAILURE() << "logged, but not expected: " << error;
    }
};

[[maybe_unused]] const bool listens = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new UnexpectedErrors);
    return true;
}();

}  // namespace
