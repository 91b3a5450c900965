/*
 * Gives the base bar its number label, which must be set.
 */
#include "features/main/score_and_exp_bar.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"

static const RegisterClass<ScoreAndExpBar> registration;

Label& ScoreAndExpBar::Number() {
    return *scoreValueText;
}
