#include "account/announcement_model.h"

constinit bool AnnouncementModel::FirstTimeRequest = true;

void AnnouncementModel::Init(std::function<void()> initCallback) {
    initCallback();
}

bool AnnouncementModel::HasAnnouncement() {
    return false;
}
