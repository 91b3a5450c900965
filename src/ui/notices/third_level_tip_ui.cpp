/*
 * Shows a toast with an error sound and hides its object when the animation ends. `ShowAnimation`
 * can replay it with the present text.
 */
#include "ui/notices/third_level_tip_ui.h"

#include "assets/sound/sound_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "ui/animations/anim_mgr.h"

template class RegisterClass<ThirdLevelTipUI>;

void ThirdLevelTipUI::Show(std::string_view des) {
    text->SetText(des);
    ShowAnimation();
}

void ThirdLevelTipUI::ShowAnimation() {
    SoundMgr::PlayError();
    // Has to stop first, or the end of the old animation would hide the object while the new text
    // is showing.
    sequence.Kill();
    Object().SetActive(true);
    canvasGroup->Object().SetLocalScale({1, 1, 1});
    canvasGroup->SetAlpha(0.5f);
    sequence = AnimMgr::ThirdLevelTipAnimation(*canvasGroup, [tip = Ref(this)] {
        if (tip) tip->Object().SetActive(false);
    });
    sequence.SetUnscaled();  // or the toast would stay over a window that stops the game's time
}

void ThirdLevelTipUI::Clear() {
    sequence.Kill();
    Object().SetActive(false);
}
