/*
 * Sends web requests with curl, either in the background or on the calling thread. `Send` hands a
 * request to the one `WebWorker`, whose loop drives all transfers together and passes each answer
 * to `WebRequest::Finish` on the main thread, which calls the callback. `SendAndWait` skips that
 * loop and returns the answer directly. Both check the call first, and both ask the replacement
 * set by `AnswerWith`, if there is one, instead of the network. A status of 0 stands for a call
 * that got no usable answer; the text is then the reason.
 */
#include "engine/device/web.h"

#include <curl/curl.h>

#include <algorithm>
#include <cctype>
#include <cstring>
#include <filesystem>
#include <mutex>
#include <utility>

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/worker.h"
#include "engine/scene/queue.h"

namespace {

std::function<WebAnswer(const WebCall&)>& Fake() {
    // While this is empty, calls go to the network.
    static std::function<WebAnswer(const WebCall&)> fake;
    return fake;
}

/// Returns why a call cannot start; empty if it can.
std::string ReasonAgainst(const WebCall& call) {
    if (!call.address.starts_with("http://") && !call.address.starts_with("https://")) {
        return "Not a web address: " + call.address;
    }
    for (const WebFormPart& part : call.form) {
        if (!std::filesystem::exists(part.file)) return "There is no file " + part.file;
    }
    return {};
}

/// True for addresses on this computer, which a proxy can't reach.
bool IsLocal(std::string_view address) {
    for (const std::string_view host : {"http://127.0.0.1", "http://localhost", "http://[::1]"}) {
        if (!address.starts_with(host)) continue;
        // The host must end here. Otherwise a longer name that only begins with "localhost" would
        // count as local and bypass the proxy.
        const std::string_view rest = address.substr(host.size());
        if (rest.empty() || rest[0] == ':' || rest[0] == '/') return true;
    }
    return false;
}

}  // namespace

/// Runs web requests in parallel on one worker thread, which is occupied only while there are requests.
class WebWorker {
public:
    static WebWorker& Get() {
        static auto* worker = new WebWorker;  // never destroyed: may still run while static objects are destroyed
        return *worker;
    }
    void Add(std::shared_ptr<WebRequest> request) {
        std::lock_guard lock(mutex);
        waiting.push_back(std::move(request));
        // `running` changes only under the mutex, here and in `StartWaiting`. So either the
        // current loop still finds the new request, or a new job is started for it; none is left
        // behind between the two.
        if (!std::exchange(running, true)) RunOnWorker([this] { Run(); });
        // Ends a `curl_multi_poll` in progress, so that the new request needn't wait for its
        // timeout.
        curl_multi_wakeup(multi);
    }
    /// Runs the request on the calling thread and returns the answer.
    WebAnswer Carry(std::shared_ptr<WebRequest> request) {
        Transfer transfer;
        transfer.request = std::move(request);
        // Declared after `transfer`, so the handle is destroyed before the headers, form and
        // buffers that it points to.
        const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> easy(curl_easy_init(), &curl_easy_cleanup);
        SetUp(easy.get(), transfer);
        return TakeAnswer(easy.get(), curl_easy_perform(easy.get()), transfer);
    }

private:
    /// A running request, with the buffers that curl uses for it.
    struct Transfer {
        std::shared_ptr<WebRequest> request;
        std::string body;
        // Filled with zeros, so that it reads as an empty text if curl writes no message.
        std::string reason = std::string(CURL_ERROR_SIZE, '\0');
        curl_slist* headers = nullptr;
        curl_mime* form = nullptr;

        ~Transfer() {
            curl_slist_free_all(headers);
            curl_mime_free(form);
        }
    };

    // The global setup must come before other curl calls. `Carry` relies on it too, since it is
    // reached through `Get`.
    WebWorker() : multi((curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init())) {}

    void Run() {
        while (StartWaiting()) {
            int count = 0;
            curl_multi_perform(multi, &count);
            while (const CURLMsg* message = curl_multi_info_read(multi, &count)) {
                // `End` gets copies of these values, because the message becomes invalid when the
                // handle is removed.
                if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
            }
            // Sleeps until there is traffic or a wakeup, but at most 200 ms, so that the loop soon
            // notices when the workers must stop.
            if (!transfers.empty()) curl_multi_poll(multi, nullptr, 0, 200, nullptr);
        }
    }

    /// Starts the waiting requests. Returns false if the thread can stop: no requests are left, or the program ends.
    bool StartWaiting() {
        std::vector<std::shared_ptr<WebRequest>> fresh;
        {
            std::lock_guard lock(mutex);
            fresh.swap(waiting);
            // When the workers must stop, requests that are waiting or still being transferred get
            // no answer, and their callbacks aren't called.
            running = !WorkersMustStop() && !(fresh.empty() && transfers.empty());
            if (!running) return false;
        }
        for (auto& request : fresh) {
            CURL* easy = curl_easy_init();
            auto transfer = std::make_unique<Transfer>();
            transfer->request = std::move(request);
            SetUp(easy, *transfer);
            // curl keeps raw pointers into the `Transfer`. It is allocated separately so that its
            // address stays the same when the vector grows.
            transfers.emplace_back(easy, std::move(transfer));
            curl_multi_add_handle(multi, easy);
        }
        return true;
    }

    static void SetUp(CURL* easy, Transfer& transfer) {
        const WebCall& call = transfer.request->call;
        curl_easy_setopt(easy, CURLOPT_URL, call.address.c_str());
        // An empty proxy also overrides one that is set in the environment.
        if (IsLocal(call.address)) curl_easy_setopt(easy, CURLOPT_PROXY, "");
        // A call that starts encrypted must not be redirected to an unencrypted address.
        const bool isSecret = call.address.starts_with("https:");
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, isSecret ? "https" : "http,https");
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 10L);
        // Timeouts must not use signals, which don't work reliably with several threads.
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        // Without this, a DNS lookup that hangs would delay other calls and the end of the program.
        curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);
        curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");  // accept all compressions that the library knows
        curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, transfer.reason.data());
        curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, 20L);
        // A timeout of 2.5 becomes 2500 ms for the whole call. Without one, a call may take as
        // long as it likes, but fails if it stays below 1 byte per second for 60 seconds.
        if (call.timeout > 0) {
            curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, static_cast<long>(call.timeout * 1000));
        } else {
            curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
            curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, 60L);
        }
        SetUpBody(easy, transfer);
        SetUpReports(easy, transfer);
    }

    static void SetUpBody(CURL* easy, Transfer& transfer) {
        const WebCall& call = transfer.request->call;
        for (const std::string& header : call.headers) {
            transfer.headers = curl_slist_append(transfer.headers, header.c_str());
        }
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, transfer.headers);
        if (call.body) {
            // The size is given explicitly, so the body may contain zero bytes. curl doesn't copy
            // it, but reads it from the call, which the transfer's request keeps alive.
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(call.body->size()));
            curl_easy_setopt(easy, CURLOPT_POSTFIELDS, call.body->data());
        }
        if (call.form.empty()) return;
        transfer.form = curl_mime_init(easy);
        for (const WebFormPart& part : call.form) {
            curl_mimepart* field = curl_mime_addpart(transfer.form);
            curl_mime_name(field, part.name.c_str());
            // The file is read during the transfer, so it must exist until the call ends.
            curl_mime_filedata(field, part.file.c_str());
            if (!part.contentType.empty()) curl_mime_type(field, part.contentType.c_str());
        }
        curl_easy_setopt(easy, CURLOPT_MIMEPOST, transfer.form);
    }

    static void SetUpReports(CURL* easy, Transfer& transfer) {
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, &transfer);
        curl_easy_setopt(
            easy, CURLOPT_WRITEFUNCTION, +[](char* data, std::size_t size, std::size_t count, void* receiver) {
                auto& transfer = *static_cast<Transfer*>(receiver);
                // Counts the bytes after decompression, so a small compressed answer can't grow
                // past the limit. With a limit of 1000 and 900 bytes received, a block of 200 is
                // refused before it is stored.
                const std::size_t largest = transfer.request->call.largestAnswer;
                // returning 0 makes the call fail
                if (transfer.body.size() + size * count > largest) return std::size_t{0};
                transfer.body.append(data, size * count);
                return size * count;
            });
        // Without this, curl wouldn't call the function below, and aborting would have no effect.
        curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(easy, CURLOPT_XFERINFODATA, transfer.request.get());
        curl_easy_setopt(
            easy, CURLOPT_XFERINFOFUNCTION,
            +[](void* data, curl_off_t toLoad, curl_off_t loaded, curl_off_t toSend, curl_off_t sent) {
                auto& request = *static_cast<WebRequest*>(data);
                // The total is 0 while the size is unknown; the progress then keeps its last
                // value.
                if (toLoad > 0) request.downloaded = static_cast<float>(loaded) / static_cast<float>(toLoad);
                if (toSend > 0) request.uploaded = static_cast<float>(sent) / static_cast<float>(toSend);
                return request.aborted ? 1 : 0;
            });
    }

    static WebAnswer TakeAnswer(CURL* easy, CURLcode result, Transfer& transfer) {
        const char* reason = transfer.reason.c_str();
        if (result != CURLE_OK) {
            long sent = 0;
            curl_easy_getinfo(easy, CURLINFO_REQUEST_SIZE, &sent);
            // The last value tells whether no byte of a request was sent. It is true if the host
            // wasn't found, but false if the time ran out while waiting for the answer.
            return {0, *reason ? reason : curl_easy_strerror(result), sent == 0};
        }
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        return {static_cast<int>(status), std::move(transfer.body), false};
    }

    void End(CURL* easy, CURLcode result) {
        const auto found =
            std::find_if(transfers.begin(), transfers.end(), [&](const auto& entry) { return entry.first == easy; });
        const std::unique_ptr<Transfer> transfer = std::move(found->second);
        transfers.erase(found);
        // The answer is taken first, because it needs the handle. The handle must then leave
        // `multi` before it is freed, and `transfer` outlives both steps.
        WebAnswer answer = TakeAnswer(easy, result, *transfer);
        curl_multi_remove_handle(multi, easy);
        curl_easy_cleanup(easy);
        RunOnMainThread([request = transfer->request, answer = std::move(answer)]() mutable {
            WebRequest::Finish(request, std::move(answer));
        });
    }

    CURLM* multi;
    // Guards `waiting` and `running`. `transfers` needs no lock, because only the worker's loop
    // uses it.
    std::mutex mutex;
    std::vector<std::shared_ptr<WebRequest>> waiting;
    std::vector<std::pair<CURL*, std::unique_ptr<Transfer>>> transfers;
    bool running = false;
};

std::string EscapeForWeb(std::string_view text) {
    std::string escaped;
    for (const char c : text) {
        // `isalnum` must not get negative values, which a plain `char` can have. Each byte is
        // escaped by itself: "é" is C3 A9 in UTF-8 and becomes "%C3%A9".
        const auto byte = static_cast<unsigned char>(c);
        if (byte < 0x80 && (std::isalnum(byte) || std::strchr("-._~", c))) {
            escaped += c;
        } else {
            escaped += Format("%{0:X2}", byte);
        }
    }
    return escaped;
}

std::string WebAnswer::Problem() const {
    return status == 0 ? text : Format("HTTP {0}", status);
}

std::shared_ptr<WebRequest> WebRequest::Send(WebCall call, Done done) {
    if (const std::string reason = ReasonAgainst(call); !reason.empty()) {
        // Here the callback runs before `Send` returns, and the caller gets no request.
        if (done) done({0, reason, true});
        return nullptr;
    }
    std::shared_ptr<WebRequest> request(new WebRequest(std::move(call), std::move(done)));
    if (Fake()) {
        // The replacement is looked up again when this function runs, so it must still be set
        // then.
        RunOnMainThread([request] { Finish(request, Fake()(request->call)); });
    } else {
        WebWorker::Get().Add(request);
    }
    return request;
}

WebAnswer WebRequest::SendAndWait(WebCall call) {
    if (const std::string reason = ReasonAgainst(call); !reason.empty()) return {0, reason, true};
    if (Fake()) return Fake()(call);
    return WebWorker::Get().Carry(std::shared_ptr<WebRequest>(new WebRequest(std::move(call), nullptr)));
}

void WebRequest::Finish(const std::shared_ptr<WebRequest>& request, WebAnswer answer) {
    // After an abort the callback isn't called, and `isDone` stays false.
    if (request->aborted) return;
    request->answer = std::move(answer);
    request->downloaded = 1;
    request->isDone = true;
    // The answer and `isDone` are set first, so the callback can read them from the request.
    // Taking the callback out also frees what it holds after the call, even if that is the request
    // itself.
    if (const Done done = std::exchange(request->done, nullptr)) done(request->answer);
}

void WebRequest::AnswerWith(std::function<WebAnswer(const WebCall&)> answer) {
    Fake() = std::move(answer);
}
