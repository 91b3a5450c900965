#pragma once

#include <string>
#include <string_view>

/// The log file of this run, and that of the run before.
class LogUtil {
public:
    /// Keeps the last run's file as the backup. Nothing is written before.
    static void Init();
    /// From any thread. It never waits for the file: what comes during a write goes out with the next one.
    static void LogToFile(std::string_view message);
    /// Sends the last run's log without telling anybody.
    static void UploadBackupLog();

    static const std::string& WorkingLogFile() { return workingLogFile; }
    static const std::string& BackupLogFile() { return backupLogFile; }

private:
    static std::string workingLogFile, backupLogFile;
};
