/*
 * Turns a gain of gems into a swarm of icons and keeps the number in step with the player's data.
 * The swarm is only decoration: the amount is read from the player model on each refresh, not
 * added up from the icons.
 */
#include "ui/currency_bars/gem_bar.h"

#include <cmath>

#include "assets/sound/sound_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/tip_fly_message.h"

template class RegisterClass<GemBar>;

// Grows with the logarithm to base 1.05, so large gains do not flood the screen: 20 gems give 6
// icons, 100 give 39. Small gains come out at 0 or below and are raised to 1. The logarithm needs
// a positive number, hence the early return.
static int IconsFor(int gems) {
    if (gems <= 0) return 1;
    return std::max(1, static_cast<int>(std::floor(std::log(static_cast<float>(gems)) / std::log(1.05f) - 55)));
}

void GemBar::FirstStep() {
    Follow(PlayerModel::Data().Event_DiamondChange);
}

void GemBar::Follow(Event<void(int)>& amountChanged) {
    // A loss rolls the number down, while a gain or a change of 0 sets it at once, without waiting
    // for icons.
    amountChanged.Add(
        this, [this](int change) { change < 0 ? RefreshValueWithAnimation() : RefreshValueWithoutAnimation(); });
    CurrencyBar::FirstStep();
}

int GemBar::Amount() const {
    return PlayerModel::Data().CurrentGem();
}

void GemBar::PlayFlyInAnimationFromUIElement(const Image& uiElement, int changeCount) {
    const TipFlyMessage start = TipFlyMessage::From(uiElement);
    PlayFlyInAnimation(start.startPos, start.iconName, changeCount);
}

void GemBar::PlayFlyInAnimation(Vec3 position, std::string_view iconName, int changeCount) {
    const TipFlyMessage message =
        Addressed({.startPos = position, .iconName = std::string(iconName)}, IconsFor(changeCount));
    // The count is now the number of icons, no longer the number of gems.
    for (int i = 0; i < message.count; ++i) AnimMgr::PlayTipFlyGemAnimation(message);
}

void GemBar::PlayArrivalSound() {
    SoundMgr::PlayGetCrystal();
}
