/*
 * Moves the loading bar and changes its text when LoginUIModel announces a new stage, by looking
 * the stage up in a fixed table.
 */
#include "account/login_ui.h"

#include "account/login_ui_model.h"
#include "core/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/slider.h"

static const RegisterClass<LoginUI> registration;

namespace {
/// What the bar shows at the beginning of each stage.
struct Stage {
    float start;
    int text;
};
// Indexed by LoadingSliderTextType, so the rows must keep the order of the enum and a new value
// needs a row: ConnectingGameSever is 6 and gives 0.5 with text 20000006.
constexpr Stage kStages[] = {
    {0, 0},           {0, 20000001},     {0.05f, 20000002}, {0.15f, 20000003}, {0.2f, 20000004},  {0.4f, 20000005},
    {0.5f, 20000006}, {0.55f, 20000007}, {0.56f, 20000008}, {0.58f, 20000031}, {0.59f, 20000033}, {0.65f, 20000034},
};
}  // namespace

void LoginUI::OnCreate() {
    LoginUIModel::Event_ChangeLoadingSliderTextType.Add(this, &LoginUI::OnChangeLoadingSliderTextType);
}

void LoginUI::OnChangeLoadingSliderTextType(LoadingSliderTextType type) {
    const Stage& stage = kStages[static_cast<std::size_t>(type)];
    loadingSlider->SetValue(stage.start);
    // Text id 0, as in the row for None, empties the line instead of looking up a text.
    loadingText->SetText(stage.text ? L10NMgr::GetText(stage.text) : "");
}
