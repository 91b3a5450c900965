/*
 * Registers three windows under their names, each with a function that opens it with enough data
 * and state to be shown without a real login.
 */
#include "account/web/server_choice.h"
#include "core/time/timer_mgr.h"
#include "engine/base/clock.h"
#include "lifecycle/login/login_type.h"
#include "lifecycle/login/login_ui_model.h"
#include "ui/notices/link_server_data.h"
#include "windows/window_sample.h"

static const WindowSample login{"LoginUI", [] {
                                    UIMgr::ShowUI("LoginUI", LoginType::Idle);
                                    ServerChoice::RedirectToReview = true;
                                    LoginUIModel::Event_FirstLogin();
                                }};

// 50'000 s from now leave 13:53:20 to count down.
static const WindowSample deletion{"DeleteAccountUI",
                                   [] { UIMgr::ShowUI("DeleteAccountUI", TimerMgr::GetSeconds() + 50'000); }};

static const WindowSample waiting{"LinkServerUI", [] {
                                      // The timers must exist before the window opens; the clock
                                      // then jumps ahead so that the sample shows the window after
                                      // its start.
                                      UIMgr::Instance()->Object().GetOrAdd<TimerMgr>();
                                      UIMgr::ShowUI("LinkServerUI",
                                                    LinkServerData{LinkServerEnum::Plunder_FindePlayer});
                                      ClockControl::Jump(1);
                                  }};
