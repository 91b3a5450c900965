#include "config/rows/const_values.h"
#include "protocol/messages.h"
#include "server/basics/guides.h"
#include "server/feature.h"
#include "server/frame/save.pb.h"

namespace Server {

namespace {

constexpr int kFirstCreature = 55002;

constexpr int kVeteranLevel = 20, kVeteranCeiling = 100'000, kVeteranStars = 30;
// never three equal creatures, because they would merge when the player drags one to the others
constexpr unsigned kVeteranCreatures[] = {50102, 50103, 50202, 50302, 50402};
constexpr Item kVeteranGoods[] = {{kGold, 49'500}, {kStone, 49'500}, {kDiamond, 4'900}, {9, 200}, {10, 200}, {13, 500}};

/// Adds the first task of each chain. Tasks of chapters are left out.
void AddFirstTasks(Call& call) {
    for (const Row& row : call.tables.Rows("TaskDataTable")) {
        if (row.Number("level") != 0 || row.Number("index") != 1) continue;
        GameProto::Task_data& task = *call.player.Camp().add_task_data();
        task.set_id(row.Id());
        task.set_reward(row.Child("reward").Child("defaultLoot").Number("itemIndex"));
    }
}

void BeginGame(Call& call) {
    Player& player = call.player;
    // shown until the player chooses a name
    player.Profile().set_name(player.Record().account());
    player.Home().mutable_army_data();
    player.Home().mutable_plunder_data();
    player.Home().mutable_vip_data();

    GameProto::Essential_data& essential = player.Essential();
    essential.set_coin(call.tables.Constant(ConstValues::InitMoney));
    essential.set_stone(call.tables.Constant(ConstValues::InitStone));
    essential.set_diamond(call.tables.Constant(ConstValues::InitDiamond));
    essential.set_level(1);

    GameProto::Game_data& game = player.Game();
    game.mutable_ap_data()->set_ap(call.tables.Constant(ConstValues::InitAp));
    ChangeEnergy(call, 0);  // starts the recovery
    game.mutable_treasure_data()->mutable_daily_box();
    game.mutable_treasure_data()->mutable_level_box();
    game.mutable_extend_data();
    game.mutable_avatar_data();
    player.Camp() = ReadMap(call.tables, "Map_BaseCamp");
    // Call this before setting the limits: it raises them for the storage buildings on the map, but the constants below
    // already take these buildings into account.
    FollowStores(call);
    game.set_limit_money(call.tables.Constant(ConstValues::InitMoneyLimit));
    game.set_limit_stone(call.tables.Constant(ConstValues::InitStoneLimit));
    AddFirstTasks(call);
    AddNewMonster(call, kFirstCreature);
}

void MakeVeteran(Call& call) {
    Player& player = call.player;
    player.Essential().set_level(kVeteranLevel);
    player.Game().set_limit_money(kVeteranCeiling);
    player.Game().set_limit_stone(kVeteranCeiling);
    player.Game().mutable_ap_data()->set_ap(call.tables.Find("VIPDataTable", 0).Number("apLimit"));
    ChangeEnergy(call, 0);  // ends the recovery
    player.Camp().set_star(kVeteranStars);
    Grant(call, Items(std::begin(kVeteranGoods), std::end(kVeteranGoods)));
    for (const unsigned id : kVeteranCreatures) AddNewMonster(call, id);
    CompleteGuides(player);
}

void RegisterNewGame(Registry& on) {
    on.NewPlayer(BeginGame);
    on.Veteran(MakeVeteran);
}
const Feature newGamePart(Feature::kBasics, RegisterNewGame);

}  // namespace

void CompleteGuides(Player& player) {
    // This version is outdated on purpose: the client skips all guides if the saved version differs from its own.
    player.Game().set_tutorial_data(R"({"VERSION":"1","Save":1000000})");
}

}  // namespace Server
