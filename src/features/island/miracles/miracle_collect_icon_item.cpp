#include "features/island/miracles/miracle_collect_icon_item.h"

#include "engine/scene/register.h"

static const RegisterClass<MiracleCollectIconItem> registration;

void MiracleCollectIconItem::Init(MapObject&) {}  // STUB
