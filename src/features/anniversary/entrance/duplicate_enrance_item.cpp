/*
 * Draws one card of the entrance window and answers taps on it. `Init` picks the map by index,
 * hides the optional parts and lets the matching `Show...` helper turn on what fits the model's
 * present state. A tap goes through `OnEntranceButtonClick`, which chooses by the same index and
 * checks status, level and loading anew, so the result does not depend on what the card displayed
 * when it was last drawn.
 */
#include "features/anniversary/entrance/duplicate_enrance_item.h"

#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/player_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/anniversary/anniversary_model.h"
#include "features/island/entry/ms_entrance_guide_tip.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/dialogs/question.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<DuplicateEnranceItem>;

namespace {
constexpr int kIslandOpensAt = 33200001, kIslandName = 33200005, kAnniversaryName = 33200006, kComingSoon = 33200007,
              kOpensAt = 33200008, kUnreachable = 93000002;
constexpr int kAnniversaryOpensAt = 32500014, kNobodyCanGo = 32500108, kUnderstood = 32500109;

int PlayerLevel() {
    return PlayerModel::Data().Level();
}

/// Returns the server's message about the closed island, or a general one.
std::string ClosedPrompt() {
    // The status can be null and its message can be empty; both cases end in the general text, so
    // the caller has something to display.
    const auto* config = MSModel::GetIslandStatus(GameProto::Island_id_davidiv);
    return config && !config->prompt().empty() ? config->prompt() : L10NMgr::GetText(kUnreachable);
}

void SayThatNobodyCanGo() {
    UIMgr::BackwardToUI("MainUI");
    Information{.content = L10NMgr::GetText(kNobodyCanGo), .button = L10NMgr::GetText(kUnderstood)}.Show();
}
}  // namespace

void DuplicateEnranceItem::Created() {
    entranceButton->clicked.Add(this, &DuplicateEnranceItem::OnEntranceButtonClick);
}

// --- the card

void DuplicateEnranceItem::Init(int newIndex) {
    index = newIndex;
    // `Init` also runs on a card that is already filled, at each refresh of the list. The parts
    // that only some states switch on are therefore hidden first; otherwise a lock or a closed
    // sign from the previous state would stay visible.
    for (const auto& block : {lock, mSNeed, hGNeed, closed}) block->SetActive(false);
    strenghtTip->Object().SetActive(false);
    gloryTip->Object().SetActive(false);
    if (index == kIsland) {
        ShowIsland();
        return ShowTips();
    }
    if (index == kAnniversary) return ShowAnniversary();
    ShowCard("other_panel", 0);
}

// A `titleId` of 0 selects the placeholder look: `wait` replaces `normol`, and the title is left
// untouched because it is not needed.
void DuplicateEnranceItem::ShowCard(std::string_view picture, int titleId) {
    entranceButtonImage->SetPicture(UISpriteAtlasMgr::LoadSprite(picture, AtlasDef::MountainsSeas));
    // Undoes the grey that `ShowLock` may have left from an earlier `Init`. For the same reason
    // `ShowLock` has to come after `ShowCard`, or its grey would be lost.
    entranceButtonImage->SetColor({1, 1, 1, 1});
    normol->SetActive(titleId != 0);
    wait->SetActive(titleId == 0);
    if (titleId != 0) titleText->SetText(L10NMgr::GetText(titleId));
}

void DuplicateEnranceItem::ShowLock(int level, bool promisesGems) {
    entranceButtonImage->SetColor(HexColor(0x7D7D7D));
    lock->SetActive(true);
    lockText->SetText(Format(L10NMgr::GetText(kOpensAt), level));
    lockGetGemText->Object().SetActive(promisesGems);
}

// The checks go from the strongest obstacle to the weakest, and the first that applies ends the
// method: a closed island hides the level requirement, and the strength counter appears only when
// the island is open and the level suffices.
void DuplicateEnranceItem::ShowIsland() {
    ShowCard("ms_bg", kIslandName);
    if (!MSModel::IsIslandOpen()) {
        closed->SetActive(true);
        return closeTipText->SetText(ClosedPrompt());
    }
    if (PlayerLevel() < MSModel::ENTRANCE_UNLOCK_LEVEL()) return ShowLock(MSModel::ENTRANCE_UNLOCK_LEVEL(), false);
    mSNeed->SetActive(true);
    mSStrenghtText->SetText(
        Format("<color=#B3DD5A>{0}/</color>{1}", MSModel::strengthCount, MSModel::StrengthUpperLimit()));
}

void DuplicateEnranceItem::ShowTips() {
    const auto reason = MSEntranceGuideTip::Reason();
    if (!reason) return;
    // Any reason other than `Strenght` goes to the glory tip, so a new enum value would land there
    // too.
    MSEntranceGuideTip& tip = *reason == EntranceGuideTipEnum::Strenght ? *strenghtTip : *gloryTip;
    tip.Object().SetActive(true);
    tip.ShowIconTip(*reason, true);
}

void DuplicateEnranceItem::ShowAnniversary() {
    ShowCard("hgd_bg", kAnniversaryName);
    const int level = AnniversaryModel::ENTRANCE_UNLOCK_LEVEL();
    // The required level itself is enough: with a requirement of 30, level 29 gets the lock and
    // level 30 gets `hGNeed`.
    if (PlayerLevel() >= level) return hGNeed->SetActive(true);
    ShowLock(level, true);
}

// --- going there

void DuplicateEnranceItem::OnEntranceButtonClick() {
    if (island::IsFirstTime(PlayerProfile::LoadMS_DuplicateEntranceButtonClick,
                            PlayerProfile::SaveMS_DuplicateEntranceButtonClick))
        TDGAModel::UserDefineEvent(SelfEvent::MS_DuplicateEntranceButtonClick, "MS_DuplicateEntranceButtonClick");
    if (index == kIsland) return EnterMountainsEntranceCtrl();
    if (index == kAnniversary) return EnterAnniversaryEntranceCtrl();
    ShowToast(kComingSoon);
}

void DuplicateEnranceItem::EnterMountainsEntranceCtrl() {
    // While no status is known for the island, the tap ends here without a message.
    if (!MSModel::GetIslandStatus(GameProto::Island_id_davidiv)) return;
    if (!MSModel::IsIslandOpen()) return AnimMgr::PlayThirdLevelTip(ClosedPrompt());
    if (const int level = MSModel::ENTRANCE_UNLOCK_LEVEL(); PlayerLevel() < level)
        return ShowToast(kIslandOpensAt, level);
    // The model must be loaded before the trip. A tap that finds it unloaded starts the loading
    // and returns, so the visit is not counted below.
    if (!MSModel::Initialized) return MSModel::Initialize(true);
    MSModel::GoToIsland();
    TDGAModel::UserRightEvent(SelfEvent::MS_EnterDavidivCount, "玩家进入青丘副本的次数", "UI");
}

void DuplicateEnranceItem::EnterAnniversaryEntranceCtrl() {
    if (const int level = AnniversaryModel::ENTRANCE_UNLOCK_LEVEL(); PlayerLevel() < level)
        return ShowToast(kAnniversaryOpensAt, level);
    // Counted after the level check but before the other two, so a tap that is then refused or
    // only starts the loading is counted as well.
    TDGAModel::UserDefineEvent(SelfEvent::Anniversary_Tap_Enter, "");
    if (!AnniversaryModel::ExitMonsterForAnniversary()) return SayThatNobodyCanGo();
    if (!AnniversaryModel::Initialized) return AnniversaryModel::Initialize(true);
    // Advance the guide only when the player really leaves the home map.
    if (IsRunning(TutorialSection::Anniversary)) {
        GuideProgress::NextStep(TutorialSection::Anniversary, GuideStep::AnniversaryCard);
        GuideProgress::NextStep(TutorialSection::Anniversary, GuideStep::AnniversaryCardAgain);
        GuideProgress::HideCurrentStep(TutorialSection::Anniversary);
    }
    AnniversaryModel::GoToMap();
}
