// Tests for faults that random play has found.

#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/league/league_shop_model.h"
#include "game/game.h"
#include "map/board/map_mgr.h"

namespace {

class Finds : public VeteranGame {};

TEST_F(Finds, TheShopHandlesChangesOfAMarketThatWasNeverUnfolded) {
    Press("shopButton");
    // Visits each tab, so that the shop has been used before the change arrives.
    for (const SceneObject* tab : FindAll("ShopUI/tabButton")) Press(*tab);
    Press("ShopUI/tabButton");
    Press("ShopUI/closeButton");
    const int market = ActivityTaskUIModel::residentActivityData.at(0)->OnlyId();
    EXPECT_NO_THROW(ActivityTaskUIModel::Event_OneActivityDataChange(market, ActivityUIType::RESIDENT));
}

TEST_F(Finds, GrantsAwayFromHomeArriveThereForTheRightPlayer) {
    constexpr int kPaidArea = 501;
    Order("give 13 5000");
    // Counted before the purchase, because the test can only tell by a higher number that the
    // object has arrived.
    const std::size_t objects = InBalls().size();
    Press("chapterButton");
    WaitForWindow("ChapterSelectUI");
    LeagueShopModel::RefreshShopData(0);
    LeagueShopModel::BuyLeagueShopObject(*LeagueShopModel::refreshList.at(0)->data, 0);
    // The purchase is made away from the board, so its result is checked only after the return.
    ComeHome();
    EXPECT_GT(InBalls().size(), objects);
    ExpectAgreement();

    Press("chapterButton");
    WaitForWindow("ChapterSelectUI");
    MapMgr::UnlockHighEndArea(kPaidArea);
    // Changes the player while the unlocked area may still be on its way. The new player must
    // agree with the server without it.
    SignOut();
    SignInAsNewPlayer();
    ExpectAgreement();
}

}  // namespace
