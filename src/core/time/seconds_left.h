#pragma once

/// Returns the whole seconds that a timer has left, and 0 if it does not run, since a countdown may be drawn once more
/// after its end.
int SecondsLeftOn(int timer);
