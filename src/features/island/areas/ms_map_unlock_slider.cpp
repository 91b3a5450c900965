#include "features/island/areas/ms_map_unlock_slider.h"

#include "engine/scene/register.h"

static const RegisterClass<MSMapUnlockSlider> registration;

void MSMapUnlockSlider::InitData(Point, RowPtr<GreenHillMapUnlockData>) {}  // STUB
void MSMapUnlockSlider::ClearPrefab() {}                                    // STUB
