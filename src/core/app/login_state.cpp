/*
 * Stores the login state that the client shares, and guards two of its transitions: a final
 * disconnect status is not overwritten by `TryChangeStatus`, and a new loading step is announced
 * to listeners.
 */
#include "core/app/login_state.h"

constinit std::shared_ptr<AccountData> LoginState::userAccount;
constinit std::atomic<int> LoginState::userID = 0;
constinit ActionAfterConnected LoginState::ActionAfterConnectedType = ActionAfterConnected::None;
constinit std::atomic<DisconnectStatus> LoginState::StatusWhenDisconnected = DisconnectStatus::BeforeLogin;
constinit bool LoginState::IsFirstLogin = true;
constinit bool LoginState::isRegisterLoginFirstLoadBaseCamp = false;
std::string LoginState::registerVersion;
constinit LoadingSliderTextType LoginState::loadingSliderTextType = LoadingSliderTextType::None;
constinit Event<void(LoadingSliderTextType)> LoginState::Event_ChangeLoadingSliderTextType;
constinit Event<void(GameProto::Platform_type)> LoginState::Event_BindThirdpartySucceed;

bool LoginState::TryChangeStatus(DisconnectStatus next) {
    DisconnectStatus status = StatusWhenDisconnected;
    // A failed exchange puts the current value into `status`, so the check runs again. If another
    // thread sets `Rollback` in between, this returns false instead of replacing it.
    do {
        if (status == DisconnectStatus::SignOut || IsEndedByServer(status)) return false;
    } while (!StatusWhenDisconnected.compare_exchange_weak(status, next));
    return true;
}

void LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType newType) {
    // Stored before the event, so that listeners can already read the new step.
    loadingSliderTextType = newType;
    Event_ChangeLoadingSliderTextType(newType);
}
