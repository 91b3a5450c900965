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

/// What the player's VIP level offers: the VIP shop, the list of privileges and the gifts. Level and score themselves
/// are kept by `PlayerData`.
class VIPModel : public VIPShop {
public:
    using Rewards = std::map<int, int>;  ///< counts by item

    static constinit Event<void()> Event_PlayVipButtonAnim;
    static constinit Event<void()> Event_LevelChange;

    static void RegistrationEvent();
    static void InitDataFromServer();
    static void RequestMsgIDFinish(const GameProto::Login_data& response);
    static void Clear();
    static void Event_VIPLevelChange(int level);

    static int MaxVipLevel() { return maxVipLevel; }
    static void SetMaxVipLevel(int level) { maxVipLevel = level; }

    /// Fills the two lists below for this level.
    static void RefreshVIPPrivilegeData(int vipLevel);
    static const std::vector<std::string>& VIPPrivilegeDesList();
    static const std::vector<PrivilegeGiftData>& VIPPrivilegeGiftList();

    // --- gifts that appear on the home map. Not used at present: the gifts of a level come by mail.
    static void GetUnAccalimedDataFromServer(const GameProto::Vip_reward_data& data);
    static void GetVipRewards(int level);
    static void DistributeReward();
    static void SendVipReward(const Rewards& reward);
    /// Puts the gifts on the board. The ids of those that find no room are added to `trophyBallList`.
    static void AddMapObjectEnterSence(const Rewards& allData, std::vector<MapObject*>& mapObjectList,
                                       std::vector<int>& trophyBallList);

private:
    static void InitData(const GameProto::Vip_shop_data* serverShopData);

    static constinit int maxVipLevel;
};
