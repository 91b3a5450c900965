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

/// A row that shows one applicant.
class LeagueApplyItem : public Component {
public:
    void Show(const LeaguePlayerData& data);

    Ref<AvatarComponent> avatar;
    Ref<Label> nameText, levelText, trophyText;
    Ref<Button> agreeButton, refuseButton;

    BOOST_DESCRIBE_CLASS(LeagueApplyItem, (Component),
                         (avatar, nameText, levelText, trophyText, agreeButton, refuseButton), (), ())
};

/// Lets the leader and the vice leaders accept or refuse applicants.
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
    /// Ids of the applicants whose acceptance or refusal the server has not answered yet. Contains -1 while a request
    /// to refuse all applicants is waiting for its answer.
    std::set<int> interacting;

    BOOST_DESCRIBE_CLASS(LeagueApplyListPanel, (LeaguePopup), (applicantList, noneApply, refuseAllButton), (), ())
};
