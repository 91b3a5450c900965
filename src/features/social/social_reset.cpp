/*
 * On sign-out, makes the chat, mail and leaderboard models forget their data; other moments change
 * nothing here.
 */
#include "core/app/feature_reset.h"
#include "features/social/chat_ui_model.h"
#include "features/social/leaderboard_model.h"
#include "features/social/mail_model.h"

void FeatureReset::Social(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    ChatUIModel::Forget();
    MailModel::Forget();
    LeaderboardModel::Forget();
}
