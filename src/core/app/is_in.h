#pragma once

#include "core/app/global_variable.h"

/// Returns true if the game is in one of the given states.
template <class... States>
bool IsIn(States... states) {
    return ((GlobalVariable::GetGameState() == states) || ...);
}
