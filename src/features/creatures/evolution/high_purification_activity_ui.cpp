/*
 * Shows the evolution recipes that an activity offers. InitUI unpacks the activity's payload and
 * gives the list one shared object per recipe, from which Init draws a row with its result, use
 * count and button. A click copies the recipe into the static members of EvolutionActivityUICtrl
 * and opens that window. Its success event raises the count and requests the activity's data
 * again.
 */
#include "features/creatures/evolution/high_purification_activity_ui.h"

#include <algorithm>
#include <array>
#include <vector>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/scroll_view.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/creatures/evolution/evolution_model.h"
#include "features/creatures/evolution/evolution_windows.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "net/requests/request.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<HighPurificationItem>;
template class RegisterClass<HighPurificationActivityUI>;

namespace {
// Accepts any range of Common_item, so it serves both the creatures and the materials of a recipe.
// An empty range gives an empty vector.
std::vector<EvolutionMonsterShowInterfaceData::Item> ItemsOf(const auto& lines) {
    std::vector<EvolutionMonsterShowInterfaceData::Item> items;
    for (const GameProto::Common_item& line : lines)
        items.push_back({static_cast<int>(line.id()), static_cast<int>(line.count())});
    return items;
}
}  // namespace

void HighPurificationItem::Created() {
    envolveButton->clicked.Add(this, &HighPurificationItem::OpenExchange);
}

void HighPurificationItem::Init(Entry entry, int ofActivity) {
    // Set before anything is drawn, because the code below and MonsterIsEnough read the member;
    // entry is empty after the move.
    data = std::move(entry);
    activityID = ofActivity;
    // The target may be absent from the table. The row is still drawn, with no level, a substitute
    // picture and the icon for rarity 1, but it isn't offered.
    const auto result = TableDataMgr::GetSingleMapObjectData(static_cast<int>(data->data().target()));
    levelText->SetText(result ? Format("LV.{0}", result->level) : "");
    iconImage->SetPicture(result ? PictureNamed(TextOf(result->id)) : UnknownIDHandlerModel::GetUnknownIDSprite());
    quaityImage->SetPicture(GlobalVariable::GetMapobjectQualityIcon(result ? result->rarity : 1));
    rechargeProgressText->SetText(Format("<color=#F2F3E4FF>{0}</color>/{1}", data->count(), data->max_count()));

    // With a limit of 3, a count of 2 still shows the button, while 3 shows envolveNoReachText in
    // its place. One of the two is visible at a time.
    const bool isOffered = result && data->count() < data->max_count();
    SetShown(*envolveButton, isOffered);
    SetShown(*envolveNoReachText, !isOffered);
    const std::vector<CommonRewardData> materials(data->data().material().begin(), data->data().material().end());
    // Being short of something only changes the button's picture. The click still opens the
    // exchange window.
    const bool isAffordable = ComUtil::JugeDirectModificationListEnough(materials) && MonsterIsEnough();
    envolveButtonImage->SetPicture(PictureNamed(isAffordable ? "higher_evolution_button" : "higher_evolution_button1"));
}

bool HighPurificationItem::MonsterIsEnough() const {
    // A local list from which each match is struck off, so that one creature can't stand for two
    // entries. If the recipe names id 7 twice and the board has one such creature, the first entry
    // erases it and the second returns false. A recipe without creatures returns true.
    std::vector<MapObject*> left = MonsterMgr::AllMapMonsterList();
    for (const GameProto::Common_item& line : data->data().remove_monster()) {
        const auto found = std::ranges::find(left, static_cast<int>(line.id()), &MapObject::Id);
        if (found == left.end()) return false;
        left.erase(found);
    }
    return true;
}

void HighPurificationItem::OpenExchange() {
    const GameProto::Activity_Evolve_Base_Monster& recipe = data->data();
    // Filled by position, so the order must match the fields of the struct: creatures, materials,
    // activity, result with a count of 1, and the index of this row. It has to happen before
    // ShowUI.
    EvolutionActivityUICtrl::ShowData = {ItemsOf(recipe.remove_monster()),
                                         ItemsOf(recipe.material()),
                                         activityID,
                                         {static_cast<int>(recipe.target()), 1},
                                         Index()};
    EvolutionActivityUICtrl::CMD = CmdProto::ActivityCmdActEvolveMonster;
    EvolutionActivityUICtrl::Event_EvolutionSuccess.Set(
        [row = Ref<HighPurificationItem>(this), used = data, activity = activityID] {
            used->set_count(used->count() + 1);
            if (row && row->data == used) row->Init(used, activity);
            ActivityTaskUIModel::RequestOneActivityData(activity);
        });
    UIMgr::ShowUI("EvolutionActivityUI");
}

void HighPurificationActivityUI::Created() {
    // The lambda reads activityID when a row is drawn, so InitUI has to set it before it calls
    // recipes.Show.
    recipes.Bind(*recipeList, [this](HighPurificationItem& row, const auto& entry) { row.Init(entry, activityID); });
}

void HighPurificationActivityUI::InitUI(const std::shared_ptr<ActivityTaskData>& data) {
    // x position of the list for one, two, and three or more recipes
    constexpr std::array kLeftEdges = {380.f, 288.92f, 198.f};
    activityID = data->OnlyId();
    // Uses the second string, so the activity's text must yield at least two.
    activityDesText->SetText(ActivityTaskUIModel::GetString(*data)[1]);
    const auto offered = PayloadOf<GameProto::Activity_Evolve_Monster_list_data>(data->Data());
    std::vector<HighPurificationItem::Entry> entries;
    // Each recipe is copied into an object of its own, because offered ends with this call while
    // rows and success handlers hold on to their recipe.
    for (const auto& entry : offered.list())
        entries.push_back(std::make_shared<GameProto::Activity_Evolve_Monster>(entry));

    // Kept within 1 to 3 so that shown - 1 is a valid index. No recipes are treated like one, two
    // give 288.92, and five give 198, the last position.
    const std::size_t shown = std::clamp<std::size_t>(entries.size(), 1, kLeftEdges.size());
    recipeList->Object().GetRectangle()->SetAnchoredPosition({kLeftEdges[shown - 1], -35.899f});
    recipeList->ScrollRect()->SetAxes(shown == kLeftEdges.size(), false);
    recipes.Show(std::move(entries));
}
