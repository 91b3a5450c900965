#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "ui/lists/list_of.h"

class Button;
class Image;
class Label;
class QelWrapContent;
class SceneObject;

/// One skin of a creature, with the button to wear it.
class MonsterMsgReplaceSkinItem : public Component {
public:
    void Show(const SkinPtr& data);

    Ref<Label> skinNameText;
    Ref<Image> iconImage;
    Ref<Button> loadButton;
    Ref<SceneObject> useText, noHasText;

    BOOST_DESCRIBE_CLASS(MonsterMsgReplaceSkinItem, (Component),
                         (skinNameText, iconImage, loadButton, useText, noHasText), (), ())
};

/// The list of all skins of a creature type, in the window with the creature's details.
class MonsterMsgReplaceSkinUI : public Component {
public:
    void Created() override;
    void ShowUI(int monsterType, int level);

    Event<void()> Event_UseOneSkin, Event_CloseReplaceSkinUI;
    Ref<Label> skinDesText;
    Ref<Button> closeButton;
    Ref<QelWrapContent> lookList;

private:
    void Wear(const SkinPtr& skin);

    ListOf<MonsterMsgReplaceSkinItem, SkinPtr> dataList;

    BOOST_DESCRIBE_CLASS(MonsterMsgReplaceSkinUI, (Component), (skinDesText, closeButton, lookList), (), ())
};
