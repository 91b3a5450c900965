/*
 * Defines two window samples, each joining a window name to a function that shows that window
 * through UIMgr and fills in a Chinese title and message, so the text fields can be seen with
 * realistic content.
 */
#include "ui/net_error_ui_ctrl.h"
#include "ui/urgent_announcement_ui_ctrl.h"
#include "windows/window_sample.h"

static const WindowSample announcement{"UrgentAnnouncementUI", [] {
                                           UIMgr::ShowUI<UrgentAnnouncementUICtrl>("UrgentAnnouncementUI")
                                               ->SetContent("紧急公告", "花园正在整修，预计今天下午三点重新开放。",
                                                            nullptr);
                                       }};
static const WindowSample error{"NetErrorUI", [] {
                                    UIMgr::ShowUI<NetErrorUICtrl>("NetErrorUI")
                                        ->SetDetail("数据异常", "您的游戏数据与服务器不一致，需要重新登录。", nullptr);
                                }};
