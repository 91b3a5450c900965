#pragma once

#include "engine/base/format.h"

/// Lets a text of the text table float over the screen for a moment, with these values in its places.
void ShowToast(int textId, const FormatValue& first = "", const FormatValue& second = "");
