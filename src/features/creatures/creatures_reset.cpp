/*
 * Drops the creatures' data at a reset: nothing on a lost connection, only the skins on a reload,
 * and the line-up as well at any other moment.
 */
#include "core/app/feature_reset.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/monster_mgr.h"

void FeatureReset::Creatures(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) return;
    if (moment != ResetMoment::Reload) MonsterMgr::ClearMonsterLineUpData();
    MonsterSkinModel::Clear();
}
