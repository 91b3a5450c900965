#pragma once

#include <functional>
#include <string>

/// Makes the next reconnect load the game's data again, instead of silently continuing the game. Call this if an answer
/// was lost, and the data on the server may have changed.
void ReloadAfterReconnect();
/// Closes the connection, so that the data is loaded again at once. Call this if the connection still works, for
/// example if the web server's answer was lost.
void ReloadNow(const std::string& reason);
/// Repeats a request after the next silent reconnect. Call this when its answer was lost. A plain function is repeated
/// only once, even if it was passed several times.
void AskAfterReconnect(std::function<void()> question);
void AskWhatWasLost();
/// Forgets the requests that wait to be repeated. Call this before a full load, which sends them anyway.
void ForgetLostQuestions();

/// While an object of this class exists, requests count as part of a load: if an answer is lost, the request is
/// repeated after a silent reconnect. The same holds for requests that are sent by the handlers of these answers.
class LoadQuestions {
public:
    explicit LoadQuestions(bool isLoading = true);
    ~LoadQuestions();
    LoadQuestions(const LoadQuestions&) = delete;
    LoadQuestions& operator=(const LoadQuestions&) = delete;
    static bool AreAsked();

private:
    bool outer;
};
