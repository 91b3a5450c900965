/*
 * Registers a sample for each window of the main screen, as a static `WindowSample` that pairs the
 * window's name with a function that opens it. A function first puts the models into a fixed
 * state, mostly through `BePlayer`, and calls `UIMgr::ShowUI` after that, so the window finds its
 * data when it opens. The models are shared by the whole program, so a sample has to set whatever
 * its window depends on.
 */
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/island/ms_npc_model.h"
#include "features/main/profile/user_infor_model.h"
#include "features/main/vip/vip_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/social/player_msg_data.h"
#include "map/creatures/plunder_line_up_data.h"
#include "protocol/messages.h"
#include "windows/window_sample.h"
#include "windows/window_scene.h"

namespace {

// Fills the player model as a login would, with fixed numbers and a chosen VIP level. The score
// stays 120 at each level, so the two need not match.
void BePlayer(int vipLevel) {
    GameProto::Player_data player;
    player.set_name("花间收藏家");
    player.set_vip_level(static_cast<unsigned>(vipLevel));
    player.set_vip_score(120);
    // Packs two ids into one number, 101 in the upper 16 bits and 103 in the lower ones, which
    // gives 6619239. The lower id must stay below 65536 or it would change the upper one.
    player.set_icon(101 << 16 | 103);
    GameProto::Essential_data money;
    money.set_coin(350);
    money.set_level(12);
    money.set_diamond(260);
    GameProto::AP_data energy;
    energy.set_ap(3);
    PlayerModel::InitializeTableData();
    PlayerModel::Data().InitializeServerData(1000, 1000, player, money, energy, 20);
}

const WindowSample screen{"MainUI", [] {
                              BePlayer(3);
                              UIMgr::ShowUI("MainUI");
                          }};

const WindowSample vip{"VIPUI", [] {
                           BePlayer(1);
                           GameProto::Login_data login;
                           GameProto::Vip_shop_data& shop = *login.mutable_vip_data()->mutable_shop_data();
                           for (const unsigned id : {1, 2, 4, 5}) shop.add_list()->set_id(id);
                           // Marks the first article added, id 1, as sold. The loop has to run
                           // before this, because index 0 does not exist until then.
                           shop.mutable_list(0)->set_sell_flag(true);
                           shop.set_lock_animation_start_index(4);
                           shop.set_refresh_all_mount(6);
                           VIPModel::RequestMsgIDFinish(login);
                           UIMgr::ShowUI("VIPUI");
                       }};

const WindowSample vipLevelUp{"VIPLevelUpUI", [] {
                                  BePlayer(3);
                                  UIMgr::ShowUI("VIPLevelUpUI");
                              }};

const WindowSample notEnough{"APNotEnoughUI", [] {
                                 BePlayer(0);
                                 // The 8 is handed to the window and is more than the 3 energy
                                 // that `BePlayer` gives.
                                 UIMgr::ShowUI("APNotEnoughUI", 8);
                             }};

const WindowSample notFull{"APNotFullUI", [] {
                               BePlayer(0);
                               PlayerModel::Data().SetCurrentAP(3);  // starts the countdown to the next point
                               UIMgr::ShowUI("APNotFullUI");
                           }};

const WindowSample profile{"UserInforUI", [] {
                               BePlayer(3);
                               UserInforModel::InitializeTableData();
                               // Static because the line-up keeps pointers to these elements,
                               // which must stay valid after this function has returned.
                               static PlunderLineUpData creatures[3];
                               std::size_t place = 0;
                               // The array holds one element for each id, so a fourth id needs a
                               // larger array. `at` also throws if the line-up has fewer places
                               // than ids.
                               for (const int id : {50102, 50203, 50302}) {
                                   creatures[place].objectData = TableDataMgr::GetSingleMapObjectData(id);
                                   creatures[place].monsterData = TableDataMgr::GetSingleMonsterAttributesData(id);
                                   PlunderUIModel::battleLineUpList.at(place) = &creatures[place];
                                   ++place;
                               }
                               UIMgr::ShowUI("UserInforUI");
                           }};

const WindowSample islander{"RoleLevelUpUI", [] {
                                const auto npc = std::make_shared<MSNpcData>();
                                npc->level = 3;
                                npc->npcId = 92703;
                                npc->date = TableDataMgr::GetSingleCharacterDate(npc->npcId);
                                UIMgr::ShowUI("RoleLevelUpUI", npc);
                                WindowScene::Run(16);
                            }};

const WindowSample report{
    "ReportPanelUI", [] { UIMgr::ShowUI("ReportPanelUI", PlayerMsgData{.userName = "云上园丁", .userId = 5001}); }};

}  // namespace
