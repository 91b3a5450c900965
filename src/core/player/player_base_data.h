#pragma once

#include <string>

namespace GameProto {
class Essential_data;
class Player_data;
}  // namespace GameProto

/// The part of a player's data that other players can see.
class PlayerBaseData {
public:
    PlayerBaseData() = default;
    /// If `player` is null, only the id is set, and the last logout is assumed to be a week ago.
    PlayerBaseData(int userID, const GameProto::Player_data* player, const GameProto::Essential_data& essential);

    int UserID() const { return userID; }
    const std::string& UserName() const { return userName; }
    int AvatarIcon() const { return avatarIcon; }  ///< ids of avatar and frame, packed into one number
    const std::string& AvatarUrl() const { return avatarUrl; }
    int VipLevel() const { return vipLevel; }
    int TrophyCount() const { return trophyCount; }
    int Level() const { return level; }
    int OfflineTime() const { return offlineTime; }  ///< server time of the last logout in seconds; 0 while online

    /// True if the player has been away for 30 days or more.
    bool IsInactive() const;

protected:
    int userID = 0;
    std::string userName;
    int avatarIcon = 0;
    std::string avatarUrl;
    int vipLevel = 0;
    int trophyCount = 0;
    int level = 0;
    int offlineTime = 0;
};
