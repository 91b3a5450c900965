#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class WebRequest;
struct WebCall;

/// Small questions to the game's web services.
class WebServiceUtil {
public:
    /// The answer and whether it is one, else what went wrong. Comes on the main thread.
    using WebServiceCallback = std::function<void(bool isSucceed, const std::string& result)>;

    /// The request can be aborted and then reports nothing. Null when it could not start.
    static std::shared_ptr<WebRequest> HttpWebRequestAsync(const std::string& url, WebServiceCallback callback);
    /// A request with a body, in which "?" stands for every character beyond ASCII. The log never shows the body. One
    /// by which the server books something goes through `WebBooking`.
    static std::shared_ptr<WebRequest> HttpWebRequestPostAsync(const std::string& url, std::string_view postData,
                                                               WebServiceCallback callback);
    static WebCall Post(const std::string& url, std::string_view postData);
    /// Waits for the answer and has run the callback when it returns, so no frame is drawn meanwhile.
    static void HttpWebRequest(const std::string& url, const WebServiceCallback& callback);
};
