/*
 * Registers the component for points on the map through a static object.
 */
#include "features/festival/happy_score_item.h"

#include "engine/scene/register.h"

static const RegisterClass<HappyScoreItem> registration;
