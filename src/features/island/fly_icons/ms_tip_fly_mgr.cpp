/*
 * Defines both flight functions with empty bodies, so a call shows no icon and never runs its
 * callback.
 */
#include "features/island/fly_icons/ms_tip_fly_mgr.h"

void MSTipFlyMgr::PlayFlyAnimations(std::string_view, int, Vec3, Vec3, MSTipFlyType,
                                    std::function<void(MSTipFlyMessage&)>) {}
void MSTipFlyMgr::HappyPlayFlyAnimations(std::string_view, int, Vec3, Vec3, MSTipFlyType,
                                         std::function<void(MSTipFlyMessage&)>) {}
