#pragma once

/// Calls `tell`, which opens a window that the player did not ask for. Waits until the main screen is on top and the
/// player is not busy with a fight, a drag, a reward or a lesson. Does nothing if `tell` is already waiting.
void TellWhenFree(void (*tell)());

void TellNews();    ///< call this in each frame
void ForgetNews();  ///< call this before another player signs in
