#include "engine/base/format.h"
#include "features/social/chat_ui_model.h"
#include "features/social/mail_data.h"
#include "features/social/mail_model.h"
#include "game/kept.h"

static const Kept chat{[](Facts& facts) { facts["chat switches"] = TextOf(ChatUIModel::SwitchBits()); }};

/// The server writes at any time, and a load brings what has come.
static const Kept mail{[](Facts& facts) {
    for (const auto& each : MailModel::MailDataList()) {
        if (each->isReceive && !each->rewardList.empty()) facts[Format("mail {0}", each->index)] = "claimed";
    }
}};
