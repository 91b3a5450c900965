/*
 * Declares the popup lists in which a form lets the player choose a badge or a condition. The base
 * class keeps the current index and the callback, and the derived panels override `Mark` and
 * `Fill` to connect it to their own entries.
 */
#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "features/league/league_popup.h"
#include "features/league/league_records.h"
#include "ui/lists/list_of.h"

class Button;
class Image;
class Label;
class QelWrapContent;

/// A list entry that shows one badge to choose.
class LeagueIconItem : public Component {
public:
    void Show(const LeagueIconItemData& data);

    Ref<Image> badgeImage;
    Ref<SceneObject> chosenMark;
    Ref<Button> itemButton;

    BOOST_DESCRIBE_CLASS(LeagueIconItem, (Component), (badgeImage, chosenMark, itemButton), (), ())
};

/// A list entry that shows one condition for joining.
class LeagueConditionItem : public Component {
public:
    void Show(const LeagueConditionItemData& data);

    Ref<SceneObject> trophyIcon, chosenMark;
    Ref<Label> describeText;
    Ref<Button> itemButton;

    BOOST_DESCRIBE_CLASS(LeagueConditionItem, (Component), (trophyIcon, chosenMark, describeText, itemButton), (), ())
};

/// A popup list over a form. Tapping an entry chooses it and closes the list.
class LeagueChooser : public LeaguePopup {
public:
    // `index` is the entry to mark as current. `chosen` gets the index of the tapped entry after
    // the list has been hidden, and is replaced at each call.
    void ShowUI(int index, std::function<void(int)> chosen);

    Ref<QelWrapContent> choiceList;

protected:
    // Called with false for the previous entry and then with true for the new one, possibly with
    // the same index.
    virtual void Mark(int /*index*/, bool /*isSelected*/) {}
    // Called after the popup has appeared and the marks are set.
    virtual void Fill() {}
    // Derived classes call this when an entry is tapped.
    void Choose(int index);

private:
    // The entry to unmark at the next change.
    int currentIndex = 0;
    std::function<void(int)> callback;

    BOOST_DESCRIBE_CLASS(LeagueChooser, (LeaguePopup), (choiceList), (), ())
};

// Chooses a badge by its index in the list of icons.
class EditLeagueIconPanel : public LeagueChooser {
public:
    void Initialize();

private:
    void Mark(int index, bool isSelected) override;
    void Fill() override;

    ListOf<LeagueIconItem, LeagueIconItemData> icons;

    BOOST_DESCRIBE_CLASS(EditLeagueIconPanel, (LeagueChooser), (), (), ())
};

// Chooses a condition. Its entries carry a type and a value, which are turned into an index before
// being reported.
class EditLeagueConditionPanel : public LeagueChooser {
public:
    void Initialize();

private:
    void Mark(int index, bool isSelected) override;
    void Fill() override;

    ListOf<LeagueConditionItem, LeagueConditionItemData> conditions;

    BOOST_DESCRIBE_CLASS(EditLeagueConditionPanel, (LeagueChooser), (), (), ())
};
