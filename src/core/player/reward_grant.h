#pragma once

#include <optional>
#include <vector>

#include "core/scene/show_object_data.h"

class GetObjectUICtrl;
class HideRewardUICtrl;
class MapObject;

/// Gives the player rewards: changes the amounts of currencies, and puts board objects into a trophy ball, usually on
/// the home map.
class RewardGrant {
public:
    /// Gives the rewards. Returns the popup that shows them; null if `showGetUI` is false or the popup is not loaded
    /// yet. If `sendTrophyToServer` is true, reports the trophy ball to the server, and creates the ball on the
    /// anniversary map if the player is there. Pass false for rewards that the server has sent, because the server
    /// already has their ball.
    static GetObjectUICtrl* AddPlayerData(const std::vector<CommonRewardData>& data, bool showGetUI,
                                          bool sendTrophyToServer);
    /// Like `AddPlayerData`, but shows the rewards in the popup that reveals them with an animation.
    static HideRewardUICtrl* AddHidePlayerData(const std::vector<CommonRewardData>& data, bool showGetUI,
                                               bool sendTrophyToServer);

    struct Granted {
        MapObject* trophyBall = nullptr;         ///< null if `trophies` is empty, or the player is not on the home map
        std::optional<ShowObjectData> currency;  ///< the last currency among the rewards
        std::vector<int> trophies;               ///< ids of the objects in the ball
    };
    /// Gives the rewards and shows the popup, unless the list is empty. Never reports the ball to the server.
    static Granted AddPlayerData(const std::vector<CommonRewardData>& data);

    static bool IsAmount(int id);  ///< true for currencies and skin pieces; all other ids are board objects
    /// Gives the player the currencies and skin pieces among the rewards.
    static void GrantAmounts(const std::vector<CommonRewardData>& rewards);
    /// Returns the ids of the board objects among the rewards, each id as often as its count says. Very large counts
    /// are limited.
    static std::vector<int> ObjectsOf(const std::vector<CommonRewardData>& rewards);

    /// Shows the popup of obtained items. Returns null if the popup is not loaded yet.
    static GetObjectUICtrl* ShowObtained(std::vector<ShowObjectData> lines);
};
