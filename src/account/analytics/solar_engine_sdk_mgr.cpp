/*
 * Writes the steps and results of the second attribution service to the log. The two init
 * functions only announce themselves and start nothing, and the callbacks turn the codes and data
 * they are given into log lines.
 */
#include "account/analytics/solar_engine_sdk_mgr.h"

#include "core/build_settings.h"
#include "engine/base/debug.h"
#include "engine/base/json.h"

namespace {
constexpr std::pair<int, std::string_view> kInitResults[] = {{0, "热云SDK初始化成功"},
                                                             {101, "热云SDK未预初始化"},
                                                             {102, "热云appkey非法"},
                                                             {103, "热云context为null（仅Android生效）"},
                                                             {104, "热云distinct_id生成失败（仅Android生效）"}};
}

void SolarEngineSDKMgr::PreInitSdk() {
    Debug::Log("开始热云预初始化");
}

void SolarEngineSDKMgr::InitSdk() {
    Debug::Log("开始热云初始化");
}

std::string_view SolarEngineSDKMgr::appKey() {
    return BuildSettings::secondAttributionKey;
}

void SolarEngineSDKMgr::onInitCallback(int code) {
    Debug::LogFormat("热云回调返回值 code :{0}", code);
    // A code that is not in the table leaves just the line above.
    for (const auto& [result, words] : kInitResults) {
        if (result == code) Debug::LogError(words);
    }
}

void SolarEngineSDKMgr::attributionCallback(int code, const std::map<std::string, std::string>& attribution) {
    Debug::LogFormat("热云归因返回值 code :{0}", code);
    // Any code but 0 ends here, so the attribution data is logged only after a success, and only
    // if there is some.
    if (code != 0) {
        Debug::LogFormat("热云归因失败 Code:{0}", code);
        return;
    }
    Debug::Log("热云归因成功");
    if (attribution.empty()) return;
    // The map becomes one JSON object, with its keys in sorted order.
    Debug::LogWarning("热云归因结果 :" + boost::json::serialize(boost::json::value_from(attribution)));
}

void SolarEngineSDKMgr::GetDistinctCallBack(const Distinct& distinct) {
    Debug::LogFormat("热云自身 distinct_id: {0} \n distinct_id_type: {1}", distinct.distinct_id,
                     distinct.distinct_id_type);
}
