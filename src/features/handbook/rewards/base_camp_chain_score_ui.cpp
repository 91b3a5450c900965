/*
 * Shows a panel that lists the points for each rarity, and takes it away again. Created connects
 * the close button and the list; after that Show can refill the rows from HandbookModel each time.
 * The isPlain flag decides both whether the background is masked and whether Close waits for an
 * animation.
 */
#include "features/handbook/rewards/base_camp_chain_score_ui.h"

#include "core/app/global_variable.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<ChainScoreItem>;
template class RegisterClass<BaseCampChainScoreUI>;

void ChainScoreItem::Show(const ChainScoreData& data) {
    qualityIcon->SetPicture(GlobalVariable::GetMapobjectQualityIcon(data.rarity));
    scoreText->SetText(Format("+{0}", data.score));
}

void BaseCampChainScoreUI::Created() {
    chainScoreDialogCloseButton->clicked.Add(this, &BaseCampChainScoreUI::Close);
    scores.Bind(*chainScoreWrapContent);
}

void BaseCampChainScoreUI::Show() {
    chainScoreDialog->SetActive(true);
    TransformExpansion::PlayUIAnimation(*chainScoreDialogBackGround, UIAnimationEnum::Appear).SetMaskEnable(!isPlain);
    scores.Show(HandbookModel::ChainScoreDataList());
}

void BaseCampChainScoreUI::Hide() {
    chainScoreDialog->SetActive(false);
}

void BaseCampChainScoreUI::Close() {
    if (isPlain) return Hide();
    // The dialog must stay active until the animation completes, because Hide deactivates it and
    // would cut the animation off.
    TransformExpansion::PlayUIAnimation(*chainScoreDialogBackGround, UIAnimationEnum::Hide)
        .OnComplete([panel = Ref(this)] { panel->Hide(); });
}
