#pragma once

#include <vector>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Button;
class MapObject;

/// What an easter egg on the home map says before it gives its present: a line for each tap. The count of lines that
/// were heard outlives the run.
class EasterEggsDialogue : public Component {
public:
    static constinit inline Ref<EasterEggsDialogue> Instance;

    /// A tap on the egg belongs to its talk, and makes nothing.
    static bool IsDialogue();

    // Eggs are pooled, so each time that one is shown is a new start.
    void TurnedOn() override { hasStarted = false; }
    void TurnedOff() override;
    void Created() override;
    void Step(float seconds) override;

    Ref<Button> nextDialogueButton;
    Ref<AlphaGroup> canvasGroup;
    Ref<Label> context;

private:
    MapObject& Egg() const;
    std::vector<int> Lines() const;
    void Start();
    void OnNextDailogueButtonClick();
    void ShowLastLine();
    void PlayAnimation();
    void PlayShakeAnimation();
    void PlayClickAnimation();

    int contextIndex = 0;
    bool hasStarted = false;
    Tween tween, wobble;

    BOOST_DESCRIBE_CLASS(EasterEggsDialogue, (Component), (nextDialogueButton, canvasGroup, context), (), ())
};
