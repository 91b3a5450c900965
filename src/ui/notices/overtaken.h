#pragma once

#include <functional>

#include "net/requests/request.h"

/// Tells the player that something has changed since it was shown to him, and asks for what holds now.
void SayThatItHasChanged(const std::function<void()>& ask);

/// For a request whose refusal may be nobody's fault: another player, midnight or an activity's end came first. Its row
/// in `net/requests/reply_table.cpp` closes nothing then.
template <class T>
void SayIfOvertaken(const Answer<T>& answer, const std::function<void()>& ask) {
    if (!answer && !answer.IsLost()) SayThatItHasChanged(ask);
}
