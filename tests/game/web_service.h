#pragma once

#include "engine/device/web.h"
#include "game/game.h"
#include "server/feature.h"
#include "server/game_server.h"

/// Delivers the web request that `send` makes, but loses the answer. The client repeats the request two seconds later.
inline void LoseWebAnswer(const std::function<void()>& send) {
    WebCall unanswered;
    WebRequest::AnswerWith([&](const WebCall& call) {
        unanswered = call;
        return WebAnswer{};
    });
    send();
    Game::Wait(1);
    WebRequest::AnswerWith(nullptr);
    EXPECT_TRUE(WebRequest::SendAndWait(unanswered).IsGood());
}

/// Waits until `hasBooked` returns true for the server's data. The client may not have received the answer yet.
inline void UntilWebHasBooked(bool (*hasBooked)(Server::Call&)) {
    Game::Until("the booking", [=] {
        bool isBooked = false;
        Game::Server().Visit([&](Server::Call& call) { isBooked = hasBooked(call); });
        return isBooked;
    });
}
