#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "core/text/language_type.h"
#include "core/time/owned_timer.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "features/league/finding/league_item.h"
#include "features/league/league_records.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/lists/list_of.h"

class Button;
class Image;
class Label;
class QelWrapContent;
class TextInput;

/// Base class of the two tabs that list alliances. Handles the buttons of the rows, and makes the player wait a few
/// seconds between searches or refreshes.
class LeagueFinderPanel : public Component {
protected:
    void Listen(LeagueItem& row);
    virtual void Redraw() {}
    /// Loads the list again. Called if joining or applying has failed because the list is out of date.
    virtual void Reload() {}

    void StartRest();
    bool IsResting() const;
    /// Shows the seconds until the next search or refresh is allowed, or the text from `words` if it is allowed now.
    void ShowRest(Label& caption, std::string (*words)());

private:
    void Response_OnJionButtonClick(const LeagueBaseData& league);
    void Response_OnApplyButtonClick(const LeagueBaseData& league);
    void TellOfChange();

    Request<GameProto::Join_alliance_response> requestingJoinLeague;
    std::set<int> cacheSendApply;  ///< ids of the alliances to which an application is being sent
    OwnedTimer restTimer;
    std::optional<int> shownRest;

    BOOST_DESCRIBE_CLASS(LeagueFinderPanel, (Component), (), (), ())
};

/// Shows the alliances that the server recommends, three at a time.
class RecommendLeaguePanel : public LeagueFinderPanel {
public:
    void Initialize();
    void ShowUI();
    void RefreshRecommendList();
    void Step(float seconds) override;

    std::vector<Ref<LeagueItem>> recommendList;
    Ref<SceneObject> noneRecommended;
    Ref<Button> refreshButton;
    Ref<Label> refreshText, languageText;
    Ref<Image> languageFlag;

private:
    void Redraw() override;
    void Reload() override { RefreshRecommendList(); }
    void OnRefreshButtonClick();
    void RefreshRecommendListWithAnimation();

    LanguageTypeEnum currentLanguage{};
    Sequence refill;

    BOOST_DESCRIBE_CLASS(RecommendLeaguePanel, (LeagueFinderPanel),
                         (recommendList, noneRecommended, refreshButton, refreshText, languageText, languageFlag), (),
                         ())
};

/// Searches alliances by name.
class SearchLeaguePanel : public LeagueFinderPanel {
public:
    void Initialize();
    void ShowUI();
    void Step(float seconds) override;

    Ref<TextInput> searchInput;
    Ref<Button> searchButton, clearButton;
    Ref<Label> searchText;
    Ref<QelWrapContent> resultList;
    Ref<SceneObject> searchingAnimation, searchWheel;

private:
    void Redraw() override { results.Refresh(); }
    void Reload() override { OnSearchButtonClick(); }
    void OnSearchButtonClick();
    void ClientRequest_SearchLeague();
    void EndSearch();
    void ShowResults(const std::vector<LeaguePtr>& searchList);

    ListOf<LeagueItem, LeaguePtr> results;
    Request<GameProto::Search_alliance_response> search;
    bool canSearch = true;

    BOOST_DESCRIBE_CLASS(SearchLeaguePanel, (LeagueFinderPanel),
                         (searchInput, searchButton, clearButton, searchText, resultList, searchingAnimation,
                          searchWheel),
                         (), ())
};
