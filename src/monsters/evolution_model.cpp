#include "monsters/evolution_model.h"

#include <limits>

constinit int EvolutionModel::EvolutionOpenLevel = std::numeric_limits<int>::max();
