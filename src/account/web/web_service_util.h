#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class WebRequest;
struct WebCall;

/// Sends short requests to the game's web services.
class WebServiceUtil {
public:
    /// Receives the answer, or an error message if `isSucceed` is false. Called on the main thread.
    using WebServiceCallback = std::function<void(bool isSucceed, const std::string& result)>;

    /// Sends a request. If it cannot start, calls back immediately with an error, and returns null. After
    /// `WebRequest::Abort`, the callback does not run.
    static std::shared_ptr<WebRequest> HttpWebRequestAsync(const std::string& url, WebServiceCallback callback);
    /// Sends a request with a body in ASCII; other characters become "?". The body is never logged. To buy or receive
    /// goods, use `WebBooking` instead.
    static std::shared_ptr<WebRequest> HttpWebRequestPostAsync(const std::string& url, std::string_view postData,
                                                               WebServiceCallback callback);
    static WebCall Post(const std::string& url, std::string_view postData);
    /// Blocks the game until the answer arrives, and calls back before returning.
    static void HttpWebRequest(const std::string& url, const WebServiceCallback& callback);
};
