#pragma once

#include "config/dm_data_id.h"

/// Constants that must be the same in the game and on its server.
namespace AgreedValues {
/// The player level at which the buttons to the activities, the mailbox and others appear on the main screen.
constexpr int RightDoorsLevel = 6;
/// The currencies that are kept in the bag.
constexpr DMDataID InBag[] = {DMDataID::EvolutionaryMaterial, DMDataID::Chip, DMDataID::UnionCurrency,
                              DMDataID::AnniversaryCurrency};
/// The maximum number of equal objects in a reward. Without this limit, a wrong count could freeze the game.
constexpr int MostOfAKindInBall = 10'000;
/// After this time, the player is rewarded again for updating the phone number of the account.
constexpr int DaysUntilNewPhone = 90;
/// Only so many of the wins in a row before a raid earn extra trophies. The server tells the client no larger number.
constexpr int MostRewardedWins = 10;
/// The highest level of the festival's pass.
constexpr int HighestPassLevel = 75;
/// The number of free draws in the firework lottery, and the number of draws from one box that open the next one.
constexpr int FreeFireworks = 10, FireworksInBox = 10;
/// The growth time of the daily chest, and the time between two free refreshes of the VIP shop.
constexpr int DailyChestSeconds = 82'800, VipShopSeconds = 14'400;
}  // namespace AgreedValues
