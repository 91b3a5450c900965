#include "core/app/feature_reset.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/major_festival_glory_model.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/merge_activity/monster_merge_activity_model.h"
#include "features/festival/monthly_activity_model.h"

void FeatureReset::Festival(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    ExchangeActivityModel::Forget();
    HappyForwardModel::Forget();
    MonsterMergeActivityModel::Forget();
    MonthlyActivityModel::Forget();
    MajorFestivalsModel::Forget();
    MajorFestivalsChapterModel::Forget();
    MajorFestivalsLotteryModel::Forget();
    MajorFestivalGloryModel::Forget();
}
