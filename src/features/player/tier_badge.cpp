/*
 * Looks up the grade of a trophy count through GlobalVariable and puts its sprite and level into
 * the badge.
 */
#include "features/player/tier_badge.h"

#include "core/app/global_variable.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"

template class RegisterClass<TierBadge>;

void TierBadge::Show(int trophies) {
    const PlunderGrade grade = GlobalVariable::GetPlunderGrade(trophies);
    segmentImage->SetPicture(grade.sprite);
    segmentLevelText->SetText(grade.level);
}
