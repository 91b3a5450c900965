#pragma once

#include "protocol/messages.h"
#include "server/frame/call.h"

// The calendar of the festivals, from content/calendar/festival.json. Each kind of festival has its own source file,
// which uses `Registry::After` to extend two replies: it adds the festival's settings to FestivalGetOpenData, and the
// player's progress to FestivalGetEventData. It does so only while `FestivalOf` returns its kind.

namespace Server {

/// The status of a successful reply in a festival.
constexpr auto kSuccess = GameProto::LARGE_FESTIVAL_EVENT_STATUS_SUCCESS;

struct Festival {
    GameProto::FESTIVAL_TYPE kind = GameProto::FESTIVAL_NIL;  ///< nil if the calendar was closed by `ClosePeriod`
    bool isOpen = false;
    int round = 0;  ///< from 1, a new number for each festival
    std::int64_t start = 0, end = 0;
    int month = 0;       ///< month in which it starts, from 1
    unsigned level = 0;  ///< lowest level at which players take part
};

/// Returns the current festival, or the next one if none is running.
Festival FestivalOf(World& world);
/// True if a festival of this kind is running and the player's level is high enough.
bool IsFestivalOn(Call& call, GameProto::FESTIVAL_TYPE kind);

/// Returns the player's save for the current festival, cleared if it belongs to an earlier one. The message needs a
/// field `round`.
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
