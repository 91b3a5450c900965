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

    /// Sends a request and returns it, so that the caller can abort it; the callback does not run after that. Returns
    /// null if the request could not start.
    static std::shared_ptr<WebRequest> HttpWebRequestAsync(const std::string& url, WebServiceCallback callback);
    /// Sends a request with a body. Each character beyond ASCII is replaced by "?", and the body is never logged. For
    /// requests by which the server books something, use `WebBooking`.
    static std::shared_ptr<WebRequest> HttpWebRequestPostAsync(const std::string& url, std::string_view postData,
                                                               WebServiceCallback callback);
    static WebCall Post(const std::string& url, std::string_view postData);
    /// Blocks the game until the answer arrives, and calls back before returning.
    static void HttpWebRequest(const std::string& url, const WebServiceCallback& callback);
};
