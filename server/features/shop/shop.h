#pragma once

#include "server/feature.h"

namespace GameProto {
class Shop_item_data;
enum Shop_type : int;
}  // namespace GameProto

namespace Server::Shop {

/// Returns the saved data of an article in one of the player's shops. Adds it if it is missing.
GameProto::Shop_item_data& EntryOf(Call& call, GameProto::Shop_type type, unsigned id);
/// Starts a month card, or extends the one that is running. `card` is its row of PurchaseData.
void StartMonthCard(Call& call, const Row& card);
/// Mails the gift that a month card brings at once, in addition to the daily ones.
void MailFirstGift(Call& call, const Row& card);

void RegisterTickets(Registry& on);
void RegisterPaidGoods(Registry& on);
void RegisterPackages(Registry& on);

}  // namespace Server::Shop
