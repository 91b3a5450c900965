/*
 * Defines a sample for each shop window: a name and a function that prepares the least data the
 * window needs and then opens it. The data is made by hand or taken from the tables, without
 * playing up to that point. Within a function the preparation comes before the call that shows the
 * window; the payment choice is the exception, as it is filled through its open controller.
 */
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "features/player/payment/choice_payment_ui_ctrl.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/limited_time_package_model.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/shop/shop_ui_model.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_sample.h"

namespace {

// The object is created once and shared by all callers. A later call gives the same object another
// table row, so a reference from an earlier call changes with it.
Ref<MapObject> Loose(int id) {
    static auto& object = SceneObject::Create("object").Add<MapObject>();
    object.RefreshTableData(id);
    return &object;
}

const WindowSample shop{"ShopUI", [] {
                            ShopUIModel::InitializeTableData();
                            ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
                        }};

const WindowSample package{"LimitedTimePackageUI", [] {
                               GameProto::Limited_time_package_data offer;
                               offer.set_need_diamond(60);
                               offer.set_duration(7500);
                               // The first element fixes the pair type, and the bare braces of the
                               // second one are converted to it. The offer thus holds 20 of id 9
                               // and 3 of id 50301.
                               for (const auto& [id, count] : {std::pair{9, 20}, {50301, 3}}) {
                                   auto& reward = *offer.add_reward();
                                   reward.set_id(id);
                                   reward.set_count(count);
                               }
                               // The model must hold the offer before the window opens, as the
                               // window is given no data of its own.
                               LimitedTimePackageModel::Offer(offer);
                               UIMgr::ShowUI("LimitedTimePackageUI");
                           }};

const WindowSample choice{"ChoicePaymentUI", [] {
                              // Both callbacks are null, so this sample is for looking at and not
                              // for choosing.
                              UIMgr::ShowUI<ChoicePaymentUICtrl>("ChoicePaymentUI")
                                  ->RefreshUI(TableDataMgr::GetSinglePurchaseData(2), {}, nullptr, nullptr);
                          }};

const WindowSample coins{"CoinsNotEnoughUI", [] { UIMgr::ShowUI("CoinsNotEnoughUI", true); }};
const WindowSample sell{"SellGoodWindowUI", [] {
                            PlayerModel::Data().SetGoldCeiling(20);  // less than the price, which the window mentions
                            UIMgr::ShowUI("SellGoodWindowUI", Loose(10104));
                        }};
const WindowSample skip{"SkipTimeUI", [] {
                            const Ref<MapObject> site = Loose(73201);
                            // The foundation data is set before the window receives the site.
                            site->InitialzieFoundationData(101, 0);
                            UIMgr::ShowUI("SkipTimeUI", site);
                        }};

const WindowSample itemInfo{"ItemInfoUI", [] {
                                PlayerData& player = PlayerModel::Data();
                                player.SetGoldCeiling(3000);
                                player.SetCurrentGold(1500);
                                UIMgr::ShowUI("ItemInfoUI", static_cast<int>(PlayerDataType::CurrentGold));
                            }};

const WindowSample ensure{"EnsureUI", [] {
                              // The row is filled on the stack and then copied into shared
                              // ownership, so the window can go on using it after this function
                              // has returned.
                              RandomShopData offer;
                              offer.index = 10103;
                              offer.basePrice = 250;
                              offer.currency = 3;
                              UIMgr::ShowUI("EnsureUI",
                                            RowPtr<RandomShopData>(boost::make_local_shared<RandomShopData>(offer)));
                          }};

const WindowSample notEnough{"CurrencyNotEnoughUI", [] { UIMgr::ShowUI("CurrencyNotEnoughUI", 3); }};
}  // namespace
