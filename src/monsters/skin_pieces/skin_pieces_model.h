#pragma once

#include <vector>

/// Pieces that become creature skins, and the coins of their lottery.
class SkinPiecesModel {
public:
    static void Initialize() {}  // STUB: hears GetOpenedActivityModel::Event_Roulette_lottery_activity_config
    static void Init();

    static constinit std::vector<int> skinPiecesIdList;  ///< all ids that are skin pieces
    static bool IsSkinPiece(int id);
    static constinit int lotteryCoinCount;

    static void ChangeSkinPiecesCount(int skinPiecesId, int count);
};
