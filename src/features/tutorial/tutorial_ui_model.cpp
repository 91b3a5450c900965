#include "features/tutorial/tutorial_ui_model.h"

void TutorialUIModel::Init() {}  // STUB
