/*
 * Answers which skin, picture and movement a creature has, giving the usual ones of its type. The
 * only state is the table by creature type, which callers reach and change by reference.
 */
#include "monsters/monster_skin_model.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/resources/res_mgr.h"
#include "engine/motion/skeleton_plan.h"

void MonsterSkinModel::Initialize(const GameProto::Monster_skin_data&) {}  // STUB

MonsterUseSkin MonsterSkinModel::GetUseSkin(int monsterId) {
    // Integer division drops the last two digits, the level: creature 1203 has type 12 and so skin
    // 120. The factor stays 1, which leaves the power unchanged.
    return {.skinId = monsterId / 100 * 10};
}
MonsterUseSkin MonsterSkinModel::GetSkinDataForOtherPlayer(int monsterId, int bulletId, const std::map<int, int>&) {
    return {.bulletId = bulletId, .skinId = monsterId / 100 * 10};
}
std::map<int, MonsterSkinTypeData>& MonsterSkinModel::dataDic() {
    // Built at the first call, so it is ready however early that comes.
    static std::map<int, MonsterSkinTypeData> types;
    return types;
}
bool MonsterSkinModel::IsUseDefaultSkin(int) {
    return true;  // STUB
}
std::string MonsterSkinModel::GetUseSkinName(int) {
    return {};  // STUB
}
void MonsterSkinModel::Clear() {}  // STUB
std::shared_ptr<SkeletonPlan> MonsterSkinModel::GetSkinSkeletonRes(int, int) {
    return ResMgr::Load<SkeletonPlan>("spirit");
}

std::pair<std::shared_ptr<Picture>, std::shared_ptr<Picture>> MonsterSkinModel::GetOtherPlayerMonsterSprite(
    int monsterId, const std::map<int, int>&) {
    // Picture and avatar are the same sprite, named by the creature's id.
    const auto usual = UISpriteAtlasMgr::LoadSprite(TextOf(monsterId), "");
    return {usual, usual};  // STUB
}
