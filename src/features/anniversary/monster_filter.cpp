/*
 * Runs a drop-down list whose tag buttons each stand for one role. A tap on a tag recolours the
 * tags, updates the caption of the main button and passes the role to OnFilterTypeChanged, while
 * the list stays open. A tap on the main button flips the open state first, and the animation then
 * follows from the new state. The position of a button in Tags() is its role number, so the
 * captions, handlers and colours all depend on that order.
 */
#include "features/anniversary/monster_filter.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/row_values.h"
#include "core/text/hex_color.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/creatures/looks/creature_display.h"

template class RegisterClass<MonsterFilter>;

std::array<Ref<Button>, 6> MonsterFilter::Tags() const {
    return {tagAllButton, tagNormalButton, tagHarvesterButton, tagBuilderButton, tagAttackerButton, tagDefenderButton};
}

void MonsterFilter::Created() {
    filterButton->clicked.Add(this, &MonsterFilter::OnFilterButtonClick);
    for (int role = 0; const Ref<Button>& tag : Tags()) {
        tag->Object().GetBelow<Label>(true)->SetText(RoleText(role));
        // The increment happens when the handler is created, after RoleText has used the same
        // number, so each button keeps its own role.
        tag->clicked.Add(this, [this, type = MonsterType{role++}] {
            SoundMgr::PlayClickButton();
            RefreshTag(type);
            OnFilterTypeChanged(type);
        });
    }
}

void MonsterFilter::Init(MonsterType type) {
    SetOpen(false);
    // Set after SetOpen, which has stopped any fade that could overwrite this value.
    tagContentGroup->SetAlpha(0);
    RefreshTag(type);
}

void MonsterFilter::RefreshTag(MonsterType type) {
    for (int role = 0; const Ref<Button>& tag : Tags()) {
        tag->Object().Get<Image>()->SetColor(MonsterType{role++} == type ? TagColor_C : TagColor_NC);
    }
    filterButtonText->SetText(RoleText(static_cast<int>(type)));
}

void MonsterFilter::SetOpen(bool open) {
    constexpr Color kClosedTint = HexColor(0x3b5489);
    // Stops a half-finished animation first, or old and new tweens would drive the same scale and
    // alpha.
    unfolding.Kill();
    KillTweens(*tagContentGroup);
    alpaValue = open ? 1 : 0;
    tagContentGroup->SetBlocksTouches(open);
    buttonAnimation->SetColor(open ? TagColor_C : kClosedTint);
    filterButtonTipImage->Object().SetLocalScale({1, open ? -1.f : 1.f, 1});
}

void MonsterFilter::OnFilterButtonClick() {
    constexpr Vec3 kStretched{1, 1.05f, 1};
    // This changes alpaValue, so the test below sees the new state: 0 becomes 1, and the unfolding
    // branch runs.
    SetOpen(alpaValue == 0);
    SceneObject& tags = tagContentGroup->Object();
    unfolding = Sequence::Start();
    if (alpaValue != 0) {
        tags.SetLocalScale({0, 0, 0});
        TweenAlpha(*tagContentGroup, 1, 0.16f);
        unfolding.Append(TweenScale(tags, kStretched, 0.1f)).Append(TweenScale(tags, 1, 0.06f));
    } else {
        tags.SetLocalScale({1, 1, 1});
        TweenAlpha(*tagContentGroup, 0, 0.15f);
        unfolding.Append(TweenScale(tags, kStretched, 0.15f)).Append(TweenScale(tags, Vec3{1, 0, 1}, 0.04f));
    }
}
