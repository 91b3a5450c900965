/*
 * Fetches the announcements and keeps them in one shared list for the windows that show them. Init
 * stores the callback and either runs it at once, if a list has been read before, or sends a
 * request. The answer is parsed in Read, and the callback is then passed on to the main thread.
 */
#include "account/web/announcement_model.h"

#include "account/web/faq_data.h"
#include "account/web/server_choice.h"
#include "account/web/web_service_util.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "engine/scene/queue.h"

constinit bool AnnouncementModel::FirstTimeRequest = true;
constinit bool AnnouncementModel::Initialized = false;
constinit Event<void()> AnnouncementModel::Event_InitCallback;

namespace {

void RunInitCallback() {
    AnnouncementModel::Event_InitCallback();
    // Cleared after the call, so that a callback runs once for its Init and not again after a
    // later answer.
    AnnouncementModel::Event_InitCallback.Clear();
}

void Read(const std::string& answer) {
    auto& list = AnnouncementModel::announcementDataList();
    try {
        // The answer "null" counts as success with an empty list. If the JSON is bad, FromJson
        // throws before the assignment, so the list keeps its content, Initialized stays false,
        // and the next Init sends a new request.
        list = answer == "null" ? std::vector<FAQData>() : FromJson<std::vector<FAQData>>(answer);
        if (list.empty()) Debug::Log("没有公告");
        AnnouncementModel::Initialized = true;
    } catch (const BadJson& error) {
        Debug::LogError(std::string(error.what()) + "解析公告Json异常");
    }
}

void RequestAnnouncementCallback(bool isSucceed, const std::string& result) {
    Debug::Log("", "RequestAnnouncementCallback", result);
    if (isSucceed) {
        Read(result);
    } else {
        Debug::LogError("请求公告失败 : " + result);
    }
    // Also reached after a failure, so that whoever waits for the callback can continue.
    RunOnMainThread(&RunInitCallback);
}

}  // namespace

std::vector<FAQData>& AnnouncementModel::announcementDataList() {
    static std::vector<FAQData> list;
    return list;
}

void AnnouncementModel::Init(std::function<void()> initCallback) {
    AnnouncementModel::Event_InitCallback.Set(std::move(initCallback));
    if (Initialized) return RunInitCallback();
    const std::string url = ServerChoice::GetWebServiceURL(Format(WEB_SERVICE_ANNOUNCEMENT, Device::Get().packageId));
    Debug::Log("请求普通公告：" + url);
    WebServiceUtil::HttpWebRequestAsync(url, &RequestAnnouncementCallback);
}

bool AnnouncementModel::HasAnnouncement() {
    return !announcementDataList().empty();
}
