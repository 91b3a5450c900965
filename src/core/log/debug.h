#pragma once

#include <atomic>
#include <exception>
#include <string_view>

#include "engine/base/format.h"

class RefTarget;

/// How large a log line is shown by consoles that know mark-up.
enum class LogFontSize : int { Small = 5, General = 10, Big = 20, OverBig = 30 };

/// The game's log. A line starts with the local time; it may name who owns the code and the module that speaks. Any
/// thread may log. A message is a text, a number or a flag; the object that it is about may follow it.
class Debug {
public:
    static void Log(const FormatValue& message, const RefTarget* context = nullptr);
    static void LogWarning(const FormatValue& message, const RefTarget* context = nullptr);
    static void LogError(const FormatValue& message, const RefTarget* context = nullptr);
    static void LogException(std::exception_ptr exception, const RefTarget* context = nullptr);

    static void Log(std::string_view developerName, const FormatValue& message, const RefTarget* context = nullptr);
    /// Without a developer the module alone stands before the message.
    static void Log(std::string_view developerName, std::string_view moduleName, const FormatValue& message,
                    const RefTarget* context = nullptr);
    /// In the colour that the settings have for this developer and module.
    static void Log(std::string_view developerName, std::string_view moduleName, const FormatValue& message,
                    LogFontSize size);
    static void Log(std::string_view developerName, std::string_view moduleName, const FormatValue& message,
                    const RefTarget* context, LogFontSize size);
    /// In a colour by name or as "#rrggbb".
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

    /// Assertions say nothing in this game.
    template <class... Values>
    static void Assert(bool, const Values&...) {}
    template <class... Values>
    static void AssertFormat(bool, const Values&...) {}
    template <class... Values>
    static void LogAssertion(const Values&...) {}
    template <class... Values>
    static void LogAssertionFormat(const Values&...) {}

    /// While it is off nothing is logged. Once the player is known it stays on only for debug builds and for players
    /// whose logs the server collects.
    static constinit std::atomic<bool> Enabled;
};
