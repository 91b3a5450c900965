/*
 * Fills the panel that explains the tiers, starting from a number of trophies. `Init` converts it
 * to a rank, which starts at 1, and splits the rank into a segment and a level. `ShowSegments`
 * draws one card per segment and moves the pointers to the player's own, then `ShowLevels` fills
 * in the levels of that segment. Independently of this, `Step` keeps the season's remaining time
 * up to date.
 */
#include "features/plunder/arena/plunder_des_ui_ctrl.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/parts.h"
#include "engine/draw/material.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/text_input.h"
#include "features/plunder/arena/segment_change_ui_model.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "ui/lists/copies.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<SegmentCard>;
template class RegisterClass<PlunderDesUICtrl>;

namespace {
/// Horizontal positions of the parts that point at the player's segment.
struct Pointers {
    float arrow, panel, description;
};
// One entry per segment, in order; the heights are the same for all and are set in `ShowSegments`.
// The panel does not follow the arrow everywhere: for the first two segments it stays at -262.
constexpr Pointers kPointers[Tier::kSegments] = {{-399.8f, -262, -426}, {-281.7f, -262, -284}, {-147.7f, -145, -141},
                                                 {-9.5f, -6, 2},        {139, 141, 144},       {277, 280, 286},
                                                 {422, 322, 430}};
constexpr float kMarkerPlaces[Tier::kLevels] = {-138, -71, -5, 65, 137.6f};

// A rank without a row in the table counts as needing 0 trophies.
int TrophiesOfRank(int rank) {
    const auto row = TableDataMgr::GetSingleRankData(rank);
    return row ? row->needScore : 0;
}
}  // namespace

void PlunderDesUICtrl::Created() {
    constexpr int kDescription = 30400002;
    desText->SetText(std::string(ComUtil::Expression_Warning_1) + L10NMgr::GetText(kDescription));
    for (std::size_t i = 0; i < levelNumerals.size(); ++i) {
        levelNumerals[i]->SetText(Tier::NumeralOf(static_cast<int>(i) + 1));
    }
    closeButton->clicked.Add(this, &PlunderDesUICtrl::OnCloseButtonClick);
    // Redraws the panel for the number typed in; text that is not a number counts as 0.
    testButton->clicked.Add({this, [this] { Init(ReadNumber<int>(testInput->Text()).value_or(0)); }});
}

void PlunderDesUICtrl::Init(int torphyMount) {
    // Disable the panel's own mask, because the mask of the raid window already lies behind the panel.
    TransformExpansion::PlayUIAnimation(Object(), UIAnimationEnum::Appear).SetMaskEnable(false);
    const int rank = GlobalVariable::GetDuanIndex(torphyMount);
    // With five levels per segment, rank 12 gives 11 / 5 = 2, the third segment. Rank 0 gives -1 /
    // 5, which C++ rounds towards zero, so an unranked player gets the first segment. Rank 36
    // gives 7, one past the last segment.
    const int segment = (rank - 1) / Tier::kLevels;
    const bool isBeyondKing = segment >= Tier::kSegments;
    ShowSegments(isBeyondKing ? 0 : segment);
    // Must follow `ShowSegments`, which positions the same text and would overwrite this value.
    if (isBeyondKing) currentDesText->SetAnchoredX(-432.7f);
    ShowLevels(rank, torphyMount);
}

void PlunderDesUICtrl::ShowSegments(int own) {
    constexpr Color kName{0.49019608f, 0.33333334f, 0.14901961f}, kOwnName{0.9490196f, 0.9529412f, 0.89411765f};
    int segment = 0;
    for (SegmentCard* card : ShowCopies(*segmentCard, Tier::kSegments)) {
        const bool isOwn = segment == own;
        // The first rank of a segment: index 2 gives 2 * 5 + 1 = 11.
        const int trophies = TrophiesOfRank(segment * Tier::kLevels + 1);
        card->badgeImage->SetPicture(GlobalVariable::GetPlunderGrade(trophies).sprite);
        card->trophiesText->SetText(TextOf(trophies));
        card->trophiesGroup->SetActive(!isOwn);
        // `segment` moves on to the next card here. Lines that need this card's index must stay
        // above; those below use `isOwn`.
        card->nameText->SetText(Tier::NameOfSegment(segment++));
        card->nameText->SetColor(isOwn ? kOwnName : kName);
        card->nameText->SetMaterial(twoMaterial.at(isOwn ? 1 : 0));
        card->cardImage->SetPicture(
            UISpriteAtlasMgr::LoadSprite(isOwn ? "plunder_choice_pane" : "Plunder_Panel", AtlasDef::Invade));
    }
    const Pointers& at = kPointers[own];
    arrowImage->SetAnchoredPosition({at.arrow, -205.9f});
    arrowPanel->SetAnchoredPosition({at.panel, -278});
    currentDesText->SetAnchoredPosition({at.description, -167});
}

void PlunderDesUICtrl::ShowLevels(int rank, int trophies) {
    // Rounds down to the first rank of the segment: rank 12 gives 11 / 5 * 5 + 1 = 11, and `own`
    // becomes 1, the second level.
    const int firstRank = (rank - 1) / Tier::kLevels * Tier::kLevels + 1;
    const int own = (rank - 1) % Tier::kLevels;  // -1 if the player has no rank
    for (int level = 0; level < Tier::kLevels; ++level) {
        Label& needed = *levelTrophies.at(static_cast<std::size_t>(level));
        needed.SetText(TextOf(TrophiesOfRank(firstRank + level)));
        // The player's own level is left out of the row, because the marker shows its numeral and
        // the player's trophies there instead.
        needed.Object().SetActive(level != own);
        levelNumerals.at(static_cast<std::size_t>(level))->Object().SetActive(level != own);
    }
    // Without a rank there is no level to mark, and -1 must not be used as an index below.
    if (own < 0) return;
    currentNumeralText->SetText(Tier::NumeralOf(own + 1));
    currentTrophiesText->SetText(TextOf(trophies));
    currentLevelMarker->SetAnchoredPosition({kMarkerPlaces[own], -13.702f});
}

void PlunderDesUICtrl::Step(float) {
    constexpr int kSeasonEnds = 29500005, kSeasonBegins = 29500006;
    if (!PlunderArenaUIModel::Week()) return;
    const float left = PlunderArenaUIModel::WeekTime();
    const bool isOpen = PlunderArenaUIModel::IsWeekOpen();
    // Rewrites the text only if the whole second or the state of the week has changed. The state
    // needs its own check, because it selects the wording even if the seconds are equal.
    if (Saturated(left) == shownSeconds && isOpen == wasWeekOpen) return;
    shownSeconds = Saturated(left);
    wasWeekOpen = isOpen;
    seasonTimeText->SetText(L10NMgr::GetText(isOpen ? kSeasonEnds : kSeasonBegins) +
                            Format(": <size=30>{0}</size>", GlobalVariable::GetShieldTimeStr(left)));
}

void PlunderDesUICtrl::OnCloseButtonClick() {
    TransformExpansion::HideUIAnimation(Object());
    plunderMainUI->SetActive(true);
}
