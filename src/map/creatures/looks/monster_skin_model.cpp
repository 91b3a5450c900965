/*
 * Tracks which skins each creature type has, which are owned and which one is worn, and derives
 * power, bullet, texts and pictures from the worn id. Initialize builds the model from config rows
 * and saved data, and has to run before the other calls can find a type. The list rows share their
 * skin objects with the model, so a skin gained through AddSkin shows as owned there at once, but
 * keeps its place until SortSkinList runs again. For other players the worn ids come from a map
 * passed in, not from this state. Animated figures sit in a separate cache that fills on demand.
 */
#include "map/creatures/looks/monster_skin_model.h"

#include <algorithm>
#include <string_view>

#include "assets/sprites/skin_looks.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/row.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/game_config.h"
#include "core/player/com_util.h"
#include "core/player/worn_skin.h"
#include "core/resources/atlas_def.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/template.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/base/listener.h"
#include "engine/base/ordered_map.h"
#include "engine/draw/picture.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/skeleton_plan.h"
#include "engine/scene/object.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/skin_wearer.h"
#include "map/creatures/monster_mgr.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "ui/notices/toast.h"

namespace {
constexpr int kSkinChanged = 34901008;
constexpr std::size_t kSkinsInRow = 5;

/// The figures, by creature id and skin id.
auto& SkeletonResourceDataDic() {
    // The map is never deleted, so no destructor runs for it at program exit; Clear only empties
    // it.
    static auto* plans = new std::map<std::pair<int, int>, std::shared_ptr<SkeletonPlan>>;
    return *plans;
}

// The column is a flat list of pairs, skin id then bullet id: with {120, 7, 121, 9}, skin 121
// gives 9. A skin that is not listed gives `otherwise`, the last pair wins if a skin is listed
// twice, and an odd number left at the end is ignored.
int BulletOf(int creatureId, int skinId, int otherwise) {
    const auto values = TableDataMgr::GetSingleMonsterAttributesData(creatureId);
    int bullet = otherwise;
    for (std::size_t i = 0; values && i + 1 < values->skinBulletId.size(); i += 2) {
        if (values->skinBulletId[i] == skinId) bullet = values->skinBulletId[i + 1];
    }
    return bullet;
}

// Searches type by type and returns the object that the model itself holds, so a change made
// through the pointer changes the model.
SkinPtr FindSkin(int skinId) {
    for (const auto& [id, type] : MonsterSkinModel::dataDic()) {
        if (const auto skin = type.dataDic.find(skinId); skin != type.dataDic.end()) return skin->second;
    }
    return nullptr;
}

// Builds the row of the default skin in memory, with the texts of the creature type * 100 + 1:
// type 12 gives skin 120 and reads creature 1201. If that creature has no row, the skin is still
// made, without those texts.
SkinPtr UsualLook(int type) {
    const auto row = boost::make_local_shared<MonsterSkinData>();
    row->id = type * 10;
    row->monsterType = type;
    if (const auto youngest = TableDataMgr::GetSingleMapObjectData(type * 100 + 1)) {
        row->name = youngest->name;
        row->describe = youngest->describe;
    }
    return std::make_shared<MonsterSingleSkin>(
        MonsterSingleSkin{.monsterType = type, .MonsterSkinData = row, .state = true, .defaultSkin = true});
}

MonsterSkinTypeData ReadType(int type, const GameProto::Monster_skin_data& saved) {
    MonsterSkinTypeData looks{.monsterType = type, .choiceSkin = type * 10};
    // Goes in before the table rows, because the default skin has to come first in the dictionary.
    looks.dataDic.emplace(type * 10, UsualLook(type));
    for (const auto& row : MonsterSkinModel::GetSkinTypeData(type)) {
        const bool isOwned = GameConfig::VideoDev() || saved.skin_map().contains(static_cast<std::uint32_t>(row->id));
        looks.dataDic.emplace(row->id, std::make_shared<MonsterSingleSkin>(MonsterSingleSkin{
                                           .monsterType = type, .MonsterSkinData = row, .state = isOwned}));
    }
    const auto worn = saved.equip_map().find(static_cast<std::uint32_t>(type));
    // A saved id that is not among this type's skins, such as the 0 that UseSkin reports for the
    // default one, leaves the default skin on.
    if (worn != saved.equip_map().end() && looks.dataDic.contains(static_cast<int>(worn->second))) {
        looks.choiceSkin = static_cast<int>(worn->second);
    }
    return looks;
}

// Takes the column as a member pointer, so that name and description share one lookup. The text is
// empty if the creature or the worn skin has no row in its table.
std::string WornText(int monsterId, int MonsterSkinData::* column) {
    const auto creature = TableDataMgr::GetSingleMapObjectData(monsterId);
    const auto skin = TableDataMgr::GetSingleMonsterSkinData(MonsterSkinModel::GetUseSkin(monsterId).skinId);
    return creature && skin ? SkinText((*skin).*column, creature->level) : "";
}

/// Registers all figures of a creature. The first one is the default skin.
void LoadFigures(int creatureId) {
    const auto layout = ResMgr::Load<Template>(TextOf(creatureId));
    if (!layout) return;
    const auto figures = layout->Root().GetAllBelow<Skeleton>(true);
    for (const Skeleton* figure : figures) {
        const bool isUsual = figure == figures.front();
        // The first figure gets the default id whatever its name is: creature 1203 gives 1203 /
        // 100 * 10 = 120. The others need a number in their name and are left out without one.
        const auto skinId = isUsual ? creatureId / 100 * 10 : SkinWearer::SkinIdIn(figure->Object().Name());
        if (skinId) MonsterSkinModel::AddSkinSkeletonRes(*skinId, creatureId, figure->Plan());
    }
}
}  // namespace

int MonsterSingleSkin::Id() const {
    return MonsterSkinData->id;
}
int MonsterSingleSkin::Rarity() const {
    return ComUtil::GetRarityID(Id());
}
// Worn is not stored on the skin but compared with the type's choice, so two skins of one type
// cannot both count as worn.
bool MonsterSingleSkin::IsWorn() const {
    const auto type = MonsterSkinModel::dataDic().find(monsterType);
    return type != MonsterSkinModel::dataDic().end() && type->second.choiceSkin == Id();
}

OrderedMap<int, MonsterSkinTypeData>& MonsterSkinModel::dataDic() {
    static OrderedMap<int, MonsterSkinTypeData> types;
    return types;
}
std::vector<MonsterSkinUIData>& MonsterSkinModel::skinUIList() {
    static std::vector<MonsterSkinUIData> rows;
    return rows;
}

// Replaces all skin objects. Pointers taken earlier stay valid but no longer belong to the model,
// and UseSkin ignores them. Sorting comes last because it reads the finished dictionary.
void MonsterSkinModel::Initialize(const GameProto::Monster_skin_data& serverData) {
    dataDic().clear();
    for (const auto& chain : TableDataMgr::GetAllChainTypeDatas()) {
        if (chain->ilustrationID == static_cast<int>(Handbook::Monster))
            dataDic().emplace(chain->id, ReadType(chain->id, serverData));
    }
    SortSkinList();
}

// Also drops the cached figures, which Initialize keeps; they load again when next requested.
void MonsterSkinModel::Clear() {
    dataDic().clear();
    skinUIList().clear();
    SkeletonResourceDataDic().clear();
}

void MonsterSkinModel::SortSkinList() {
    std::vector<SkinPtr> skins;
    for (const auto& [type, looks] : dataDic()) {
        for (const auto& [id, skin] : looks.dataDic) {
            if (!skin->defaultSkin) skins.push_back(skin);
        }
    }
    // Sorts owned skins first and higher rarities first within each group, so an owned skin of
    // rarity 4 stands before a missing one of rarity 6. Ties keep the order of the dictionary.
    std::ranges::stable_sort(skins, std::greater(),
                             [](const SkinPtr& skin) { return std::pair(skin->state, skin->Rarity()); });
    skinUIList().clear();
    for (std::size_t i = 0; i < skins.size(); ++i) {
        // Starts a row at every fifth skin: seven skins give rows of five and two. Index 0 always
        // opens one, so back() below has a row to return.
        if (i % kSkinsInRow == 0) skinUIList().emplace_back();
        skinUIList().back().list.push_back(skins[i]);
    }
}

// --- owning and wearing

SkinPtr MonsterSkinModel::AddSkin(int skinId) {
    Debug::LogFormat("皮肤存储数量:{0}", dataDic().size());
    const SkinPtr skin = FindSkin(skinId);
    if (!skin) {
        Debug::LogFormat("皮肤问题测试2{0}", skinId);
        return nullptr;
    }
    // Set before the event, so that listeners already find the skin owned.
    skin->state = true;
    Event_GetNewSkin();
    Debug::LogFormat("皮肤问题测试1: skinId :{0} skinData:{1}", skinId, skin->Id());
    return skin;
}

void MonsterSkinModel::UseSkin(const MonsterSingleSkin& data) {
    // Compares addresses, not ids: a copy, or a skin from before the last Initialize, is refused
    // just like one that is not owned.
    if (FindSkin(data.Id()).get() != &data || !data.state) return;
    // Stored before the creatures are refreshed, so that a call to GetUseSkin during the refresh
    // already returns the new skin.
    dataDic().at(data.monsterType).choiceSkin = data.Id();
    MonsterMgr::RefreshMonsterSkin(data.monsterType, data.Id());
    // The server gets 0 for the default skin, not its local id of type * 10.
    UpdateSkin_Server(data.monsterType, data.defaultSkin ? 0 : data.Id());
    ShowToast(kSkinChanged);
    Event_ChangeSkin();
}

void MonsterSkinModel::UpdateSkin_Server(int monsterType, int skinId) {
    // This mode treats all skins as owned, so what is worn in it is not reported.
    if (GameConfig::VideoDev()) return;
    GameProto::Change_skin_event report;
    report.set_monster_type(static_cast<std::uint32_t>(monsterType));
    report.set_skin_id(static_cast<std::uint32_t>(skinId));
    NetMgr::CacheSendHasTag(CmdProto::ChangeSkin, report, MapMode::Normol, "更换生物皮肤");
}

bool MonsterSkinModel::GetSkinState(int skinId) {
    const SkinPtr skin = FindSkin(skinId);
    return skin && skin->state;
}

// An unknown type counts as wearing its default skin, which keeps its factor at 1.
bool MonsterSkinModel::IsUseDefaultSkin(int monsterType) {
    const auto type = dataDic().find(monsterType);
    return type == dataDic().end() || type->second.choiceSkin == monsterType * 10;
}

std::vector<RowPtr<MonsterSkinData>> MonsterSkinModel::GetSkinTypeData(int monsterType) {
    std::vector<RowPtr<MonsterSkinData>> rows;
    for (const auto& row : TableDataMgr::GetAllMonsterSkinDatas()) {
        if (row->monsterType == monsterType) rows.push_back(row);
    }
    return rows;
}

// --- what a skin does

float MonsterSkinModel::FactorOf(int creatureId) {
    // The creature's rarity decides, not the skin's: 6 gives 1.3, anything else or a missing row
    // gives 1.1. A value of 155 passed through Raised becomes 201 or 170.
    constexpr int kRarest = 6;
    const auto row = TableDataMgr::GetSingleMapObjectData(creatureId);
    return row && row->rarity == kRarest ? SS_AddPower : S_AddPower;
}

MonsterUseSkin MonsterSkinModel::GetUseSkin(int monsterId) {
    const auto creature = TableDataMgr::GetSingleMapObjectData(monsterId);
    const auto type = creature ? dataDic().find(creature->objectType) : dataDic().end();
    // An unknown creature or type gets the neutral result: factor 1, bullet 0 and skin 0.
    if (type == dataDic().end()) return {};
    const int worn = type->second.choiceSkin;
    // A skin without a bullet of its own returns 0, which stands for the usual bullet, whereas the
    // default skin returns that bullet's id itself.
    if (!IsUseDefaultSkin(type->first)) return {FactorOf(monsterId), BulletOf(monsterId, worn, 0), worn};
    const auto values = TableDataMgr::GetSingleMonsterAttributesData(monsterId);
    return {1, values ? values->bulletId : 0, worn};
}

// Lets the first creature stand for the whole type: type 12 takes the factor of creature 1201,
// even if a later one has another rarity.
float MonsterSkinModel::GetSkinAdditionForSelf(int monsterType) {
    return IsUseDefaultSkin(monsterType) ? 1 : FactorOf(monsterType * 100 + 1);
}

std::string MonsterSkinModel::GetUseSkinName(int monsterId) {
    return WornText(monsterId, &MonsterSkinData::name);
}
std::string MonsterSkinModel::GetUseSkinDes(int monsterId) {
    return WornText(monsterId, &MonsterSkinData::describe);
}

MonsterUseSkin MonsterSkinModel::GetSkinDataForOtherPlayer(int monsterId, int bulletId,
                                                           const std::map<int, int>& useSkinList) {
    const auto worn = useSkinList.find(monsterId / 100);
    // Without an entry for the type, creature 1203 gets factor 1, the bullet passed in and default
    // skin 120. That bullet is also the fallback for a skin that lists none.
    if (worn == useSkinList.end()) return {1, bulletId, monsterId / 100 * 10};
    return {FactorOf(monsterId), BulletOf(monsterId, worn->second, bulletId), worn->second};
}

// --- appearance

/// Returns the large picture and the avatar. If there is no avatar, returns the large picture twice.
std::pair<std::shared_ptr<Picture>, std::shared_ptr<Picture>> MonsterSkinModel::GetOtherPlayerMonsterSprite(
    int monsterId, const std::map<int, int>& skinDic) {
    const auto worn = skinDic.find(monsterId / 100);
    const auto skin = worn == skinDic.end() ? nullptr : TableDataMgr::GetSingleMonsterSkinData(worn->second);
    // A skin id with no row, or one of another type, falls back to the plain look. For creature
    // 1203 in skin 121 the names are 1203_121 and 1203_01_121.
    const bool isDressed = skin && skin->monsterType == monsterId / 100;
    const auto picture = isDressed ? PictureNamed(Format("{0}_{1}", monsterId, skin->id), AtlasDef::CreatureSkin)
                                   : PictureNamed(TextOf(monsterId));
    const auto avatar = isDressed ? UISpriteAtlasMgr::FindSprite(Format("{0}_01_{1}", monsterId, skin->id),
                                                                 AtlasDef::CreatureSkinAvatar)
                                  : UISpriteAtlasMgr::FindSprite(Format("{0}_01", monsterId), "");
    return {picture, avatar ? avatar : picture};
}

std::shared_ptr<SkeletonPlan> MonsterSkinModel::GetSkinSkeletonRes(int skinId, int mapobjectId) {
    const auto& plans = SkeletonResourceDataDic();
    const std::pair usual(mapobjectId, mapobjectId / 100 * 10);
    // The default figure's entry shows whether this creature was loaded. If loading yields no
    // figure the entry stays missing, so the next call tries again. `plans` is a reference and
    // sees what LoadFigures adds.
    if (!plans.contains(usual)) LoadFigures(mapobjectId);
    auto found = plans.find({mapobjectId, skinId});
    if (found == plans.end()) found = plans.find(usual);
    return found == plans.end() ? nullptr : found->second;
}

void MonsterSkinModel::AddSkinSkeletonRes(int skinId, int mapobjectId, std::shared_ptr<SkeletonPlan> plan) {
    // Keeps the first plan for a creature and skin; a later one with the same key is dropped.
    SkeletonResourceDataDic().try_emplace({mapobjectId, skinId}, std::move(plan));
}

// Answers the event with the worn skin's id, or 0 for an unknown creature.
static const Listener chosen{Event_ChosenSkin,
                             [](int creature) { return MonsterSkinModel::GetUseSkin(creature).skinId; }};
