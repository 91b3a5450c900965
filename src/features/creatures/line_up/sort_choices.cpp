/*
 * Provides the parts of sort panels: buttons that show whether they are selected, and a list that
 * can be opened and closed. A button passes itself to `Event_ButtonClick`, so one handler can
 * serve many buttons and decide what the choice means. `SortChoices` switches its own object on
 * and off and leaves its content to subclasses through `Refresh`.
 */
#include "features/creatures/line_up/sort_choices.h"

#include <algorithm>

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/resources/atlas_def.h"
#include "engine/input/pointer.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/hit.h"
#include "engine/ui/image.h"
#include "map/creatures/looks/creature_display.h"

template class RegisterClass<SortButton>;
template class RegisterClass<SortYokeButton>;
template class RegisterClass<SortChoices>;

bool WasPressedOutsideSortBox() {
    if (!PrimaryPointer::WasPressed()) return false;
    // One hit on an object with this name is enough to count as inside. A press that hits nothing
    // counts as outside.
    return std::ranges::none_of(WindowHitsAt(PrimaryPointer::Position()),
                                [](const WindowHit& hit) { return hit.object->Name() == "MonsterSortBoxCollider"; });
}

std::vector<int> LaunchedBonds() {
    std::vector<int> ids;
    for (const auto& bond : TableDataMgr::GetAllYokeBonusDatas()) {
        if (bond->launched) ids.push_back(bond->id);
    }
    return ids;
}

void SortButton::Created() {
    button->clicked.Add(this, [this] { Event_ButtonClick(*this); });
}

void SortButton::Init(bool selected) {
    buttonImage->SetPicture(PictureNamed(selected ? "monster_skin_9" : "monster_skin_8", AtlasDef::HandBookUI));
    SetShown(*rightImage, selected);
}

// Hides `SortButton::Init` instead of overriding it, so a call through a `SortButton&` would leave
// the icon unchanged. A `yokeId` of 0 or less means a choice without an icon.
void SortYokeButton::Init(bool selected, int yokeId) {
    SetShown(*yokeImage, yokeId > 0);
    if (yokeId > 0) yokeImage->SetPicture(GlobalVariable::GetYokeIcon_1(yokeId));
    SortButton::Init(selected);
}

void SortChoices::Created() {
    closeButton->clicked.Add(this, &SortChoices::OnCloseButtonClick);
}

void SortChoices::ShowUI() {
    Object().SetActive(true);
    Refresh();
}

void SortChoices::OnCloseButtonClick() {
    // Hides the list before the event, so handlers find it already closed.
    Object().SetActive(false);
    Event_ClosePanel();
}
