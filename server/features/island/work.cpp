/*
 * A job is saved on its object as a fox type and a finish time: StartJob writes both, and EndWait
 * clears them and hands the object to the handler, which applies the result. Results such as the
 * new stock and the finish time come with the client's event, while star needs and food values are
 * read from the tables. Feeding a miracle and filling a seat use up other objects, so those
 * handlers first refuse a request that would use up the target itself.
 */
#include "config/rows/const_values.h"
#include "server/features/island/island.h"

// Jobs on the island that take time: those of foxes, crops, factories and miracles.

using namespace GameProto;

namespace Server {
namespace {

// Serves each event that has a coordinate, a fox type and a finish time.
template <class Event>
void StartJob(Call& call, const Event& event) {
    Object_item* object = Island(call).Find(event.coord());
    if (!object) return;
    object->set_fox_type(event.fox_type());
    object->set_finish_time(event.finish_time());
}

/// Ends the job on an object, and takes the diamonds that the player pays to end it early. Returns the object, or null
/// if it was not found.
template <class Event>
Object_item* EndWait(Island& island, const Event& event) {
    Pay(island.call, kDiamond, event.cost_diamond());
    Object_item* object = island.Find(event.coord());
    if (!object) return nullptr;
    object->clear_fox_type();
    object->clear_finish_time();
    return object;
}

// Only sets the status that the call ends with. The caller has to return by itself, before it has
// changed anything.
void Refuse(Call& call) {
    call.refusal = GAME_COMMON_STATUS_DATA_ERROR;
}

// Stops at zero: 3 becomes 2, and 0 stays 0 instead of wrapping around.
void UseOnce(Object_item& object) {
    object.set_available_count(std::max(object.available_count(), 1u) - 1);
}

// Experience beyond the need carries over: 12 with a need of 10 leaves 2. With only 7 the star is
// still given and 0 remains, so the decision to upgrade lies with the caller. The need must be
// read before the star changes.
void GainStar(Island& island, Object_item& object) {
    const unsigned needed = island.PresentStar(object).Number("targetProgress");
    object.set_exp(object.exp() - std::min(needed, object.exp()));
    object.set_star(object.star() + 1);
}

// --- ruins, crops and buildings

void StartStage(Call& call, const Davidiv_start_repair_ruins_event& event) {
    // Widened before the minus, so that an unsigned amount cannot wrap into a huge gain.
    Island(call).ChangeStamina(-std::int64_t{event.reduce_ap()}, event.cur_time());
    StartJob(call, event);
}

void FinishStage(Call& call, const Davidiv_finish_repair_ruins_event& event) {
    Island island(call);
    Object_item* ruin = EndWait(island, event);
    if (!ruin) return;
    UseOnce(*ruin);
    *ruin->mutable_stock() = event.stock();
    Grant(call, kGlory, event.add_exp());
}

void Harvest(Call& call, const Davidiv_harvest_event& event) {
    Island island(call);
    Object_item* crop = EndWait(island, event);
    if (!crop) return;
    UseOnce(*crop);
    *crop->mutable_stock() = event.stock();
}

void FinishBuilding(Call& call, const Davidiv_finish_repair_building_event& event) {
    Island island(call);
    Object_item* building = EndWait(island, event);
    if (!building) return;
    // Must come before Discover, which passes over an object that still has to be built.
    building->set_state(OBJECT_STATE_NORMAL);
    island.Discover(*building);
    island.Gain(event.reward_list());
    if (event.has_special_offer()) *island.board.add_special_offer() = event.special_offer();
}

void HireFox(Call& call, const Davidiv_click_worker_product_event& event) {
    Island island(call);
    island.Remove(event.coord());
    island.ExtendExtraFox(call.tables.Constant(ConstValues::DavidivExtraWorkerDuration), event.cur_time());
}

// --- factories and miracles

void FinishFactory(Call& call, const Davidiv_finish_build_factory_event& event) {
    Island island(call);
    Object_item* factory = EndWait(island, event);
    if (!factory) return;
    factory->set_state(OBJECT_STATE_NORMAL);
    if (event.upgrade()) GainStar(island, *factory);
    // Read after GainStar, so that an upgraded factory gets the number of uses of its new star.
    factory->set_available_count(island.PresentStar(*factory).Number("factoryNumber"));
    Grant(call, kGlory, event.renown_exp());
}

void Collect(Call& call, const Davidiv_collect_factory_or_miracle_event& event) {
    Island island(call);
    Object_item* object = island.Find(event.coord());
    if (!object) return;
    island.ChangeStamina(-std::int64_t{event.reduce_ap()}, event.cur_time());
    Grant(call, kGlory, event.exp());
    *object->mutable_stock() = event.stock();
    // Miracles are done at this point. Only factories lose a use and earn experience by being
    // collected.
    if (island.KindOf(object->id()) != IslandKind::Factory) return;
    UseOnce(*object);
    object->set_exp(object->exp() + call.tables.Constant(ConstValues::DavidivFactoryHarvestExp));
}

void SkipMiracleWait(Call& call, const Davidiv_skip_miracle_wait_time_event& event) {
    Island island(call);
    EndWait(island, event);
}

/// Returns the miracle's experience minus the experience that its remaining stars need.
std::int64_t SpareExp(Island& island, const Object_item& miracle) {
    // Signed, because the result may be negative. At star 2 with needs of 10, 20 and 30, the first
    // is already paid: 55 experience gives 55 - 20 - 30 = 5, and 40 gives -10.
    std::int64_t spare = miracle.exp();
    for (const Row& star : island.StarsOf(miracle.id())) {
        if (star.Number("starLevel") >= static_cast<int>(miracle.star())) spare -= star.Number("targetProgress");
    }
    return spare;
}

void Feed(Call& call, const Davidiv_feed_miracle_event& event) {
    Island island(call);
    Object_item* miracle = island.Find(event.target());
    if (!miracle) return;
    // All food is checked before the first piece is removed, so a refused request changes nothing.
    // Removing the miracle as its own food would also leave the pointer without its object.
    for (const Coord_data& food : event.source_list()) {
        if (island.Find(food) == miracle) return Refuse(call);
    }
    // Read once before the meal, so all pieces are valued by the star at which the feeding began.
    // Food that this star does not list is used up without adding experience.
    const Row star = island.PresentStar(*miracle);
    for (const Coord_data& food : event.source_list()) {
        island.Remove(food);
        for (const Item& liked : star.Goods("consumable")) {
            if (liked.id == food.id()) miracle->set_exp(miracle->exp() + liked.count);
        }
    }
    if (!event.upgrade()) return;
    const std::int64_t spare = SpareExp(island, *miracle);
    // Negative means that the experience does not cover all remaining stars, so the miracle rises
    // by one star only. Otherwise it skips them and turns into the next miracle, keeping just the
    // spare experience.
    if (spare < 0) return GainStar(island, *miracle);
    miracle->set_exp(spare);
    const unsigned next = star.Number("targetItem");
    // The last miracle of its line has no successor and stays at its highest star.
    if (next == 0) return miracle->set_star(island.StarsOf(miracle->id()).size());
    miracle->set_id(next);
    miracle->set_star(1);
    miracle->set_state(OBJECT_STATE_NORMAL);
    miracle->clear_finish_time();
    island.Discover(*miracle);
}

void PutOnSeat(Call& call, const Davidiv_put_to_building_base_event& event) {
    Island island(call);
    Object_item* seat = island.Find(event.target());
    if (!seat) return;
    if (island.Find(event.source()) == seat) return Refuse(call);
    island.Remove(event.source());
    seat->set_building_count(seat->building_count() + 1);
    const Row row = call.tables.Find("BaseDataTable", seat->id());
    // With a count of 3, the first two pieces only raise the counter, and the third puts the
    // target object in the seat's place. Make decides whether that object must still be built.
    if (static_cast<int>(seat->building_count()) >= row.Number("count"))
        island.Put(event.target().coord(), island.Make(row.Number("targetItem")));
}

void RegisterWork(Registry& on) {
    on.Command(CmdProto::StartRepairRuins, StartStage);
    on.Command(CmdProto::FinishRepairRuins, FinishStage);
    on.Command(CmdProto::Harvest, Harvest);
    // Starting a building or a factory takes no stamina here, so these commands go straight to
    // StartJob, unlike ruins.
    on.Command(CmdProto::StartRepairBuilding, StartJob<Davidiv_start_repair_building_event>);
    on.Command(CmdProto::FinishRepairBuilding, FinishBuilding);
    on.Command(CmdProto::ClickWorkerProduct, HireFox);
    on.Command(CmdProto::StartBuildFactory, StartJob<Davidiv_start_build_factory_event>);
    on.Command(CmdProto::FinishBuildFactory, FinishFactory);
    on.Command(CmdProto::CollectFactoryOrMiracle, Collect);
    on.Command(CmdProto::SkipMiracleWaitTime, SkipMiracleWait);
    on.Command(CmdProto::FeedMiracle, Feed);
    on.Command(CmdProto::PutToBuildingBase, PutOnSeat);
}
const Feature workPart("island work", RegisterWork);

}  // namespace
}  // namespace Server
