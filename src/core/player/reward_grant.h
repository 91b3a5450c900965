#pragma once

#include <optional>
#include <vector>

#include "core/scene/show_object_data.h"

class GetObjectUICtrl;
class HideRewardUICtrl;
class MapObject;

/// Gives the player rewards: amounts change at once, board objects come in one trophy ball on the home map, which may
/// wait there for him.
class RewardGrant {
public:
    /// Returns the popup that shows the reward, none unless it is asked for. With a report the server hears of the
    /// ball, which then stays on the anniversary map if the player is there; of lists that the server sent itself it
    /// must not hear.
    static GetObjectUICtrl* AddPlayerData(const std::vector<CommonRewardData>& data, bool showGetUI,
                                          bool sendTrophyToServer);
    /// Gives rewards and shows them in the popup for hidden rewards.
    static HideRewardUICtrl* AddHidePlayerData(const std::vector<CommonRewardData>& data, bool showGetUI,
                                               bool sendTrophyToServer);

    struct Granted {
        MapObject* trophyBall = nullptr;         ///< none while it waits
        std::optional<ShowObjectData> currency;  ///< the last line that was one
        std::vector<int> trophies;               ///< what is in the ball
    };
    /// Always with the popup, never with a report.
    static Granted AddPlayerData(const std::vector<CommonRewardData>& data);

    static bool IsAmount(int id);  ///< a currency or a skin piece; anything else is a board object
    /// Gives the player the amounts among the rewards.
    static void GrantAmounts(const std::vector<CommonRewardData>& rewards);
    /// The board objects among them, each as often as it is given; a count may be the server's and is cut.
    static std::vector<int> ObjectsOf(const std::vector<CommonRewardData>& rewards);

    /// The popup of obtained items; null before the assets are there.
    static GetObjectUICtrl* ShowObtained(std::vector<ShowObjectData> lines);
};
