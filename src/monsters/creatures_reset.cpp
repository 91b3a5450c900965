#include "core/app/feature_reset.h"
#include "monsters/monster_mgr.h"
#include "monsters/skins/monster_skin_model.h"

void FeatureReset::Creatures(ResetMoment moment) {
    if (moment == ResetMoment::Reload) MonsterSkinModel::Clear();
    if (moment == ResetMoment::RollBack || moment == ResetMoment::SignOut) MonsterMgr::ClearMonsterLineUpData();
    // STUB: forget the player at ResetMoment::SignOut
}
