/*
 * Turns durations, amounts and ids into text for windows. Times given as floats become whole
 * seconds first; their size then selects the format. Most wording comes from `L10NMgr` by id, and
 * so follows the game's language.
 */
#include "core/text/display_texts.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "config/rows/map_rows.h"
#include "core/basics/saturated.h"
#include "core/text/l10n_mgr.h"
#include "core/time/time_util.h"
#include "engine/base/format.h"

namespace {
constexpr int kMinute = 60, kHour = 3600, kDay = 86'400;

int WholeSeconds(float seconds) {
    // Rounds down, so a countdown with 0.9 seconds left already counts as 0.
    return Saturated(std::floor(seconds));
}

/// Returns the time in its two largest units, such as "2d 5h". `firstText` and the next three ids are the texts for
/// days, hours, minutes and seconds.
std::string TwoLargestUnits(int firstText, int seconds) {
    // Smaller units are cut off, not rounded. For 190,800 seconds, the days are 2 and the hours
    // are 53 % 24 = 5.
    if (seconds >= kDay) return Format(L10NMgr::GetText(firstText), seconds / kDay, seconds / kHour % 24);
    if (seconds >= kHour) return Format(L10NMgr::GetText(firstText + 1), seconds / kHour, seconds / kMinute % 60);
    if (seconds >= kMinute) return Format(L10NMgr::GetText(firstText + 2), seconds / kMinute, seconds % 60);
    return Format(L10NMgr::GetText(firstText + 3), seconds);
}
}  // namespace

std::string DisplayTexts::GetTimeStr(float seconds) {
    return GetBlackTimeStr(WholeSeconds(seconds));
}

std::string DisplayTexts::GetBlackTimeStr(int seconds) {
    constexpr int kDays = 29500020;
    // The rest of the day is dropped: 100,000 seconds show as 1 day.
    if (seconds >= kDay) return Format(L10NMgr::GetText(kDays), seconds / kDay);
    return TimeUtil::ConvertSecondsToDateTimeString(seconds, true);
}

std::string DisplayTexts::GetShieldTimeStr(float seconds) {
    const int whole = WholeSeconds(seconds);
    return whole >= 999 * kHour ? "999:00:00" : TimeUtil::ConvertSecondsToDateTimeString(whole, true);
}

std::string DisplayTexts::GetMajorTimeStr(int seconds) {
    return TwoLargestUnits(31200048, seconds);
}

std::string DisplayTexts::GetMSUITimeStr(float seconds) {
    return TwoLargestUnits(33300002, WholeSeconds(seconds));
}

std::string DisplayTexts::GetPlunderTimeStr(float seconds) {
    constexpr int kJustNow = 29700002, kMinutes = 29700003, kHours = 29700004, kDays = 29700005;
    const int whole = WholeSeconds(seconds);
    if (whole >= kDay) return Format(L10NMgr::GetText(kDays), whole / kDay);
    if (whole >= kHour) return Format(L10NMgr::GetText(kHours), whole / kHour);
    // The minutes text thus begins at 10: 599 seconds still give the "just now" text, as do
    // negative times.
    if (whole < 10 * kMinute) return L10NMgr::GetText(kJustNow);
    return Format(L10NMgr::GetText(kMinutes), whole / kMinute);
}

std::string DisplayTexts::IntToString(float count) {
    struct Unit {
        int size;
        const char* letter;
    };
    // Must run from large to small, because the loop takes the first unit that the count reaches.
    constexpr Unit kUnits[] = {{1'000'000'000, "B"}, {1'000'000, "M"}, {1'000, "K"}};
    if (count >= 1e12f) return "999B+";
    for (const auto& [size, letter] : kUnits) {
        const auto unit = static_cast<float>(size);
        if (count < unit) continue;
        constexpr int kMost = std::numeric_limits<int>::max();
        // Converting a float beyond the range of `int` is undefined behaviour, so such counts are
        // capped before the cast.
        const int whole = count >= static_cast<float>(kMost) ? kMost : static_cast<int>(count);
        // Exact multiples go without a decimal: 2,000 gives "2K", while 1,500 goes on to the next
        // line and gives "1.5K".
        if (whole % size == 0) return TextOf(whole / size) + letter;
        // never round up to 1000 of a unit: 999,999 is 999.9K
        return TextOf(std::min(count / unit, 999.9f), "0.0") + letter;
    }
    // Reached by counts below 1,000, including negative ones.
    return TextOf(count);
}

std::string DisplayTexts::MonsterTypeString(int index) {
    constexpr std::array kTexts = {23500008, 23500009, 23500012, 23500013, 23500011, 23500010};
    // A negative index becomes a huge unsigned number, so the single comparison below catches both
    // ends of the range. Invalid indexes get the first text.
    const auto place = static_cast<std::size_t>(index);
    return L10NMgr::GetText(kTexts[place < kTexts.size() ? place : 0]);
}

std::string DisplayTexts::RarityToString(int rarity) {
    // The ids are consecutive: rarity 0 uses 23400001, and rarity 2 uses 23400003.
    return L10NMgr::GetText(23400001 + rarity);
}

std::string DisplayTexts::GetCurrencyName(int id) {
    return L10NMgr::GetText(10000000 + id);
}

std::string DisplayTexts::GetCurrencyDesName(int id) {
    return L10NMgr::GetText(10100000 + id);
}
