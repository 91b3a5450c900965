/*
 * Switches a badge between a medal for ranks 1 to 3 and a text for other values, where kNotRanked
 * reads "--".
 */
#include "features/social/show_rand_level_msg.h"

#include "core/app/global_variable.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"

template class RegisterClass<ShowRandLevelMsg>;

void ShowRandLevelMsg::Init(int rank) {
    const bool hasMedal = rank >= 1 && rank <= 3;
    specialImage->Object().SetActive(hasMedal);
    defaultImage->Object().SetActive(!hasMedal);
    myRandText->Object().SetActive(!hasMedal);
    if (hasMedal) specialImage->SetPicture(GlobalVariable::GetRankSprite(rank));
    // Also set under a medal, where the text is hidden.
    myRandText->SetText(rank == kNotRanked ? "--" : TextOf(rank));
}
