#pragma once

#include <functional>
#include <string>

/// Makes the next reconnect load the game again, instead of continuing it. Call this if a request was lost that the
/// server may have carried out.
void ReloadAfterReconnect();
/// Closes the connection. The game is loaded again when the player reconnects.
void ReloadNow(const std::string& reason);
/// Calls `question` after the next silent reconnect. Use this to repeat a request whose answer was lost. A plain
/// function is called only once, even if it was passed several times.
void AskAfterReconnect(std::function<void()> question);
void AskWhatWasLost();
/// Forgets the requests that were passed to `AskAfterReconnect`. Call this before a full load, which sends them anyway.
void ForgetLostQuestions();

/// Keep an object of this class while you send requests for data. If their answers are lost, these requests are sent
/// again after a silent reconnect, and so are those that the answers' handlers send. An object with `isLoading` false
/// switches this off instead.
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
