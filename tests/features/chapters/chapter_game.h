#pragma once

#include <gmock/gmock.h>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/chapters/chapter_model.h"
#include "game/game.h"
#include "protocol/messages.h"

/// A veteran's game, with functions that play chapters.
class ChapterGame : public VeteranGame {
protected:
    static constexpr int kChallenge = 5;

    static const PlayerData& Player() { return PlayerModel::Data(); }
    static LocalChapterInfo& Record(int chapter) { return *ChapterModel::FindChapterInfo(chapter); }
    static ChapterState Status() { return ChapterModel::ChapterStatus(); }
    static void WaitForStatus(ChapterState state);
    /// Marks all chapters before `chapter` as passed, but only on the device, not on the server.
    static void PassAllBefore(int chapter);
    static void SetGems(int gems);

    /// Opens a chapter's panel, from the home map or the gallery.
    static void OpenPanel(int chapter);
    /// Starts a chapter and waits for its board.
    static void Enter(int chapter);
    /// Starts a chapter and waits until its clock runs. In a challenge, first goes through the dialogue and the
    /// countdown.
    static void Play(int chapter);
    static void ListenToTheGod();
    /// Goes on to the reward cards after a chapter has been won.
    static void GoToCards();
    static void LeaveCards();
    static void GoHome();
};
