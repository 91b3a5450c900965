#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// One part of a form: a text, or a file that is uploaded.
struct WebFormPart {
    std::string name;
    std::string text;
    std::string file;         ///< path; replaces the text
    std::string fileName;     ///< what the server is told; the file's own name when empty
    std::string contentType;  ///< of a file
};

/// What is sent: a GET, or a POST as soon as there is a body or a form.
struct WebCall {
    std::string address;
    std::vector<std::string> headers;  ///< "Content-Type: application/json"
    std::optional<std::string> body;
    std::vector<WebFormPart> form;
    float timeout = 0;                     ///< seconds for the whole call; 0: as long as something moves
    std::size_t largestAnswer = 8u << 20;  ///< bytes, more than any text has; a longer body counts as a failed call
};

struct WebAnswer {
    int status = 0;         ///< 0 without a connection
    std::string text;       ///< the body, or the reason why there is none
    bool isUnsent = false;  ///< nothing has left this device, so nobody has heard the call
    bool IsGood() const { return status == 200; }
    /// What went wrong in words, for an answer that is not good; the body of such an answer is a page for browsers.
    std::string Problem() const;
};

/// A text as one value of an address: everything but letters, digits and "-._~" becomes "%XX".
std::string EscapeForWeb(std::string_view text);

/// A call on its way. Dropping the handle does not stop it.
class WebRequest {
public:
    using Done = std::function<void(const WebAnswer&)>;

    /// Sends on a worker thread; `done` runs on the main thread. When the call cannot even start, `done` runs at once
    /// and the result is null.
    static std::shared_ptr<WebRequest> Send(WebCall call, Done done = nullptr);
    /// Holds the calling thread until the answer is there.
    static WebAnswer SendAndWait(WebCall call);

    bool IsDone() const { return isDone; }
    const WebAnswer& Answer() const { return answer; }  ///< once it is done
    float DownloadProgress() const { return downloaded; }
    float UploadProgress() const { return uploaded; }
    /// An aborted call reports nothing and is never done.
    void Abort() { aborted = true; }

    /// For tests: answers every call from now on, at the beginning of the next frame, without any network.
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
