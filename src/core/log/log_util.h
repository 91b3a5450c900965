#pragma once

#include <string>
#include <string_view>

/// The log files of this run and of the previous one.
class LogUtil {
public:
    /// Keeps the previous run's log as the backup and starts a new one. `LogToFile` does nothing before this call.
    static void Init();
    /// May be called on any thread. If another thread is writing to the file, this returns at once, and a later call
    /// writes the message.
    static void LogToFile(std::string_view message);
    /// Uploads the previous run's log in the background.
    static void UploadBackupLog();

    static const std::string& WorkingLogFile() { return workingLogFile; }
    static const std::string& BackupLogFile() { return backupLogFile; }

private:
    static std::string workingLogFile, backupLogFile;
};
