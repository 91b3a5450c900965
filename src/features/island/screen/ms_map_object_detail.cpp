/*
 * Describes the selected map object and lets the player fold the panel, look the object up in the
 * handbook or destroy it. `ShowItemDetailInformation` sets `selectedMapObject` and switches
 * between the filled and the empty view, and the handbook and destroy buttons act on that field.
 * Destroying runs through several checks and an animation, and the object is removed only when the
 * animation has finished.
 */
#include "features/island/screen/ms_map_object_detail.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/handbook/item_sheet/map_object_detail.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/panels/tapped_object.h"
#include "map/removal/object_removal.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<MSMapObjectDetail>;

namespace {
constexpr int kOpensAtLevel = 22900015, kFoxIsAtWork = 93000018;

// Decides whether the destroy button is visible, not whether a press succeeds: at glory level 4
// and player level 3 the button can appear, but pressing it only shows a notice.
bool MayBeDestroyed(const MapObject& object) {
    constexpr int kFromGloryLevel = 4, kOnlyRemoved = 2;
    return MSGloryModel::GloryLevel() >= kFromGloryLevel && !object.IsTrophyBall() &&
           object.BasicData()->canSell == kOnlyRemoved;
}
}  // namespace

void MSMapObjectDetail::Created() {
    BindableComponent::Created();
    MapMgr::Event_MapObjectRemove.Add(this, &MSMapObjectDetail::Event_MapObjectRemove);
    // A selection does not outlive a map load, so the panel returns to its empty view.
    MapMgr::Event_MapInitialzeLoadFinish.Add(this, [this] { ShowItemDetailInformation(nullptr); });
    backButton->clicked.Add(this, &MSMapObjectDetail::OnToggleButtonClick);
    destroyButton->clicked.Add(this, &MSMapObjectDetail::OnDestroyButtonClick);
    handbookButton->clicked.Add(this, &MSMapObjectDetail::OnHandbookButtonClick);
    ShowItemDetailInformation(nullptr);
}

void MSMapObjectDetail::ShowTapped(MapObject* pressed) {
    // The callback may run after the panel is gone, so it holds a `Ref` that it can test instead
    // of a bare `this`.
    ShowWhenTapped(pressed, [panel = Ref(this)](MapObject* tapped) {
        if (panel) panel->ShowItemDetailInformation(tapped);
    });
}

void MSMapObjectDetail::ShowItemDetailInformation(MapObject* mapObject) {
    selectedMapObject = mapObject;
    noObject->SetActive(!mapObject);
    haveObject->SetActive(mapObject);
    handbookButton->Object().SetActive(mapObject && MSHandBookModel::ExitHandBook(mapObject->Id()) &&
                                       GuideProgress::IsTutorialComplete(TutorialSection::MSGetOnceCollectChest));
    // Evaluated when the object is shown. A later rise in glory level changes the button only at
    // the next call of this method.
    destroyButton->Object().SetActive(mapObject && MayBeDestroyed(*mapObject));
    if (!mapObject) return;

    const MapObjectData& row = *mapObject->BasicData();
    objectName->SetText(L10NMgr::GetText(row.name));
    objectRariryText->SetText(Format("Lv.{0}", row.level));
    UIUtil::SetSpritePreserveAspectAndSize(*objectRarityIcon, GlobalVariable::GetMapobjectQualityIcon(row.rarity),
                                           {55, 55});
    objectDes->SetText(L10NMgr::GetText(row.describe));
}

void MSMapObjectDetail::Event_MapObjectRemove(MapObject& removed) {
    // Clears the panel before it can refer to a removed object; the removal of other objects
    // leaves it as it is.
    if (selectedMapObject == &removed) ShowItemDetailInformation(nullptr);
}

void MSMapObjectDetail::OnToggleButtonClick() {
    MapObjectDetail::Fold(content, *directionIcon);
}

void MSMapObjectDetail::OnHandbookButtonClick() {
    if (selectedMapObject) UIMgr::ShowUI("MSHandBookUI", selectedMapObject->Id());
}

void MSMapObjectDetail::OnDestroyButtonClick() {
    if (PlayerModel::Data().Level() < OpenChapterLevel) return ShowToast(kOpensAtLevel, OpenChapterLevel);
    // Do not destroy the object while it waits for the server's answer. `IsCanBeSelected` is false during that time.
    if (!selectedMapObject || !selectedMapObject->IsCanBeSelected()) return;
    if (MSModel::FoxIsWorking(*selectedMapObject)) return ShowToast(kFoxIsAtWork);
    // Objects with this flag are not destroyed here: the window receives the object, and this
    // handler ends.
    if (selectedMapObject->BasicData()->ensureDelete) {
        UIMgr::ShowUI("DestroyGoodWindowUI", selectedMapObject);
        return;
    }
    // The callback gets the object as a parameter, since the player may select another one during
    // the animation.
    ObjectRemoval::ShrinkAway(*selectedMapObject, [this](MapObject& gone) { DisappearAnimationFinish(gone); });
}

void MSMapObjectDetail::DisappearAnimationFinish(MapObject& gone) {
    // The id is reported and logged first, while the object still exists.
    TDGAModel::UserDefineEvent(SelfEvent::BASECAMP_DELETE_ITEM, TextOf(gone.Id()));
    Debug::Log("", "MapObjectDetail", Format("删除物品：{0}", gone.Id()));
    // If the player has meanwhile selected something else, `gone` is no longer the selected
    // object, and the removal that keeps outlines is used.
    if (selectedMapObject == &gone) return ObjectRemoval::Remove(gone);
    ObjectRemoval::RemoveKeepingOutlines(gone);
}
