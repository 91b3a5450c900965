#pragma once

#include <functional>

#include "net/requests/request.h"

/// Tells the player that something has changed since it was shown, and calls `ask` to load the current state.
void SayThatItHasChanged(const std::function<void()>& ask);

/// Tells the player if the server has refused a request because the situation had changed: another player was faster,
/// the day or an activity ended. In `net/requests/reply_table.cpp`, the rows of such requests must not close the
/// connection on a refusal.
template <class T>
void SayIfOvertaken(const Answer<T>& answer, const std::function<void()>& ask) {
    if (!answer && !answer.IsLost()) SayThatItHasChanged(ask);
}
