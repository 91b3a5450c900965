#pragma once

#include "protocol/messages.h"
#include "server/frame/call.h"

// The festivals follow each other as content/calendar/festival.json says. The far end of one kind adds its settings
// and the player's state with `on.After`, to FestivalGetOpenData and FestivalGetEventData, if `FestivalOf` names it.

namespace Server {

/// What an event of a festival is answered with when all is well.
constexpr auto kSuccess = GameProto::LARGE_FESTIVAL_EVENT_STATUS_SUCCESS;

struct Festival {
    GameProto::FESTIVAL_TYPE kind = GameProto::FESTIVAL_NIL;  ///< nil while the calendar is closed
    bool isOpen = false;
    int round = 0;  ///< from 1; each festival has its own
    std::int64_t start = 0, end = 0;
    int month = 0;       ///< of its start, from 1
    unsigned level = 0;  ///< from which a player takes part
};

/// The festival that runs, or else the next one.
Festival FestivalOf(World& world);
/// Whether this kind runs and the player may take part.
bool IsFestivalOn(Call& call, GameProto::FESTIVAL_TYPE kind);

/// The player's save for the present festival: emptied when it is that of an earlier one. It has a field `round`.
template <class Message>
Message& SavedForFestival(Call& call) {
    auto& saved = call.Saved<Message>();
    const int round = FestivalOf(call.world).round;
    if (saved.round() == round) return saved;
    saved.Clear();
    saved.set_round(round);
    return saved;
}

}  // namespace Server
