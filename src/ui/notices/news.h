#pragma once

/// Calls `tell` when the main screen is on top and the player is not busy. Use this for windows that open by
/// themselves. Does nothing if `tell` is already waiting.
void TellWhenFree(void (*tell)());

void TellNews();    ///< call this in each frame
void ForgetNews();  ///< call this before another player signs in
