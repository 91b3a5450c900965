#pragma once

#include "engine/base/event.h"

namespace GameProto {
class Activity_task_background_config;
class Chain_package_activity_config;
class Easter_egg_activity_config;
class Fireworks_activity_config;
class Get_open_activity_response;
class Roulette_lottery_activity_config;
class Sign_in_activity_config;
class Special_activity_config;
}  // namespace GameProto

/// Asks the server after each map load, at each new level and at midnight which activities are open, and passes the
/// settings to each activity's model. The activities in the hub's list are not included: `ActivityTaskUIModel` requests
/// those.
class GetOpenedActivityModel {
public:
    static constinit inline Event<void(const GameProto::Easter_egg_activity_config&)> Event_Easter_egg_activityOpen;
    static constinit inline Event<void(const GameProto::Activity_task_background_config&)>
        Event_Activity_task_background_config;
    static constinit inline Event<void(const GameProto::Special_activity_config&)> Event_Special_activity_config;
    static constinit inline Event<void(const GameProto::Roulette_lottery_activity_config&)>
        Event_Roulette_lottery_activity_config;
    static constinit inline Event<void(const GameProto::Sign_in_activity_config&)> Event_Sign_in_activity_config;
    static constinit inline Event<void(const GameProto::Fireworks_activity_config&)> Event_Fireworks_activity_config;
    static constinit inline Event<void(const GameProto::Chain_package_activity_config&)>
        Event_Chain_package_activity_config;
    /// Raised if the activity is closed or the player's level is too low for it.
    static constinit inline Event<void()> Event_Sign_in_activityClosed, Event_FireworksClosed;

    /// Call this once, when the application starts.
    static void Initialize();
    static void Event_MapInitialzeLoadFinishHandler();
    static void RequestGetOpenedActivityCallBack(const GameProto::Get_open_activity_response& response);
};
