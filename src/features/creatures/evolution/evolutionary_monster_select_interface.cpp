/*
 * Fills the list of recipes in the evolution window and its tabs. The selected tab and index live
 * in EvolutionModel, and rows and tabs compare themselves with it instead of keeping flags of
 * their own. A tap on a row or a tab ends in Select, which stores the index, redraws through
 * InitData and then raises Event_RefreshSelectItem. Created must run first, because it binds the
 * list and connects the clicks.
 */
#include "features/creatures/evolution/evolutionary_monster_select_interface.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/monster_rows.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/evolution/evolution_model.h"
#include "features/player/backpack_model.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/market_avatar_box.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<EvolutionListItem>;
template class RegisterClass<EvolutionSelectSwichItem>;
template class RegisterClass<EvolutionaryMonsterSelectInterface>;

void EvolutionListItem::Show(const EvolutionMonsterData& data) {
    const MonsterEvolveData& recipe = *data.evolveData;
    icon->SetPicture(PictureNamed(TextOf(recipe.icon)));
    avatarBox->RefreshItemColor(recipe.icon);
    // Evaluated only when the row is shown, so a new selection needs the list to be shown again to
    // move the mark. Select does that through InitData.
    selectTip->SetActive(data.evolveData == EvolutionModel::currentMonsterEvolveData());
    readyDot->SetActive(EvolutionModel::IsReady(recipe, recipe.evolveMaterial.size()));
}

void EvolutionSelectSwichItem::Created() {
    clickButton->clicked.Add(this, [this] {
        // Without this exit, a click on the open tab would set the selection back to 0 and scroll
        // the list to the top.
        if (type == EvolutionModel::CurrentSelectType) return;
        SoundMgr::PlayClickButton();
        Event_SelectSwichItemBeClick(type);
    });
    // Each tab hears the event for all types and picks out its own. InitData leaves tip alone, so
    // the mark changes when this event is raised.
    EvolutionModel::Event_EvolutionTipStatus.Add(this, [this](EvolutionSelectSwichType ofTab, bool isReady) {
        if (ofTab == type) tip->SetActive(isReady);
    });
}

void EvolutionSelectSwichItem::InitData() {
    const bool isSelected = type == EvolutionModel::CurrentSelectType;
    kuang->SetActive(isSelected);
    icon->SetColor(isSelected ? Color{1, 1, 1, 1} : UnSelectColor);
}

void EvolutionaryMonsterSelectInterface::Created() {
    // Both arguments are ignored, since a change to any item may affect a recipe. The model is
    // told even while the list is off; only the redraw waits for IsOn.
    BackpackModel::Event_OneBackpackItemChanged.Add(this, [this](int, int) {
        EvolutionModel::EvolutionStateChange();
        if (IsOn()) recipes.Refresh();
    });
    recipes.Bind(*monsterContent);
    recipes.rowCreated.Add([this](EvolutionListItem& row) {
        // The index is asked for at the tap. One captured when the row was created would go stale
        // once the row is used for another entry.
        row.selectButton->clicked.Add(this, [this, tapped = Ref<EvolutionListItem>(&row)] { Select(tapped->Index()); });
    });
    for (const auto& tab : selectSwichList) {
        tab->Event_SelectSwichItemBeClick.Add(this, [this](EvolutionSelectSwichType type) {
            // Stored before Select, whose redraw compares each tab with this value. The index
            // restarts at 0 because a position in the old tab's list says nothing about the new
            // one.
            EvolutionModel::CurrentSelectType = type;
            Select(0);
            recipes.ScrollTo(0);
        });
    }
}

void EvolutionaryMonsterSelectInterface::InitData() {
    recipes.Show(EvolutionModel::CurrentSelectTagList());
    for (const auto& tab : selectSwichList) tab->InitData();
}

void EvolutionaryMonsterSelectInterface::Select(int index) {
    // Stored first, as the redraw and the listeners read the model and not this argument. The
    // event comes last, when the list and the tabs already show the new choice.
    EvolutionModel::CurrentSelectIndex = index;
    InitData();
    Event_RefreshSelectItem();
}
