#include "config/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/time_form_data.h"
#include "core/time/timer_mgr.h"
#include "features/island/board/ms_universal_stone_confirm_ui.h"
#include "features/island/guide/ms_guide_ui.h"
#include "features/island/ms_npc_model.h"
#include "features/island/ms_resource_not_enough_ui.h"
#include "features/island/orders/ms_order_ui.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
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

void OpenOrders() {
    constexpr int kTimedOrder = 4, kPlainOrder = 2;
    GameProto::Role_data roles;
    GameProto::Role_item& role = *roles.add_list();
    role.set_id(92704);
    role.set_exp(120);
    for (const int id : {kTimedOrder, 0, kPlainOrder}) {
        GameProto::Order_item& order = *role.add_list();
        order.set_id(id);
        order.set_expire_time(TimerMgr::MServerTimestampLong() + 3'600'000);
        order.set_refresh_time(TimerMgr::MServerTimestampLong() + 200'000);
        (*order.mutable_need_item())[96101] = 4;
        (*order.mutable_need_item())[96102] = 2;
    }
    MSNpcModel::BuildMSNpc({927}, &roles);
    UIMgr::ShowUI("MSOrderUI", MountainsSeasOrderEnum::Order);
}

const WindowSample orders{"MSOrderUI", &OpenOrders};
const WindowSample newIslander{"MSNewNpcAppearUI", [] { UIMgr::ShowUI("MSNewNpcAppearUI", 92701); }};
const WindowSample shortfall{"MSResourceNotEnoughUI", [] { MSResourceNotEnoughUI::Tell(DMDataID::Lingshi, 100); }};
const WindowSample guide{"MSGuideUI", [] { UIMgr::ShowUI("MSGuideUI", MSGuideEnum::WorkerIntroduceGuide); }};
const WindowSample skip{"MSSkipTimeUI", &OpenSkip};
const WindowSample universalStone{"MSUniversalStoneConfirmUI", &OpenUniversalStone};
const WindowSample chest{"OpenTreasureChestUI", &OpenChest};
const WindowSample cape{"MSUnlockHighAreaUI", [] {
                            UIMgr::ShowUI("MSUnlockHighAreaUI", TableDataMgr::GetSingleGreenHillMapUnlockData(201));
                        }};
}  // namespace
