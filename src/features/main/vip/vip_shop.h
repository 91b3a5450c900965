#pragma once

#include <memory>
#include <vector>

#include "config/agreed_values.h"
#include "core/player/player_state.h"
#include "engine/base/event.h"

struct RandomShopData;
struct VipShopItemData;

namespace GameProto {
class Vip_shop_data;
}

/// The part of `VIPModel` that runs the VIP shop. The client chooses the articles at random, and reports the whole shop
/// to the server after each refresh. Every eleventh refresh offers only the best articles. Any other refresh may draw
/// none of them; every fourth time that this happens, the last slot gets one.
class VIPShop {
public:
    using Articles = std::vector<std::shared_ptr<VipShopItemData>>;

    /// Seconds until a free refresh is available again. Any refresh, free or paid, restarts this time.
    static constexpr int REFRESH_TIME = AgreedValues::VipShopSeconds;
    static constexpr int kRefreshesBeforeBest = 10;
    /// Special values for the `refreshTime` of `UpdateServerData`: no countdown is running, or a new one starts now.
    static constexpr int kNoCountdown = -100, kNewCountdown = -1;

    static constinit Event<void(int)> Event_RefreshTimeChange;
    static constinit Event<void()> Event_refreshAllMountChange;
    static constinit Event<void(bool playAnimation)> Event_VIPRefresh;

    static const Articles& refreshList();  ///< the articles in the order of the slots
    /// False until the shop has come from the server. Until then, refreshing it would replace the server's articles.
    static bool HasShop() { return !refreshList().empty(); }
    static bool IsFreeRefreshReady() { return HasShop() && CurrentTime() < 1; }
    /// Index of the first slot whose unlock animation has not been played yet.
    static inline auto& lockAnimationStartIndexMount = PlayerState<int>();
    /// Call this when the unlock animation has been played for all slots.
    static void EndUnlockAnimation();
    static int CurrentTime();  ///< seconds until the next free refresh
    static int RefreshNeedDiamond();
    static int RefreshMount() { return refreshMount; }
    static void SetRefreshMount(int count) { refreshMount = count; }
    static int RefreshAllMount() { return refreshAllMount; }
    static void SetRefreshAllMount(int count) { refreshAllMount = count; }
    static int UseDiamondCardinalNumber() { return useDiamondCardinalNumber; }
    static void SetUseDiamondCardinalNumber(int count) { useDiamondCardinalNumber = count; }
    static int GetNextOpenLevel();  ///< the next VIP level with more slots; 0 if there is none
    static int GetNextOpenLevelStoreField();

    /// Fills all slots with new articles. The caller has already taken `costMount` diamonds.
    static void RefreshVipData(int costMount);
    /// Delivers the article in a trophy ball and reports the purchase. The caller has already taken the price.
    static void BuyVIPShopObject(const RandomShopData& shopData, int index);

    /// Collects the articles that the shop may offer, with a grade of at least `excellentLevel`.
    static void GetRandomValueList(int excellentLevel);
    static void Init(int excellentLevel) { GetRandomValueList(excellentLevel); }
    /// Returns `mount` random articles from those that `GetRandomValueList` has collected, or none if it has found
    /// none.
    static Articles GetVipShopDataList(int mount);
    static void RefreshShopListData();
    static void UpdateCount(int diamondMount);
    static void UpdateServerData(int costMount, int refreshTime);
    static void TimerOverCallBack();
    // The next two functions load only the counters, and set them to 0 if nothing is saved.
    static void LoadFromServer(const GameProto::Vip_shop_data* data);
    static void LoadFromCache();

protected:
    static void LoadShop(const GameProto::Vip_shop_data* serverShopData);
    static void AddSlotsOfNewLevel();
    static void ClearShop();

    static constinit inline int shopReports = 0;  ///< number of refreshes and purchases reported so far

private:
    static void MakeUpForDryRefreshes();
    static void FillAndSave();

    /// Number of refreshes that drew none of the best articles. Starts again at 0 after the fourth, which gets one of
    /// them.
    static inline auto& refreshMount = PlayerState<int>();
    /// refreshes since the last one with only the best articles
    static inline auto& refreshAllMount = PlayerState<int>();
    static inline auto& useDiamondCardinalNumber = PlayerState<int>();  ///< paid refreshes since the last free one
};
