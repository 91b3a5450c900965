#pragma once

/// Lets a text of the text table float over the screen for a moment.
void ShowToast(int textId);
