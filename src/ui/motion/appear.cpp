#include "ui/motion/appear.h"

#include "engine/scene/register.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<Appear>;

void Appear::Created() {
    UIMgr::Event_UIShow.Add(this, &Appear::Play);
}

void Appear::Play(UIBase& shown) {
    if (!IsEnabled() || !Object().IsBelow(shown.Object())) return;
    UIAnimation& animation = TransformExpansion::PlayUIAnimation(Object(), UIAnimationEnum::Appear,
                                                                 UIAnimationDirEnum::Center, seconds, mask);
    if (!mask) animation.SetMaskEnable(false);
    if (mask && maskCloses) animation.SetMaskCallBack([panel = Ref(this)] { panel->Leave(); });
}

void Appear::Leave() {
    const Ref<UIBase> window = Object().GetAbove<UIBase>();
    UIAnimation& animation =
        TransformExpansion::PlayUIAnimation(Object(), UIAnimationEnum::Hide, UIAnimationDirEnum::Center, seconds, mask);
    animation.OnComplete([window, panel = Ref(&animation)] {
        // Keep the panel active: parts that the next `OnShow` adds would not be set up in an inactive panel.
        panel->StayActive();
        if (UIMgr::IsOpen(window->Name())) window->Hide();  // something else may have hidden it meanwhile
    });
}
