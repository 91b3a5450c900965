#include "features/activities/link_activity_model.h"

#include "account/platform/zorv_game_call_native.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/activities/get_opened_activity_model.h"
#include "protocol/messages.h"

namespace {

constexpr std::int64_t kMarginSeconds = 10;

auto& data = PlayerState<std::optional<GameProto::Special_activity_config>>();

void Arm(OwnedTimer& timer, std::int64_t moment, std::int64_t margin) {
    const std::int64_t second = moment > TimerMgr::GetSeconds() ? Saturated(moment) + margin : 0;
    timer = OpenOneTimerUntil(second, [] { LinkActivityModel::Event_RefreshData(); });
}

}  // namespace

void LinkActivityModel::Initialize() {
    GetOpenedActivityModel::Event_Special_activity_config.Add(&Event_Special_activity_configHandler);
}

void LinkActivityModel::Init(const GameProto::Special_activity_config& config) {
    data = config;
    Arm(waitTimer, config.start_time(), kMarginSeconds);
    Arm(overTimer, config.end_time(), -kMarginSeconds);
    Event_RefreshData();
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
