#include "monsters/monster_skin_model.h"

MonsterUseSkin MonsterSkinModel::GetUseSkin(int monsterId) {
    return {.skinId = monsterId / 100 * 10};
}
bool MonsterSkinModel::IsUseDefaultSkin(int) {
    return true;
}
std::string MonsterSkinModel::GetUseSkinName(int) {
    return {};
}
void MonsterSkinModel::Clear() {}
