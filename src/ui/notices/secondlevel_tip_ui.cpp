#include "ui/notices/secondlevel_tip_ui.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/animations/anim_mgr.h"

template class RegisterClass<SecondlevelTipUI>;

void SecondlevelTipUI::Show(std::string_view des) {
    text->SetText(des);
    if (tweenSequence.IsAlive()) return tweenSequence.Restart();
    Object().SetActive(true);
    tweenSequence = AnimMgr::SecondLevelTipAnimation(*text, [tip = Ref(this)] {
        if (tip) tip->Object().SetActive(false);
    });
    tweenSequence.SetUnscaled();  // or the tip would stay over a window that stops the game's time
}

void SecondlevelTipUI::Clear() {
    tweenSequence.Kill();  // otherwise `Show` would restart this animation and leave the tip hidden
    Object().SetActive(false);
}
