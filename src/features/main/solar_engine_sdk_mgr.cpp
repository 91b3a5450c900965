/*
 * Writes a log line for each of the two initialisation steps and discards the events and purchases
 * passed to it, so callers get no result or error.
 */
#include "features/main/solar_engine_sdk_mgr.h"

#include "core/log/debug.h"

void SolarEngineSDKMgr::PreInitSdk() {
    Debug::Log("开始热云预初始化");
}

void SolarEngineSDKMgr::InitSdk() {
    Debug::Log("开始热云初始化");
}

void SolarEngineSDKMgr::ReportEvent(std::string_view) {}  // STUB

void SolarEngineSDKMgr::ReportEvent(std::string_view, std::string_view, std::string_view) {}  // STUB

void SolarEngineSDKMgr::ReportPurchaseEvent(std::string_view, std::string_view, double, std::string_view,
                                            std::string_view) {}
