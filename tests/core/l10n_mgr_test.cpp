/*
 * Checks how texts are looked up by id and by their Chinese wording, first in the default language
 * and then with English put in place of Chinese. The lookups go through static functions of
 * L10NMgr, so both tests of it point Folders::content at the game's content and call Init
 * themselves. The remaining tests work on rows directly and make sure that ids are unique and that
 * both languages are filled in.
 */
#include "core/text/l10n_mgr.h"

#include <gmock/gmock.h>

#include <set>

#include "config/rows/player_rows.h"
#include "core/text/text_data_set.h"
#include "core/text/word_for_word.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "storage/player_profile.h"

using testing::ElementsAre;

TEST(Texts, AreChineseByDefault) {
    Folders::content = SOURCE_DIR "/content";
    EXPECT_EQ(L10NMgr::GetText(20300013), "") << "nothing is loaded yet, which is no fault";
    L10NMgr::Init();
    EXPECT_EQ(L10NMgr::GetText(20300013), "确定");
    EXPECT_EQ(L10NMgr::GetText("20300013"), "20300013") << "a text stays as it is";
    EXPECT_THAT(L10NMgr::ValidLanguageList(), ElementsAre(LanguageTypeEnum::Chinese, LanguageTypeEnum::English));
    L10NMgr::ReInit();
    EXPECT_THAT(L10NMgr::AllLanguageList(), ElementsAre(LanguageTypeEnum::Chinese));
    EXPECT_EQ(L10NMgr::GetCurrentCountryName(), "简体中文");
    EXPECT_EQ(InGameLanguage("积分不足"), "积分不足");
    L10NMgr::SetGameLanguageType(LanguageTypeEnum::English);
    EXPECT_EQ(PlayerProfile::LoadGameLanguageType(), static_cast<int>(LanguageTypeEnum::English));
    EXPECT_EQ(L10NMgr::GetGameLanguageType(), LanguageTypeEnum::Chinese) << "the choice is only kept";
    // Covers all the calls above, including the lookup before Init. The unknown id 1 below is the
    // first one that may log a failure.
    EXPECT_TRUE(TakeLoggedFailures().empty());
    EXPECT_EQ(L10NMgr::GetText(1), "");
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::HasSubstr("TextTableData中数据表中不包含此ID1")));
}

TEST(Texts, CanBeReadInAnotherLanguage) {
    Folders::content = SOURCE_DIR "/content";
    try {
        // The refusal has to name the languages that do exist, which the handler reads from the
        // message.
        L10NMgr::UseInPlaceOfChinese("Latin");
        ADD_FAILURE() << "a language without texts was accepted";
    } catch (const std::invalid_argument& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr("Chinese, English,"));
    }
    L10NMgr::UseInPlaceOfChinese("English");
    L10NMgr::Init();
    EXPECT_EQ(L10NMgr::GetText(20300013), "OK");
    EXPECT_EQ(InGameLanguage("积分不足"), "Not Enough Points");
    EXPECT_EQ(InGameLanguage("小明"), "小明") << "a player's name is not translated";
    EXPECT_EQ(L10NMgr::SavedLanguageType(), LanguageTypeEnum::Chinese) << "the player's own choice stays";
}

TEST(Texts, UseTheFirstOfTwoRowsWithTheSameId) {
    // A repeated id must neither replace the first row nor pass in silence, so "one" wins and one
    // failure is logged.
    TextDataSet texts({{.id = 5, .CN = "one"}, {.id = 5, .CN = "two"}});
    EXPECT_EQ(texts.GetDataByID(5)->CN, "one");
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::HasSubstr("TextTableData表中Id5重复")));
}

namespace {
/// Returns all rows of the text table, which is split into several files.
std::vector<TextTableData> AllRows() {
    Folders::content = SOURCE_DIR "/content";
    std::vector<TextTableData> rows;
    // The type passed here is what makes the static_cast below valid, because each loaded file is
    // then a TextDataSet.
    for (const AssetPtr& file : LoadFolder("texts", typeid(TextDataSet))) {
        const auto& more = static_cast<const TextDataSet&>(*file).GetAllData();
        rows.insert(rows.end(), more.begin(), more.end());
    }
    return rows;
}
}  // namespace

TEST(Texts, AllHaveBothLanguagesAndOneRow) {
    // One set serves all files, so an id that appears in two different files is found as well. The
    // second insert of an id returns false.
    std::set<int> ids;
    for (const TextTableData& row : AllRows()) {
        EXPECT_TRUE(ids.insert(row.id).second) << row.id << " stands in the table twice";
        EXPECT_FALSE(row.CN.empty()) << row.id;
        EXPECT_FALSE(row.EN.empty()) << row.id;
    }
}
