/*
 * Tells the player about storage problems, and uses two stopwatches to keep repeated save failures
 * from repeating the notice each time.
 */
#include "storage/storage_notices.h"

#include "core/build_settings.h"
#include "core/text/word_for_word.h"
#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "storage/cache_tables.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"

void TellDatabaseMissing() {
    AnimMgr::PlayThirdLevelTip(
        Format(InGameLanguage("不存在本地数据库，请联系客服反馈: {0}"), BuildSettings::supportContact));
}

namespace {
constinit Stopwatch sinceFailure, sinceNotice;

bool IsWithinAMinute(const Stopwatch& watch) {
    return watch.IsRunning() && watch.Milliseconds() < 60'000;
}
}  // namespace

bool HasSaveJustFailed() {
    return IsWithinAMinute(sinceFailure);
}

void TellSaveFailed(std::string_view reason) {
    // Restarts even if no notice follows, so `HasSaveJustFailed` counts from the latest failure.
    sinceFailure.Restart();
    // Counts from the last notice, not the last failure: failures at 0, 40 and 70 seconds give
    // notices at 0 and 70.
    if (IsWithinAMinute(sinceNotice)) return;
    sinceNotice.Restart();
    Debug::LogError("Not saved: " + std::string(reason));
    ShowToast(kSaveFailedText);
}

bool IsSaveRunning() {
    return CacheTables::IsOpen() && CacheTables::Connection().InTransaction();
}
