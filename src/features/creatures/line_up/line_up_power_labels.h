#pragma once

#include <span>

class Label;
struct PlunderLineUpData;

/// Shows the combat power of the player's line-up and the player's handbook bonus. The optional label `both` gets both
/// texts. Its layout must make it invisible: it only reserves space for the other two labels.
void ShowLineUpPower(std::span<PlunderLineUpData* const> lineUp, Label& powerText, Label& bonusText,
                     Label* both = nullptr);
/// Shows a given power and bonus, for example of another player.
void ShowLineUpPower(int power, double bonusPercent, Label& powerText, Label& bonusText, Label* both = nullptr);
