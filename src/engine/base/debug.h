#pragma once

#include <atomic>
#include <exception>
#include <string_view>

#include "engine/base/format.h"

class RefTarget;

/// The size of a log line, for consoles that support mark-up.
enum class LogFontSize : int { Small = 5, General = 10, Big = 20, OverBig = 30 };

/// The game's log. May be used on any thread. `context` is the object that the message is about.
class Debug {
public:
    static void Log(const FormatValue& message, const RefTarget* context = nullptr);
    static void LogWarning(const FormatValue& message, const RefTarget* context = nullptr);
    static void LogError(const FormatValue& message, const RefTarget* context = nullptr);
    static void LogException(std::exception_ptr exception, const RefTarget* context = nullptr);

    static void Log(std::string_view developerName, const FormatValue& message, const RefTarget* context = nullptr);
    /// `developerName` may be empty.
    static void Log(std::string_view developerName, std::string_view moduleName, const FormatValue& message,
                    const RefTarget* context = nullptr);
    // The next two use the colour that `DebugSetting` has for this developer and module, and are defined there.
    static void Log(std::string_view developerName, std::string_view moduleName, const FormatValue& message,
                    LogFontSize size);
    static void Log(std::string_view developerName, std::string_view moduleName, const FormatValue& message,
                    const RefTarget* context, LogFontSize size);
    /// `color` is a name or "#rrggbb".
    static void Log(const FormatValue& message, LogFontSize size, std::string_view color,
                    const RefTarget* context = nullptr);

    template <class... Values>
    static void LogFormat(std::string_view format, const Values&... values) {
        if (Enabled) Log(Format(format, values...));
    }
    template <class... Values>
    static void LogWarningFormat(std::string_view format, const Values&... values) {
        if (Enabled) LogWarning(Format(format, values...));
    }
    template <class... Values>
    static void LogErrorFormat(std::string_view format, const Values&... values) {
        if (Enabled) LogError(Format(format, values...));
    }

    /// Assertions do nothing in this game.
    template <class... Values>
    static void Assert(bool, const Values&...) {}
    template <class... Values>
    static void AssertFormat(bool, const Values&...) {}
    template <class... Values>
    static void LogAssertion(const Values&...) {}
    template <class... Values>
    static void LogAssertionFormat(const Values&...) {}

    /// If false, nothing is logged. The login sets this to false, except in debug builds and for players whose logs the
    /// server collects.
    static constinit std::atomic<bool> Enabled;

private:
    static void DoLog(const FormatValue& message, const RefTarget* context, std::string_view developer,
                      std::string_view module, std::string_view color, LogFontSize size);
};
