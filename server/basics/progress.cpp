#include "protocol/messages.h"
#include "server/feature.h"

// Tasks, the handbook, the daily chest and what the shops have sold.

namespace Server {
namespace {

GameProto::Task_data* FindTask(Call& call, unsigned id) {
    return FindById(*call.player.Camp().mutable_task_data(), id);
}

void ReplaceTask(Call& call, const GameProto::Create_task_event& event) {
    if (auto* task = FindTask(call, event.old_id())) *task = event.next_data();
}

void AdvanceTask(Call& call, const GameProto::Change_task_event& event) {
    if (auto* task = FindTask(call, event.id())) task->set_finish_count(task->finish_count() + event.add_count());
}

void FinishTask(Call& call, const GameProto::Complete_task_event& event) {
    Pay(call, kDiamond, event.diamond_count());
    if (auto* task = FindTask(call, event.id())) task->set_is_completed(true);
    GameProto::Camp_data& camp = call.player.Camp();
    camp.set_star(camp.star() + 1);
    if (event.has_reward_object()) Board(camp).Put(event.reward_object());
    if (event.has_reward_floating()) *camp.add_floating() = event.reward_floating();
}

void ChangeHandbook(Call& call, const GameProto::Update_sign_event& event) {
    GameProto::Sign_data& entry = EntryWithId(*call.player.Game().mutable_sign_data(), event.id());
    if (event.type() == GameProto::ACT_SIGN_TYPE_VIEW) entry.set_is_view(true);
    call.player.Army().set_handbook_bonus(event.handbook_bonus());
}

void TakeDailyChest(Call& call, const GameProto::Get_daily_box_event& event) {
    auto& chest = *call.player.Game().mutable_treasure_data()->mutable_daily_box();
    chest.set_box_id(event.next_box_id());
    chest.set_config_index(event.next_config_index());
    chest.set_status(GameProto::TREASURE_BOX_STATUS_WAIT);
    chest.set_finish_time(event.finish_time());
    Board(call.player.Camp()).Put(event.object());
}

GameProto::Game_common_response_list ChangeShop(Call& call, const GameProto::Shop_event& event) {
    auto& shops = *call.player.Game().mutable_shop_data()->mutable_list_data();
    auto shop = std::ranges::find_if(shops, [&](const auto& each) { return each.type() == event.type(); });
    if (shop == shops.end()) {
        shops.Add()->set_type(event.type());
        shop = std::prev(shops.end());
    }
    auto& items = *shop->mutable_shop_item();
    if (event.operate() == GameProto::SHOP_CREATE_LIMIT) items.Clear();
    if (event.has_data()) EntryWithId(items, event.data().id()) = event.data();

    const bool isAnniversary = event.type() == GameProto::ANNIVERSARY_SHOP;
    const Board board = isAnniversary ? Board(call.player.Anniversary()) : Board(call.player.Camp());
    for (const auto& bought : event.object_list()) {
        if (bought.has_item_data()) EntryWithId(items, bought.item_data().id()) = bought.item_data();
        if (bought.has_monster()) AddMonster(call.player, bought.monster());
        if (!bought.has_entity() || event.type() == GameProto::LEVEL_SHOP) continue;  // chapters stay on the device
        GameProto::Add_object_info placed;
        *placed.mutable_object() = bought.entity();
        if (!bought.floating_flag()) *placed.mutable_coord() = bought.coord();
        board.Put(placed);
    }
    return {};
}

void Register(Registry& on) {
    on.Command(CmdProto::GenerateTask, ReplaceTask);
    on.Command(CmdProto::UpdateTask, AdvanceTask);
    on.Command(CmdProto::FinishTask, FinishTask);
    on.Command(CmdProto::UpdateSign, ChangeHandbook);
    on.Command(CmdProto::GetDailyBox, TakeDailyChest);
    on.Command(CmdProto::ActShop, ChangeShop);
}
const Feature feature(Feature::kBasics, Register);

}  // namespace
}  // namespace Server
