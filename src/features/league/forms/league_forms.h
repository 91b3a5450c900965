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

/// The fields shared by the forms for founding and for editing an alliance. They write directly into the model's
/// `LeagueBaseData`, so a form that is opened again still shows the player's input. The form for editing loses this
/// input if new data of the alliance arrives while the form is closed.
class LeagueForm : public Component {
public:
    /// `copyCondition` must store the condition with the given index in the form's record. It is called when the player
    /// chooses a condition.
    void Initialize(EditLeagueIconPanel& icons, EditLeagueConditionPanel& conditions, void (*copyCondition)(int));
    void Show(LeaguePtr record);
    LeaguePtr Record() const { return data; }
    /// Copies the text of the announcement field into the record, and returns the record.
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

/// The form for founding an alliance, which costs diamonds.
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

/// The form in which the leader changes everything except the alliance's name.
class EditLeaguePanel : public LeaguePopup {
public:
    void Initialize();
    void ShowUI();
    /// Call this when new data of the alliance has arrived. Keeps the leader's unsaved changes while the form is open.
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

/// Welcomes the player to an alliance that was just founded or joined.
class JoinLeagueAnimationPanel : public LeaguePopup {
public:
    void ShowUI(std::string_view message);

    Ref<Label> messageText;
    Ref<Image> badgeImage;

    BOOST_DESCRIBE_CLASS(JoinLeagueAnimationPanel, (LeaguePopup), (messageText, badgeImage), (), ())
};
