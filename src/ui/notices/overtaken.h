#pragma once

#include <functional>

#include "net/requests/request.h"

/// Tells the player that something has changed since it was shown, and calls `ask` to load the current state.
void SayThatItHasChanged(const std::function<void()>& ask);

/// For requests that may be refused although nobody made a mistake, because another player, midnight or the end of an
/// activity came first. In `net/requests/reply_table.cpp`, the rows of such requests must not close any window.
template <class T>
void SayIfOvertaken(const Answer<T>& answer, const std::function<void()>& ask) {
    if (!answer && !answer.IsLost()) SayThatItHasChanged(ask);
}
