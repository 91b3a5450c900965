/*
 * Leads the player to the anniversary map and back through the windows, and checks that the client
 * and the server agree about it. Both sides are turned into Facts by the same small functions, so
 * that equal data gives equal text and a difference names its cell or creature. The server's data
 * is copied only after the client's messages have been dealt with. The trips wait until the
 * curtain is gone, so a test can act right after them.
 */
#include "game/anniversary_trip.h"

#include "config/rows/map_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/anniversary/anniversary_model.h"
#include "features/player/backpack_model.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/sleep_slider.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/game_server.h"
#include "ui/windows/common_object_mgr.h"

namespace AnniversaryTrip {
namespace {

constexpr double kCurtainSeconds = 3;

/// The data that the server has saved.
struct Booked {
    GameProto::Anniversary_data map;
    GameProto::Login_data home;
    std::int64_t currency = 0;
};

// Catches up first, so that the copy includes what the client has already sent. The result stays
// valid after the visit, because it holds copies.
Booked ReadServer() {
    Game::CatchUp();
    Booked booked;
    Game::Server().Visit([&](Server::Call& call) {
        booked = {call.player.Anniversary(), call.player.Home(), Server::Amount(call, kCurrency)};
    });
    return booked;
}

// Healthy land without a seal yields no fact on either side. The cure count matters only on dead
// land: level 0 with count 3 and seal 5 gives "dead 0, cured 0, seal 5".
void AddCell(Facts& facts, Point cell, int deadLevel, int cureCount, int seal) {
    if (deadLevel == 0 && seal == 0) return;
    facts["land " + cell.ToString()] =
        Format("dead {0}, cured {1}, seal {2}", deadLevel, deadLevel ? cureCount : 0, seal);
}

void AddCreature(Facts& facts, int onlyId, int id, int ap, int carried) {
    // Appends instead of assigning, so a creature that is listed twice gets a longer text and does
    // not pass as one.
    facts[Format("creature {0}", onlyId)] += Format("{0}, energy {1}, carries {2}", id, ap, carried);
}

void AddPurse(Facts& facts, auto gems, auto currency, auto level, auto exp) {
    facts["purse"] = Format("gems {0}, coins {1}, level {2} + {3}", gems, currency, level, exp);
}

Facts FactsOf(const Booked& booked) {
    Facts facts;
    for (const auto& cell : booked.map.grid()) {
        const Point point(static_cast<int>(cell.coord().x()), static_cast<int>(cell.coord().y()));
        AddCell(facts, point, cell.dead_level(), cell.cure_count(), cell.seallock_id());
        if (cell.has_entity()) facts["object " + point.ToString()] = Told(cell.entity());
    }
    // Balls are numbered by their place in the list, so both sides must keep them in the same
    // order.
    for (int index = 0; const auto& ball : booked.map.floating()) AddBall(facts, index++, ball);
    for (const auto& [onlyId, creature] : booked.map.monster_map())
        AddCreature(facts, onlyId, creature.monster_id(), creature.ap(), creature.mount_id());
    const GameProto::Essential_data& purse = booked.home.essential_data();
    AddPurse(facts, purse.diamond(), booked.currency, purse.level(), purse.exp());
    return facts;
}

// The counterpart of FactsOf, read from the board. Keys and texts must stay the same in both, or
// equal maps would differ.
Facts FactsOfShownMap() {
    Facts facts;
    for (const auto& cell : MapMgr::MapGrids()) {
        const int deadLevel = cell->deadLandData ? cell->deadLandData->id : 0;
        AddCell(facts, cell->point, deadLevel, cell->CurPurificationValue(), cell->sealLockId);
        const MapObject* object = cell->Entity();
        // Records an object only at its own position. Other cells that refer to it add nothing, so
        // it appears once.
        if (object && object->StaticPos() == cell->point)
            facts["object " + cell->point.ToString()] = Told(DataConvert::GetMapObjectData(*object));
    }
    for (int index = 0; const auto& ball : TrophyBallMgr::ChapterEmptyBallDic()[TrophyBallMgr::kAnniversaryMap])
        AddBall(facts, index++, DataConvert::GetMapObjectData(*ball));
    for (const MapObject* each : AllObjects()) {
        if (each->IsMonster())
            AddCreature(facts, each->MonsterOnlyId(), each->Id(), each->AnniversaryAP(), each->CarriedArticleId());
    }
    const PlayerData& player = PlayerModel::Data();
    AddPurse(facts, player.CurrentGem(), BackpackModel::GetCount(kCurrency), player.Level(), player.CurrentExp());
    return facts;
}

}  // namespace

void TakeGiftOfGuide() {
    Game::Press("DuplicateEntryUnlockTipUI/confirmButton");
    Game::Wait(2);
    Game::Press("confirmButton");
}

void GoThere() {
    Game::StopCamera();
    Game::Press("activityEntranceButton");
    Game::Press(Game::Row(1), "entranceButton");
    Game::WaitForWindow("AnniversaryUI");
    Game::UntilPlaying();
    Game::Wait(kCurtainSeconds, Game::kIdleFrameSeconds);
}

void GoHome() {
    Game::StopCamera();
    Game::Press("backBaseCampButton");
    Game::UntilPlaying();
    Game::Wait(kCurtainSeconds, Game::kIdleFrameSeconds);
}

// A failed tap ends only this function, not the test that called it.
void OpenOutpost(const MapObject& outpost) {
    ASSERT_TRUE(Game::Tap(outpost));
    Game::PressText("进入");
    Game::WaitForWindow("OutpostUI");
}

void AskToSkipRest(const MapObject& outpost) {
    Game::LookAt(outpost.Object().Position(), outpost.HpPosition());
    Game::Frame();
    const auto rests = CommonObjectMgr::SleepSliderParent()->GetAllBelow<SleepSlider>();
    // Takes the rest slider closest to the outpost, ignoring depth. At least one slider must be
    // shown, because the minimum of an empty range is undefined.
    const SleepSlider* rest = std::ranges::min(rests, {}, [&](const SleepSlider* each) {
        return Distance(each->Object().Position().XY(), outpost.HpPosition().XY());
    });
    Game::Press(rest->Object(), "skipButton");
}

void SkipRest(const MapObject& outpost) {
    AskToSkipRest(outpost);
    Game::Press("SkipTimeUI/gemButton");
}

void ExpectMapAgrees() {
    // The board has to come to rest before the server is read; otherwise the two sides would show
    // different moments.
    Game::WaitForRest();
    const Booked booked = ReadServer();
    ExpectSameFacts(FactsOfShownMap(), FactsOf(booked), "the server");
    ExpectSoundBoard();
}

// Tells from four sources whether each creature is away or at home: its placement, the anniversary
// map, the board and the line-ups. The placement is the measure for the other three.
void ExpectCreaturesInOnePlace() {
    const Booked booked = ReadServer();
    const auto place = [](bool isAway) { return isAway ? "away" : "at home"; };
    Facts byPlacement, bySeats, onBoard, inLineUps;
    for (const auto& kind : booked.home.game_data().monster_list()) {
        for (const auto& creature : kind.list()) {
            const unsigned onlyId = creature.identity().only_id();
            // Appending reveals duplicates: a creature listed twice reads "awayaway" or "at
            // homeaway", which matches no single entry.
            byPlacement[TextOf(onlyId)] += place(creature.placement() != 0);
            bySeats[TextOf(onlyId)] += place(booked.map.monster_map().contains(onlyId));
        }
    }
    for (const MapObject* each : AllObjects()) {
        if (each->IsMonster()) onBoard[TextOf(each->MonsterOnlyId())] += place(each->IsInAnniversary());
    }
    for (const PlunderLineUpData* each : MonsterMgr::AllMonsterLineUpList())
        inLineUps[TextOf(each->monsterOnlyId)] += place(each->HasState(BiologicalState::InOutpost));
    ExpectSameFacts(bySeats, byPlacement, "the server's creatures");
    ExpectSameFacts(onBoard, byPlacement, "the server, of the board");
    // The line-ups are compared only once the anniversary's data has been initialized.
    if (AnniversaryModel::Initialized) ExpectSameFacts(inLineUps, byPlacement, "the server, of the line-ups");
}

}  // namespace AnniversaryTrip
