/*
 * Gives the three flight calls empty bodies: they return at once, whatever the arguments are,
 * create no icons, and don't run the callback.
 */
#include "features/island/ms_tip_fly_mgr.h"

void MSTipFlyMgr::PlayFlyAnimations(std::string_view, int, Vec3, Vec3, MSTipFlyType,
                                    std::function<void(MSTipFlyMessage&)>) {}
void MSTipFlyMgr::HappyPlayFlyAnimations(std::string_view, int, Vec3, Vec3, MSTipFlyType,
                                         std::function<void(MSTipFlyMessage&)>) {}
void MSTipFlyMgr::PlayRealFlyAnimations(std::string_view, int, Vec3, Vec3, MSTipFlyType,
                                        std::function<void(MSTipFlyMessage&)>) {}  // STUB
