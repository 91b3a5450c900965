#pragma once

/// Whole seconds; 0 for a timer that does not run, since a countdown may be drawn once more after its end.
int SecondsLeftOn(int timer);
