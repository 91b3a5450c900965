/*
 * Prepares what follows a lost connection: either a status that leads to a full load, or a list of
 * questions to repeat. `AskAfterReconnect` fills the list, and `AskWhatWasLost` runs it with
 * `LoadQuestions` on, so the repeated requests can be repeated again.
 */
#include "net/requests/reload_after_reconnect.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "account/notices/re_connect_ui.h"
#include "core/app/login_state.h"
#include "net/net_mgr.h"

namespace {
using LostQuestion = std::function<void()>;

std::vector<LostQuestion>& LostQuestions() {
    static std::vector<LostQuestion> questions;
    return questions;
}

using Function = void (*)();
Function FunctionOf(const LostQuestion& question) {
    // Null for lambdas, which can't be compared and so are never dropped as duplicates.
    const Function* function = question.target<Function>();
    return function ? *function : nullptr;
}

constinit bool isLoading = false;
}  // namespace

void ReloadAfterReconnect() {
    using enum DisconnectStatus;
    // Any other status stays as it is, and so does the error text.
    for (auto status : {NormalPlayGaming, AppStayTooLongInBackground}) {
        if (LoginState::StatusWhenDisconnected.compare_exchange_strong(status, SocketClosedWhenSending))
            ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::CONNECTION_LOST;
    }
}

void ReloadNow(const std::string& reason) {
    ReloadAfterReconnect();
    NetMgr::CloseConnect(reason);
}

void AskAfterReconnect(LostQuestion question) {
    const Function function = FunctionOf(question);
    if (function && std::ranges::count(LostQuestions(), function, &FunctionOf) > 0) return;
    LostQuestions().push_back(std::move(question));
}
void AskWhatWasLost() {
    const LoadQuestions questions;
    // Empties the list before the loop, because a question that fails at once adds itself again.
    for (const LostQuestion& ask : std::exchange(LostQuestions(), {})) ask();
}
void ForgetLostQuestions() {
    LostQuestions().clear();
}

LoadQuestions::LoadQuestions(bool isLoading) : outer(std::exchange(::isLoading, isLoading)) {}
LoadQuestions::~LoadQuestions() {
    ::isLoading = outer;
}
bool LoadQuestions::AreAsked() {
    return ::isLoading;
}
