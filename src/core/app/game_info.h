#pragma once

#include "engine/app/program.h"

/// Returns what the engine needs to know about this game before the first frame.
const Application& GameInfo();
