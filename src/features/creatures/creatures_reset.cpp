#include "core/app/feature_reset.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/monster_mgr.h"

void FeatureReset::Creatures(ResetMoment moment) {
    if (moment == ResetMoment::Reload) MonsterSkinModel::Clear();
    if (moment != ResetMoment::RollBack && moment != ResetMoment::SignOut) return;
    MonsterMgr::ClearMonsterLineUpData();
    MonsterSkinModel::Clear();
    if (moment != ResetMoment::SignOut) return;
    MonsterIllustrationMsgModel::Forget();
    SkinPiecesModel::Forget();
}
