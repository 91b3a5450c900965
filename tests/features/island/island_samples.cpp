#include "config/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/time_form_data.h"
#include "features/island/board/ms_universal_stone_confirm_ui.h"
#include "features/island/guide/ms_guide_ui.h"
#include "map/objects/map_object.h"
#include "windows/window_sample.h"

namespace {
void OpenSkip() {
    TimeFormData time;
    time.Init(600);
    time.StartTiming([] {});
    UIMgr::ShowUI("MSSkipTimeUI", time);
}

void OpenUniversalStone() {
    UIMgr::ShowUI<MSUniversalStoneConfirmUI>("MSUniversalStoneConfirmUI")->SetData({95403, 3}, {95404, 1}, true);
}

void OpenChest() {
    MapObject& chest = SceneObject::Create("chest").Add<MapObject>();
    chest.RefreshTableData(97101);
    UIMgr::ShowUI("OpenTreasureChestUI", Ref(&chest));
}

const WindowSample guide{"MSGuideUI", [] { UIMgr::ShowUI("MSGuideUI", MSGuideEnum::WorkerIntroduceGuide); }};
const WindowSample skip{"MSSkipTimeUI", &OpenSkip};
const WindowSample universalStone{"MSUniversalStoneConfirmUI", &OpenUniversalStone};
const WindowSample chest{"OpenTreasureChestUI", &OpenChest};
const WindowSample cape{"MSUnlockHighAreaUI", [] {
                            UIMgr::ShowUI("MSUnlockHighAreaUI", TableDataMgr::GetSingleGreenHillMapUnlockData(201));
                        }};
}  // namespace
