/*
 * Shows the player's skin pieces as a list of cards and lets a finished set be merged into a skin.
 * The window asks the model for fresh records, pads them with null entries and hands them to the
 * list, where each card works out from its record whether it is empty, owned, ready to merge or
 * still collecting. A click on a card's merge button goes straight to the model. The window does
 * not wait for that call: it rebuilds its list when the model's merge event is raised.
 */
#include "features/creatures/skin_pieces/skin_pieces_ui_ctrl.h"

#include <algorithm>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/sprites/skin_looks.h"
#include "config/rows/monster_rows.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/creatures/skin_pieces/skin_pieces_data.h"
#include "features/creatures/skin_pieces/skin_pieces_merge_animation_ui_ctrl.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "map/creatures/looks/creature_display.h"
#include "storage/player_profile.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_base.h"

template class RegisterClass<SkinPiecesItem>;
template class RegisterClass<SkinPiecesUICtrl>;

namespace {
constexpr int kUniversalS = 5001, kUniversalSS = 5002, kIntroducedPiece = 5742;
constexpr int kPieceOf = 35240001, kUniversalSName = 35240003, kUniversalSSName = 35240004;
}  // namespace

void SkinPiecesItem::Created() {
    mergeButton->clicked.Add(this, &SkinPiecesItem::Merge);
}

// `Refresh` has to run before the fields of the record are read, because the whole layout follows
// from them. A null record leaves early with the empty picture and turns the glow off, as an
// earlier record may have left it on.
void SkinPiecesItem::Show(const Record& record) {
    data = record;
    normalView->SetActive(data != nullptr);
    if (!data) {
        SetShown(*mergeGlow, false);
        return background->SetPicture(PictureNamed("skin_piece_item_empty"));
    }
    data->Refresh();
    const bool isOwned = data->exitSkin;
    // Records without `skinData` have no skin to merge into, and an owned skin is not merged
    // again, however many pieces are left.
    const bool canMerge = !isOwned && data->skinData && SkinPiecesModel::HasEnoughPieces(data->piecesId);
    background->SetPicture(PictureNamed(Background(canMerge)));
    pieceIcon->SetPicture(ComUtil::GetSprite(TextOf(data->piecesId)));
    if (data->skinData) skinIcon->SetPicture(SkinPicture(WearerOf(data->skinData->monsterType), data->skinData->id));
    ShowTexts();
    SetShown(*skinIcon, isOwned);
    ownedText->SetActive(isOwned);
    SetShown(*pieceIcon, !isOwned);
    SetShown(*nameText, !isOwned && !canMerge);
    SetShown(*mergeButton, canMerge);
    SetShown(*mergeGlow, canMerge);
    mergeArea->GetRectangle()->SetAnchoredPosition({0, canMerge ? 0 : -50.f});
    // The animation starts only if it is not already playing, so that a refresh does not throw the
    // loop back to its first frame.
    if (canMerge && mergeGlow->PlayingOn(0) != "idle_hecheng") mergeGlow->Play(0, "idle_hecheng", true);
}

// A piece that belongs to a skin shows its progress, such as "3/10". A piece without a skin has no
// target, so it shows the bare count, and the two universal pieces replace the general name with
// their own text.
void SkinPiecesItem::ShowTexts() {
    if (data->skinData) {
        nameText->SetText(Format(L10NMgr::GetText(kPieceOf), L10NMgr::GetText(data->skinData->name)));
        countText->SetText(Format("{0}/{1}", data->count, data->skinPiecesData->mergeNeedCount));
        return;
    }
    nameText->SetText(ComUtil::GetNameForId(data->piecesId));
    if (data->piecesId == kUniversalS) nameText->SetText(L10NMgr::GetText(kUniversalSName));
    if (data->piecesId == kUniversalSS) nameText->SetText(L10NMgr::GetText(kUniversalSSName));
    countText->SetText(TextOf(data->count));
}

// The first match wins, so an owned skin gets its rarity background before the piece id is looked
// at. The rarity is that of the creature at level 1: type 1234 gives the id 123401.
std::string SkinPiecesItem::Background(bool canMerge) const {
    if (data->exitSkin)
        return Format("skin_piece_item_{0}", ComUtil::GetRarityID(data->skinData->monsterType * 100 + 1));
    if (data->piecesId == kUniversalS) return "skin_piece_item_5";
    if (data->piecesId == kUniversalSS) return "skin_piece_item_6";
    return canMerge ? "skin_piece_item_merge" : "skin_piece_item_normal";
}

// The button is shown only while `canMerge` holds, which guarantees a record with `skinData` here.
void SkinPiecesItem::Merge() {
    SkinPiecesModel::MergeMonsterPieces(*data);
    TDGAModel::UserRightEvent(SelfEvent::SkinStore_MergeCount, "皮肤仓库(融合总次数)", "");
    TDGAModel::UserRightEvent(SelfEvent::SkinStore_MergeMsg, "皮肤仓库(融合详情)", data->skinData->id);
}

void SkinPiecesUICtrl::OnCreate() {
    dataList.Bind(*pieceList);
    SkinPiecesModel::Event_MergeSkinPiecesUICallBack.Add(this, &SkinPiecesUICtrl::RefreshUI);
}

void SkinPiecesUICtrl::OnShow() {
    UIBase::OnShow();
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear).SetMaskAlphaIntervalValue(0.1f, 0.97f);
    TDGAModel::UserRightEvent(SelfEvent::SkinStore_EnterCount, "皮肤仓库进入次数", "");
    if (PlayerProfile::Load_OpenSkinPieceUI()) return RefreshUI();

    TDGAModel::UserRightEvent(SelfEvent::MagicMirror_OpenSkinPieceUI, "皮肤仓库参与度", "");
    // Nine null records fill the list with empty cards behind the reveal. The profile flag is
    // saved only in the callback, so the introduction plays again next time if the callback was
    // not reached.
    dataList.Show(SkinPiecesModel::Records(9));
    SkinPiecesMergeAnimationUICtrl::Reveal(kIntroducedPiece, [this] {
        RefreshUI();
        PlayerProfile::Save_OpenSkinPieceUI(true);
    });
}

void SkinPiecesUICtrl::RefreshUI() {
    constexpr std::size_t kFewestSlots = 8, kSpareSlots = 2;
    SkinPiecesModel::Records records = SkinPiecesModel::RefreshUIData();
    // Growing the vector appends null pointers, which the cards show as empty slots. Three records
    // give 8 + 2 = 10 slots, and twelve give 14.
    records.resize(std::max(records.size(), kFewestSlots) + kSpareSlots);
    dataList.Show(std::move(records));
}
