/*
 * Drives the screen around a festival chapter's board: currency bars, score and pass displays, the
 * selected object's details, the chapter banner and the way to the next chapter. OnCreate connects
 * buttons and game events once; OnShow and OnSetActiveTrue bring the displays up to date at an
 * opening, and Step runs the banner's countdown and the remaining time. A tap on the portal leads
 * through EventPortalBeClick to a confirmation, a server request and EnterNextChapter, which hides
 * the screen and shows it again so that the next board loads.
 */
#include "features/festival/chapter/major_festivals_scen_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/agreed_values.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/chapters/chapter_model.h"
#include "features/festival/chapter/major_festivals_scene_challenging_level_interface.h"
#include "features/festival/festival_looks.h"
#include "features/festival/major_festival_glory_model.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "features/festival/unanswered_score.h"
#include "features/handbook/item_sheet/map_object_detail.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/shop/shop_ui_model.h"
#include "features/social/chat_ui_model.h"
#include "features/tasks/task_component.h"
#include "features/tasks/task_model.h"
#include "map/board/map_index.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/click_object_mgr.h"
#include "map/weather/leaf_mgr.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/currency_bars/gold_bar.h"
#include "ui/currency_bars/score_and_exp_bar.h"
#include "ui/currency_bars/stone_bar.h"
#include "ui/motion/ui_animation.h"
#include "ui/notices/tip_fly_message.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

using Screen = MajorFestivalsScenUICtrl;
using Festival = MajorFestivalsModel;
using Chapters = MajorFestivalsChapterModel;
using Pass = MajorFestivalGloryModel;

template class RegisterClass<Screen>;

namespace {

constexpr int kLastChapter = 93100001, kHighestLevel = 31200016;

void Open(SelfEvent press, std::string_view window) {
    TDGAModel::UserDefineEvent(press, "");
    UIMgr::ShowUI(window);
}

/// Places the cat butler on the board if the player has bought him but he is missing there.
void CallBoughtButler() {
    for (const auto& [id, bought] : Chapters::ServerRecordShop()) {
        const auto row = TableDataMgr::GetSingleShopData(id);
        // A record without a shop row gives a null `row`, which the first test catches before
        // `index` is read.
        const bool isButler = row && row->index == MapObject::catButlerID && bought.rewardCount > 0;
        // Skips him if he already stands on the board, so that a later activation of the screen
        // does not place a second one.
        if (!isButler || MapMgr::GetMapObjectEntityByID(MapObject::catButlerID)) continue;
        ShopUIModel::IncreaseReward(id, MapObject::catButlerID);
    }
}

/// Puts the chapter's bought goods into a ball if its board has just begun again, as it does on a new device. The
/// butler does not need a ball.
void BringBoughtGoods() {
    // The handler is bound to the load event of `MapMgr`, which is not tied to the festival, so it
    // has to test for itself that the festival's map is the one in play.
    if (!IsIn(GameState::EventTemplate) || !Festival::IsActivityOpen() || Chapters::IsCache()) return;
    std::vector<int> goods;
    for (const auto& [id, bought] : Chapters::ServerRecordShop()) {
        const auto row = TableDataMgr::GetSingleShopData(id);
        // Limits what one record can add: a negative count becomes 0 and one above
        // `MostOfAKindInBall` becomes that maximum. The conversion to `std::size_t` below
        // therefore cannot turn a negative count into a huge one.
        const int count = std::clamp(bought.rewardCount, 0, AgreedValues::MostOfAKindInBall);
        if (row && TrophyBallMgr::IsMapObjectValid(row->index))
            goods.insert(goods.end(), static_cast<std::size_t>(count), row->index);
    }
    // One ball takes everything, with one entry for each piece: valid goods bought 2 times and 1
    // time make three entries. Without valid goods no ball appears.
    if (!goods.empty()) TrophyBallMgr::AddTrophyBall(TrophyBallMgr::MiddleOfView(), goods);
}

}  // namespace

void Screen::OnCreate() {
    BindButtons();
    ListenToGame();
    GlobalVariable::taskComponentInMajorFestivalsSceneUI = taskComponent;
    levelUpInterface->Object().SetActive(false);
    RefreshChatButton();
}

void Screen::BindButtons() {
    using enum SelfEvent;
    majorButton->clicked.Add([] { Open(BigSceneActivity_Click_Lottery_Button, "MajorFestivalsLotteryUI"); });
    shopButton->clicked.Add([] {
        if (!Festival::IsActivityOpen()) return;
        TDGAModel::UserDefineEvent(GENERAL_ACTIVITY_CLICK_SCENE_SHOP_BUTTON, "");
        ShopUICtrl::ShowTag(ShopTag::FestivalShop);
    });
    buyLevelUpButton->clicked.Add(&FestivalLooks::OfferLevels);
    passportButton->clicked.Add([] {
        if (MonthlyActivityModel::Find(MonthlyActivityType::MaojorFestival))
            Open(GENERAL_ACTIVITY_CLICK_SCENE_GLORY_REWARD_BUTTON, "MajorFestivalGloryRewardUI");
    });
    taskComponent->Event_OnTaskButtonClick.Add([] { Open(GENERAL_ACTIVITY_CLICK_SCENE_TASK_BUTTON, "TaskUI"); });
    chatButton->clicked.Add([] { Open(GENERAL_ACTIVITY_CLICK_SCENE_CHAT_BUTTON, "ChatUI"); });
    goldBar->Event_OnClick.Add([] { UIMgr::ShowUI("ItemInfoUI", static_cast<int>(PlayerDataType::CurrentGold)); });
    stoneBar->Event_OnClick.Add([] { UIMgr::ShowUI("ItemInfoUI", static_cast<int>(PlayerDataType::CurrentStone)); });
    gemBar->Event_OnClick.Add([] { ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop); });
    backBaseCampButton->clicked.Add(this, &Screen::BackToBaseCamp);
    nextChapterCancelButton->clicked.Add([this] { nextChapterInterface->SetActive(false); });
    nextChapterOKButton->clicked.Add(this, &Screen::RequestNextChapter);
}

// Called once from OnCreate. OnHide removes none of these handlers, so they can also run while
// another screen is open; that is why the handler for the end of the activity tests the game state
// before it leaves the map.
void Screen::ListenToGame() {
    scoreAndExpBar->Event_Refresh.Add(this, &Screen::ShowScore);
    Festival::Event_MajorFestivalsIntegralChange.Add({this, [this](int score) {
                                                          RefreshPassBar();
                                                          scoreAndExpBar->Response_ChapterScoreChanged(score);
                                                      }});
    Festival::Event_MajorFestivalsLevel.Add(this, &Screen::RefreshLevel);
    Pass::Event_ActivateMajorFestivalGlorySucceed.Add({this, [this](int) {
                                                           RefreshPassIcon();
                                                           RefreshRedPoint();
                                                       }});
    Pass::Event_ActivateMajorFestivalRewardReceive.Add(this, &Screen::RefreshRedPoint);
    MonthlyActivityModel::Event_ClickActivityOverButton.Add({this, [this](MonthlyActivityType) {
                                                                 if (IsIn(GameState::EventTemplate)) BackToBaseCamp();
                                                             }});
    Chapters::Event_PortalBeClick.Add(this, &Screen::EventPortalBeClick);
    MapMgr::Event_MapInitialzeLoadFinish.Add({this, &BringBoughtGoods});
    MapMgr::Event_MapObjectRemove.Add({this, [this](MapObject& removed) {
                                           // Compares addresses, so only the removal of the
                                           // selected object itself clears the selection. Without
                                           // this the detail panel would go on showing an object
                                           // that has left the board.
                                           if (&removed == currentSelectObject.Get()) EventClickObject({}, nullptr);
                                       }});
    TaskModel::Event_OneTaskCompleted.Add({this, [this](const auto&) {
                                               if (UIMgr::IsOpen("TaskUI")) taskComponent->RefreshAllTask();
                                           }});

    ChatUIModel::Event_ChatSwitchStatus.Add(this, &Screen::RefreshChatButton);
}

void Screen::OnShow() {
    UIBase::OnShow();
    if (Festival::IsActivityOpen()) {
        buyLevelUpButton->Object().SetActive(true);
        goloryLevelText->Object().SetActive(true);
    }
    SoundMgr::PlayEventChapterAnimation();
    // A dialog that was still open when the screen was last hidden must not greet the player at
    // the next opening.
    nextChapterInterface->SetActive(false);
    levelUpInterface->Object().SetActive(false);
    RefreshPassIcon();
    RefreshRedPoint();
    RefreshChatButton();
    // Starts without a selection, which also resets the detail panel, so that neither refers to an
    // object of the board shown before.
    EventClickObject({}, nullptr);
    // Removes this screen's handler before adding it, so that a second OnShow without an OnHide in
    // between leaves one handler and not two.
    ClickObjectMgr::Event_ClickObject.RemoveOwner(this);
    ClickObjectMgr::Event_ClickObject.Add(this, &Screen::EventClickObject);
}

void Screen::OnHide() {
    UIBase::OnHide();
    ClickObjectMgr::Event_ClickObject.RemoveOwner(this);
}

void Screen::OnSetActiveTrue() {
    startCountDown = 1;
    // Differs from every remaining time of 0 or more, so the next Step writes the text even if the
    // time is the same as at the last visit.
    shownSeconds = -1;
    RefreshLevel(Festival::FestivalsLevel());
    GlobalVariable::taskComponentInMajorFestivalsSceneUI = taskComponent;
    // Sets these global references at each activation, so that code without access to the screen
    // can reach its bars.
    GlobalVariable::goldBarInMajorFestivalsSceneUI = goldBar;
    GlobalVariable::stoneBarInMajorFestivalsSceneUI = stoneBar;
    GlobalVariable::gemBarInMajorFestivalsSceneUI = gemBar;
    GlobalVariable::scoreBarInMajorFestivals = scoreAndExpBar;
    GlobalVariable::lotteryInEventTemplate = lotteryInEventTemplate;
    goldBar->RefreshValueWithoutAnimation();
    stoneBar->RefreshValueWithoutAnimation();
    gemBar->RefreshValueWithoutAnimation();
    scoreAndExpBar->RefreshValueWithoutAnimation();
    UnansweredScore::HoldTapped();
    CallBoughtButler();
    PlayStartBanner();
}

void Screen::Step(float seconds) {
    CountDownBanner(seconds);
    // The banner above counts down in any case. What follows needs an open festival, because the
    // result of `Find` is used without a null test.
    if (!Festival::IsActivityOpen()) return;
    const int left = MonthlyActivityModel::Find(MonthlyActivityType::MaojorFestival)->GetRemainTime();
    // `std::exchange` stores the new value and returns the old one, so the label is written only
    // when `left` has changed and not in every frame.
    if (std::exchange(shownSeconds, left) != left) activityTimeText->SetText(GlobalVariable::GetMajorTimeStr(left));
    majorRunTime += seconds;
}

void Screen::SaveRunTime() {
    // Up to one second stays in `majorRunTime` for a later save. This also ends a call that
    // follows directly on another, as happens when focus, pause and quit come together.
    if (majorRunTime <= 1) return;
    // Adds the unsaved time to the stored total and sets the counter to 0 in the same step, so
    // that no second is counted twice.
    PlayerProfile::SaveKeyMajorFestivalsRunTime(PlayerProfile::LoadKeyMajorFestivalsRunTime() +
                                                std::exchange(majorRunTime, 0));
}

// --- the banner with the chapter's name

void Screen::PlayStartBanner() {
    startInfo->SetActive(true);
    // The name stays hidden until the background's animation has ended; the callback below then
    // sets the text and shows it.
    startInfoText->Object().SetActive(false);
    // The last link of a chain: first the background moves, then the name, then this fade runs and
    // the chapter's status changes. The player may have left the map by then, so the state is
    // tested when the fade ends.
    const auto fadeName = [this] {
        AnimMgr::PlayColorAnimation(startInfoText->Object(), ComUtil::Color_ChapterStartCountdown_A, 0.5f, [] {
            if (IsIn(GameState::EventTemplate)) ChapterModel::SetChapterStatus(ChapterState::ChallengeCountDown);
        });
    };
    AnimMgr::PlayChapterSceneTipAnimation(
        *startInfoTipBackGroundTrans, startInfoTipBackGroundDesTrans.Get(), [this, fadeName] {
            // Looked up when the callback runs, because the festival can end during the animation.
            // In that case `chapter` is null and the label keeps the text it had.
            const auto chapter = Festival::IsActivityOpen() ? Chapters::CurrentLevelData() : nullptr;
            if (chapter) startInfoText->SetText(L10NMgr::GetText(chapter->name));
            startInfoText->Object().SetActive(true);
            AnimMgr::PlayChapterSceneTipAnimation2(startInfoText->Object(), fadeName);
        });
}

void Screen::CountDownBanner(float seconds) {
    mTime += seconds;
    // Gathers frame times until a full second has come together. What goes beyond it is dropped,
    // so a frame of 3 seconds still counts as one step.
    if (mTime < 1) return;
    mTime = 0;
    // From a start of 1, the first second finds 1 and returns, the second one finds 0 and starts
    // the fade, and later ones find -1, -2 and so on and return. The fade therefore starts only
    // once for each activation, after about two seconds.
    if (startCountDown-- != 0) return;
    AnimMgr::PlayColorAnimation(*startInfo, ComUtil::Color_A, 0.15f, [this] { startInfo->SetActive(false); });
}

// --- level, pass and chat

void Screen::RefreshLevel(int level) {
    levelText->SetText(TextOf(level));
    scoreAndExpBar->RefreshValueWithAnimation();
    RefreshPassBar();  // the score needed to fill the bar depends on the level
    RefreshRedPoint();
}

void Screen::ShowScore() {
    // A goal of 0 covers a closed festival as well as a level without a limit. With a goal of 500
    // and a score of 120 the labels read 120 and / 500; with a goal of 0 the limit is hidden and a
    // fixed text takes the score's place at `SCOREVALUE_MAXPOS`.
    const int goal = Festival::IsActivityOpen() ? Festival::CurrentIntegralLimit() : 0;
    Label &score = *scoreAndExpBar->scoreValueText, &limit = *scoreAndExpBar->scoreTitleText;
    limit.Object().SetActive(goal != 0);
    limit.SetText(Format(" / {0}", goal));
    score.SetText(goal != 0 ? TextOf(Festival::Integral()) : L10NMgr::GetText(kHighestLevel));
    score.Object().GetRectangle()->SetAnchoredPosition(goal != 0 ? ScoreAndExpBar::SCOREVALUE_INITPOS
                                                                 : ScoreAndExpBar::SCOREVALUE_MAXPOS);
}

void Screen::RefreshPassBar() {
    // Ends a tween that still runs on this image. Score and level can change shortly after one
    // another, and two tweens would then set the fill against each other.
    KillTweens(*goloryLevelSlider);
    TweenFill(*goloryLevelSlider, Festival::ShareOfLevel(), 0.1f);
}

void Screen::RefreshPassIcon() {
    if (!Festival::IsActivityOpen()) return;
    passportButton->Object().SetLocalPosition(
        {Passport_Init_Majorfestivals_Pos.x, Passport_Init_Majorfestivals_Pos.y, 0});
    GoloryLevelObjectTran->SetAnchoredPosition(GoloryLevelObject_Init_Majorfestivals_Pos);
    for (const Ref<Image>& emblem : passportImage) emblem->SetPicture(FestivalLooks::Emblem());
}

void Screen::RefreshRedPoint() {
    gloryRewardRedPoint->SetActive(Pass::GetNormalRedPoint() > 0 || Pass::GetGloryRedPoint() > 0);
}

void Screen::RefreshChatButton() {
    chatButton->Object().SetActive(ChatUIModel::ChatSwitch());
}

void Screen::ShowGetTicketFlyAnimation(Vec3 position) {
    const auto land = [this](TipFly&) {
        // While the last punch still plays, another arriving ticket starts none, so that several
        // tickets in a row do not put competing scale tweens on the button.
        if (punch.IsAlive()) return;
        SceneObject& button = majorButton->Object();
        punch = Sequence::Start().Append(TweenScale(button, 1.1f, 0.2f)).Append(TweenScale(button, 1, 0.1f));
    };
    AnimMgr::PlayTipFlyAnimation(
        {.startPos = position, .iconName = "MF_icon3", .endPos = majorButton->Object().Position(), .callback = land});
}

// --- the selected object

void Screen::EventClickObject(Vec3, MapObject* object) {
    // `object` is null when the selection is cleared, and the null is passed on to the detail
    // panel.
    currentSelectObject = object;
    mapObjectDetail->ShowTapped(object);
}

void Screen::OnIllustrationClick() {
    if (currentSelectObject) UIMgr::ShowUI("BaseCampHandBookUI", currentSelectObject->BasicData()->id);
}

void Screen::OnDeleteItemButtonClick() {
    if (!currentSelectObject) return;
    // The `return` makes sure that an object takes only one of the two ways: removal for an
    // entity, recycling for anything else.
    if (currentSelectObject->IsEntity()) return MapMgr::RemoveMapObjectEntity(*currentSelectObject);
    MapMgr::RecycleEntityMapObject(*currentSelectObject);
}

// --- leaving the chapter

void Screen::EventPortalBeClick() {
    // There are three outcomes: a toast without a next chapter, a hint below the level it needs,
    // and otherwise the confirmation. If `eventLevel` is 5, level 4 leads to the hint and level 5
    // to the confirmation.
    const auto next = Chapters::NextLevelData();
    if (!next) return ShowToast(kLastChapter);
    if (Festival::FestivalsLevel() < next->eventLevel) return levelUpInterface->Show(next->eventLevel);
    nextChapterInterface->SetActive(true);
    TransformExpansion::PlayUIAnimation(*nextChapterBackGround, UIAnimationEnum::Appear);
}

void Screen::RequestNextChapter() {
    // Drops further presses while an answer is awaited; each would ask for the same chapter again.
    if (entering.IsWaiting()) return;
    GameProto::Event_enter_level_event event;
    // The current index itself stays as it is until the answer arrives, so a refusal leaves the
    // player in the old chapter with nothing to undo.
    event.set_next_level(Chapters::CurrentChapterIndex() + 1);
    const auto answered = [this](const Answer<>& answer) {
        // The festival may end while the request is under way, so a positive answer alone is not
        // enough. The dialog closes whatever the answer is.
        if (answer && Festival::IsActivityOpen()) EnterNextChapter();
        nextChapterInterface->SetActive(false);
    };
    entering.Send(CmdProto::FestivalEnterLevel, event, Awaited(answered));
}

void Screen::EnterNextChapter() {
    // Kept in a variable because the shop is cleared by the old index and the new index is derived
    // from it.
    const int old = Chapters::CurrentChapterIndex();
    LeafMgr::RemoveWindGameData();
    Hide();
    Chapters::ClearServerRecordData();
    ShopUIModel::ClearMajorFestivalsShop(old);
    // Must come before ShowUI: opening the screen loads the board of the current index, so with
    // the old index the same chapter would load again.
    Chapters::SetCurrentChapterIndex(old + 1);
    UIMgr::ShowUI("MajorFestivalsSceneUI");
    TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_CHAPTER_PROGRESS, TextOf(old + 1));
}

void Screen::ReloadBoard() {
    // Does nothing unless the festival's map is in play and its screen is open, as there is no
    // board to replace otherwise.
    if (!IsIn(GameState::EventTemplate) || !UIMgr::IsOpen("MajorFestivalsSceneUI")) return;
    LeafMgr::RemoveWindGameData();
    ShopUIModel::ClearMajorFestivalsShop(MapIndex::CurrentChapterIndex);
    // Hiding and showing the screen is what loads the board, so the leaves and the shop are
    // cleared before this.
    UIMgr::HideUI("MajorFestivalsSceneUI");
    UIMgr::ShowUI("MajorFestivalsSceneUI");
}

void Screen::BackToBaseCamp() {
    // Saves the festival's data and the play time before the main screen takes over. ReloadBoard
    // and EnterNextChapter do not call SaveRunTime; there the unsaved time stays in `majorRunTime`
    // and goes on growing.
    LocalCache::SaveMajorFestivalsData();
    SaveRunTime();
    Hide();
    UIMgr::ShowUI("MainUI");
}
