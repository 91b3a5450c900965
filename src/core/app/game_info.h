#pragma once

#include "engine/app/program.h"

/// Describes this game to the engine.
const Application& GameInfo();
