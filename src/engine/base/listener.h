#pragma once

#include <type_traits>
#include <utility>

#include "engine/base/event.h"

/// Lets a later folder answer an event of an earlier one, from the start of the program on. Define a constant in the
/// handler's source file:
///     static const Listener hears{RunningGame::Event_LoginWanted, &VersionControl::RequestGameControl};
/// The handlers of one constant are called in their order. The order of several constants is undefined if they are in
/// different files. So if the order matters, list all handlers in one constant, in a file of `lifecycle` if they belong
/// to several features.
struct Listener {
    template <class R, class... Args, class... More>
    Listener(Event<R(Args...)>& event, std::type_identity_t<Delegate<R(Args...)>> handler, More... more) {
        event.Add(std::move(handler));
        (event.Add(std::move(more)), ...);
    }
};
