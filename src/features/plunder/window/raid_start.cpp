#include "features/plunder/window/raid_start.h"

#include "config/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"

constinit int RaidStart::PLUNDER_COST_COUNT = 5;
constinit int RaidStart::enterPlunderInProgressTropy = -1;
std::array<std::string, 4> RaidStart::Plunder_Text_Animation_Value;

static void SetShown(AlphaGroup& group, bool shown) {
    KillTweens(group);
    group.SetAlpha(shown ? 1 : 0);
    group.SetInteractable(shown);
    group.SetBlocksTouches(shown);
}

void RaidStart::InitRaidStart() {
    constexpr int kRaidPrice = 1401, kSearching = 29300027;
    if (const auto row = TableDataMgr::GetSingleConstValue(kRaidPrice)) PLUNDER_COST_COUNT = row->value;
    for (std::size_t dots = 0; dots < Plunder_Text_Animation_Value.size(); ++dots) {
        Plunder_Text_Animation_Value[dots] = L10NMgr::GetText(kSearching) + std::string(dots, '.');
    }
    plunderButton->clicked.Add([this] { OnPlunderButtonClick(); });
    plunderCancelButton->clicked.Add([this] { OnPlunderCancelButtonClick(); });
}

void RaidStart::InitAnimation() {
    dotsTask.Stop();
    SetShown(*plunderArryGroup, true);
    SetShown(*plunderCancelGroup, false);
    if (matchingVFX->Object().IsActive()) matchingVFX->Play(0, "idle", true);
    for (const auto& button : {battleUIButton, defensiveUIButton}) {
        SceneObject& holder = *button->Object().Parent();
        KillTweens(holder);
        holder.SetLocalScale({1, 1, 1});
    }
}

void RaidStart::OnPlunderButtonClick() {}        // STUB
void RaidStart::OnPlunderCancelButtonClick() {}  // STUB
void RaidStart::CheckAbnormalData() {}           // STUB
