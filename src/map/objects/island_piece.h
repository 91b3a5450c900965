#pragma once

/// What an object is on the island.
class IslandPiece {};
