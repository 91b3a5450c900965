#pragma once

#include "core/scene/bindable_component.h"

class Button;
class Label;

/// The brick-breaker's page in the activity list.
class HitBrickActivityUI : public BindableComponent {
public:
    void Init();
    /// Calls `Init` if the page has been created.
    static void InitIfMade();

    void Created() override;

    Ref<SceneObject> hitBrickOpening, hitBrickClosed, scoreProgress, scoreGift;
    Ref<Label> titleText, gameContentText, playButtonText, scoreLevelText, scoreProgressText, bindedText;
    Ref<Button> playButton;

private:
    static constinit inline Ref<HitBrickActivityUI> made;

    BOOST_DESCRIBE_CLASS(HitBrickActivityUI, (BindableComponent),
                         (hitBrickOpening, hitBrickClosed, scoreProgress, scoreGift, titleText, gameContentText,
                          playButtonText, scoreLevelText, scoreProgressText, bindedText, playButton),
                         (), ())
};
