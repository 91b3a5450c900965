#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// One part of a form: a file that is uploaded.
struct WebFormPart {
    std::string name;
    std::string file;         ///< the file's path
    std::string contentType;  ///< MIME type of the file
};

/// A call to a web server: a POST if it has a body or a form, otherwise a GET.
struct WebCall {
    std::string address;
    std::vector<std::string> headers;  ///< "Content-Type: application/json"
    std::optional<std::string> body;
    std::vector<WebFormPart> form;
    /// Seconds for the whole call; if 0, the call fails after 60 seconds without data. In any case, it fails if
    /// connecting takes more than 20 seconds.
    float timeout = 0;
    /// Maximum size of the answer in bytes; the call fails if the answer is larger. The default is enough for all texts
    /// that the game loads.
    std::size_t largestAnswer = 8u << 20;
};

struct WebAnswer {
    int status = 0;         ///< HTTP status; 0 if there was no complete answer
    std::string text;       ///< the body; if `status` is 0, the reason for the failure
    bool isUnsent = false;  ///< true if nothing was sent, so the server knows nothing of the call
    bool IsGood() const { return status == 200; }
    /// Describes why `IsGood` is false. Use this for messages and logs instead of `text`, which may be a whole HTML
    /// page.
    std::string Problem() const;
};

/// Escapes a text for use as a value in a web address: everything but A-Z, a-z, 0-9 and "-._~" becomes "%XX".
std::string EscapeForWeb(std::string_view text);

/// A `WebCall` that was sent. It continues even if the caller drops the pointer that `Send` returned.
class WebRequest {
public:
    using Done = std::function<void(const WebAnswer&)>;

    /// Sends the call on a worker thread; `done` runs on the main thread. If the address is invalid or a file to upload
    /// is missing, `done` runs at once and `Send` returns null.
    static std::shared_ptr<WebRequest> Send(WebCall call, Done done = nullptr);
    /// Blocks the calling thread until the answer is there.
    static WebAnswer SendAndWait(WebCall call);

    bool IsDone() const { return isDone; }
    const WebAnswer& Answer() const { return answer; }  ///< valid once `IsDone` is true
    float DownloadProgress() const { return downloaded; }
    float UploadProgress() const { return uploaded; }
    /// Aborts the call if it is not done yet. Then `done` never runs, and `IsDone` stays false.
    void Abort() { aborted = true; }

    /// For tests: `answer` replaces the network from now on. Its answers to `Send` arrive at the beginning of the next
    /// frame.
    static void AnswerWith(std::function<WebAnswer(const WebCall&)> answer);

private:
    friend class WebWorker;
    WebRequest(WebCall call, Done done) : call(std::move(call)), done(std::move(done)) {}
    static void Finish(const std::shared_ptr<WebRequest>& request, WebAnswer answer);

    WebCall call;
    Done done;
    WebAnswer answer;
    std::atomic<float> downloaded = 0, uploaded = 0;
    std::atomic<bool> isDone = false, aborted = false;
};
