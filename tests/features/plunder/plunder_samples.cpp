/*
 * Defines sample states for the raid windows: each constant pairs a window's name with a function
 * that puts fixed data into the static models and then opens the window. Nothing is fetched from a
 * server, so a function has to set what its window reads. Several samples write the same static
 * fields of the raid model, so none of them should count on the values that another one left.
 */
#include "config/table_data_mgr.h"
#include "core/player/player_model.h"
#include "features/battle/hurt_information_model.h"
#include "features/plunder/arena/segment_change_ui.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "protocol/messages.h"
#include "ui/rewards/plunder_reward_ui.h"
#include "windows/window_sample.h"
#include "windows/window_scene.h"

namespace {

using Raid = PlunderInProgressModel;

const WindowSample plunder{"PlunderUI", [] {
                               PlayerModel::UpdateTrophyMount(1480);
                               GameProto::Get_plunder_stage_data_response today;
                               today.set_win_count(4);
                               today.add_received_stage(1);
                               // The reply is built by hand and given to the window that ShowUI
                               // returns, so the window must be open before its daily rewards can
                               // be filled in.
                               UIMgr::ShowUI<PlunderUICtrl>("PlunderUI")->RefreshedDailyRewardsUI(today);
                           }};

const WindowSample battle{"PlunderBattleUI", [] {
                              PlayerModel::ModifyName("晨光", false);
                              // A new object replaces the former enemy, so no field that another
                              // sample has set remains.
                              Raid::enemyPlayerData.emplace().set_name("Foxglove");
                              UIMgr::ShowUI("PlunderBattleUI");
                          }};

const WindowSample raid{"PlunderInProgressUI", [] {
                            // The line-up stores plain pointers to these entries. They are static
                            // so that they outlive this function, and each run fills the same five
                            // again. The index is not checked, so the number of ids must not
                            // exceed five.
                            static PlunderLineUpData raiders[5];
                            std::size_t card = 0;
                            // creatures that together activate all bonds
                            for (const int id : {50805, 55005, 51905, 50505, 50610}) {
                                raiders[card].objectData = TableDataMgr::GetSingleMapObjectData(id);
                                raiders[card].monsterData = TableDataMgr::GetSingleMonsterAttributesData(id);
                                PlunderUIModel::battleLineUpList.at(card) = &raiders[card];
                                ++card;
                            }
                            Raid::enemyPlayerData.emplace().set_name("Foxglove");
                            Raid::enemyLevel = 14;
                            Raid::plunderData.set_trophy(1533);
                            UIMgr::ShowUI("PlunderInProgressUI");
                            // The line-up is shared with the other raid windows. Emptying it once
                            // the window is open keeps these five out of samples that are shown
                            // later.
                            PlunderUIModel::battleLineUpList = {};
                        }};

const WindowSample raided{"PlunderInitialPromptUI", [] {
                              GameProto::Plunder_data defence;
                              int change = -12;
                              for (const char* name : {"Foxglove", "小露珠", "Old Oak", "风铃草", "Wren"}) {
                                  GameProto::Plunder_history& record =
                                      *defence.mutable_history_list()->add_history_info();
                                  record.mutable_player_data()->set_name(name);
                                  // The shift binds tighter than the bitwise or, so 101 goes into
                                  // the bits from 16 upwards and 100 into the lower ones.
                                  record.mutable_player_data()->set_icon(101 << 16 | 100);
                                  // The change grows before it is stored, so the five records get
                                  // -9, -6, -3, 0 and 3. The history thus has losses, a draw in
                                  // trophies and a gain. The enemy ids follow from it as 5011,
                                  // 5014, 5017, 5020 and 5023, so they stay distinct.
                                  record.set_trophy_change(change += 3);
                                  record.set_enemy_id(static_cast<unsigned>(5020 + change));
                              }
                              PlunderInitialPromptUIModel::LoadDataFromServer(defence);
                              UIMgr::ShowUI("PlunderInitialPromptUI");
                          }};

const WindowSample settlement{"PlunderSettlementUI", [] {
                                  PlayerModel::UpdateTrophyMount(1480);
                                  // The count before the raid equals the present one, so there is
                                  // no change of tier between them. The gain of 31 below is set on
                                  // its own and is not derived from these two.
                                  PlunderUICtrl::enterPlunderInProgressTropy = 1480;
                                  Raid::StarMount = 2;
                                  Raid::winnings = 2;
                                  Raid::getSelfTrophyMount = 31;
                                  Raid::tropyObjectIdCount = 1;
                                  UIMgr::ShowUI("PlunderSettlementUI", 1);
                                  WindowScene::Run(25);
                              }};

const WindowSample tier{"SegmentChangeUI", [] {
                            PlayerModel::UpdateTrophyMount(1100);
                            // The first argument is the count before the change, and the present
                            // count was set to 1100 above. The sample therefore shows a fall from
                            // 1480.
                            SegmentChangeUI::Open(1480, SegmentChangeUI::Occasion::EndOfWeek);
                        }};

const WindowSample loot{"PlunderRewardUI", [] {
                            // The loot is appended below, so whatever an earlier sample collected
                            // has to go first. The id 10101 comes twice on purpose of the list: it
                            // makes two entries, not one with a higher count.
                            Raid::AllCollectData.clear();
                            for (const int id : {10101, 10101, 10201, 20201, 20101, 10102, 10202, 50301})
                                Raid::AllCollectData.push_back({0, id, 1});
                            Raid::tropyObjectIdCount = 2;
                            PlunderRewardUI::ShowLootOfRaid();
                        }};

const WindowSample damage{"HurtInformationUI", [] {
                              HurtInformationModel::selfList = {
                                  {50303, 1240}, {50103, 610}, {50202, 380}, {50402, 250}, {50502, 90}};
                              HurtInformationModel::enemyList = {{50302, 720}, {50403, 300}, {50503, 160}};
                              // This is the largest number of both lists, the 1240 of the first
                              // creature. It is not computed here, so change it together with the
                              // lists.
                              HurtInformationModel::MaxValue = 1240;
                              UIMgr::ShowUI("HurtInformationUI");
                              WindowScene::Run(15);
                          }};

}  // namespace
