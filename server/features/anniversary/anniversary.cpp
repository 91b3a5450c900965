#include "server/features/anniversary/anniversary.h"

#include "config/rows/const_values.h"
#include "server/features/anniversary/anniversary.pb.h"
#include "server/frame/save.pb.h"

// The anniversary map. Changes to its objects, land and balls are handled in server/basics/boards.cpp.

namespace Server::Anniversary {
namespace {

using namespace GameProto;

constexpr unsigned kCurrency = 16, kVeteranCurrency = 200;

void LayOutMap(Call& call) {
    const Camp_data layout = ReadMap(call.tables, "Map_ExpansionData");
    Anniversary_data& map = call.player.Anniversary();
    *map.mutable_map_size() = layout.map_size();
    *map.mutable_grid() = layout.grid();
    OpenFirstSeats(map);
}

Get_anniversary_flow_response Flow(Call& call) {
    Get_anniversary_flow_response reply;
    reply.set_flow(call.player.Record().anniversary_index());
    return reply;
}

Get_anniversary_data_response Map(Call& call) {
    if (call.player.Anniversary().grid().empty()) LayOutMap(call);  // the garden is older than this map
    Get_anniversary_data_response reply;
    *reply.mutable_data() = call.player.Anniversary();
    return reply;
}

void CollectCurrency(Call& call, const Anniversary_collect_currency_event& event) {
    Board(call.player.Anniversary()).Clear(event.coord());
    Grant(call, kCurrency, event.count());
}

/// Opens the next area if its key lies on the required cell. When the player moves the key there, the client reports
/// only the move, not the opening.
void OpenAreaByKey(Call& call, const Update_object_event&) {
    const Board board(call.player.Anniversary());
    const unsigned next = board.NextArea();
    const Row area = call.tables.Find("ExpansionMapUnlockDataTable", next);
    const std::vector<int> place = area.Numbers("itemsPlace");
    if (place.size() < 2) return;
    Coord coord;
    coord.set_x(place[0]);
    coord.set_y(place[1]);
    const Grid_data* keyCell = board.Cell(coord);
    if (!keyCell || std::cmp_not_equal(keyCell->entity().id(), area.Number("needItems"))) return;
    board.OpenArea(next);
}

/// Grants the diamonds that the player gets once the guide has announced the map. The client does not report them.
void GiveGiftWithGuide(Call& call, Game_common_response&) {
    constexpr int kAfterAnnouncement = 29010;
    boost::system::error_code error;
    const boost::json::value progress = boost::json::parse(call.player.Game().tutorial_data(), error);
    if (error || Row(&progress).Number("Anniversary") != kAfterAnnouncement) return;
    auto& gift = call.Saved<ServerSave::AnniversaryGift>();
    if (gift.is_given()) return;
    gift.set_is_given(true);
    Grant(call, kDiamond, call.tables.Constant(ConstValues::AnniversaryUnlockAddDiamond));
}

void Register(Registry& on) {
    on.NewPlayer(LayOutMap);
    on.Veteran([](Call& call) { Grant(call, kCurrency, kVeteranCurrency); });
    on.Command(CmdProto::AnniversaryCmdGetFlow, Flow);
    on.Command(CmdProto::AnniversaryCmdGetData, Map);
    on.Command(CmdProto::AnniversaryCmdEnter, [](Call&) {});
    on.Command(CmdProto::AnniversaryCmdLeave, [](Call&) {});
    on.Command(CmdProto::AnniversaryCmdCollectCurrency, CollectCurrency);
    on.After(CmdProto::AnniversaryCmdUpdateObject, OpenAreaByKey);
    on.After(CmdProto::SaveTutorial, GiveGiftWithGuide);
    RegisterOutposts(on);
}
const Feature feature("anniversary", Register);

}  // namespace
}  // namespace Server::Anniversary
