#pragma once

/// A side in a fight. Also used for the winner: `None` then means that the fight is undecided.
enum class FightingCamp : int { None, PlayerCamp, EnemyCamp };

/// The two kinds of battles that `BattleSystem` runs: attacks of an alliance on a boss, and challenges in the arena.
enum class BattleType : int { None, LegueBoss, PlunderBattle };
