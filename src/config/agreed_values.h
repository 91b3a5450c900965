#pragma once

#include "core/app/dm_data_id.h"

/// Constants that are in no table and must be the same in the game and on its server.
namespace AgreedValues {
/// The player levels at which more buttons appear on the main screen.
constexpr int ChapterDoorLevel = 5, RightDoorsLevel = 6, LeftDoorsLevel = 10;
/// The currencies that are kept in the bag, and loaded and saved together.
constexpr DMDataID InBag[] = {DMDataID::EvolutionaryMaterial, DMDataID::Chip, DMDataID::UnionCurrency,
                              DMDataID::AnniversaryCurrency};
/// The greatest number of equal objects in a reward. A greater number is an error, and creating so many objects would
/// take too long.
constexpr int MostOfAKindInBall = 10'000;
}  // namespace AgreedValues
