#pragma once

#include <string>
#include <vector>

#include "game/kept.h"

class MapObject;

namespace GameProto {
class Login_data;
}

/// Returns all registered objects, saved or not, except purifying powers and floating leaves.
std::vector<MapObject*> AllObjects();

/// Checks that cells and objects refer to each other, and that no list holds an object twice, or an object that is in
/// the pool.
void ExpectSoundBoard();
/// Checks that every object outside the pool is registered with the board.
void ExpectNoStrays();
/// Names something that still moves; empty if all objects stand on their cells and can be touched.
std::string WhatStillMoves();

constexpr const char* kNeedOfLand = "need of the land";
/// Returns how much curing the dead land of this map still needs after the powers in flight have landed.
int NeedOfLand();
bool ArePowersInTheAir();
bool WillRaidDarkenLand();  ///< true if a raid during skipped hours will darken land at the next load
bool IsAreaOpening();       ///< also true if an area will open as soon as the player sees the map

/// Returns the land, objects, balls, creatures and currencies that the client has.
Facts FactsOfClient();

void ExpectServerAgrees(const GameProto::Login_data& saved);
void ExpectStoreAgrees();
