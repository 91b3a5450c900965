/*
 * Shows the curing progress of cells, with at most one bar for each cell. `Show` reuses the cell's
 * visible bar or takes one from the pool, and restarts its timer. When the time is up, `Hide`
 * drops the entry and returns the bar to the pool.
 */
#include "map/creatures/purify_progressbar.h"

#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/land/terrain_editor_model.h"
#include "ui/pools/component_pool.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/common_object_mgr.h"

template class RegisterClass<PurifyProgressbar>;

namespace {
constexpr int kTitleText = 22900013;
constexpr float kShownSeconds = 1;
constexpr Vec3 kAboveCell{0, 1.7f};
}  // namespace

ComponentPool<PurifyProgressbar>& PurifyProgressbar::Pool() {
    static ComponentPool<PurifyProgressbar> pool(ResMgr::Load<Template>("PurifyProgressbar"),
                                                 CommonObjectMgr::PoolParent());
    return pool;
}

std::unordered_map<Point, Ref<PurifyProgressbar>>& PurifyProgressbar::DisplayInfoDict() {
    static std::unordered_map<Point, Ref<PurifyProgressbar>> shown;
    return shown;
}

void PurifyProgressbar::Created() {
    if (!TerrainEditorModel::IsRunMapEditor()) tipText->SetText(L10NMgr::GetText(kTitleText));
}

void PurifyProgressbar::Show(const MapGrid& grid, int from, int to, int max) {
    // The lookup adds an empty entry for a new cell, which is filled right below.
    Ref<PurifyProgressbar>& bar = DisplayInfoDict()[grid.point];
    if (!bar) {
        bar = Pool().GetInstance();
        bar->showPoint = grid.point;
        PlaceWidget(bar->Object(), CommonObjectMgr::PurifyProgressParent(),
                    MapMgr::GetWorldPosByPoint(grid.point) + kAboveCell);
    }
    bar->timerID = TimerMgr::OpenOneTimerWithSecond(kShownSeconds, {bar.Get(), &PurifyProgressbar::Hide});
    // Going from 3 to 7 of 10, the bar jumps to 0.3 and then glides to 0.7, while the text ends at
    // 7/10 at once.
    bar->SetValue(from, max, false);
    // Needed even if `from` equals `to`, because it also stops the animation of the bar's previous use.
    bar->SetValue(to, max, true);
}

void PurifyProgressbar::SetValue(int current, int max, bool animated) {
    progressText->SetText(std::to_string(current) + "/" + std::to_string(max));
    const float share = max > 0 ? static_cast<float>(current) / static_cast<float>(max) : 0;
    if (animated) return slider->SetValue(share);
    slider->SetValueWithOutAnimation(share);
}

void PurifyProgressbar::Hide(const std::any&) {
    // The entry goes first, so that the next `Show` for this cell does not pick up a bar that is
    // back in the pool.
    DisplayInfoDict().erase(showPoint);
    TimerRemove();
}

void PurifyProgressbar::TimerRemove() {
    // Drops the timer before the bar is reused, or it could hide the bar's next cell too early.
    timerID = {};
    Pool().RecycleInstance(Ref(this));
}
