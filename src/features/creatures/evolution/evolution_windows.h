/*
 * Declares the windows that surround creature evolution: choosing a recipe, showing the result,
 * evolving through an activity and demonstrating it in the guide. They get their data in different
 * ways. The reward window takes an id as the argument of OnShow, while the activity window reads
 * static members that its opener fills beforehand.
 */
#pragma once

#include "core/time/owned_timer.h"
#include "engine/base/event.h"
#include "features/creatures/evolution/evolution_model.h"
#include "ui/windows/ui_base.h"

class Button;
class EvolutionShowMonsterInterface;
class EvolutionaryMonsterSelectInterface;
class Image;
class Label;
class SceneObject;
class Skeleton;

/// The evolution window: a list of recipes, and a panel for the selected one.
class EvolutionUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void RefreshUI();

    Ref<EvolutionShowMonsterInterface> showMonsterInterface;
    // Writes the choice into EvolutionModel before it raises Event_RefreshSelectItem, so a
    // listener reads the model and gets no index from the event.
    Ref<EvolutionaryMonsterSelectInterface> monsterSelectInterface;
    Ref<Label> matCountText;
    Ref<Button> materialTipButton, resultTipButton;

private:
    void ShowMaterial();

    // Boost.Describe sees only the names listed here, so a new field has to be added to the list
    // as well. The empty lists are for protected and private members, which is why ShowMaterial
    // doesn't appear.
    BOOST_DESCRIBE_CLASS(EvolutionUICtrl, (UIBase),
                         (showMonsterInterface, monsterSelectInterface, matCountText, materialTipButton,
                          resultTipButton),
                         (), ())
};

/// Shows the result of an evolution. The parameter is the id of the result.
class EvolutionGetRewardUICtrl : public UIBase {
public:
    // std::any keeps the exact type it was given. The caller must pass the id in the very type
    // that the implementation casts to, since any_cast doesn't convert between integer types.
    void OnShow(const std::any& param1) override;

    Ref<Label> levelText, nameText;
    Ref<Image> qualityIcon, rewardIconImage;
    Ref<Skeleton> monsterSkeleton;

    BOOST_DESCRIBE_CLASS(EvolutionGetRewardUICtrl, (UIBase),
                         (levelText, nameText, qualityIcon, rewardIconImage, monsterSkeleton), (), ())
};

/// Shows one recipe of an activity. Set the three static members before you open the window.
class EvolutionActivityUICtrl : public UIBase {
public:
    // One value for the whole program: each opener overwrites what the one before it left.
    static constinit inline EvolutionMonsterShowInterfaceData ShowData;
    // The handler outlives the click that installed it, so it has to own or check whatever it
    // captures.
    static constinit inline Event<void()> Event_EvolutionSuccess;
    static constinit inline int CMD = 0;

    void OnCreate() override;
    void OnShow() override;

    Ref<EvolutionShowMonsterInterface> showMonsterInterface;
    Ref<Button> resultTipButton;
    Ref<SceneObject> tipNoMatText, EnvloveButton;

private:
    void ShowWhetherPossible();

    BOOST_DESCRIBE_CLASS(EvolutionActivityUICtrl, (UIBase),
                         (showMonsterInterface, resultTipButton, tipNoMatText, EnvloveButton), (), ())
};

/// Demonstrates an evolution in the guide, without using anything up.
class EvolutionGudeUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;

    Ref<EvolutionShowMonsterInterface> showMonsterInterface;
    Ref<SceneObject> outLine, outLine2;
    Ref<Button> closeButton;
    Ref<Label> monster2NameText, monster2LevelText;
    Ref<Skeleton> monster2Skeleton;

private:
    void ShowRecipe();
    void ShowFlight();
    void ShowReward();
    // A step takes no arguments, so whatever it needs must be held in the window's members.
    void Later(void (EvolutionGudeUICtrl::*step)());
    void Close();

    OwnedTimer stepTimer;

    BOOST_DESCRIBE_CLASS(EvolutionGudeUICtrl, (UIBase),
                         (showMonsterInterface, outLine, outLine2, closeButton, monster2NameText, monster2LevelText,
                          monster2Skeleton),
                         (), ())
};
