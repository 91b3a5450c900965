#pragma once

#include "engine/text/label.h"

/// A text whose links the player can press; every label is one.
using HyperlinkText = Label;
