#pragma once

/// The side of a creature in a fight; of a finished fight, the side that won.
enum class FightingCamp : int { None, PlayerCamp, EnemyCamp };

/// How the attacker's kind stands to its victim's.
enum class RestraintRelationship : int { None, Restraint, Berestraint };

/// What a frame-stepped battle is fought for: against the league's boss, or as a challenge in the arena.
enum class BattleType : int { None, LegueBoss, PlunderBattle };
