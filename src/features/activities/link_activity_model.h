#pragma once

#include "engine/base/event.h"

/// The activity that takes place on a web page.
class LinkActivityModel {
public:
    static void OpenLinkActivity() {}  // STUB

    static bool IsOpen() { return false; }   // STUB
    static bool IsStart() { return false; }  // STUB
    static constinit inline int waitTimer = 0, overTimer = 0;
    static constinit inline Event<void()> Event_RefreshData;
};
