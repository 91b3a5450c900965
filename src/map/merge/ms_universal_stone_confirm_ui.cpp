/*
 * Shows the player what a merge would use and produce, and turns three buttons into one yes-or-no
 * answer. The owner fills the window through `SetData`; OK answers true, while cancel and close
 * both answer false.
 */
#include "map/merge/ms_universal_stone_confirm_ui.h"

#include "core/player/com_util.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

template class RegisterClass<MSUniversalStoneConfirmUI>;

void MSUniversalStoneConfirmUI::OnCreate() {
    okButton->clicked.Add(this, [this] { Answer(true); });
    cancelButton->clicked.Add(this, [this] { Answer(false); });
    closeButton->clicked.Add(this, [this] { Answer(false); });
}

void MSUniversalStoneConfirmUI::SetData(Article mergeData, Article tagertData, bool last) {
    mergeIcon->SetPicture(ComUtil::GetSprite(TextOf(mergeData.id)));
    mergeCount->SetText(TextOf(mergeData.count));
    tagertIcon->SetPicture(ComUtil::GetSprite(TextOf(tagertData.id)));
    tagertCount->SetText(TextOf(tagertData.count));
    leftOver->SetActive(last);
}

void MSUniversalStoneConfirmUI::Answer(bool agrees) {
    Hide();
    Event_ResultCallBack(agrees);
    // Listeners last for one answer, so add them again each time the window is used.
    Event_ResultCallBack.Clear();
}
