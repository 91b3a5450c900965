/*
 * Checks the VIP shop from purchase and refresh to level-ups, privileges and gifts. Some tests act
 * through the shop's window, others call `VIPModel` directly; both then compare the model's static
 * lists and counters with the texts on the screen and with the reports sent to the server. Replies
 * are held to bring the shop's data in late, and the clock is moved to make free refreshes due.
 * Where a test ends with `ExpectSameAfterRestart`, the state must also survive being loaded again.
 */
#include <gmock/gmock.h>

#include "config/rows/player_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/input/simulate.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/main/vip/vip_model.h"
#include "features/social/mail_model.h"
#include "game/game.h"
#include "game/hasty_tap.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

namespace {

using testing::Contains;
using testing::HasSubstr;

PlayerData& Player() {
    return PlayerModel::Data();
}

// Counts the articles on offer whose price is at least 7; the test of the guaranteed articles uses
// this as its measure of a good offer.
int CountBest() {
    return static_cast<int>(
        std::ranges::count_if(VIPModel::refreshList(), [](const auto& article) { return article->data->price >= 7; }));
}

class Vip : public VeteranGame {
protected:
    static void OpenShop() {
        Press("vipButton");
        WaitForWindow("VIPUI");
        Wait(2);
    }
    // Two buttons have the same name: the one in the row opens `MapObjectMsgUI`, and the one in
    // that window buys. The path in the second press keeps them apart.
    static void Buy(int slot) {
        Press(Row(slot, "shopList"), "buyButton");
        WaitForWindow("MapObjectMsgUI");
        Press("MapObjectMsgUI/buyButton");
        Wait(1);
    }
};

TEST_F(Vip, ArticlesAreBoughtOnceAndRefreshedForTimeOrDiamonds) {
    EXPECT_TRUE(IsShown("vipRedDot"));
    OpenShop();
    // A copy, because the refreshes below replace the articles while the values are still needed
    // for comparison.
    const RandomShopData offer = *VIPModel::refreshList().at(1)->data;
    const int held = PlayerModel::GetCurrencyCountByType(offer.currency);
    const Vec3 middle = TrophyBallMgr::MiddleOfView();
    Buy(1);
    Picture("vip-bought");
    EXPECT_EQ(FindAll("VIPUI/soldOut").size(), 1);
    EXPECT_EQ(PlayerModel::GetCurrencyCountByType(offer.currency), held - offer.basePrice);
    // Each piece comes in a ball of its own, so an offer of 3 pieces must add the same index three
    // times.
    EXPECT_THAT(InBalls(), Contains(offer.index).Times(offer.number));
    const Vec3 ball = TrophyBallMgr::allTrophyBallList().back()->Object().Position();
    EXPECT_LT(Length((ball - middle).XY()), 1) << "the ball appears where the player is looking";
    // A sold slot must not open the purchase window again.
    Press(Row(1, "shopList"), "buyButton");
    EXPECT_EQ(Top(), "VIPUI");
    ExpectSameAfterRestart();

    auto refusedByBalls = offer;
    // An article with an index that the game does not know is put into the first slot. Pressing
    // its button must not open the purchase window, and the number of purchases sent stays at the
    // 1 from above.
    refusedByBalls.index = 987'654;
    VIPModel::refreshList().at(0)->data = RowPtr<RandomShopData>(new RandomShopData(refusedByBalls));
    Press(Row(0, "shopList"), "buyButton");
    EXPECT_EQ(Top(), "VIPUI");
    EXPECT_EQ(CountSent(CmdProto::BuyVipShopItem), 1);

    const int gems = Player().CurrentGem();
    PressTwice("freeRefreshButton");
    EXPECT_EQ(Player().CurrentGem(), gems) << "the second tap must not hit the button that takes its place";
    // The countdown starts at four hours; a second may pass before the text is read.
    EXPECT_THAT(Text("refreshTimeText"), testing::AnyOf("04:00:00", "03:59:59"));
    EXPECT_FALSE(VIPModel::refreshList().at(1)->isBuy);
    for (int i = 0; i < 7; ++i) {
        // Six refreshes cost 5 each and the seventh costs 10, which makes 6 * 5 + 10 = 40 gems.
        EXPECT_EQ(Text("refreshPriceText"), i < 6 ? "5" : "10");
        Press("diamondRefreshButton");
    }
    EXPECT_EQ(Player().CurrentGem(), gems - 6 * 5 - 10);
    EXPECT_EQ(Text("VIPUI/diamondText"), TextOf(Player().CurrentGem()));
    EXPECT_FALSE(IsShown("VIPUI/soldOut")) << "all articles are new";
    Press("VIPUI/closeButton");
    EXPECT_FALSE(IsShown("vipRedDot"));
    Restart(1h);
    // One of the four hours has passed during the restart, so about 10800 seconds are left; 30
    // seconds are allowed for the start itself.
    EXPECT_NEAR(VIPModel::CurrentTime(), 3 * 3600, 30);
    EXPECT_EQ(VIPModel::RefreshNeedDiamond(), 10) << "a restart does not make refreshes cheap again";
    EXPECT_FALSE(IsShown("vipRedDot"));
    EXPECT_EQ(Player().CurrentGem(), gems - 40);
    Skip(3h);
    EXPECT_TRUE(IsShown("vipRedDot"));
    OpenShop();
    // Subtracts one image for each marker from all images below, which leaves those added by
    // refreshes. One free and seven paid refreshes give 8.
    const auto marks = [] { return Find("markers").GetAllBelow<Image>().size() - Find("markers").Children().size(); };
    EXPECT_EQ(marks(), 8) << "one for each refresh";
    Press("freeRefreshButton");
    EXPECT_EQ(marks(), 9);
    EXPECT_FALSE(IsShown("freeRefreshButton"));
    EXPECT_EQ(Text("refreshPriceText"), "5") << "after a free refresh, the next ones are cheap again";
    Skip(4h);
    EXPECT_TRUE(IsShown("freeRefreshButton")) << "the open window offers the next free refresh";
    EXPECT_FALSE(IsShown("diamondRefreshButton"));
}

TEST_F(Vip, ANewLevelAddsASlotAndIsCelebratedOnce) {
    OpenShop();
    Press(Row(0, "shopList"), "iconButton");
    Visit("MapObjectMsgUI", "confirmButton");
    Buy(0);
    // The order gives the 70 to the server's copy and the next line gives it to the game's, so
    // that both still agree when they are compared after the restart.
    Order("give 1 70");
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGold, 70);
    EXPECT_EQ(Text("VIPUI/goldBar/text"), TextOf(Player().CurrentGold())) << "no coins fly behind the window";
    Press("VIPUI/closeButton");
    // Taken before the level rises; the expectations about the new slot are relative to it.
    const std::size_t slots = VIPModel::refreshList().size();

    const int mails = MailModel::MailCount();
    Order("give 6 400");
    ComUtil::AddPlayerData({{6, 400}}, true, false);
    EXPECT_EQ(Player().VipLevel(), 2);
    CatchUp();
    EXPECT_GT(MailModel::MailCount(), mails) << "the gifts of the level have come by mail";
    EXPECT_EQ(VIPModel::refreshList().size(), slots + 1);
    // This is the index of the first slot whose unlocking has not been shown yet. It stays at the
    // old number of slots until the shop is opened, and then moves on by one.
    EXPECT_EQ(VIPModel::lockAnimationStartIndexMount, slots);
    int celebrations = 0;
    // Counts each showing of the window, so a second celebration would be noticed even if it had
    // closed again before the check.
    UIMgr::Event_UIShow.Add([&](UIBase& shown) { celebrations += shown.Name() == "VIPLevelUpUI"; });
    Wait(2);
    // The window with the gifts comes first; the celebration follows only after it has been
    // confirmed, and closes by itself.
    Press("GetObjectUI/confirmButton");
    WaitForWindow("VIPLevelUpUI");
    Wait(1.6);
    Picture("vip-level-up");
    Wait(4);
    EXPECT_EQ(Top(), "MainUI");
    EXPECT_EQ(celebrations, 1);
    EXPECT_EQ(VIPModel::lockAnimationStartIndexMount, slots) << "the new slot opens in front of the player";
    ExpectSameAfterRestart();  // the sold article stays sold

    OpenShop();
    EXPECT_TRUE(CanPress("freeRefreshButton")) << "the mask has disappeared";
    const auto reports = Sent<GameProto::Refresh_vip_shop_event>(CmdProto::UpdateVipShop);
    EXPECT_EQ(reports.back().data().lock_animation_start_index(), slots + 1)
        << "the server knows that the new slot has been unlocked";
    // Reads the score anew at each call, so the same expectation can be used again after the score
    // has risen.
    const auto progress = [] { return testing::StartsWith(Format("{0}/", Player().VipScore())); };
    EXPECT_THAT(Text("VIPUI/scoreText"), progress());
    // At this level the bar is full at 1000 points, so a score of 400 would put it at 0.4.
    EXPECT_NEAR(Find("VIPUI/scoreBar").Get<QelSlider>()->GetCurrentValue(),
                static_cast<float>(Player().VipScore()) / 1000, 0.01f);
    const auto badge = Find("VIPUI/vipImage").Get<Image>()->GetPicture();
    EXPECT_EQ(badge, GlobalVariable::GetVipSprite(2));
    EXPECT_EQ(badge, Find("MainUI/vipButtonImage").Get<Image>()->GetPicture());
    Press("morePrivilegesButton");
    EXPECT_EQ(Text("levelTitle"), "VIP2特权") << "the player's own level comes first";
    while (IsShown("leftButton")) Press("leftButton");
    // The arrow disappears at the end of the row of levels, which ends the loop; the first page
    // must be level 1, and the last one the highest level.
    EXPECT_EQ(Text("levelTitle"), "VIP1特权");
    while (IsShown("rightButton")) Press("rightButton");
    EXPECT_EQ(Text("levelTitle"), Format("VIP{0}特权", VIPModel::MaxVipLevel()));
    Picture("vip-privileges");
    Press("privilegeCloseButton");

    // At level 2 this chest slot is still locked. The 1000 points added next must unlock it at
    // once, without another call of `CheckVipLevel`.
    ChapterChestModel::CheckVipLevel();
    EXPECT_EQ(ChapterChestModel::GetCurrentFieldState(3), ChapterChestSlotState::Lock);
    PlayerModel::ChangePlayerData(PlayerDataType::VIPScore, 1000);
    EXPECT_EQ(ChapterChestModel::GetCurrentFieldState(3), ChapterChestSlotState::Unlock);
    EXPECT_THAT(Text("VIPUI/scoreText"), progress());

    Wait(2);
    Press("promoteButton");
    WaitForWindow("ShopUI");
    const auto unlockedSlots = [] { return static_cast<std::size_t>(VIPModel::lockAnimationStartIndexMount); };
    // Enough points for the highest level, given while `ShopUI` lies over the list. The new slots
    // must wait to be unlocked until that window is hidden.
    PlayerModel::ChangePlayerData(PlayerDataType::VIPScore, 1'000'000);
    Wait(2);
    EXPECT_LT(unlockedSlots(), VIPModel::refreshList().size()) << "the shop covers the new slots";
    UIMgr::HideUI("ShopUI");
    Wait(2);
    EXPECT_EQ(unlockedSlots(), VIPModel::refreshList().size());
    EXPECT_FALSE(IsShown("promoteButton")) << "there is no higher level";
    Picture("vip-highest");
    const auto& shelf = *Find("shopList").Get<QelWrapContent>();
    // Called for its effect: it scrolls the list to the last slot, which gives the reopened window
    // something to reset.
    Row(static_cast<int>(unlockedSlots()) - 1, "shopList");
    EXPECT_LT(shelf.ContentOffset().x, -100);
    Press("VIPUI/closeButton");
    OpenShop();
    EXPECT_NEAR(shelf.ContentOffset().x, 0, 10) << "the first articles are in view";
}

TEST_F(Vip, RefreshesBringTheGuaranteedArticles) {
    int dry = 0;
    for (int refresh = 1; refresh <= 110; ++refresh) {
        // Must be read before the refresh, which changes the counter: at 3, the next refresh has
        // to bring at least one good article.
        const bool wasNearlyDue = VIPModel::RefreshMount() == 3;
        VIPModel::RefreshVipData(0);
        if (refresh % 11 == 0) EXPECT_EQ(CountBest(), std::ssize(VIPModel::refreshList())) << refresh;
        if (wasNearlyDue) EXPECT_GE(CountBest(), 1) << refresh;
        dry += CountBest() == 0;
        // The counter runs from 1 to 10 and returns to 0 with every eleventh refresh, the one that
        // brings only good articles. The 110 refreshes cover ten such rounds.
        EXPECT_EQ(VIPModel::RefreshAllMount(), refresh % 11);
    }
    // Makes sure that refreshes without a good article do occur; otherwise the guarantees could be
    // met by luck alone.
    EXPECT_GT(dry, 10);

    GameProto::Login_data login;
    GameProto::Vip_shop_data& odd = *login.mutable_vip_data()->mutable_shop_data();
    // The login data holds an unknown article, a known one and a counter of 4,000,000,000, which
    // does not fit into a signed 32-bit number. The list must still get its full length, and the
    // counter must be limited to 10, the last value before a round ends.
    odd.add_list()->set_id(987'654);
    odd.add_list()->set_id(2);
    odd.set_refresh_all_mount(4'000'000'000);
    VIPModel::RequestMsgIDFinish(login);
    ASSERT_EQ(std::ssize(VIPModel::refreshList()), TableDataMgr::GetSingleVIPData(0)->storeField);
    EXPECT_EQ(VIPModel::refreshList()[1]->data->id, 2) << "an unknown article must not shift the others";
    EXPECT_EQ(VIPModel::RefreshAllMount(), 10);

    VIPModel::RefreshVIPPrivilegeData(1);
    const auto& lines = VIPModel::VIPPrivilegeDesList();
    EXPECT_EQ(lines.size(), 8);
    EXPECT_THAT(lines, Contains("<color=#914444FF>2.</color>" + Format(L10NMgr::GetText(28200009), 1)));
    EXPECT_THAT(lines, Contains(HasSubstr(Format(L10NMgr::GetText(28200012), "3%"))));
    EXPECT_EQ(VIPModel::VIPPrivilegeGiftList().size(), 2);
}

TEST_F(Vip, TheShopOffersNoRefreshBeforeItHasComeAndKeepsALaterOne) {
    // Returns the ids as a list of their own, so that they can be compared after the model has
    // replaced its articles.
    const auto articles = [] {
        std::vector<int> ids;
        for (const auto& article : VIPModel::refreshList()) ids.push_back(article->data->id);
        return ids;
    };
    const std::vector<int> served = articles();
    HoldReplies(CmdProto::GetDataSaveIndex);
    // The `using` declaration makes `ClearShop` public in this local type, so that the test can
    // empty the shop.
    struct Shop : VIPModel {
        using VIPModel::ClearShop;
    };
    Shop::ClearShop();
    VIPModel::InitDataFromServer();
    OpenShop();
    Picture("vip-waiting");
    EXPECT_FALSE(IsShown("freeRefreshButton") || IsShown("diamondRefreshButton") || IsShown("vipRedDot"));
    ReleaseReplies();
    EXPECT_EQ(articles(), served);
    Wait(2);
    EXPECT_TRUE(IsShown("shopList/buyButton"));

    // Now the player refreshes while an answer with the earlier state is still held; when it
    // comes, it must not overwrite the newer articles.
    HoldReplies(CmdProto::GetDataSaveIndex);
    VIPModel::InitDataFromServer();
    Press("freeRefreshButton");
    const std::vector<int> fresh = articles();
    ReleaseReplies();
    CatchUp();
    EXPECT_EQ(articles(), fresh) << "the answer was older than the refresh";
    EXPECT_GT(VIPModel::CurrentTime(), 0);
    ExpectSameAfterRestart();
}

TEST_F(Vip, UnclaimedGiftsArePlacedOnceEvenIfLoadedTwice) {
    GameProto::Vip_reward_data unclaimed;
    auto& gift = *unclaimed.add_list();
    gift.set_id(20201);
    gift.set_count(2);
    VIPModel::GetUnAccalimedDataFromServer(unclaimed);
    // Loading the same gift twice must not double it: the single report lists 2 objects, one for
    // each piece, and not 4. The second call of `DistributeReward` must find nothing left to send.
    VIPModel::GetUnAccalimedDataFromServer(unclaimed);
    VIPModel::DistributeReward();
    VIPModel::DistributeReward();
    Wait(1);
    const auto reports = Sent<GameProto::Receive_vip_reward_event>(CmdProto::GetVipReward);
    ASSERT_EQ(reports.size(), 1);
    EXPECT_EQ(reports[0].add_object_size(), 2);
    EXPECT_FALSE(reports[0].has_add_floating());
    ExpectAgreement();
}

TEST_F(Vip, TapsForTheFreeRefreshPayForNoOther) {
    OpenShop();
    const int gems = Player().CurrentGem();
    // Taken while the free button is shown, since the paid button later appears at the same place.
    const Vec2 place = Simulated::ScreenPointOf(Find("freeRefreshButton")).value();
    for (int taps = 0; taps < 15; ++taps) {
        HastyTap(place);
        Wait(0.3);
    }
    EXPECT_TRUE(IsShown("diamondRefreshButton"));
    EXPECT_EQ(Player().CurrentGem(), gems);
    // With the 0.3 seconds at the end of the loop, the pause lasts 1.4 seconds. That is long
    // enough for the next tap to count as a decision to pay, while taps 0.3 seconds apart do not.
    Wait(1.1);
    HastyTap(place);
    EXPECT_LT(Player().CurrentGem(), gems) << "the player has paused and seen the price";
}

}  // namespace
