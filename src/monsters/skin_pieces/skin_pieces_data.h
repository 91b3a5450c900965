#pragma once

#include <cstdint>

#include "config/row.h"

struct MonsterSkinData;
struct MonsterSkinPieceData;

/// The pieces of one kind that the player holds.
struct SkinPiecesDataClass {
    explicit SkinPiecesDataClass(int id);

    void SetCount(int newCount) { count = newCount; }
    void Refresh();

    int piecesId = 0;
    int count = 0;
    RowPtr<MonsterSkinPieceData> skinPiecesData;
    RowPtr<MonsterSkinData> skinData;  ///< null unless they make exactly one skin
    bool exitSkin = false;             ///< that skin was owned at the last `Refresh`
};

/// One line of the wheel's history.
struct SkinPiecesReultDataClass {
    int id = 0, count = 0;
    std::int64_t timeStamp = 0;  ///< milliseconds of the server clock
};
