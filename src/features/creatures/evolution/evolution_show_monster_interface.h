#pragma once

#include <functional>
#include <vector>

#include "core/time/owned_timer.h"
#include "engine/scene/component.h"
#include "engine/scene/pooled_ref.h"
#include "features/creatures/evolution/evolution_model.h"
#include "net/requests/request.h"

class Button;
class CreatureFigure;
class EvolutionMonsterShowItem;
class Image;
class Label;
class MapObject;
class SceneObject;

/// Shows one recipe and lets the player carry it out. Layout "EvolutionPanel".
class EvolutionShowMonsterInterface : public Component {
public:
    void Created() override;
    /// `command` is the id of the request that carries out the recipe, or 0 to only show the recipe.
    void InitData(int command, EvolutionMonsterShowInterfaceData recipe, std::function<void()> onSuccess);
    /// True if all requirements are met.
    bool ShowEvolutionButton() const;
    void GuideAnimation();
    void GuideHide();

    std::vector<Ref<EvolutionMonsterShowItem>> monsterShowList;
    std::vector<Ref<SceneObject>> addIconList;
    Ref<Image> qualityIcon, rewardIcon;
    Ref<CreatureFigure> rewardSkeleton;
    Ref<Label> rewardNameText;
    Ref<Button> EnvloveButton, clickSkeletonButton;
    Ref<SceneObject> parAdvance;

private:
    /// The data of an evolution in progress, copied because the panel may already show another recipe.
    struct Exchange {
        int cmdId = 0;
        EvolutionMonsterShowInterfaceData recipe;
        std::vector<PooledRef<MapObject>> removeList;
        std::function<void()> callback;
    };

    std::size_t SlotsInUse() const;
    void ShowResult();
    void LaySlots();
    void OnMonsterActionButtonClick();
    void Evolve();
    void Send(const Exchange& exchange);
    void Deliver(const Exchange& exchange);
    void End();

    int cmdId = 0;
    EvolutionMonsterShowInterfaceData evolutionData;
    std::function<void()> callback;
    OwnedTimer flightTimer;
    Request<> evolving;

    BOOST_DESCRIBE_CLASS(EvolutionShowMonsterInterface, (Component),
                         (monsterShowList, addIconList, qualityIcon, rewardIcon, rewardSkeleton, rewardNameText,
                          EnvloveButton, clickSkeletonButton, parAdvance),
                         (), ())
};
