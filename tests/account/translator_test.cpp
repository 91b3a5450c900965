/*
 * Checks the translator against prepared web answers, without a network. The helper installs the
 * answer, asks for a translation into Chinese, runs one frame in which the callback arrives, and
 * returns what the callback received.
 */
#include "account/web/translator.h"

#include <gmock/gmock.h>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/files.h"
#include "engine/device/web.h"
#include "engine/scene/frame.h"

namespace {
struct Result {
    bool success = false;
    std::string text;
};

/// Returns what the player sees when the service gives this answer.
Result Translate(const std::string& text, const WebAnswer& answer, std::string* address = nullptr) {
    Folders::content = SOURCE_DIR "/content";
    WebRequest::AnswerWith([&](const WebCall& call) {
        if (address) *address = call.address;
        return answer;
    });
    // This value stays only if the callback never runs, which tells silence apart from a reported
    // failure.
    Result result{false, "nothing"};
    Translator::Translate(text, 7, "zh", [&](bool success, const std::string& source, const std::string& translation) {
        EXPECT_EQ(source, text);
        result = {success, translation};
    });
    RunFrame();
    return result;
}
}  // namespace

TEST(Translator, JoinsTheSentencesOfTheReply) {
    std::string address;
    // The entry with null adds nothing between the two sentences. The text is percent-encoded in
    // the address, since a bare & or # would end the query value after "a ".
    const Result result =
        Translate("a & b#c", {200, R"([[["你好。", "Hello."], [null], ["再见", "Bye"]], null, "en"])"}, &address);
    EXPECT_TRUE(result.success);
    EXPECT_EQ(result.text, "你好。再见");
    EXPECT_THAT(address, testing::EndsWith("translate_a/single?client=gtx&sl=auto&tl=zh&dt=t&q=a%20%26%20b%23c"));
}

TEST(Translator, ReportsEveryFailure) {
    for (const auto& [answer, reason] :
         {std::pair(WebAnswer{0, "no network"}, "no network"), {WebAnswer{503, "<html>"}, "HTTP 503"}}) {
        const Result result = Translate("hi", answer);
        EXPECT_FALSE(result.success) << reason;
        EXPECT_EQ(result.text, reason);
    }
    // Replies with status 200 but the wrong shape must reach the player as a failure too, with
    // some text of their own.
    for (const char* wrong : {"", "{}", "[]", "[5]", "[[5]]", "[[[5]]]"}) {
        const Result result = Translate("hi", {200, wrong});
        EXPECT_FALSE(result.success) << wrong;
        EXPECT_NE(result.text, "nothing") << wrong;
    }
    EXPECT_EQ(Translate("", {200, "[]"}).text, "nothing") << "an empty text is not asked for";
}
