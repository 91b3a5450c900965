/*
 * Empties both handbook models when the player signs out; other reset moments change nothing here.
 */
#include "core/app/feature_reset.h"
#include "features/handbook/hand_book_reward_model.h"
#include "features/handbook/handbook_model.h"

void FeatureReset::Handbook(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    HandbookModel::Clear();
    HandBookRewardModel::Clear();
}
