/*
 * Answers without fetching anything: `Init` runs its callback before it returns, and
 * `HasAnnouncement` is false.
 */
#include "account/announcement_model.h"

#include "account/faq_data.h"

constinit bool AnnouncementModel::FirstTimeRequest = true;
constinit bool AnnouncementModel::Initialized = false;

std::vector<FAQData>& AnnouncementModel::announcementDataList() {
    static std::vector<FAQData> list;
    return list;
}

void AnnouncementModel::Init(std::function<void()> initCallback) {
    // The callback must not be empty, or this call throws.
    initCallback();
}

bool AnnouncementModel::HasAnnouncement() {
    return false;
}
