/*
 * Builds each message as one string, with the local time in front, and hands it to `LogMessage`.
 * Plain messages go through `WritePlain`, those with names, size or colour through `DoLog`; both
 * check `Enabled` before they build any text. Exceptions bypass both. Threads share the flag and
 * one spare buffer, so the mutex is held while a line starts and ends, but not while its message
 * is formatted and logged.
 */
#include "engine/base/debug.h"

#include <mutex>
#include <string>

#include "engine/base/clock.h"
#include "engine/base/log.h"

// Constant initialisation sets the flag before any static object's constructor runs, so such
// constructors can already log.
constinit std::atomic<bool> Debug::Enabled{true};

namespace {
/// A log line that is being written. Reuses the buffer of an earlier line if that buffer is free.
class Line {
public:
    // Takes the spare buffer and leaves this line's own empty string in its place. If a second
    // line starts before this one ends, it gets that empty string and has to allocate a buffer.
    Line() {
        std::lock_guard lock(mutex);
        text.swap(Spare());
        text.clear();
        text.reserve(kCapacity);
        const CalendarTime now = ToCalendar(WallClock::Local());
        FormatValue(now).AppendTo(text, "yyyy-MM-dd HH:mm:ss.fff");
        text += ' ';
    }
    // Gives the buffer back. When lines overlap, the one that ends last leaves its buffer as the
    // spare, and the buffer it receives in exchange is freed with `text`.
    ~Line() {
        std::lock_guard lock(mutex);
        text.swap(Spare());
    }
    std::string text;

private:
    static std::string& Spare() {
        static auto* spare = new std::string;  // never destroyed: other threads may log while the program ends
        return *spare;
    }
    static constexpr std::size_t kCapacity = 65'535;
    static constinit std::mutex mutex;
};
constinit std::mutex Line::mutex;

void WritePlain(LogKind kind, const FormatValue& message, const RefTarget* context) {
    if (!Debug::Enabled) return;
    Line line;
    message.AppendTo(line.text);
    LogMessage(kind, line.text, context);
}
}  // namespace

void Debug::DoLog(const FormatValue& message, const RefTarget* context, std::string_view developer,
                  std::string_view module, std::string_view color, LogFontSize size) {
    if (!Debug::Enabled) return;
    Line line;
    std::string& text = line.text;
    text += developer;
    // Names "dev" and "net" give the prefix "dev --> net : ". A single name gives "dev : ", and no
    // name gives no prefix.
    if (!developer.empty() && !module.empty()) text += " --> ";
    text += module;
    if (!developer.empty() || !module.empty()) text += " : ";
    // The size tag opens first and closes last, so that the tags nest. `Big` writes size 20;
    // `General` writes no tag.
    if (size != LogFontSize::General) text += Format("<size={0}>", static_cast<int>(size));
    if (!color.empty()) text += Format("<color={0}>", color);
    message.AppendTo(text);
    if (!color.empty()) text += "</color>";
    if (size != LogFontSize::General) text += "</size>";
    LogMessage(LogKind::Info, text, context);
}

void Debug::Log(const FormatValue& message, const RefTarget* context) {
    WritePlain(LogKind::Info, message, context);
}
void Debug::LogWarning(const FormatValue& message, const RefTarget* context) {
    WritePlain(LogKind::Warning, message, context);
}
void Debug::LogError(const FormatValue& message, const RefTarget* context) {
    WritePlain(LogKind::Error, message, context);
}
void Debug::LogException(std::exception_ptr exception, const RefTarget* context) {
    // The `::` is needed, because the plain name would find this method instead of the free
    // function.
    if (Enabled) ::LogException(exception, context);
}

void Debug::Log(std::string_view developerName, const FormatValue& message, const RefTarget* context) {
    DoLog(message, context, developerName, {}, {}, LogFontSize::General);
}
void Debug::Log(std::string_view developerName, std::string_view moduleName, const FormatValue& message,
                const RefTarget* context) {
    DoLog(message, context, developerName, moduleName, {}, LogFontSize::General);
}
void Debug::Log(const FormatValue& message, LogFontSize size, std::string_view color, const RefTarget* context) {
    DoLog(message, context, {}, {}, color, size);
}
