#pragma once

#include <gmock/gmock.h>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/chapters/chapter_model.h"
#include "game/game.h"
#include "protocol/messages.h"

/// A veteran's game, with the steps that lead through the chapters.
class ChapterGame : public VeteranGame {
protected:
    static constexpr int kChallenge = 5;

    static const PlayerData& Player() { return PlayerModel::Data(); }
    static LocalChapterInfo& Record(int chapter) { return *ChapterModel::FindChapterInfo(chapter); }
    static ChapterState Status() { return ChapterModel::ChapterStatus(); }
    static void WaitForStatus(ChapterState state);
    /// Marks the chapters before this one as passed, on the device only.
    static void PassAllBefore(int chapter);
    static void SetGems(int gems);

    /// Opens a chapter's panel, from the home map or the gallery.
    static void OpenPanel(int chapter);
    /// Starts a chapter and waits for its board.
    static void Enter(int chapter);
    /// Starts a chapter and waits until it runs. In a challenge, that is after the dialogue and the countdown.
    static void Play(int chapter);
    static void ListenToTheGod();
    /// Goes from the won board to the reward cards.
    static void GoToCards();
    static void LeaveCards();
    static void GoHome();
};
