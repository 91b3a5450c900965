/*
 * Runs a window that leads from the groups to the chains of a group and on to the entries of a
 * chain. Open() starts a showing from a known state: it stops a running animation, resets the
 * cards and jumps to an entry or falls back to the groups. A tap on a waiting card plays an
 * animation and reports the unlock to HandbookModel, while a tap on an unlocked group or chain
 * opens the next page. SetLock() blocks further taps and covers the screen while an unlock
 * animation runs.
 */
#include "features/handbook/cards/handbook_ui_ctrl.h"

#include <cmath>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/map_scene_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "features/handbook/base_camp_chain_score_dialog.h"
#include "features/handbook/handbook_model.h"
#include "features/handbook/handbook_nodes.h"
#include "features/handbook/rewards/base_camp_chain_score_ui.h"
#include "features/handbook/rewards/hand_book_reward_ui_ctrl.h"
#include "ui/animations/anim_mgr.h"
#include "ui/animations/timeline.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<HandbookUICtrl>;

namespace {
using enum HandbookStatus;
using Window = HandbookUICtrl;

constexpr int kTitle = 23400011, kNewEntries = 23400025;
// Values of chainEffect in the object's row. PlayReveal() plays nothing for other values.
constexpr int kNormalEffect = 1, kLegendEffect = 2;
constexpr float kPageDelay = 0.1f;

std::string GroupName(int groupId) {
    const auto group = TableDataMgr::GetSingleChainGroupData(groupId);
    return group ? L10NMgr::GetText(group->name) : "";
}
}  // namespace

void HandbookUICtrl::OnCreate() {
    handBookRewardButton->clicked.Add(&HandBookRewardUICtrl::Enter);
    backButton->clicked.Add(this, &Window::OnBackButtonClick);
    skipButton->clicked.Add(this, &Window::OnSkipButtonClick);
    chainScoreHelpButton->clicked.Add(&*chainScorePanel, &BaseCampChainScoreUI::Show);

    groupList.Bind(*groupWrapContent);
    objectTypeList.Bind(*objectWrapContent);
    idDataList.Bind(*idWrapContent);
    // The lists create their cards themselves, so the click handlers are attached at the moment a
    // card comes into being.
    groupList.rowCreated.Add(
        [this](auto& card) { card.Event_OnItemClick.Add(this, &Window::Response_GroupItemClick); });
    objectTypeList.rowCreated.Add(
        [this](auto& card) { card.Event_OnItemClick.Add(this, &Window::Response_ObjectTypeItemClick); });
    idDataList.rowCreated.Add([this](auto& card) { card.Event_OnItemClick.Add(this, &Window::Response_IdItemClick); });

    HandbookModel::Event_CanClickCountChanged.Add(this, &Window::RefreshSkipButton);
    HandbookModel::Event_UnlockOneHandbook.Add({this, [this](const Handbook_IdData&) { RefreshScore(); }});
    // Rewards may have been claimed in that window, which changes what RefreshScore() shows about
    // claimable ones.
    UIMgr::Event_UIHide.Add({this, [this](UIBase& hidden) {
                                 if (hidden.Name() == "HandbookRewardUI") RefreshScore();
                             }});
}

void HandbookUICtrl::OnShow() {
    UIBase::OnShow();
    PlayHandbookRewardRecieveButtonAnimation();
    Open(HandbookModel::GetNewFirstUnlockHandbook());
}

void HandbookUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter has to hold exactly an int. std::any_cast throws std::bad_any_cast for other
    // types, even for a long.
    Open(std::any_cast<int>(param1));
}

/// Removes the full-screen mask, in case the animation that removes it was interrupted.
void HandbookUICtrl::OnHide() {
    UIBase::OnHide();
    SetLock(false);
}

void HandbookUICtrl::Open(int objectId) {
    // Stop the animation before the reset, or it would go on moving and flipping cards that
    // ResetMembers() has just put right.
    unlockAnim.Kill();
    ResetMembers();
    chainScorePanel->Hide();
    // ShowEntry() leaves the page untouched when it finds nothing, so the groups are shown to make
    // sure that some page is up.
    if (!ShowEntry(objectId)) ShowGroups();
    RefreshSkipButton();
    RefreshScore();
    boost->Hide();
}

// --- pages

void HandbookUICtrl::SetWrapContentShow(FormEnum form) {
    currentForm = form;
    groupWrapContent->Object().SetActive(form == FormEnum::GroupContent);
    objectWrapContent->Object().SetActive(form == FormEnum::ObjectContent);
    idWrapContent->Object().SetActive(form == FormEnum::IdContent);
    backButton->Object().SetActive(form != FormEnum::GroupContent);
}

void HandbookUICtrl::ShowGroups() {
    SetWrapContentShow(FormEnum::GroupContent);
    titleText->SetText(L10NMgr::GetText(kTitle));
    groupList.Show(HandbookModel::GroupDataList());
}

void HandbookUICtrl::ShowChains(int groupId) {
    const auto group = HandbookModel::GroupDataDic().find(groupId);
    // An unknown group id leads to the group page instead of an empty chain page.
    if (group == HandbookModel::GroupDataDic().end()) return ShowGroups();
    SetWrapContentShow(FormEnum::ObjectContent);
    titleText->SetText(L10NMgr::GetText(kTitle) + "-" + GroupName(groupId));
    objectTypeList.Show(group->second->ObjectTypeDataList());
}

void HandbookUICtrl::ShowEntries(const Handbook_ObjectTypeData& chain) {
    SetWrapContentShow(FormEnum::IdContent);
    titleText->SetText(GroupName(chain.tableData->ilustrationID) + "-" + L10NMgr::GetText(chain.tableData->name));
    idDataList.Show(chain.GoodsDataList());
}

bool HandbookUICtrl::ShowEntry(int objectId) {
    const HandbookPlace place = HandbookModel::Find(objectId);
    if (!place) return false;
    ShowEntries(*place.type);
    const auto& entries = place.type->GoodsDataList();
    // The list must already hold the chain's entries, hence ShowEntries() first. The argument is
    // an index: the third entry gives 2. place.entry has to be among the entries of place.type,
    // otherwise the index would equal their number.
    idWrapContent->MoveTargetToCenter(static_cast<int>(std::ranges::find(entries, place.entry) - entries.begin()));
    return true;
}

void HandbookUICtrl::OnBackButtonClick() {
    // The group to return to is read from the first entry shown. The chain page, and an entry page
    // with nothing on it, go back to the groups.
    if (currentForm != FormEnum::IdContent || idDataList.Items().empty()) return ShowGroups();
    ShowChains(idDataList.Items().front()->tableData->illustration);
}

void HandbookUICtrl::OnSkipButtonClick() {
    const int objectId = HandbookModel::GetNewFirstUnlockHandbook();
    // The model returns 0 when no entry waits for a tap.
    if (objectId == 0) return;
    TDGAModel::UserDefineEvent(SelfEvent::CLICK_HAND_BOOK_SKIP_BUTTON, "");
    ShowEntry(objectId);
}

// --- taps on cards

void HandbookUICtrl::SetLock(bool isLocked) {
    // std::exchange stores the new state and returns the old one. Repeating the same state
    // therefore does nothing, and one opened mask is closed once, however often ResetMembers() and
    // OnHide() ask for it.
    if (std::exchange(isPlayingUnlockAnim, isLocked) == isLocked) return;
    if (isLocked) {
        MapSceneMgr::ShowFullSceneMask();
    } else {
        MapSceneMgr::CloseFullSceneMask();
    }
}

// Plays the turn of a group or chain card and calls whenOver at its end. The model is told in that
// callback and not before, so the card keeps its waiting status while it turns. The handle is
// stored so that Open() can stop the turn.
void HandbookUICtrl::TurnOver(Sequence turn, std::function<void()> whenOver) {
    SoundMgr::PlayNormalCollection();
    SetLock(true);
    unlockAnim = turn;
    unlockAnim.OnComplete([this, whenOver = std::move(whenOver)] {
        SetLock(false);
        whenOver();
    });
}

void HandbookUICtrl::Response_GroupItemClick(Handbook_GroupItem& card) {
    // The callbacks run later, when the card may already show another group. This copy keeps the
    // tapped node alive and independent of the card.
    const auto group = card.data;
    if (isPlayingUnlockAnim || group->Status() == Locked) return;
    if (group->Status() == UnlockButNoClick) {
        return TurnOver(AnimMgr::PlayHandbookGroupItemUnlockAnim(card),
                        [group] { HandbookModel::ClickHandBook_Group(*group); });
    }
    // Takes 0.1 s, as long as the release animation, so the pressed face regains its full size
    // before the page changes.
    TweenScale(*card.unlockContent, 1, kPageDelay).OnComplete([this, group] {
        ShowChains(group->tableData->id);
        // The page may still be scrolled from the group seen before. Going back from the entries
        // calls ShowChains() without this reset.
        objectWrapContent->SetContentOffset({});
    });
}

void HandbookUICtrl::Response_ObjectTypeItemClick(Handbook_ObjectTypeItem& card) {
    const auto chain = card.data;
    if (isPlayingUnlockAnim || chain->Status() == Locked) return;
    if (chain->Status() == UnlockButNoClick) {
        return TurnOver(AnimMgr::PlayHandbookObjectTypeItemUnlockAnim(card), [this, chain] {
            HandbookModel::ClickHandBook_ObjectType(*chain);
            objectTypeList.Refresh();
        });
    }
    TweenScale(*card.unlockContent, 1, kPageDelay).OnComplete([this, chain] {
        ShowEntries(*chain);
        idWrapContent->SetContentOffset({});
    });
}

void HandbookUICtrl::Response_IdItemClick(Handbook_IdItem& card) {
    const auto entry = card.data;
    if (isPlayingUnlockAnim || entry->Status() != UnlockButNoClick) return;
    // Fill the copy before the model changes the status, so that it starts with its waiting face
    // and can be flipped to the front.
    idUnlockAnimItem->Show(entry);
    idUnlockAnimItem->nextImage->SetActive(false);
    // The legendary animation starts at this position and returns to it, so it must be set before
    // PlayReveal().
    idUnlockAnimItem->Object().SetPosition(card.Object().Position());

    // The old bonus is read before the unlock, and the new one when finish is created, after it.
    // Moving either read would make both values equal, and the boost would show no gain.
    const float oldBonus = BaseCampChainScoreDialog::ShownBonus();
    HandbookModel::ClickHandBook_IdData(*entry);
    // `ClickHandBook_IdData` ignores entries that a new login has replaced
    if (entry->Status() != Unlocked) return;
    const auto finish = [this, entry, oldBonus, newBonus = BaseCampChainScoreDialog::ShownBonus()] {
        boost->PlayFor(*entry, oldBonus, newBonus);
        ResetMembers();
    };
    // This lock is released by finish through ResetMembers(), or by Open() or OnHide() if the
    // animation is cut short.
    SetLock(true);
    unlockAnim = PlayReveal(card);
    if (unlockAnim) {
        unlockAnim.OnComplete(finish);
    } else {
        // An entry without an effect has no sequence to wait for, so the boost and the reset
        // follow at once.
        finish();
    }
    HandbookModel::ReportView(*entry);
}

/// Plays the effect that reveals the card's entry. Returns an empty sequence if the entry has no effect.
Sequence HandbookUICtrl::PlayReveal(Handbook_IdItem& card) {
    const int effect = card.data->tableData->chainEffect;
    if (effect == kNormalEffect) {
        SoundMgr::PlayNormalCollection();
        return AnimMgr::PlayHandbookIdItemUnlockAnim(card);
    }
    if (effect != kLegendEffect) return {};
    SoundMgr::PlayLegendCollection();
    unlockAnimBG->SetEnabled(true);
    // The copy takes the place of the real card, whose content stays hidden until ResetMembers()
    // shows it again.
    card.SetActive(false);
    idUnlockAnimItem->Object().SetActive(true);
    return AnimMgr::PlayHandbookIdItemUnlockAnim(*idUnlockAnimItem, *backGround, *illustration2OfIdUnlockAnimItemg,
                                                 *unlockAnimBG);
}

void HandbookUICtrl::ResetMembers() {
    SetLock(false);
    unlockAnimBG->SetEnabled(false);
    illustration2OfIdUnlockAnimItemg->SetActive(false);
    idUnlockAnimItem->Object().SetActive(false);
    // PlayReveal() does not record which card it hid, so the content of all of them is switched on
    // again.
    for (Handbook_IdItem* card : idWrapContent->Object().GetAllBelow<Handbook_IdItem>(true)) card->SetActive(true);
    // Redraw from the nodes, so that a card whose entry was just unlocked shows its open face.
    idDataList.Refresh();
}

// --- buttons and progress

void HandbookUICtrl::RefreshSkipButton() {
    const int waiting = HandbookModel::CanClickCount();
    canClickCount->SetText(Format(L10NMgr::GetText(kNewEntries), waiting));
    canClickCount->Object().SetActive(waiting > 0);
    skipButton->Object().SetActive(waiting > 0);
}

void HandbookUICtrl::RefreshScore() {
    HandBookRewardUICtrl::ShowClaimable(*mtyRedTip, *handBookRewardCountText);
    const int score = HandbookModel::GetChainScoreValue(), total = HandbookModel::TotalScore();
    const float share = total > 0 ? static_cast<float>(score) / static_cast<float>(total) : 0;
    // Rounds to four decimals, which leaves two in the percentage: a score of 1 out of 3 becomes
    // 0.3333, or about 33.33 percent. A total of 0 gives 0 instead of a division by zero.
    const double ratio = std::nearbyint(static_cast<double>(share) * 1e4) / 1e4;
    chainScoreValueText->SetText(TextOf(score));
    progress->SetValueWithOutAnimation(static_cast<float>(ratio));
    percent->SetText(Format("{0}%", ratio * 100));
}

/// Unfolds the button, which then keeps pulsing.
void HandbookUICtrl::PlayHandbookRewardRecieveButtonAnimation() {
    SceneObject& button = handBookRewardButton->Object();
    AlphaGroup& fade = *button.Get<AlphaGroup>();
    // The handle holds first the unfolding and later the pulse, so one Kill() ends whichever is
    // running before alpha and scale are set anew.
    rewardButtonMotion.Kill();
    fade.SetAlpha(0);
    button.SetLocalScale({1, 0, 1});
    Timeline line;
    // Steps give start, duration and target: the height grows to 1.1 between 0.3 s and 0.45 s and
    // settles at 1 by 0.5 s.
    line.Scale(button, Axis::Y, {{0.3f, 0.15f, 1.1f}, {0.45f, 0.05f, 1}});
    line.Fade(fade, {{0.3f, 0.15f, 1}});
    line.OnComplete(
        [this] { rewardButtonMotion = AnimMgr::PlayBreathAnimation(handBookRewardButton->Object(), 1.04f, 1); });
    rewardButtonMotion = line;
}
