/*
 * Reads and changes what a player owns, with an id for each kind of thing. `Amount` and
 * `SetAmount` are a pair: both first ask a feature that has registered the id, and otherwise
 * choose among fields of the save. Paying and granting compute a new total and pass it to
 * `SetAmount`, where experience and VIP points may turn into levels. Board objects have no amount
 * and end up in a trophy ball instead. Energy and the limits of gold and stone are kept here too,
 * since VIP levels affect them.
 */
#include "server/frame/goods.h"

#include "config/agreed_values.h"
#include "config/dm_data_id.h"
#include "protocol/messages.h"
#include "server/frame/lists.h"
#include "server/frame/registry.h"
#include "server/frame/save.pb.h"

namespace Server {

namespace {

constexpr unsigned kWheelCoin = 22;
constexpr unsigned kBallByRarity[] = {72901, 72902, 72903, 72904, 72905, 72906};
constexpr int kCreaturePage = 5;

bool IsSkin(Tables& tables, unsigned id) {
    return static_cast<bool>(tables.Find("MonsterSkinDataTable", id));
}
bool IsPiece(Tables& tables, unsigned id) {
    return static_cast<bool>(tables.Find("MonsterSkinPieceDataTable", id));
}
// Whatever belongs to no other group counts as an object, even an id that no table knows.
// `MakeBall` drops such an id when it finds no row.
bool IsObject(Tables& tables, unsigned id) {
    return !IsCurrency(id) && !IsSkin(tables, id) && !IsPiece(tables, id);
}

// Returns 0 for a missing id. Unlike `operator[]`, `find` adds no entry to the map.
template <class Map>
std::int64_t CountIn(const Map& map, unsigned id) {
    const auto found = map.find(id);
    return found == map.end() ? 0 : found->second;
}

// Takes the experience within the current level and turns it into as many levels as it pays for.
// If levels 5 and 6 cost 100 and 150, a player of level 5 with 270 reaches level 7 and keeps 20.
// At the highest level, the rest simply accumulates.
void SetExp(Call& call, std::int64_t exp) {
    GameProto::Essential_data& essential = call.player.Essential();
    // The last row is taken as the highest level, so the table must be in ascending order.
    const unsigned highest = call.tables.Rows("RoleExpDataTable").back().Id();
    while (essential.level() < highest) {
        const int needed = call.tables.Find("RoleExpDataTable", essential.level()).Number("exp");
        if (exp < needed) break;
        exp -= needed;
        essential.set_level(essential.level() + 1);
    }
    essential.set_exp(exp);
}

Row VipRow(Call& call) {
    return call.tables.Find("VIPDataTable", call.player.Profile().vip_level());
}

// Both changes may be negative, as after a storage building was removed, but a limit stops at 0.
// The amounts that the player holds stay as they are.
void RaiseCeilings(Call& call, std::int64_t gold, std::int64_t stone) {
    GameProto::Game_data& game = call.player.Game();
    game.set_limit_money(std::max<std::int64_t>(game.limit_money() + gold, 0));
    game.set_limit_stone(std::max<std::int64_t>(game.limit_stone() + stone, 0));
}

void SetVipPoints(Call& call, std::int64_t points) {
    GameProto::Player_data& profile = call.player.Profile();
    const unsigned highest = call.tables.Rows("VIPDataTable").back().Id();
    while (profile.vip_level() < highest && points >= VipRow(call).Number("exp")) {
        // Subtract before raising the level, because `VipRow` reads the current one. After the
        // change, the same call finds the bonus of the new level, so a gain of two levels adds
        // both bonuses.
        points -= VipRow(call).Number("exp");
        profile.set_vip_level(profile.vip_level() + 1);
        const int bonus = VipRow(call).Number("resourcesLimit");
        RaiseCeilings(call, bonus, bonus);
        ChangeEnergy(call, 0);  // starts the recovery if the new limit allows more energy
    }
    profile.set_vip_score(points);
}

// Stores a new total, not a change. The places must match those in `Amount`, or a payment would
// read one field and write another. An id that fits no case, such as that of a board object, is
// ignored.
void SetAmount(Call& call, unsigned id, std::int64_t amount) {
    // This only logs. The amount is still changed.
    if (call.question != 0)
        LogError(Format("Command {0} pays or grants {1}, so its row in reply_table.cpp must say `Books`, not `Asks`",
                        call.question, id));
    Player& player = call.player;
    const auto& own = call.world.Features().currencies;
    if (own.contains(id)) return own.at(id).set(call, amount);
    switch (id) {
        case kGold:
            return player.Essential().set_coin(amount);
        case kStone:
            return player.Essential().set_stone(amount);
        case kDiamond:
            return player.Essential().set_diamond(amount);
        // `Amount` returns the experience within the current level, so the held amount plus a gain
        // is just what `SetExp` expects.
        case kExp:
            return SetExp(call, amount);
        case kTrophy:
            return player.Essential().set_trophy(amount);
        case kVipPoints:
            return SetVipPoints(call, amount);
        case kWheelCoin:
            return player.Pieces().set_roulette_coin(amount);
        default:
            break;
    }
    if (std::ranges::count(AgreedValues::InBag, static_cast<DMDataID>(id)) > 0) {
        EntryWithId(*player.Bag().mutable_bag(), id).set_count(amount);
    } else if (IsCurrency(id)) {
        (*player.Record().mutable_counters())[id] = amount;
    } else if (IsPiece(call.tables, id)) {
        (*player.Pieces().mutable_skin_piece_map())[id] = amount;
    } else if (IsSkin(call.tables, id) && amount > 0) {
        (*player.Skins().mutable_skin_map())[id] = true;
    }
}

}  // namespace

Items ToItems(const ItemMessages& messages) {
    Items items;
    for (const auto& message : messages) items.push_back({message.id(), message.count()});
    return items;
}

ItemMessages ToMessages(const Items& items) {
    ItemMessages messages;
    for (const Item& item : items) {
        GameProto::Common_item& message = *messages.Add();
        message.set_id(item.id);
        message.set_count(item.count);
    }
    return messages;
}

// Amounts of 5 gold, 2 diamonds and 4 gold become 9 gold and 2 diamonds.
Items Sum(const Items& items) {
    Items sum;
    for (const Item& item : items) {
        const auto known = std::ranges::find(sum, item.id, &Item::id);
        if (known == sum.end()) {
            sum.push_back(item);
        } else {
            known->count += item.count;
        }
    }
    return sum;
}

bool IsCurrency(unsigned id) {
    return IsDMDataID(static_cast<int>(id));
}

std::int64_t Amount(Call& call, unsigned id) {
    Player& player = call.player;
    const auto& own = call.world.Features().currencies;
    if (own.contains(id)) return own.at(id).get(call);
    switch (id) {
        case kGold:
            return static_cast<std::int64_t>(player.Essential().coin());
        case kStone:
            return static_cast<std::int64_t>(player.Essential().stone());
        case kDiamond:
            return static_cast<std::int64_t>(player.Essential().diamond());
        case kExp:
            return static_cast<std::int64_t>(player.Essential().exp());
        case kTrophy:
            return player.Essential().trophy();
        case kVipPoints:
            return player.Profile().vip_score();
        case kWheelCoin:
            return player.Pieces().roulette_coin();
        default:
            break;
    }
    if (const auto* inBag = FindById(*player.Bag().mutable_bag(), id)) return inBag->count();
    if (IsCurrency(id)) return CountIn(player.Record().counters(), id);
    // A skin is either owned or not, so its amount is 1 or 0, and granting it twice changes
    // nothing.
    if (IsSkin(call.tables, id)) return player.Skins().skin_map().contains(id) ? 1 : 0;
    return CountIn(player.Pieces().skin_piece_map(), id);
}

// Entries with the same id are added up first. With 100 gold, two entries of 60 would each pass
// alone, but their sum of 120 does not. Board objects always pass, since they have no amount to
// compare.
bool CanPay(Call& call, const Items& price) {
    std::map<unsigned, std::int64_t> sums;
    for (const Item& item : price) sums[item.id] += item.count;
    return std::ranges::all_of(sums, [&](const auto& sum) {
        return IsObject(call.tables, sum.first) || Amount(call, sum.first) >= sum.second;
    });
}

void Pay(Call& call, unsigned id, std::int64_t count) {
    // A negative count would otherwise raise the amount.
    if (count <= 0 || id == kExp || id == kVipPoints) return;
    const std::int64_t left = Amount(call, id) - count;
    if (id == kGold && left < 0) return;  // like the client, which takes nothing if there is not enough gold
    // If 30 stone is held and 50 is due, 0 is left. Skins survive this, because `SetAmount`
    // ignores an amount of 0 for them.
    SetAmount(call, id, std::max<std::int64_t>(left, 0));
    if (id == kDiamond) call.player.Record().set_spent_diamonds(call.player.Record().spent_diamonds() + count);
}

void Pay(Call& call, const Items& price) {
    for (const Item& item : price) Pay(call, item.id, item.count);
}

void GrantWithoutBall(Call& call, const Items& reward) {
    for (const auto& [id, count] : reward) {
        if (count <= 0) continue;
        // The amount is read anew for each entry, so repeated ids add up.
        const std::int64_t held = Amount(call, id);
        std::int64_t amount = held + count;
        // With 900 gold held, a limit of 800 and a gain of 50, this gives 800, and the larger of
        // held and new amount is 900 again.
        if (id == kGold) amount = std::min<std::int64_t>(amount, call.player.Game().limit_money());
        if (id == kStone) amount = std::min<std::int64_t>(amount, call.player.Game().limit_stone());
        // The ceiling falls when a vault is removed, but a gain never lowers the amount.
        SetAmount(call, id, std::max(held, amount));
    }
}

void Grant(Call& call, unsigned id, std::int64_t count) {
    Grant(call, {{id, count}});
}

// Both steps get the whole reward: the first has no effect for board objects, and `MakeBall` picks
// out only those.
void Grant(Call& call, const Items& reward) {
    GrantWithoutBall(call, reward);
    const GameProto::Map_object_data ball = MakeBall(call.tables, reward);
    if (ball.include_objects_size() > 0) *call.player.Camp().add_floating() = ball;
}

GameProto::Map_object_data MakeBall(Tables& tables, const Items& items) {
    GameProto::Map_object_data ball;
    int rarity = 0;
    for (const auto& [id, count] : items) {
        // Currencies, skins and pieces get an empty row, which the test below skips. `Number` is
        // called on it before that test, so it must work on an empty row.
        const Row row = IsObject(tables, id) ? tables.Find("MapObjectDataTable", id) : Row();
        const bool floats = row.Number("detachGrid") != 0 && row.Number("illustration") != kCreaturePage;
        if (!row || floats || count <= 0) continue;
        rarity = std::max(rarity, row.Number("rarity"));
        // Each piece gets an entry of its own. Those beyond the limit are left out.
        for (auto i = std::min<std::int64_t>(count, AgreedValues::MostOfAKindInBall); i > 0; --i)
            ball.add_include_objects()->set_id(id);
    }
    // The rarest object decides which ball is used: rarity 2 gives 72903, and 5 or more gives
    // 72906.
    ball.set_id(kBallByRarity[std::min<std::size_t>(rarity, std::size(kBallByRarity) - 1)]);
    return ball;
}

void ReachDueLevels(Call& call) {
    SetExp(call, static_cast<std::int64_t>(call.player.Essential().exp()));
}

void RecoverEnergy(Call& call) {
    // Reading through the constant player does not mark it as changed, so nothing is written while
    // no energy is due.
    const auto& known = std::as_const(call.player).Record().home().game_data().ap_data();
    const auto due = static_cast<std::int64_t>(known.next_ap_time());
    // 0 means that no recovery is running, because the energy is full.
    if (due == 0) return;
    const std::int64_t step = std::max(VipRow(call).Number("apRecoverTime"), 1);
    // If the next recovery is further away than the longest recovery time, that of the lowest VIP level, the clock was
    // set back.
    if (due > call.Now() + call.tables.Rows("VIPDataTable").front().Number("apRecoverTime"))
        return call.player.Game().mutable_ap_data()->set_next_ap_time(call.Now() + step);
    if (call.Now() < due) return;
    const std::int64_t ceiling = VipRow(call).Number("apLimit");
    // The recovery at `due` itself counts, hence the 1. With `due` at 1000, a step of 300 and the
    // time at 1700, 3 points are regained and the next is due at 1900. The time already waited for
    // that one is kept.
    const std::int64_t regained = (call.Now() - due) / step + 1;
    GameProto::AP_data& energy = *call.player.Game().mutable_ap_data();
    energy.set_ap(std::min(energy.ap() + regained, ceiling));
    energy.set_next_ap_time(energy.ap() < ceiling ? due + regained * step : 0);
}

void ChangeEnergy(Call& call, int change) {
    GameProto::AP_data& energy = *call.player.Game().mutable_ap_data();
    const std::int64_t amount = std::int64_t{energy.ap()} + change;
    if (amount < 0) return;
    energy.set_ap(amount);
    // Energy may exceed the limit; only the recovery stops there.
    if (amount >= VipRow(call).Number("apLimit")) {
        // A running recovery keeps its time, so spending more energy does not delay the next
        // point.
        energy.set_next_ap_time(0);
    } else if (energy.next_ap_time() == 0) {
        energy.set_next_ap_time(call.Now() + VipRow(call).Number("apRecoverTime"));
    }
}

// Applies only the difference from the storage counted last time, which keeps the parts of the
// limits that come from VIP levels. If buildings held 500 before and hold 800 now, the limit rises
// by 300. A second call without new buildings changes nothing.
void FollowStores(Call& call) {
    std::int64_t gold = 0, stone = 0;
    for (const auto& cell : call.player.Camp().grid()) {
        if (!cell.has_entity()) continue;
        const Row building = call.tables.Find("BuildingAttributesDataTable", cell.entity().id());
        gold += building.Number("coinStorage");
        stone += building.Number("stoneStorage");
    }
    ServerSave::Player& record = call.player.Record();
    RaiseCeilings(call, gold - record.gold_storage(), stone - record.stone_storage());
    record.set_gold_storage(gold);
    record.set_stone_storage(stone);
}

}  // namespace Server
