#pragma once

#include "engine/base/event.h"

/// The mail box.
class MailModel {
public:
    static void RequestMailList();

    static int UnReadMailCount() { return 0; }      // STUB
    static int WillExpireMailCount() { return 0; }  // STUB
    static constinit inline Event<void()> Event_MailUnReadCountChange;
    static constinit inline Event<void()> Event_MailWillExpireCountChange;
    static constinit inline Event<void()> Event_MailDataRefresh;
};
