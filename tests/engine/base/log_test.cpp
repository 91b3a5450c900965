/*
 * Logs messages and failures and checks what reaches the callback and the list of kept failures.
 * TakeLoggedFailures returns that list and empties it, so the tests share this state and the order
 * of calls counts.
 */
#include "engine/base/log.h"

#include <gmock/gmock.h>

#include "engine/base/ref.h"

using testing::ElementsAre;
using testing::HasSubstr;

void LogFromANamedPlace() {
    LogWarning("careful");
}

TEST(Log, TheCallbackGetsTextStackAndKindAndCanLogAgain) {
    std::vector<std::string> heard;
    std::string stackText;
    SetLogCallback([&](std::string_view text, const CallStack& stack, LogKind kind) {
        heard.push_back(std::to_string(static_cast<int>(kind)) + " " + std::string(text));
        // The LogInfo below calls this callback again with another kind. Without this return it
        // would go on without end.
        if (kind != LogKind::Warning) return;
        stackText = stack.Text();
        LogInfo("again");
    });
    LogFromANamedPlace();
    EXPECT_THAT(heard, ElementsAre("1 careful", "0 again"));
    EXPECT_THAT(stackText, HasSubstr("LogFromANamedPlace"));
    // The callback refers to local variables, so it must be gone before they are.
    SetLogCallback(nullptr);
    LogError("unheard");
    EXPECT_EQ(heard.size(), 2);
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre("unheard"));
}

static void UseAnEmptyReference() {
    *Ref<RefTarget>();
}

TEST(Log, TheUseOfAnEmptyReferenceIsLoggedWithItsPlace) {
    Guarded(UseAnEmptyReference);
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("UseAnEmptyReference")));
}

TEST(Log, ALongLineIsCutBetweenTwoCharacters) {
    // The character takes three bytes, so zero, one or two bytes in front move its boundaries
    // through every position relative to a fixed cut.
    for (const std::string first : {"", "x", "xx"}) {
        std::string text = first;
        while (text.size() < 1'000'000) text += "花";
        LogError(text);
        const std::string heard = TakeLoggedFailures().at(0);
        EXPECT_THAT(heard, testing::StartsWith(first + "花花"));
        EXPECT_THAT(heard, testing::EndsWith("花… (" + std::to_string(text.size()) + " bytes)"));
        EXPECT_LT(heard.size(), 20'000u);
    }
}

TEST(Log, FailuresAreKeptForTests) {
    // Drops whatever earlier tests have left in the list.
    TakeLoggedFailures();
    LogInfo("fine");
    LogError("bad");
    EXPECT_FALSE(Guarded([] { throw std::runtime_error("worse"); }));
    EXPECT_FALSE(Guarded([] { throw 5; }));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre("bad", "std::runtime_error: worse", "unknown exception"));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre());
}
