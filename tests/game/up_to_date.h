#pragma once

#include <functional>

/// Fails the test if the main screen shows other amounts, badges or texts when it is refreshed: then a deed has changed
/// something without telling the screen. Does nothing on other screens.
void ExpectMainScreenUpToDate();

/// Fails the test if more is shown over the map than the creatures need, who must be idle: a progress bar without a
/// harvest, or a carried object without a carrier.
void ExpectNothingLeftOverMap();

/// Runs `close`. If that has closed the top window, opens it again for a moment, and fails the test if a label has
/// another text than before: then the window was out of date, or forgets something when it closes.
void ExpectSameWhenReopened(const std::function<void()>& close);
