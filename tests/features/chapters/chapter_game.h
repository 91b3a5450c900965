#pragma once

#include <gmock/gmock.h>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/chapters/chapter_model.h"
#include "game/game.h"
#include "protocol/messages.h"

/// A veteran on his ways through the chapters.
class ChapterGame : public VeteranGame {
protected:
    static constexpr int kChallenge = 5;

    static const PlayerData& Player() { return PlayerModel::Data(); }
    static LocalChapterInfo& Record(int chapter) { return *ChapterModel::FindChapterInfo(chapter); }
    static ChapterState Status() { return ChapterModel::ChapterStatus(); }
    static void WaitForStatus(ChapterState state);
    /// On the device only.
    static void PassAllBefore(int chapter);
    static void SetGems(int gems);

    /// From the home map or the gallery.
    static void OpenPanel(int chapter);
    /// Until its board is there.
    static void Enter(int chapter);
    /// Until it runs, past the talk and the countdown of a challenge.
    static void Play(int chapter);
    static void ListenToTheGod();
    /// From the won board to the cards.
    static void GoToCards();
    static void LeaveCards();
    static void GoHome();
};
