#include "features/main/solar_engine_sdk_mgr.h"

#include "core/debug.h"

void SolarEngineSDKMgr::PreInitSdk() {
    Debug::Log("开始热云预初始化");
}
