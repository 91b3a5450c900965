#include "features/social/chat_ui_model.h"
#include "game/kept.h"

static const Kept chat{[](Facts& facts) { facts["chat switches"] = TextOf(ChatUIModel::SwitchBits()); }};
