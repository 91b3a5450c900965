/*
 * Withholds a currency amount until release or destruction, and sums per currency what is held.
 */
#include "core/player/reserved.h"

#include <map>

#include "core/player/player_data.h"
#include "core/player/player_model.h"

namespace {

std::map<int, int>& Amounts() {
    static std::map<int, int> amounts;
    return amounts;
}

}  // namespace

Reserved::Reserved(int currency, int amount, bool isTaken) : currency(currency), amount(amount), isTaken(isTaken) {
    // On refusal the object holds 0, so its release gives nothing back.
    if (!isTaken && !PlayerModel::Data().Withhold(currency, amount)) this->amount = 0;
    Amounts()[currency] += this->amount;
}

Reserved::~Reserved() {
    Release();
}

void Reserved::Release() {
    Amounts()[currency] -= amount;
    // Zeroed so that the destructor, running after an explicit release, subtracts nothing twice.
    const int withheld = std::exchange(amount, 0);
    if (!isTaken) PlayerModel::Data().Withhold(currency, -withheld);
}

int Reserved::Of(int currency) {
    const auto found = Amounts().find(currency);
    return found == Amounts().end() ? 0 : found->second;
}
