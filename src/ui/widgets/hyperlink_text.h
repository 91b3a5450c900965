#pragma once

#include "engine/text/label.h"

/// A text with links that the player can press. Every label supports them.
using HyperlinkText = Label;
