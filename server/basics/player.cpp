#include "config/rows/const_values.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/frame/save.pb.h"

// Handles the client's requests and reports about the login, the profile, money and energy.

namespace Server {
namespace {

GameProto::Login_data GameInfo(Call& call) {
    ReachDueLevels(call);
    GameProto::Login_data game = call.player.Home();
    game.mutable_game_data()->set_cost_diamond_total(call.player.Record().spent_diamonds());
    return game;
}

GameProto::Login_data SaveIndex(Call& call) {
    GameProto::Login_data reply;
    const GameProto::Login_data& home = call.player.Home();
    reply.set_data_save_index(home.data_save_index());
    *reply.mutable_plunder_data() = home.plunder_data();
    *reply.mutable_vip_data() = home.vip_data();
    reply.mutable_essential_data()->set_trophy(home.essential_data().trophy());
    return reply;
}

GameProto::Get_extend_data_response Bag(Call& call) {
    GameProto::Get_extend_data_response reply;
    *reply.mutable_extend_data() = call.player.Bag();
    return reply;
}

GameProto::Get_skin_piece_data_response Pieces(Call& call) {
    GameProto::Get_skin_piece_data_response reply;
    *reply.mutable_data() = call.player.Pieces();
    return reply;
}

GameProto::Get_total_consume_diamond_response SpentDiamonds(Call& call) {
    GameProto::Get_total_consume_diamond_response reply;
    reply.set_total(call.player.Record().spent_diamonds());
    return reply;
}

void ChangeMaterials(Call& call, const GameProto::Update_material_event& event) {
    for (const auto& change : event.list()) ChangeMaterial(call, change);
}

void BuyEnergy(Call& call, const GameProto::AP_act_event& event) {
    Pay(call, kDiamond, std::int64_t{event.count()} * call.tables.Constant(ConstValues::BuyApDiamond));
    ChangeEnergy(call, static_cast<int>(event.count()));
}

void ChangeProfile(Call& call, const GameProto::Modify_base_info_event& event) {
    GameProto::Player_data& profile = call.player.Profile();
    if (!event.name().empty()) profile.set_name(event.name());
    if (event.icon() != 0) profile.set_icon(event.icon());
    if (!event.pay_flag()) return;
    if (profile.change_name_count() > 0) Pay(call, kDiamond, call.tables.Constant(ConstValues::ModifyNameSpendDiamond));
    profile.set_change_name_count(profile.change_name_count() + 1);
}

void ChangeAvatars(Call& call, const GameProto::Avatar_event& event) {
    GameProto::Avatar_data& avatars = *call.player.Game().mutable_avatar_data();
    for (const auto& change : event.list()) {
        const bool isFrame = change.type() == GameProto::ICON_TYPE_FRAME;
        auto& list = isFrame ? *avatars.mutable_frame_data() : *avatars.mutable_index_data();
        EntryWithId(list, change.data().id()) = change.data();
    }
}

void KeepLineUps(Call& call, const GameProto::Plunder_army_data& army) {
    call.player.Army() = army;
}

std::string KeepGuideProgress(Call& call, const std::string& json) {
    call.player.Game().set_tutorial_data(json);
    return Registry::PlainReply(0);
}

void RegisterPlayer(Registry& on) {
    on.CatchUp(RecoverEnergy);
    on.Command(CmdProto::GetGameInfo, GameInfo);
    on.Command(CmdProto::GetDataSaveIndex, SaveIndex);
    on.Command(CmdProto::GetExtendData, Bag);
    on.Command(CmdProto::GetSkinPieceData, Pieces);
    on.Command(CmdProto::GetTotalConsumeDiamond, SpentDiamonds);
    on.Command(CmdProto::UpdateMaterial, ChangeMaterials);
    on.Command(CmdProto::ActAp, BuyEnergy);
    on.Command(CmdProto::UpdateBaseInfo, ChangeProfile);
    on.Command(CmdProto::UpdateAvatar, ChangeAvatars);
    on.Command(CmdProto::UpdateArmyInfo, KeepLineUps);
    on.Own(CmdProto::SaveTutorial, KeepGuideProgress);
}
const Feature playerPart(Feature::kBasics, RegisterPlayer);

}  // namespace
}  // namespace Server
