/*
 * Turns experience into levels, at the costs that a content table gives for each step.
 */
#include "server/level_steps.h"

#include "protocol/messages.h"
#include "server/tables.h"

LevelSteps::LevelSteps(const std::string& content) {
    for (const auto& row : ReadTable(content, "RoleExpDataTable")) needed.push_back(NumberIn(row, "exp"));
}

void LevelSteps::Raise(GameProto::Essential_data& essential) const {
    // With 3 rows the level stops at 4, and surplus experience stays.
    while (essential.level() <= needed.size() && essential.exp() >= needed[essential.level() - 1]) {
        essential.set_exp(essential.exp() - needed[essential.level() - 1]);
        essential.set_level(essential.level() + 1);
    }
}
