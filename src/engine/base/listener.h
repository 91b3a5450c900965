#pragma once

#include <utility>

#include "engine/base/event.h"

/// Lets a later folder answer an event of an earlier one, from the start of the program on. Define a constant in the
/// handler's source file:
///     static const Listener hears{RunningGame::Event_LoginWanted, &VersionControl::RequestGameControl};
/// The order of such handlers is undefined. If it matters, the event must have only one, which calls the others.
struct Listener {
    template <class R, class... Args>
    Listener(Event<R(Args...)>& event, typename Event<R(Args...)>::Handler handler) {
        event.Add(std::move(handler));
    }
};
