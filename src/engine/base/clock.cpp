#include "engine/base/clock.h"

#include <atomic>
#include <chrono>
#include <ctime>
#include <optional>
#include <utility>

using std::chrono::steady_clock;
using std::chrono::system_clock;

namespace {
constexpr std::int64_t kTicksPerSecond = 10'000'000;
constexpr std::int64_t kTicksPerMillisecond = 10'000;
constexpr std::int64_t kDay = 86'400'000;

using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, kTicksPerSecond>>;

/// The state of all clocks. Other threads read the date and stopwatches, so those parts are atomic.
struct Clocks {
    std::atomic<bool> fixed{false};
    std::atomic<std::int64_t> fixedNow{0};   ///< current time in ticks, while `fixed`
    std::atomic<std::int64_t> skipped{0};    ///< ticks that Jump has added to real time
    std::atomic<std::int64_t> dateShift{0};  ///< milliseconds that Date() adds to its clock; set by SetDate
    /// Set by SetLocalOffset, in milliseconds. The initial value, `kDay * 2`, which no time zone has, means that the
    /// device's own offset is used.
    std::atomic<std::int64_t> localOffset{kDay * 2};
    std::int64_t step = 0;

    std::int64_t frameStart = Now();
    double seconds = 0, unscaledSeconds = 0, time = 0, realTime = 0;
    float scale = 1, nextScale = 1;
    std::int64_t count = 0;
    bool standsStill = false;  ///< while `fixed`: true if `step` was 0 in the last frame
    int targetFrameRate = 60;

    std::int64_t Now() const {
        if (fixed) return fixedNow;
        return std::chrono::duration_cast<Ticks>(steady_clock::now().time_since_epoch()).count() + skipped;
    }
    std::int64_t Date() const {
        if (fixed) return fixedNow / kTicksPerMillisecond + dateShift;
        const auto date = system_clock::now().time_since_epoch();
        return std::chrono::duration_cast<std::chrono::milliseconds>(date).count() + skipped / kTicksPerMillisecond +
               dateShift;
    }
};
Clocks& AllClocks() {
    static auto* clocks = new Clocks;
    return *clocks;
}
}  // namespace

static std::int64_t ToTicks(double seconds) {
    return static_cast<std::int64_t>(seconds * kTicksPerSecond + 0.5);
}

// --- calendar

CalendarTime ToCalendar(std::int64_t milliseconds) {
    using namespace std::chrono;
    const sys_time<std::chrono::milliseconds> moment{std::chrono::milliseconds(milliseconds)};
    const auto day = floor<days>(moment);
    const year_month_day date(day);
    const hh_mm_ss time(moment - day);
    return {.year = static_cast<int>(date.year()),
            .month = static_cast<int>(static_cast<unsigned>(date.month())),
            .day = static_cast<int>(static_cast<unsigned>(date.day())),
            .hour = static_cast<int>(time.hours().count()),
            .minute = static_cast<int>(time.minutes().count()),
            .second = static_cast<int>(time.seconds().count()),
            .millisecond = static_cast<int>(time.subseconds().count()),
            .weekday = static_cast<int>(weekday(day).c_encoding())};
}

std::int64_t FromCalendar(const CalendarTime& time) {
    using namespace std::chrono;
    const auto month = year(time.year) / January / 1 + months(time.month - 1);
    const auto day = sys_days(month) + days(time.day - 1);
    const auto moment = day + hours(time.hour) + minutes(time.minute) + seconds(time.second) +
                        std::chrono::milliseconds(time.millisecond);
    return moment.time_since_epoch().count();
}

// --- date

std::int64_t WallClock::Utc() {
    return AllClocks().Date();
}

std::int64_t WallClock::LocalOffset(std::int64_t utc) {
    const std::int64_t set = AllClocks().localOffset;
    if (set < kDay * 2) return set;
    const auto seconds = static_cast<std::time_t>(utc / 1000);
    std::tm local{};
    return localtime_r(&seconds, &local) ? local.tm_gmtoff * std::int64_t{1000} : 0;
}

std::int64_t WallClock::Local() {
    const std::int64_t utc = Utc();
    return utc + LocalOffset(utc);
}

// --- stopwatch

void Stopwatch::Start() {
    if (running) return;
    running = true;
    startedAt = AllClocks().Now();
}
void Stopwatch::Stop() {
    kept = Ticks();
    running = false;
}
void Stopwatch::Reset() {
    *this = {};
}
void Stopwatch::Restart() {
    Reset();
    Start();
}
std::int64_t Stopwatch::Ticks() const {
    return running ? kept + AllClocks().Now() - startedAt : kept;
}

// --- frames

float FrameClock::Seconds() {
    return static_cast<float>(AllClocks().seconds);
}
float FrameClock::UnscaledSeconds() {
    return static_cast<float>(AllClocks().unscaledSeconds);
}
double FrameClock::Time() {
    return AllClocks().time;
}
double FrameClock::RealTime() {
    return AllClocks().realTime;
}
std::int64_t FrameClock::Count() {
    return AllClocks().count;
}
float FrameClock::TimeScale() {
    return AllClocks().nextScale;
}
void FrameClock::SetTimeScale(float scale) {
    AllClocks().nextScale = scale < 0 ? 0 : scale;
}
int FrameClock::TargetFrameRate() {
    return AllClocks().targetFrameRate;
}
void FrameClock::SetTargetFrameRate(int framesPerSecond) {
    AllClocks().targetFrameRate = framesPerSecond;
}

/// Tests wait for replies in frames with a `step` of 0, and the number of these frames varies. When the clock moves
/// again, this function raises the frame count to the next multiple of `kBar`, so that the variation does not shift
/// actions that run every few frames.
static void KeepTheBeat(Clocks& clocks) {
    constexpr std::int64_t kBar = 480;  // divisible by 10, 30 and 32, the intervals of these actions
    const bool stoodStill = std::exchange(clocks.standsStill, clocks.step == 0);
    if (stoodStill && !clocks.standsStill) clocks.count += kBar - clocks.count % kBar;
}

void FrameClock::Advance(bool isBack, bool isWaiting) {
    Clocks& clocks = AllClocks();
    if (clocks.fixed) {
        clocks.fixedNow += clocks.step;
        KeepTheBeat(clocks);
    }
    const std::int64_t now = clocks.Now();
    // The first frame has length 0, because the time before it was spent on loading. So has the first frame after a
    // pause, or everything that waits for a limited time would give up at once.
    const bool isFirst = !clocks.fixed && clocks.count == 0;
    if (isBack || isFirst) clocks.frameStart = now;
    clocks.unscaledSeconds = static_cast<double>(now - clocks.frameStart) / kTicksPerSecond;
    clocks.frameStart = now;
    clocks.scale = isWaiting ? 0 : clocks.nextScale;
    clocks.seconds = clocks.unscaledSeconds * clocks.scale;
    clocks.time += clocks.seconds;
    clocks.realTime += clocks.unscaledSeconds;
    ++clocks.count;
}

// --- control

void ClockControl::UseFixedStep(double seconds, std::int64_t utcMilliseconds) {
    Clocks& clocks = AllClocks();
    clocks.fixedNow = clocks.Now();
    clocks.fixed = true;
    clocks.step = ToTicks(seconds);
    clocks.frameStart = clocks.fixedNow;
    SetDate(utcMilliseconds);
}

void ClockControl::UseRealTime() {
    Clocks& clocks = AllClocks();
    clocks.fixed = false;
    clocks.dateShift = 0;
    clocks.frameStart = clocks.Now();
}

bool ClockControl::IsFixed() {
    return AllClocks().fixed;
}

void ClockControl::Jump(double seconds) {
    Clocks& clocks = AllClocks();
    const std::int64_t ticks = ToTicks(seconds);
    (clocks.fixed ? clocks.fixedNow : clocks.skipped) += ticks;
    clocks.frameStart += ticks;
    clocks.realTime += seconds;
    clocks.time += seconds * clocks.nextScale;
}

void ClockControl::SetDate(std::int64_t utcMilliseconds) {
    AllClocks().dateShift += utcMilliseconds - AllClocks().Date();
}

void ClockControl::SetLocalOffset(std::int64_t milliseconds) {
    AllClocks().localOffset = milliseconds;
}
