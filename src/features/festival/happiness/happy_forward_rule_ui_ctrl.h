#pragma once

#include "ui/windows/ui_base.h"

class Label;

/// Explains how the player earns happiness points and what they are good for.
class HappyForwardRuleUICtrl : public UIBase {
public:
    void OnShow() override;

    Ref<Label> littleTitleText, contentText, contentText2;

    BOOST_DESCRIBE_CLASS(HappyForwardRuleUICtrl, (UIBase), (littleTitleText, contentText, contentText2), (), ())
};
