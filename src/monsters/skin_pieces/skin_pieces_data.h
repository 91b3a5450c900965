#pragma once

#include <cstdint>

#include "config/row.h"

struct MonsterSkinData;
struct MonsterSkinPieceData;

/// The player's skin pieces of one kind.
struct SkinPiecesDataClass {
    explicit SkinPiecesDataClass(int id);

    void SetCount(int newCount) { count = newCount; }
    void Refresh();

    int piecesId = 0;
    int count = 0;
    RowPtr<MonsterSkinPieceData> skinPiecesData;
    RowPtr<MonsterSkinData> skinData;  ///< null unless exactly one skin can be made of the pieces
    bool exitSkin = false;             ///< true if the player owned that skin at the last `Refresh`
};

/// One line in the wheel's history of prizes.
struct SkinPiecesReultDataClass {
    int id = 0, count = 0;
    std::int64_t timeStamp = 0;  ///< milliseconds of the server clock
};
