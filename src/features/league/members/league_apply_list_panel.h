#pragma once

#include <set>

#include "engine/scene/component.h"
#include "features/league/league_popup.h"
#include "features/league/league_records.h"
#include "ui/lists/list_of.h"

class AvatarComponent;
class Button;
class Label;
class QelWrapContent;

/// Somebody who wants to join.
class LeagueApplyItem : public Component {
public:
    void Show(const LeaguePlayerData& data);

    Ref<AvatarComponent> avatar;
    Ref<Label> nameText, levelText, trophyText;
    Ref<Button> agreeButton, refuseButton;

    BOOST_DESCRIBE_CLASS(LeagueApplyItem, (Component),
                         (avatar, nameText, levelText, trophyText, agreeButton, refuseButton), (), ())
};

/// Where the leader and the vice leaders let applicants in or turn them down.
class LeagueApplyListPanel : public LeaguePopup {
public:
    void Initialize();
    void ShowUI();
    void RefreshContent();

    Ref<QelWrapContent> applicantList;
    Ref<Label> noneApply;
    Ref<Button> refuseAllButton;

private:
    void Agree(int userId);
    void Refuse(int userId);
    void OnRefuseAllButtonClick();

    ListOf<LeagueApplyItem, LeaguePlayerData> applicants;
    std::set<int> interacting;  ///< those about whom a request is on its way

    BOOST_DESCRIBE_CLASS(LeagueApplyListPanel, (LeaguePopup), (applicantList, noneApply, refuseAllButton), (), ())
};
