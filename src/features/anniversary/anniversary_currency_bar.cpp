#include "features/anniversary/anniversary_currency_bar.h"

#include "engine/scene/register.h"

static const RegisterClass<AnniversaryCurrencyBar> registration;

void AnniversaryCurrencyBar::PlayFlyInAnimationFromMap(const MapObject&, int) {}  // STUB
