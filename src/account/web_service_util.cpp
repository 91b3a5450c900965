#include "account/web_service_util.h"

#include "core/debug.h"
#include "engine/device/web.h"

/// Their answers are short; a server that takes longer is not going to answer.
static constexpr float kLongestWait = 30;

std::shared_ptr<WebRequest> WebServiceUtil::HttpWebRequestAsync(const std::string& url, WebServiceCallback callback) {
    Debug::LogFormat("向{0}发送请求", url);
    return WebRequest::Send({.address = url, .timeout = kLongestWait},
                            [callback](const WebAnswer& answer) { callback(answer.IsGood(), answer.text); });
}
