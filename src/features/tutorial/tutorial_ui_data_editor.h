#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "features/tutorial/steps/guide_spot.h"
#include "features/tutorial/steps/tutorial_ui_data.h"

class AlphaGroup;
class Button;
class Label;
class Rectangle;
class TutorialHighlightTipRectangle;
class TutorialRangeLimitInteractionColliderSync;
class TutorialResponse;
class TutorialUIItemData;
enum class TutorialSection : int;

/// One element of a step: the frame, the pointing hand, the sliding hand or the speech box.
struct TutorialFormation {
    Ref<SceneObject> basicSceneObject;
    std::vector<Ref<SceneObject>> list;  ///< variants of the element; at most one is shown
    int listIndex = -1;
    StructureType structureType = StructureType::UsingOnUINoChild;
    Ref<SceneObject> preset;

    BOOST_DESCRIBE_CLASS(TutorialFormation, (), (basicSceneObject, list), (), (listIndex, structureType, preset))
};

/// The window that shows the steps of one guide: a lit frame, a pointing hand, a sliding hand and a speech box.
class TutorialUIDataEditor : public Component {
public:
    static constexpr int CLICK = 0, INDICATING = 1, MOVE = 2, DIALOGUE = 3;
    static constexpr bool kOptionalRefs = true;
    /// Raised when the player clicks the frame, or presses anywhere while `fullScreenClick` blocks the screen.
    static constinit inline Event<void(TutorialSection, int)> Event_GuideFeedback;

    void ShowUI(const TutorialUIData& data);
    void CloseUI();
    void HideAllUI();
    void RefreshUI(const TutorialUIData& data);  ///< shows the step at once, without waiting for `startWaitTime`
    // These two functions take world positions.
    void ChangeDragAnimation(const std::vector<Vec2>& movingInterval, float time);
    void ChangeClickPostion(Vec3 clickPostion, Vec3 indicatingPostion);
    void TurnGuideLine(float degrees);
    void ShowFormationList(int index, int listIndex);
    void HideFormationList(int index) { ShowFormationList(index, -1); }
    bool ShowsHand() const;
    TutorialRangeLimitInteractionColliderSync& RangeLimit() const;
    void OnButtonClick() { Event_GuideFeedback(intervalId, tutorialId); }
    void OnfullScreenDown(SceneObject&) { OnButtonClick(); }

    // --- for designers
    void OpenTip();
    void OnReplaceButtonClick();
    void OnCancelButtonClick();
    TutorialUIData MergerTutorialUIData() const;
    static TransFormMessage ConversionToTransFormMessage(const TutorialFormation& element);
    void RefreshInspector(TutorialType type, TutorialUIType uiType);

    void Created() override;
    void TurnedOff() override { ListenTo(nullptr); }
    void Step(float seconds) override;

    std::vector<TutorialFormation> formationList;
    /// The visible part of the window. Inactive while the target cannot be touched or another guide's speech box is
    /// more important.
    Ref<SceneObject> stage;
    Ref<SceneObject> fullScreenClick, outLine, replaceWarningSceneObject;
    Ref<TutorialHighlightTipRectangle> tutorialHighlightPanel;
    Ref<AlphaGroup> dialogueMask;
    Ref<TutorialResponse> tutorialResponse;
    Ref<Label> replaceWarningText;
    Ref<Button> replaceButton, cancelButton;

    TutorialSection intervalId{};
    int tutorialId = 0;
    TutorialType tutorialType = TutorialType::Click;
    TutorialUIType tutorialUiType = TutorialUIType::Mandatory;
    std::vector<Vec2> movePostion;  ///< start and end of the sliding hand, in canvas coordinates
    float moveTime = 0.7f;
    std::string showDialogue;

private:
    Rectangle& Element(int index) const;
    Vec2 OnCanvas(Vec3 place) const;
    void SwitchElements();
    void LimitInput();
    void LoadContent(int index, const TransFormMessage& layout);
    void ApplySetting(TutorialUIItemData& item, const RefreshUIData& setting);
    void ShowSchedule(SceneObject& item, const std::string& text);
    void FollowTarget(float seconds);
    bool FetchesTarget(const GuideSpot& spot);
    bool GivesWay() const;
    void PointAt(const GuideSpot& spot);
    void PlaceSpeechBeside(const GuideSpot& spot);
    void ListenTo(Button* button);
    void FinishStep();

    GuideAim aim;
    Ref<Button> targetButton;
    std::optional<TutorialUIData> waitLoadData;
    float startWaitTime = 0, endTimeOver = 0;
    bool automaticallyShutDown = false;
    bool isOutOfSight = false;  ///< true if the player has moved the view away from the target
    int turn = 0;               ///< higher for steps that were shown later

    BOOST_DESCRIBE_CLASS(TutorialUIDataEditor, (Component),
                         (formationList, stage, fullScreenClick, outLine, replaceWarningSceneObject,
                          tutorialHighlightPanel, dialogueMask, tutorialResponse, replaceWarningText, replaceButton,
                          cancelButton, movePostion, moveTime),
                         (), ())
};
