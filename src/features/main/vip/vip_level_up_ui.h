#pragma once

#include "engine/scene/task.h"
#include "ui/windows/ui_base.h"

class Label;

/// Celebrates a new VIP level, then closes by itself.
class VIPLevelUpUI : public UIBase {
public:
    void OnShow() override;

    Ref<SceneObject> panel, celebration;
    Ref<Label> vipMountText, giftText;

private:
    Task Celebrate();
    void TimerOver();

    BOOST_DESCRIBE_CLASS(VIPLevelUpUI, (UIBase), (panel, celebration, vipMountText, giftText), (), ())
};
