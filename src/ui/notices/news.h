#pragma once

#include "engine/base/event.h"

/// Calls `tell` when the main screen is on top and the player is not busy. Use this for windows that open by
/// themselves. Does nothing if `tell` is already waiting.
void TellWhenFree(void (*tell)());

/// Raised while news is waiting. A handler that sets `isBusy` lets it wait longer.
extern constinit Event<void(bool& isBusy)> Event_IsPlayerBusy;

void TellNews();  ///< call this in each frame
