#pragma once

#include "engine/scene/component.h"
#include "ui/windows/ui_base.h"

class Button;
class CountdownLabel;
class Label;
class SceneObject;
class SkinPiecesLotteryOpenUICtrl;
class SkinPiecesRuleDetailUICtrl;

/// The panel that is shown while the lucky wheel is closed. It shows the time until the wheel opens, or that no opening
/// is planned.
class SkinPiecesLotteryCloseUICtrl : public Component {
public:
    void Init();

    Ref<CountdownLabel> waitText;
    Ref<Label> coinText;
    Ref<SceneObject> frontPart, bottomPart;
    Ref<Button> closeButton;

    BOOST_DESCRIBE_CLASS(SkinPiecesLotteryCloseUICtrl, (Component),
                         (waitText, coinText, frontPart, bottomPart, closeButton), (), ())
};

/// The window of the lucky wheel, where the player wins skin pieces.
class SkinPiecesLotteryUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void Step(float seconds) override;
    void Init();

    Ref<SceneObject> stage;
    Ref<SkinPiecesLotteryOpenUICtrl> openPanel;
    Ref<SkinPiecesLotteryCloseUICtrl> closedPanel;
    Ref<SkinPiecesRuleDetailUICtrl> rulePanel;

private:
    bool hasMissedData = false;

    BOOST_DESCRIBE_CLASS(SkinPiecesLotteryUICtrl, (UIBase), (stage, openPanel, closedPanel, rulePanel), (), ())
};
