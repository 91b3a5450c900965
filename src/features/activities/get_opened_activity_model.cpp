#include "features/activities/get_opened_activity_model.h"

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/activities/easter_eggs/easter_eggs_model.h"
#include "features/activities/link_activity_model.h"
#include "features/activities/qitianle_model.h"
#include "map/board/map_mgr.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

using namespace GameProto;

namespace {

template <class Config>
void HandOn(const Config& config, const char* logLine, Event<void(const Config&)>& opened) {
    if (!config.status()) return;
    Debug::Log(logLine, LogFontSize::Big, "yellow");
    opened(config);
}

/// Like `HandOn`, but calls `close` if the activity is closed or the player's level is too low.
template <class Config>
void HandOnFromLevel(const Config& config, const char* logLine, Event<void(const Config&)>& opened, auto&& close) {
    if (!config.status() || std::cmp_less(PlayerModel::Data().Level(), config.level())) return close();
    HandOn(config, logLine, opened);
}

}  // namespace

void GetOpenedActivityModel::Initialize() {
    MapMgr::Event_MapInitialzeLoadFinish.Add(&Event_MapInitialzeLoadFinishHandler);
    PlayerModel::Data().Event_LevelChanged.Add(&Event_MapInitialzeLoadFinishHandler);
    EasterEggsModel::Initialize();
    QitianleModel::Initialize();
    LinkActivityModel::Initialize();
    MarathonActivityModel::Initialize();
}

void GetOpenedActivityModel::Event_MapInitialzeLoadFinishHandler() {
    const LoadQuestions questions;
    QitianleModel::AwaitData();
    Ask<Get_open_activity_response>(CmdProto::GetOpenActivity, [](const auto& answer) {
        if (answer.Message()) {
            RequestGetOpenedActivityCallBack(*answer.Message());
        } else if (!answer.IsLost()) {
            QitianleModel::DropDeeds();
        }
    });
}

void GetOpenedActivityModel::RequestGetOpenedActivityCallBack(const Get_open_activity_response& response) {
    const auto isSevenDays = [](const Operational_activity_item& item) { return item.task().status(); };
    if (std::ranges::none_of(response.list(), isSevenDays)) QitianleModel::DropDeeds();
    for (const Operational_activity_item& item : response.list()) {
        if (item.has_easter()) HandOn(item.easter(), "获得彩蛋活动", Event_Easter_egg_activityOpen);
        if (item.has_task()) HandOn(item.task(), "获得日常任务", Event_Activity_task_background_config);
        if (item.has_special()) HandOn(item.special(), "获得双十一双十二活动", Event_Special_activity_config);
        if (item.has_roulette_lottery()) {
            HandOn(item.roulette_lottery(), "获得轮盘抽奖活动数据", Event_Roulette_lottery_activity_config);
        }
        if (item.has_sign_in()) {
            HandOnFromLevel(item.sign_in(), "获得年签活动数据", Event_Sign_in_activity_config,
                            Event_Sign_in_activityClosed);
        }
        if (item.has_fireworks()) {
            HandOnFromLevel(item.fireworks(), "获得烟花活动数据", Event_Fireworks_activity_config,
                            Event_FireworksClosed);
        }
        if (item.has_chain_package()) {
            HandOnFromLevel(item.chain_package(), "链式礼包活动", Event_Chain_package_activity_config,
                            MarathonActivityModel::Clear);
        }
    }
}
