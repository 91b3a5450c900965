/*
 * Plays the skin piece animation when a map has loaded or the player's level changes, and lets the
 * currency code read and change the wheel's coins through two small functions.
 */
#include "monsters/skin_pieces/skin_pieces_model.h"

#include <algorithm>

#include "core/player/currency.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "map/board/map_mgr.h"

void SkinPiecesModel::Init() {
    for (auto* event : {&MapMgr::Event_MapInitialzeLoadFinish, &PlayerModel::Data().Event_LevelChanged}) {
        // `Init` runs with each load of the game's data; without the removal, the animation would
        // be started twice per event after a second login.
        event->Remove(&MapMgr::PlaySkinPiecesAnimation);  // of the login before
        event->Add(&MapMgr::PlaySkinPiecesAnimation);
    }
}

constinit std::vector<int> SkinPiecesModel::skinPiecesIdList;
constinit int SkinPiecesModel::lotteryCoinCount = 0;

static const RegisterCurrency coins{DMDataID::SkinLotteryCoin,
                                    {.icon = "skin_piece_reward_icon",
                                     .count = [] { return SkinPiecesModel::lotteryCoinCount; },
                                     .change = [](int n) { SkinPiecesModel::lotteryCoinCount += n; }}};

bool SkinPiecesModel::IsSkinPiece(int id) {
    return std::ranges::find(skinPiecesIdList, id) != skinPiecesIdList.end();
}

void SkinPiecesModel::ChangeSkinPiecesCount(int, int) {}  // STUB
