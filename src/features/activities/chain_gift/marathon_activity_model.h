#pragma once

#include <memory>
#include <vector>

#include "core/player/player_state.h"
#include "core/time/owned_timer.h"
#include "engine/base/event.h"

namespace ConfProto {
class Chain_Package_Item;
}

namespace GameProto {
class Chain_package_activity_config;
class Get_chain_gift_activity_data_response;
class Server_send_purchase_reward;
}  // namespace GameProto

/// One step of the chain gift.
struct MarathonActivityRewardData {
    int selfIndex = 0;
    int maxIndex = 10;
    bool buyState = false;  ///< taken
    bool unLock = false;    ///< true for the taken steps and the next one
    std::shared_ptr<const ConfProto::Chain_Package_Item> item;
};

/// The chain of gifts: free steps and steps for real money, which the player has to take in order.
class MarathonActivityModel {
public:
    static constinit inline Event<void()> Event_RefreshData;

    static void Initialize();
    static void Event_Chain_package_activity_configHandler(const GameProto::Chain_package_activity_config& config);
    static void RequestActivityData();
    static void InitFromServer(const GameProto::Get_chain_gift_activity_data_response& response);
    /// Removes the activity and its entrance. Call this if the server has closed the activity or the player's level is
    /// too low.
    static void Clear();

    static void Buy(const MarathonActivityRewardData& step);
    static void FreeRecharge(const MarathonActivityRewardData& step);
    static void PurchaseSucceedCallBack(const GameProto::Server_send_purchase_reward& purchase);

    static bool IsOpen();   ///< announced or running
    static bool IsStart();  ///< running
    static const GameProto::Chain_package_activity_config& Config();

    static constinit inline OwnedTimer waitTimer, overTimer;
    static inline auto& allActivityList = PlayerState<std::vector<MarathonActivityRewardData>>();
    static inline auto& isAllBuy = PlayerState<bool>();
    static inline auto& showRedDot = PlayerState<bool>();  ///< true if the next step is free
    static inline auto& moveIndex = PlayerState<int>();    ///< index of the next step

private:
    static void InitTime();
};
