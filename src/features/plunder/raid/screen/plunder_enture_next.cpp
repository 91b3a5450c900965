/*
 * Fills and shows a panel with two buttons, each of which hides it and runs its callback from
 * `Init`.
 */
#include "features/plunder/raid/screen/plunder_enture_next.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<PlunderEntureNext>;

void PlunderEntureNext::Created() {
    oKButton->clicked.Add(this, &PlunderEntureNext::OnOkButtonClick);
    returnButton->clicked.Add(this, &PlunderEntureNext::OnReturnButtonClick);
}

void PlunderEntureNext::Init(std::function<void()> ok, std::function<void()> close, std::string_view stake) {
    EventOkButtonClick = std::move(ok);
    CloseButtonClick = std::move(close);
    scoreText->SetText(stake);
    TransformExpansion::PlayUIAnimation(Object(), UIAnimationEnum::Appear);
}

// Takes `action` by value: the callback may call `Init` again, which replaces the stored functions
// while this one is running. An empty callback is allowed.
void PlunderEntureNext::Leave(const std::function<void()> action) {
    TransformExpansion::HideUIAnimation(Object());
    if (action) action();
}
