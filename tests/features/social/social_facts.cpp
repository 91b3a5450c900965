#include "core/app/is_in.h"
#include "engine/base/format.h"
#include "features/social/chat_ui_model.h"
#include "features/social/mail_data.h"
#include "features/social/mail_model.h"
#include "game/kept.h"

static const Kept chat{Kept::Loose, [](Facts& facts) { facts["chat switches"] = TextOf(ChatUIModel::SwitchBits()); }};

/// Reads the mail, but not during a chapter, because a restart there does not load the mail.
static void ReadMail(Facts& facts) {
    if (IsIn(GameState::LevelModel)) return;
    for (const auto& each : MailModel::MailDataList()) {
        if (!each->rewardList.empty()) facts[Format("mail {0}", each->index)] = each->isReceive ? "claimed" : "waits";
    }
}
static const Kept mail{Kept::Fetched, &ReadMail};
