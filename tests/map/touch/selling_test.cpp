/*
 * Tests the panel that describes the selected object: its texts, the buttons it shows, and what
 * they do to the board, the gold and the messages to the server. Begin loads a map and connects
 * taps with the panel, so it comes first in each test; GrowUp then gives the player the level that
 * selling requires. A typical test taps an object, clicks a button, lets the animation run and
 * looks at the board. The offer window for bubbles is tested here too.
 */
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/handbook/handbook_model.h"
#include "features/handbook/item_sheet/map_object_detail.h"
#include "features/shop/popups/sell_good_window_ui.h"
#include "map/creatures/focus_collect.h"
#include "map/last_tip.h"
#include "map/objects/producers/collecting_sprite.h"
#include "map/panels/buy_special_ui.h"
#include "map/touch/click_object_mgr.h"
#include "map/touch/click_to_collect_tip.h"
#include "map/touch/hand.h"
#include "protocol/messages.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"

using testing::AllOf;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// A board with the panel that describes the selected object, as on the main screen.
class Panel : public Hand {
public:
    void Begin(const TestMap& map, GameState state = GameState::MainSceneMode) {
        Play(map, state);
        // A test may call Begin again for another map. The panel and its handler stay, since a
        // second handler would treat every tap twice.
        if (panel) return;
        panel = ResMgr::Load<Template>("MapObjectDetail")
                    ->Create(GameMgr::Instance()->loadingCover->Parent())
                    .Get<MapObjectDetail>();
        // The object is null when a tap ends the selection; the panel then shows that nothing is
        // selected.
        ClickObjectMgr::Event_ClickObject.Add([this](Vec3, MapObject* each) { panel->ShowTapped(each); });
    }
    static void GrowUp() {
        GameProto::Essential_data record;
        record.set_level(5);
        player().InitializeServerData(100, 100, {}, record, {}, 0);
        // Open windows would catch the taps that are meant for the board.
        UIMgr::HideAllUI();
    }
    static PlayerData& player() { return PlayerModel::Data(); }
    // A button can be active itself while its parent is hidden, so the whole branch above it
    // counts.
    static bool Shows(const Ref<Button>& button) { return button->Object().IsActiveInTree(); }

    Ref<MapObjectDetail> panel;
};

TEST_F(Panel, SellsFromLevel5AndPaysUpToTheCoinLimit) {
    Begin(TestMap::Lawn(6, 6));
    Put({3, 3}, kBush);
    EXPECT_TRUE(At(3, 3)->Tip()) << "the first bush has a hint";
    Tap(Point(3, 3));
    EXPECT_FALSE(At(3, 3)->Tip()) << "the player knows it now";
    EXPECT_EQ(panel->objectRariryText->Text(), "Lv.2");
    EXPECT_EQ(panel->objectDes->Text(), L10NMgr::GetText(At(3, 3)->Describe()));
    Click(*panel->sellButton);
    // The refusal names the required level and leaves the bush where it is. The first round of the
    // loop below sells this same bush.
    EXPECT_EQ(Toast(), Format(L10NMgr::GetText(22900015), 5));
    GrowUp();
    player().SetGoldCeiling(100);

    const std::string& isFull = L10NMgr::GetText(22900005);
    // A bush is worth 6 coins, but the payment stops at the ceiling of 100. From 10 the player
    // gets 6, from 96 only 4, and from 100 nothing, though the bush is sold all the same.
    for (const auto& [before, after] : {std::pair(10, 16), {96, 100}, {100, 100}}) {
        // Clears the last message, so that the check below cannot mistake it for one from this
        // round.
        CommonObjectMgr::ThirdLevelTip()->text->SetText("");
        if (!At(3, 3)) Put({3, 3}, kBush), Tap(Point(3, 3));
        player().SetCurrentGold(before);
        // The gold changed after the bush was selected, so the price must follow without another
        // tap.
        EXPECT_EQ(panel->sellObjectPriceText->Text(), Format("{0}{1}", ComUtil::Expression_Gold, after - before));
        TakeSent();
        Click(*panel->sellButton);
        RunSeconds(2);
        EXPECT_EQ(player().CurrentGold(), after);
        EXPECT_EQ(Toast() == isFull, after == 100);
        EXPECT_EQ(At(3, 3), nullptr);
        EXPECT_TRUE(panel->noObject->IsActive());
        const auto reports = TakeReports();
        ASSERT_EQ(reports.size(), 1u);
        EXPECT_EQ(reports[0].type(), GameProto::OBJECT_ACT_TYPE_DELETE);
    }

    Put({3, 3}, kTree);  // so valuable that the player is asked before it is sold
    Tap(Point(3, 3));
    Click(*panel->sellButton);
    ASSERT_TRUE(UIMgr::IsOpen("SellGoodWindowUI"));
    // The player still has 100 coins, so the window offers 0. With 98 coins, 2 more fit, and the
    // open window must update its text.
    EXPECT_THAT(UIMgr::GetUI<SellGoodWindowUI>("SellGoodWindowUI")->desText->Text(),
                AllOf(HasSubstr(">0<"), EndsWith(L10NMgr::GetText(23200009))));
    player().SetCurrentGold(98);
    EXPECT_THAT(UIMgr::GetUI<SellGoodWindowUI>("SellGoodWindowUI")->desText->Text(), HasSubstr(">2<"));
    // Opening the window sells nothing yet.
    EXPECT_TRUE(At(3, 3));
}

TEST_F(Panel, DescribesAnObjectOnlyIfThePressIsNoDrag) {
    Begin(TestMap::Lawn(6, 6).With({3, 3}, kBush).With({4, 4}, kTree));
    Press(OnScreen(Point(3, 3)));
    EXPECT_TRUE(panel->noObject->IsActive());
    MoveTo(OnScreen(Point(2, 3)));
    RunSeconds(0.3);
    EXPECT_TRUE(panel->noObject->IsActive());
    Release();
    RunSeconds(1);

    // Here the finger stays still and is not lifted: a short rest is enough for the description.
    Press(OnScreen(Point(2, 3)));
    RunSeconds(0.2);
    EXPECT_TRUE(panel->haveObject->IsActive()) << "the finger rests";
    Release();

    Press(OnScreen(Point(4, 4)));
    // Removes the tree between press and release, as if the tap had used it up. The bush selected
    // before must not stay in the panel.
    MapMgr::RemoveMapObjectEntity(*At(4, 4));
    Release();
    EXPECT_TRUE(panel->noObject->IsActive()) << "a tap that uses up an object also ends the earlier selection";
}

TEST_F(Panel, OffersOnlyActionsThatTheMapAllows) {
    using enum GameState;
    // At home, trees and creatures are sold and the bubble 73101 is destroyed. In a level the tree
    // is destroyed instead of sold. On the anniversary map the seal decides as well: 101 forbids
    // what 102 and 0 allow.
    const struct {
        GameState state;
        int id, seal;
        bool sells, destroys;
    } cases[] = {
        {MainSceneMode, kTree, 0, true, false},       {MainSceneMode, 73101, 0, false, true},
        {MainSceneMode, kStore, 0, false, false},     {MainSceneMode, 50102, 0, true, false},
        {LevelModel, kTree, 0, false, true},          {LevelModel, 50102, 0, false, false},
        {AnniversaryScene, kTree, 101, false, false}, {AnniversaryScene, kTree, 102, false, true},
        {AnniversaryScene, kTree, 0, false, true},    {AnniversaryScene, 50102, 0, false, false},
    };
    Begin(TestMap::Lawn(2, 2));
    for (const auto& each : cases) {
        GlobalVariable::SetGameState(each.state);
        NextSeal::SeallockId = each.seal;
        // Takes an object by its id, not from a cell, so nothing has to stand on this tiny lawn.
        panel->ShowItemDetailInformation(&MapMgr::GetInstanceById(each.id));
        // The difference of the pointers is the index of the case, which names the failing row.
        EXPECT_EQ(Shows(panel->sellButton), each.sells) << &each - cases;
        EXPECT_EQ(Shows(panel->destroyButton), each.destroys) << &each - cases;
    }
}

TEST_F(Panel, LinksToTheHandbookIfTheObjectHasAPage) {
    Begin(TestMap::Lawn(2, 2));
    // The handbook starts with empty data, so the link to the tree's page does not depend on saved
    // progress.
    HandbookModel::LoadGameDataFromServer({}, {});
    constexpr int kNest = 70001, kRainCharm = 70050, kLockedChest = 40701;
    for (const auto& [id, hasPage] :
         {std::pair(kTree, true), {50102, true}, {kNest, false}, {kRainCharm, false}, {kLockedChest, false}}) {
        panel->ShowItemDetailInformation(&MapMgr::GetInstanceById(id));
        EXPECT_EQ(Shows(panel->handbookButton), hasPage) << id;
    }
}

TEST_F(Panel, ShowsACreaturesNameAndRefusesToSellTheLastOne) {
    Begin(TestMap::Lawn(4, 4));
    GrowUp();
    MapObject& creature = MapMgr::AddMapObjectOnPosition(Point(2, 2), 50102);
    panel->ShowItemDetailInformation(&creature);
    // The name changes while the creature is already on display. The panel must notice this by
    // itself, without a new selection.
    creature.SetMonsterName("Pip");
    RunSeconds(0.1);
    EXPECT_EQ(panel->objectName->Text(), "Pip");
    EXPECT_THAT(panel->objectDes->Text(), HasSubstr("10/10"));
    Click(*panel->sellButton);
    // It is the only creature on this board, so the sale is refused although the level is high
    // enough.
    EXPECT_EQ(Toast(), L10NMgr::GetText(23200005));
}

TEST_F(Panel, DestroysOnlyTheSelectedObjectAndOnlyOnce) {
    Begin(TestMap::Lawn(6, 6).With({3, 3}, kBush).With({1, 3}, kBush), GameState::LevelModel);
    GrowUp();
    Tap(Point(3, 3));
    Click(*panel->destroyButton);
    // Clicks again while the bush is still disappearing. This must neither fail nor affect the
    // other bush.
    Click(*panel->destroyButton);
    RunSeconds(0.7);
    EXPECT_EQ(At(3, 3), nullptr);

    Tap(Point(1, 3));
    Click(*panel->destroyButton);
    MapMgr::RemoveMapObjectEntity(1, 3);
    // A new bush takes the cell while the destruction of the old one is still under way. The count
    // of 2 proves that the delayed step hits neither of the new bushes.
    Put({1, 3}, kBush);
    Put({3, 3}, kBush);
    RunSeconds(0.7);
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(kBush), 2);
}

TEST_F(Panel, AsksBeforeItDestroysABubble) {
    Begin(TestMap::Lawn(6, 6).With({3, 3}, 73101));
    GrowUp();
    panel->ShowItemDetailInformation(At(3, 3));
    Click(*panel->destroyButton);
    RunSeconds(1);
    // A bubble is not destroyed at once: after a second it is still there, and the window waits
    // for an answer.
    EXPECT_TRUE(UIMgr::IsOpen("DestroyGoodWindowUI"));
    ASSERT_NE(At(3, 3), nullptr);
    MapMgr::RemoveMapObjectEntity(*At(3, 3));
    RunSeconds(0.1);
    EXPECT_FALSE(UIMgr::IsOpen("DestroyGoodWindowUI")) << "the bubble has burst meanwhile";
    EXPECT_TRUE(panel->noObject->IsActive());
}

TEST_F(Panel, AnObjectThatIsBeingDestroyedDoesNotMerge) {
    // The first round is the control: without the click, three bushes in a row become one tree. In
    // the second round the middle one is being destroyed, so the bushes at (2, 3) and (4, 3)
    // remain, and two are too few for a merge.
    for (const bool destroys : {false, true}) {
        Begin(TestMap::Lawn(6, 6).With({1, 3}, kBush).With({3, 3}, kBush).With({4, 3}, kBush), GameState::LevelModel);
        GrowUp();
        Tap(Point(3, 3));
        if (destroys) Click(*panel->destroyButton);
        Press(OnScreen(Point(1, 3)));
        MoveTo(OnScreen(Point(2, 3)));
        RunSeconds(0.2);
        Release();
        RunSeconds(1.5);
        EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(kBush), destroys ? 2 : 0);
        EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(kBush + 1), destroys ? 0 : 1);
    }
}

TEST_F(Panel, DestroysAnObjectEvenIfItsAnimationStopsAndAnotherIsSelected) {
    Begin(TestMap::Lawn(6, 6).With({3, 3}, kBush).With({1, 3}, kPlant), GameState::LevelModel);
    GrowUp();
    Tap(Point(3, 3));
    Click(*panel->destroyButton);
    // Stops the animation halfway. The removal must not depend on the animation reaching its end.
    KillTweens(*At(3, 3)->entityNode);
    Tap(Point(1, 3));
    RunSeconds(0.3);
    EXPECT_EQ(At(3, 3), nullptr);
    EXPECT_TRUE(panel->haveObject->IsActive());
    // The one outline belongs to the plant, so the end of the bush has not disturbed the newer
    // selection.
    EXPECT_EQ(ObjectOutlines::mapObjectOutLine.size(), 1u);
}

TEST_F(Panel, FocusesTheHarvestForALimitedTime) {
    Begin(TestMap::Lawn(6, 6).With({3, 3}, kTree).With({1, 3}, kTree).With({5, 5}, kBush), GameState::LevelModel);
    // A reference to the live collection, so each size below is the current one.
    const auto& marked = FocusCollect::showCollectingSpriteDict();
    Tap(Point(3, 3));
    const auto offers = panel->focusCollectImage->GetPicture();
    // The button is a switch: the first click marks both trees, the second removes the marks, and
    // the third sets them again.
    for (const std::size_t count : {2, 0, 2}) {
        Click(*panel->focusCollectButton);
        EXPECT_EQ(marked.size(), count);
        // The picture from before the first click must be back exactly when nothing is marked.
        EXPECT_EQ(panel->focusCollectImage->GetPicture() == offers, count == 0);
    }
    Run(1);
    EXPECT_EQ(marked.begin()->second->progressTimer->Text(), "00:29");
    Tap(Point(5, 5));
    EXPECT_EQ(panel->focusCollectImage->GetPicture(), offers) << "bushes are not marked";
    Tap(Point(3, 3));
    EXPECT_NE(panel->focusCollectImage->GetPicture(), offers);
    // The timer showed 29 seconds, so 31 are enough for the marks to expire. The panel must then
    // change its picture without a tap.
    Skip(31);
    EXPECT_EQ(marked.size(), 0u);
    EXPECT_EQ(panel->focusCollectImage->GetPicture(), offers);
    for (MapObject* tree : {At(3, 3), At(1, 3)}) tree->CollectTimeClear();
    Click(*panel->focusCollectButton);
    EXPECT_EQ(LastTip(), L10NMgr::GetText(22900014)) << "nothing to harvest yet";

    Begin(TestMap::Lawn(6, 6).With({3, 3}, kTree));
    Tap(Point(3, 3));
    Click(*panel->focusCollectButton);
    EXPECT_EQ(marked.size(), 0u) << "at home, this requires the month card";
}

TEST_F(Panel, FoldsOnlyOnceAfterTwoQuickTaps) {
    Begin(TestMap::Lawn(2, 2));
    // Each round clicks twice but may change the state once: the first folds the panel, the second
    // unfolds it. If both clicks counted, the panel would end where it began.
    for (const bool isOpen : {false, true}) {
        Click(*panel->backButton);
        Click(*panel->backButton);
        RunSeconds(0.6);
        EXPECT_EQ(panel->content->Object().IsActive(), isOpen);
    }
    // The unfolded panel must be back at full size, not at a size from the middle of the
    // animation.
    EXPECT_FLOAT_EQ(panel->content->Object().LocalScale().x, 1);
}

TEST_F(Panel, AnOfferAffectsOnlyItsOwnBubbleAndClosesWhenItsTimeIsUp) {
    Begin(TestMap::Lawn(6, 6).With({1, 1}, 73101).With({3, 3}, 73101));
    std::vector<int> bought;
    // Opens an offer for the bubble at (x, x) and notes x if it is bought. Half a second of the
    // offer has already passed when this returns.
    const auto offer = [&](int x, float seconds) -> BuySpecialUI& {
        auto& window = *UIMgr::ShowUI<BuySpecialUI>("BuySpecialUI", Ref(At(x, x)));
        window.RefreshUI(5, seconds, kTree);
        window.SetDetail(Delegate<void()>([&, x] { bought.push_back(x); }));
        RunSeconds(0.5);
        return window;
    };
    BuySpecialUI& first = offer(1, 1);
    EXPECT_EQ(first.buyBtn->price->Text(), "5");
    EXPECT_EQ(first.sellButtonText->Text(), L10NMgr::GetText(23200003));
    // The offer lasts 1 second. With the half second above, 1.5 have passed, so the window must
    // have closed without buying.
    RunSeconds(1);
    EXPECT_FALSE(UIMgr::IsOpen("BuySpecialUI"));
    Click(*offer(3, 60).buyBtn);
    // Contains 3 alone: the callback of the expired offer must not run when a later one is bought.
    EXPECT_THAT(bought, testing::ElementsAre(3));
    EXPECT_FALSE(UIMgr::IsOpen("BuySpecialUI"));

    // Leaves enough room below the ceiling for the full 15 coins.
    player().SetGoldCeiling(100'000);
    const int gold = player().CurrentGold();
    Click(*offer(3, 60).sellButton);
    EXPECT_EQ(At(3, 3), nullptr);
    EXPECT_FALSE(UIMgr::IsOpen("BuySpecialUI"));
    EXPECT_EQ(player().CurrentGold(), gold + 15);
    EXPECT_EQ(TakeReports().size(), 1u);

    BuySpecialUI& window = offer(1, 60);
    // The bubble disappears while its offer is open. The click then has nothing to sell, so no
    // report may go out.
    MapMgr::RemoveMapObjectEntity(1, 1);
    Click(*window.sellButton);
    EXPECT_THAT(TakeReports(), IsEmpty());

    Begin(TestMap::Lawn(6, 6).With({3, 3}, 73101), GameState::AnniversaryScene);
    Click(*offer(3, 60).sellButton);
    EXPECT_EQ(At(3, 3), nullptr);
    // On the anniversary map, the change goes out as a message of its own type.
    EXPECT_EQ(TakeSent<GameProto::Update_object_event>(CmdProto::AnniversaryCmdUpdateObject).size(), 1u);
}

}  // namespace
