#include "features/tutorial/tutorial_ui_data_editor.h"

#include "engine/scene/register.h"

static const RegisterClass<TutorialUIDataEditor> registration;
