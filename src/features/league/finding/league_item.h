#pragma once

#include "engine/scene/component.h"
#include "features/league/league_records.h"

class Button;
class Image;
class Label;

/// A row that shows an alliance. It has a button to join or to apply, unless the alliance is full or closed.
class LeagueItem : public Component {
public:
    void Initialize();
    void Show(const LeaguePtr& league);  ///< null hides the row

    Event<void(const LeagueBaseData&)> Event_OnAllianceIconClick, Event_OnApplyButtonClick, Event_OnJoinButtonClick;
    Ref<SceneObject> rowSheet;  ///< the whole row, which folds when the list changes
    Ref<SceneObject> trophyIcon, refuseMark;
    Ref<Image> badgeImage;
    Ref<Label> nameText, memberText, conditionText, applyText;
    Ref<Button> badgeButton, applyButton, joinButton;

private:
    void Raise(Event<void(const LeagueBaseData&)>& event);

    LeaguePtr data;

    BOOST_DESCRIBE_CLASS(LeagueItem, (Component),
                         (rowSheet, trophyIcon, refuseMark, badgeImage, nameText, memberText, conditionText, applyText,
                          badgeButton, applyButton, joinButton),
                         (), ())
};
