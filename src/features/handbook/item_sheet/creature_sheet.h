#pragma once

#include <map>
#include <string>

#include "engine/scene/component.h"

class Button;
class CreatureFigure;
class Image;
class Label;
class PolygonImage;
struct MapObjectData;
struct MonsterAttributesData;

/// The page of "MapObjectMsgUI" for creatures: the animated figure, the values and a diagram of the abilities.
class CreatureSheet : public Component {
public:
    /// `otherSkins` holds another player's skins by creature type; null for the player's own creatures. `ownName` is
    /// the name that the owner has given to the creature. If it is empty, the name of the skin or of the creature is
    /// shown.
    void Show(const MapObjectData& row, const std::string& ownName, const std::map<int, int>* otherSkins);

    void Created() override;

    Ref<CreatureFigure> monsterSkeleton;
    Ref<Button> actionButton;
    Ref<PolygonImage> radar;
    Ref<Image> typeIcon, rarityIcon;
    Ref<Label> monsterTitle, monsterDescribe, levelText, typeText, rarityText;
    Ref<Label> apValue, dragonPowerValue, fightingValue;
    Ref<Label> attackValue, bloodValue, collectValue, buildValue, moveValue;

private:
    void ShowValues(const MonsterAttributesData& values, float skinFactor);
    void ShowSkinTexts(const MapObjectData& row, int skinId);
    void OnMonsterActionButtonClick();

    BOOST_DESCRIBE_CLASS(CreatureSheet, (Component),
                         (monsterSkeleton, actionButton, radar, typeIcon, rarityIcon, monsterTitle, monsterDescribe,
                          levelText, typeText, rarityText, apValue, dragonPowerValue, fightingValue, attackValue,
                          bloodValue, collectValue, buildValue, moveValue),
                         (), ())
};
