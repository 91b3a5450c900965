/*
 * Holds back the price of an open request and keeps, per currency, the sum of all open prices.
 * Construction withholds the price; afterwards `Pay` takes it for good or `Release` returns it,
 * and both zero the amount, so that the destructor then returns nothing. A currency that
 * `PlayerData::Withhold` does not handle is changed directly instead.
 */
#include "core/player/unanswered/reserved.h"

#include <map>

#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "protocol/messages.h"

namespace {

std::map<DMDataID, int>& Amounts() {
    static std::map<DMDataID, int> amounts;
    return amounts;
}

/// Raises the event of the currency, so that labels show the full amount again.
void ShowAgain(DMDataID currency) {
    PlayerData& player = PlayerModel::Data();
    if (currency == DMDataID::Gold) player.Event_GoldChange(0);
    if (currency == DMDataID::Stone) player.Event_StoneChange(0);
    if (currency == DMDataID::Gem) player.Event_DiamondChange(0);
}

}  // namespace

Reserved::Reserved(DMDataID currency, int amount, bool isTaken) : currency(currency), amount(amount), isTaken(isTaken) {
    Withhold(amount);
}

Reserved::~Reserved() {
    Withhold(-amount);
}

// A negative price gives back. Where the player's data does not withhold, a price of 30 is taken
// as a change of -30 and returned as one of 30.
void Reserved::Withhold(int price) {
    Amounts()[currency] += price;
    if (isTaken || price == 0 || PlayerModel::Data().Withhold(currency, price)) return;
    ComUtil::ChangeDirectModificationData(currency, -price);
}

void Reserved::Pay() {
    const int price = std::exchange(amount, 0);
    Amounts()[currency] -= price;
    // Gold, stone and gems are given back first, because taking them must raise their events. All else is already paid.
    if (price == 0 || !PlayerModel::Data().Withhold(currency, -price)) return;
    ComUtil::ChangeDirectModificationData(currency, -price);
}

void Reserved::Release() {
    Withhold(-std::exchange(amount, 0));
    if (!isTaken) ShowAgain(currency);
}

int Reserved::Of(DMDataID currency) {
    const auto found = Amounts().find(currency);
    return found == Amounts().end() ? 0 : found->second;
}

bool Reserved::IsAccepted(const google::protobuf::Message* reply) {
    // A null reply, or one without a `status` field, counts as accepted.
    const auto* status = reply ? reply->GetDescriptor()->FindFieldByName("status") : nullptr;
    return !status || reply->GetReflection()->GetEnumValue(*reply, status) == GameProto::GAME_COMMON_STATUS_SUCCESS;
}
