/*
 * Empties the task model at sign-out; other reset moments leave it unchanged.
 */
#include "core/app/feature_reset.h"
#include "features/tasks/task_model.h"

void FeatureReset::Tasks(ResetMoment moment) {
    if (moment == ResetMoment::SignOut) TaskModel::Clear();
}
