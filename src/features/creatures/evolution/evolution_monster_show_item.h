#pragma once

#include <string_view>

#include "config/row.h"
#include "engine/scene/component.h"
#include "features/creatures/evolution/evolution_model.h"

class Button;
class CommonItemFrame;
class Image;
class Label;
class SceneObject;
struct MapObjectData;

/// Shows one requirement of a recipe, and how much of it the player has.
class EvolutionMonsterShowItem : public Component {
public:
    using Item = EvolutionMonsterShowInterfaceData::Item;
    static constexpr std::string_view InsufficientColor = "badOnDark", NorColor = "#f2f3e4";

    void Created() override;
    /// `creature` is the row of the required creature, or null for a material.
    void InitData(RowPtr<MapObjectData> creature, Item need);
    bool canShow() const { return isMet; }

    Ref<CommonItemFrame> itemFrame;
    Ref<Image> icon;
    Ref<SceneObject> satisfiedTip, dimMask;
    Ref<Label> countText, levelText;
    Ref<Button> clickButton;

private:
    void ShowCount();

    RowPtr<MapObjectData> data;
    Item item;
    bool isMet = false;

    BOOST_DESCRIBE_CLASS(EvolutionMonsterShowItem, (Component),
                         (itemFrame, icon, satisfiedTip, dimMask, countText, levelText, clickButton), (), ())
};
