#pragma once

#include "core/app/dm_data_id.h"

/// Numbers that stand in no table and that the game and its server must take alike.
namespace AgreedValues {
/// The player's levels from which the main screen shows more of its doors.
constexpr int ChapterDoorLevel = 5, RightDoorsLevel = 6, LeftDoorsLevel = 10;
/// The currencies that lie in the bag, where they are loaded and saved together.
constexpr DMDataID InBag[] = {DMDataID::EvolutionaryMaterial, DMDataID::Chip, DMDataID::UnionCurrency,
                              DMDataID::AnniversaryCurrency};
/// No reward is so large; a greater number is a fault, and nobody waits until that many objects are made.
constexpr int MostOfAKindInBall = 10'000;
}  // namespace AgreedValues
