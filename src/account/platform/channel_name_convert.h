#pragma once

#include <map>
#include <string>

/// Stores under the names that web services know them by.
class ChannelNameConvert {
public:
    /// Fills the table; further calls do nothing.
    static void InitChannelConvert();
    static std::map<std::string, std::string, std::less<>>& channelDic();
    /// The store lets the player choose how to pay.
    static bool ShowPayDialog();
};
