#pragma once

#include <optional>
#include <vector>

#include "core/scene/show_object_data.h"

class GetObjectUICtrl;
class HideRewardUICtrl;
class MapObject;

/// Gives the player rewards. Amounts change at once. Board objects are put into one trophy ball on the home map, which
/// waits there if the player is elsewhere.
class RewardGrant {
public:
    /// Returns the popup that shows the rewards, or null without `showGetUI`. With `sendTrophyToServer`, the ball is
    /// reported to the server, and appears on the anniversary map if the player is there. Never set it for rewards that
    /// the server itself has sent.
    static GetObjectUICtrl* AddPlayerData(const std::vector<CommonRewardData>& data, bool showGetUI,
                                          bool sendTrophyToServer);
    /// Gives rewards and shows them in the popup for hidden rewards.
    static HideRewardUICtrl* AddHidePlayerData(const std::vector<CommonRewardData>& data, bool showGetUI,
                                               bool sendTrophyToServer);

    struct Granted {
        MapObject* trophyBall = nullptr;         ///< null if the player is elsewhere and the ball waits on the home map
        std::optional<ShowObjectData> currency;  ///< the last currency among the rewards
        std::vector<int> trophies;               ///< contents of the ball
    };
    /// Gives the rewards, always shows the popup, and never reports the ball to the server.
    static Granted AddPlayerData(const std::vector<CommonRewardData>& data);

    static bool IsAmount(int id);  ///< true for currencies and skin pieces; all other ids are board objects
    /// Gives the player the currencies and skin pieces among the rewards.
    static void GrantAmounts(const std::vector<CommonRewardData>& rewards);
    /// Returns the ids of the board objects among the rewards, one for each piece. Large counts are cut, since they may
    /// come from the server.
    static std::vector<int> ObjectsOf(const std::vector<CommonRewardData>& rewards);

    /// Shows the popup of obtained items. Returns null if the assets are not loaded yet.
    static GetObjectUICtrl* ShowObtained(std::vector<ShowObjectData> lines);
};
