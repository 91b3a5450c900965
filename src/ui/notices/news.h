#pragma once

/// For a window that the game opens by itself: it waits until the main screen is on top and the player is busy with
/// nothing, be it a fight, a drag, a reward or a lesson. News that waits already is told once.
void TellWhenFree(void (*tell)());

void TellNews();    ///< each frame
void ForgetNews();  ///< the next player has his own
