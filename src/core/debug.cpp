/*
 * Puts the local time before a message and passes the line to the engine's log function of the
 * same severity.
 */
#include "core/debug.h"

#include <chrono>
#include <ctime>
#include <string>

#include "engine/base/log.h"

namespace {
std::string WithTime(std::string_view message) {
    using namespace std::chrono;
    // Seconds and milliseconds come from this one reading, so they cannot disagree at a change of
    // second.
    const auto now = system_clock::now();
    const std::time_t seconds = system_clock::to_time_t(now);
    const auto milliseconds = duration_cast<std::chrono::milliseconds>(now.time_since_epoch()).count() % 1000;
    std::tm local{};
    // Fills a local structure, where `localtime` would use a shared one.
    localtime_r(&seconds, &local);
    char text[32];
    const std::size_t length = std::strftime(text, sizeof(text), "%Y-%m-%d %H:%M:%S.", &local);
    // Adding 1000 and dropping the first digit keeps leading zeros: 7 becomes "1007", then "007".
    const std::string fraction = std::to_string(1000 + milliseconds).substr(1);
    return std::string(text, length) + fraction + " " + std::string(message);
}
}  // namespace

void Debug::Log(std::string_view message) {
    LogInfo(WithTime(message));
}
void Debug::LogWarning(std::string_view message) {
    ::LogWarning(WithTime(message));
}
void Debug::LogError(std::string_view message) {
    ::LogError(WithTime(message));
}
