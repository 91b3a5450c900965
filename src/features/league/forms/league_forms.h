#pragma once

#include <string_view>

#include "engine/scene/component.h"
#include "features/league/league_popup.h"
#include "features/league/league_records.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

class Button;
class EditLeagueConditionPanel;
class EditLeagueIconPanel;
class Image;
class Label;
class TextInput;

/// The lines that founding and editing share. They change the model's record in place, so what the player chose is
/// still there when he comes back.
class LeagueForm : public Component {
public:
    /// `copyCondition` puts the condition of an index into the record.
    void Initialize(EditLeagueIconPanel& icons, EditLeagueConditionPanel& conditions, void (*copyCondition)(int));
    void Show(LeaguePtr record);
    LeaguePtr Record() const { return data; }
    /// The record, with what stands in the text field now.
    LeagueBaseData& Filled();

    Ref<Image> badgeImage, languageFlag;
    Ref<SceneObject> trophyIcon;
    Ref<Label> conditionText, approvalText, languageText;
    Ref<Button> iconButton, conditionButton, approvalButton;
    Ref<TextInput> announcementInput;

private:
    void Redraw();
    void ChooseIcon(int index);
    void ToggleApproval();

    LeaguePtr data;

    BOOST_DESCRIBE_CLASS(LeagueForm, (Component),
                         (badgeImage, languageFlag, trophyIcon, conditionText, approvalText, languageText, iconButton,
                          conditionButton, approvalButton, announcementInput),
                         (), ())
};

/// Founds an alliance, for diamonds.
class CreateLeaguePanel : public Component {
public:
    void Initialize();
    void ShowUI();

    Ref<LeagueForm> form;
    Ref<TextInput> nameInput;
    Ref<Button> createButton, clearButton;
    Ref<Label> createText;
    Ref<EditLeagueIconPanel> iconPanel;
    Ref<EditLeagueConditionPanel> conditionPanel;

private:
    void RefreshCreateButton();
    void OnCreateButtonClick();

    Request<GameProto::Create_alliance_response> interacting;

    BOOST_DESCRIBE_CLASS(CreateLeaguePanel, (Component),
                         (form, nameInput, createButton, clearButton, createText, iconPanel, conditionPanel), (), ())
};

/// Lets the leader change all but the name.
class EditLeaguePanel : public LeaguePopup {
public:
    void Initialize();
    void ShowUI();
    /// What he has changed so far outlives new data of the alliance.
    void KeepDraft();

    Ref<LeagueForm> form;
    Ref<Label> nameText;
    Ref<Button> modifyButton;
    Ref<EditLeagueIconPanel> iconPanel;
    Ref<EditLeagueConditionPanel> conditionPanel;

private:
    void OnModifyButtonClick();

    BOOST_DESCRIBE_CLASS(EditLeaguePanel, (LeaguePopup), (form, nameText, modifyButton, iconPanel, conditionPanel), (),
                         ())
};

/// Greets the player in the alliance that he has founded or joined.
class JoinLeagueAnimationPanel : public LeaguePopup {
public:
    void ShowUI(std::string_view message);

    Ref<Label> messageText;
    Ref<Image> badgeImage;

    BOOST_DESCRIBE_CLASS(JoinLeagueAnimationPanel, (LeaguePopup), (messageText, badgeImage), (), ())
};
