#include "protocol/messages.h"
#include "server/feature.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"

// The other players of a game that is played alone. All follows from a bot's number: the first is the weakest.

namespace Server {
namespace {

constexpr const char* kNames[World::kBotCount] = {
    "小露珠", "豆荚",     "云朵口袋", "杜松子",   "慢慢蜗牛", "艾菊",     "青苔先生", "山莓酱", "风铃草", "小鹪鹩",
    "半颗星", "三叶草",   "早起的鸟", "榛子壳",   "桃子汽水", "蓟花开了", "月下花匠", "花楸树", "松果",   "金盏花",
    "山间雾", "毛地黄铃", "一叶舟",   "酸模叶子", "晚霞",     "落叶松",   "守林人",   "蓍草",   "听雨",   "老橡树"};

struct BotLeague {
    const char* name;
    const char* language;
    const char* notice;
    unsigned level;
    unsigned trophiesNeeded;  ///< a number that the game offers to founders: it shows any other as none
    bool needsApproval;
};
constexpr BotLeague kLeagues[] = {
    {"晨露花园", "Chinese", "欢迎新朋友，一起种花吧！", 1, 0, false},
    {"Cloud Keepers", "English", "Everybody is welcome. Give a little each day.", 2, 0, false},
    {"青山会", "Chinese", "每天捐献，一起打首领。", 3, 0, true},
    {"Old Roots", "English", "For seasoned raiders.", 4, 1450, false},
};
constexpr int kLoners = 6, kLeagueSize = 6;  // the weakest bots are in no league, so that they can apply to one

constexpr int kLineUpSize = 5, kHighestVip = 10, kFirstArea = 100, kAreas = 9;
constexpr unsigned kYoung[] = {50102, 50202, 50302, 50402, 50502}, kGrown[] = {50103, 50203, 50303, 50403, 50503};
constexpr unsigned kAvatars[] = {100, 101, 102, 103, 104, 106}, kFrames[] = {100, 101, 103, 106};

void FillProfile(Call& call, int number) {
    GameProto::Player_data& profile = call.player.Profile();
    profile.set_name(call.tables.Say(kNames[number]));
    profile.set_icon(kAvatars[number % std::size(kAvatars)] << 16 | kFrames[number / 8]);
    profile.set_vip_level(number % 3 == 0 ? 0 : std::min(number / 3, kHighestVip));
    GameProto::Essential_data& essential = call.player.Essential();
    essential.set_level(10 + number);
    essential.set_trophy(number * (10 + 3 * number));
    essential.set_coin(2000 + 1000 * number);
    essential.set_stone(2000 + 1000 * number);
    essential.set_offline_time(call.Now() - (number % 7) * 5 * kHour - kHour);
}

void FillLineUps(Call& call, int number) {
    GameProto::Plunder_army_data& army = call.player.Army();
    const int count = std::min(2 + number / 3, kLineUpSize), grown = (number - 8) / 4;
    unsigned power = 0;
    for (int slot = 0; slot < count; ++slot) {
        const unsigned id = (slot < grown ? kGrown : kYoung)[(number + slot) % kLineUpSize];
        *army.add_defense_army() = AddNewMonster(call, id);
        power += call.tables.Find("MonsterAttributesDataTable", id).Number("fightingValue");
    }
    *army.mutable_attack_army() = army.defense_army();
    std::ranges::reverse(*army.mutable_attack_army());
    army.set_attack_power(power);
    army.set_defend_power(power);
    army.set_handbook_bonus(250 * number);
}

/// The map of a new player, with more of its areas open and cured the stronger the bot is.
void FillMap(Call& call, int number) {
    GameProto::Camp_data& camp = call.player.Camp();
    camp = ReadMap(call.tables, "Map_BaseCamp");
    camp.set_star(3 + 4 * number);
    const unsigned lastOpenArea = kFirstArea + number * kAreas / World::kBotCount;
    for (GameProto::Grid_data& cell : *camp.mutable_grid()) {
        if (cell.seallock_id() > lastOpenArea) continue;
        cell.set_seallock_id(0);
        cell.set_dead_level(0);
    }
}

void FillHandbook(Call& call, int number) {
    int entries = 8 + (number * 7) % 30 + number;  // another order than that of the levels
    for (const Row& row : call.tables.Rows("MapObjectDataTable")) {
        if (row.Number("chainScore") > 0 && entries-- > 0) call.player.Game().add_sign_data()->set_id(row.Id());
    }
}

void JoinOrFound(Call& call, int number) {
    if (number < kLoners) return;
    if ((number - kLoners) % kLeagueSize != 0) return JoinLeague(call.world, call.player, *Leagues(call.world).back());
    const BotLeague& plan = kLeagues[(number - kLoners) / kLeagueSize];
    ServerSave::SharedLeague& league = FoundLeague(call.world, call.player, call.tables.Say(plan.name));
    GameProto::Alliance_base_data& base = *league.mutable_base();
    base.set_language(plan.language);
    base.set_notice(call.tables.Say(plan.notice));
    base.set_level(plan.level);
    base.set_alliance_icon(3 * plan.level);
    base.set_need_apply(plan.needsApproval);
    if (plan.trophiesNeeded > 0) {
        base.mutable_condition()->set_type(GameProto::CONDITION_TYPE_TROPHY);
        base.mutable_condition()->set_value(plan.trophiesNeeded);
    }
    for (auto& technology : *league.mutable_data()->mutable_black_tech()->mutable_list())
        technology.set_level(plan.level);
}

void MakeBot(Call& call) {
    const auto number = static_cast<int>(call.player.Id() - World::kFirstBot);
    FillProfile(call, number);
    FillLineUps(call, number);
    FillMap(call, number);
    FillHandbook(call, number);
    JoinOrFound(call, number);
}

void Register(Registry& on) {
    on.NewBot(MakeBot);
}
const Feature feature(Feature::kBasics, Register);

}  // namespace
}  // namespace Server
