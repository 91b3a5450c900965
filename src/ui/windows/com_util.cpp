/*
 * Writes on a label how long ago something happened, and passes conversions between world and
 * canvas positions on to UIUtil.
 */
#include "core/player/com_util.h"

#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/text/label.h"
#include "ui/windows/ui_util.h"

static std::string TimeAgo(int seconds) {
    constexpr int kNow = 28300002, kMinutes = 28300003, kHalfAnHour = 28300004, kHours = 28300005, kDays = 28300006,
                  kMonths = 28300007;
    // Each division rounds down: 7199 seconds give 119 minutes, 1 hour and 0 days.
    const int minutes = seconds / 60, hours = minutes / 60, days = hours / 24;
    // The largest unit that fits wins, so the order of these checks matters. 30 days are still
    // shown as days, while 31 days give 31 / 30 = 1 month.
    if (days > 30) return Format(L10NMgr::GetText(kMonths), days / 30);
    if (days >= 1) return Format(L10NMgr::GetText(kDays), days);
    if (hours >= 1) return Format(L10NMgr::GetText(kHours), hours);
    // This also catches a time that lies in the future, because the minutes are then zero or
    // negative.
    if (minutes < 1) return L10NMgr::GetText(kNow);
    if (minutes > 30) return L10NMgr::GetText(kHalfAnHour);
    return Format(L10NMgr::GetText(kMinutes), minutes);
}

void ComUtil::ShowTimeText(Label& timeText, int time) {
    timeText.SetText(TimeAgo(TimerMgr::GetSeconds() - time));
}

Vec2 ComUtil::WorldToCanvasPosition(const Rectangle& canvas, const Camera& camera, Vec3 position) {
    return UIUtil::WorldToCanvasPosition(canvas, camera, position);
}

Vec3 ComUtil::CanvasToWorldPosition(const Rectangle& canvas, const Camera& camera, Vec2 anchoredPosition) {
    return UIUtil::CanvasToWorldPosition(canvas, camera, anchoredPosition);
}
