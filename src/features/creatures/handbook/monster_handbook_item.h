/*
 * Declares a list card that shows one creature and passes taps on to its owner. The window adds
 * its handlers once when a row is created, and `Init` runs when the row is bound to a creature.
 * The card finds out what can merge, but leaves the merge itself to the handler.
 */
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/pooled_ref.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class CommonItemFrame;
class Image;
class Label;
class MapObject;
class SceneObject;

/// The card of one creature in the handbook.
class MonsterHandbookItem : public QelWrapContentItem {
public:
    void Created() override;
    void Init(const PooledRef<MapObject>& creature);

    /// Raised when the player taps the merge button. Passes the creatures to merge.
    Event<void(const std::vector<MapObject*>&)> Event_OnMergeButtonClick;
    Event<void(MapObject&)> Event_OnItemButtonClick;
    Ref<CommonItemFrame> itemFrame;
    Ref<Image> rarityIcon, monsterImage, mergeButtonImage;
    Ref<Label> rarityText, nameText, levelText, dragonPowerText, fightingText, mergeText;
    Ref<SceneObject> decoration, powers, stationedTip;
    Ref<Button> itemButton, mergeButton;
    std::vector<Ref<Image>> yokeList;

private:
    void ShowMergeGroup();

    // May be empty after the creature is gone, so test it before use.
    PooledRef<MapObject> mapObject;

    BOOST_DESCRIBE_CLASS(MonsterHandbookItem, (QelWrapContentItem),
                         (itemFrame, rarityIcon, monsterImage, mergeButtonImage, rarityText, nameText, levelText,
                          dragonPowerText, fightingText, mergeText, decoration, powers, stationedTip, itemButton,
                          mergeButton, yokeList),
                         (), ())
};
