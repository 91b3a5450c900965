#pragma once

#include <functional>
#include <vector>

#include "core/text/language_type.h"
#include "ui/lists/qel_wrap_content_item.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class QelWrapContent;

/// A row with a language and its flag.
class LanguageItem : public QelWrapContentItem {
public:
    Event<void(LanguageTypeEnum)> Event_ChooseLanguage;

    void Created() override;
    void Show(LanguageTypeEnum newLanguage, LanguageChoose purpose);

    Ref<Image> countryIcon;
    Ref<Label> languageName;
    Ref<Button> chooseLanguage;
    Ref<SceneObject> mask;  ///< marks the language that is set for the game

private:
    LanguageTypeEnum language = LanguageTypeEnum::Chinese;

    BOOST_DESCRIBE_CLASS(LanguageItem, (QelWrapContentItem), (countryIcon, languageName, chooseLanguage, mask), (), ())
};

/// Lets the player choose a language, for the game or for an alliance. Show the window, then call `RefreshUI`.
class ChooseLanguageUI : public UIBase {
public:
    using Callback = std::function<void(LanguageTypeEnum)>;

    void OnCreate() override;
    void RefreshUI(LanguageChoose purpose, Callback whenChosen);

    Ref<QelWrapContent> scrollComponent;
    Ref<Button> closeButton;
    Ref<Label> title;
    Ref<SceneObject> outLineTran;

private:
    void FillRow(SceneObject& row, int index);
    void ChooseLanguage(LanguageTypeEnum language);

    std::vector<LanguageTypeEnum> languages;
    LanguageChoose currentChoose = LanguageChoose::Game;
    Callback callback;

    BOOST_DESCRIBE_CLASS(ChooseLanguageUI, (UIBase), (scrollComponent, closeButton, title, outLineTran), (), ())
};
