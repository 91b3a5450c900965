#include "core/player/unanswered/reserved.h"

#include <map>

#include "core/player/player_data.h"
#include "core/player/player_model.h"

namespace {

std::map<int, int>& Amounts() {
    static std::map<int, int> amounts;
    return amounts;
}

/// Raises the event of the currency, so that labels show the full amount again.
void ShowAgain(int currency) {
    PlayerData& player = PlayerModel::Data();
    if (DMDataID{currency} == DMDataID::Gold) player.Event_GoldChange(0);
    if (DMDataID{currency} == DMDataID::Stone) player.Event_StoneChange(0);
    if (DMDataID{currency} == DMDataID::Gem) player.Event_DiamondChange(0);
}

}  // namespace

Reserved::Reserved(int currency, int amount, bool isTaken) : currency(currency), amount(amount), isTaken(isTaken) {
    if (!isTaken && !PlayerModel::Data().Withhold(currency, amount)) this->amount = 0;
    Amounts()[currency] += this->amount;
}

Reserved::~Reserved() {
    GiveBack();
}

void Reserved::GiveBack() {
    Amounts()[currency] -= amount;
    const int withheld = std::exchange(amount, 0);
    if (!isTaken) PlayerModel::Data().Withhold(currency, -withheld);
}

void Reserved::Release() {
    GiveBack();
    if (!isTaken) ShowAgain(currency);
}

int Reserved::Of(int currency) {
    const auto found = Amounts().find(currency);
    return found == Amounts().end() ? 0 : found->second;
}
