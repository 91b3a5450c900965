#pragma once

#include <string>
#include <vector>

#include "game/kept.h"

class MapObject;

namespace GameProto {
class Login_data;
class Map_object_data;
}  // namespace GameProto

/// Returns all registered objects except floating leaves. Purifying powers are never registered.
std::vector<MapObject*> AllObjects();

/// Checks that cells and objects refer to each other, and that no list holds pooled or duplicate objects.
void ExpectSoundBoard();
/// Checks that every object outside the pool is registered with the board, except leaves, purifying powers and copies.
void ExpectNoStrays();
/// Returns what still moves on the board; empty if all objects stand on their cells and can be touched.
std::string WhatStillMoves();

constexpr const char* kNeedOfLand = "need of the land";
/// Returns how much purifying power the dead land still needs, besides the powers that are already in flight.
int NeedOfLand();
bool ArePowersInTheAir();
bool WillRaidDarkenLand();  ///< true on the home map if its next load will darken land because of a raid
bool IsAreaOpening();       ///< also true if an area will open once the player is on the home map

/// Describes the land, objects, balls, creatures, currencies and experience as the client knows them.
Facts FactsOfClient();
/// Describes all fields of the message except those that the passing time or a load changes.
std::string Told(GameProto::Map_object_data object);
void AddBall(Facts& facts, int index, const GameProto::Map_object_data& ball);
/// Lists the fields in which two texts of `Told` differ. Returns "" for other texts.
std::string DifferentFields(const std::string& object, const std::string& expected);

void ExpectServerAgrees(const GameProto::Login_data& saved);
void ExpectStoreAgrees();
