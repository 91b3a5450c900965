/*
 * Keeps the ticket count in a file-local variable and registers it as a currency whose change
 * callback goes through the same setter as direct calls.
 */
#include "features/anniversary/firework_activity_model.h"

#include "core/player/currency.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"

static constinit int fireworkIcon = 0;

static const RegisterCurrency tickets{
    DMDataID::FireWorkTicket,
    {.icon = "fire_icon_big", .count = FireworkActivityModel::FireworkIcon, .change = [](int n) {
         FireworkActivityModel::SetFireworkIcon(FireworkActivityModel::FireworkIcon() + n);
     }}};

int FireworkActivityModel::FireworkIcon() {
    return fireworkIcon;
}
void FireworkActivityModel::SetFireworkIcon(int count) {
    // Taken before the count is overwritten, because listeners get the difference: going from 5 to
    // 3 sends -2.
    const int change = count - fireworkIcon;
    fireworkIcon = count;
    PlayerModel::Data().Event_FireworkChange(change);
}

void FireworkActivityModel::PurchaseSucceedCallBack(const GameProto::Server_send_purchase_reward&) {}  // STUB
