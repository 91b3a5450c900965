/*
 * Turns typed words into changes of a player's save or of the calendar. `RegisterControls` ties
 * each command's usage text to a handler, which takes its arguments from `Words` in the order they
 * were typed. `SetLevel` and `Buy` throw std::invalid_argument for values that the game doesn't
 * know.
 */
#include <boost/json.hpp>

#include "engine/base/format.h"
#include "protocol/messages.h"
#include "server/basics/guides.h"
#include "server/feature.h"
#include "server/frame/save.pb.h"

// Control commands that change a save. Only `buy` tells the client. Most other changes appear there at its next login.

namespace Server {
namespace {

// The level must have a row in the experience table, and this is checked before the save changes.
// Experience restarts at 0, so what was gathered on the old level doesn't count towards the next
// one.
void SetLevel(Call& call, Words& words) {
    const std::int64_t level = words.Number();
    if (!call.tables.Find("RoleExpDataTable", level)) throw std::invalid_argument("no such level");
    call.player.Essential().set_level(level);
    call.player.Essential().set_exp(0);
}

void Give(Call& call, Words& words) {
    const auto id = static_cast<unsigned>(words.Number());
    const std::int64_t count = words.Number();
    // A count of -30 becomes a payment of 30. Zero goes to `Grant`.
    if (count < 0) return Pay(call, id, -count);
    Grant(call, id, count);
}

void Open(Call& call, Words& words) {
    const std::string name = words.Word();
    const Period period = PeriodOf(call.world, name);
    // Before its start, the planned round itself begins early; after that, the next one does. With
    // round 3 this gives 3 before its start and 4 from then on.
    const int next = call.Now() < period.start ? period.round : period.round + 1;
    OpenPeriod(call.world, name, words.IsEmpty() ? next : static_cast<int>(words.Number()));
}

void Buy(Call& call, Words& words) {
    const auto type = static_cast<int>(words.Number());
    const auto value = static_cast<unsigned>(words.Number());
    if (!Deliver(call, {.type = type, .value = value})) throw std::invalid_argument("nobody delivers this type");
}

/// Changes the save as if the player had continued with the garden on another device.
void PlayElsewhere(Call& call, Words&) {
    constexpr const char* kDevice = "another device";
    call.player.Record().set_equipment(kDevice);
    boost::json::value progress = boost::json::parse(call.player.Game().tutorial_data());
    // The counter makes every mark differ, even if the save index has not moved. It starts again
    // with the process.
    static int turns = 0;
    progress.as_object()["MARK"] = Format("{0} {1} {2}", kDevice, ++turns, call.player.Home().data_save_index());
    call.player.Game().set_tutorial_data(boost::json::serialize(progress));
}

void RegisterControls(Registry& on) {
    on.Control("level N", "set the player's level", SetLevel);
    on.Control("give ID COUNT", "grant a currency, skin, piece or ball; a negative count takes", Give);
    on.Control("guides-done", "mark all guides complete", [](Call& call, Words&) { CompleteGuides(call.player); });
    on.Control("other-device", "play on with another device", PlayElsewhere);
    on.Control("open NAME [ROUND]", "begin the next round of a period of the calendar today", Open);
    on.Control("close NAME", "close it", [](Call& call, Words& words) { ClosePeriod(call.world, words.Word()); });
    on.Control("buy TYPE VALUE", "deliver a purchase as if it were paid", Buy);
}
const Feature controlsPart(Feature::kBasics, RegisterControls);

}  // namespace
}  // namespace Server
