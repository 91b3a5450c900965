#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"

struct RandomShopData;
struct VipShopItemData;

namespace GameProto {
class Vip_shop_data;
}

/// The shop of `VIPModel`. The client rolls its articles by weight and sends the whole state to the server after each
/// change; every eleventh refresh draws only from the best, and four without a good article end with one.
class VIPShop {
public:
    using Articles = std::vector<std::shared_ptr<VipShopItemData>>;

    static constexpr int REFRESH_TIME = 14400;  ///< seconds until the next free refresh
    static constexpr int kRefreshesBeforeBest = 10;
    /// In place of a refresh time: a countdown that has ended, and one that begins now.
    static constexpr int kNoCountdown = -100, kNewCountdown = -1;

    static constinit Event<void(int)> Event_RefreshTimeChange;
    static constinit Event<void()> Event_refreshAllMountChange;
    static constinit Event<void(bool playAnimation)> Event_VIPRefresh;

    static const Articles& refreshList();  ///< by slot
    /// The first slot that has not yet played its unlocking.
    static constinit int lockAnimationStartIndexMount;
    static int CurrentTime();  ///< seconds until a refresh is free
    static int RefreshNeedDiamond();
    static int RefreshMount() { return refreshMount; }
    static void SetRefreshMount(int count) { refreshMount = count; }
    static int RefreshAllMount() { return refreshAllMount; }
    static void SetRefreshAllMount(int count) { refreshAllMount = count; }
    static int UseDiamondCardinalNumber() { return useDiamondCardinalNumber; }
    static void SetUseDiamondCardinalNumber(int count) { useDiamondCardinalNumber = count; }
    static int GetNextOpenLevel();  ///< the next VIP level with more slots; 0: none
    static int GetNextOpenLevelStoreField();

    /// Rolls all slots anew; the caller has taken these diamonds.
    static void RefreshVipData(int costMount);
    /// Hands out the article of this slot in a trophy ball and reports it; the caller has taken the price.
    static void BuyVIPShopObject(const RandomShopData& shopData, int index);

    /// Builds the pool of what the player may be offered, from this grade up.
    static void GetRandomValueList(int excellentLevel);
    static void Init(int excellentLevel) { GetRandomValueList(excellentLevel); }
    static Articles GetVipShopDataList(int mount);  ///< none from an empty pool
    static void RefreshShopListData();
    static void UpdateCount(int diamondMount);
    static void UpdateServerData(int costMount, int refreshTime);
    static void TimerOverCallBack();
    // Only the counters; without a record they are 0.
    static void LoadFromServer(const GameProto::Vip_shop_data* data);
    static void LoadFromCache();

protected:
    static void LoadShop(const GameProto::Vip_shop_data* serverShopData);
    static void AddSlotsOfNewLevel();
    static void ClearShop();

private:
    static void MakeUpForDryRefreshes();
    static void FillAndSave();

    static constinit int refreshMount;              ///< refreshes without a good article
    static constinit int refreshAllMount;           ///< since the last one of only the best
    static constinit int useDiamondCardinalNumber;  ///< paid refreshes since the last free one
};
