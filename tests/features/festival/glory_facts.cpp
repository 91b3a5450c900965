/*
 * Describes the state of the running festival in short texts under fixed names, gathered from four
 * static models and handed over through a Kept object.
 */
#include "engine/base/format.h"
#include "features/festival/major_festival_glory_model.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "game/kept.h"

static void ReadGloryFestival(Facts& facts) {
    using Festival = MajorFestivalsModel;
    using Pass = MajorFestivalGloryModel;
    using Lottery = MajorFestivalsLotteryModel;
    using Chapters = MajorFestivalsChapterModel;
    // Without an open festival no entry is written at all, so the models' leftover values cannot
    // appear.
    if (!Festival::IsActivityOpen()) return;
    // Leave out the score at the highest level, where the client no longer sends it to the server.
    const int score = Festival::FestivalsLevel() < Festival::MaxLevel() ? Festival::Integral() : 0;
    facts["festival level"] = Format("{0}, score {1}", Festival::FestivalsLevel(), score);
    // A player without the glory pass gets -1, which differs from the 0 of a pass whose rewards
    // are still unclaimed.
    facts["festival pass"] =
        Format("free {0}, glory {1}", Pass::ReceiveFreeLevel(), Pass::GloryPlayer() ? Pass::ReceiveGloryLevel() : -1);
    facts["festival tickets"] = TextOf(Lottery::TicketMount());
    facts["festival luck"] = Format("{0}, stage {1}", Lottery::LotteryCount(), Lottery::StageReceivedCount());
    facts["festival chapter"] = Format("{0}{1}", Chapters::CurrentChapterIndex(), Chapters::IsCache() ? ", saved" : "");
}
static const Kept gloryFestival{Kept::Fetched, &ReadGloryFestival};
