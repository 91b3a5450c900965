#pragma once

#include <google/protobuf/repeated_field.h>

#include "server/frame/call.h"

namespace GameProto {
class Common_item;
class Map_object_data;
}  // namespace GameProto

// Functions that take prices and grant rewards. An id stands for a currency, a skin, a skin piece or a board object.

namespace Server {

constexpr unsigned kGold = 1, kStone = 2, kDiamond = 3, kExp = 4, kTrophy = 5, kVipPoints = 6;

using ItemMessages = google::protobuf::RepeatedPtrField<GameProto::Common_item>;
Items ToItems(const ItemMessages& messages);
ItemMessages ToMessages(const Items& items);
/// Returns one entry for each id, in the order in which the ids first appear.
Items Sum(const Items& items);

bool IsCurrency(unsigned id);
/// Returns the player's amount of a currency, a skin or a skin piece.
std::int64_t Amount(Call& call, unsigned id);
bool CanPay(Call& call, const Items& price);

/// Takes a price. If the player has too little, takes all that is left, but takes nothing if the price is in gold. Call
/// `CanPay` first, unless the client has already taken the price. Board objects, skins, experience and VIP points are
/// never taken.
void Pay(Call& call, unsigned id, std::int64_t count);
void Pay(Call& call, const Items& price);

/// Grants a reward. Gold and stone stop at their limits. Board objects are put into a trophy ball on the home map.
void Grant(Call& call, unsigned id, std::int64_t count);
void Grant(Call& call, const Items& reward);
/// Like `Grant`, but adds no trophy ball. Use this if the client reports the ball itself.
void GrantWithoutBall(Call& call, const Items& reward);
/// Returns a trophy ball with the board objects among these items. Leaves out objects that float above the board,
/// except creatures. The ball is empty if nothing is left.
GameProto::Map_object_data MakeBall(Tables& tables, const Items& items);

/// Raises the player's level if the saved experience is enough for the next one, which happens with some old saves.
void ReachDueLevels(Call& call);

/// Adds energy, or takes it if `change` is negative. Does nothing if the player has too little.
void ChangeEnergy(Call& call, int change);
void RecoverEnergy(Call& call);
/// Updates the limits of gold and stone after storage buildings were built or removed.
void FollowStores(Call& call);

}  // namespace Server
