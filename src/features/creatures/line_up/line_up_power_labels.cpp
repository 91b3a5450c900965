/*
 * Writes a line-up's combat power and a percentage bonus into labels. The overload for the
 * player's own line-up works out both numbers and passes them to the other one, which formats
 * them.
 */
#include "features/creatures/line_up/line_up_power_labels.h"

#include <cmath>

#include "core/app/global_variable.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "features/handbook/handbook_model.h"

void ShowLineUpPower(std::span<PlunderLineUpData* const> lineUp, Label& powerText, Label& bonusText, Label* both) {
    // Turns a fraction into a percentage with at most two decimals: 0.12346 becomes 1234.6, is
    // rounded to 1235 and ends as 12.35.
    const double percent = std::round(static_cast<double>(HandbookModel::HandbookBonus()) * 10'000) / 100;
    ShowLineUpPower(GlobalVariable::GetOwnerLineupCombat(lineUp), percent, powerText, bonusText, both);
}

void ShowLineUpPower(int power, double bonusPercent, Label& powerText, Label& bonusText, Label* both) {
    const std::string shownPower = GlobalVariable::IntToString(static_cast<float>(power));
    if (both) both->SetText(Format("{0} <size=18>+{1}%</size>", shownPower, bonusPercent));
    powerText.SetText(shownPower);
    bonusText.SetText(Format("+{0}%", bonusPercent));
    // Also shows the label again when a line-up that was empty before gets some power.
    bonusText.Object().SetActive(power != 0);
}
