#pragma once

#include "engine/app/program.h"

/// What the engine must know of this game before its first frame.
const Application& GameInfo();
