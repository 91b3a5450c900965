/*
 * Prints log messages to stderr, passes them with the current call stack to one callback, and
 * keeps the texts of errors until TakeLoggedFailures fetches them. LogException turns an exception
 * into text and hands it to LogMessage. One mutex guards the output, the callback and the kept
 * texts.
 */
#include "engine/base/log.h"

#define BOOST_STACKTRACE_USE_BACKTRACE
#include <cxxabi.h>
#include <execinfo.h>

#include <boost/stacktrace/frame.hpp>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <mutex>
#include <unordered_map>
#include <utility>

#include "engine/base/ref.h"

namespace {
// Recursive, because LogMessage holds it while the callback runs: a callback that logs something
// itself would otherwise block forever. Other threads wait until the callback returns.
std::recursive_mutex logMutex;

LogCallback& Callback() {
    static auto* callback = new LogCallback;  // never destroyed: threads may still log while the program ends
    return *callback;
}

std::vector<std::string>& Failures() {
    static auto* failures = new std::vector<std::string>;
    return *failures;
}
// Later failures are still printed and passed to the callback, but not kept.
constexpr std::size_t kFailuresKept = 1000;

/// Longer lines are cut, because they may quote files or messages of any length.
constexpr std::size_t kLongestLine = 10'000;

// Needs a text longer than kLongestLine, as it looks at byte 9,900 without a check. The 100 bytes
// held back leave room for the note, so LogMessage, which calls itself with the result, doesn't
// shorten it again. A text of 12,000 bytes ends in "… (12000 bytes)".
std::string Shortened(std::string_view text) {
    std::size_t end = kLongestLine - 100;
    while (end > 0 && (text[end] & 0xC0) == 0x80) --end;  // do not cut a character in half
    return std::string(text.substr(0, end)) + "… (" + std::to_string(text.size()) + " bytes)";
}

// Indexed by the value of LogKind, so the order must match that enum.
constexpr const char* kKindNames[] = {"info", "warning", "error", "assertion", "exception"};
}  // namespace

CallStack CallStack::Here() {
    CallStack stack;
    stack.count = backtrace(stack.frames, kDepth);
    return stack;
}

std::string CallStack::Text() const {
    // Caches the text of each stack frame, because looking it up is slow.
    thread_local std::unordered_map<void*, std::string> lines;
    std::string text;
    // Skips frame 0, which belongs to Here itself.
    for (int i = 1; i < count; ++i) {
        // A new address gets an empty entry, which is filled through this reference. A frame
        // without a name becomes "?", so it isn't looked up again.
        std::string& line = lines[frames[i]];
        if (line.empty()) {
            const boost::stacktrace::frame frame(frames[i]);
            line = frame.name().empty() ? "?" : frame.name();
            if (frame.source_line() != 0)
                line += " (" + frame.source_file() + ":" + std::to_string(frame.source_line()) + ")";
        }
        text += line + "\n";
    }
    return text;
}

void SetLogCallback(LogCallback callback) {
    std::lock_guard lock(logMutex);
    Callback().swap(callback);
}

void LogMessage(LogKind kind, std::string_view text, const RefTarget* about) {
    if (text.size() > kLongestLine) return LogMessage(kind, Shortened(text), about);
    const std::string name = about ? about->NameInLog() : "";
    std::lock_guard lock(logMutex);
    std::fprintf(stderr, "%s: %.*s%s%s%s\n", kKindNames[static_cast<int>(kind)], static_cast<int>(text.size()),
                 text.data(), name.empty() ? "" : " [", name.c_str(), name.empty() ? "" : "]");
    if (kind >= LogKind::Error && Failures().size() < kFailuresKept) Failures().emplace_back(text);
    // Calls a copy, so that a callback may replace itself with SetLogCallback while it runs.
    if (const LogCallback callback = Callback()) callback(text, CallStack::Here(), kind);
}

// The pointer must not be null. Rethrowing is the way to reach the exception's type and message.
void LogException(std::exception_ptr error, const RefTarget* about) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& e) {
        int status = 0;
        const std::unique_ptr<char, decltype(&std::free)> type(
            abi::__cxa_demangle(typeid(e).name(), nullptr, nullptr, &status), &std::free);
        std::string text = (type ? type.get() : typeid(e).name()) + std::string(": ") + e.what();
        // This is the stack stored in the exception; the one that LogMessage passes on only shows
        // where the exception was logged.
        if (const auto* empty = dynamic_cast<const EmptyRefError*>(&e)) text += "\n" + empty->stack.Text();
        LogMessage(LogKind::Exception, text, about);
    } catch (...) {
        LogMessage(LogKind::Exception, "unknown exception", about);
    }
}

std::vector<std::string> TakeLoggedFailures() {
    std::lock_guard lock(logMutex);
    return std::exchange(Failures(), {});
}
