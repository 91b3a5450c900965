#pragma once

#include "core/time/owned_timer.h"
#include "engine/base/event.h"

namespace GameProto {
class Special_activity_config;
}

/// An activity that takes place on a web page. Its entrance opens 10 seconds late and closes 10 seconds early, so that
/// players never find the page closed.
class LinkActivityModel {
public:
    static constinit inline Event<void()> Event_RefreshData;

    static void Initialize();
    static void Event_Special_activity_configHandler(const GameProto::Special_activity_config& config) { Init(config); }
    static void Init(const GameProto::Special_activity_config& config);
    static void OpenLinkActivity();

    static bool IsOpen();   ///< announced or running
    static bool IsStart();  ///< running
    static constinit inline OwnedTimer waitTimer, overTimer;
};
