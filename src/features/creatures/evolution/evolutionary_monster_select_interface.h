/*
 * Declares the rows, the tabs and the component that joins them. Clicks travel upwards: a tab
 * raises an event with its type, and the component turns it, or a tap on a row, into a selection
 * stored in EvolutionModel. It then raises an event without arguments.
 */
#pragma once

#include <vector>

#include "core/scene/bindable_component.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "features/creatures/evolution/evolution_model.h"
#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;
class MarketAvatarBox;
class QelWrapContent;
class SceneObject;

/// An entry in the list of recipes.
class EvolutionListItem : public QelWrapContentItem {
public:
    void Show(const EvolutionMonsterData& data);

    Ref<Button> selectButton;
    Ref<Image> icon;
    Ref<MarketAvatarBox> avatarBox;
    Ref<SceneObject> selectTip, readyDot;

    BOOST_DESCRIBE_CLASS(EvolutionListItem, (QelWrapContentItem), (selectButton, icon, avatarBox, selectTip, readyDot),
                         (), ())
};

/// A tab above the recipes.
class EvolutionSelectSwichItem : public BindableComponent {
public:
    // White at 70 percent opacity, which fades the icon without tinting it. The selected tab is
    // drawn at full opacity.
    static constexpr Color UnSelectColor{1, 1, 1, 0.7f};

    void Created() override;
    void InitData();

    Event<void(EvolutionSelectSwichType)> Event_SelectSwichItemBeClick;
    // Compared with EvolutionModel::CurrentSelectType, so each tab in selectSwichList needs a
    // value of its own.
    EvolutionSelectSwichType type = EvolutionSelectSwichType::None;
    Ref<SceneObject> tip, kuang;
    Ref<Image> icon;
    Ref<Button> clickButton;

    BOOST_DESCRIBE_CLASS(EvolutionSelectSwichItem, (BindableComponent), (type, tip, kuang, icon, clickButton), (), ())
};

/// The list of recipes in the evolution window, with its tabs.
class EvolutionaryMonsterSelectInterface : public Component {
public:
    void Created() override;
    void InitData();

    Event<void()> Event_RefreshSelectItem;
    Ref<QelWrapContent> monsterContent;
    std::vector<Ref<EvolutionSelectSwichItem>> selectSwichList;

private:
    void Select(int index);

    // Bound to monsterContent in Created, so InitData relies on Created having run.
    ListOf<EvolutionListItem, EvolutionMonsterData> recipes;

    BOOST_DESCRIBE_CLASS(EvolutionaryMonsterSelectInterface, (Component), (monsterContent, selectSwichList), (), ())
};
