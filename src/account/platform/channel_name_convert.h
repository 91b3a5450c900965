#pragma once

#include <map>
#include <string>

/// Translates the names of stores into those that web services use.
class ChannelNameConvert {
public:
    /// Fills `channelDic`. Later calls do nothing.
    static void InitChannelConvert();
    static std::map<std::string, std::string, std::less<>>& channelDic();
    /// True if the store lets the player choose a way to pay.
    static bool ShowPayDialog();
};
