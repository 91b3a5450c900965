/*
 * Turns an amount or a share into a fill for the `QelSlider` on the same object, plus an optional
 * text.
 */
#include "ui/widgets/progress_bar.h"

#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<ProgressBar>;

void ProgressBar::Show(std::int64_t have, std::int64_t need) {
    Fill(need > 0 ? static_cast<float>(have) / static_cast<float>(need) : 1);
    if (barText) barText->SetText(Format("{0}/{1}", have, need));
}

void ProgressBar::ShowHighest() {
    constexpr int kHighest = 31200016;
    Fill(1);
    if (barText) barText->SetText(L10NMgr::GetText(kHighest));
}

void ProgressBar::Fill(float share) {
    // The slider shows only the fraction of values above 1, so without this limit 12 of 10 would
    // look like 0.2.
    Object().Get<QelSlider>()->SetValue(Clamp01(share));
}
