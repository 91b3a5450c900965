#pragma once

/// Returns the whole seconds that a timer has left, or 0 if it has ended.
int SecondsLeftOn(int timer);
