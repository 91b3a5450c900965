#pragma once

#include <google/protobuf/repeated_field.h>

#include "server/frame/call.h"

namespace GameProto {
class Common_item;
class Map_object_data;
}  // namespace GameProto

// Prices and rewards, by the rules that the client applies to its own numbers. An id is a currency, a skin, a skin
// piece or a board object.

namespace Server {

constexpr unsigned kGold = 1, kStone = 2, kDiamond = 3, kExp = 4, kTrophy = 5, kVipPoints = 6;

using ItemMessages = google::protobuf::RepeatedPtrField<GameProto::Common_item>;
Items ToItems(const ItemMessages& messages);
ItemMessages ToMessages(const Items& items);

bool IsCurrency(unsigned id);
/// How many the player has of a currency, a skin or a skin piece.
std::int64_t Amount(Call& call, unsigned id);
bool CanPay(Call& call, const Items& price);

/// Never fails, since the client has mostly paid already: ask `CanPay` first where the server decides. Diamonds count
/// as spent. Board objects are not taken; the message names their cells.
void Pay(Call& call, unsigned id, std::int64_t count);
void Pay(Call& call, const Items& price);

/// Gold and stone stop at their ceilings; experience and VIP points raise their levels. All board objects of one
/// `Grant` become one trophy ball at the end of the home map's list.
void Grant(Call& call, unsigned id, std::int64_t count);
void Grant(Call& call, const Items& reward);
/// Grants a reward whose ball the client reports itself.
void GrantWithoutBall(Call& call, const Items& reward);
/// The ball of those items that a ball takes; without contents if there are none.
GameProto::Map_object_data MakeBall(Tables& tables, const Items& items);

/// For a save from when a level took more experience: the player reaches what he has the experience for.
void ReachDueLevels(Call& call);

/// Adds or takes energy; it recovers by itself.
void ChangeEnergy(Call& call, int change);
void RecoverEnergy(Call& call);
/// Moves the ceilings by the stores that have come to the home map or left it; the client does not report that.
void FollowStores(Call& call);

}  // namespace Server
