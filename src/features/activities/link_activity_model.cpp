#include "features/activities/link_activity_model.h"

#include "account/platform/zorv_game_call_native.h"
#include "core/log/debug.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "features/activities/get_opened_activity_model.h"
#include "protocol/messages.h"

namespace {

constexpr std::int64_t kMarginSeconds = 10;

std::optional<GameProto::Special_activity_config> data;

void Arm(int& timer, bool isAhead, std::int64_t seconds) {
    TimerMgr::CloseOneTimer(std::exchange(timer, -1));
    if (!isAhead || seconds <= 0) return;
    timer =
        TimerMgr::OpenOneTimerWithSecond(static_cast<float>(seconds), [] { LinkActivityModel::Event_RefreshData(); });
}

}  // namespace

void LinkActivityModel::Initialize() {
    GetOpenedActivityModel::Event_Special_activity_config.Add(&Event_Special_activity_configHandler);
}

void LinkActivityModel::Init(const GameProto::Special_activity_config& config) {
    data = config;
    const int now = TimerMgr::GetSeconds();
    Arm(waitTimer, config.start_time() > now, config.start_time() - now + kMarginSeconds);
    Arm(overTimer, config.end_time() > now, config.end_time() - now - kMarginSeconds);
    Event_RefreshData();
}

void LinkActivityModel::Forget() {
    data.reset();
}

void LinkActivityModel::OpenLinkActivity() {
    if (!data) return;
    const std::string& address = data->url();
    Debug::Log(address);
    const char* form = address.find('?') == address.npos ? "?id={0}" : "&id={0}";
    ZorvGameCallNative::OpenNativeBrowser(address + Format(form, PlayerModel::Data().UserID()));
}

bool LinkActivityModel::IsOpen() {
    return TimerMgr::IsTimerOpen(waitTimer) || TimerMgr::IsTimerOpen(overTimer);
}

bool LinkActivityModel::IsStart() {
    return !TimerMgr::IsTimerOpen(waitTimer) && TimerMgr::IsTimerOpen(overTimer);
}
