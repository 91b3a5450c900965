#pragma once

#include <cstdint>
#include <functional>
#include <string>

struct WebAnswer;

/// Sends a log file to the people who look after the game.
class UploadLog {
public:
    /// Gets null when there was no file to send.
    using CompleteHandler = std::function<void(const WebAnswer* answer)>;
    using ProgressHandler = std::function<void(std::int64_t bytesSent, std::int64_t totalBytes)>;

    /// The file, which lies in the target folder, is packed and gone afterwards. Throws when it cannot be packed. Both
    /// handlers run on the main thread.
    static void DoUpload(const std::string& logFile, const std::string& targetFolder,
                         CompleteHandler completeHandler = nullptr, ProgressHandler progressChangedHandler = nullptr);
};
