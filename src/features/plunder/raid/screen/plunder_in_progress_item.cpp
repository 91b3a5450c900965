/*
 * Draws one slot of the line-up as a card and turns touches on it into choices and placements.
 * `SetData` binds the card to a slot, whose events redraw it through `InitUI`, while `Step` keeps
 * the hit points current during the fight. A drag lifts the card's body into the window's drag
 * layer; `OnEndDrag` puts it back and either drops the choice or places the creature on the map.
 */
#include "features/plunder/raid/screen/plunder_in_progress_item.h"

#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/camera.h"
#include "engine/motion/clip_player.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/creatures/creature_portrait.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/widgets/event_trigger_listener.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<PlunderInProgressItem>;

using Raid = PlunderInProgressModel;

namespace {
constexpr float kResting = -0.5f, kRaised = 30;
constexpr Color kShroud{0, 0, 0, 194 / 255.0f};

bool IsBattle() {
    return Raid::PlunderProgressState == PlunderInProgressUIState::BattlePeriod;
}
}  // namespace

void PlunderInProgressItem::Created() {
    choiceButton->clicked.Add(this, &PlunderInProgressItem::OnChoiceButtonClick);
    EventTriggerListener& listener = EventTriggerListener::Get(dragImage->Object());
    listener.onDrag = {this, &PlunderInProgressItem::OnDrag};
    listener.onEndDrag = {this, &PlunderInProgressItem::OnEndDrag};
}

// Binds the card to `slot`, or empties it if `slot` is null. The old slot must still exist,
// because the handlers are first removed from it; otherwise its changes would go on redrawing this
// card.
void PlunderInProgressItem::SetData(PlunderLineUpData* slot) {
    if (data) {
        data->Event_GoToBattleStateChange.RemoveOwner(this);
        data->Event_IsDieStateChange.RemoveOwner(this);
    }
    data = slot;
    ReturnToPlace();
    plunderInProgressItem->Object().SetActive(data != nullptr);
    if (data) {
        data->Event_GoToBattleStateChange.Add(this, &PlunderInProgressItem::OnGoToBattleChange);
        data->Event_IsDieStateChange.Add(this, &PlunderInProgressItem::OnDieChange);
    }
    InitUI();
}

void PlunderInProgressItem::InitUI() {
    isDragged = false;
    whiteBg->Object().SetActive(!data);
    if (!data) return;

    const int id = data->objectData->id;
    // In the fight, a creature that was sent in shows its hit points in place of its level.
    const bool fights = IsBattle() && data->GoToBattle();
    gradeImage->RefreshUI(id, true, true);
    ShowPictureIfAny(*iconImage, GlobalVariable::GetMonsterAvatar(id));
    levelText->SetText(TextOf(data->objectData->level));
    levelText->Object().Parent()->SetActive(!fights);
    bloodVolume->Object().SetActive(fights);
    choiceImage->Object().SetActive(false);
    battleImage->Object().SetActive(data->GoToBattle() && !data->IsDie());
    dieImage->Object().SetActive(data->IsDie());
    maskImage->Object().SetActive(data->IsDie());
    maskImage->SetColor(kShroud);
    ShowHitPoints();
}

void PlunderInProgressItem::ShowHitPoints() {
    const MapObject* creature = data->monsterObject;
    // Avoids a division by zero. The casts below keep the fraction: 30 of 120 hit points give
    // 0.25, where integers would give 0.
    if (!creature || creature->MaxHP() < 1) return;
    bloodVolume->SetValueWithOutAnimation(static_cast<float>(creature->CurrentHP()) /
                                          static_cast<float>(creature->MaxHP()));
}

void PlunderInProgressItem::Step(float) {
    if (IsBattle() && data && data->GoToBattle() && !data->IsDie()) ShowHitPoints();
}

void PlunderInProgressItem::MoveTo(float height) {
    KillTweens(*plunderInProgressItem);
    TweenAnchored(*plunderInProgressItem, Axis::Y, height, 0.3f);
}

void PlunderInProgressItem::SetIsChioce(bool isChosen) {
    isChioce = isChosen;
    // While dragged, the card follows the pointer, so the choice is recorded but the body isn't
    // moved.
    if (!isDragged) MoveTo(isChosen ? kRaised : kResting);
}

void PlunderInProgressItem::OnGoToBattleChange(bool) {
    MoveTo(kResting);
    InitUI();
}

void PlunderInProgressItem::OnDieChange(bool isDead) {
    constexpr int kFallen = 29300020;
    // Comes first because it sets the final shade and the current hit points, which the lines
    // below replace for the animation: the shade's opacity goes from 0.2 to 194 / 255, about 0.76.
    InitUI();
    if (!isDead) return;
    dieText->SetText(L10NMgr::GetText(kFallen));
    bloodVolume->SetValueWithOutAnimation(0);
    maskImage->Object().SetLocalAngles({});
    maskImage->SetColor({0, 0, 0, 0.2f});
    TweenColor(*maskImage, kShroud, 0.4f);
    dieImage->Object().Get<ClipPlayer>()->Play("die");
}

// --- touches

void PlunderInProgressItem::OnChoiceButtonClick() {
    if (!data) return Debug::Log("当前点击 没有任何生物上阵（空位置）");
    Event_OnClickChoiceButton(*this);
}

void PlunderInProgressItem::OnDrag(SceneObject&, const PointerEvent& event) {
    const PlunderInProgressUICtrl& window = *PlunderInProgressUICtrl::Instance();
    // One card at a time: a drag on a second card is ignored while the window holds another.
    if (!data || (window.dragItem && window.dragItem.Get() != this)) return;
    KillTweens(*plunderInProgressItem);
    isDragged = true;
    isChioce = false;
    // Kept because `OnEndDrag` gets no position.
    pointer = event.screenPoint;
    // Sent for each drag step, not just the first, so handlers must cope with repeats.
    Event_OnDragStart(*this);

    SceneObject& body = plunderInProgressItem->Object();
    if (body.Parent() != window.dragLayer.Get()) body.SetParent(window.dragLayer.Get(), Keep::World);
    body.SetPosition({CameraGestureMgr::Instance()->uiCamera->ScreenToWorld(pointer).XY(), body.Position().z});
}

void PlunderInProgressItem::OnEndDrag(SceneObject&) {
    constexpr float kTopOfCards = 144;
    isDragged = false;
    PlunderInProgressUICtrl& window = *PlunderInProgressUICtrl::Instance();
    if (window.dragItem.Get() != this) return;
    window.dragItem = nullptr;
    ReturnToPlace();
    // At 2 pixels per unit the limit is 288 pixels: a release at 250 drops the choice, while one
    // at 300 can place the creature.
    const bool isAmongCards = pointer.y <= kTopOfCards * Canvas::PixelsPerUnit();
    if (isAmongCards || window.IsOver() || PlunderMgr::plunderTimingPause) {
        Raid::RemoveChoiceMonster(*data);
        return Raid::Event_ChoiceChanged();
    }
    // `DragEndPutDownMonster` receives just a position, so the dragged creature must be the sole
    // choice before it is called.
    Raid::RemoveAllChoiceMonster();
    Raid::AddChoiceMonster(*data);
    Raid::DragEndPutDownMonster(CameraGestureMgr::Instance()->gameCamera->ScreenToWorld(pointer));
    Event_OnDragEnd(*this);
}

/// Takes a dragged card back to the other cards when another window takes the focus. The engine then ends the drag,
/// which would otherwise put the creature down and begin the raid.
void PlunderInProgressItem::AppFocused(bool focused) {
    // A height of 0 lies below the limit in `OnEndDrag`, so the release counts as one among the
    // cards.
    if (!focused) pointer = {};
}

void PlunderInProgressItem::ReturnToPlace() {
    KillTweens(*plunderInProgressItem);
    SceneObject& body = plunderInProgressItem->Object();
    // The parent comes first, since the anchored position set below is relative to it.
    if (body.Parent() != &Object()) body.SetParent(&Object(), Keep::World);
    plunderInProgressItem->SetAnchoredPosition({0, kResting});
}
