/*
 * Runs the chapter selection, from the list of cards to the start of a chapter. The list asks for
 * rows by index, and each row is filled from the table and the player's record in ChapterModel. A
 * tap stores the chapter in selectedChapterIndex and MapIndex::CurrentChapterIndex, scrolls to its
 * card and then opens an info panel, whose play button leads to the energy check. Scrolling goes
 * through Centre and its one tween, so a new scroll replaces the old one along with its callback.
 * OnShow either plays the unlocking of new chapters or scrolls to one chapter, and both ways end
 * by closing the scene mask.
 */
#include "features/chapters/select/chapter_select_ui_ctrl.h"

#include <algorithm>
#include <optional>

#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/app/map_scene_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer.h"
#include "engine/base/debug.h"
#include "engine/input/pointer.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "features/activities/all_activity_ui_ctrl.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/chests/chapter_chest.h"
#include "features/chapters/select/challenge_chapter_info_interface.h"
#include "features/chapters/select/chapter_item.h"
#include "features/chapters/select/general_chapter_info_interface.h"
#include "features/player/energy/ap_not_enough_ui_ctrl.h"
#include "features/player/energy/ap_not_full_ui_ctrl.h"
#include "features/shop/shop_ui_ctrl.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_index.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ChapterSelectUICtrl>;

namespace {

constexpr TutorialSection kEnergyGuide = TutorialSection::APNotEnough;

// Chapters count from 1 and rows from 0, after the empty rows: chapter 1 is row 5 and chapter 3 is
// row 7. EventOnRefreshWrapContentItem holds the reverse formula, so change both together.
int RowOf(int chapter) {
    return chapter + ChapterSelectUICtrl::CHAPTER_START_INDEX - 1;
}

int FirstUncleared() {
    return ChapterModel::MaximumClearanceCount() + 1;
}

void OnGemBarClick() {
    TDGAModel::UserDefineEvent(SelfEvent::CHAPTER_RECHARGEBUTTON_CLICK, "");
    ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
}

void OnCheckBoxButtonClick() {
    TDGAModel::UserDefineEvent(SelfEvent::CHAPTER_BOXBUTTON_CLICK, "");
    // The window may fail to open, hence the test before it is switched to the chests.
    if (auto* hub = UIMgr::ShowUI<AllActivityUICtrl>("AllActivityUI")) {
        hub->RefreshUI(AllActivityUICtrl::ContentType::ChapterChest, true);
    }
}

void OnCheckStrButtonClick() {
    TDGAModel::UserDefineEvent(SelfEvent::CHAPTER_CHECK_TASK_STR, "");
    Debug::Log("检查星星进度页面");
    UIMgr::ShowUI("TaskStarUI");
}

/// Ends the tutorial about missing energy if there is enough energy again.
void EndNeedlessGuide() {
    // Runs on each reported energy change and again when the play button is clicked, so a guide
    // that has lost its point does not affect the choice of window there.
    if (IsRunning(kEnergyGuide) && PlayerModel::Data().CurrentAP() >= ChapterModel::CurrentChapterStartAp())
        GuideProgress::SkipChooseTutorial(kEnergyGuide);
}

void ReportShow() {
    TDGAModel::ChapterGuideEvent(
        Format("GUIDE_Player_At_Chapter_{0}_Guide_Loading_Chapter_Select_UI", MapIndex::CurrentChapterIndex + 1));
    ZorvGameCallNative::EventTouTiaoCustomizeEvent("enter_stage_2nd", "player_level",
                                                   TextOf(PlayerModel::Data().Level()));
}

}  // namespace

void ChapterSelectUICtrl::OnCreate() {
    BindButtons();
    ListenToModels();
    selectContent->InitializeWrapContent();
    selectContent->Event_OnCreateWrapContentItem.Add(this, &ChapterSelectUICtrl::EventOnCreateWrapContentItem);
    selectContent->Event_OnRefreshWrapContentItem.Add(this, &ChapterSelectUICtrl::EventOnRefreshWrapContentItem);
    GlobalVariable::gemBarInChapterSelectUI = gemBar;
}

void ChapterSelectUICtrl::BindButtons() {
    gemBar->Event_OnClick.Add(&OnGemBarClick);
    chapterChest->Object().Get<Button>()->clicked.Add(&OnCheckBoxButtonClick);
    checkStrButton->clicked.Add(&OnCheckStrButtonClick);
    backBaseCampButton->clicked.Add(this, &ChapterSelectUICtrl::OnBackCampButtonClick);
    checkStaminaButton->clicked.Add(this, &ChapterSelectUICtrl::OnCheckStaminaButtonClick);
    goLastChapterButton->clicked.Add([this] {
        TDGAModel::UserDefineEvent(SelfEvent::CHAPTER_SKIP_CURRENT_RATE, "");
        Debug::Log("到达最后通关的章节位置");
        Centre(FirstUncleared());
    });
    generalChapterInterface->Event_OnPlayGameButtonClick.Add(this, &ChapterSelectUICtrl::EventPlayGameButtonClick);
    challengeChapterInterface->Event_OnPlayGameButtonClick.Add(this, &ChapterSelectUICtrl::EventPlayGameButtonClick);
}

void ChapterSelectUICtrl::ListenToModels() {
    ChapterModel::Event_UnlockAllChapter.Add(this, &ChapterSelectUICtrl::CountRows);
    // Only remembers the chapter here. OnShow plays the animation the next time the screen is
    // shown.
    ChapterModel::Event_ChapterFirstTimeComplete.Add(
        {this, [this] { newCompleteLevelData = ChapterModel::CurrentLevelData(); }});
    ChapterChestModel::Event_StateChange.Add(chapterChest.Get(), &ChapterChest::Refresh);
    APNotEnoughUICtrl::Event_BuyAPSucceed.Add(this, &ChapterSelectUICtrl::EventBuyAPSucceed);
    PlayerModel::Data().Event_ActionPowerChanged.Add(this, &ChapterSelectUICtrl::EventCurrentPhysicalStrength);
    PlayerModel::Data().Event_TaskStarCountChanged.Add({this, [this](int) { EventTaskStarCountChange(); }});
}

void ChapterSelectUICtrl::OnShow() {
    UIBase::OnShow();
    ReportShow();
    // No chapter has index -1, so the next call removes the frame left from the last visit.
    selectedChapterIndex = -1;
    FrameSelectedCard();
    // The mask stays up until the list has arrived. Every path below must end in a Centre call
    // that closes it.
    MapSceneMgr::ShowFullSceneMask();
    SoundMgr::PlayChapterSelectBGM();
    gemBar->RefreshValueWithoutAnimation();
    // Calls the event handlers directly, so the labels are right at once and need not wait for the
    // next change.
    EventCurrentPhysicalStrength(PlayerModel::Data().CurrentAP());
    EventTaskStarCountChange();
    GlobalVariable::SetGameState(GameState::ChooseLevelMode);
    ChapterModel::SetChapterStatus(ChapterState::ChapterScelet);
    generalChapterInterface->Hide();
    challengeChapterInterface->Hide();
    chapterChest->Refresh();

    // Check the record, because a rollback may have undone the completion.
    const auto* passed = newCompleteLevelData ? ChapterModel::FindChapterInfo(newCompleteLevelData->id) : nullptr;
    // A chapter that unlocks nothing takes the ordinary path. This also guarantees
    // PlayUnlockSequence a list with a first element.
    if (passed && passed->pass_count > 0 && !newCompleteLevelData->unlockLevelList.empty()) {
        // Starts from the beginning, because a sequence that was cut short leaves
        // newCompleteLevelData set and the index somewhere in the list.
        unlockAnimatingIndex = 0;
        return PlayUnlockSequence();
    }
    CountRows();
    // Goes to the current chapter if there is one, otherwise to the one after the cleared
    // chapters.
    Centre(ChapterModel::CurrentLevelData() ? MapIndex::CurrentChapterIndex : FirstUncleared(),
           &MapSceneMgr::CloseFullSceneMask);
}

void ChapterSelectUICtrl::EventCurrentPhysicalStrength(int value) {
    staminaCountText->SetText(TextOf(value));
    // Comes before the hand is refreshed, because skipping the guide can change whether it counts
    // as complete.
    EndNeedlessGuide();
    RefreshBackBasecampButton();
}

void ChapterSelectUICtrl::EventTaskStarCountChange() {
    const int stars = PlayerModel::Data().TaskStar();
    strCountText->SetText(stars < 1 ? "--" : TextOf(stars));
}

void ChapterSelectUICtrl::RefreshBackBasecampButton() {
    // The hand appears at exactly 0 energy, and not before the energy guide is complete.
    clickHand->SetActive(GuideProgress::IsTutorialComplete(kEnergyGuide) && PlayerModel::Data().CurrentAP() == 0);
}

// --- the cards

void ChapterSelectUICtrl::CountRows() {
    const auto chapters = static_cast<int>(ChapterModel::CurPassChapterList().size());
    // With 20 chapters the list has 5 + 20 + 5 = 30 rows.
    selectContent->RefreshWrapContent(CHAPTER_START_INDEX + chapters + CHAPTER_END_EXTRA_INDEX, false);
}

void ChapterSelectUICtrl::EventOnCreateWrapContentItem(SceneObject& row) {
    row.Get<ChapterItem>()->Event_SelectObject.Add(this, &ChapterSelectUICtrl::EventChapterBeSelect);
    row.GetOrAdd<AlphaGroup>();
}

void ChapterSelectUICtrl::EventOnRefreshWrapContentItem(SceneObject& row, int index) {
    SoundMgr::PlayStagePage();
    // Reverses RowOf: row 5 gives chapter 1, while row 4 gives 0, which is no chapter.
    const int chapter = index - CHAPTER_START_INDEX + 1;
    const auto level = ChapterModel::FindLevelData(chapter);
    const LocalChapterInfo* info = ChapterModel::FindChapterInfo(chapter);
    // Hides a row that lacks a table row or a record. Past this line both can be used without a
    // test.
    if (!level || !info) return row.SetActive(false);
    ChapterItem& card = *row.Get<ChapterItem>();
    card.SetTableData(level);
    card.SetCacheData(*info);
    // Rows are reused, so the frame must be set again for the chapter that the row now shows.
    card.SetSelected(info->IsUnlocked() && chapter == selectedChapterIndex);
    if (info->IsUnlocked() && level->challengeLevel) row.SetLastSibling();
    row.SetActive(true);
}

std::vector<ChapterItem*> ChapterSelectUICtrl::VisibleCards() const {
    std::vector<ChapterItem*> cards;
    for (QelWrapContentItem* row : selectContent->ItemList()) {
        auto* card = static_cast<ChapterItem*>(row);
        // Cards without a record are left out, so callers may dereference CacheData() without a
        // test.
        if (card->Object().IsActive() && card->CacheData()) cards.push_back(card);
    }
    return cards;
}

// Null if the list has no item for the chapter's row or the item is inactive, so callers must test
// the result.
ChapterItem* ChapterSelectUICtrl::CardOf(int chapter) const {
    auto* card = static_cast<ChapterItem*>(selectContent->GetItem(RowOf(chapter)));
    return card && card->Object().IsActive() ? card : nullptr;
}

void ChapterSelectUICtrl::RefreshSelectContentItem() {
    // Reads the records again but keeps each card's table row, so it suits changes of progress and
    // not a change of chapter.
    for (ChapterItem* card : VisibleCards()) card->SetCacheData(*card->CacheData());
}

void ChapterSelectUICtrl::FrameSelectedCard() {
    for (ChapterItem* card : VisibleCards()) {
        card->SetSelected(card->CacheData()->IsUnlocked() && card->TableData()->id == selectedChapterIndex);
    }
}

void ChapterSelectUICtrl::Centre(int chapter, std::function<void()> whenThere) {
    centring.Kill();
    centring = selectContent->MoveTargetToCenterAnimated(RowOf(chapter));
    // An empty tween means that there is nothing to animate. The callback must still run, or the
    // mask would stay up and the info panel would not open.
    if (centring) {
        centring.OnComplete(std::move(whenThere));
    } else if (whenThere) {
        whenThere();
    }
}

void ChapterSelectUICtrl::ReturnToCards() {
    const ScrollView& list = *selectContent->ScrollRect();
    // Waits while a finger is down, while Centre is scrolling or while the list glides, so as not
    // to fight the movement.
    if (TouchCount() > 0 || centring.IsAlive() || list.IsGliding()) return;
    // Stores the new position and compares the old one with it. Step calls this all the time, and
    // a list that has not moved since the last look needs no search.
    if (std::exchange(checkedPosition, list.ContentPosition()) == list.ContentPosition()) return;
    const std::optional<int> middle = selectContent->MiddleIndex();
    if (!middle) return;
    // At least 1, because std::clamp needs a lower bound that does not exceed the upper one, even
    // with no chapters.
    const int last = std::max(static_cast<int>(ChapterModel::CurPassChapterList().size()), 1);
    // With 20 chapters, middle row 2 gives chapter -2 and nearest 1, and row 27 gives chapter 23
    // and nearest 20. Both scroll back, while a row with a card gives equal numbers and stays.
    const int chapter = *middle - CHAPTER_START_INDEX + 1, nearest = std::clamp(chapter, 1, last);
    if (chapter != nearest) Centre(nearest);
}

// Handles one chapter per call and is called again when its animation ends. For the list {4, 5}
// the first two calls show 4 and 5, and the third finishes and returns to 4.
void ChapterSelectUICtrl::PlayUnlockSequence() {
    const auto& opened = newCompleteLevelData->unlockLevelList;
    if (unlockAnimatingIndex >= opened.size()) {
        // Copied before the row is released, because `opened` refers to a list inside that row.
        const int first = opened[0];
        newCompleteLevelData = nullptr;
        RefreshSelectContentItem();
        return Centre(first, &MapSceneMgr::CloseFullSceneMask);
    }
    // Moves on before the scroll starts, so the next call takes the next chapter even if this one
    // has no card to animate.
    const int chapter = opened[unlockAnimatingIndex++];
    // Brings the stars of the preceding chapter up to date before the list moves on.
    if (ChapterItem* before = CardOf(chapter - 1)) before->ChapterItemRefreshUI();
    Centre(chapter, [this, chapter] {
        SoundMgr::PlayStagePage();
        ChapterItem* card = CardOf(chapter);
        // Without a card there is nothing to animate, but the sequence must go on, since its last
        // call closes the mask.
        if (!card) return PlayUnlockSequence();
        AnimMgr::PlayUnlockChapterAnimation(*card, [this] {
            // The animation may end after the row has been released, and PlayUnlockSequence uses
            // the row without a test.
            if (newCompleteLevelData) PlayUnlockSequence();
        });
    });
}

// --- entering a chapter

void ChapterSelectUICtrl::EventChapterBeSelect(ChapterItem& card) {
    TDGAModel::ChapterGuideEvent(Format("GUIDE_Player_Click_Chapter_{0}_SlectCard", MapIndex::CurrentChapterIndex - 1));
    // The first index controls the frame. The second is what OpenInfoPanel, EventBuyAPSucceed and
    // other code read as the current chapter.
    selectedChapterIndex = MapIndex::CurrentChapterIndex = card.TableData()->id;
    FrameSelectedCard();
    Debug::LogFormat("选择了第{0}关,打开关卡确认选择页面", selectedChapterIndex);
    // The panel waits for the scroll. If another card is tapped meanwhile, this callback is
    // dropped and only the later choice opens a panel.
    Centre(selectedChapterIndex, [this] { OpenInfoPanel(); });
}

void ChapterSelectUICtrl::OpenInfoPanel() {
    const LocalChapterInfo* info = ChapterModel::FindChapterInfo(MapIndex::CurrentChapterIndex);
    // A tap on a locked card ends here: the list has scrolled to it, but no panel opens.
    if (!info || !info->IsUnlocked()) return;
    if (ChapterModel::IsChallengeChaper()) {
        Debug::Log("是挑战关卡，并且没有全阶段通关");
        // InitData requires the index of the current chapter, which holds because `info` was
        // looked up by it.
        challengeChapterInterface->InitData(info->index);
    } else {
        Debug::Log("是普通关卡");
        generalChapterInterface->InitData(info->index);
    }
}

void ChapterSelectUICtrl::EventPlayGameButtonClick(const LocalChapterInfo& info) {
    TDGAModel::ChapterAutoGuideEvent("GUIDE_Player_Click_Chapter_{0}_StartButton");
    RefreshSelectContentItem();
    EndNeedlessGuide();
    const int need = ChapterModel::CurrentChapterStartAp();
    // Exactly enough energy is enough: with a need of 5, 5 starts the chapter and 4 does not. The
    // first shortage starts the guide with its own window; later ones open the normal window,
    // which receives the need.
    if (PlayerModel::Data().CurrentAP() >= need) {
        ChapterModel::ChapterSceneInChapterScene(info.index);
    } else if (GuideProgress::IsTutorialLockAndNotComplete(kEnergyGuide)) {
        GuideProgress::UnLockTutorial(kEnergyGuide);
        UIMgr::ShowUI("APNotEnoughTutorialUI");
    } else {
        UIMgr::ShowUI("APNotEnoughUI", need);
    }
}

void ChapterSelectUICtrl::EventBuyAPSucceed() {
    const LocalChapterInfo* info = ChapterModel::FindChapterInfo(MapIndex::CurrentChapterIndex);
    // Repeats the click on the play button for the chapter chosen last. The energy check runs
    // again, so too small a purchase leads back to the window. The game state keeps a purchase
    // made outside the selection from starting a chapter.
    if (info && info->IsUnlocked() && IsIn(GameState::ChooseLevelMode)) EventPlayGameButtonClick(*info);
}

// --- energy, and going home

void ChapterSelectUICtrl::OnCheckStaminaButtonClick() {
    TDGAModel::UserDefineEvent(SelfEvent::CHAPTER_AP_BUTTON, "");
    Debug::Log("检查体力页面");
    if (PlayerModel::Data().CurrentAP() >= PlayerModel::Data().APCeiling()) {
        UIMgr::ShowUI("APFullUI");
    } else if (auto* window = UIMgr::ShowUI<APNotFullUICtrl>("APNotFullUI")) {
        // Holds a Ref instead of `this`, because the window may call back after the screen is
        // gone; the test then skips the call.
        window->SetCallback([screen = Ref(this)] {
            if (screen) screen->EventBuyStaminaCallback();
        });
    }
}

void ChapterSelectUICtrl::EventBuyStaminaCallback() {
    if (!UIMgr::IsOpen(Name())) return;  // the player left before the reply arrived
    SoundMgr::PlayAddLife();
    Timer::AddDelayFunc(0.65f, {this, [this] {
                                    AnimMgr::PlayRechargeStrengthAnimation(*staminaIconTrans,
                                                                           staminaCountText->Object(), *staminaDesText);
                                }});
}

void ChapterSelectUICtrl::OnBackCampButtonClick() {
    // Stops a scroll under way, whose callback could otherwise open a panel or continue the
    // unlocking after the screen is hidden.
    centring.Kill();
    ChapterModel::SetChapterStatus(ChapterState::None);
    Debug::Log("返回大本营!!!");
    Hide();
    UIMgr::ShowUI("MainUI");
    // Comes after MainUI is shown, so the guide takes its next step with that window already
    // requested.
    if (IsRunning(kEnergyGuide)) GuideProgress::NextStep(kEnergyGuide, GuideStep::EnergyHint);
}
