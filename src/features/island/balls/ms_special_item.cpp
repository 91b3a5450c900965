#include "features/island/balls/ms_special_item.h"

#include "engine/scene/register.h"

static const RegisterClass<MSSpecialItem> registration;

void MSSpecialItem::Init(const TimeFormData&) {}  // STUB
