/*
 * Instantiates `RegisterClass` explicitly for the class of the board.
 */
#include "map/board/map_mgr.h"

#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"

template class RegisterClass<MapMgr>;
