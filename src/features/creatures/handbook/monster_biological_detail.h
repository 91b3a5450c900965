/*
 * Declares a panel that shows one creature at a time. The window calls `Init` to show a creature
 * and `InitName` after a rename, and the panel reports its change-name and OK buttons through two
 * events, so it needs no knowledge of the window. The widgets are public fields listed for
 * Boost.Describe, while the creature itself is kept in a private reference.
 */
#pragma once

#include <vector>

#include "config/row.h"
#include "core/scene/bindable_component.h"
#include "engine/base/event.h"
#include "engine/scene/pooled_ref.h"

class Button;
class CreatureFigure;
class Image;
class Label;
class MapObject;
class MonsterMsgReplaceSkinUI;
class SceneObject;
class YokeButtonItem;
struct MapObjectData;
struct MonsterAttributesData;

/// Shows one of the player's creatures with its values, its bonds and its skins. Layout "CreatureDetail".
class MonsterBiologicalDetail : public BindableComponent {
public:
    void Created() override;
    void Init(MapObject& creature);
    void InitName(const MapObject& creature);
    void RefreshSkin();

    // `MonsterHandbookUICtrl` answers the first by opening the rename panel and the second by
    // forgetting its current creature.
    Event<void()> Event_OnChangeNameButtonClick, Event_OnBiologicalDetailOKButtonClick;
    Ref<SceneObject> monsterPanel, msgBg;
    Ref<CreatureFigure> figure;
    std::vector<Ref<YokeButtonItem>> yokeList;
    Ref<MonsterMsgReplaceSkinUI> monsterMsgReplaceSkinUI;
    Ref<Button> changeNameButton, sellButton, biologicalDetailOKButton, useSkinButton, monsterMsgButton,
        monsterActionButton;
    Ref<Label> monsterTitleText, monsterLevelText, qualityText, monsterTypeText, monsterMsgText;
    Ref<Label> apValue, dragonPowerValue, fightingValue, attackValue, bloodValue, collectValue, buildValue, moveValue;
    Ref<Image> qualityImage, monsterTypeImage;

private:
    void ShowValues(const MonsterAttributesData& values);
    void ShowSkinChooser();
    void ShowDescription();
    void Close();

    PooledRef<MapObject> originMapObject;
    RowPtr<MapObjectData> shown;

    // Code that walks the described members sees just the names listed here, so a new widget field
    // has to be added to the list as well. The private fields are left out.
    BOOST_DESCRIBE_CLASS(MonsterBiologicalDetail, (BindableComponent),
                         (monsterPanel, msgBg, figure, yokeList, monsterMsgReplaceSkinUI, changeNameButton, sellButton,
                          biologicalDetailOKButton, useSkinButton, monsterMsgButton, monsterActionButton,
                          monsterTitleText, monsterLevelText, qualityText, monsterTypeText, monsterMsgText, apValue,
                          dragonPowerValue, fightingValue, attackValue, bloodValue, collectValue, buildValue, moveValue,
                          qualityImage, monsterTypeImage),
                         (), ())
};
