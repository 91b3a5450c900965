/*
 * Fills the island's models with made-up data and registers one window sample for each window.
 * Functions with much to prepare build protocol messages, hand them to the models through the
 * loading functions, and open the window only afterwards, so that it finds its data in place.
 * Deadlines are set relative to the current time, so the countdowns are still running whenever a
 * sample is opened. Objects that a window goes on using are static or kept in `MSModel`, because
 * they must outlive the function that opens the window.
 */
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/time_form_data.h"
#include "core/time/timer_mgr.h"
#include "features/activities/activity_task_data.h"
#include "features/island/guide/ms_guide_ui.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/ms_resource_not_enough_ui.h"
#include "features/island/ms_shop_ui_model.h"
#include "features/island/offers/ms_activity_ui.h"
#include "features/island/orders/ms_order_ui.h"
#include "features/island/pieces/island_piece.h"
#include "map/merge/ms_universal_stone_confirm_ui.h"
#include "protocol/messages.h"
#include "windows/sample_sheet.h"
#include "windows/window_sample.h"

namespace {
// The timer is static because its countdown goes on after this function returns. The window gets
// only a plain number, copied from `needTimer`.
void OpenSkip() {
    static TimeFormData time;
    time.Init(600);
    time.StartTiming([] {});
    UIMgr::ShowUI("MSSkipTimeUI", int{time.needTimer});
}

void OpenUniversalStone() {
    UIMgr::ShowUI<MSUniversalStoneConfirmUI>("MSUniversalStoneConfirmUI")->SetData({95403, 3}, {95404, 1}, true);
}

// The chest is created by the first call and used again by later ones. It must be static, since
// the window receives a reference to it.
void OpenChest() {
    static MapObject& chest = SceneObject::Create("chest").Add<MapObject>();
    chest.RefreshTableData(97101);
    UIMgr::ShowUI("OpenTreasureChestUI", Ref(&chest));
}

void OpenOrders() {
    constexpr int kTimedOrder = 4, kPlainOrder = 2;
    GameProto::Role_data roles;
    GameProto::Role_item& role = *roles.add_list();
    role.set_id(92704);
    role.set_exp(120);
    // The list mixes a timed order, a plain one and one with the id 0. All three get the same
    // deadlines and needs, so they differ in the id alone.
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

// Every call sets the same upgrade data and remaining time on the one static object, so several
// samples can share it. The time is set before its timer starts.
Ref<MapObject> Miracle() {
    static MapObject& miracle = SceneObject::Create("miracle").Add<MapObject>();
    miracle.RefreshTableData(93308);
    IslandPiece& piece = IslandPiece::Of(miracle);
    piece.InitUpGradeData(2, 30);
    piece.SetMiracleRemainTime(420);
    piece.MiracleTimeFormData().StartTiming([] {});
    return &miracle;
}

void OpenShop() {
    GameProto::Davidiv_shop_data shop;
    shop.set_refresh_time(TimerMgr::MServerTimestampLong() + 9'000'000);
    (*shop.mutable_buy_record())[102] = 2;
    MSShopUIModel::LoadDataFromServer(shop);
    island::ShowShop(MountainsShopTag::Strength);
}

void OpenGlory() {
    GameProto::Davidiv_glory_data glory;
    glory.set_normal_index(5);
    // The level and the experience are not part of the message, which carries only `normal_index`,
    // so they are set on the model directly.
    MSGloryModel::SetGloryLevel(7);
    MSGloryModel::SetExp(180);
    MSGloryModel::LoadGameDataFromServer(&glory);
    UIMgr::ShowUI("MSGloryUI");
}

void OpenHandbook() {
    GameProto::Davidiv_sign_data signs;
    // All four ids are in the map, but 95303 has the value false and the others have true. An
    // entry with false is not the same as a missing entry.
    for (const int id : {95301, 95302, 95303, 96101}) (*signs.mutable_data())[id] = id != 95303;
    MSHandBookModel::InitDataForServer(signs);
    UIMgr::ShowUI("MSHandBookUI");
}

/// Gives the island two offers, and returns the last one, which is a package.
std::shared_ptr<ActivityTaskData> Offers() {
    // Several samples call this function. Without clearing the list, each call would add the same
    // two offers again.
    MSModel::allMSActivityData.clear();
    const std::pair<int, std::vector<int>> offers[] = {{590, {19, 17}}, {512, {3, 50501, 40401, 30102, 20601}}};
    for (const auto& [id, goods] : offers) {
        GameProto::Activity_base_data record;
        record.set_only_id(id);
        record.set_activity_type(GameProto::ACTIVITY_DAVIDIV);
        record.set_name_cn("狐狸的干粮");
        record.set_name_en("Fox Provisions");
        record.set_end_time(TimerMgr::GetSeconds() + 80'000);
        record.set_max_count(1);
        for (const int item : goods) {
            GameProto::Common_item& line = *record.add_reward_data_list();
            line.set_id(item);
            // Ids below 100 come in hundreds and the others singly: 19, 17 and 3 get a count of
            // 300, while 50501 gets 1.
            line.set_count(item < 100 ? 300 : 1);
        }
        MSModel::allMSActivityData.emplace_back(std::make_shared<ActivityTaskData>())->Init(record);
    }
    return MSModel::allMSActivityData.back();
}

const WindowSample shop{"MSShopUI", &OpenShop};
const WindowSample glory{"MSGloryUI", &OpenGlory};
const WindowSample pass{"MSAdvancedGloryUI", [] { UIMgr::ShowUI("MSAdvancedGloryUI", false); }};
const WindowSample handbook{"MSHandBookUI", &OpenHandbook};
const WindowSample offers{"MSAllActivityUI", [] { UIMgr::ShowUI("MSAllActivityUI", Offers()); }};
const WindowSample newOffer{"MSActivityAppearUI", [] { UIMgr::ShowUI("MSActivityAppearUI", Offers()); }};
// This page is placed on the sheet instead of being shown by `UIMgr`, so its offer is passed to
// `Init` directly.
const WindowSample offerPage{"MSActivityUI", [] { PlaceOnSheet<MSActivityUI>("MSActivityUI").Init(Offers()); }};
const WindowSample miracle{"MiracleMsgUI", [] { UIMgr::ShowUI("MiracleMsgUI", Miracle()); }};
const WindowSample food{"MiracleDesUI", [] { UIMgr::ShowUI("MiracleDesUI", Miracle()); }};
const WindowSample seat{"MiracleRuinUI", [] { UIMgr::ShowUI("MiracleRuinUI", 97701); }};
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
