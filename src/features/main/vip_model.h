#pragma once

#include "engine/base/event.h"

/// The shop and the rewards of VIP levels.
class VIPModel {
public:
    static void RegistrationEvent();
    static void InitDataFromServer();
    static int CurrentTime() { return 0; }  // STUB
    static constinit inline Event<void(int)> Event_RefreshTimeChange;
};
