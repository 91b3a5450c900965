/*
 * Shows a recipe with its result, and carries it out in steps. `InitData` draws the recipe;
 * `Evolve` picks the creatures and starts the flight of icons; a timer then runs `Send`, and a
 * positive answer leads to `Deliver`, which changes the board and the bag. The steps hand on an
 * `Exchange`, so a later `InitData` does not alter what is being paid. `Evolve` puts up the mask
 * over the screen and `End` takes it away, so every path after the mask has to reach `End`.
 */
#include "features/creatures/evolution/evolution_show_monster_interface.h"

#include <algorithm>
#include <optional>
#include <span>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/dm_data_id.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/pooled_ref.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/creatures/evolution/evolution_model.h"
#include "features/creatures/evolution/evolution_monster_show_item.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/creature_figure.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "net/requests/overtaken.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/tip_fly.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<EvolutionShowMonsterInterface>;

namespace {
using Recipe = EvolutionMonsterShowInterfaceData;
// Time between the tap and the request. The board can change meanwhile, which is why `Send` checks
// the creatures again.
constexpr float kFlightSeconds = 0.8f;

/// Returns the creatures to use up, or nullopt if the board no longer has enough of them.
std::optional<std::vector<PooledRef<MapObject>>> ChooseCreatures(const Recipe& recipe) {
    std::vector<PooledRef<MapObject>> chosen;
    for (const auto& [id, count] : recipe.biologicalList) {
        const auto row = TableDataMgr::GetSingleMapObjectData(id);
        // Such a need takes no creature from the board. If it has no row, `RequestFor` sends it as
        // a material instead.
        if (!row || !row->detachGrid) continue;
        int missing = count;
        for (MapObject* creature : EvolutionModel::CreaturesAtHand(id)) {
            if (missing <= 0) break;
            // A recipe may list the same kind twice. For {5, 1}, {5, 1} the second round gets the
            // same creatures again, and without this test one creature would pay for both.
            if (std::ranges::any_of(chosen, [creature](const auto& taken) { return taken == creature; })) continue;
            chosen.emplace_back(creature);
            --missing;
        }
        // This returns nullopt, which is not the same as an empty list: a recipe that needs no
        // creatures gives an empty list and may go ahead.
        if (missing > 0) return {};
    }
    return chosen;
}

void AddMaterial(GameProto::Evolve_monster_request& request, Recipe::Item item) {
    // The protobuf call `add_remove_material` appends an entry to the repeated field
    // `remove_material`. By contrast, `set_add_material` below sets the single field
    // `add_material`.
    GameProto::Common_item& material = *request.add_remove_material();
    material.set_id(static_cast<std::uint32_t>(item.id));
    material.set_count(static_cast<std::uint32_t>(item.count));
}

void AddResult(GameProto::Evolve_monster_request& request, int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    const auto values = TableDataMgr::GetSingleMonsterAttributesData(id);
    // A result that is not a creature of the board goes into the request as a bare id, without
    // name or attributes.
    if (!row || !row->detachGrid || !values) return request.set_add_material(static_cast<std::uint32_t>(id));
    GameProto::Monster_data& creature = *request.mutable_add_monster();
    creature.set_name(L10NMgr::GetText(row->name));
    creature.set_ap(static_cast<std::uint32_t>(values->ap));
    creature.mutable_identity()->set_monster_id(static_cast<std::uint32_t>(id));
    creature.mutable_identity()->set_only_id(static_cast<std::uint32_t>(MapMgr::monsterOnlyStartId));
}

GameProto::Evolve_monster_request RequestFor(const Recipe& recipe, const std::vector<MapObject*>& creatures) {
    GameProto::Evolve_monster_request request;
    request.set_request_id(static_cast<std::uint32_t>(recipe.tableIndex));
    // Stays 0 for a recipe of the table; only an activity has a list to point into.
    request.set_index(static_cast<std::uint32_t>(recipe.index));
    AddResult(request, recipe.addItem.id);
    for (const MapObject* creature : creatures) {
        GameProto::Monster_identity_data& identity = *request.add_remove_monster()->mutable_identity();
        identity.set_monster_id(static_cast<std::uint32_t>(creature->Id()));
        identity.set_only_id(static_cast<std::uint32_t>(creature->MonsterOnlyId()));
    }
    // Creatures with a row were handled above as individuals, so only the other entries are added
    // here, by amount.
    for (const Recipe::Item& item : recipe.biologicalList) {
        if (!TableDataMgr::GetSingleMapObjectData(item.id)) AddMaterial(request, item);
    }
    for (const Recipe::Item& item : recipe.materailList) AddMaterial(request, item);
    return request;
}

void ReportSuccess(const Recipe& recipe, bool isActivity) {
    using enum SelfEvent;
    TDGAModel::UserDefineEvent(isActivity ? EVOLUTIONARYSYSTEM_ACT_EVOLOV_SUCCEES : EVOLUTIONARYSYSTEM_EVOLOV_SUCCEES,
                               TextOf(recipe.addItem.id));
    for (const auto& [id, count] : recipe.materailList) {
        // Only this material is reported, with the amount spent as the event's text.
        if (id != EvolutionModel::kMaterial) continue;
        TDGAModel::UserDefineEvent(isActivity ? EVOLUTIONARYSYSTEM_ACT_CONSUME_MAT : EVOLUTIONARYSYSTEM_CONSUME_MAT,
                                   TextOf(count));
    }
}
}  // namespace

void EvolutionShowMonsterInterface::Created() {
    EnvloveButton->clicked.Add(this, &EvolutionShowMonsterInterface::Evolve);
    clickSkeletonButton->clicked.Add(this, &EvolutionShowMonsterInterface::OnMonsterActionButtonClick);
    // The arguments are ignored: the event only signals that the amounts may have changed. It can
    // come several times in a row, once per recipe tested.
    EvolutionModel::Event_EvolutionTipStatus.Add(this, [this](EvolutionSelectSwichType, bool) { LaySlots(); });
}

void EvolutionShowMonsterInterface::InitData(int command, Recipe recipe, std::function<void()> onSuccess) {
    GuideHide();
    cmdId = command;
    evolutionData = std::move(recipe);
    callback = std::move(onSuccess);
    ShowResult();
    LaySlots();
}

// --- display

void EvolutionShowMonsterInterface::ShowResult() {
    const int id = evolutionData.addItem.id;
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    // Hide both first, as a result uses either the figure or the picture. Without a row, both stay
    // hidden.
    SetShown(*rewardSkeleton, false);
    SetShown(*rewardIcon, false);
    if (!row) return;
    qualityIcon->SetPicture(GlobalVariable::GetMapobjectQualityIcon(row->rarity));
    rewardNameText->SetText(L10NMgr::GetText(row->name));

    if (const auto values = TableDataMgr::GetSingleMonsterAttributesData(id)) {
        const auto& place = values->targetPos;
        // With fewer than two coordinates the figure stays where it is.
        if (place.size() >= 2)
            rewardSkeleton->Object().SetLocalPosition({static_cast<float>(place[0]), static_cast<float>(place[1]), 0});
        rewardSkeleton->Show(id, row->objectType * 10);
        return rewardSkeleton->PlayAttack();
    }
    SceneObject& picture = rewardIcon->Object();
    // The panel may show another recipe while the last pulse is still running. That pulse would go
    // on changing the scale that is reset below.
    KillTweens(picture);
    picture.SetLocalScale({1, 1, 1});
    picture.SetActive(true);
    rewardIcon->SetPicture(GlobalVariable::GetMapObejctSprite(TextOf(id)));
    // Grows to 1.2 in 0.2 s and returns to 1 in 0.1 s, so the pulse takes 0.3 s.
    Sequence::Start().Append(TweenScale(picture, 1.2f, 0.2f)).Append(TweenScale(picture, 1, 0.1f));
}

std::size_t EvolutionShowMonsterInterface::SlotsInUse() const {
    return evolutionData.biologicalList.size() + evolutionData.materailList.size();
}

void EvolutionShowMonsterInterface::LaySlots() {
    const auto& creatures = evolutionData.biologicalList;
    // Creatures fill the first slots and materials follow: with 3 creatures and 1 material, slot 3
    // shows `materailList[0]`. Slots beyond those in use are hidden but keep their old
    // requirement, so nothing may ask them whether they are met.
    for (std::size_t i = 0; i < monsterShowList.size(); ++i) {
        SetShown(*monsterShowList[i], i < SlotsInUse());
        if (i < creatures.size()) {
            // An entry without a row passes null here, so the slot counts it as an amount, as it
            // does for a material.
            monsterShowList[i]->InitData(TableDataMgr::GetSingleMapObjectData(creatures[i].id), creatures[i]);
        } else if (i < SlotsInUse()) {
            monsterShowList[i]->InitData(nullptr, evolutionData.materailList[i - creatures.size()]);
        }
    }
    // The plus signs stand between the slots: 4 slots show 3 of them. Adding 1 on the left avoids
    // `SlotsInUse() - 1`, which would wrap around for an empty recipe.
    for (std::size_t i = 0; i < addIconList.size(); ++i) addIconList[i]->SetActive(i + 1 < SlotsInUse());
    // Has to follow the loop over the slots, whose `InitData` calls set the state that is read
    // here.
    const bool isPossible = ShowEvolutionButton();
    EnvloveButton->SetInteractable(isPossible);
    EnvloveButton->Object().Get<Image>()->SetPicture(
        PictureNamed(isPossible ? "button_XL" : "evolutionary_button_grey", AtlasDef::EvolovSystem));
}

bool EvolutionShowMonsterInterface::ShowEvolutionButton() const {
    // Without requirements `all_of` would be true, and with more requirements than slots `first`
    // would reach past the list. A recipe that does not fit the slots can therefore not be carried
    // out.
    if (SlotsInUse() == 0 || SlotsInUse() > monsterShowList.size()) return false;
    return std::ranges::all_of(std::span(monsterShowList).first(SlotsInUse()),
                               [](const auto& slot) { return slot->canShow(); });
}

void EvolutionShowMonsterInterface::OnMonsterActionButtonClick() {
    // The figure is active only if the result has attributes; any other result opens its
    // description instead.
    if (rewardSkeleton->Object().IsActive()) return rewardSkeleton->PlayAttack();
    UIMgr::ShowUI("MapObjectMsgUI", evolutionData.addItem.id);
}

void EvolutionShowMonsterInterface::GuideAnimation() {
    parAdvance->SetActive(true);
    // Joined in the same order as in `LaySlots`, so that icon `i` starts from the slot that shows
    // `needs[i]`.
    std::vector<Recipe::Item> needs = evolutionData.biologicalList;
    std::ranges::copy(evolutionData.materailList, std::back_inserter(needs));
    for (std::size_t i = 0; i < std::min(needs.size(), monsterShowList.size()); ++i) {
        AnimMgr::PlayTipFlyAnimation({.startPos = monsterShowList[i]->icon->Object().Position(),
                                      .iconName = TextOf(needs[i].id),
                                      .endPos = rewardIcon->Object().Position(),
                                      .callback = [](TipFly& icon) { icon.Object().SetActive(false); },
                                      .count = 1});
    }
}

void EvolutionShowMonsterInterface::GuideHide() {
    parAdvance->SetActive(false);
}

// --- evolving

void EvolutionShowMonsterInterface::Evolve() {
    // Any other command, such as 0, makes the panel a mere display.
    if (cmdId != CmdProto::EvolveMonster && cmdId != CmdProto::ActivityCmdActEvolveMonster) return;
    // One evolution at a time: the timer covers the flight, and the request covers the wait for
    // its answer.
    if (TimerMgr::IsTimerOpen(flightTimer) || evolving.IsWaiting()) return;
    // Count again before choosing, since `ShowEvolutionButton` reads only what the slots last
    // stored.
    LaySlots();
    const auto chosen = ChooseCreatures(evolutionData);
    // Both tests are needed. Two slots that each ask for one creature of the same kind are both
    // met by a single creature, and only `ChooseCreatures` notices that one is missing.
    if (!ShowEvolutionButton() || !chosen) return;

    SoundMgr::PlayEvolve();
    MapSceneMgr::ShowFullSceneMask();
    GuideAnimation();
    const Exchange exchange{cmdId, evolutionData, *chosen, callback};
    flightTimer = TimerMgr::OpenOneTimerWithSecond(kFlightSeconds, [this, exchange] { Send(exchange); });
}

void EvolutionShowMonsterInterface::Send(const Exchange& exchange) {
    std::vector<MapObject*> creatures;
    // Check all creatures before calling any away or sending anything, so that stopping here costs
    // the player nothing.
    for (const PooledRef<MapObject>& creature : exchange.removeList) {
        // stop if the creature is gone or was merged during the animation
        if (!creature || !IsAtHand(*creature)) return End();
        creatures.push_back(creature.Get());
    }
    CallAway(creatures);
    evolving.Send(exchange.cmdId, RequestFor(exchange.recipe, creatures), [this, exchange](const Answer<>& answer) {
        if (answer) Deliver(exchange);
        // Comes after `Deliver`, so that the slots show the reduced amounts, and before the
        // callback, which may hide the window around this panel.
        End();
        if (answer && exchange.callback) exchange.callback();
        // Only a refused recipe of an activity goes on from here. A lost answer does not tell
        // whether the evolution took place, so it is no reason to call the offer outdated.
        if (answer || answer.IsLost() || exchange.cmdId != CmdProto::ActivityCmdActEvolveMonster) return;
        SayThatItHasChanged(&ActivityTaskUIModel::SendServerToGetAllActivityData);
        UIMgr::HideUI("EvolutionActivityUI");
    });
}

// Works from the exchange alone and repeats on the client what the request asked for: it removes
// the creatures, deducts the amounts and hands out the result.
void EvolutionShowMonsterInterface::Deliver(const Exchange& exchange) {
    const Recipe& recipe = exchange.recipe;
    ReportSuccess(recipe, exchange.cmdId == CmdProto::ActivityCmdActEvolveMonster);
    for (const PooledRef<MapObject>& creature : exchange.removeList) {
        // A creature may have left the board while the answer was on its way; its reference is
        // then empty.
        if (creature) MapMgr::RemoveMapObjectEntity(*creature);
    }
    for (const auto& [id, count] : recipe.materailList) ComUtil::ChangeDirectModificationData(id, -count);
    for (const auto& [id, count] : recipe.biologicalList) {
        // deduct only currencies and bag items here: the creatures in this list were removed above
        if (IsDMDataID(id)) ComUtil::ChangeDirectModificationData(id, -count);
    }
    // One entry for each piece: a count of 3 gives the id three times. The count must not be
    // negative, as the cast would turn it into a huge size.
    std::vector<int> results(static_cast<std::size_t>(recipe.addItem.count), recipe.addItem.id);
    TrophyBallMgr::SendHome(results, TrophyBallMgr::MiddleOfView());
    UIMgr::ShowUI("EvolutionGetRewardUI", recipe.addItem.id);
}

// Also runs after a failure. It draws the recipe that the panel holds now, which need not be the
// one just carried out.
void EvolutionShowMonsterInterface::End() {
    GuideHide();
    LaySlots();
    MapSceneMgr::CloseFullSceneMask();
}
