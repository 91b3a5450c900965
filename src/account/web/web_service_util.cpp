/*
 * Sends GET-style and form requests with a shared time limit and passes each answer to a callback
 * as a success flag and a text. The two asynchronous calls go through `Send`, while
 * `HttpWebRequest` waits for the answer itself; all of them end in `Report`.
 */
#include "account/web/web_service_util.h"

#include "engine/base/debug.h"
#include "engine/device/web.h"

namespace {

/// time limit for an answer, in seconds
constexpr float kLongestWait = 30;

// Status 0 and statuses from 400 up deliver the problem's description, others the body: 404 gives
// `Problem()`, 200 gives `text`. The flag comes from `IsGood` separately.
void Report(const WebServiceUtil::WebServiceCallback& callback, const WebAnswer& answer) {
    constexpr int kFirstError = 400;
    const bool isError = answer.status == 0 || answer.status >= kFirstError;
    callback(answer.IsGood(), isError ? answer.Problem() : answer.text);
}

std::shared_ptr<WebRequest> Send(WebCall call, const WebServiceUtil::WebServiceCallback& callback) {
    call.timeout = kLongestWait;
    // The callback is captured by copy because the answer can arrive after the caller's reference
    // is gone.
    return WebRequest::Send(std::move(call), [callback](const WebAnswer& answer) { Report(callback, answer); });
}

std::string ToAscii(std::string_view text) {
    std::string ascii;
    for (const unsigned char byte : text) {
        // In UTF-8, bytes of the form 10xxxxxx continue a character. Skipping them yields one "?"
        // per character: "é" is C3 A9, so C3 becomes "?" and A9 is dropped.
        const bool continuesCharacter = (byte & 0xC0) == 0x80;
        if (!continuesCharacter) ascii += byte < 0x80 ? static_cast<char>(byte) : '?';
    }
    return ascii;
}

}  // namespace

std::shared_ptr<WebRequest> WebServiceUtil::HttpWebRequestAsync(const std::string& url, WebServiceCallback callback) {
    Debug::LogFormat("向{0}发送请求", url);
    return Send({.address = url}, callback);
}

WebCall WebServiceUtil::Post(const std::string& url, std::string_view postData) {
    std::string body = ToAscii(postData);
    // Only the body's size is logged, and it must be read before the body is moved into the call.
    Debug::LogFormat("向{0}发送请求，数据:{1}", url, body.size());
    return {.address = url, .headers = {"Content-Type: application/x-www-form-urlencoded"}, .body = std::move(body)};
}

std::shared_ptr<WebRequest> WebServiceUtil::HttpWebRequestPostAsync(const std::string& url, std::string_view postData,
                                                                    WebServiceCallback callback) {
    return Send(Post(url, postData), callback);
}

void WebServiceUtil::HttpWebRequest(const std::string& url, const WebServiceCallback& callback) {
    Debug::LogFormat("向{0}发送请求", url);
    Report(callback, WebRequest::SendAndWait({.address = url, .timeout = kLongestWait}));
}
