/*
 * Keeps one table of store names, filled on demand, and checks the current store against a
 * separate list for the choice of payment.
 */
#include "account/platform/channel_name_convert.h"

#include <algorithm>

#include "account/platform/zorv_game_call_native.h"
#include "engine/base/debug.h"

// Empty until InitChannelConvert has run, so a lookup before that finds nothing. With std::less<>,
// a string_view can be looked up without making a string.
std::map<std::string, std::string, std::less<>>& ChannelNameConvert::channelDic() {
    static std::map<std::string, std::string, std::less<>> channels;
    return channels;
}

void ChannelNameConvert::InitChannelConvert() {
    // The table itself is the mark that the work is done, so no separate flag is needed.
    if (!channelDic().empty()) return;
    Debug::LogWarning("版本控制新增推广变量");
    channelDic() = {
        {"ios", "ios"},           {"zorv_tt", "tt"},    {"zorv_ks", "ks"},      {"zorv_gdt", "gdt"},
        {"zorv_ry", "ry"},        {"taptap", "taptap"}, {"hykb", "hykb"},       {"tencent", "tencent"},
        {"huawei", "huawei"},     {"oppo", "oppo"},     {"vivo", "vivo"},       {"xiaomi", "mi"},
        {"bilibili", "bilibili"}, {"qihoo", "qihoo"},   {"jiuyou", "aligames"}, {"meizu", "mz"},
        {"m4399", "m4399"},       {"honor", "honor"},
    };
}

bool ChannelNameConvert::ShowPayDialog() {
    constexpr std::string_view kWithChoice[] = {"zorv_tt", "zorv_ks", "zorv_gdt", "zorv_ry", "taptap", "hykb"};
    // Compares the store's own name, not the translated one, so InitChannelConvert need not have
    // run: "taptap" gives true, "huawei" false.
    return std::ranges::count(kWithChoice, ZorvGameCallNative::GetChannelName()) > 0;
}
