#pragma once

#include <string>

/// After the loss of something that changes what the server has: the game fetches its data anew, where it would else
/// reconnect silently and go on with what it has.
void ReloadAfterReconnect();
/// The same at once: the connection has outlived the loss, as that of an answer from the web.
void ReloadNow(const std::string& reason);
/// For what a silent reconnect can ask again: a question whose answer was lost. However often it was, it is asked once.
void AskAfterReconnect(void (*question)());
void AskWhatWasLost();
void ForgetLostQuestions();  ///< a full load asks them all
