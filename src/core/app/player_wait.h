#pragma once

#include <memory>
#include <optional>
#include <utility>

/// While an object of this class exists, touches are ignored. After half a second, a sign shows that the game waits for
/// the server.
class PlayerWait {
public:
    PlayerWait();
    ~PlayerWait();
    PlayerWait(const PlayerWait&) = delete;
    PlayerWait& operator=(const PlayerWait&) = delete;
    static bool IsOn();
};

/// Keeps the wait of a player who wants to enter a map, from the tap until the map's data has loaded. `Map` is the
/// class that loads the data: each map has its own wait.
template <class Map>
std::optional<PlayerWait>& EntryWait() {
    static auto* wait = new std::optional<PlayerWait>;  // never destroyed: the scene ends first
    return *wait;
}

/// Makes the player wait for the answer to a request, and returns the handler to pass to that request. Use this if the
/// answer opens a window, changes the map, or starts or ends something. Don't use it with `NetMgr::Send`, which does
/// not report lost requests.
template <class Handler>
auto Awaited(Handler handler) {
    return [wait = std::make_shared<std::optional<PlayerWait>>(std::in_place),
            handler = std::move(handler)](const auto& answer) {
        wait->reset();
        handler(answer);
    };
}
