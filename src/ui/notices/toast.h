#pragma once

#include "engine/base/format.h"

/// Shows a text of the text table over the screen for a moment. The values replace its {0} and {1}.
void ShowToast(int textId, const FormatValue& first = "", const FormatValue& second = "");
