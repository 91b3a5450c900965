/*
 * Gives EvolutionOpenLevel its value, 15, before any dynamic initialisation.
 */
#include "monsters/evolution_model.h"

constinit int EvolutionModel::EvolutionOpenLevel = 15;
