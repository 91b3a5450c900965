#pragma once

/// What an object is in a battle that is played step by step.
class BattlePiece {};
