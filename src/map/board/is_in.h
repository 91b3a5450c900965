#pragma once

#include "core/app/global_variable.h"

/// Whether the game is in one of these states.
template <class... States>
bool IsIn(States... states) {
    return ((GlobalVariable::GetGameState() == states) || ...);
}
