#include "account/web/announcement_model.h"
#include "account/web/faq_data.h"
#include "account/web/in_game_announcement_ui_ctrl.h"
#include "config/rows/activity_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/shop_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/text/label.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "map/objects/map_object.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/dialogs/tip_info_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_sample.h"

namespace {
template <class Row>
RowPtr<Row> MakeRow(const Row& row) {
    return boost::make_local_shared<Row>(row);
}

const WindowSample describe{"DescribeUI", [] {
                                UIMgr::ShowUI<DescribeUI>("DescribeUI")
                                    ->RefreshUI(
                                        "合成小窍门",
                                        "把三个相同的物品放在一起，它们就会合成更高一级的物品。一次放五个，会得到两个"
                                        "新的物品。\n\n精灵醒着的时候会帮你收获作物，累了就回小屋休息。");
                            }};

const WindowSample itemInfo{"ItemInfoUI", [] {
                                PlayerData& player = PlayerModel::Data();
                                player.SetGoldCeiling(3000);
                                player.SetCurrentGold(1500);
                                UIMgr::ShowUI("ItemInfoUI", static_cast<int>(PlayerDataType::CurrentGold));
                            }};

const WindowSample destroy{"DestroyGoodWindowUI", [] {
                               static auto& object = SceneObject::Create("crystal").Add<MapObject>();
                               object.RefreshTableData(10103);
                               UIMgr::ShowUI("DestroyGoodWindowUI", Ref<MapObject>(&object));
                           }};

const WindowSample ensure{"EnsureUI", [] {
                              RandomShopData offer;
                              offer.index = 10103;
                              offer.basePrice = 250;
                              offer.currency = 3;
                              UIMgr::ShowUI("EnsureUI", MakeRow(offer));
                          }};

const WindowSample doubleCost{"DoubleMaterialsCostConfirmUI", [] {
                                  HappinessShop goods;
                                  goods.index = 10103;
                                  goods.price = {3, 40, 20, 600};
                                  UIMgr::ShowUI("DoubleMaterialsCostConfirmUI", MakeRow(goods));
                              }};

const WindowSample notEnough{"CurrencyNotEnoughUI", [] { UIMgr::ShowUI("CurrencyNotEnoughUI", 3); }};

const WindowSample tipInfo{"TipInforUI", [] {
                               UIMgr::ShowUI<TipInfoUICtrl>("TipInforUI")
                                   ->SetDetail("转让会长", "要把会长之位交给小满吗？交出以后，你会成为普通成员。",
                                               nullptr);
                           }};

const WindowSample chest{"NotEnoughDiamondBuyTreasureChestUI", [] {
                             PlayerModel::Data().SetGoldCeiling(5000);
                             TapEventData row;
                             row.id = 40401;
                             row.needDiamond = 88;
                             row.discount = -0.3f;
                             row.showReward = 10103;
                             UIMgr::ShowUI("NotEnoughDiamondBuyTreasureChestUI", MakeRow(row));
                         }};

const WindowSample news{
    "InGameAnnouncementUI", [] {
        AnnouncementModel::Initialized = true;
        AnnouncementModel::announcementDataList() = {
            {"春天的花会", "花会将在这个周末开始。精灵们已经在准备新的花园了，到时候一起来看看吧。", "Spring Festival",
             "The festival begins this weekend. The spirits are preparing a new garden. Come and see!"},
            {"维护通知", "周三凌晨花园会休息两个小时。", "Maintenance",
             "The garden rests for two hours on Wednesday morning."},
            {"新的精灵", "一只新的精灵住进了森林。", "A New Spirit", "A new spirit lives in the forest."}};
        UIMgr::ShowUI("InGameAnnouncementUI");
    }};

const WindowSample festival{"InGameMajorFestivalsAccouncementUI", [] {
                                constexpr auto kType = MonthlyActivityType::MaojorFestival;
                                auto& record = MonthlyActivityModel::allMonthActivityDic()[kType];
                                record = std::make_shared<MonthlyActivityBaseData>();
                                record->Init(kType);
                                record->SetIsHaveFestivals(true);
                                UIMgr::ShowUI("InGameMajorFestivalsAccouncementUI");
                            }};
}  // namespace
