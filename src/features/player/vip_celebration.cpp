#include "features/player/vip_celebration.h"

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

void CelebrateVipLevelSince(int levelBefore) {
    if (PlayerModel::Data().VipLevel() <= levelBefore) return;
    UIMgr::ShowUI("VIPLevelUpUI");
    CommonObjectMgr::RemoveUIToList("VIPLevelUpUI");  // or the window would open a second time
}
