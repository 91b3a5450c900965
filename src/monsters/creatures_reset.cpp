/*
 * Clears the creatures' data as far as the moment demands: a reload drops the skins, a rollback
 * also the line-ups, and signing out the handbook, merge activity and skin pieces too.
 */
#include "core/app/feature_reset.h"
#include "monsters/handbook/monster_illustration_msg_model.h"
#include "monsters/merge_activity/monster_merge_activity_model.h"
#include "monsters/monster_mgr.h"
#include "monsters/skin_pieces/skin_pieces_model.h"
#include "monsters/skins/monster_skin_model.h"

void FeatureReset::Creatures(ResetMoment moment) {
    if (moment == ResetMoment::Reload) MonsterSkinModel::Clear();
    if (moment != ResetMoment::RollBack && moment != ResetMoment::SignOut) return;
    MonsterMgr::ClearMonsterLineUpData();
    MonsterSkinModel::Clear();
    // A rollback stops here.
    if (moment != ResetMoment::SignOut) return;
    MonsterIllustrationMsgModel::Forget();
    MonsterMergeActivityModel::Forget();
    SkinPiecesModel::Forget();
}
