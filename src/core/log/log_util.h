#pragma once

#include <string>
#include <string_view>

/// The log files of this run and of the previous one.
class LogUtil {
public:
    /// Keeps the previous run's log as the backup and starts a new one. `LogToFile` does nothing before this call.
    static void Init();
    /// May be called on any thread. While another thread is writing to the file, the message waits for the next call.
    static void LogToFile(std::string_view message);
    /// Uploads the previous run's log in the background.
    static void UploadBackupLog();

    static const std::string& WorkingLogFile() { return workingLogFile; }
    static const std::string& BackupLogFile() { return backupLogFile; }

private:
    static std::string workingLogFile, backupLogFile;
};
