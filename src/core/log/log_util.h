#pragma once

#include <string>
#include <string_view>

/// The log files of this run and of the previous one.
class LogUtil {
public:
    /// Keeps the previous run's log as the backup and starts a new one. Nothing is written to a file before this call.
    static void Init();
    /// May be called on any thread. It never waits for the file: messages that arrive during a write are written with
    /// the next one.
    static void LogToFile(std::string_view message);
    /// Uploads the previous run's log in the background.
    static void UploadBackupLog();

    static const std::string& WorkingLogFile() { return workingLogFile; }
    static const std::string& BackupLogFile() { return backupLogFile; }

private:
    static std::string workingLogFile, backupLogFile;
};
