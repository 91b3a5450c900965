#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "account/web/faq_data.h"
#include "engine/base/event.h"

/// The questions and answers of the help window, fetched once per run.
class FAQModel {
public:
    static constexpr std::string_view WEB_SERVICE_GET_FAQ_DATA = "helpInfo";

    /// Fetches the list, and calls back if that succeeds. Does nothing if `Initialized`.
    static void Init(std::function<void()> initCallback);
    static std::vector<FAQData>& faqDataList();

    static constinit bool Initialized;
    static constinit bool Initializing;  ///< true while a request is running

    /// Holds the callback that was passed to `Init`.
    static constinit Event<void()> Event_InitCallback;
};
