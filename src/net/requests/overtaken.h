#pragma once

#include <functional>

#include "net/requests/request.h"

/// Tells the player that the shown data is outdated, and calls `ask` to load it again.
void SayThatItHasChanged(const std::function<void()>& ask);

/// If the server refused the request, tells the player that the shown data is outdated, and calls `ask` to load it
/// again. Use this only for replies that keep the connection open after a refusal, see `protocol/reply_table.cpp`.
template <class T>
void SayIfOvertaken(const Answer<T>& answer, const std::function<void()>& ask) {
    if (!answer && !answer.IsLost()) SayThatItHasChanged(ask);
}
