#pragma once

#include <string>
#include <vector>

#include "game/kept.h"

class MapObject;

namespace GameProto {
class Login_data;
}

/// All that is registered, saved or not; no powers, and nothing that the wind carries past.
std::vector<MapObject*> AllObjects();

/// Cells and objects agree about each other, and the lists name nothing twice and nothing that rests in a pool.
void ExpectSoundBoard();
/// All that is out of its pool is known to the board.
void ExpectNoStrays();
/// Empty when all objects stand on their cells, ready to be touched.
std::string WhatStillMoves();

constexpr const char* kNeedOfLand = "need of the land";
/// What the dead land of this map still needs when the powers in the air have landed.
int NeedOfLand();
bool ArePowersInTheAir();
bool WillRaidDarkenLand();  ///< at the next load: one of hours that were skipped
bool IsAreaOpening();       ///< or will as soon as the player sees the map

/// Land, objects, balls, creatures and currencies.
Facts FactsOfClient();

void ExpectServerAgrees(const GameProto::Login_data& saved);
void ExpectStoreAgrees();
