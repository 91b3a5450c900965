#pragma once

#include "core/time/owned_timer.h"
#include "ui/windows/ui_base.h"

class Skeleton;

/// Celebrates the purchase of the advanced pass for a few seconds. The parameter is true if a new VIP level has to be
/// shown afterwards.
class MSAdvancedGloryUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    void TimerOver();

    Ref<SceneObject> panel;
    Ref<Skeleton> advancedGlorySkeleton;

private:
    void PlayMedal();

    float duration = 0;  ///< seconds of the medal's first animation
    OwnedTimer timer, closeTimer;
    bool showVIPLevelUp = false;

    BOOST_DESCRIBE_CLASS(MSAdvancedGloryUI, (UIBase), (panel, advancedGlorySkeleton), (), ())
};
