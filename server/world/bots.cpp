#include "protocol/messages.h"
#include "server/feature.h"
#include "server/frame/save.pb.h"
#include "server/world/leagues.h"
#include "server/world/leagues.pb.h"

// The bots, which stand in for other players. The first one is the weakest.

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
    /// Must be 0 or a number that the client offers to founders of leagues. For any other number, the client shows that
    /// anybody may join.
    unsigned trophiesNeeded;
    bool needsApproval;
};
constexpr BotLeague kLeagues[] = {
    {"晨露花园", "Chinese", "欢迎新朋友，一起种花吧！", 1, 0, false},
    {"Cloud Keepers", "English", "Everybody is welcome. Give a little each day.", 2, 0, false},
    {"青山会", "Chinese", "每天捐献，一起打首领。", 3, 0, true},
    {"Old Roots", "English", "For seasoned raiders.", 4, 1450, false},
};
constexpr int kLeagueSize = 6;

/// The bots' levels in a new world. Many are low, so that new players find opponents of their own level.
constexpr unsigned kLevels[World::kBotCount] = {10, 10, 10, 10, 10, 10, 12, 13, 14, 15, 17, 19, 21, 22, 23,
                                                24, 25, 27, 28, 30, 31, 33, 34, 36, 38, 40, 43, 47, 52, 60};
/// The strengths towards which the bots grow, see `StrengthOf`. Twelve bots never exceed level 20, and some others stay
/// in the middle, so that players of each level still find opponents in an old world.
constexpr int kLastStrengths[World::kBotCount] = {0,  2,  5,  3,  8,  6,  11, 7,  10, 9,  12, 12, 12, 14, 15,
                                                  17, 29, 25, 19, 31, 22, 33, 24, 30, 27, 34, 32, 29, 30, 32};
/// The quickest bots do half of their growth in `kQuickest` days. There are ten paces, each slower by some days.
constexpr int kQuickest = 12, kPaces = 10, kDaysBetweenPaces = 6;

/// The total power of a typical player's five strongest creatures at some levels, from the column "team" in the output
/// of `DAYS=21 scripts/pace`. The last one is an estimate.
constexpr struct {
    unsigned level;
    int power;
} kPlayers[] = {{10, 820}, {15, 1200}, {20, 1400}, {30, 2500}, {40, 4000}, {60, 6500}};
constexpr int kLeastShare = 70, kMostShare = 90;  // a bot's power, in percent of a player's at the same level

/// Ids of the creature families in the bots' teams. Emberwings hit four times as hard as others of the same power, so
/// they get only half the usual power.
constexpr unsigned kEmberwing = 503;
constexpr unsigned kTeams[][5] = {{508, 501, 504, 502, 550},
                                  {kEmberwing, 502, 550, 504, 501},
                                  {505, 550, 501, 504, 502},
                                  {kEmberwing, 508, 502, 501, 504}};
constexpr int kWeakerOfAKind = 4;
constexpr int kHighestVip = 10, kFirstArea = 100, kAreas = 9;
constexpr int kMostStars = 126;  // all tasks of the home map and all stars of the chapters
constexpr unsigned kAvatars[] = {100, 101, 102, 103, 104, 106}, kFrames[] = {100, 101, 103, 106};

/// Returns the bot's strength, on which its level, trophies, creatures and other data depend. In a new world, this is
/// the bot's number. It grows quickly in the first weeks and slowly later, and each bot has its own pace and goal.
double StrengthOf(World& world, int number) {
    // negative if the world was founded while the computer's date was wrong
    const std::int64_t age = std::max<std::int64_t>((world.Now() - world.Record().founded_at()) / kDay, 0);
    const int halfTime = kQuickest + number * 7 % kPaces * kDaysBetweenPaces;
    return std::lerp(number, kLastStrengths[number], static_cast<double>(age) / static_cast<double>(age + halfTime));
}

/// Returns the level that belongs to this strength, interpolated between two bots of a new world.
unsigned LevelAt(double strength) {
    constexpr std::size_t kLast = std::size(kLevels) - 1;
    const auto weaker = std::min(static_cast<std::size_t>(strength), kLast), stronger = std::min(weaker + 1, kLast);
    return static_cast<unsigned>(std::lerp(kLevels[weaker], kLevels[stronger], strength - static_cast<double>(weaker)));
}

void FillProfile(Call& call, int number, double strength) {
    GameProto::Player_data& profile = call.player.Profile();
    profile.set_name(call.tables.Say(kNames[number]));
    profile.set_icon(kAvatars[number % std::size(kAvatars)] << 16 | kFrames[number / 8]);
    profile.set_vip_level(number % 3 == 0 ? 0 : std::min(number / 3, kHighestVip));
    GameProto::Essential_data& essential = call.player.Essential();
    essential.set_level(LevelAt(strength));
    essential.set_trophy(static_cast<unsigned>(strength * (10 + 3 * strength)));
    essential.set_coin(2000 + 1000 * number);
    essential.set_stone(2000 + 1000 * number);
}

int PowerOfPlayer(unsigned level) {
    const auto* next = std::ranges::find_if(kPlayers, [level](const auto& each) { return each.level >= level; });
    if (next->level == level) return next->power;
    const auto& last = *std::prev(next);
    const double way = (level - last.level) / static_cast<double>(next->level - last.level);
    return static_cast<int>(std::lerp(last.power, next->power, way));
}

/// Returns the creature of this family whose power is closest to `power`.
Row SpiritOf(Call& call, unsigned family, int power) {
    std::vector<Row> steps = call.tables.Rows("MonsterAttributesDataTable");
    std::erase_if(steps, [family](const Row& each) { return each.Id() / 100 != family; });
    return std::ranges::min(steps, {},
                            [power](const Row& each) { return std::abs(each.Number("fightingValue") - power); });
}

/// Gives the bot a team of five creatures for attack and defence, and weaker ones that only count in the ranking of
/// creatures.
void FillLineUps(Call& call, int number, double strength) {
    call.player.Game().clear_monster_list();
    GameProto::Plunder_army_data& army = call.player.Army();
    army.clear_defense_army();
    const int share = kLeastShare + 4 * number % (kMostShare - kLeastShare + 1);
    const int wanted = PowerOfPlayer(call.player.Level()) * share / 100;
    const int weaker = kWeakerOfAKind + static_cast<int>(2 * (strength - number));
    int power = 0, places = std::size(kTeams[0]);
    for (const unsigned family : kTeams[number % std::size(kTeams)]) {
        const int usual = (wanted - power) / places--;
        const Row spirit = SpiritOf(call, family, family == kEmberwing ? usual / 2 : usual);
        const int value = spirit.Number("fightingValue");
        power += value;
        *army.add_defense_army() = AddNewMonster(call, spirit.Id());
        const unsigned helper = SpiritOf(call, family, value / 2).Id();
        for (int i = 0; i < weaker; ++i) AddNewMonster(call, helper);
    }
    *army.mutable_attack_army() = army.defense_army();
    std::ranges::reverse(*army.mutable_attack_army());
    army.set_attack_power(static_cast<unsigned>(power));
    army.set_defend_power(static_cast<unsigned>(power));
    army.set_handbook_bonus(static_cast<unsigned>(250 * strength));
}

/// Gives the bot a new player's map. Stronger bots have more areas that are open and free of dead land.
void FillMap(Call& call, int number, double strength) {
    static const GameProto::Camp_data kMap = ReadMap(call.tables, "Map_BaseCamp");  // static, because loading is slow
    GameProto::Camp_data& camp = call.player.Camp();
    camp = kMap;
    const int mostStars = kMostStars - number % 7;  // not every bot completes the hardest tasks
    camp.set_star(std::min(static_cast<int>(3 + 4 * number + 12 * (strength - number)), mostStars));
    const unsigned lastOpenArea = kFirstArea + static_cast<unsigned>(strength) * kAreas / World::kBotCount;
    for (GameProto::Grid_data& cell : *camp.mutable_grid()) {
        if (cell.seallock_id() > lastOpenArea) continue;
        cell.set_seallock_id(0);
        cell.set_dead_level(0);
    }
}

void FillHandbook(Call& call, int number, double strength) {
    call.player.Game().clear_sign_data();
    // number of handbook entries; varies, so that the rankings by handbook and by level differ
    int entries = 8 + (number * 7) % 30 + number + static_cast<int>(6 * (strength - number));
    for (const Row& row : call.tables.Rows("MapObjectDataTable")) {
        if (row.Number("chainScore") > 0 && entries-- > 0) call.player.Game().add_sign_data()->set_id(row.Id());
    }
}

/// Puts the bot back into the league that still lists it as a member, in case the bot's save was lost. Returns false if
/// there is no such league.
bool ReturnToLeague(Call& call) {
    for (ServerSave::SharedLeague* league : Leagues(call.world)) {
        if (!MemberOf(*league, call.player.Id())) continue;
        call.player.Profile().set_alliance_id(league->base().alliance_id());
        return true;
    }
    return false;
}

void JoinOrFound(Call& call, int number) {
    if (number < kLoners || ReturnToLeague(call)) return;
    if ((number - kLoners) % kLeagueSize != 0) {
        std::vector<ServerSave::SharedLeague*> leagues = Leagues(call.world);
        std::erase_if(leagues, [](const auto* league) { return !IsOfBots(*league); });
        if (!leagues.empty()) JoinLeague(call.world, call.player, *leagues.back());
        return;
    }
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

int NumberOf(const Call& call) {
    return static_cast<int>(call.player.Id() - World::kFirstBot);
}

void Register(Registry& on) {
    on.EachBot([](Call& call) {
        const int number = NumberOf(call);
        const double strength = StrengthOf(call.world, number);
        FillProfile(call, number, strength);
        FillLineUps(call, number, strength);
        FillMap(call, number, strength);
        FillHandbook(call, number, strength);
    });
    on.NewBot([](Call& call) { JoinOrFound(call, NumberOf(call)); });
}
const Feature feature(Feature::kBasics, Register);

}  // namespace
}  // namespace Server
