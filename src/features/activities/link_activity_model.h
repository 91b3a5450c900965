#pragma once

#include "engine/base/event.h"

namespace GameProto {
class Special_activity_config;
}

/// The activity that takes place on a web page. Its door opens a little late and closes a little early, so that
/// nobody finds the page shut.
class LinkActivityModel {
public:
    static constinit inline Event<void()> Event_RefreshData;

    static void Initialize();
    static void Event_Special_activity_configHandler(const GameProto::Special_activity_config& config) { Init(config); }
    static void Init(const GameProto::Special_activity_config& config);
    static void Forget();
    static void OpenLinkActivity();

    static bool IsOpen();   ///< announced or running
    static bool IsStart();  ///< running
    static constinit inline int waitTimer = -1, overTimer = -1;
};
