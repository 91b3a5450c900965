/*
 * Turns creature ids and table rows into what windows show: pictures, bond icons, names, role
 * texts and values raised by a skin. Ids without a row lead to a fallback instead of an error.
 * ShowBondIcons relies on LaunchedBond, where 0 stands for no bond.
 */
#include "map/creatures/looks/creature_display.h"

#include <array>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/ui/image.h"
#include "map/creatures/looks/monster_skin_model.h"

void SetShown(const Component& part, bool shown) {
    part.Object().SetActive(shown);
}

void SetGrey(Image& image, bool grey) {
    image.SetMaterial(grey ? GlobalVariable::GetGreyMaterial() : nullptr);
}

std::shared_ptr<Picture> PictureNamed(std::string_view name, std::string_view atlas) {
    return UISpriteAtlasMgr::LoadSprite(name, atlas);
}

int LaunchedBond(int creatureId, std::size_t place) {
    const auto creature = TableDataMgr::GetSingleMonsterAttributesData(creatureId);
    // With two tags, place 2 is already past the end and gives 0, so callers may ask for more
    // places than the creature has.
    if (!creature || place >= creature->yokeTag.size()) return 0;
    const auto bond = TableDataMgr::GetSingleYokeBonusData(creature->yokeTag[place]);
    return bond && bond->launched ? bond->id : 0;
}

void ShowBondIcons(const std::vector<Ref<Image>>& icons, int creatureId, std::shared_ptr<Picture> (*iconOf)(int)) {
    for (std::size_t i = 0; i < icons.size(); ++i) {
        const int bond = LaunchedBond(creatureId, i);
        // Icon and tag share an index, so a bond that is not launched leaves its own icon hidden
        // and the later ones do not move up.
        SetShown(*icons[i], bond != 0);
        if (bond != 0) icons[i]->SetPicture(iconOf(bond));
    }
}

std::string BondName(int yokeId) {
    const auto bond = TableDataMgr::GetSingleYokeBonusData(yokeId);
    return bond ? L10NMgr::GetText(bond->yokeName) : InGameLanguage("无羁绊");
}

const std::string& RoleText(int type) {
    constexpr std::array kTexts = {29900004, 29900005, 29900008, 29900009, 29900006, 29900007};
    // A negative number becomes a huge index, so one comparison catches both ends: -1 and 6 both
    // use place 0.
    const auto place = static_cast<std::size_t>(type);
    return L10NMgr::GetText(kTexts[place < kTexts.size() ? place : 0]);
}

int RaisedBySkin(int value, int creatureId) {
    // The creature type is the id without its last two digits: 1203 belongs to type 12.
    if (MonsterSkinModel::IsUseDefaultSkin(creatureId / 100)) return value;
    return MonsterSkinModel::Raised(value, MonsterSkinModel::GetUseSkin(creatureId).factor);
}
