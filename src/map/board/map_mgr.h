/*
 * Joins the parts of the board into one class, so that callers reach functions from different
 * parts through the single name `MapMgr`. The class adds no state of its own. Its bases are
 * constructed in the order of the list, `BoardHost` first, and destroyed in reverse.
 */
#pragma once

#include "map/board/board_cells.h"
#include "map/board/board_geometry.h"
#include "map/board/board_host.h"
#include "map/board/board_layers.h"
#include "map/board/board_placement.h"
#include "map/board/board_plunder.h"
#include "map/board/board_registry.h"
#include "map/board/board_tips.h"
#include "map/board/board_widgets.h"
#include "map/creatures/board_creatures.h"
#include "map/land/board_island_unlock.h"
#include "map/land/board_purification.h"
#include "map/land/board_unlock.h"
#include "map/merge/board_auto_merge.h"
#include "map/saves/board_loading.h"
#include "map/saves/board_restore.h"

/// The board. There is only one, which shows the current map.
class MapMgr : public BoardHost,
               public BoardLoading,
               public BoardLayers,
               public BoardWidgets,
               public BoardRegistry,
               public BoardCells,
               public BoardPlacement,
               public BoardGeometry,
               public BoardRestore,
               public BoardTips,
               public BoardPurification,
               public BoardUnlock,
               public BoardIslandUnlock,
               public BoardPlunder,
               public BoardAutoMerge,
               public BoardCreatures {
    // Only `BoardHost` is described as a base, so reflection does not reach the other parts from
    // here.
    BOOST_DESCRIBE_CLASS(MapMgr, (BoardHost), (), (), ())
};
