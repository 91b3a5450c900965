#include "assets/vfx_mgr.h"

void VFXMgr::RemoveTrailVFX(SceneObject*) {}

void VFXMgr::PlayGetResourceVFX(Vec3, std::string_view) {}

void VFXMgr::Clear() {}
