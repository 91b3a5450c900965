#pragma once

#include <vector>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Button;
class MapObject;

/// The lines that an easter egg on the home map says before it gives its present, one for each tap. The number of lines
/// already shown survives a restart.
class EasterEggsDialogue : public Component {
public:
    static constinit inline Ref<EasterEggsDialogue> Instance;

    /// True if an egg is talking. A tap on the egg then shows the next line and produces nothing.
    static bool IsDialogue();

    // Eggs are pooled, so the dialogue starts again whenever an egg is turned on.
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
