#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class CommonItemFrame;
class Image;
class Label;
class QelWrapContent;
class SceneObject;

/// One skin in the list of all skins.
class MonsterSkinItem : public Component {
public:
    void Created() override;
    void Show(const SkinPtr& skin, int placeInRow);

    /// passes the skin's index in its row; -1 if the player does not own the skin
    Event<void(int)> Event_OnItemButtonClick;
    Ref<Label> skinNameText;
    Ref<CommonItemFrame> skinCommonItem;
    Ref<Image> monsterSkinImage, monsterImage, rarityImage;
    Ref<Button> itemButton;
    Ref<SceneObject> choiceFrame, useText;

private:
    SkinPtr data;
    int place = 0;

    BOOST_DESCRIBE_CLASS(MonsterSkinItem, (Component),
                         (skinNameText, skinCommonItem, monsterSkinImage, monsterImage, rarityImage, itemButton,
                          choiceFrame, useText),
                         (), ())
};

/// A row of skins, with the story of the selected skin below it.
class MonsterSubSkinItem : public QelWrapContentItem {
public:
    static Vec2 SizeOf(const MonsterSkinUIData& row);

    void Created() override;
    void Show(const MonsterSkinUIData& row);

    Event<void(int row, int place)> Event_ChoiceOneSkinIndex;
    Event<void(const MonsterSkinUIData&)> Event_UseSkinButtonClickHandler, Event_UseDefaultButtonClickHandler;
    std::vector<Ref<MonsterSkinItem>> cells;
    Ref<SceneObject> heroChoiceSkin, arrow;
    Ref<Image> storyImage;
    Ref<Label> skinDesText;
    Ref<Button> useSkinButton, useDefaultButton;

private:
    MonsterSkinUIData data;

    BOOST_DESCRIBE_CLASS(MonsterSubSkinItem, (QelWrapContentItem),
                         (cells, heroChoiceSkin, arrow, storyImage, skinDesText, useSkinButton, useDefaultButton), (),
                         ())
};

/// The page of the handbook that lists all skins.
class MonsterSkinUICtrl : public Component {
public:
    void Created() override;
    void Init();

    Ref<QelWrapContent> skinList;

private:
    void Select(int row, int place);

    ListOf<MonsterSubSkinItem, MonsterSkinUIData> rows;

    BOOST_DESCRIBE_CLASS(MonsterSkinUICtrl, (Component), (skinList), (), ())
};
