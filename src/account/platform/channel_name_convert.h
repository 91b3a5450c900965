#pragma once

#include <map>
#include <string>

/// The names by which web services know the stores.
class ChannelNameConvert {
public:
    /// Fills the table. Later calls do nothing.
    static void InitChannelConvert();
    static std::map<std::string, std::string, std::less<>>& channelDic();
    /// True if the store lets the player choose a way to pay.
    static bool ShowPayDialog();
};
