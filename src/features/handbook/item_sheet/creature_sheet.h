#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
class PolygonImage;
class Skeleton;
class SkeletonPlan;
struct MapObjectData;
struct MonsterAttributesData;

/// The page of "MapObjectMsgUI" for a creature: its living figure, its values and a diagram of its abilities.
class CreatureSheet : public Component {
public:
    /// The figure of a creature in this skin, for any window.
    static std::shared_ptr<SkeletonPlan> PlanOf(int creatureId, int skinId);

    /// `otherSkins` are those of another player, by creature type; null for the player's own creature. An empty name
    /// leaves that of the table.
    void Show(const MapObjectData& row, const std::string& ownName, const std::map<int, int>* otherSkins);

    void Created() override;

    Ref<Skeleton> monsterSkeleton;
    Ref<Button> actionButton;
    Ref<PolygonImage> radar;
    Ref<Image> typeIcon, rarityIcon;
    Ref<Label> monsterTitle, monsterDescribe, levelText, typeText, rarityText;
    Ref<Label> apValue, dragonPowerValue, fightingValue;
    Ref<Label> attackValue, bloodValue, collectValue, buildValue, moveValue;

private:
    void ShowFigure(int creatureId, int skinId);
    void ShowValues(const MonsterAttributesData& values, float skinFactor);
    void ShowSkinTexts(const MapObjectData& row, int skinId);
    void OnMonsterActionButtonClick();
    void AnimationCompleted(const std::string& animation);

    bool isPlayingAttackAnimation = false;
    Tween floatingTweener;

    BOOST_DESCRIBE_CLASS(CreatureSheet, (Component),
                         (monsterSkeleton, actionButton, radar, typeIcon, rarityIcon, monsterTitle, monsterDescribe,
                          levelText, typeText, rarityText, apValue, dragonPowerValue, fightingValue, attackValue,
                          bloodValue, collectValue, buildValue, moveValue),
                         (), ())
};
