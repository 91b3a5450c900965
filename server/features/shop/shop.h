#pragma once

#include "server/feature.h"

namespace GameProto {
class Shop_item_data;
enum Shop_type : int;
}  // namespace GameProto

namespace Server::Shop {

/// The saved entry of a row in one of the player's shops; added if there is none.
GameProto::Shop_item_data& EntryOf(Call& call, GameProto::Shop_type type, unsigned id);
/// `card` is its row of PurchaseData; one that is running becomes longer. The gifts come by mail, the first at once.
void StartMonthCard(Call& call, const Row& card);

void RegisterTickets(Registry& on);
void RegisterPaidGoods(Registry& on);
void RegisterPackages(Registry& on);

}  // namespace Server::Shop
