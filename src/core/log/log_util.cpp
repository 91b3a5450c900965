#include "core/log/log_util.h"

#include <cstdio>
#include <filesystem>
#include <mutex>
#include <utility>

#include "core/log/upload_log.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

std::string LogUtil::workingLogFile, LogUtil::backupLogFile;

namespace {
constexpr const char* GAME_LOG_FILE = "gamelog.txt";
constexpr const char* PRE_GAME_LOG_FILE = "gamelog_pre.txt";

constinit std::mutex fileMutex;
std::string LOG_CACHE;  // messages that are not written yet
constinit bool IS_WRITEING_LOG = false;

/// Adds the message to the cache. Returns everything that is to be written now, or nothing if another thread is
/// writing.
std::string TakeBatch(std::string_view message) {
    std::lock_guard lock(fileMutex);
    LOG_CACHE.append(message) += '\n';
    if (IS_WRITEING_LOG) return "";
    IS_WRITEING_LOG = true;
    return std::exchange(LOG_CACHE, {});
}
}  // namespace

void LogUtil::Init() {
    if (workingLogFile.empty()) {
        const std::string folder = Folders::persistent + "/Log/";
        std::filesystem::create_directories(folder);
        workingLogFile = folder + GAME_LOG_FILE;
        backupLogFile = folder + PRE_GAME_LOG_FILE;
    }
    if (std::filesystem::exists(workingLogFile)) std::filesystem::rename(workingLogFile, backupLogFile);
}

void LogUtil::LogToFile(std::string_view message) {
    if (workingLogFile.empty()) return;
    const std::string batch = TakeBatch(message);
    if (batch.empty()) return;
    try {
        AppendFile(workingLogFile, batch + "\r\n");
    } catch (const FileError& error) {
        std::fprintf(stderr, "%s\n", error.what());  // not `Debug::LogError`, which would call this function again
    }
    std::lock_guard lock(fileMutex);
    IS_WRITEING_LOG = false;
}

void LogUtil::UploadBackupLog() {
    Guarded([] { UploadLog::DoUpload(backupLogFile, "Log"); });  // an error must not stop the login
}
