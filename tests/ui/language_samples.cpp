/*
 * Defines a window sample that opens the language choice for the game without a callback.
 */
#include "core/text/l10n_mgr.h"
#include "ui/dialogs/choose_language_ui.h"
#include "windows/window_sample.h"

static const WindowSample chooseLanguage{
    "ChooseLanguageUI",
    [] { UIMgr::ShowUI<ChooseLanguageUI>("ChooseLanguageUI")->RefreshUI(LanguageChoose::Game, nullptr); }};
