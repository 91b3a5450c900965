/*
 * Asks a web translation service for a translation and reports the outcome both to the caller's
 * callback and to an event shared by all listeners. `Translate` builds the address and packs it
 * with the source text, author and callback into a `TranslateData`, which travels with the
 * request. When the answer arrives, `Receive` parses it and ends in `Finish`; errors go there too,
 * by way of `Fail`, with the error text in place of the translation.
 */
#include "account/web/translator.h"

#include <boost/json.hpp>

#include "account/platform/zorv_game_call_native.h"
#include "account/web/text_filter.h"
#include "core/app/game_config.h"
#include "core/build_settings.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/device/web.h"

constinit decltype(Translator::Event_TranslateFinish) Translator::Event_TranslateFinish;

namespace {
// The domain for China needs both a build that is not published and the country "CN" or "cn". A
// published build uses `translationDomain` in every country.
std::string_view ChooseDomain() {
    const std::string country = ZorvGameCallNative::GetCountryShortName();
    const bool isInChina = !GameConfig::IsPublish() && (country == "CN" || country == "cn");
    const std::string_view domain =
        isInChina ? BuildSettings::translationDomainChina : BuildSettings::translationDomain;
    Debug::Log("", "Translator", Format("翻译域名后缀切换为:{0}", domain));
    return domain;
}

std::string AddressFor(std::string_view text, std::string_view language) {
    // Being static, the domain is chosen and logged at the first translation and then kept for the
    // rest of the run.
    static const std::string_view domain = ChooseDomain();
    // Both inserted values are escaped because a raw "&" in the text would end the `q` parameter
    // early.
    return Format(BuildSettings::translationAddress, domain) +
           Format("translate_a/single?client=gtx&sl=auto&tl={0}&dt=t&q={1}", EscapeForWeb(language),
                  EscapeForWeb(text));
}

/// Joins the translated sentences of a reply such as [[["Hello. ", ...], ["How are you?", ...]], ...].
std::string ReadTranslation(std::string_view reply) {
    std::string translation;
    const boost::json::value document = ParseJson(reply);
    // Only the first element of the reply is read. A reply of another shape makes `at`, `as_array`
    // or `as_string` throw, which `Receive` turns into a failure.
    for (const auto& sentence : document.as_array().at(0).as_array()) {
        const auto& text = sentence.as_array().at(0);
        if (!text.is_null()) translation += text.as_string();
    }
    return translation;
}

struct TranslateData {
    std::string address, sourceText;
    int userID = 0;
    Translator::Callback callback;

    void Finish(bool success, const std::string& result) const {
        // The callback is optional, and calling an empty `std::function` would throw. The event
        // fires either way.
        if (callback) callback(success, sourceText, result);
        Translator::Event_TranslateFinish(success, sourceText, result);
    }
    void Fail(const std::string& error) const {
        Debug::Log("", "Translator", "翻译URL：" + address);
        Debug::Log("", "Translator", "自动翻译出错：" + error);
        Finish(false, error);
    }
    void Receive(const WebAnswer& answer) const {
        if (!answer.IsGood()) return Fail(answer.Problem());
        std::string translation;
        try {
            translation = ReadTranslation(answer.text);
        } catch (const std::exception& error) {
            return Fail(error.what());
        }
        Debug::Log("", "Translator", Format("翻译完成：{0} --> {1}", sourceText, translation));
        const bool isOwn = userID == PlayerModel::Data().UserID();
        // The author sees their own text unmasked; for other authors the masked result is also
        // cached by the filter.
        Finish(true, isOwn ? translation : TextFilter::FilterBlockWords(translation, true));
    }
};
}  // namespace

void Translator::Translate(const std::string& sourceText, int userId, std::string_view targetLanguageCode,
                           Callback callback) {
    // For an empty text neither the callback nor the event runs.
    if (sourceText.empty()) return;
    TranslateData data{AddressFor(sourceText, targetLanguageCode), sourceText, userId, std::move(callback)};
    WebCall call;
    // The address is copied, not moved, because `Fail` still logs it after the request has ended.
    call.address = data.address;
    call.headers = {
        "Accept: text/html,application/xhtml+xml,application/xml;q=0.9,image/webp,image/apng,*/*;q=0.8",
        "Accept-Encoding: gzip, deflate",
        "Accept-Language: en-US,en;q=0.9,zh-CN;q=0.8,zh;q=0.7,zh-TW;q=0.6,ko;q=0.5,ja;q=0.4",
        "User-Agent: Mozilla/5.0 (Windows NT 6.1; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) "
        "Chrome/63.0.3239.132 Safari/537.36",
    };
    WebRequest::Send(std::move(call), [data = std::move(data)](const WebAnswer& answer) { data.Receive(answer); });
}
