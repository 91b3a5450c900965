// The part of `DisplayTexts` that names creatures.

#include "account/web/text_filter.h"
#include "config/rows/map_rows.h"
#include "core/text/display_texts.h"
#include "core/text/l10n_mgr.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/objects/map_object.h"

// The creature's own name comes first and passes through the word filter. Otherwise the default
// skin uses the name in the table row, and another skin brings its own. Without a row the result
// is empty.
std::string DisplayTexts::GetMonsterName(const MapObject& monster) {
    if (!monster.MonsterName().empty()) return TextFilter::FilterBlockWords(monster.MonsterName(), true);
    const auto& row = monster.BasicData();
    if (!row) return {};
    if (MonsterSkinModel::IsUseDefaultSkin(row->objectType)) return L10NMgr::GetText(row->name);
    return MonsterSkinModel::GetUseSkinName(row->id);
}
