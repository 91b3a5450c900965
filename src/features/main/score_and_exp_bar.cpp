#include "features/main/score_and_exp_bar.h"

#include "engine/scene/register.h"

static const RegisterClass<ScoreAndExpBar> registration;
