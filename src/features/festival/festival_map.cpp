/*
 * Plugs the festival into the general map code. `FestivalMap` overrides the hooks of `MapKind` for
 * entering, leaving, tasks, shop and payments, and keeps no state itself: it reads the static
 * festival models. Many hooks check `IsActivityOpen` first, because the festival can close while
 * its map is in use. Purchases go through `UnansweredPurchase`, and their callbacks deliver the
 * goods when the server's answer arrives, which may be after the player has moved to another map.
 */
#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/activity_rows.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/pooled_ref.h"
#include "features/festival/major_festival_glory_model.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/unanswered_purchase.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "map/board/map_index.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/merge_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/weather/weather_model.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"

namespace {
using Festival = MajorFestivalsModel;

/// Asks the server to sell the goods, and delivers them once it has agreed.
void Order(CommonShopGameData& goods, std::function<void()> whenBought) {
    // Goods that are not in the shop's dictionary are dropped here, before anything is reported or
    // sent.
    const auto listed = ShopUIModel::CommonShopDic().find(goods.ShopID());
    if (listed == ShopUIModel::CommonShopDic().end()) return;
    if (Festival::IsActivityOpen())
        TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_CLICK_SHOP_BUY, TextOf(goods.ShopID()));
    GameProto::Event_buy_shop_product_event event;
    event.set_id(goods.ShopID());
    event.mutable_item()->set_id(goods.Currency());
    event.mutable_item()->set_count(goods.Price());
    // Remembered now, because the current chapter may have changed by the time the answer arrives.
    const int map = MapIndex::CurrentChapterIndex;
    // Captures the dictionary's entry and not `goods`, which is a reference that may have ended
    // before the answer comes.
    const auto bought = [entry = listed->second, map, whenBought = std::move(whenBought)](const auto& answer) {
        // A refusal changes nothing: no purchase is counted and `whenBought` does not run.
        if (!answer) return;
        MajorFestivalsChapterModel::CountPurchase(entry->ShopID());
        if (whenBought) whenBought();
        ShopPlacement placement;
        if (IsIn(GameState::EventTemplate)) {
            placement = ShopUIModel::IncreaseReward(entry->ShopID(), entry->id);
            // Else the player has left the festival's map, so the item waits there in a trophy ball.
        } else if (TrophyBallMgr::IsMapObjectValid(entry->id)) {
            // Uses the chapter in which the order was placed, not the current one. The save
            // follows at once so that the waiting item is stored.
            TrophyBallMgr::AddTrophyBallDataToChapter(entry->id, map);
            LocalCache::SaveBallsOfChapters();
        }
        // `placement` keeps its default value unless the item was put on the festival map above.
        ShopUIModel::UpdateCommonBuyCount(*entry, placement, false);
        ShopUIModel::Event_BuyFestivalGoodsSucceed();
        if (entry->id == MapObject::catButlerID) ShopUIModel::Event_BuyCatButlerSucceed();
    };
    UnansweredPurchase::Buy(event, *listed->second, map, bought);
}

void MajorFestivalsUnlockCallback(MapObject& bubble) {
    bubble.ShowAsBought();
    bubble.RefreshSlider();  // hides the countdown, which has been stopped
}

// Ends the pause and the waiting mark on both outcomes, so that a refused purchase leaves the
// bubble as it was before. Only then is a successful one shown as bought.
void SpecialOfferEventCallback(MapObject& bubble, bool isSucceed) {
    bubble.RestoreSurvivalTimeTimeOut();
    bubble.SetAwaitsAnswer(false);
    if (isSucceed) MajorFestivalsUnlockCallback(bubble);
}

/// Buys the offer once the server has confirmed the purchase.
void EventTemplactUnlockCallback(MapObject& bubble) {
    if (!bubble.AffordsOffer()) return;
    // The request carries the number one below the offered object's id, so object 5001 is sent as
    // 5000. `UnansweredPurchase` gets the full id.
    const int offered = bubble.OfferedData()->originData->id;
    GameProto::Event_buy_special_offer_product_event request;
    request.set_id(static_cast<std::uint32_t>(offered - 1));
    request.set_diamond_count(static_cast<std::uint32_t>(bubble.SpecialNeedDiamondCount()));
    // Pause the bubble's countdown, so that the bubble does not burst during the payment.
    bubble.SurvivalTimeTimeOut();
    // Set before the request goes out, and cleared in `SpecialOfferEventCallback`.
    bubble.SetAwaitsAnswer(true);
    // The bubble may be gone when the answer arrives, so the callback holds a `PooledRef` and
    // tests it before use. A plain pointer could then refer to an object that has been put to
    // another use.
    UnansweredPurchase::Buy(request, offered, MapIndex::CurrentChapterIndex,
                            [bubble = PooledRef(&bubble)](const Answer<>& answer) {
                                if (bubble) SpecialOfferEventCallback(*bubble, answer.isSucceed);
                            });
}

class FestivalMap final : public MapKind {
public:
    FestivalMap() : MapKind(GameState::EventTemplate, "MajorFestivalsSceneUI") {}

    bool IsChapter() const override { return true; }
    void Enter() const override {
        GlobalVariable::SetGameState(GameState::EventTemplate);
        // The stored flag goes from 0 to 1 here, so the first visit is reported once, with the
        // player's level.
        if (PlayerProfile::LoadFristInMajorFestivalsScene() == 0) {
            const std::string level = std::to_string(PlayerModel::Data().Level());
            TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_FIRST_IN_CHAPTER, level);
            PlayerProfile::SaveFristInMajorFestivalsScene(1);
        }
        // With no festival open there is no chapter to read, so the map is loaded with empty data.
        if (!Festival::IsActivityOpen()) return MapMgr::LoadMapInitialzeData(nullptr, false, {}, {}, "");
        // Set before loading, so that code which runs during the load sees the festival's chapter.
        MapIndex::CurrentChapterIndex = MajorFestivalsChapterModel::CurrentChapterIndex();
        const MajorFestivalsChapterInfo& chapter = MajorFestivalsChapterModel::CurrentChapterInfo();
        const auto level = MajorFestivalsChapterModel::CurrentLevelData();
        // A missing level row yields an empty file name instead of a null access.
        MapMgr::LoadMapInitialzeData(chapter.entity_data,
                                     chapter.cache_type == MajorFestivalsChapterCacheType::Cache_Have, chapter.map_data,
                                     chapter.purification_data, level ? std::string_view(level->fileName) : "");
    }

    // `ClearAllMapData` stands last, because the ball positions and the camera must be recorded
    // while the map still exists.
    void Leave() const override {
        RunAll({MapMgr::ClearAutoData, Festival::StopAutoMerge, TrophyBallMgr::RecordBallPos,
                PlayerProfile::SaveCameraProperty, MapMgr::ClearAllMapData});
    }

    // With the festival closed this returns a default `Point`, not an empty optional, so the
    // caller still receives a position.
    std::optional<Point> FirstView() const override {
        return Festival::IsActivityOpen() ? ViewOf(MajorFestivalsChapterModel::CurrentLevelData()) : Point();
    }
    std::optional<WindTableData> Wind() const override {
        if (!Festival::IsActivityOpen()) return {};
        return WindTableData::In(MajorFestivalsChapterModel::CurrentLevelData());
    }
    bool GoesOn() const override { return !Festival::IsActivityOpen() || MajorFestivalsChapterModel::IsCache(); }
    void Decide(MapObject& creature) const override {
        if (creature.IsTimeToThink()) MapMgr::MonsterAIForChapter(creature);
    }
    bool CreaturesWork() const override { return true; }

    // --- tasks and the shop
    std::vector<int> Tasks() const override {
        // The level may be null for two reasons, a closed festival or a missing row; both give an
        // empty task list.
        const auto level = Festival::IsActivityOpen() ? MajorFestivalsChapterModel::CurrentLevelData() : nullptr;
        return level ? std::vector<int>(level->taskList.begin(), level->taskList.end()) : std::vector<int>();
    }
    bool IsDone(int taskId) const override {
        return std::ranges::count(MajorFestivalsChapterModel::ServerRecordTask(), taskId) > 0;
    }
    /// The tasks' rewards only raise the festival's level, so nothing is sold to those who have reached the highest.
    bool SellsTasks() const override { return Festival::FestivalsLevel() < Festival::MaxLevel(); }
    /// The cat butler is not for sale while he is on the map.
    ShopUIModel::Entries Goods() const override {
        // `goods` is a local list, so removing the butler below affects this result only.
        auto goods = ShopUIModel::GetCurrntFestivalLevelShop();
        if (MapMgr::GetMapObjectEntityByID(MapObject::catButlerID))
            std::erase_if(goods, [](const auto& entry) { return entry->id == MapObject::catButlerID; });
        return goods;
    }
    /// Some goods cost nothing on the pass's glory track, or when they are bought again.
    bool IsFree(const CommonShopGameData& goods) const override {
        // The row must allow it in either case. Without the glory track, such goods are charged
        // while `buyCount` is 0 and free from 1 on.
        return goods.otherTableData->activateGloryFree &&
               (MajorFestivalGloryModel::GloryPlayer() || goods.buyCount > 0);
    }
    bool TakesOrder(CommonShopGameData& goods, const std::function<void()>& bought) const override {
        Order(goods, bought);
        return true;
    }

    /// The festival map never pays diamonds, although objects there can be worth some.
    int TakeDiamonds(int) const override { return 0; }
    void BuyOffer(MapObject& bubble) const override { EventTemplactUnlockCallback(bubble); }
    void PayForChest(const MapObject& chest, int price) const override {
        // Ends the butler's pause before paying. If the window calls this again as it closes,
        // nothing more happens, because the remembered state is already cleared.
        ChestWindowCloses();
        // The amount is a change, not a balance: a price of 50 is sent as -50.
        PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_DIAMOND, GameProto::ECMT_BUY_DRAGON_BOX, -price);
        if (Festival::IsActivityOpen()) {
            TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_CLICK_BUY_ACTIVITY_BOX, std::to_string(chest.Id()));
        }
    }

    /// Pauses the cat butler, or it might merge the chest while the window is open.
    void ChestWindowOpens() const override {
        // Remembers whether the butler was on, so that closing the window does not start one that
        // the player had switched off.
        Festival::OpenChestSwitchState = Festival::CatButlerSwitch;
        if (Festival::CatButlerSwitch) Festival::CatButlerCloseSwitch();
    }
    void ChestWindowCloses() const override {
        // `exchange` reads and clears the memory in one step, which makes repeated calls harmless.
        if (std::exchange(Festival::OpenChestSwitchState, false)) Festival::CatButlerOpenSwitch();
    }
};
const FestivalMap festival;

}  // namespace

ShopUIModel::Entries ShopUIModel::GetCurrntFestivalLevelShop() {
    // Outside a festival, index 0 is looked up; if the table has no such row, the shop is empty.
    const int index = Festival::IsActivityOpen() ? MajorFestivalsChapterModel::CurrentChapterIndex() : 0;
    const auto level = TableDataMgr::GetSingleEventLevelData(index);
    return level ? EntriesOf(level->productList, MajorFestivalsChapterModel::ServerRecordShop()) : Entries();
}
