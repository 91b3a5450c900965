/*
 * Shows a short banner in which the handbook's bonus counts up from an old to a new value.
 * `PlayFor` filters out entries that are not creatures, and `PlayCombatPowerBoostAnimation` resets
 * all parts, builds one timeline and keeps it in `combatTween`, so that the next run can stop it.
 * The timeline's end hides the banner again.
 */
#include "features/handbook/base_camp_chain_score_dialog.h"

#include <cmath>

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/hex_color.h"
#include "core/time/timer.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/handbook/handbook_model.h"
#include "features/handbook/handbook_nodes.h"
#include "ui/animations/anim_mgr.h"
#include "ui/animations/timeline.h"

template class RegisterClass<BaseCampChainScoreDialog>;

float BaseCampChainScoreDialog::ShownBonus() {
    // Four decimals match the two that the percentage shows: 0.12346 becomes 1235 / 10000 =
    // 0.1235, shown as 12.35%.
    return static_cast<float>(std::nearbyint(static_cast<double>(HandbookModel::HandbookBonus()) * 1e4) / 1e4);
}

void BaseCampChainScoreDialog::PlayFor(const Handbook_IdData& entry, float oldHandbookHonus, float newHandbookHonus) {
    if (!TableDataMgr::GetSingleMonsterAttributesData(entry.tableData->id)) return;
    PlayCombatPowerBoostAnimation(oldHandbookHonus, newHandbookHonus);
}

void BaseCampChainScoreDialog::PlayCombatPowerBoostAnimation(float oldHandbookHonus, float newHandbookHonus) {
    constexpr Vec3 kFlat{1, 0.5f, 1};
    // The sound has its own timer, so killing the timeline does not cancel it.
    Timer::AddDelayFunc(0.25f, [] { SoundMgr::PlayCombatIncrease(); });
    // Kill the previous run before showing the banner, because its `OnKill` handler hides the
    // banner.
    combatTween.Kill();
    combatAnimation->Object().SetActive(true);
    combatAnimation->SetAlpha(1);
    combatPower->Object().SetActive(false);
    // The texts are placed by the width of the old value and are not moved again while the number
    // rises.
    SetPosition(oldHandbookHonus);
    combatAnimationBg->SetLocalScale(kFlat);
    combatDes->Object().SetLocalScale(kFlat);
    iconRise->SetColor({1, 1, 1, 0.5f});
    iconRise->Object().SetLocalScale(kFlat);
    iconRise->Object().SetActive(false);

    Timeline line;
    line.Scale(*combatAnimationBg, Axis::Y, {{0, 0.2f, 1.2f}});
    // Each step holds start, duration and target: the words stretch to 1.2 by 0.2 and settle at 1
    // by 0.3, when the number appears.
    line.Scale(combatDes->Object(), Axis::Y, {{0, 0.2f, 1.2f}, {0.2f, 0.1f, 1}});
    line.CallAt(0.3f, [power = combatPower] {
        power->Object().SetActive(true);
        power->SetColor(HexColor(0xFFE431));
    });
    line.Insert(0.65f, AnimMgr::PlayNumberAnimation(*combatPower, oldHandbookHonus, newHandbookHonus, 0.3f));
    line.Tint(*combatPower, 0.65f, 0.3f, HexColor(0xFF57A6));
    // The count that starts at 0.65 takes 0.3, so the arrow appears just as it ends.
    line.CallAt(0.95f, [arrow = iconRise] { arrow->Object().SetActive(true); });
    line.Scale(iconRise->Object(), Axis::Y, {{0.95f, 0.1f, 1}});
    line.Tint(*iconRise, 0.95f, 0.1f, {1, 1, 1, 1});
    line.Fade(*combatAnimation, {{1.35f, 0.1f, 0}});
    // With `OnComplete`, the banner would stay visible when a reload of the game kills the animation.
    line.OnKill([band = Ref(this)] {
        if (band) band->Hide();
    });
    combatTween = line;
}

void BaseCampChainScoreDialog::SetPosition(float changeNumber) {
    constexpr Vec2 kPowerPlace{353.4f, 5}, kWordsPlace{341.2f, -20};
    constexpr float kGap = 12;
    combatPower->SetText(TextOf(changeNumber * 100, "#0.00") + "%");
    // Measure only after `SetText`, since the width depends on the new text.
    const float powerWidth = combatPower->PreferredWidth(), wordsWidth = combatDes->PreferredWidth();
    // Both texts move by the same shift, which keeps their distance. With widths of 80 and 100,
    // the shift is 353.4 + 80 - 96 = 337.4, so the number lands at x = 16 and reaches 96, half the
    // total width of 192.
    const Vec2 shift{kPowerPlace.x + powerWidth - (wordsWidth + powerWidth + kGap) / 2, 0};
    combatPower->Object().GetRectangle()->SetAnchoredPosition(kPowerPlace - shift);
    combatDes->Object().GetRectangle()->SetAnchoredPosition(kWordsPlace - shift);
}

void BaseCampChainScoreDialog::Hide() {
    combatAnimation->Object().SetActive(false);
}
