#pragma once

#include <cstdint>
#include <functional>
#include <string>

struct WebAnswer;

/// Uploads a log file for the developers.
class UploadLog {
public:
    /// Receives null if there was no file to upload.
    using CompleteHandler = std::function<void(const WebAnswer* answer)>;
    using ProgressHandler = std::function<void(std::int64_t bytesSent, std::int64_t totalBytes)>;

    /// Packs the log file into an archive, deletes the log file and uploads the archive. `targetFolder` tells the
    /// server where to store the archive. Throws if the file cannot be packed. Both handlers run on the main thread.
    static void DoUpload(const std::string& logFile, const std::string& targetFolder,
                         CompleteHandler completeHandler = nullptr, ProgressHandler progressChangedHandler = nullptr);
};
