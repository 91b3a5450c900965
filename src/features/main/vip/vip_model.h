#pragma once

#include <map>
#include <string>
#include <vector>

#include "features/main/vip/vip_shop.h"

class MapObject;
struct PrivilegeGiftData;

namespace GameProto {
class Login_data;
class Vip_reward_data;
class Vip_shop_data;
}  // namespace GameProto

/// The VIP shop, and the privileges and gifts of the VIP levels. `PlayerData` holds the player's VIP level and score.
class VIPModel : public VIPShop {
public:
    using Rewards = std::map<int, int>;  ///< counts by item

    static constinit Event<void()> Event_PlayVipButtonAnim;
    static constinit Event<void()> Event_LevelChange;

    static void RegistrationEvent();
    static void InitDataFromServer();
    static void RequestMsgIDFinish(const GameProto::Login_data& response);
    static void Event_VIPLevelChange(int level);

    static int MaxVipLevel();

    /// Fills `VIPPrivilegeDesList` and `VIPPrivilegeGiftList` for this level.
    static void RefreshVIPPrivilegeData(int vipLevel);
    static const std::vector<std::string>& VIPPrivilegeDesList();
    static const std::vector<PrivilegeGiftData>& VIPPrivilegeGiftList();

    // --- gifts that appear on the home map. The game never calls `DistributeReward`, because the gifts of a VIP level
    // come by mail.
    static void GetUnAccalimedDataFromServer(const GameProto::Vip_reward_data& data);
    static void GetVipRewards(int level);
    static void DistributeReward();
    static void SendVipReward(const Rewards& reward);
    /// Puts the gifts on the board, and returns them in `mapObjectList`. If the board has no room for a gift, adds the
    /// gift's id to `trophyBallList` instead.
    static void AddMapObjectEnterSence(const Rewards& allData, std::vector<MapObject*>& mapObjectList,
                                       std::vector<int>& trophyBallList);

private:
    static void InitData(const GameProto::Vip_shop_data* serverShopData);
};
