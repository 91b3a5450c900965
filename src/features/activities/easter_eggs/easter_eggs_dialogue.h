#pragma once

#include <vector>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Button;
class MapObject;

/// The dialogue of an easter egg on the home map. Each tap shows the next line; after the last one, the egg gives its
/// present.
class EasterEggsDialogue : public Component {
public:
    static constinit inline Ref<EasterEggsDialogue> Instance;

    /// True while taps on the easter egg show the next line or, after the last one, give the present.
    static bool IsDialogue();
    static bool Answers(const MapObject& tapped);

    // also called when a pooled egg is used again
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
