/*
 * Gives the effect calls empty bodies, so callers can start or end effects without anything being
 * shown or any argument being read; RemoveTrailVFX therefore accepts null.
 */
#include "assets/vfx_mgr.h"

void VFXMgr::RemoveTrailVFX(SceneObject*) {}

void VFXMgr::PlayGetResourceVFX(Vec3, std::string_view) {}

void VFXMgr::Clear() {}
void VFXMgr::PlayTrailVFX(SceneObject&, std::string_view) {}
void VFXMgr::PlayBatterballVFX(Vec3, std::string_view) {}
void VFXMgr::PlayGetObject(Vec3) {}
void VFXMgr::PlayLotteryProgressVFX(Vec3) {}
void VFXMgr::RemoveShowObject() {}
void VFXMgr::PlayReleaseEffectVFX(MapObject&) {}
void VFXMgr::PlayActivityCheckVFX(Vec3) {}
void VFXMgr::PlayDonationUpgradeVFX(Vec3) {}
void VFXMgr::PlayHandbookItemUnlockingVFX(SceneObject&) {}
void VFXMgr::PlayPassChapterVFX(Vec3) {}
