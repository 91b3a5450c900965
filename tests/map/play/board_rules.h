#pragma once

#include <map>
#include <string>
#include <vector>

#include "protocol/forward.h"

class MapObject;

/// All that is registered, saved or not; no powers, and nothing that the wind carries past.
std::vector<MapObject*> AllObjects();

/// Cells and objects agree about each other, and the lists name nothing twice and nothing that rests in a pool.
void ExpectSoundBoard();
/// All that is out of its pool is known to the board.
void ExpectNoStrays();
/// Empty when all objects stand on their cells, ready to be touched.
std::string WhatStillMoves();

/// What a player would miss if it changed, by where it is: land, objects, balls, creatures and currencies.
using BoardFacts = std::map<std::string, std::string>;
BoardFacts FactsOfClient();
void ExpectSameFacts(const BoardFacts& actual, const BoardFacts& expected, const std::string& whoExpects);

void ExpectServerAgrees(const GameProto::Login_data& saved);
void ExpectStoreAgrees();
