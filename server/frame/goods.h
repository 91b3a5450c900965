#pragma once

#include <google/protobuf/repeated_field.h>

#include "server/frame/call.h"

namespace GameProto {
class Common_item;
class Map_object_data;
}  // namespace GameProto

// Prices and rewards, by the client's own rules. An id stands for a currency, a skin, a skin piece or a board object.

namespace Server {

constexpr unsigned kGold = 1, kStone = 2, kDiamond = 3, kExp = 4, kTrophy = 5, kVipPoints = 6;

using ItemMessages = google::protobuf::RepeatedPtrField<GameProto::Common_item>;
Items ToItems(const ItemMessages& messages);
ItemMessages ToMessages(const Items& items);

bool IsCurrency(unsigned id);
/// Returns how many the player has of a currency, a skin or a skin piece.
std::int64_t Amount(Call& call, unsigned id);
bool CanPay(Call& call, const Items& price);

/// Takes a price. This never fails, since the client has usually paid already; where the server decides, ask `CanPay`
/// first. Diamonds are added to the total spent. Board objects are not taken, because the message names their cells.
void Pay(Call& call, unsigned id, std::int64_t count);
void Pay(Call& call, const Items& price);

/// Grants a reward. Gold and stone stop at their limits; experience and VIP points raise their levels. All board
/// objects of one call are put into one trophy ball, which is added to the end of the home map's list.
void Grant(Call& call, unsigned id, std::int64_t count);
void Grant(Call& call, const Items& reward);
/// Grants a reward without adding its trophy ball, because the client reports the ball itself.
void GrantWithoutBall(Call& call, const Items& reward);
/// Makes a ball that contains the board objects among these items; it is empty if there are none.
GameProto::Map_object_data MakeBall(Tables& tables, const Items& items);

/// Raises the player's level if the saved experience is enough for it. That can be so in old saves, because levels used
/// to need more experience.
void ReachDueLevels(Call& call);

/// Adds energy, or takes it if `change` is negative. Energy recovers by itself.
void ChangeEnergy(Call& call, int change);
void RecoverEnergy(Call& call);
/// Adjusts the limits of gold and stone after stores were built or removed on the home map. The client does not report
/// the new limits.
void FollowStores(Call& call);

}  // namespace Server
