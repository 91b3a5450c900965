/*
 * Labels a tab when it is created, passes on its button's clicks, and redraws it as chosen or not.
 */
#include "map/objects/monster_type_tag.h"

#include "core/app/global_variable.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "ui/widgets/tab_bar.h"

template class RegisterClass<MonsterTypeTag>;

void MonsterTypeTag::Created() {
    tagText->SetText(GlobalVariable::MonsterTypeString(type));
    // A click only raises the event. The tab changes its look when a listener calls SetIsClick.
    tagButton->clicked.Add({this, [this] { Event_OnTagButtonClick(*this); }});
}

void MonsterTypeTag::SetIsClick(bool chosen) {
    isClick = chosen;
    MarkTab(*buttonAnimation, chosen);
    const Color tint{1, 1, 1, chosen ? 1 : 0.5f};
    tagImage->SetColor(tint);
    tagText->SetColor(tint);
}
