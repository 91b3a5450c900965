#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

class RefTarget;

enum class LogKind : int { Info, Warning, Error, Assertion, Exception };

/// The call stack of a log line. It is turned into text only on demand, because that can take 75 ms.
class CallStack {
public:
    static CallStack Here();
    std::string Text() const;

private:
    static constexpr int kDepth = 32;
    void* frames[kDepth];
    int count = 0;
};

/// Receives every log line, on the thread that logged it. The callback itself may write to the log.
using LogCallback = std::function<void(std::string_view text, const CallStack& stack, LogKind kind)>;
void SetLogCallback(LogCallback callback);

void LogMessage(LogKind kind, std::string_view text, const RefTarget* about = nullptr);
inline void LogInfo(std::string_view text, const RefTarget* about = nullptr) {
    LogMessage(LogKind::Info, text, about);
}
inline void LogWarning(std::string_view text, const RefTarget* about = nullptr) {
    LogMessage(LogKind::Warning, text, about);
}
inline void LogError(std::string_view text, const RefTarget* about = nullptr) {
    LogMessage(LogKind::Error, text, about);
}
void LogException(std::exception_ptr error, const RefTarget* about = nullptr);

/// Returns the errors, assertions and exceptions logged since the last call, so that tests fail on unexpected ones.
std::vector<std::string> TakeLoggedFailures();

/// Runs the function, and logs an exception instead of passing it on. Returns true if there was none.
template <class F>
bool Guarded(F&& call, const RefTarget* about = nullptr) {
    try {
        call();
        return true;
    } catch (...) {
        LogException(std::current_exception(), about);
        return false;
    }
}
