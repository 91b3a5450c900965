/*
 * Gives every caller the picture of a battle without bonds: adding, removing and resetting
 * creatures change nothing, and the queries return no bonus, no bonds and no effect. No state is
 * kept, so the order of calls doesn't matter.
 */
#include "monsters/yoke_helper.h"

void YokeEffect::Initialize(std::string_view, std::string_view, int) {}  // STUB

void YokeHelper::ResetYoke() {}                     // STUB
void YokeHelper::AddOneMonster_Attacker(int) {}     // STUB
void YokeHelper::AddOneMonster_Defener(int) {}      // STUB
void YokeHelper::RemoveOneMonster_Attacker(int) {}  // STUB
void YokeHelper::RemoveOneMonster_Defener(int) {}   // STUB
void YokeHelper::RecycleYokeEffect(YokeEffect&) {}  // STUB
YokeBonus YokeHelper::GetYokeBonus_Attacker(int) {
    // Both fractions default to 0, so no value is raised.
    return {};  // STUB
}
YokeBonus YokeHelper::GetYokeBonus_Defender(int) {
    return {};  // STUB
}
YokeList YokeHelper::GetActivatedYoke_Attacker() {
    return {};  // STUB
}
YokeList YokeHelper::GetActivatedYoke_Defender() {
    return {};  // STUB
}
YokeList YokeHelper::GetActivatedYoke_Attacker(int) {
    return {};  // STUB
}
YokeList YokeHelper::GetActivatedYoke_Defender(int) {
    return {};  // STUB
}
YokeList YokeHelper::GetInactivatedYoke_Attacker() {
    return {};  // STUB
}
YokeList YokeHelper::GetInactivatedYoke_Defener() {
    return {};  // STUB
}
YokeEffect* YokeHelper::GetYokeEffect(int) {
    // This is a null pointer, so test it before use.
    return {};  // STUB
}
