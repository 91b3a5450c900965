/*
 * Packs a log file into a zip archive named after the user and the local time, then posts it as a
 * web form. `DoUpload` runs the steps in order: delete the user's older archives, pack, send, and
 * start a task that reports progress. Packing happens before the call returns, while the transfer
 * goes on afterwards and ends in the complete handler.
 */
#include "core/log/upload_log.h"

#include <filesystem>

#include "core/build_settings.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/zip.h"
#include "engine/device/preferences.h"
#include "engine/device/web.h"
#include "engine/scene/task.h"

namespace {
void DeleteOldArchives(int userId) {
    // For user 42 the pattern is "42_*.zip", so archives of other users stay.
    for (const std::string& archive : ListFiles(Folders::persistent, Format("{0}_*.zip", userId))) {
        std::filesystem::remove(archive);
    }
}

/// Moves the log file into an archive, where its name is `uploadName`.
void Pack(const std::filesystem::path& logFile, const std::string& uploadName, const std::string& archive) {
    ZipWriter zip(archive);
    // The extension is kept, so a ".txt" log is still a ".txt" inside the archive.
    zip.AddFile(uploadName + logFile.extension().string(), logFile.string());
    zip.Finish();
    // Comes last, so an exception while zipping leaves the log in place.
    std::filesystem::remove(logFile);
}

// Takes its arguments by value, because the coroutine lives on after `DoUpload` has returned and
// references could dangle.
Task ReportProgress(std::shared_ptr<WebRequest> request, std::int64_t total, UploadLog::ProgressHandler handler) {
    for (; !request->IsDone(); co_await NextFrame()) {
        // Progress is a fraction: 0.25 of 2000 bytes reports 500. The loop ends once the request
        // is done, so a last report of the full size is not guaranteed.
        handler(static_cast<std::int64_t>(request->UploadProgress() * static_cast<float>(total)), total);
    }
}

std::shared_ptr<WebRequest> Send(const std::string& archive, const std::string& folder,
                                 UploadLog::CompleteHandler completeHandler) {
    WebCall call;
    call.address = Format("{0}?platform={1}", BuildSettings::logUploadAddress, folder);
    call.form.push_back({.name = "file", .file = archive, .contentType = "binary/octet-stream"});
    return WebRequest::Send(std::move(call), [completeHandler = std::move(completeHandler)](const WebAnswer& answer) {
        if (completeHandler) completeHandler(&answer);
    });
}
}  // namespace

void UploadLog::DoUpload(const std::string& logFile, const std::string& targetFolder, CompleteHandler completeHandler,
                         ProgressHandler progressChangedHandler) {
    if (!std::filesystem::exists(logFile)) {
        if (completeHandler) completeHandler(nullptr);
        return;
    }
    const int userId = Preferences::GetInt("CachedUID");
    // Must run before packing, since the pattern would match the new archive too.
    DeleteOldArchives(userId);
    LogInfo("开始压缩Log：" + logFile);
    const std::string uploadName = Format("{0}_{1:yyyy-MM-dd_HH-mm-ss}", userId, ToCalendar(WallClock::Local()));
    const std::string archive = Folders::persistent + "/" + uploadName + ".zip";
    LogInfo("zip文件名：" + archive);
    LogInfo("上传日志名：" + uploadName);
    Pack(logFile, uploadName, archive);
    LogInfo("压缩Log完成");

    const auto request = Send(archive, targetFolder, std::move(completeHandler));
    // Without a progress handler no task is needed; the upload itself has already been started.
    if (!request || !progressChangedHandler) return;
    const auto total = static_cast<std::int64_t>(std::filesystem::file_size(archive));
    StartTask(ReportProgress(request, total, std::move(progressChangedHandler)));
}
