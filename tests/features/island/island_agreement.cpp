// Turns the client's and the server's data of the island into texts of the same form, so that tests can compare them.

#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "features/island/foxes/fox_data.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/ms_shop_ui_model.h"
#include "island_game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "protocol/messages.h"
#include "server/features/island/island.h"
#include "server/game_server.h"
#include "storage/map_object_game_data.h"

using namespace GameProto;

namespace {

// --- the client's island as a message

void WriteObject(const MapObject& object, Object_item& item) {
    item.set_id(object.Id());
    const IslandPiece& piece = IslandPiece::Of(object);
    item.set_state(piece.IsBuilt() ? OBJECT_STATE_NORMAL : OBJECT_STATE_NEED_REPAIR);
    // Adds up, because the list may name the same id more than once: entries of 2 and 1 for one id
    // become 3.
    for (const auto& [id, count] : piece.StoreDataList()) (*item.mutable_stock())[id] += count;
    item.set_available_count(piece.IsPlant() ? piece.PlantAmount() : piece.RuinsAmount());
    item.set_building_count(piece.SeatAddCount());
    item.set_star(piece.MSUpgradeData() ? piece.MSUpgradeData()->starLevel : 0);
    item.set_exp(piece.ServerMapObjectExp());
    if (piece.PlantTimeFormData().IsOpen()) item.set_finish_time(piece.PlantTimeStamp());
    if (piece.MiracleTimeFormData().IsOpen()) item.set_finish_time(piece.MiracleTimeStamp());
    // Comes last on purpose: while a fox works, its end replaces the finish time of the plant or
    // miracle written above. Without a fox the type stays 0, which Told takes as none.
    if (const FoxData* fox = MSModel::FoxIsWorking(object)) {
        item.set_fox_type(static_cast<Fox_type>(fox->foxType));
        item.set_finish_time(fox->timer.overTimeStamp);
    }
}

void WriteBoard(Davidiv_island_data& board) {
    for (const auto& cell : MapMgr::MapGrids()) {
        // The current size serves as the key, so the cells are numbered 0, 1, 2 and so on. The
        // numbers carry no meaning, because TellOfBoard goes by the coordinates.
        Davidiv_grid_data& told = (*board.mutable_grid())[board.grid_size()];
        told.mutable_coord()->set_x(cell->point.x);
        told.mutable_coord()->set_y(cell->point.y);
        // A cell without vegetation keeps only its coordinates, and TellOfBoard writes no fact for
        // it.
        if (!cell->Vegetation()) continue;
        told.set_seallock_id(cell->sealLockId);
        // Writes 1 for a cell that isn't cured and 0 for a cured one. The real count isn't needed,
        // because TellOfBoard only asks whether it is 0.
        told.set_cure_count(!cell->IsCured());
        const MapObject* object = cell->Entity();
        // A large object covers several cells but is written only at the cell of its own position,
        // so that it isn't counted more than once.
        if (object && object->StaticPos() == cell->point) WriteObject(*object, *told.mutable_entity());
    }
    for (const MapObject* ball : MSModel::specialBallList)
        board.add_special_offer()->set_id(IslandPiece::Of(*ball).StoreDataList().at(0).id);
    for (MapObject* ball : TrophyBallMgr::allTrophyBallList()) {
        auto& content = *board.add_floating()->mutable_content();
        // Turns a list of single objects into counts: the ids 7, 7 and 9 become two of 7 and one
        // of 9.
        for (const auto& object : ball->TrophyBallData()->object_list) ++content[object->id];
    }
}

void WriteIslanders(Role_data& roles) {
    for (const auto& npc : MSNpcModel::GetPlayerList()) {
        Role_item& role = *roles.add_list();
        role.set_id(npc->npcId);
        role.set_exp(npc->exp);
        for (const auto& slot : npc->orderList) {
            Order_item& order = *role.add_list();
            order.set_id(slot->id);
            // The slot has one timer, and its state tells what the timer means: the arrival of the
            // next order or the end of a limited one. In other states both times stay 0.
            if (slot->State() == OrderState::RefreshOrder) order.set_refresh_time(slot->orderForm.overTimeStamp);
            if (slot->State() == OrderState::LimitOrder) order.set_expire_time(slot->orderForm.overTimeStamp);
            for (const auto& [id, count] : slot->needList) (*order.mutable_need_item())[id] = count;
        }
    }
}

void WriteRewards(Davidiv_Game_data& data) {
    for (const auto& [category, chains] : MSHandBookModel::dataDic()) {
        for (const MSHandBookData& chain : chains) {
            for (const MSHandBookSubData& entry : chain.subList) {
                // Locked entries are left out. For the others the value tells whether the reward
                // has been claimed.
                if (!entry.lockState) (*data.mutable_sign_data()->mutable_data())[entry.id] = entry.acceptReward;
            }
        }
    }
    for (const auto& [tab, entries] : MSShopUIModel::addDataDic()) {
        for (const auto& entry : entries)
            (*data.mutable_shop_data()->mutable_buy_record())[entry->data->id] =
                entry->data->buyCount - entry->remainderAmount;
    }
    Davidiv_glory_data& glory = *data.mutable_glory_data();
    glory.set_active(MSGloryModel::GloryPlayer);
    for (const auto& reward : MSGloryModel::refreshList) {
        // Each claimed reward overwrites the one before, so the last claimed one in the list
        // remains. With none claimed the index stays 0.
        if (reward->receive) glory.set_normal_index(reward->renownData->id);
        if (reward->receiveAdvanced) glory.set_advanced_index(reward->renownData->id);
    }
}

// Builds the whole message from the client's models, so that FactsOf can treat both sides alike.
// Gems aren't part of the message and are handed to FactsOf separately.
Davidiv_Game_data IslandOfClient() {
    Davidiv_Game_data data;
    WriteBoard(*data.mutable_island_data());
    WriteIslanders(*data.mutable_role_data());
    WriteRewards(data);
    for (const auto& [id, count] : MSModel::backPackList) (*data.mutable_warehouse()->mutable_warehouse())[id] = count;
    for (const auto& fox : MSModel::foxList)
        data.mutable_fox_data()->add_list()->set_expire_time(fox->overTimer.overTimeStamp);
    Davidiv_player_data& player = *data.mutable_player_data();
    player.set_level(MSGloryModel::GloryLevel());
    player.set_exp(MSGloryModel::Exp());
    player.set_stone(PlayerModel::Data().LingShi());
    player.mutable_ap_data()->set_ap(MSModel::strengthCount);
    return data;
}

// --- the message as text

std::string Told(const google::protobuf::Map<std::uint32_t, std::uint32_t>& counts) {
    std::string text;
    // Copies into a sorted map, because a protobuf map has no fixed sequence and equal contents
    // could give different texts. Counts of 0 are dropped: {20: 1, 10: 3, 30: 0} becomes " 3x10
    // 1x20".
    for (const auto& [id, count] : std::map<unsigned, unsigned>(counts.begin(), counts.end())) {
        if (count > 0) text += Format(" {0}x{1}", count, id);
    }
    return text;
}

// Tells only what matters for the object's kind, so that the two sides may differ in fields that
// the kind doesn't use.
std::string Told(const Object_item& object) {
    const int kind = TableDataMgr::GetSingleMapObjectData(static_cast<int>(object.id()))->greenHillType;
    const bool hasStars = kind == MapObjectData::kMiracle || kind == MapObjectData::kRuinedFactory;
    std::string text = (object.state() == OBJECT_STATE_NORMAL ? " built" : " to build") + Told(object.stock());
    if (kind == MapObjectData::kRuin || kind == MapObjectData::kRuinedFactory || kind == MapObjectData::kPlant)
        text += Format(", {0} left", object.available_count());
    if (kind == MapObjectData::kSeat) text += Format(", {0} placed", object.building_count());
    if (hasStars) text += Format(", star {0}, exp {1}", object.star(), object.exp());
    if (object.fox_type() != 0) text += Format(", fox {0}", static_cast<int>(object.fox_type()));
    // A time that has passed is left out, so it makes no difference whether a side still keeps an
    // old time or has already cleared it.
    if (object.finish_time() > TimerMgr::MServerTimestampLong()) text += Format(", until {0}", object.finish_time());
    return text;
}

void TellOfBoard(const Davidiv_island_data& board, Facts& facts) {
    for (const auto& [key, cell] : board.grid()) {
        // A seal hides the question whether the cell is dead. The empty text stands for an open
        // cell, which `isOpen` has to record before the object's text is added.
        std::string text = cell.seallock_id() != 0 ? "sealed " : cell.cure_count() != 0 ? "dead " : "";
        const bool isOpen = text.empty();
        // On a sealed or dead cell only the object's id is compared. Its state is told only on
        // open cells.
        if (cell.has_entity()) text += TextOf(cell.entity().id()) + (isOpen ? Told(cell.entity()) : "");
        // An empty open cell gives no fact, so it is equal to a cell that the other side doesn't
        // list at all.
        if (!text.empty()) facts[Format("cell {0}, {1}", cell.coord().x(), cell.coord().y())] = text;
    }
    for (const auto& offer : board.special_offer()) facts["offers"] += Format(" {0}", offer.id());
    for (const auto& ball : board.floating()) facts["balls"] += Told(ball.content()) + ";";
}

Facts FactsOf(const Davidiv_Game_data& data, std::int64_t gems) {
    Facts facts;
    TellOfBoard(data.island_data(), facts);
    for (const Role_item& role : data.role_data().list()) {
        std::string& text = facts[Format("islander {0}", role.id())] = TextOf(role.exp());
        for (const Order_item& order : role.list()) {
            // An id of 0 marks a slot that waits for its next order, so only the time of the
            // refresh is told. For a real order the items and the expiry count, and an order
            // without a limit shows 0.
            text += order.id() == 0 ? Format("; waits until {0}", order.refresh_time())
                                    : Format("; order {0} of{1} until {2}", order.id(), Told(order.need_item()),
                                             order.expire_time());
        }
    }
    for (const auto& [id, isClaimed] : data.sign_data().data()) {
        // Skips ids that the client's handbook doesn't know, since the client could never show a
        // matching entry.
        if (MSHandBookModel::ExitHandBook(static_cast<int>(id)))
            facts[Format("handbook {0}", id)] = isClaimed ? "claimed" : "new";
    }
    for (const auto& [id, count] : data.shop_data().buy_record()) {
        const auto entry = MSShopUIModel::Find(static_cast<int>(id));
        // Skips entries that the shop doesn't have, those with a buyCount of 0 and those never
        // bought. A missing record and a record of 0 therefore count as equal.
        if (entry && entry->data->buyCount != 0 && count != 0) facts[Format("bought {0}", id)] = TextOf(count);
    }
    for (const Fox_item& fox : data.fox_data().list()) facts["foxes"] += Format(" {0}", fox.expire_time());
    const Davidiv_player_data& player = data.player_data();
    const Davidiv_glory_data& glory = data.glory_data();
    facts["backpack"] = Told(data.warehouse().warehouse());
    facts["stamina"] = TextOf(player.ap_data().ap());
    facts["glory"] = Format("{0} and {1}", player.level(), player.exp());
    facts["pass"] = Format("{0}, claimed {1} and {2}", glory.active(), glory.normal_index(), glory.advanced_index());
    facts["purse"] = Format("{0} stones, {1} gems", player.stone(), gems);
    return facts;
}

}  // namespace

Facts IslandGame::IslandFacts() {
    return FactsOf(IslandOfClient(), PlayerModel::Data().CurrentGem());
}

void IslandGame::ExpectIslandAgreement() {
    // Let the server finish the client's moves first, or the comparison would find differences
    // that are only a matter of delay.
    CatchUp();
    Davidiv_Game_data booked;
    std::int64_t gems = 0;
    // The client's idea of the server's time may be half a second late, so compare what is due by that time.
    const std::int64_t now = TimerMgr::MServerTimestampLong();
    Server().Visit([&](Server::Call& call) {
        Server::Island island(call);
        // Brings the server's stamina and shop up to the client's time before the copy is taken,
        // because otherwise the two sides would be compared at different moments.
        island.RecoverStamina(now);
        island.RestockShop(now);
        // Copied out of the visit, so that the texts are made and compared after it has ended.
        booked = island.data;
        gems = Server::Amount(call, Server::kDiamond);
    });
    ExpectSameFacts(IslandFacts(), FactsOf(booked, gems), "the server");
}
