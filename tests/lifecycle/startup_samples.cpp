/*
 * Defines a sample that opens the urgent announcement window with a title and a text, and passes
 * null as the last argument.
 */
#include "lifecycle/login_screen/urgent_announcement_ui_ctrl.h"
#include "windows/window_sample.h"

static const WindowSample announcement{"UrgentAnnouncementUI", [] {
                                           UIMgr::ShowUI<UrgentAnnouncementUICtrl>("UrgentAnnouncementUI")
                                               ->SetContent("紧急公告", "花园正在整修，预计今天下午三点重新开放。",
                                                            nullptr);
                                       }};
