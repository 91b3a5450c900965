/*
 * Requests the help list and stores it for the help window. Init sets Initializing and sends the
 * request; RequestFAQDataCallback clears the flag, parses the answer and, on success, sets
 * Initialized and runs the stored callback. After a bad answer the player sees a toast instead,
 * and a later Init can try again.
 */
#include "account/web/faq_model.h"

#include <boost/json/serialize.hpp>
#include <boost/json/value.hpp>

#include "account/web/server_choice.h"
#include "account/web/web_service_util.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/scene/queue.h"
#include "ui/notices/toast.h"

constinit bool FAQModel::Initialized = false;
constinit bool FAQModel::Initializing = false;
constinit Event<void()> FAQModel::Event_InitCallback;

namespace {

constexpr int kCannotLoad = 93800000;

/// Reads the list in the answer's "data" field, which is either an array or a string that contains the array as JSON.
std::vector<FAQData> ReadList(const std::string& answer) {
    const boost::json::value document = ParseJson(answer);
    // Stays null if the answer is not an object or has no such field, so both cases end in the
    // same BadJson.
    const auto* data = document.is_object() ? document.get_object().if_contains("data") : nullptr;
    if (!data) throw BadJson("no \"data\"");
    const auto* text = data->if_string();
    // Both {"data": [...]} and {"data": "[...]"} reach FromJson as the text "[...]"; a real array
    // is turned back into JSON for this.
    return FromJson<std::vector<FAQData>>(text ? std::string(*text) : boost::json::serialize(*data));
}

// The success flag is ignored: what counts is whether the answer can be parsed.
void RequestFAQDataCallback(bool, const std::string& result) {
    Debug::Log("", "RequestFAQ", result);
    FAQModel::Initializing = false;
    try {
        FAQModel::faqDataList() = ReadList(result);
    } catch (const BadJson& error) {
        Debug::Log("", "RequestFAQ", error.what());
        return RunOnMainThread([] { ShowToast(kCannotLoad); });
    }
    FAQModel::Initialized = true;
    FAQModel::Event_InitCallback();
}

}  // namespace

std::vector<FAQData>& FAQModel::faqDataList() {
    static std::vector<FAQData> list;
    return list;
}

// Does not check Initializing, so a call during a running request would send another one.
// FAQUICtrl tests the flag before it calls.
void FAQModel::Init(std::function<void()> initCallback) {
    if (Initialized) return;
    Initializing = true;  // set this first, because the request may call back at once
    Event_InitCallback.Set(std::move(initCallback));
    WebServiceUtil::HttpWebRequestAsync(ServerChoice::GetWebServiceURL(WEB_SERVICE_GET_FAQ_DATA),
                                        &RequestFAQDataCallback);
}
