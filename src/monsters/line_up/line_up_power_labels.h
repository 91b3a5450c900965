#pragma once

#include <span>

class Label;
struct PlunderLineUpData;

/// Writes the combat power of the player's line-up and his handbook's bonus. `both` says them together, which gives the
/// other two labels their room.
void ShowLineUpPower(std::span<PlunderLineUpData* const> lineUp, Label& powerText, Label& bonusText,
                     Label* both = nullptr);
/// Shows a power and a bonus that the caller knows, from anybody's line-up.
void ShowLineUpPower(int power, double bonusPercent, Label& powerText, Label& bonusText, Label* both = nullptr);
