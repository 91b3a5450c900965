/*
 * Sets the player level for evolution to 15 at compile time.
 */
#include "monsters/evolution/evolution_model.h"

constinit int EvolutionModel::EvolutionOpenLevel = 15;
