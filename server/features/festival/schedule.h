#pragma once

#include "protocol/messages.h"
#include "server/frame/calendar.h"
#include "server/frame/goods.h"

// The calendar of the festivals, from content/calendar/festival.json. Each kind of festival adds its settings to the
// reply FestivalGetOpenData, and the player's progress to FestivalGetEventData.

namespace Server {

/// The status of a successful reply in a festival.
constexpr auto kSuccess = GameProto::LARGE_FESTIVAL_EVENT_STATUS_SUCCESS;

struct Festival {
    /// `FESTIVAL_NIL` if `ClosePeriod` has switched off the festivals.
    GameProto::FESTIVAL_TYPE kind = GameProto::FESTIVAL_NIL;
    bool isOpen = false;
    int round = 0;  ///< number of the festival, from 1
    std::int64_t start = 0, end = 0;
    int month = 0;       ///< month in which the festival starts, 1 to 12
    unsigned level = 0;  ///< lowest level at which players take part
};

/// Returns the current festival, or the next one if none is running.
Festival FestivalOf(World& world);
/// True if a festival of this kind is running and the player's level is high enough.
bool IsFestivalOn(Call& call, GameProto::FESTIVAL_TYPE kind);

/// Returns the player's saved data for the current festival; see `SavedForRound`.
template <class Message>
Message& SavedForFestival(Call& call) {
    return SavedForRound<Message>(call, FestivalOf(call.world).round);
}

/// Mails the rewards that the player had not claimed when a festival ended; see `MailUnclaimed`.
template <class Message, class Take>
void MailUnclaimedOfFestival(Call& call, int name, Take take) {
    MailUnclaimed<Message>(call, FestivalOf(call.world).round, name, take);
}

/// Moves a currency that old saves keep with the data of single festivals to the player's other currencies.
/// `take(record)` returns the amount in a festival's data and removes it there. Call this in `EachStart`.
template <class Message, class Take>
void MoveOutOfFestivals(Call& call, unsigned currency, Take take) {
    auto& latest = call.Saved<Message>();
    std::int64_t amount = take(latest);
    for (const bool isLater : {false, true}) {
        std::string& bytes = OtherRound(call, latest, isLater);
        Message other;
        if (!other.ParseFromString(bytes)) continue;
        amount += take(other);
        bytes = other.SerializeAsString();
    }
    Grant(call, currency, amount);
}

}  // namespace Server
