/*
 * Places the frame, hands and speech box of a guide step on the canvas and keeps them on their
 * target. `ShowUI` either shows a step at once or stores it until `Step` has counted down its
 * wait; `RefreshUI` then fills the fields, switches and places the elements, limits input and
 * builds `aim`. After that, `Step` calls `FollowTarget`, which moves the elements, decides whether
 * `stage` is visible and listens to the target's button. That button and the timeout report to
 * `GuideProgress::NextStep`, while a click on the frame only raises `Event_GuideFeedback`.
 */
#include "features/tutorial/tutorial_ui_data_editor.h"

#include <algorithm>
#include <numbers>
#include <tuple>

#include "engine/base/debug.h"
#include "engine/draw/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/touch_box.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/glance.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/tutorial/finger_animation.h"
#include "features/tutorial/steps/guide_masks.h"
#include "features/tutorial/steps/tutorial_response.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "guides/tutorial_section.h"
#include "map/camera/camera_gesture_mgr.h"
#include "ui/widgets/event_trigger_listener.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<TutorialUIDataEditor>;

using enum TutorialType;

namespace {
void Place(Rectangle& element, const TransFormMessage& layout) {
    constexpr auto read = &ConversionType::StrToVector2;
    element.SetAnchors(read(layout.min), read(layout.max));
    element.SetAnchoredPosition(read(layout.anchoredPosition));
    element.SetSizeDelta(read(layout.sizeDelta));
    element.Object().SetLocalScale({read(layout.scale).x, read(layout.scale).y, 1});
    // The layout stores the rotation as a pair too, but only its first number counts: it is the
    // angle around z.
    element.Object().SetLocalAngles({0, 0, read(layout.rotation).x});
}
}  // namespace

void TutorialUIDataEditor::Created() {
    Glance::Overlook(Object());
    // Without elements, this object only provides `movePostion` for a `FingerAnimation`.
    if (formationList.empty()) return;
    Element(CLICK).Object().Get<Button>()->clicked.Add(this, &TutorialUIDataEditor::OnButtonClick);
    EventTriggerListener::Get(*fullScreenClick).onDown = {this, &TutorialUIDataEditor::OnfullScreenDown};
    if (replaceButton) replaceButton->clicked.Add(this, &TutorialUIDataEditor::OnReplaceButtonClick);
    if (cancelButton) cancelButton->clicked.Add(this, &TutorialUIDataEditor::OnCancelButtonClick);
}

Rectangle& TutorialUIDataEditor::Element(int index) const {
    // `at` throws if the list is shorter than the index, so a window with any elements needs them
    // in the order of CLICK, INDICATING, MOVE, DIALOGUE.
    return *formationList.at(static_cast<std::size_t>(index)).basicSceneObject->GetRectangle();
}

TutorialRangeLimitInteractionColliderSync& TutorialUIDataEditor::RangeLimit() const {
    return *Element(CLICK).Object().Get<TutorialRangeLimitInteractionColliderSync>();
}

bool TutorialUIDataEditor::ShowsHand() const {
    return tutorialType == Click || tutorialType == Dialogue_Click || tutorialType == Click_Penetrate;
}

// --- showing a step

void TutorialUIDataEditor::ShowUI(const TutorialUIData& data) {
    Object().SetActive(true);
    // `FollowTarget` may have switched the stage off during the preceding step, so activating the
    // window alone would not be enough.
    stage->SetActive(true);
    HideAllUI();
    // Drops a step that is still waiting, so that it cannot replace this one later.
    waitLoadData.reset();
    automaticallyShutDown = false;
    if (data.startWaitTime == 0) return RefreshUI(data);
    startWaitTime = data.startWaitTime;
    waitLoadData = data;
    // Blocks the screen during the wait. `LimitInput` decides anew about this object once the step
    // is shown.
    fullScreenClick->SetActive(true);
}

void TutorialUIDataEditor::CloseUI() {
    Object().SetActive(false);
}

void TutorialUIDataEditor::HideAllUI() {
    for (const TutorialFormation& element : formationList) element.basicSceneObject->SetActive(false);
    tutorialHighlightPanel->Object().SetActive(false);
    dialogueMask->SetAlpha(1);
}

void TutorialUIDataEditor::RefreshUI(const TutorialUIData& data) {
    static constinit int lastTurn = 0;
    // The counter is shared by all windows, so the step shown last has the highest `turn`,
    // whichever guide it belongs to. `GivesWay` uses this to break ties.
    turn = ++lastTurn;
    isOutOfSight = false;
    endTimeOver = data.endTimeOver;
    // Zero or a negative time means that the step has no timeout and waits for the player.
    automaticallyShutDown = endTimeOver > 0;
    for (TutorialFormation& element : formationList) {
        if (const auto preset = std::exchange(element.preset, nullptr)) preset->Destroy();
    }
    intervalId = TutorialSection{data.intervalId};
    tutorialId = data.tutorialId;
    tutorialType = TutorialType{data.tutorialType};
    tutorialUiType = TutorialUIType{data.tutorialUiType};
    movePostion.clear();
    for (const std::string& point : data.movePostion) movePostion.push_back(ConversionType::StrToVector2(point));
    moveTime = data.moveTime;

    SwitchElements();
    // The order must match the element constants, because one index selects both the element and
    // its layout: MOVE is 2 and picks `data.move`.
    const std::array layouts{&data.click, &data.indicating, &data.move, &data.dialogue};
    for (const int index : {CLICK, INDICATING, MOVE, DIALOGUE}) {
        // Relies on `SwitchElements` having run just before; elements that this type does not use
        // are neither placed nor filled.
        if (!Element(index).Object().IsActive()) continue;
        const TransFormMessage& layout = *layouts.at(static_cast<std::size_t>(index));
        Place(Element(index), layout);
        if (index != CLICK) LoadContent(index, layout);
    }
    const Vec2 size = ConversionType::StrToVector2(data.click.sizeDelta);
    RangeLimit().SetBoxColliderBoundary(size.x, size.y);
    LimitInput();
    aim = GuideAim(data.target, Element(CLICK).Object().IsActive());
    // Passing no time places the elements on the target right away, instead of leaving them at
    // their layout positions until the next `Step`.
    FollowTarget(0);
}

void TutorialUIDataEditor::SwitchElements() {
    // Example: Dialogue_Click turns on the frame, the pointing hand and the speech box, while
    // plain Dialogue turns on the speech box alone.
    Element(CLICK).Object().SetActive(ShowsHand() || tutorialType == Move || tutorialType == LimitRaycastPenetrate);
    Element(INDICATING).Object().SetActive(ShowsHand());
    Element(MOVE).Object().SetActive(tutorialType == Move);
    Element(DIALOGUE).Object().SetActive(tutorialType == Dialogue || tutorialType == Dialogue_Click);
}

void TutorialUIDataEditor::LimitInput() {
    const bool isForced = tutorialUiType == TutorialUIType::Mandatory;
    const bool hasFrame = Element(CLICK).Object().IsActive();
    auto& limit = RangeLimit();
    Image& frame = *Element(CLICK).Object().Get<Image>();
    // A forced step uses exactly one of these two: the full-screen catcher if it has no frame, as
    // with Dialogue, or the highlight panel if it has one, as with Click. An optional step uses
    // neither.
    fullScreenClick->SetActive(isForced && !hasFrame);
    tutorialHighlightPanel->Object().SetActive(isForced && hasFrame);
    tutorialHighlightPanel->RefreshMask(frame);

    if (!isForced || tutorialType == Move) limit.HideALL();
    // What follows concerns forced steps only.
    if (!isForced) return limit.HideMask();
    if (ShowsHand()) limit.colliderPenetrate->SetEnabled(false);
    if (tutorialType == Dialogue_Click) limit.SetMakeAlpa();
    if (tutorialType == Click_Penetrate) frame.SetCatchesTouch(false);
}

void TutorialUIDataEditor::RefreshInspector(TutorialType type, TutorialUIType uiType) {
    tutorialType = type;
    tutorialUiType = uiType;
    // `LimitInput` only takes restrictions away and has no branch that restores them, so this must
    // come first when a designer switches from a type that hid them.
    RangeLimit().ShowALL();
    SwitchElements();
    LimitInput();
}

void TutorialUIDataEditor::Step(float seconds) {
    // A window that only provides `movePostion` may have no stage, and then there is nothing to
    // update.
    if (!stage) return;
    if (waitLoadData) {
        startWaitTime -= seconds;
        // Clears `waitLoadData` before the step is shown, while the temporary keeps the data alive
        // for the call. With a wait of 0.5 and calls of 0.2 seconds, the rest is 0.3, 0.1, then
        // -0.1, so the third call shows the step.
        if (startWaitTime <= 0) RefreshUI(*std::exchange(waitLoadData, std::nullopt));
        return;
    }
    FollowTarget(seconds);
    if (!automaticallyShutDown) return;
    // The timeout keeps running while the stage is hidden.
    endTimeOver -= seconds;
    if (endTimeOver > 0) return;
    // Must be cleared before `FinishStep`: the next step may be shown in this same window during
    // that call and set its own timeout, which clearing afterwards would cancel.
    automaticallyShutDown = false;
    FinishStep();
}

void TutorialUIDataEditor::FinishStep() {
    GuideProgress::NextStep(intervalId, tutorialId);
}

// --- pointing

void TutorialUIDataEditor::FollowTarget(float seconds) {
    const Rectangle& canvas = *Object().GetRectangle();
    const auto spot = aim.Follow(canvas, seconds);
    // Can only clear the flag: it ends when the target is back on screen or no longer found. It is
    // set at the end of this method, so hiding takes effect on the next call.
    isOutOfSight = isOutOfSight && spot && !spot->IsOnScreen(canvas);
    // Hide the step while a window covers its target, because a forced step would block that window.
    stage->SetActive(spot && !aim.IsCovered() && !isOutOfSight && !GivesWay());
    const SceneObject* ending = spot ? aim.EndingElement() : nullptr;
    // Without a target or a button on it, this passes null and so drops the earlier subscription.
    ListenTo(ending ? ending->Get<Button>() : nullptr);
    if (!spot || spot->size == Vec2()) return;
    PointAt(*spot);
    // The camera matters only for targets on the board, and one that is already moving is left
    // alone until it stops.
    if (!spot->onBoard || spot->IsOnScreen(canvas) || CameraGestureMgr::Instance()->isCameraMoving) return;
    // Hide a step with a frame if the player has moved the target off screen.
    isOutOfSight = !FetchesTarget(*spot) && Element(CLICK).Object().IsActive();
}

/// Moves the camera to the target. Does nothing and returns false if the step is not forced and the player can move the
/// camera.
bool TutorialUIDataEditor::FetchesTarget(const GuideSpot& spot) {
    if (tutorialUiType != TutorialUIType::Mandatory && TutorialMgr::CheckShowTutorialOver()) return false;
    auto* camera = CameraGestureMgr::Instance();
    camera->ScaleCameraInstant(CameraGestureMgr::ENTER_GAME_ORTHOGRAPHIC_SIZE);
    camera->MoveCameraInstant(*spot.onBoard);
    return true;
}

/// True if this step must stay hidden because another guide shows a more important speech box; only one is shown at a
/// time. Hints about full storage are more important than ordinary steps, which could hide them for days.
bool TutorialUIDataEditor::GivesWay() const {
    const auto rank = [](const TutorialUIDataEditor& each) {
        using enum TutorialSection;
        const bool isAboutStore = each.intervalId == CoinBlowUP || each.intervalId == StoneBlowUP;
        // Tuples compare from left to right: forced steps first, then those with a timeout, then
        // storage hints, then the latest. An optional storage hint with turn 3 thus outranks an
        // ordinary optional step with turn 9.
        return std::tuple(each.tutorialUiType == TutorialUIType::Mandatory, each.automaticallyShutDown, isAboutStore,
                          each.turn);
    };
    const auto speaks = [](const TutorialUIDataEditor& each) { return each.Element(DIALOGUE).Object().IsActive(); };
    return speaks(*this) && std::ranges::any_of(AllTutorialSections(), [&](const NamedSection& each) {
               const auto* other = TutorialUIModel::WindowOf(each.section);
               // A window whose stage is hidden does not count. The search also meets this window
               // itself, which is harmless because its rank is not greater than its own.
               return other && other->stage->IsActiveInTree() && speaks(*other) && rank(*other) > rank(*this);
           });
}

void TutorialUIDataEditor::PointAt(const GuideSpot& spot) {
    Element(CLICK).SetAnchoredPosition(spot.middle);
    Element(INDICATING).SetAnchoredPosition(spot.from);
    Element(CLICK).SetSizeDelta(spot.size);
    RangeLimit().FitTo(spot.size.x, spot.size.y);
    // Without a `speech` offset, the box stays where the layout put it.
    if (!aim.Target().speech.empty()) PlaceSpeechBeside(spot);
    if (tutorialType != Move) return;
    // The end is written back as the last point, so repeated calls read the same end again while
    // the start follows the target.
    const Vec2 end = spot.element && !movePostion.empty() ? movePostion.back() : spot.to;
    movePostion = {spot.from, end};
    const Vec2 way = end - spot.from;
    // Degrees from the positive x axis: a way of (0, 5) gives 90 and (-3, 0) gives 180.
    TurnGuideLine(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
}

void TutorialUIDataEditor::PlaceSpeechBeside(const GuideSpot& spot) {
    Rectangle& speech = Element(DIALOGUE);
    const Vec2 distance = ConversionType::StrToVector2(aim.Target().speech);
    // The largest x at which the box still fits: a canvas of 1000 and a box of 400 leave 300. The
    // lower bound of 0 keeps the range for `clamp` valid when the box is wider than the canvas.
    const float room = std::max((Object().GetRectangle()->Width() - speech.Width()) / 2, 0.0f);
    Vec2 place = spot.middle + distance;
    // Without room on this side, use the other one, so that the target stays visible.
    if (std::abs(place.x) > room) place = spot.middle - distance;
    place.x = std::clamp(place.x, -room, room);
    speech.SetAnchoredPosition(place);
}

void TutorialUIDataEditor::ListenTo(Button* button) {
    // `FollowTarget` calls this again and again; without this check each call would add another
    // handler to the same button.
    if (targetButton == button) return;
    if (targetButton) targetButton->clicked.RemoveOwner(this);
    targetButton = button;
    if (!button) return;
    // Capture copies, because the button's own handler runs first and may change `tutorialId`.
    button->clicked.Add({this, [section = intervalId, step = tutorialId] { GuideProgress::NextStep(section, step); }});
}

Vec2 TutorialUIDataEditor::OnCanvas(Vec3 place) const {
    return UIUtil::WorldToCanvasPosition(*Object().GetRectangle(), *CameraGestureMgr::Instance()->gameCamera, place);
}

void TutorialUIDataEditor::ChangeDragAnimation(const std::vector<Vec2>& movingInterval, float time) {
    // With fewer than two points the current path stays, and points after the second are ignored.
    if (movingInterval.size() < 2) return;
    Debug::Log(ConversionType::Vector2ToStr(movingInterval[0]));
    movePostion = {OnCanvas(Vec3(movingInterval[0])), OnCanvas(Vec3(movingInterval[1]))};
    moveTime = time;
}

void TutorialUIDataEditor::ChangeClickPostion(Vec3 clickPostion, Vec3 indicatingPostion) {
    Element(CLICK).SetAnchoredPosition(OnCanvas(clickPostion));
    Element(INDICATING).SetAnchoredPosition(OnCanvas(indicatingPostion));
}

void TutorialUIDataEditor::TurnGuideLine(float degrees) {
    if (auto* finger = Object().GetBelow<FingerAnimation>(true)) finger->guideLine->Object().SetAngle(degrees);
}
