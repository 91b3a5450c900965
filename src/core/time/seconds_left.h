#pragma once

/// Returns the whole seconds that a timer has left. Returns 0 for a timer that has ended, because a countdown may be
/// drawn once more afterwards.
int SecondsLeftOn(int timer);
